import { createEnvironmentInjector, EnvironmentInjector, importProvidersFrom, inject } from '@angular/core';
import { catchError, from, map, type Observable, of } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import {
  addItensListaCarrinho,
  comprarIngredientes,
  type Mudanca,
  repetirCompra,
} from '@app/state/cart-checkout/selecao-cd/mudancas';

const MODULOS: Record<string, () => Promise<unknown>> = {
  [repetirCompra.type]: async () =>
    (await import('@app/state/catalogue-customer/compra/compra.module')).CompraStateModule,
  [addItensListaCarrinho.type]: async () =>
    (await import('@app/state/catalogue-customer/lista-itens/lista-itens.module')).ListaItensStateModule,
  [comprarIngredientes.type]: async () =>
    (await import('@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.module'))
      .IngredientesReceitaStateModule,
};

/**
 * The effects that put whole lists into the cart are loaded with the pages of these lists. After a reload on another
 * page they are missing: the returned function loads those that the given changes need.
 */
export const injectCarregarExecutores = (): ((mudancas: Mudanca[]) => Observable<unknown>) => {
  const injector = inject(EnvironmentInjector);
  const recusaService = inject(RecusaService);
  return (mudancas) => {
    const carregar = mudancas.flatMap(({ type }) => MODULOS[type] ?? []);
    if (!carregar.length) return of(null);
    return from(Promise.all(carregar.map((modulo) => modulo()))).pipe(
      map((modulos) => createEnvironmentInjector([importProvidersFrom(modulos as never[])], injector)),
      // If a file can't be loaded, the browser won't try again before a reload. Go on without it: the whole lists
      // aren't added to the cart, but the other changes are still sent.
      catchError(() => of(recusaService.mostrar({ status: 0, error: null }))),
    );
  };
};
