import { inject, Injectable } from '@angular/core';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import {
  combineLatest,
  concatAll,
  delay,
  ignoreElements,
  map,
  type Observable,
  of,
  type OperatorFunction,
  startWith,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado, type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { concatOnce } from '@app/state/base/concat-once';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { type CarrinhoLido, RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { type MudancaDoCarrinho } from '@app/state/cart-checkout/selecao-cd/mudancas';
import { PortaoDoCarrinhoService } from '@app/state/cart-checkout/selecao-cd/portao-do-carrinho.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

/** Returns the requested products that weren't added to the cart. `incluidos` are the products that were added. */
type Faltam = (incluidos: ItemCarrinho[]) => Observable<ItemNaoAtualizado[]>;

interface Envio {
  pedido$: Observable<ApiResponse<ResultadoInclusaoCarrinho>>;
  faltam: Faltam;
}

interface Inclusao<Pedido extends MudancaDoCarrinho> {
  /**
   * Returns a name for the request. After a double press both requests have the same name, and the second one is
   * dropped, even if the store has just answered the first one.
   */
  nome: (pedido: Pedido) => string;
  enviar: (pedido: Pedido, filialId: number, cdId: number) => Observable<ApiResponse<ResultadoInclusaoCarrinho>>;
  faltam: (pedido: Pedido, filialId: number, cdId: number, ...incluidos: Parameters<Faltam>) => ReturnType<Faltam>;
  next: (resultado: ResultadoInclusaoCarrinho) => Action;
  error: (error: ApiError) => Action;
}

/** Adds many products to the cart with one request: those of a shopping list, a recipe or an earlier purchase. */
@Injectable({ providedIn: 'root' })
export class IncluirProdutosService {
  private readonly store = inject(Store);
  private readonly cdFacade = inject(CdFacade);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly fila = inject(FilaDoCarrinhoService);
  private readonly imagens = inject(ImagensDosItensService);
  private readonly portao = inject(PortaoDoCarrinhoService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly linhas = this.store.selectSignal(carrinhoItensSelectors.getLinhasDaLoja);

  /**
   * Completes when the customer can see that the products were added: a dialog says so, or the page that offers
   * replacements for missing products.
   */
  private readonly atePoderVer$ = inject(GoBackService).settled$.pipe(delay(TIME_TO_SEE), ignoreElements());

  /**
   * Sends a request that the customer has started. If they have to choose a store or log in first, the request is sent
   * afterwards.
   */
  incluir<Pedido extends MudancaDoCarrinho>({
    nome,
    enviar,
    faltam,
    next,
    error,
  }: Inclusao<Pedido>): OperatorFunction<Pedido, Action> {
    return concatOnce(nome, (pedido) => {
      const enviar$ = this.cdFacade.filialECdSelecionado$.pipe(
        take(1),
        switchMap(([{ id: filialId }, { id: cdId }]) =>
          this.enviar(
            {
              pedido$: enviar(pedido, filialId, cdId),
              faltam: (incluidos) => faltam(pedido, filialId, cdId, incluidos),
            },
            filialId,
            cdId,
            this.linhas(),
          ),
        ),
      );
      return this.portao.passar(pedido, enviar$).pipe(
        switchMap((resultado) => this.atePoderVer$.pipe(startWith(resultado))),
        mapResponse({ next, error }),
      );
    });
  }

  /**
   * Adds products without asking the customer to choose a store or to log in, e.g. when a purchase is turned back into
   * a cart. `antes`: the cart's lines before the request.
   */
  incluirSemPerguntar(
    envio: Envio,
    filialId: number,
    cdId: number,
    antes: readonly ItemCarrinho[],
  ): Observable<ResultadoInclusaoCarrinho> {
    return this.fila.naVez(this.enviar(envio, filialId, cdId, antes));
  }

  /**
   * Sends the request. If it is uncertain whether the products were added, reads the cart to find out: a second request
   * could add them twice.
   */
  private enviar(
    { pedido$, faltam }: Envio,
    filialId: number,
    cdId: number,
    antes: readonly ItemCarrinho[],
  ): Observable<ResultadoInclusaoCarrinho> {
    return combineLatest([pedido$, this.bucketsFacade.bucketProduto$]).pipe(
      take(1),
      map(([{ data }, bucket]) => of(this.comImagens(data, bucket))),
      tap({
        // If the store refuses the request because the customer's cart is in another store, read the cart: the app then
        // asks which cart to keep.
        error: (error: ApiError) => carrinhoEmOutroCd(error) && this.store.dispatch(CarrinhoActions.getAllCarrinho()),
      }),
      this.relerCarrinhoService.seIncerta(filialId, cdId, (lido) => reconstruirResposta(lido, antes, faltam)),
      concatAll(),
      // Put the lines into the state before the next change of the cart is sent: the quantity to send depends on these
      // lines.
      tap(({ itemAtualizado: itens }) => this.store.dispatch(CarrinhoItensActions.setItens({ itens }))),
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

/**
 * Works out the store's lost answer from the cart: the products whose quantity has grown were added. Returns null if no
 * quantity has grown.
 */
const reconstruirResposta = (
  { carrinho, itens }: CarrinhoLido,
  antes: readonly ItemCarrinho[],
  faltam: Faltam,
): Observable<ResultadoInclusaoCarrinho> | null => {
  const quantidadeAntes = (id: number) =>
    antes.find(({ brinde, mercadoria_id }) => !brinde && mercadoria_id === id)?.quantidade ?? 0;
  // Leave out gifts: they come from the store, not from this request.
  const itemAtualizado = itens.filter(
    ({ brinde, mercadoria_id, quantidade }) => !brinde && quantidade > quantidadeAntes(mercadoria_id),
  );
  return carrinho && itemAtualizado.length
    ? faltam(itemAtualizado).pipe(map((itemNaoAtualizados) => ({ carrinho, itemAtualizado, itemNaoAtualizados })))
    : null;
};
