import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { dequal } from 'dequal/lite';
import {
  combineLatest,
  defer,
  distinctUntilChanged,
  EMPTY,
  finalize,
  map,
  type Observable,
  Subscription,
  switchMap,
  tap,
  withLatestFrom,
} from 'rxjs';
import { FormaPagamentosApiService } from '@app/core/api/clients/forma-pagamentos-api.service';
import { type ApiError } from '@app/core/models/api';
import {
  type BandeiraCartao,
  type FormaPagamento,
  type GrupoFormasPagamento,
  type RespostaFormasPagamento,
} from '@app/core/models/forma-pagamento';
import { CartoesWsService } from '@app/core/ws/clients/cartoes-ws.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { FormaPagamentosActions } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.actions';
import { formaPagamentosSelectors } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.selectors';
import { generatePagamentosViewModel } from '@app/state/cart-checkout/forma-pagamentos/pagamentos-view-model';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

interface APagar {
  filialId: number;
  cdId: number;
  tipoEntregaId: number;
  bucketS3: string;
}

/** Only this very text says that the store doesn't take the card. */
const BANDEIRA_NAO_ACEITA = 'Bandeira não aceita para esta loja. Favor informar outro cartão!';

@Injectable()
export class FormaPagamentosEffects {
  private readonly actions$ = inject(Actions);
  private readonly formaPagamentosApiService = inject(FormaPagamentosApiService);
  private readonly cartoesWsService = inject(CartoesWsService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly loadingFacade = inject(LoadingFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly escolha$ = inject(Store).select(formaPagamentosSelectors.getFormaPagamentoSelecionadoId());

  /** What the methods depend on; null while there is no purchase to pay. */
  private readonly aPagar$ = combineLatest([
    this.compraProviderFacade.compraGuardada$,
    this.tipoEntregaFacade.tipoEntregaIdSelecionado$,
    this.bucketsFacade.bucketS3$,
  ]).pipe(
    map(([compra, tipoEntregaId, bucketS3]) =>
      compra && tipoEntregaId !== null && bucketS3 !== undefined
        ? {
            compraId: compra.id,
            filialId: compra.filial_id,
            cdId: compra.centro_distribuicao_id,
            tipoEntregaId,
            bucketS3,
          }
        : null,
    ),
    distinctUntilChanged(dequal),
  );

  getFormaPagamentos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FormaPagamentosActions.getFormaPagamentos),
      attachLatest(this.aPagar$),
      switchMap(([, aPagar]) => (aPagar ? this.carregar(aPagar) : EMPTY)),
    ),
  );

  buscarBandeiraCartao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FormaPagamentosActions.buscarBandeiraCartao),
      distinctUntilChanged(
        (ultima, { cardNumber, makeRequestAgain }) => cardNumber === ultima.cardNumber && !makeRequestAgain,
      ),
      attachLatestOnce(this.compraProviderFacade.lugar$),
      switchMap(([{ cardNumber, tipoCartao }, { cdId }]) =>
        this.cartoesWsService.buscarBandeiraCartao(cdId, cardNumber, tipoCartao).pipe(
          withLatestFrom(this.outraEscolha()),
          mapResponse({
            next: ([bandeira, outraEscolha]) => bandeiraEncontrada(bandeira, outraEscolha),
            error: (error: ApiError) => FormaPagamentosActions.buscarBandeiraCartaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /** Whether the customer has chosen another method since. */
  private outraEscolha(): Observable<boolean> {
    return this.escolha$.pipe(map((_, vez) => vez > 0));
  }

  private carregar({ filialId, cdId, tipoEntregaId, bucketS3 }: APagar): Observable<Action> {
    return defer(() => {
      this.loadingFacade.setLoading('Carregando formas de pagamento');
      // Once: what comes after a failure comes unseen.
      const espera = new Subscription(() => this.loadingFacade.disableLoading());
      return this.formaPagamentosApiService.getFormaPagamentos(filialId, cdId, tipoEntregaId).pipe(
        mapLeitura({
          next: ({ data }) => this.recebidas(data, bucketS3),
          error: (error: ApiError) => FormaPagamentosActions.getFormaPagamentosFailure({ error }),
        }),
        tap(() => espera.unsubscribe()),
        // Also when the purchase ends first.
        finalize(() => espera.unsubscribe()),
      );
    });
  }

  private recebidas(resposta: RespostaFormasPagamento, bucketS3: string) {
    const comLogos = (formas: FormaPagamento[]) =>
      formas.map((forma) => this.bucketsService.addBucketFormaPagamento(forma, bucketS3));
    const grupoComLogos = ({ ativo, tipos }: GrupoFormasPagamento): GrupoFormasPagamento => ({
      ativo,
      tipos: tipos.map((tipo) => ({ ...tipo, disponiveis: comLogos(tipo.disponiveis) })),
    });
    const pagamentosOnline = grupoComLogos(resposta.pagamentos_online);
    const pagamentoEntrega = grupoComLogos(resposta.pagamentos_na_entrega);

    return FormaPagamentosActions.getFormaPagamentosSuccess({
      formaPagamentos: comLogos(resposta.formas_pagamento),
      removerPrepagos: resposta.remover_prepagos,
      pagamentosOnline,
      pagamentoEntrega,
      pagamentos: generatePagamentosViewModel(pagamentosOnline, pagamentoEntrega),
    });
  }
}

const bandeiraEncontrada = (resposta: BandeiraCartao, manterEscolha: boolean) => {
  const { success, message, data } = resposta;
  if (!success && message === BANDEIRA_NAO_ACEITA) {
    const error: ApiError = { status: 200, error: { error: { message } } };
    return FormaPagamentosActions.buscarBandeiraCartaoFailure({ error, bandeiraNaoAtendida: true });
  }
  if (!data) return FormaPagamentosActions.buscarBandeiraCartaoFailure({ error: { status: 200, error: resposta } });
  return FormaPagamentosActions.buscarBandeiraCartaoSuccess({
    formaPagamento: data.formaPagamento,
    permiteSelecaoManual: data.permite_selecao_manual,
    manterEscolha,
  });
};
