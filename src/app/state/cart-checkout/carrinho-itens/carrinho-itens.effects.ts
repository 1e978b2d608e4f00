import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom, mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { concatMap, EMPTY, filter, map, type Observable, of, startWith, switchMap, take, takeUntil, tap } from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { type ApiError } from '@app/core/models/api';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Filial } from '@app/core/models/filial';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { ManterCarrinhoService } from '@app/state/cart-checkout/carrinho/manter-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { SessaoFacade } from '@app/state/catalogue-customer/sessao/sessao.facade';

type Escrita = ReturnType<
  | typeof CarrinhoItensActions.setItemCarrinho
  | typeof CarrinhoItensActions.setListaItensCarrinho
  | typeof CarrinhoItensActions.removeItemCarrinho
>;
type Loja = [Filial, CentroDistribuicao];

@Injectable()
export class CarrinhoItensEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly manterCarrinhoService = inject(ManterCarrinhoService);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly sessaoFacade = inject(SessaoFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly messageService = inject(MessageService);

  /** While the cart is empty there is nothing to load: the request waits for the first line. */
  getItensCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.getItensCarrinho, CarrinhoActions.getAllCarrinho),
      attachLatestOnce(
        this.cdFacade.filialECdSelecionado$,
        this.bucketsFacade.bucketProduto$,
        this.carrinhoFacade.carrinho$.pipe(filter(({ quantidade }) => quantidade !== 0)),
      ),
      switchMap(([, [filial, cd], bucket]) =>
        // A change that the store answers meanwhile is newer than what is being read: it is read again.
        this.actions$.pipe(
          ofType(
            CarrinhoItensActions.setItemCarrinhoSuccess,
            CarrinhoItensActions.setListaItensCarrinhoSuccess,
            CarrinhoItensActions.removeItemCarrinhoSuccess,
          ),
          startWith(null),
          switchMap(() => this.carrinhoService.getItensCarrinho(filial.id, cd.id)),
          take(1),
          mapResponse({
            next: ({ data }) => CarrinhoItensActions.getItensCarrinhoSuccess({ itens: this.comImagens(data, bucket) }),
            error: (error: ApiError) => CarrinhoItensActions.getItensCarrinhoFailure({ error }),
          }),
          takeUntil(this.actions$.pipe(ofType(CentroDistribuicaoActions.migrarCdSuccess))),
        ),
      ),
    ),
  );

  escritas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CarrinhoItensActions.setItemCarrinho,
        CarrinhoItensActions.setListaItensCarrinho,
        CarrinhoItensActions.removeItemCarrinho,
      ),
      concatLatestFrom(() => [
        this.cdFacade.filialECdSelecionado$,
        this.bucketsFacade.bucketProduto$,
        this.parametrosFacade.permitirCarrinhoAnonimo$,
        this.clienteFacade.isLogged$,
        this.store.select(selecaoCdSelectors.permitirAtualizarItemCarrinho),
      ]),
      concatMap(([escrita, loja, bucket, permitirAnonimo, isLogged, liberado]) => {
        if (escrita.type === CarrinhoItensActions.removeItemCarrinho.type) return this.remover(escrita, loja, bucket);
        // Held by the choice of a centre, which sends the change again.
        if (!liberado) return EMPTY;
        if (escrita.type === CarrinhoItensActions.setListaItensCarrinho.type) {
          return this.atualizarVarios(escrita, loja, bucket);
        }
        return isLogged || permitirAnonimo
          ? this.sessaoFacade.pronta$.pipe(switchMap(() => this.atualizar(escrita, loja, bucket)))
          : of(CarrinhoItensActions.usuarioNaoAutorizado());
      }),
    ),
  );

  setItemCarrinhoFailureLimiteItens$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoItensActions.setItemCarrinhoFailure),
        map(({ error }) => error.error?.error),
        filter((cause) => Boolean(cause?.limiteCarrinho)),
        tap(({ message }) => this.messageService.openErrorMessage(message, 1.5)),
      ),
    { dispatch: false },
  );

  removeItemGa4$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoItensActions.removeItemCarrinhoSuccess),
        concatLatestFrom(() => this.carrinhoFacade.carrinho$),
        tap(([{ itemId }, { itens }]) => {
          const removidos = itens.filter(({ item_id }) => item_id === itemId);
          this.analyticsFacade.removerDoCarrinho(removidos);
        }),
      ),
    { dispatch: false },
  );

  recarregaCarrinho$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoItensActions.setItemCarrinhoSuccess, CarrinhoItensActions.removeItemCarrinhoSuccess),
        tap(() => this.carrinhoFacade.getCarrinho()),
      ),
    { dispatch: false },
  );

  enviaDadosParaGa4$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoItensActions.setItemCarrinhoSuccess),
        map(({ itens: [item] }) => item),
        filter((item) => item !== undefined),
        tap((item) => {
          for (const produto of item.combo?.produtos ?? [item]) this.analyticsFacade.addToCarrinho(produto);
        }),
      ),
    { dispatch: false },
  );

  /** What a delivery costs depends on the cart. */
  limpaTipoEntrega$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          CarrinhoItensActions.setItemCarrinhoSuccess,
          CarrinhoItensActions.removeItemCarrinhoSuccess,
          CarrinhoItensActions.setListaItensCarrinhoSuccess,
        ),
        tap(() => this.tipoEntregaFacade.resetTiposEntregaSelecionada()),
      ),
    { dispatch: false },
  );

  atualizarItensAlteradosAoExcluirItem$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.removeItemCarrinhoSuccess),
      filter(({ itens }) => itens.length > 0),
      map(({ itens }) => CarrinhoItensActions.removeItemCarrinhoComItenAtualizados({ itens })),
    ),
  );

  setCarrinho$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoItensActions.setListaItensCarrinhoSuccess),
        tap(({ carrinho }) => this.carrinhoFacade.setCarrinho(carrinho)),
      ),
    { dispatch: false },
  );

  redirecionarParaLogin$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoItensActions.usuarioNaoAutorizado),
        tap(() => void this.router.navigateByUrl('/login')),
      ),
    { dispatch: false },
  );

  resetarItensCarrinhoAposMigrarCd$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.migrarCdSuccess),
      map(() => CarrinhoItensActions.resetItensCarrinho()),
    ),
  );

  /** The change is sent again once the other cart has gone. */
  setItemCarrinhoFailureCarrinhoEmOutroCD$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setItemCarrinhoFailure),
      map(({ error }) => carrinhoEmOutroCd(error)),
      filter((carrinho) => carrinho !== null),
      tap((carrinho) =>
        carrinho.loja_autonoma
          ? this.carrinhoFacade.removerCarrinho(carrinho.carrinho_id)
          : this.manterCarrinhoService.openDialogManterCarrinhoDeOutroCD(),
      ),
      map((carrinho) => CarrinhoActions.setCarrinhoOutroCD({ carrinho })),
    ),
  );

  removeCarrinhoSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.removeCarrinhoSuccess),
      concatMap(() => this.store.select(carrinhoItensSelectors.getItemPendenteCarrinho()).pipe(take(1))),
      filter((payload) => payload !== null),
      map((payload) => CarrinhoItensActions.setItemCarrinho({ payload, exibirMensagemAdicionado: true })),
    ),
  );

  /** One after another: quantities are absolute, and an older one must not arrive last. */

  private atualizar(
    {
      payload,
      exibirMensagemAdicionado,
    }: Extract<Escrita, { exibirMensagemAdicionado: boolean; payload: { tipo: number } }>,
    [filial, cd]: Loja,
    bucket: string | undefined,
  ): Observable<Action> {
    return this.carrinhoService.setItemCarrinho(filial.id, cd.id, payload).pipe(
      tap((itens) => {
        if (exibirMensagemAdicionado) this.messageService.openSuccessMessage('Item adicionado ao carrinho!', 1.5);
        else this.analyticsFacade.removerDoCarrinho(itens);
      }),
      mapResponse({
        next: (itens) =>
          CarrinhoItensActions.setItemCarrinhoSuccess({ itens: this.comImagens(itens, bucket), payload }),
        error: (error: ApiError) => CarrinhoItensActions.setItemCarrinhoFailure({ error, payload }),
      }),
    );
  }

  private atualizarVarios(
    { payload, buscaCarrinhoAposConclusao = false }: ReturnType<typeof CarrinhoItensActions.setListaItensCarrinho>,
    [filial, cd]: Loja,
    bucket: string | undefined,
  ): Observable<Action> {
    return this.carrinhoService.setListaItensCarrinho(filial.id, cd.id, payload).pipe(
      tap(() => this.messageService.openSuccessMessage('Itens adicionados ao carrinho!', 1.5)),
      mapResponse({
        next: ({ carrinho, itemAtualizado }) =>
          CarrinhoItensActions.setListaItensCarrinhoSuccess({
            carrinho,
            itens: this.comImagens(itemAtualizado, bucket),
            buscaCarrinhoAposConclusao,
          }),
        // The cart's own failure: it deals with a cart in another store.
        error: (error: ApiError) => CarrinhoActions.getCarrinhoFailure({ error }),
      }),
    );
  }

  private remover(
    { itemId }: ReturnType<typeof CarrinhoItensActions.removeItemCarrinho>,
    [filial, cd]: Loja,
    bucket: string | undefined,
  ): Observable<Action> {
    return this.carrinhoService.removeItemCarrinho(filial.id, cd.id, itemId).pipe(
      mapResponse({
        next: ({ data }) =>
          CarrinhoItensActions.removeItemCarrinhoSuccess({
            itemId,
            itens: this.comImagens(data.itens_atualizados, bucket),
          }),
        error: (error: ApiError) => CarrinhoItensActions.removeItemCarrinhoFailure({ error }),
      }),
    );
  }

  /** A combo's line keeps its own picture as sent; those of its products are completed. */
  private comImagens(itens: ItemCarrinho[], bucket: string | undefined): ItemCarrinho[] {
    return itens.map((item) =>
      item.combo
        ? { ...item, combo: this.bucketsService.addBucketCombo(item.combo, bucket) }
        : this.bucketsService.addBucketProduto(item, bucket),
    );
  }
}
