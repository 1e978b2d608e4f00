import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import {
  combineLatest,
  concatMap,
  distinctUntilChanged,
  exhaustMap,
  filter,
  from,
  map,
  merge,
  mergeMap,
  switchMap,
  tap,
} from 'rxjs';
import { PerguntasApiService } from '@app/core/api/clients/perguntas-api.service';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { GoBackService } from '@app/core/device/go-back.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type ApiError } from '@app/core/models/api';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type Filial } from '@app/core/models/filial';
import { type Pergunta, type RespostaPergunta } from '@app/core/models/pergunta';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { PerguntasActions } from '@app/state/cart-checkout/perguntas/perguntas.actions';
import { perguntasSelectors } from '@app/state/cart-checkout/perguntas/perguntas.selectors';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** Answers that the store doesn't have yet, by the purchase that was made with them. */
type Guardadas = Record<string, RespostaPergunta[] | undefined>;
/** Those for none so far, and those of a purchase that the store was asked for: its number is still to come. */
const [DADAS, ENVIADAS] = ['-1', '0'];

@Injectable()
export class PerguntasEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly storage = inject(Storage);
  private readonly clienteTokenService = inject(ClienteTokenService);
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
            next: ({ data }) => PerguntasActions.getPerguntasSuccess({ perguntas: this.comRespostas(data) }),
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
          if (!isDesktop) this.goBackService.leave('/resumo-compra/perguntas', parent);
          this.messageService.openSuccessMessage('Respostas salvas', 1.5);
        }),
      ),
    { dispatch: false },
  );

  guardarRespostas$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          PerguntasActions.responderPerguntas,
          PerguntasActions.limparRespostas,
          CompraEmProcessoActions.enviarCompra,
          CompraEmProcessoActions.criarCompraFailure,
        ),
        attachLatestOnce(this.respostasDoPagamento$),
        tap(([acao, respostas]) => {
          if (!('error' in acao)) {
            this.guardar({ [acao.type === CompraEmProcessoActions.enviarCompra.type ? ENVIADAS : DADAS]: respostas });
          } else if (!isIncerta(acao.error)) this.guardar({ [ENVIADAS]: undefined });
        }),
      ),
    { dispatch: false },
  );

  /** Once the store was asked for a purchase, the next one heard of is that one, even if only a reload finds it. */
  atribuirRespostas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraSuccess, CompraEmProcessoActions.getCompraEmProcessoSuccess),
      filter(({ compra, alheia }: { compra: CompraEmProcesso; alheia?: boolean }) => {
        const { [ENVIADAS]: enviadas } = this.guardadas();
        const tem = !alheia && Boolean(enviadas?.length);
        this.guardar({ [DADAS]: undefined, [ENVIADAS]: undefined, ...(tem && { [compra.id]: enviadas }) });
        return tem;
      }),
      map(({ compra }) => PerguntasActions.salvarRespostas({ compraId: compra.id })),
    ),
  );

  salvarRespostas$ = createEffect(() =>
    merge(this.actions$.pipe(ofType(PerguntasActions.salvarRespostas)), deVolta$).pipe(
      attachLatestOnce(this.filialFacade.filial$),
      exhaustMap(([, filial]) =>
        from(Object.entries(this.guardadas())).pipe(
          filter(([compraId]) => Number(compraId) > 0),
          mergeMap(([compraId, respostas]) =>
            this.salvar(filial, Number(compraId), respostas).pipe(
              mapResponse({
                next: ({ data }) => PerguntasActions.salvarRespostasSuccess({ success: data }),
                error: (error: ApiError) => PerguntasActions.salvarRespostasFailure({ error }),
              }),
              // Until the store has judged there is another chance.
              filter((acao) => !('error' in acao && isIncerta(acao.error))),
              tap(() => this.guardar({ [compraId]: undefined })),
            ),
          ),
        ),
      ),
    ),
  );

  salvarPerguntasResumo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PerguntasActions.responderPerguntasResumo),
      attachLatestOnce(this.filialFacade.filial$, this.respostas$),
      filter(([, , respostas]) => respostas.length > 0),
      concatMap(([{ idCompra }, filial, respostas]) =>
        this.salvar(filial, idCompra, respostas).pipe(
          insistir(),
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

  /** The last answer counts: sent twice, they do no harm. */
  private salvar(filial: Filial, compra_id: number, respostas: RespostaPergunta[] = []) {
    const daCompra = respostas.map((resposta) => ({ ...resposta, compra_id }));
    return this.perguntasApiService.salvarRespostas(filial.id, daCompra);
  }

  /** What was answered before a reload, which the store doesn't know yet. */
  private comRespostas(perguntas: Pergunta[]): Pergunta[] {
    const { [DADAS]: dadas = [] } = this.guardadas();
    return perguntas.map((pergunta) => {
      const resposta = dadas.find(({ cliente_pergunta_id }) => cliente_pergunta_id === pergunta.id);
      return resposta ? { ...pergunta, cliente_pergunta_resposta: resposta } : pergunta;
    });
  }

  /** On the device, for this login alone. */
  private guardadas(): Guardadas {
    const [dono, guardadas] = JSON.parse(this.storage.getItem('respostas') ?? '[]') as [string?, Guardadas?];
    return (dono === this.clienteTokenService.marca() && guardadas) || {};
  }

  private guardar(mudanca: Guardadas): void {
    const dono = this.clienteTokenService.marca();
    this.storage.setItem('respostas', JSON.stringify([dono, { ...this.guardadas(), ...mudanca }]));
  }
}
