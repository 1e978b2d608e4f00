import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import {
  catchError,
  combineLatest,
  distinctUntilChanged,
  exhaustMap,
  filter,
  first,
  map,
  mergeMap,
  startWith,
  switchMap,
  take,
  takeUntil,
  tap,
  throttleTime,
} from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conhecer } from '@app/state/base/conhecer';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { mesmasLinhas } from '@app/state/cart-checkout/carrinho-itens/mesmas-linhas';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { injectComparado } from '@app/state/cart-checkout/carrinho/comparado';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';

const PAUSA = 3000;

@Injectable()
export class CarrinhoItensEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly comparado$ = injectComparado();
  private readonly cdFacade = inject(CdFacade);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly imagens = inject(ImagensDosItensService);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly somas$ = this.store.select(carrinhoItensSelectors.getSomas());
  private readonly semLeitura$ = this.actions$.pipe(
    ofType(CarrinhoActions.getCarrinhoFailure, CarrinhoItensActions.getItensCarrinhoFailure),
  );

  /** While the cart is empty there is nothing to load: the request waits for the first line. */
  getItensCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CarrinhoItensActions.getItensCarrinho,
        CarrinhoActions.getAllCarrinho,
        CarrinhoActions.removeCarrinhoSuccess,
        CarrinhoActions.removeCarrinhoFailure,
      ),
      attachLatestOnce(
        this.cdFacade.filialECdSelecionado$,
        this.bucketsFacade.bucketProduto$,
        combineLatest([this.carrinhoFacade.carrinho$, this.comparado$]).pipe(
          filter(([{ quantidade }, comparado]) => comparado && quantidade !== 0),
        ),
      ),
      switchMap(([action, [filial, cd], bucket]) =>
        // A change that the store answers meanwhile is newer than what is being read: it is read again.
        this.actions$.pipe(
          ofType(
            CarrinhoItensActions.setItemCarrinhoSuccess,
            CarrinhoItensActions.setListaItensCarrinhoSuccess,
            CarrinhoItensActions.removeItemCarrinhoSuccess,
          ),
          startWith(null),
          switchMap(() => this.carrinhoService.getItensCarrinho(filial.id, cd.id, 'calado' in action && action.calado)),
          take(1),
          mapResponse({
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

  /** A sum is never shown beside the lines of another cart. */
  lerLinhas$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.getCarrinhoSuccess, CarrinhoActions.setCarrinho),
        filter(({ carrinho }) => Boolean(carrinho?.quantidade)),
        tap(() => this.carrinhoItensFacade.lerSeFaltar()),
      ),
    { dispatch: false },
  );

  /**
   * Where another device has changed the cart, or a price has changed, sum and lines may be of different moments. Either
   * may be the older one, so both are read again; if they still differ in the same way, they are left so.
   */
  relerCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.getCarrinhoSuccess, CarrinhoActions.setCarrinho),
      switchMap(({ carrinho }) =>
        this.store.select(carrinhoItensSelectors.getLidas()).pipe(
          filter((itens) => itens !== null),
          take(1),
          map((itens) => ({ itens, daSoma: carrinho?.itens ?? [] })),
          takeUntil(this.carrinhoItensFacade.tudoRespondido$.pipe(filter((respondido) => !respondido))),
        ),
      ),
      distinctUntilChanged(
        (antes, agora) => mesmasLinhas(antes.itens, agora.itens) && mesmasLinhas(antes.daSoma, agora.daSoma),
      ),
      filter(({ itens, daSoma }) => daSoma.length > 0 && !mesmasLinhas(itens, daSoma)),
      // A store where they differ in another way each time is asked with a pause.
      throttleTime(PAUSA, undefined, { leading: true, trailing: true }),
      mergeMap(() => [CarrinhoItensActions.getItensCarrinho(), CarrinhoActions.getCarrinho({ enviaGa4: false })]),
    ),
  );

  /** Every page shows the cart: what couldn't be read of it is asked for again, in silence, until it comes. */
  insistir$ = createEffect(
    () =>
      this.semLeitura$.pipe(
        filter(({ error }) => isIncerta(error)),
        exhaustMap(() =>
          conhecer(
            this.store.select(carrinhoItensSelectors.isAtual()),
            () => this.carrinhoFacade.insistirNoCarrinho(),
            this.semLeitura$,
          ).pipe(insistir(), mapLeitura({ next: () => null, error: () => null })),
        ),
      ),
    { dispatch: false },
  );

  /** Changes from before the lines were known, or were about to grow, go on as soon as they are, or fail with them. */
  somarItens$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.somarItemCarrinho),
      exhaustMap(() =>
        this.store.select(carrinhoItensSelectors.isIncluindo()).pipe(
          first((incluindo) => !incluindo),
          switchMap(() =>
            conhecer(
              this.store.select(carrinhoItensSelectors.isConhecido()),
              () => this.carrinhoFacade.getAllCarrinho(),
              this.semLeitura$,
            ),
          ),
          attachLatestOnce(this.somas$),
          mergeMap(([, somas]) => somas.map((soma) => CarrinhoItensActions.setItemCarrinho(soma))),
          catchError((error: ApiError) =>
            this.somas$.pipe(
              take(1),
              mergeMap((somas) =>
                somas.map(({ payload }) => CarrinhoItensActions.setItemCarrinhoFailure({ error, payload })),
              ),
            ),
          ),
        ),
      ),
    ),
  );

  setItemCarrinhoFailure$ = mostrarRecusa(CarrinhoItensActions.setItemCarrinhoFailure);
  removeItemCarrinhoFailure$ = mostrarRecusa(CarrinhoItensActions.removeItemCarrinhoFailure);
  setListaItensCarrinhoFailure$ = mostrarRecusa(CarrinhoItensActions.setListaItensCarrinhoFailure);

  removeItemGa4$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoItensActions.removeItemCarrinhoSuccess),
        attachLatestOnce(this.carrinhoFacade.carrinho$),
        tap(([{ itemId }, { itens }]) => {
          const removidos = itens.filter(({ item_id }) => item_id === itemId);
          this.analyticsFacade.removerDoCarrinho(removidos);
        }),
      ),
    { dispatch: false },
  );

  recarregaCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setItemCarrinhoSuccess, CarrinhoItensActions.removeItemCarrinhoSuccess),
      map(() => CarrinhoActions.getCarrinho({ enviaGa4: false })),
    ),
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

  atualizarItensAlteradosAoExcluirItem$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.removeItemCarrinhoSuccess),
      filter(({ itens }) => itens.length > 0),
      map(({ itens }) => CarrinhoItensActions.removeItemCarrinhoComItenAtualizados({ itens })),
    ),
  );

  setCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setListaItensCarrinhoSuccess),
      map(({ carrinho }) => CarrinhoActions.setCarrinho({ carrinho })),
    ),
  );

  resetarItensCarrinhoAposMigrarCd$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.migrarCdSuccess),
      map(() => CarrinhoItensActions.resetItensCarrinho()),
    ),
  );

  setItemCarrinhoFailureCarrinhoEmOutroCD$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setItemCarrinhoFailure, CarrinhoItensActions.setListaItensCarrinhoFailure),
      map(({ error }) => carrinhoEmOutroCd(error)),
      filter((carrinho) => carrinho !== null),
      map((carrinho) => CarrinhoActions.setCarrinhoOutroCD({ carrinho })),
    ),
  );

  /** Changes of one product are sent again once the other cart has gone, or join it where it is kept. */
  enviarPendentes$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.removeCarrinhoSuccess, CentroDistribuicaoActions.setCdDoCarrinhoSuccess),
      attachLatestOnce(
        this.store.select(carrinhoItensSelectors.getItemPendenteCarrinho()),
        this.store.select(carrinhoItensSelectors.isOutroNoCaminho()),
      ),
      mergeMap(([{ type }, pendentes, isOutro]) => {
        const { setItemCarrinho, somarItemCarrinho } = CarrinhoItensActions;
        const fica = isOutro && type === CentroDistribuicaoActions.setCdDoCarrinhoSuccess.type;
        const enviar = fica ? somarItemCarrinho : setItemCarrinho;
        return pendentes.map((payload) => enviar({ payload, exibirMensagemAdicionado: true }));
      }),
    ),
  );
}
