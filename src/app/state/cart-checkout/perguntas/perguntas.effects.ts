import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom, mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { combineLatest, concatMap, filter, type Observable, switchMap, take, tap } from 'rxjs';
import { PerguntasApiService } from '@app/core/api/clients/perguntas-api.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { PerguntasActions } from '@app/state/cart-checkout/perguntas/perguntas.actions';
import { perguntasSelectors } from '@app/state/cart-checkout/perguntas/perguntas.selectors';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class PerguntasEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly location = inject(Location);
  private readonly perguntasApiService = inject(PerguntasApiService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly messageService = inject(MessageService);

  /** Without a selected centre the branch's own questions come. */
  private readonly cd$ = this.store.select(centroDistribuicaoSelectors.getCdSelecionado());
  private readonly respostas$ = this.store.select(perguntasSelectors.getRespostas());

  getPerguntas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PerguntasActions.getPerguntas),
      concatLatestFrom(() => this.cd$),
      attachLatest(this.filialFacade.filial$),
      switchMap(([[, cd], filial]) =>
        this.perguntasApiService.getPerguntas(filial.id, cd?.id).pipe(
          mapResponse({
            next: ({ data }) => PerguntasActions.getPerguntasSuccess({ perguntas: data }),
            error: (error: ApiError) => PerguntasActions.getPerguntasFailure({ error }),
          }),
        ),
      ),
    ),
  );

  responderPerguntas$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(PerguntasActions.responderPerguntas, PerguntasActions.responderPerguntasResumoSuccess),
        attachLatestOnce(this.layoutUtilsService.isDesktop$),
        tap(([, isDesktop]) => {
          if (!isDesktop) this.location.back();
          this.messageService.openSuccessMessage('Respostas salvas', 1.5);
        }),
      ),
    { dispatch: false },
  );

  salvarRespostas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PerguntasActions.salvarRespostas),
      concatMap(({ compraId }) =>
        this.salvar(compraId, PerguntasActions.salvarRespostasSuccess, PerguntasActions.salvarRespostasFailure),
      ),
    ),
  );

  salvarPerguntasResumo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PerguntasActions.responderPerguntasResumo),
      concatMap(({ idCompra }) =>
        this.salvar(
          idCompra,
          PerguntasActions.responderPerguntasResumoSuccess,
          PerguntasActions.responderPerguntasResumoFailure,
        ),
      ),
    ),
  );

  /** All answers held, of either kind. */
  private salvar<Success extends Action, Failure extends Action>(
    compraId: number,
    succeeded: (props: { success: unknown }) => Success,
    failed: (props: { error: ApiError }) => Failure,
  ): Observable<Success | Failure> {
    return combineLatest([this.filialFacade.filial$, this.respostas$]).pipe(
      take(1),
      filter(([, respostas]) => respostas.length > 0),
      switchMap(([filial, respostas]) =>
        this.perguntasApiService.salvarRespostas(
          filial.id,
          respostas.map((resposta) => ({ ...resposta, compra_id: compraId })),
        ),
      ),
      mapResponse({
        next: ({ data }) => succeeded({ success: data }),
        error: (error: ApiError) => failed({ error }),
      }),
    );
  }
}
