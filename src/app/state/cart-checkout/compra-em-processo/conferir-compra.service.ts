import { inject, Injectable } from '@angular/core';
import {
  catchError,
  combineLatest,
  defer,
  EMPTY,
  filter,
  map,
  type Observable,
  of,
  switchMap,
  take,
  tap,
  throwError,
  throwIfEmpty,
} from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { Storage } from '@app/core/environment/tokens';
import { type ApiError } from '@app/core/models/api';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { insistir } from '@app/state/base/insistir';
import { pagamentoDaCarteira, temCodigoAberto } from '@app/state/cart-checkout/compra-em-processo/codigo-da-carteira';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/relogio-da-loja.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

const PAGAMENTO_ENVIADO = 'pagamento-enviado';

/** What has become of a purchase. */
export interface Desfecho {
  /** Waits for its payment: this purchase, or one that has taken its place. */
  aberta: CompraEmProcesso | null;
  fim: 'nenhum' | 'paga' | 'carrinho';
  /** Of one that is paid. */
  compra_status_id?: number;
}

/**
 * What the store says about a purchase. After a write that has failed nothing else can be believed: it may have been
 * carried out, and another device may have been quicker.
 */
@Injectable({ providedIn: 'root' })
export class ConferirCompraService {
  private readonly compraApiService = inject(CompraApiService);
  private readonly compraWSService = inject(CompraWSService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly relogio = inject(RelogioDaLojaService);
  private readonly storage = inject(Storage);

  /** The purchase that waits for its payment. */
  aberta(filialId: number, calada = true): Observable<CompraEmProcesso | null> {
    return combineLatest([this.bucketsFacade.bucketProduto$, this.bucketsFacade.bucketS3$]).pipe(
      take(1),
      switchMap(([bucketProduto, bucketS3]) =>
        this.compraApiService.getCompraEmProcesso(filialId, operacao(calada)).pipe(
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

  /** After a write (`calada`) it is asked for over a short loss of the network. */
  desfecho(filialId: number, compraId: number, calada = true): Observable<Desfecho> {
    const desfecho$ = this.aberta(filialId, calada).pipe(
      switchMap((aberta) => {
        if (aberta?.id === compraId) return of<Desfecho>({ aberta, fim: 'nenhum' });
        return this.compraApiService.getCompra(filialId, compraId, operacao(true)).pipe(
          map(({ data: { compra_status_id } }): Desfecho => {
            const paga = Boolean(compra_status_id) && !NAO_PAGA.includes(compra_status_id);
            return paga ? { aberta, fim: 'paga', compra_status_id } : { aberta, fim: 'carrinho' };
          }),
          // The store doesn't know it any more.
          catchError((error: ApiError) =>
            isIncerta(error) || error.status === 401
              ? throwError(() => error)
              : of<Desfecho>({ aberta, fim: 'carrinho' }),
          ),
        );
      }),
    );
    return calada ? desfecho$.pipe(insistir()) : desfecho$;
  }

  /** The purchase for which a payment is sent; null once the customer knows how that went. */
  anotarPagamento(pagamento: [filialId: number, compraId: number] | null): void {
    if (pagamento) this.storage.setItem(PAGAMENTO_ENVIADO, JSON.stringify(pagamento));
    else this.storage.removeItem(PAGAMENTO_ENVIADO);
  }

  /** A page that was loaded anew meanwhile: the purchase may have been paid. Gives its id, once. */
  pagaSemAviso(): Observable<number | null> {
    const [filialId, compraId] = JSON.parse(this.storage.getItem(PAGAMENTO_ENVIADO) ?? '[]') as number[];
    if (!filialId || !compraId) return of(null);
    return this.desfecho(filialId, compraId).pipe(
      tap(() => this.anotarPagamento(null)),
      map(({ fim }) => (fim === 'paga' ? compraId : null)),
      catchError(() => of(null)),
    );
  }

  /**
   * To be asked before a purchase is paid or given up. With `codigoAberto` only a wallet may still pay it. A code that
   * has expired is settled: its money may have come at the last moment, and by this device's clock alone it may seem
   * to have expired.
   */
  antesDeEncerrar(filialId: number, compraId: number): Observable<Desfecho & { codigoAberto: boolean }> {
    const isAberto = ({ aberta, fim }: Desfecho) => fim === 'nenhum' && temCodigoAberto(aberta, this.relogio.agora());
    return this.desfecho(filialId, compraId, false).pipe(
      switchMap((desfecho) => {
        const carteira = pagamentoDaCarteira(desfecho.aberta);
        if (desfecho.fim !== 'nenhum' || !carteira?.id || isAberto(desfecho)) return of(desfecho);
        return this.encerrarCodigo(filialId, compraId, carteira.id).pipe(
          switchMap((fim) => {
            if (fim === 'pago') return this.desfecho(filialId, compraId, false);
            if (fim === 'recusado' && !this.relogio.isAcertado) this.relogio.acertar(carteira.created);
            return of(desfecho);
          }),
        );
      }),
      map((desfecho) => ({ ...desfecho, codigoAberto: isAberto(desfecho) })),
    );
  }

  private encerrarCodigo(
    filialId: number,
    compraId: number,
    pagamentoId: number,
  ): Observable<'pago' | 'cancelado' | 'recusado'> {
    const isPago$ = defer(() =>
      nuloSeRecusado(this.compraWSService.verificarPagamentoDigital(filialId, compraId, pagamentoId)),
    ).pipe(map((verificado) => verificado?.success ?? false));
    const cancelar$ = nuloSeRecusado(
      this.compraWSService.cancelarPagamentoDigital(filialId, compraId, pagamentoId),
    ).pipe(
      // The money may have come since, and be why the store refuses.
      switchMap((cancelado) =>
        cancelado ? of('cancelado' as const) : isPago$.pipe(map((isPago) => (isPago ? 'pago' : 'recusado'))),
      ),
    );
    return isPago$.pipe(switchMap((isPago) => (isPago ? of('pago' as const) : cancelar$)));
  }

  /**
   * Turns it into a cart again, `preparar$` first. False for one that was a cart already; else it fails with the store's
   * own refusal.
   */
  devolver(filialId: number, compraId: number, preparar$: Observable<unknown> = of(null)): Observable<boolean> {
    return this.antesDeEncerrar(filialId, compraId).pipe(
      switchMap(({ fim, codigoAberto }) => {
        if (fim === 'carrinho') return of(false);
        if (fim === 'paga' || codigoAberto) return throwError(() => EM_PAGAMENTO);
        return preparar$.pipe(
          switchMap(() => this.continuarComprando(filialId, compraId)),
          map(() => true),
        );
      }),
    );
  }

  private continuarComprando(filialId: number, compraId: number): Observable<unknown> {
    return this.compraApiService.continuarComprando(filialId, compraId).pipe(
      catchError((recusa: ApiError) => {
        const desfecho$ = recusa.status === 401 ? EMPTY : this.desfecho(filialId, compraId);
        return desfecho$.pipe(
          catchError(() => EMPTY),
          filter(({ fim }) => fim === 'carrinho'),
          throwIfEmpty(() => recusa),
        );
      }),
    );
  }
}

const nuloSeRecusado = <Resposta>(pedido$: Observable<Resposta>): Observable<Resposta | null> =>
  pedido$.pipe(
    catchError((error: ApiError) => (isIncerta(error) || error.status === 401 ? throwError(() => error) : of(null))),
  );

const operacao = (calada: boolean) => (calada ? 'conferirCompra' : 'getCompra');

const NAO_PAGA: number[] = [CompraStatus.EM_PROCESSO_DE_COMPRA, CompraStatus.CANCELADA];

/** Its money may be on the way. */
export const EM_PAGAMENTO: ApiError = {
  status: 400,
  error: { error: { message: 'Sua compra está em processo de finalização.' } },
};
