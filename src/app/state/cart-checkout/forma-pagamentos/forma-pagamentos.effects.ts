import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom, mapResponse } from '@ngrx/operators';
import { distinctUntilChanged, filter, switchMap, tap } from 'rxjs';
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
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { FormaPagamentosActions } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.actions';
import { generatePagamentosViewModel } from '@app/state/cart-checkout/forma-pagamentos/pagamentos-view-model';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

/** Only this very text says that the store doesn't take the card. */
const BANDEIRA_NAO_ACEITA = 'Bandeira não aceita para esta loja. Favor informar outro cartão!';

@Injectable()
export class FormaPagamentosEffects {
  private readonly actions$ = inject(Actions);
  private readonly formaPagamentosApiService = inject(FormaPagamentosApiService);
  private readonly cartoesWsService = inject(CartoesWsService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly cdFacade = inject(CdFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoProviderFacade);
  private readonly loadingFacade = inject(LoadingFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  getFormaPagamentos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FormaPagamentosActions.getFormaPagamentos),
      attachLatest(
        this.compraEmProcessoFacade.compraEmProcesso$.pipe(filter((compra) => compra !== null)),
        this.tipoEntregaFacade.tipoEntregaIdSelecionado$.pipe(filter((id) => id !== null)),
        this.bucketsFacade.bucketS3$.pipe(filter((bucket) => bucket !== undefined)),
      ),
      tap(() => this.loadingFacade.setLoading('Carregando formas de pagamento')),
      switchMap(([, { filial_id, centro_distribuicao_id }, tipoEntregaId, bucketS3]) =>
        this.formaPagamentosApiService.getFormaPagamentos(filial_id, centro_distribuicao_id, tipoEntregaId).pipe(
          mapResponse({
            next: ({ data }) => this.recebidas(data, bucketS3),
            error: (error: ApiError) => FormaPagamentosActions.getFormaPagamentosFailure({ error }),
          }),
        ),
      ),
    ),
  );

  removeLoading$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(FormaPagamentosActions.getFormaPagamentosSuccess, FormaPagamentosActions.getFormaPagamentosFailure),
        tap(() => this.loadingFacade.disableLoading()),
      ),
    { dispatch: false },
  );

  buscarBandeiraCartao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FormaPagamentosActions.buscarBandeiraCartao),
      distinctUntilChanged(
        (ultima, { cardNumber, makeRequestAgain }) => cardNumber === ultima.cardNumber && !makeRequestAgain,
      ),
      concatLatestFrom(() => this.cdFacade.filialECdSelecionado$),
      switchMap(([{ cardNumber, tipoCartao }, [, cd]]) =>
        this.cartoesWsService.buscarBandeiraCartao(cd.id, cardNumber, tipoCartao).pipe(
          mapResponse({
            next: (bandeira) => bandeiraEncontrada(bandeira),
            error: (error: ApiError) => FormaPagamentosActions.buscarBandeiraCartaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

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

const bandeiraEncontrada = (resposta: BandeiraCartao) => {
  const { success, message, data } = resposta;
  if (!success && message === BANDEIRA_NAO_ACEITA) {
    const error: ApiError = { status: 200, error: { error: { message } } };
    return FormaPagamentosActions.buscarBandeiraCartaoFailure({ error, bandeiraNaoAtendida: true });
  }
  if (!data) return FormaPagamentosActions.buscarBandeiraCartaoFailure({ error: { status: 200, error: resposta } });
  return FormaPagamentosActions.buscarBandeiraCartaoSuccess({
    formaPagamento: data.formaPagamento,
    permiteSelecaoManual: data.permite_selecao_manual,
  });
};
