import { computed, type Signal } from '@angular/core';
import { sumBy } from 'es-toolkit';
import { type DepartamentoItens } from '@app/core/models/item-carrinho';
import { moreEachFrame } from '@app/core/shared/more-each-frame';

/** Returns only the first lines of a cart, and more after each frame, until all lines are returned. */
export const aosPoucos = (grupos: Signal<DepartamentoItens[]>): Signal<DepartamentoItens[]> => {
  const total = () => sumBy(grupos(), ({ produtos }) => produtos.length);
  const limite = moreEachFrame(total, 8, 40);
  return computed(() => {
    let resto = limite();
    return grupos().flatMap((grupo) => {
      const produtos = grupo.produtos.slice(0, resto);
      resto -= produtos.length;
      return produtos.length ? { ...grupo, produtos } : [];
    });
  });
};
