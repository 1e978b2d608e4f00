import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import {
  combineLatest,
  concatMap,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  map,
  merge,
  startWith,
  switchMap,
  tap,
} from 'rxjs';
import { PerguntasApiService } from '@app/core/api/clients/perguntas-api.service';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type ApiError } from '@app/core/models/api';
import { type Filial } from '@app/core/models/filial';
import { type Pergunta, type RespostaPergunta } from '@app/core/models/pergunta';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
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

const UMA_HORA = 3_600_000;

/** The customer's answers, as they are saved on the device until the store has them. */
interface Guardadas {
  /** Identifies the customer's login: another customer must not send these answers. */
  dono: string;
  respostas: RespostaPergunta[];
  /** When the customer gave the answers (`Date.now()`). */
  em: number;
  /** The purchase that the answers belong to; undefined until it is made. */
  compraId?: number;
}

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

  /**
   * The store whose questions the app asks: the store of the open purchase, or else the selected store. Undefined if
   * neither is known.
   */
  private readonly cdId$ = combineLatest([
    this.store.select(centroDistribuicaoSelectors.getCdSelecionado),
    inject(CompraEmProcessoProviderFacade).compraGuardada$,
  ]).pipe(
    map(([cd, compra]) => centroDaCompra(compra, cd ?? undefined) || undefined),
    distinctUntilChanged(),
  );
  private readonly respostas$ = this.store.select(perguntasSelectors.getRespostas);
  private readonly respostasDoPagamento$ = this.store.select(perguntasSelectors.getRespostasDoPagamento);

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
        ofType(PerguntasActions.responderPerguntas, PerguntasActions.limparRespostas),
        attachLatestOnce(this.respostasDoPagamento$),
        tap(([, respostas]) => {
          // Saved answers with a `compraId` still have to be sent: clearing the state must not delete them.
          if (respostas.length || !this.guardadas()?.compraId) this.guardar(respostas);
        }),
      ),
    { dispatch: false },
  );

  /**
   * Clears the saved answers if the customer has made no purchase within an hour. Checks this only when a page opens,
   * so that answers don't disappear from the screen.
   */
  esquecerRespostas$ = createEffect(() =>
    injectNavigationEnd().pipe(
      startWith(null),
      filter(() => {
        const { respostas = [], compraId, em = 0 } = this.guardadas() ?? {};
        return respostas.length > 0 && !compraId && Date.now() - em > UMA_HORA;
      }),
      map(() => PerguntasActions.limparRespostas()),
    ),
  );

  /** Once there is an open purchase, saves its id with the answers, and sends the answers to the store. */
  atribuirRespostas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraSuccess, CompraEmProcessoActions.getCompraEmProcessoSuccess),
      filter(() => Boolean(this.guardadas()?.respostas.length) && !this.guardadas()?.compraId),
      tap(({ compra }) => this.guardar(this.guardadas()?.respostas, compra.id)),
      map(({ compra }) => PerguntasActions.salvarRespostas({ compraId: compra.id })),
    ),
  );

  salvarRespostas$ = createEffect(() =>
    merge(this.actions$.pipe(ofType(PerguntasActions.salvarRespostas)), deVolta$).pipe(
      attachLatestOnce(this.filialFacade.filial$),
      exhaustMap(([, filial]) => {
        const { respostas, compraId } = this.guardadas() ?? {};
        if (!compraId) return EMPTY;
        return this.salvar(filial, compraId, respostas).pipe(
          mapResponse({
            next: ({ data }) => PerguntasActions.salvarRespostasSuccess({ success: data }),
            error: (error: ApiError) => PerguntasActions.salvarRespostasFailure({ error }),
          }),
          // If it is uncertain whether the store has saved the answers, keep them on the device, and send them again
          // later.
          filter((acao) => !('error' in acao && isIncerta(acao.error))),
          tap(() => this.guardar()),
        );
      }),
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

  /** Sends the answers to the store. Retrying is safe: it does no harm to send the same answers twice. */
  private salvar(filial: Filial, compra_id: number, respostas: RespostaPergunta[] = []) {
    const daCompra = respostas.map((resposta) => ({ ...resposta, compra_id }));
    return this.perguntasApiService.salvarRespostas(filial.id, daCompra);
  }

  /** Adds the saved answers to the questions that the store has sent: the store doesn't have these answers yet. */
  private comRespostas(perguntas: Pergunta[]): Pergunta[] {
    const { respostas = [], compraId } = this.guardadas() ?? {};
    if (compraId) return perguntas;
    return perguntas.map((pergunta) => {
      const resposta = respostas.find(({ cliente_pergunta_id }) => cliente_pergunta_id === pergunta.id);
      return resposta ? { ...pergunta, cliente_pergunta_resposta: resposta } : pergunta;
    });
  }

  private guardadas(): Guardadas | null {
    const guardadas = this.storage.getJson<Guardadas>('respostas');
    return guardadas?.dono === this.clienteTokenService.marca() ? guardadas : null;
  }

  private guardar(respostas: RespostaPergunta[] = [], compraId?: number): void {
    const guardadas: Guardadas = {
      dono: this.clienteTokenService.marca(),
      respostas,
      em: Date.now(),
      ...(compraId && { compraId }),
    };
    this.storage.setItem('respostas', JSON.stringify(guardadas));
  }
}
