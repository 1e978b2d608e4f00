import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { concatMap, filter, map, switchMap, take, takeUntil, withLatestFrom } from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { type ApiError } from '@app/core/models/api';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { sendAgainAt } from '@app/state/base/forget-at';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { mesmasLinhas } from '@app/state/cart-checkout/carrinho-itens/mesmas-linhas';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';

@Injectable()
export class CarrinhoItensEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly cdFacade = inject(CdFacade);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly imagens = inject(ImagensDosItensService);
  private readonly filaVazia$ = inject(FilaDoCarrinhoService).vazia$;

  /** Reads the cart's lines once its totals are known. While the cart is empty, waits for its first product. */
  getItensCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.getItensCarrinho, CarrinhoActions.getAllCarrinho),
      attachLatestOnce(
        this.cdFacade.filialECdSelecionado$,
        this.bucketsFacade.bucketProduto$,
        this.store.select(carrinhoSelectors.getLido).pipe(filter((carrinho) => Boolean(carrinho?.quantidade))),
      ),
      switchMap(([action, [filial, cd], bucket]) =>
        this.carrinhoService.getItensCarrinho(filial.id, cd.id, 'calado' in action && action.calado).pipe(
          // If a change of the cart succeeds while the lines are being read, request the lines again: the first answer
          // would be out of date.
          sendAgainAt(
            this.actions$,
            CarrinhoItensActions.setItemCarrinhoSuccess,
            CarrinhoItensActions.setListaItensCarrinhoSuccess,
          ),
          take(1),
          mapLeitura({
            next: ({ data }) =>
              CarrinhoItensActions.getItensCarrinhoSuccess({ itens: this.imagens.completar(data, bucket) }),
            error: (error: ApiError) => CarrinhoItensActions.getItensCarrinhoFailure({ error }),
          }),
          takeUntil(
            this.actions$.pipe(
              ofType(
                CentroDistribuicaoActions.migrarCdSuccess,
                CarrinhoActions.removeCarrinho,
                CarrinhoActions.removeCarrinhoSuccess,
              ),
            ),
          ),
        ),
      ),
    ),
  );

  /**
   * Reads the cart's lines if they aren't known yet, or if another device has changed them. To notice such a change,
   * compares the lines in the state with the lines that the store returns together with the cart's totals.
   */
  conferirItens$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.getCarrinhoSuccess, CarrinhoActions.setCarrinho),
      withLatestFrom(
        this.store.select(carrinhoItensSelectors.getLidas),
        this.store.select(carrinhoItensSelectors.isPorLer),
        this.filaVazia$,
      ),
      filter(([{ carrinho }, itens, porLer, filaVazia]) => {
        const dosTotais = carrinho?.itens ?? [];
        const mudaram = itens !== null && filaVazia && dosTotais.length > 0 && !mesmasLinhas(itens, dosTotais);
        return Boolean(carrinho?.quantidade) && (porLer || mudaram);
      }),
      map(() => CarrinhoItensActions.getItensCarrinho()),
    ),
  );

  recarregaCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setItemCarrinhoSuccess),
      map(() => CarrinhoActions.getCarrinho({ enviaGa4: false })),
    ),
  );

  recarregaTudo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setListaItensCarrinhoSuccess),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  carrinhoEmOutroCD$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setItemCarrinhoFailure, CarrinhoItensActions.setListaItensCarrinhoFailure),
      map(({ error }) => carrinhoEmOutroCd(error)),
      filter((carrinho) => carrinho !== null),
      map((carrinho) => CarrinhoActions.setCarrinhoOutroCD({ carrinho })),
    ),
  );

  /**
   * The store refuses changes of the cart (`bloqueada`) while the customer has a cart in another store. Sends these
   * changes again as soon as that other cart is removed, or its store is selected.
   */
  enviarBloqueadas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.removeCarrinhoSuccess, CentroDistribuicaoActions.setCdDoCarrinhoSuccess),
      withLatestFrom(this.store.select(carrinhoItensSelectors.getMudancas)),
      concatMap(([, mudancas]) =>
        Object.values(mudancas)
          .filter(({ bloqueada }) => bloqueada)
          .map(({ payload }) =>
            CarrinhoItensActions.setItemCarrinho({ payload, exibirMensagemAdicionado: true, escolhida: true }),
          ),
      ),
    ),
  );
}
