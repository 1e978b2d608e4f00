import { computed, effect, type Signal, signal } from '@angular/core';
import { sumBy } from 'es-toolkit';
import { type DepartamentoItens } from '@app/core/models/item-carrinho';

/**
 * Returns only the first lines of a cart, then three times as many after each frame, until all lines are returned. If
 * the page drew 300 lines at once, a slow phone would show nothing for seconds.
 */
export const aosPoucos = (grupos: Signal<DepartamentoItens[]>): Signal<DepartamentoItens[]> => {
  const limite = signal(8);
  const total = computed(() => sumBy(grupos(), ({ produtos }) => produtos.length));
  effect(() => {
    const proximo = limite() * 3;
    if (limite() < total()) requestAnimationFrame(() => limite.set(proximo));
  });
  return computed(() => {
    let resto = limite();
    return grupos().flatMap((grupo) => {
      const produtos = grupo.produtos.slice(0, resto);
      resto -= produtos.length;
      return produtos.length ? { ...grupo, produtos } : [];
    });
  });
};
