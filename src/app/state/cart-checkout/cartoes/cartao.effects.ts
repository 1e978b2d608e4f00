import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { EMPTY, map, mergeMap, switchMap } from 'rxjs';
import { type ApiError } from '@app/core/models/api';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { CartoesWsService } from '@app/core/ws/clients/cartoes-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CartaoActions } from '@app/state/cart-checkout/cartoes/cartao.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';

@Injectable()
export class CartaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly cartoesWsService = inject(CartoesWsService);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);

  getCartoes$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CartaoActions.getCartoes),
      attachLatestOnce(this.compraEmProcessoFacade.compraConhecida$, this.bucketsFacade.bucketS3$),
      switchMap(([, compra, bucket]) =>
        compra
          ? this.cartoesWsService
              .getCartoesSalvos(compra.filial_id, compra.centro_distribuicao_id, compra.tipo_entrega.id)
              .pipe(
                mapResponse({
                  next: (resposta) =>
                    resposta.cartoes
                      ? CartaoActions.getCartoesSuccess({ cartoes: resposta.cartoes.map((um) => comLogo(um, bucket)) })
                      : CartaoActions.getCartoesFailure({ error: { status: 200, error: resposta } }),
                  error: (error: ApiError) => CartaoActions.getCartoesFailure({ error }),
                }),
              )
          : EMPTY,
      ),
    ),
  );

  deletarCartao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CartaoActions.deletarCartao),
      mergeMap(({ id }) =>
        this.cartoesWsService.deletarCartao(id).pipe(
          mapResponse({
            next: () => CartaoActions.deletarCartaoSuccess({ id }),
            error: (error: ApiError) => CartaoActions.deletarCartaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /** Another purchase is paid anew. */
  esquecerEscolha$ = createEffect(() =>
    this.compraEmProcessoFacade.compraEncerrada$.pipe(
      map(() => CartaoActions.setCartaoSelecionado({ cartaoId: null })),
    ),
  );

  deletarCartaoFailure$ = mostrarRecusa(CartaoActions.deletarCartaoFailure);
}

const comLogo = (cartao: CartaoSalvo, bucket: string | undefined): CartaoSalvo => ({
  ...cartao,
  logomarca: cartao.bandeira ? `${bucket ?? ''}/files/forma_pagamentos/${cartao.bandeira}.png` : '',
});
