import { createEnvironmentInjector, EnvironmentInjector, importProvidersFrom, inject, Injectable } from '@angular/core';
import { type Action } from '@ngrx/store';
import { catchError, from, type Observable, of } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import {
  addItensListaCarrinho,
  comprarIngredientes,
  repetirCompra,
} from '@app/state/cart-checkout/selecao-cd/mudancas';

const EXECUTORES = {
  [repetirCompra.type]: async () =>
    (await import('@app/state/catalogue-customer/compra/compra.module')).CompraStateModule,
  [addItensListaCarrinho.type]: async () =>
    (await import('@app/state/catalogue-customer/lista-itens/lista-itens.module')).ListaItensStateModule,
  [comprarIngredientes.type]: async () =>
    (await import('@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.module'))
      .IngredientesReceitaStateModule,
};

/** Whole lists and the like are carried out by what comes with their pages. After a reload it may have to be fetched. */
@Injectable({ providedIn: 'root' })
export class ExecutoresService {
  private readonly injector = inject(EnvironmentInjector);
  private readonly recusaService = inject(RecusaService);
  /** Whoever waits for them hears of a failure. */
  prontos$: Observable<unknown> = of(undefined);

  chamar(mudancas: Action[]): void {
    const modulos = mudancas.flatMap(({ type }) =>
      type in EXECUTORES ? EXECUTORES[type as keyof typeof EXECUTORES] : [],
    );
    if (!modulos.length) return;
    const chegada = Promise.all(modulos.map((modulo) => modulo())).then((chegados) => {
      createEnvironmentInjector([importProvidersFrom(chegados)], this.injector);
    });
    chegada.catch(() => undefined);
    // A file that failed isn't fetched again before a reload: its change is lost, and the others go on.
    this.prontos$ = from(chegada).pipe(
      catchError(() => {
        this.prontos$ = of(undefined);
        this.recusaService.mostrar({ status: 0, error: null });
        return this.prontos$;
      }),
    );
  }
}
