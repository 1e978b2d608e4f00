import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom, mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { combineLatest, concatMap, distinctUntilChanged, filter, map, switchMap, tap } from 'rxjs';
import { PerguntasApiService } from '@app/core/api/clients/perguntas-api.service';
import { insistir } from '@app/core/api/insistir';
import { GoBackService } from '@app/core/device/go-back.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ApiError } from '@app/core/models/api';
import { type Filial } from '@app/core/models/filial';
import { type RespostaPergunta } from '@app/core/models/pergunta';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { PerguntasActions } from '@app/state/cart-checkout/perguntas/perguntas.actions';
import { perguntasSelectors } from '@app/state/cart-checkout/perguntas/perguntas.selectors';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class PerguntasEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly goBackService = inject(GoBackService);
  private readonly perguntasApiService = inject(PerguntasApiService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly messageService = inject(MessageService);

  /** Each centre asks its own questions, that of an open purchase too; without a selected one the branch's come. */
  private readonly cdId$ = combineLatest([
    this.store.select(centroDistribuicaoSelectors.getCdSelecionado()),
    inject(CompraEmProcessoProviderFacade).compraGuardada$,
  ]).pipe(
    map(([cd, compra]) => centroDaCompra(compra, cd ?? undefined) || undefined),
    distinctUntilChanged(),
  );
  private readonly respostas$ = this.store.select(perguntasSelectors.getRespostas());
  private readonly respostasDoPagamento$ = this.store.select(perguntasSelectors.getRespostasDoPagamento());

  getPerguntas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PerguntasActions.getPerguntas),
      attachLatest(this.filialFacade.filial$, this.cdId$),
      switchMap(([, filial, cdId]) =>
        this.perguntasApiService.getPerguntas(filial.id, cdId).pipe(
          mapLeitura({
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
        tap(([acao, isDesktop]) => {
          const parent = 'idCompra' in acao ? `/compra-finalizada/${acao.idCompra}` : '/resumo-compra';
          if (!isDesktop) this.goBackService.goBack(parent);
          this.messageService.openSuccessMessage('Respostas salvas', 1.5);
        }),
      ),
    { dispatch: false },
  );

  salvarRespostas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PerguntasActions.salvarRespostas),
      concatLatestFrom(() => [this.filialFacade.filial$, this.respostasDoPagamento$]),
      filter(([, , respostas]) => respostas.length > 0),
      concatMap(([{ compraId }, filial, respostas]) =>
        this.salvar(filial, compraId, respostas).pipe(
          mapResponse({
            next: ({ data }) => PerguntasActions.salvarRespostasSuccess({ success: data }),
            error: (error: ApiError) => PerguntasActions.salvarRespostasFailure({ error }),
          }),
        ),
      ),
    ),
  );

  salvarPerguntasResumo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PerguntasActions.responderPerguntasResumo),
      concatLatestFrom(() => [this.filialFacade.filial$, this.respostas$]),
      filter(([, , respostas]) => respostas.length > 0),
      concatMap(([{ idCompra }, filial, respostas]) =>
        this.salvar(filial, idCompra, respostas).pipe(
          mapResponse({
            next: ({ data }) => PerguntasActions.responderPerguntasResumoSuccess({ success: data, idCompra }),
            error: (error: ApiError) => PerguntasActions.responderPerguntasResumoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  salvarRespostasFailure$ = mostrarRecusa(PerguntasActions.salvarRespostasFailure);
  responderPerguntasResumoFailure$ = mostrarRecusa(PerguntasActions.responderPerguntasResumoFailure);

  /** Nobody asks again, and the last answer counts: sent twice, they do no harm. */
  private salvar(filial: Filial, compraId: number, respostas: RespostaPergunta[]) {
    const daCompra = respostas.map((resposta) => ({ ...resposta, compra_id: compraId }));
    return this.perguntasApiService.salvarRespostas(filial.id, daCompra).pipe(insistir());
  }
}
