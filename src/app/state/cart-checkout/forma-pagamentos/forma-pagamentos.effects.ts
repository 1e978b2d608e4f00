/*
 * Loads the payment methods that fit the current purchase and delivery type, and adds the bucket
 * to each method before it is stored. `aPagar$` gathers what the request needs,
 * `getFormaPagamentos$` joins it to each get action, `carregar` makes the call and `comLogos`
 * prepares the answer. Without a purchase to pay, no call is made.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import { dequal } from 'dequal/lite';
import { combineLatest, distinctUntilChanged, EMPTY, map, type Observable, switchMap } from 'rxjs';
import { FormaPagamentosApiService } from '@app/core/api/clients/forma-pagamentos-api.service';
import { type ApiError } from '@app/core/models/api';
import {
  type FormaPagamento,
  type GrupoFormasPagamento,
  type RespostaFormasPagamento,
} from '@app/core/models/forma-pagamento';
import { attachLatest } from '@app/state/base/attach-latest';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { FormaPagamentosActions } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.actions';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

/**
 * What `carregar` needs for one request. The objects from `aPagar$` also hold `compraId`, which
 * isn't used in the call: it makes `dequal` see a different purchase as a change even if branch,
 * distribution centre and delivery type are the same.
 */
interface APagar {
  filialId: number;
  cdId: number;
  tipoEntregaId: number;
  bucketS3: string;
}

@Injectable()
export class FormaPagamentosEffects {
  private readonly actions$ = inject(Actions);
  private readonly formaPagamentosApiService = inject(FormaPagamentosApiService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly loadingFacade = inject(LoadingFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  /** The data on which the payment methods depend; null while there is no purchase to pay. */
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

  /**
   * Has to stay below `aPagar$`, which is read while this field is initialised. A null `aPagar`
   * leads to `EMPTY`, which dispatches nothing, and a newer value in `switchMap` cancels the
   * request in progress.
   */
  getFormaPagamentos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FormaPagamentosActions.getFormaPagamentos),
      attachLatest(this.aPagar$),
      switchMap(([, aPagar]) => (aPagar ? this.carregar(aPagar) : EMPTY)),
    ),
  );

  /**
   * The branch, distribution centre and delivery type select the methods; `bucketS3` is used only
   * on the answer. `ateResponder` comes after `mapLeitura`, so it works on the resulting actions.
   */
  private carregar({ filialId, cdId, tipoEntregaId, bucketS3 }: APagar): Observable<Action> {
    return this.formaPagamentosApiService.getFormaPagamentos(filialId, cdId, tipoEntregaId).pipe(
      mapLeitura({
        next: ({ data }) => FormaPagamentosActions.getFormaPagamentosSuccess({ formas: this.comLogos(data, bucketS3) }),
        error: (error: ApiError) => FormaPagamentosActions.getFormaPagamentosFailure({ error }),
      }),
      this.loadingFacade.ateResponder('Carregando formas de pagamento'),
    );
  }

  /**
   * The answer holds payment methods in three places: the flat list, the online group and the
   * on-delivery group. Each is mapped separately, so a method that appears in two of them is
   * prepared in both.
   */
  private comLogos(resposta: RespostaFormasPagamento, bucketS3: string): RespostaFormasPagamento {
    const comLogo = (forma: FormaPagamento) => this.bucketsService.addBucketFormaPagamento(forma, bucketS3);
    // Rebuilds the group from `ativo` and `tipos` alone, so a field added to
    // `GrupoFormasPagamento` has to be added here too. Each type is copied with a new
    // `disponiveis` list.
    const grupo = ({ ativo, tipos }: GrupoFormasPagamento): GrupoFormasPagamento => ({
      ativo,
      tipos: tipos.map((tipo) => ({ ...tipo, disponiveis: tipo.disponiveis.map(comLogo) })),
    });
    return {
      ...resposta,
      formas_pagamento: resposta.formas_pagamento.map(comLogo),
      pagamentos_online: grupo(resposta.pagamentos_online),
      pagamentos_na_entrega: grupo(resposta.pagamentos_na_entrega),
    };
  }
}
