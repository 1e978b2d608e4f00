import { createEnvironmentInjector, EnvironmentInjector, importProvidersFrom, inject } from '@angular/core';
import { catchError, from, map, type Observable, of } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import {
  addItensListaCarrinho,
  comprarIngredientes,
  type MudancaDoCarrinho,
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
 * Returns a function that loads the effects which send the given changes of the cart. After a reload these effects may
 * be missing, because only some pages load them.
 */
export const injectCarregarExecutores = (): ((mudancas: MudancaDoCarrinho[]) => Observable<unknown>) => {
  const injector = inject(EnvironmentInjector);
  const recusaService = inject(RecusaService);
  return (mudancas) => {
    const carregar = mudancas.flatMap(({ type }) => MODULOS[type] ?? []);
    if (!carregar.length) return of(null);
    return from(Promise.all(carregar.map((modulo) => modulo()))).pipe(
      map((modulos) => createEnvironmentInjector([importProvidersFrom(modulos as never[])], injector)),
      // If a module can't be loaded, show a message, but don't fail: a change of a single product can still be sent.
      catchError(() => of(recusaService.mostrar({ status: 0, error: null }))),
    );
  };
};
