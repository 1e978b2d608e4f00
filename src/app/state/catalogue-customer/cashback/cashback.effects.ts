/*
 * Runs the cashback requests against the web service and turns the answers into actions. The
 * balance, the statement and the password change each take the current `filial` first. A new
 * statement request cancels the previous one together with its waiting older periods, and requests
 * for older periods have no effect before the first statement request. The balance is also read
 * again after a payment that was definitely refused, but not when the outcome is uncertain. The
 * settings need no request, as they come with the `filial`.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { concatMap, filter, map, startWith, switchMap, tap } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { MessageService } from '@app/core/overlays/message.service';
import { CashbackWsService } from '@app/core/ws/clients/cashback-ws.service';
import { failOnRefusal } from '@app/core/ws/refusal';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CashbackActions } from '@app/state/catalogue-customer/cashback/cashback.actions';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class CashbackEffects {
  private readonly actions$ = inject(Actions);
  private readonly goBackService = inject(GoBackService);
  private readonly cashbackWsService = inject(CashbackWsService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly messageService = inject(MessageService);

  /**
   * `switchMap` drops the answer to an older request, so only the latest balance read is reported.
   */
  getSaldoCashback$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CashbackActions.getSaldoCashback),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.cashbackWsService.getSaldoCashback(filial.id).pipe(
          mapLeitura({
            // `success` decides if the response has it, even when it is false. Otherwise the
            // cashback is shown if a balance was sent: a `saldo` of 0 gives true, and a missing
            // one gives false. The response does not go through `failOnRefusal`, unlike those of
            // the statement and the password change.
            next: ({ saldo, success }) =>
              CashbackActions.getSaldoCashbackSuccess({ saldo, exibeCashback: success ?? saldo?.saldo !== undefined }),
            error: (error: ApiError) => CashbackActions.getSaldoCashbackFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Reads the cashback balance again after a refused payment, because the cashback may have expired or been spent
   * elsewhere.
   */
  relerDepoisDaRecusa$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.finalizarCompraFailure),
      filter(({ error }) => !isIncerta(error)),
      map(() => CashbackActions.getSaldoCashback()),
    ),
  );

  /**
   * Reads the cashback statement of a period, and then of each older period that the customer asks for. `concatMap`
   * keeps the periods in order: after a failure, older periods wait until the failed period has been read.
   */
  getExtratoCashback$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CashbackActions.getExtratoCashback),
      switchMap((primeiroPeriodo) =>
        this.actions$.pipe(
          ofType(CashbackActions.carregarMaisExtratoCashback),
          startWith(primeiroPeriodo),
          attachLatestOnce(this.filialFacade.filial$),
          concatMap(([{ type, dataInicial, dataFinal }, filial]) =>
            this.cashbackWsService.getExtratoCashback(filial.id, dataInicial, dataFinal).pipe(
              map(failOnRefusal),
              mapLeitura({
                // `startWith` sends the first period through the same steps as the older ones, so
                // only the action type tells them apart. A response without `extrato` counts as an
                // empty period.
                next: ({ extrato = [] }) =>
                  type === primeiroPeriodo.type
                    ? CashbackActions.getExtratoCashbackSuccess({ extrato })
                    : CashbackActions.carregarMaisExtratoCashbackSuccess({ extrato }),
                // The same failure action serves the first period and the older ones.
                error: (error: ApiError) => CashbackActions.getExtratoCashbackFailure({ error }),
              }),
            ),
          ),
        ),
      ),
    ),
  );

  /**
   * `concatMap` sends one password change after another and cancels none, so each gets its own
   * outcome. Errors become actions inside the inner stream; otherwise the first failure would end
   * the effect and later changes would be ignored.
   */
  alterarSenhaCashback$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CashbackActions.alterarSenhaCashback),
      attachLatestOnce(this.filialFacade.filial$),
      concatMap(([{ novaSenha }, filial]) =>
        this.cashbackWsService.alterarSenhaCashback(filial.id, novaSenha).pipe(
          map(failOnRefusal),
          mapResponse({
            next: ({ message = '' }) => CashbackActions.alterarSenhaCashbackSuccess({ message }),
            error: (error: ApiError) => CashbackActions.alterarSenhaCashbackFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Only the password change reports its failure this way. The facade offers the errors of the
   * balance and the statement as streams instead.
   */
  alterarSenhaCashbackFailure$ = mostrarRecusa(CashbackActions.alterarSenhaCashbackFailure);

  /**
   * `dispatch: false` is needed because `tap` passes the success action on. Dispatching it again
   * would trigger this same effect without end.
   */
  alterarSenhaCashbackSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CashbackActions.alterarSenhaCashbackSuccess),
        tap(({ message }) => {
          this.messageService.openSuccessMessage(message, 1.5);
          this.goBackService.leave('/cashback/alterar-senha');
        }),
      ),
    { dispatch: false },
  );

  /**
   * Runs whenever a `filial` has been loaded, so the settings follow a change of `filial` without
   * a request of their own.
   */
  setConfiguracoesCashback$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FilialActions.getFilialPorLumetraFilialIdSuccess),
      map(({ fidelidade }) => {
        // Without `fidelidade` the result is false. `cashback` is compared as text: an active
        // `vortice` with '1' gives true, while '0' or the number 1 gives false.
        const vortice = fidelidade?.configuracoes.vortice;
        return CashbackActions.setConfiguracoesCashback({
          isIdever: Boolean(vortice?.ativo) && vortice?.cashback === '1',
        });
      }),
    ),
  );
}
