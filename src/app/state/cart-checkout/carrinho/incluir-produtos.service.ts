import { inject, Injectable } from '@angular/core';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { combineLatest, concatAll, map, type Observable, of, type OperatorFunction, switchMap, take, tap } from 'rxjs';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado, type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';
import { concatOnce } from '@app/state/base/concat-once';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { type CarrinhoLido, RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { type Mudanca } from '@app/state/cart-checkout/selecao-cd/mudancas';
import { PortaoDoCarrinhoService } from '@app/state/cart-checkout/selecao-cd/portao-do-carrinho.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

/** Tells which of the products the cart lacks. Called only where the store's own answer is lost. */
type Faltam = (incluidos: ItemCarrinho[]) => Observable<ItemNaoAtualizado[]>;

interface Envio {
  pedido$: Observable<ApiResponse<ResultadoInclusaoCarrinho>>;
  faltam: Faltam;
}

interface Inclusao<Pedido extends Mudanca> {
  /** A request is dropped while another with the same name waits or is on its way: it was pressed twice. */
  nome: (pedido: Pedido) => string;
  enviar: (pedido: Pedido, filialId: number, cdId: number) => Observable<ApiResponse<ResultadoInclusaoCarrinho>>;
  faltam: (pedido: Pedido, filialId: number, cdId: number, ...incluidos: Parameters<Faltam>) => ReturnType<Faltam>;
  next: (resultado: ResultadoInclusaoCarrinho) => Action;
  error: (error: ApiError) => Action;
}

/** Puts many products into the cart with one request: a list, a recipe's ingredients, a former purchase. */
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
  private readonly linhas = this.store.selectSignal(carrinhoItensSelectors.getLinhasDaLoja());

  /** For a press of the customer, who may have to choose a store or log in first. */
  incluir<Pedido extends Mudanca>({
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
      return this.portao.passar(pedido, enviar$).pipe(mapResponse({ next, error }));
    });
  }

  /**
   * For a request that isn't a press of the customer: waits its turn among the changes of the cart, and asks nothing.
   * `antes`: the cart's lines before the request, as the store has them.
   */
  umaVez(
    envio: Envio,
    filialId: number,
    cdId: number,
    antes: readonly ItemCarrinho[],
  ): Observable<ResultadoInclusaoCarrinho> {
    return this.fila.naVez(this.enviar(envio, filialId, cdId, antes));
  }

  /** A second request would put everything in twice: without a sure answer, the cart is read to see if it has grown. */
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
        // `getAllCarrinho` opens the question about the cart in another store.
        error: (error: ApiError) => carrinhoEmOutroCd(error) && this.store.dispatch(CarrinhoActions.getAllCarrinho()),
      }),
      this.relerCarrinhoService.seIncerta(filialId, cdId, (lido) => incluida(lido, antes, faltam)),
      concatAll(),
      // A change that waits its turn is added to the quantities of these lines.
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

/** What the store would have answered; null where no line has grown. */
const incluida = (
  { carrinho, itens }: CarrinhoLido,
  antes: readonly ItemCarrinho[],
  faltam: Faltam,
): Observable<ResultadoInclusaoCarrinho> | null => {
  const quantidadeAntes = (id: number) =>
    antes.find(({ brinde, mercadoria_id }) => !brinde && mercadoria_id === id)?.quantidade ?? 0;
  // Without the presents: the store adds them by itself.
  const itemAtualizado = itens.filter(
    ({ brinde, mercadoria_id, quantidade }) => !brinde && quantidade > quantidadeAntes(mercadoria_id),
  );
  return carrinho && itemAtualizado.length
    ? faltam(itemAtualizado).pipe(map((itemNaoAtualizados) => ({ carrinho, itemAtualizado, itemNaoAtualizados })))
    : null;
};
