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
 * Returns a function that loads the effects which the given changes of the cart need. The effects that add a whole list
 * to the cart are normally loaded with the page of that list. After a reload on another page they are missing.
 */
export const injectCarregarExecutores = (): ((mudancas: Mudanca[]) => Observable<unknown>) => {
  const injector = inject(EnvironmentInjector);
  const recusaService = inject(RecusaService);
  return (mudancas) => {
    const carregar = mudancas.flatMap(({ type }) => MODULOS[type] ?? []);
    if (!carregar.length) return of(null);
    return from(Promise.all(carregar.map((modulo) => modulo()))).pipe(
      map((modulos) => createEnvironmentInjector([importProvidersFrom(modulos as never[])], injector)),
      // If a module can't be loaded, another attempt would fail too until the page is reloaded. Go on without the
      // module, so that at least the other changes of the cart are sent.
      catchError(() => of(recusaService.mostrar({ status: 0, error: null }))),
    );
  };
};
