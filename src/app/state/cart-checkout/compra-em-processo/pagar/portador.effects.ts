/*
 * Turns a new installment count, a new CVV or a cleared payment method into `setPortador` actions.
 * The two updates share `alterarPortador`, which merges one field into the card data of the stored
 * purchase, or waits for that data. The effects send nothing to the server themselves.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { EMPTY, filter, map, of, switchMap, take, takeUntil } from 'rxjs';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { FormaPagamentosActions } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.actions';

/** Changes or removes the card data (`portador`) in the open purchase. */
@Injectable()
export class PortadorEffects {
  private readonly actions$ = inject(Actions);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);

  /**
   * `switchMap` drops a count that is still waiting when a newer one arrives. The CVV has its own
   * effect, so neither update cancels the other's wait.
   */
  updateParcelas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.updateParcelas),
      switchMap(({ parcelas }) => this.alterarPortador({ installments: parcelas })),
    ),
  );

  updateCVV$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.updateCvv),
      switchMap(({ cvv }) => this.alterarPortador({ cc_cvv: cvv })),
    ),
  );

  /**
   * Sends `setPortador` without card data, and only if the purchase has some.
   */
  resetPortador$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FormaPagamentosActions.resetFormaPagamentoSelecionada),
      attachLatestOnce(this.compraProviderFacade.compraGuardada$),
      filter(([, compra]) => Boolean(compra?.portador)),
      map(() => CompraEmProcessoActions.setPortador({})),
    ),
  );

  /**
   * Changes the card data in the open purchase. If the purchase has no card data yet, waits until the customer has
   * chosen a card.
   */
  private alterarPortador(alteracao: { installments: number } | { cc_cvv: string }) {
    // Ends the wait when the payment method is cleared, the purchase is reset, or an action brings
    // no card data. An action with a `portador` must not end it, because that is the data being
    // waited for.
    const outroPagamento$ = this.actions$.pipe(
      ofType(
        FormaPagamentosActions.selectFormaPagamento,
        FormaPagamentosActions.resetFormaPagamentoSelecionada,
        CompraEmProcessoActions.resetCompraEmProcesso,
        CompraEmProcessoActions.setPortador,
      ),
      filter((action) => !('portador' in action && action.portador)),
    );
    // `take(1)` is needed because the resulting `setPortador` changes the purchase, which could
    // otherwise trigger the same change again.
    return this.compraProviderFacade.compraGuardada$.pipe(
      map((compra) => compra?.portador),
      filter((portador) => Boolean(portador)),
      take(1),
      switchMap((portador) =>
        portador ? of(CompraEmProcessoActions.setPortador({ portador: { ...portador, ...alteracao } })) : EMPTY,
      ),
      takeUntil(outroPagamento$),
    );
  }
}
