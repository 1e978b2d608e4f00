import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import {
  asapScheduler,
  catchError,
  exhaustMap,
  filter,
  map,
  type Observable,
  observeOn,
  of,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { GATEWAY_TIMEOUT, SILENCE_OF_A_WRITE } from '@app/core/http/lost-answer.interceptor';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import {
  type CompraPagamento,
  type FinalizacaoCompra,
  type RespostaFinalizacao,
} from '@app/core/models/finalizacao-compra';
import { ModalService } from '@app/core/overlays/modal.service';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { temCodigoAberto } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import { CodigoDaCarteiraService } from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira.service';
import { DepoisDaFalhaService } from '@app/state/cart-checkout/compra-em-processo/pagar/depois-da-falha.service';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';
import { NAO_ENVIADA } from '@app/state/cart-checkout/compra-em-processo/recusa-da-compra.effects';
import { ParametrosActions } from '@app/state/catalogue-customer/parametros/parametros.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** HTTP statuses after which the store may still be working on the payment: no answer, or a gateway has given up. */
const SEM_RESPOSTA = [0, GATEWAY_TIMEOUT];
/**
 * In ms: how long to look for the payment, or for a wallet's code, after a failure without a reason from the store. The
 * store has probably charged nothing then. But if it has, the customer must not pay twice.
 */
const DEPOIS_DE_UMA_FALHA = 8000;

/**
 * True if a gateway has failed, or the store has answered with status 500 and no text of its own. By default, many
 * servers send the text "Internal Server Error". Status 500 counts only for cards: no other payment charges anything.
 */
const isSemMotivo = ({ status, error }: ApiError, isCartao: boolean): boolean => {
  const motivo = error?.message || mensagemDoServidor({ error });
  return status > 500 || (isCartao && status === 500 && (!motivo || /^(internal )?server error/i.test(motivo)));
};

@Injectable()
export class PagarCompraEffects {
  private readonly actions$ = inject(Actions);
  private readonly compraWSService = inject(CompraWSService);
  private readonly codigoDaCarteiraService = inject(CodigoDaCarteiraService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly depoisDaFalha = inject(DepoisDaFalhaService);
  private readonly loadingFacade = inject(LoadingFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly recusaService = inject(RecusaService);
  private readonly modalService = inject(ModalService);

  private readonly compraAcabou$ = this.actions$.pipe(
    ofType(CompraEmProcessoActions.resetCompraEmProcesso),
    // A successful payment removes the purchase from the state at once. Emit a little later, so that `finalizarCompra$`
    // can finish first.
    observeOn(asapScheduler),
  );

  finalizarCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.finalizarCompra),
      exhaustMap(({ filialId, payload }) =>
        this.finalizar(filialId, payload).pipe(
          this.loadingFacade.ateConferirPagamento(),
          // Drop the payment's answer if the purchase has ended in another way, for example on another device: the
          // answer would open the wrong page.
          takeUntil(this.compraAcabou$),
        ),
      ),
    ),
  );

  /** Counts online payments refused with status 200, for any reason. After too many, only payment on delivery is left. */
  setTentativaPagamentoPre$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.finalizarCompraFailure),
      filter(({ compra_pagamentos }) => compra_pagamentos?.some(({ online }) => online) ?? false),
      attachLatestOnce(this.parametrosFacade.tentativasRealizadas$),
      map(([, tentativas]) => ParametrosActions.setTentativasRealizadas({ tentativas: Number(tentativas ?? 0) + 1 })),
    ),
  );

  fecharModalCaptcha$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.finalizarCompraSuccess, CompraEmProcessoActions.finalizarCompraFailure),
        tap(() => void this.modalService.clearModal()),
      ),
    { dispatch: false },
  );

  /** Pays the purchase, unless it is already paid or given up, or the customer can still pay with a wallet's code. */
  private finalizar(filialId: number, payload: FinalizacaoCompra): Observable<Action> {
    return this.codigoDaCarteiraService.conferirAntesDeEncerrar(filialId, payload.id).pipe(
      switchMap((desfecho) =>
        desfecho.fim === 'nenhum' && !desfecho.codigoAberto
          ? this.pagar(filialId, payload)
          : this.depoisDaFalha.continuar(
              payload.id,
              desfecho,
              CompraEmProcessoActions.finalizarCompraFailure({ error: NAO_ENVIADA }),
            ),
      ),
      catchError((error: ApiError) => {
        this.recusaService.mostrar(error);
        return of(CompraEmProcessoActions.finalizarCompraFailure({ error }));
      }),
    );
  }

  private pagar(filialId: number, payload: FinalizacaoCompra): Observable<Action> {
    // Remember until when the store may still be working on the payment.
    const anotar = (duracao: number) =>
      this.conferirCompraService.anotarPagamento({ filialId, compraId: payload.id, prazo: Date.now() + duracao });
    // Don't let the customer wait long for the code of a digital wallet: nothing is paid yet, and a new code cancels the
    // first one.
    const isCarteira = payload.compra_pagamentos.some(({ carteira_digital }) => carteira_digital);
    const isCartao = !isCarteira && payload.compra_pagamentos.some(({ online }) => online);
    anotar(isCarteira ? 0 : SILENCE_OF_A_WRITE);
    return this.compraWSService.finalizarCompra(filialId, payload).pipe(
      map((resposta) => this.finalizada(resposta, payload.compra_pagamentos)),
      catchError((error: ApiError) => of(CompraEmProcessoActions.finalizarCompraFailure({ error }))),
      switchMap((fim) => {
        const falha = 'error' in fim ? fim.error : null;
        if (isCarteira || !falha || !SEM_RESPOSTA.includes(falha.status)) {
          anotar(falha && isSemMotivo(falha, isCartao) ? DEPOIS_DE_UMA_FALHA : 0);
        }
        return 'pedido' in fim
          ? of(fim)
          : this.depoisDaFalha.conferir(filialId, payload.id, fim, (compra) =>
              temCodigoAberto(compra, this.relogio.agora()),
            );
      }),
    );
  }

  private finalizada(resposta: RespostaFinalizacao, compra_pagamentos: CompraPagamento[]) {
    const { error, message, pedido, current_date } = resposta;
    if (!error && pedido) return CompraEmProcessoActions.finalizarCompraSuccess({ pedido, current_date });
    const recusa: ApiError = { status: 400, error: { ...resposta, error: message || error } };
    return CompraEmProcessoActions.finalizarCompraFailure({ error: recusa, compra_pagamentos });
  }
}
