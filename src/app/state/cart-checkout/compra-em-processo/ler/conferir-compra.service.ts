import { inject, Injectable } from '@angular/core';
import {
  catchError,
  combineLatest,
  defaultIfEmpty,
  filter,
  map,
  type Observable,
  of,
  repeat,
  retry,
  switchMap,
  take,
  takeLast,
  takeWhile,
  tap,
  throwError,
  timer,
} from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { SILENCE_OF_A_WRITE } from '@app/core/http/lost-answer.interceptor';
import { type ApiError } from '@app/core/models/api';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import {
  pagamentoDaCarteira,
  temCodigoAberto,
} from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

const PAGAMENTO_ANOTADO = 'pagamento-anotado';
const PAUSA = 3000;

/**
 * A payment that this device has sent to the store. Kept on the device until the customer has seen the result, even
 * after a reload.
 */
interface PagamentoAnotado {
  filialId: number;
  compraId: number;
  /** The time, in ms since 1970, until which the store may still be working on the payment. */
  prazo?: number;
  /** True once the customer was asked, after a new start of the app, whether to go on with the unpaid purchase. */
  perguntada?: boolean;
}

interface ModoDeConferir {
  /** A failure shows no message. */
  calada: boolean;
  /** The app retries for some 15 s. */
  insistente: boolean;
}

const COM_CALMA: ModoDeConferir = { calada: true, insistente: true };

export interface Desfecho {
  /** The purchase that is open now. It may differ from the purchase that the caller asked about. */
  aberta: CompraEmProcesso | null;
  /**
   * What has become of the purchase that the caller asked about. `nenhum`: it is still open. `carrinho`: it has become
   * a cart again.
   */
  fim: 'nenhum' | 'paga' | 'carrinho';
  /** Set only if the purchase is paid. */
  compra_status_id?: number;
}

