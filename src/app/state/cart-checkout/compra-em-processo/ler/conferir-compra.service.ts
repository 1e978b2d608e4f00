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
import {
  pagamentoDaCarteira,
  temCodigoAberto,
} from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

const PAGAMENTO_ANOTADO = 'pagamento-anotado';
const PAUSA = 3000;

/** A payment that was sent. Stored until the customer has seen its result, so that a reload doesn't lose it. */
interface PagamentoAnotado {
  filialId: number;
  compraId: number;
  /** Until this time (in ms) the store may still be charging the card. */
  prazo?: number;
}

/** What has become of a purchase. */
export interface Desfecho {
  /** The purchase that is open now: the one that was asked for, or another that has replaced it. */
  aberta: CompraEmProcesso | null;
  /** `nenhum`: the purchase is still open. `carrinho`: it was given up. */
  fim: 'nenhum' | 'paga' | 'carrinho';
  /** Only if the purchase is paid. */
  compra_status_id?: number;
}

/** Asks the store what has become of a purchase: a request without an answer may have paid it or given it up. */
@Injectable({ providedIn: 'root' })
export class ConferirCompraService {
  private readonly compraApiService = inject(CompraApiService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly storage = inject(Storage);

  /** The open purchase. `calada`: the customer isn't told of a failure. */
  lerAberta(filialId: number, calada = true): Observable<CompraEmProcesso | null> {
    // Create the request only once: `httpErrorInterceptor` then recognises a retry, and shows its failure only once.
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

  /** `calada`: the customer isn't told of a failure, and the request is repeated for some 15 s. */
  desfecho(filialId: number, compraId: number, calada = true): Observable<Desfecho> {
    const desfecho$ = this.lerAberta(filialId, calada).pipe(
      switchMap((aberta) => {
        if (aberta?.id === compraId) return of<Desfecho>({ aberta, fim: 'nenhum' });
        return this.compraApiService.getCompra(filialId, compraId, true).pipe(
          map(({ data: { compra_status_id } }): Desfecho => {
            const paga = Boolean(compra_status_id) && !NAO_PAGA.includes(compra_status_id);
            return paga ? { aberta, fim: 'paga', compra_status_id } : { aberta, fim: 'carrinho' };
          }),
          // The store refuses to show the purchase, because it has become a cart again.
          catchError((error: ApiError) =>
            isIncerta(error) ? throwError(() => error) : of<Desfecho>({ aberta, fim: 'carrinho' }),
          ),
        );
      }),
    );
    return calada ? desfecho$.pipe(insistir()) : desfecho$;
  }

  /** As `desfecho`, but waits while the store may still be charging a card: otherwise the customer could pay twice. */
  desfechoFinal(filialId: number, compraId: number, calada = true): Observable<Desfecho> {
    // Don't rely on `prazo` alone: it may be hours away, if the device's clock was ahead when the payment was sent.
    const noMaximo = Date.now() + SILENCE_OF_A_WRITE;
    const podeEstarCobrando = () => {
      const anotado = this.pagamentoAnotado();
      return anotado?.compraId === compraId && Date.now() < Math.min(anotado.prazo ?? 0, noMaximo);
    };
    return this.desfecho(filialId, compraId, calada).pipe(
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

  /** Stores that a payment was sent. Null deletes that note, once the customer knows how the payment went. */
  anotarPagamento(pagamento: PagamentoAnotado | null): void {
    if (pagamento) this.storage.setItem(PAGAMENTO_ANOTADO, JSON.stringify(pagamento));
    else this.storage.removeItem(PAGAMENTO_ANOTADO);
  }

  /** The customer has seen that the purchase is paid. */
  marcarComoVista(compraId: number): void {
    if (this.temPagamentoAnotado(compraId)) this.anotarPagamento(null);
  }

  /** A payment was sent from this device, and the customer doesn't know yet how it went. */
  temPagamentoAnotado(compraId: number): boolean {
    return this.pagamentoAnotado()?.compraId === compraId;
  }

  /** Emits the id of a purchase that is paid without the customer having seen it, as after a reload; else null. */
  acharPagaSemAviso(): Observable<number | null> {
    const enviado = this.storage.getItem(PAGAMENTO_ANOTADO);
    const anotado = this.pagamentoAnotado();
    if (!anotado || !this.clienteTokenService.getToken()) return of(null);
    const { filialId, compraId } = anotado;
    return this.desfecho(filialId, compraId).pipe(
      // If the note has changed, the answer to the payment has arrived in the meantime, and leads the customer on.
      filter(() => this.storage.getItem(PAGAMENTO_ANOTADO) === enviado),
      tap(({ fim }) => {
        if (fim === 'carrinho') this.anotarPagamento(null);
      }),
      map(({ fim }) => (fim === 'paga' ? compraId : null)),
      defaultIfEmpty(null),
      catchError(() => of(null)),
    );
  }

  private pagamentoAnotado(): PagamentoAnotado | null {
    return JSON.parse(this.storage.getItem(PAGAMENTO_ANOTADO) ?? 'null') as PagamentoAnotado | null;
  }
}

const NAO_PAGA: number[] = [CompraStatus.EM_PROCESSO_DE_COMPRA, CompraStatus.CANCELADA];
