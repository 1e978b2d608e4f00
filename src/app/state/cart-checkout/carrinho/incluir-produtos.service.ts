import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import {
  asapScheduler,
  combineLatest,
  concatAll,
  EMPTY,
  filter,
  finalize,
  map,
  type Observable,
  observeOn,
  of,
  type OperatorFunction,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { type ItemCarrinho, type Quantidades } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado, type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { concatOnce } from '@app/state/base/concat-once';
import { conhecer } from '@app/state/base/conhecer';
import { pedindo } from '@app/state/base/pedindo';
import {
  CarrinhoItensActions,
  type InclusaoEmDuvida,
} from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { type CarrinhoLido, RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** What the cart hasn't got of all that was asked for. Asked only where the store's own answer is lost. */
type Faltam = (incluidos: ItemCarrinho[]) => Observable<ItemNaoAtualizado[]>;

interface Envio {
  nome: string;
  pedido$: Observable<ApiResponse<ResultadoInclusaoCarrinho>>;
  faltam: Faltam;
}

interface Inclusao<Pedido extends Action> {
  /** The same name, the same products: what is on its way or waits under it isn't sent once more. */
  nome: (pedido: Pedido) => string;
  enviar: (pedido: Pedido, filialId: number, cdId: number) => Observable<ApiResponse<ResultadoInclusaoCarrinho>>;
  faltam: (pedido: Pedido, filialId: number, cdId: number, ...incluidos: Parameters<Faltam>) => ReturnType<Faltam>;
  next: (resultado: ResultadoInclusaoCarrinho) => Action;
  error: (error: ApiError) => Action;
}

/** Presents come by themselves. */
const quantidades = (itens: readonly ItemCarrinho[]): Quantidades =>
  Object.fromEntries(
    itens.filter(({ brinde }) => !brinde).map(({ mercadoria_id, quantidade }) => [mercadoria_id, quantidade]),
  );

/** What the store would have answered, if the cart has grown since by more than the customer's own changes. */
const incluida = (
  { carrinho, itens }: CarrinhoLido,
  antes: Quantidades,
  faltam: Faltam,
): Observable<ResultadoInclusaoCarrinho> | null => {
  const itemAtualizado = itens.filter(
    ({ brinde, mercadoria_id, quantidade }) => !brinde && quantidade > (antes[mercadoria_id] ?? 0),
  );
  return carrinho && itemAtualizado.length
    ? faltam(itemAtualizado).pipe(map((itemNaoAtualizados) => ({ carrinho, itemAtualizado, itemNaoAtualizados })))
    : null;
};

/**
 * Many products into the cart by one request: a list, a recipe's ingredients, a former purchase. Sent twice, it puts
 * them in twice: without a sure answer the cart tells whether it was carried out, now or at the next press.
 */
@Injectable({ providedIn: 'root' })
export class IncluirProdutosService {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly filialFacade = inject(FilialFacade);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly imagens = inject(ImagensDosItensService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private inclusoes = 0;

  /** While the gate of the centre's choice is closed, that holds the request and asks again later. */
  incluir<Pedido extends Action>({
    nome,
    enviar,
    faltam,
    next,
    error,
  }: Inclusao<Pedido>): OperatorFunction<Pedido, Action> {
    return (pedidos$) =>
      pedidos$.pipe(
        attachLatestOnce(
          this.filialFacade.filial$,
          this.store.select(centroDistribuicaoSelectors.getCdSelecionado()),
          this.store.select(selecaoCdSelectors.permitirAtualizarItemCarrinho),
        ),
        filter(([, , , liberado]) => Boolean(liberado)),
        concatOnce(
          ([pedido]) => nome(pedido),
          ([pedido, filial, cd]) => {
            if (!cd) {
              void this.router.navigateByUrl('/entrega-retirada');
              return EMPTY;
            }
            const envio: Envio = {
              nome: nome(pedido),
              pedido$: enviar(pedido, filial.id, cd.id),
              faltam: (incluidos) => faltam(pedido, filial.id, cd.id, incluidos),
            };
            return this.umaVez(envio, filial.id, cd.id).pipe(mapResponse({ next, error }));
          },
        ),
      );
  }

  /**
   * A request that nobody could tell about is looked for in the cart, before the next press sends it again. `itens` are the
   * cart's lines where they are others than those held here.
   */
  umaVez(
    { nome, pedido$, faltam }: Envio,
    filialId: number,
    cdId: number,
    itens?: readonly ItemCarrinho[],
  ): Observable<ResultadoInclusaoCarrinho> {
    // What the lines held before a request that may have been carried out: until all is known about it.
    let porSaber: Quantidades | null = null;
    const enviar = (antes: Quantidades) => {
      porSaber = antes;
      return combineLatest([pedido$, this.bucketsFacade.bucketProduto$]).pipe(
        take(1),
        map(([{ data }, bucket]) => of(this.comImagens(data, bucket))),
        tap({
          error: (error: ApiError) => {
            porSaber = isIncerta(error) ? antes : null;
            // Its reading asks the customer about it.
            if (carrinhoEmOutroCd(error)) this.store.dispatch(CarrinhoActions.getAllCarrinho());
          },
        }),
        this.relerCarrinhoService.seIncerta(filialId, cdId, (lido) => {
          const achada = incluida(lido, antes, faltam);
          if (!achada) porSaber = null;
          return achada;
        }),
        concatAll(),
      );
    };
    const procurar = (antes: Quantidades) => {
      porSaber = antes;
      return this.relerCarrinhoService
        .ler(filialId, cdId)
        .pipe(switchMap((lido) => incluida(lido, antes, faltam) ?? enviar(quantidades(lido.itens))));
    };
    const inclusao = String((this.inclusoes += 1));
    let emDuvida: InclusaoEmDuvida | null = null;
    const naVez$ = this.actions$.pipe(
      ofType(CarrinhoItensActions.darVez),
      pedindo(() => this.store.dispatch(CarrinhoItensActions.pedirVez({ inclusao }))),
      filter((vez) => vez.inclusao === inclusao),
      take(1),
      // No other change is on its way from here on.
      attachLatestOnce(
        this.store.select(carrinhoItensSelectors.getCarrinhoArray()),
        this.store.select(carrinhoItensSelectors.getEmDuvida()),
      ),
      switchMap(([, linhas, duvida]) =>
        duvida?.pedido === nome ? procurar(duvida.antes) : enviar(quantidades(itens ?? linhas)),
      ),
      tap({
        // A change that waits for the turn's end counts from these lines.
        next: ({ itemAtualizado }) => this.store.dispatch(CarrinhoItensActions.setItens({ itens: itemAtualizado })),
        error: () => (emDuvida = porSaber && { pedido: nome, antes: porSaber }),
      }),
      finalize(() => this.store.dispatch(CarrinhoItensActions.devolverVez({ inclusao, emDuvida }))),
    );
    return conhecer(
      this.store.select(carrinhoItensSelectors.isCarrinhoLido()),
      () => this.store.dispatch(CarrinhoActions.getAllCarrinho()),
      this.actions$.pipe(ofType(CarrinhoActions.getCarrinhoFailure, CarrinhoItensActions.getItensCarrinhoFailure)),
    ).pipe(
      // Changes that have waited for the lines too go first.
      observeOn(asapScheduler),
      switchMap(() => naVez$),
    );
  }

  private comImagens(
    { itemAtualizado = [], itemNaoAtualizados = [], ...resultado }: ResultadoInclusaoCarrinho,
    bucket: string | undefined,
  ): ResultadoInclusaoCarrinho {
    return {
      ...resultado,
      itemAtualizado: this.imagens.completar(itemAtualizado, bucket),
      itemNaoAtualizados: itemNaoAtualizados.map((item) => ({
        ...item,
        mercadoria: this.bucketsService.addBucketProduto(item.mercadoria, bucket),
      })),
    };
  }
}