/** Asks the store what has become of a purchase, for example if the answer to a payment was lost. */
@Injectable({ providedIn: 'root' })
export class ConferirCompraService {
  private readonly compraApiService = inject(CompraApiService);
  private readonly compraWSService = inject(CompraWSService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly storage = inject(Storage);

  /** The payment that was noted before this start of the app. */
  private readonly deAntes = this.storage.getItem(PAGAMENTO_ANOTADO);

  /**
   * Reads the open purchase from the store. Emits null if there is no open purchase. `calada`: a failure shows no
   * message.
   */
  lerAberta(filialId: number, calada = true): Observable<CompraEmProcesso | null> {
    // Create the request only once: `httpErrorInterceptor` then recognises a retry, and shows only one message.
    const resposta$ = this.compraApiService.getCompraEmProcesso(filialId, calada);
    return combineLatest([this.bucketsFacade.bucketProduto$, this.bucketsFacade.bucketS3$]).pipe(
      take(1),
      switchMap(([bucketProduto, bucketS3]) =>
        resposta$.pipe(
          map((resposta) => {
            const compra = resposta?.data;
            if (!compra) return null;
            return {
              ...compra,
              produtos: compra.produtos.map((um) => this.bucketsService.addBucketProduto(um, bucketProduto)),
              compra_pagamentos: compra.compra_pagamentos.map((um) =>
                this.bucketsService.addBucketCompraPagamento(um, bucketS3),
              ),
            };
          }),
          tap((compra) => this.relogio.naoAntesDe(pagamentoDaCarteira(compra)?.created)),
        ),
      ),
    );
  }

  /** Asks the store whether the purchase is open, paid or a cart again. */
  desfecho(filialId: number, compraId: number, { calada, insistente } = COM_CALMA): Observable<Desfecho> {
    const desfecho$ = this.lerAberta(filialId, calada).pipe(
      switchMap((aberta) => {
        if (aberta?.id === compraId) return of<Desfecho>({ aberta, fim: 'nenhum' });
        return this.compraApiService.getCompra(filialId, compraId, true).pipe(
          map(({ data: { compra_status_id } }): Desfecho => {
            const paga = Boolean(compra_status_id) && !NAO_PAGA.includes(compra_status_id);
            return paga ? { aberta, fim: 'paga', compra_status_id } : { aberta, fim: 'carrinho' };
          }),
          // If the store refuses to show the purchase, the purchase has become a cart again.
          catchError((error: ApiError) =>
            isIncerta(error) ? throwError(() => error) : of<Desfecho>({ aberta, fim: 'carrinho' }),
          ),
        );
      }),
    );
    return insistente ? desfecho$.pipe(insistir()) : desfecho$;
  }

  /**
   * Emits what has become of the purchase, but only once the store can't be working on a payment any more. Otherwise,
   * the customer could pay twice.
   */
  desfechoFinal(filialId: number, compraId: number, modo = COM_CALMA): Observable<Desfecho> {
    // After `prazo`, the store has finished. Don't rely on `prazo` alone: it may be hours away if the device's clock was
    // wrong when the payment was sent.
    const noMaximo = Date.now() + SILENCE_OF_A_WRITE;
    const podeEstarCobrando = () => {
      const anotado = this.pagamentoAnotado();
      return anotado?.compraId === compraId && Date.now() < Math.min(anotado.prazo ?? 0, noMaximo);
    };
    return this.desfecho(filialId, compraId, modo).pipe(
      retry({
        delay: (error: ApiError) => (isIncerta(error) && podeEstarCobrando() ? timer(PAUSA) : throwError(() => error)),
      }),
      repeat({ delay: PAUSA }),
      takeWhile(
        ({ fim, aberta }) => fim === 'nenhum' && !temCodigoAberto(aberta, this.relogio.agora()) && podeEstarCobrando(),
        true,
      ),
      takeLast(1),
    );
  }

  /**
   * Asks the store whether the customer has paid with the wallet's code. Some stores notice such a payment only when they
   * are asked.
   */
  isCodigoPago(filialId: number, compraId: number, codigoId: number): Observable<boolean> {
    return this.compraWSService.verificarPagamentoDigital(filialId, compraId, codigoId).pipe(
      map(({ success }) => success ?? false),
      catchError((error: ApiError) => (isIncerta(error) ? throwError(() => error) : of(false))),
    );
  }

  /**
   * Remembers, even after a reload, that this payment was sent and the customer hasn't seen its result. Null: the
   * customer has seen it.
   */
  anotarPagamento(pagamento: PagamentoAnotado | null): void {
    if (pagamento) this.storage.setItem(PAGAMENTO_ANOTADO, JSON.stringify(pagamento));
    else this.storage.removeItem(PAGAMENTO_ANOTADO);
  }

  marcarComoVista(compraId: number): void {
    if (this.temPagamentoAnotado(compraId)) this.anotarPagamento(null);
  }

  /** True if this device has sent a payment for the purchase, and the customer hasn't seen the result yet. */
  temPagamentoAnotado(compraId: number): boolean {
    return this.pagamentoAnotado()?.compraId === compraId;
  }

  /** True while an earlier payment may still succeed: the store is working on it, or a wallet's code is open. */
  podeSerPaga(aberta: CompraEmProcesso | null): boolean {
    return temCodigoAberto(aberta, this.relogio.agora()) || Date.now() < (this.pagamentoAnotado()?.prazo ?? 0);
  }

  /**
   * Emits the id of a paid purchase if the customer hasn't seen yet that it is paid, for example after a reload.
   *
   * Calls `perguntar` if the payment was sent before this start of the app and the purchase isn't paid: the customer may
   * believe that it is. `perguntar` returns true if it has asked the customer. It is then not called again.
   */
  acharPagaSemAviso(perguntar?: () => boolean): Observable<number | null> {
    const enviado = this.storage.getItem(PAGAMENTO_ANOTADO);
    const anotado = this.pagamentoAnotado();
    if (!anotado || !this.clienteTokenService.getToken()) return of(null);
    const { filialId, compraId } = anotado;
    return this.desfecho(filialId, compraId).pipe(
      switchMap((desfecho) => this.conferirCodigo(filialId, compraId, desfecho)),
      // Ignore the answer if the stored payment has changed during this request: the result of the payment has arrived,
      // and the app already deals with that result.
      filter(() => this.storage.getItem(PAGAMENTO_ANOTADO) === enviado),
      tap(({ fim, aberta }) => {
        if (fim === 'carrinho') this.anotarPagamento(null);
        const isDeAntes = enviado === this.deAntes && !anotado.perguntada;
        if (fim === 'nenhum' && !this.podeSerPaga(aberta) && isDeAntes && perguntar?.()) {
          this.anotarPagamento({ ...anotado, perguntada: true });
        }
      }),
      map(({ fim }) => (fim === 'paga' ? compraId : null)),
      defaultIfEmpty(null),
      catchError(() => of(null)),
    );
  }

  private conferirCodigo(filialId: number, compraId: number, desfecho: Desfecho): Observable<Desfecho> {
    const codigoId = desfecho.fim === 'nenhum' && pagamentoDaCarteira(desfecho.aberta)?.id;
    if (!codigoId) return of(desfecho);
    return this.isCodigoPago(filialId, compraId, codigoId).pipe(
      map((isPago) => (isPago ? { aberta: null, fim: 'paga' } : desfecho)),
    );
  }

  private pagamentoAnotado(): PagamentoAnotado | null {
    return this.storage.getJson(PAGAMENTO_ANOTADO);
  }
}

const NAO_PAGA: number[] = [CompraStatus.EM_PROCESSO_DE_COMPRA, CompraStatus.CANCELADA];
