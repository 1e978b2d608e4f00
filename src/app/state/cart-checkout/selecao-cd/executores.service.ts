import { createEnvironmentInjector, EnvironmentInjector, importProvidersFrom, inject, Injectable } from '@angular/core';
import { type Action } from '@ngrx/store';
import { catchError, from, type Observable, of, shareReplay, tap } from 'rxjs';
import { CompraActions } from '@app/state/catalogue-customer/compra/compra.actions';
import { IngredientesReceitaActions } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.actions';
import { ListaItensActions } from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';

const EXECUTORES = {
  [CompraActions.repetirCompra.type]: async () =>
    (await import('@app/state/catalogue-customer/compra/compra.module')).CompraStateModule,
  [ListaItensActions.addItensListaCarrinho.type]: async () =>
    (await import('@app/state/catalogue-customer/lista-itens/lista-itens.module')).ListaItensStateModule,
  [IngredientesReceitaActions.comprarIngredientes.type]: async () =>
    (await import('@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.module'))
      .IngredientesReceitaStateModule,
};

/** Whole lists and the like are carried out by what comes with their pages. After a reload it may have to be fetched. */
@Injectable({ providedIn: 'root' })
export class ExecutoresService {
  private readonly injector = inject(EnvironmentInjector);
  prontos$: Observable<unknown> = of(null);

  chamar(mudancas: Action[]): void {
    const modulos = mudancas.flatMap(({ type }) =>
      type in EXECUTORES ? EXECUTORES[type as keyof typeof EXECUTORES] : [],
    );
    if (!modulos.length) return;
    this.prontos$ = from(Promise.all(modulos.map((modulo) => modulo()))).pipe(
      tap((chegados) => createEnvironmentInjector([importProvidersFrom(chegados)], this.injector)),
      // A file that failed isn't fetched again before a reload: its change is lost, the others go on.
      catchError(() => of(null)),
      shareReplay(1),
    );
    this.prontos$.subscribe();
  }
}
