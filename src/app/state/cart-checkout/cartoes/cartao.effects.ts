/*
 * Sends the requests to read and delete saved cards, and turns their answers into actions for the
 * reducer. Both depend on the purchase in progress, since its branch, distribution centre and
 * delivery type are needed to read the cards, and a deletion is checked by reading them again. The
 * end of a purchase also clears the selected card.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { EMPTY, filter, map, mergeMap, type Observable, switchMap } from 'rxjs';
import { type ApiError, type WsResponse } from '@app/core/models/api';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { CartoesWsService } from '@app/core/ws/clients/cartoes-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { mapLeitura } from '@app/state/base/map-leitura';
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

  /**
   * A new request replaces a read that is still running, so an older answer can't overwrite a
   * newer one. Without a purchase there are no values to read with, and nothing is sent.
   */
  getCartoes$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CartaoActions.getCartoes),
      attachLatestOnce(this.compraEmProcessoFacade.compraConhecida$, this.bucketsFacade.bucketS3$),
      switchMap(([, compra, bucket]) =>
        compra
          ? this.ler(compra).pipe(
              mapLeitura({
                // An answer without `cartoes` is a failure although the request itself went
                // through, hence the status 200. An empty list is a success: the customer just has
                // no cards.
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

  /**
   * Deletions run side by side. If `switchMap` were used here, deleting card 7 while card 5 is
   * pending would drop the answer for 5, which would then stay in the list.
   */
  deletarCartao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CartaoActions.deletarCartao),
      mergeMap(({ id }) =>
        this.cartoesWsService.deletarCartao(id).pipe(
          conferirEscrita(this.apagado(id)),
          mapResponse({
            next: () => CartaoActions.deletarCartaoSuccess({ id }),
            error: (error: ApiError) => CartaoActions.deletarCartaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Without this, the next purchase would start with the card chosen for the previous one.
   */
  esquecerEscolha$ = createEffect(() =>
    this.compraEmProcessoFacade.compraEncerrada$.pipe(
      map(() => CartaoActions.setCartaoSelecionado({ cartaoId: null })),
    ),
  );

  getCartoesFailure$ = mostrarRecusa(CartaoActions.getCartoesFailure);

  deletarCartaoFailure$ = mostrarRecusa(CartaoActions.deletarCartaoFailure);

  private ler({ filial_id, centro_distribuicao_id, tipo_entrega }: CompraEmProcesso, calada = false) {
    return this.cartoesWsService.getCartoesSalvos(filial_id, centro_distribuicao_id, tipo_entrega.id, calada);
  }

  /**
   * Reads the cards again and emits only if the card is gone. With cards 3 and 8 left, it emits
   * for 5 but not for 8; an empty list counts as gone, too. Without a purchase or a list there is
   * no proof, so it emits nothing.
   */
  private apagado(cartaoId: number): Observable<WsResponse> {
    return this.compraEmProcessoFacade.compraLida$.pipe(
      switchMap((compra) => (compra ? this.ler(compra, true) : EMPTY)),
      filter(({ cartoes }) => cartoes?.every(({ id }) => id !== cartaoId)),
    );
  }
}

/**
 * Returns a copy with the path of the logo, which is named after `bandeira`: "abc" gives
 * "/files/forma_pagamentos/abc.png" after the bucket. Without a `bandeira` the path would name no
 * real image, so it is left empty.
 */
const comLogo = (cartao: CartaoSalvo, bucket: string | undefined): CartaoSalvo => ({
  ...cartao,
  logomarca: cartao.bandeira ? `${bucket ?? ''}/files/forma_pagamentos/${cartao.bandeira}.png` : '',
});
