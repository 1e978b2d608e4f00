import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { concatMap, map, switchMap, tap } from 'rxjs';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';
import { CashbackWsService } from '@app/core/ws/clients/cashback-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CashbackActions } from '@app/state/catalogue-customer/cashback/cashback.actions';
import { untilLogout } from '@app/state/catalogue-customer/cliente/until-logout';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class CashbackEffects {
  private readonly actions$ = inject(Actions);
  private readonly location = inject(Location);
  private readonly cashbackWsService = inject(CashbackWsService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly messageService = inject(MessageService);

  getSaldoCashback$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CashbackActions.getSaldoCashback),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.cashbackWsService.getSaldoCashback(filial.id).pipe(
          mapResponse({
            next: ({ saldo, success }) =>
              CashbackActions.getSaldoCashbackSuccess({ saldo, exibeCashback: success ?? false }),
            error: (error: ApiError) => CashbackActions.getSaldoCashbackFailure({ error }),
          }),
          untilLogout(this.actions$),
        ),
      ),
    ),
  );

  getExtratoCashback$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CashbackActions.getExtratoCashback),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([{ dataInicial, dataFinal }, filial]) =>
        this.cashbackWsService.getExtratoCashback(filial.id, dataInicial, dataFinal).pipe(
          mapResponse({
            next: ({ extrato }) => CashbackActions.getExtratoCashbackSuccess({ extrato: extrato ?? [] }),
            error: (error: ApiError) => CashbackActions.getExtratoCashbackFailure({ error }),
          }),
          untilLogout(this.actions$),
        ),
      ),
    ),
  );

  carregarMaisExtratoCashback$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CashbackActions.carregarMaisExtratoCashback),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([{ dataInicial, dataFinal }, filial]) =>
        this.cashbackWsService.getExtratoCashback(filial.id, dataInicial, dataFinal).pipe(
          mapResponse({
            next: ({ extrato }) => CashbackActions.carregarMaisExtratoCashbackSuccess({ extrato: extrato ?? [] }),
            error: (error: ApiError) => CashbackActions.getExtratoCashbackFailure({ error }),
          }),
          untilLogout(this.actions$),
        ),
      ),
    ),
  );

  alterarSenhaCashback$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CashbackActions.alterarSenhaCashback),
      attachLatestOnce(this.filialFacade.filial$),
      concatMap(([{ novaSenha }, filial]) =>
        this.cashbackWsService.alterarSenhaCashback(filial.id, novaSenha).pipe(
          mapResponse({
            next: ({ message = '' }) => CashbackActions.alterarSenhaCashbackSuccess({ message }),
            error: (error: ApiError) => CashbackActions.alterarSenhaCashbackFailure({ error }),
          }),
        ),
      ),
    ),
  );

  alterarSenhaCashbackSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CashbackActions.alterarSenhaCashbackSuccess),
        tap(({ message }) => {
          this.messageService.openSuccessMessage(message, 1.5);
          this.location.back();
        }),
      ),
    { dispatch: false },
  );

  setConfiguracoesCashback$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FilialActions.getFilialPorLumetraFilialIdSuccess),
      map(({ fidelidade }) => {
        const vortice = fidelidade?.configuracoes.vortice;
        return CashbackActions.setConfiguracoesCashback({
          isIdever: Boolean(vortice?.ativo) && vortice?.cashback === '1',
        });
      }),
    ),
  );
}
