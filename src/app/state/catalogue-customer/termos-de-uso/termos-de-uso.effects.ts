/*
 * Turns the actions for the terms of use into requests, and the answers back into actions for the
 * reducer. Each request first waits for the branch. The approval also waits for the terms in the
 * store and doesn't load them, so `getTermosUso` must be dispatched at some point. An answer that
 * an approval is pending goes on to the last effect, which opens the page with the terms.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { EMPTY, exhaustMap, filter, switchMap } from 'rxjs';
import { TermosUsoService } from '@app/core/api/clients/termos-uso.service';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { injectCanAsk } from '@app/state/catalogue-customer/cliente/can-ask';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { TermosDeUsoActions } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.actions';
import { TermosUsoFacade } from '@app/state/catalogue-customer/termos-de-uso/termos-uso.facade';

/**
 * Shared by the question about the approval and the approval itself, so the reducer ends
 * `aprovando` in one place.
 */
const failure = (error: ApiError) => TermosDeUsoActions.getAprovacaoTermosUsoFailure({ error });

@Injectable()
export class TermosDeUsoEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly canAsk$ = injectCanAsk();
  private readonly termosUsoService = inject(TermosUsoService);
  private readonly termosUsoFacade = inject(TermosUsoFacade);
  private readonly filialFacade = inject(FilialFacade);

  /**
   * If the terms are asked for again, `switchMap` drops the answer to the earlier request and the
   * latest one wins.
   */
  getTermosUso$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TermosDeUsoActions.getTermosUso),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.termosUsoService.getTermosUso(filial.id).pipe(
          mapLeitura({
            next: ({ data }) => TermosDeUsoActions.getTermosUsoSuccess({ TermosUso: data }),
            error: (error: ApiError) => TermosDeUsoActions.getTermosUsoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Errors are mapped inside the inner stream. Outside it, a failed request would end the stream
   * of actions, and later questions would go unanswered.
   */
  getAprovacaoPendente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TermosDeUsoActions.getAprovacaoPendente),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.termosUsoService.getAprovacaoPendente(filial.id).pipe(
          mapResponse({
            next: ({ data }) => TermosDeUsoActions.getAprovacaoTermosUsoSuccess({ aprovacaoPendente: data }),
            error: failure,
          }),
        ),
      ),
    ),
  );

  /**
   * `exhaustMap` ignores further approvals while one is under way, so a double click sends one
   * POST, where `switchMap` would abandon the first. If the answer is lost, the check asks whether
   * an approval is still pending: false proves that the approval has arrived, while true is
   * filtered out and proves nothing.
   */
  aprovarTermosUso$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TermosDeUsoActions.aprovarTermosUso),
      attachLatestOnce(
        this.termosUsoFacade.termosUso$.pipe(filter((termos) => termos !== null)),
        this.filialFacade.filial$,
      ),
      exhaustMap(([, termos, filial]) =>
        this.termosUsoService.aprovarTermosUso(termos.id).pipe(
          conferirEscrita<ApiResponse>(
            this.termosUsoService.getAprovacaoPendente(filial.id, true).pipe(filter(({ data }) => data === false)),
          ),
          mapResponse({
            // `aprovacaoPendente` is left out, which the reducer reads as false and the redirect
            // below as no reason to move.
            next: ({ data }) => TermosDeUsoActions.getAprovacaoTermosUsoSuccess({ aprovarTermosUso: data }),
            error: failure,
          }),
        ),
      ),
    ),
  );

  getTermosUsoFailure$ = mostrarRecusa(TermosDeUsoActions.getTermosUsoFailure);
  getAprovacaoTermosUsoFailure$ = mostrarRecusa(TermosDeUsoActions.getAprovacaoTermosUsoFailure);

  /**
   * `canAsk$` holds the redirect back until the customer may be interrupted. Each new answer
   * replaces a redirect that still waits: if true is followed by an approval, `EMPTY` takes over
   * and no navigation happens. `dispatch: false` is needed because `navigate` gives a boolean, not
   * an action.
   */
  redirecionaParaTermos$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(TermosDeUsoActions.getAprovacaoTermosUsoSuccess),
        switchMap(({ aprovacaoPendente }) => (aprovacaoPendente === true ? this.canAsk$ : EMPTY)),
        switchMap(() => this.router.navigate(['/termos-uso'], { queryParams: { page: 'atualizacao' } })),
      ),
    { dispatch: false },
  );
}
