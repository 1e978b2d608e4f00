import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { catchError, concatMap, from, map, type Observable, of, switchMap, take, throwError, toArray } from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { insistir } from '@app/core/api/insistir';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { MessageService } from '@app/core/overlays/message.service';
import { notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { IncluirProdutosService } from '@app/state/cart-checkout/carrinho/incluir-produtos.service';
import { ItensQueFaltamService } from '@app/state/cart-checkout/carrinho/itens-que-faltam.service';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { type CompraDoCd } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import {
  comoMudanca,
  CopiaDaCompraService,
  linhaDoProduto,
} from '@app/state/cart-checkout/compra-em-processo/desistir/copia-da-compra.service';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/desistir/devolver-compra.service';

export const NAO_ESTA_ABERTA = 'Esta compra não está mais aberta. Confira o seu carrinho.';

interface CarrinhoNaLoja {
  /**
   * The `cd` of the cart. It may differ from the `cd` of the purchase, because the customer may already have a cart in
   * another `cd`.
   */
  cdId: number;
  itens: ItemCarrinho[];
}

/** True if the product is in the cart, either on a line of its own or in a combo. */
const isNoCarrinho = (itens: readonly ItemCarrinho[], produto: ProdutoCompra) =>
  Boolean(linhaDoProduto(itens, produto)) ||
  itens.some(({ combo }) => combo?.produtos.some(({ produto_id }) => produto_id === produto.produto_id));

/** True if the customer has written a note (`observacao`) on this line or, for a combo, on one of its products. */
const temNota = (linha: Pick<ItemCarrinho, 'combo' | 'observacao'>) => Object.values(notaDe(linha)).some(Boolean);

/**
 * Gives a purchase up, and makes sure that the cart has all products of the purchase again.
 *
 * 1. Checks whether the purchase can still be given up, and waits for a payment that is running
 *    (`DevolverCompraService`).
 * 2. Copies the products and notes of the purchase into the cart (`encher`).
 * 3. Ends the purchase.
 * 4. Looks for products that the cart still lacks. They are sold out, and the customer is offered replacements.
 */
@Injectable({ providedIn: 'root' })
export class DevolverComProdutosService {
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly compraApiService = inject(CompraApiService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly copiaDaCompraService = inject(CopiaDaCompraService);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly incluirProdutosService = inject(IncluirProdutosService);
  private readonly itensQueFaltamService = inject(ItensQueFaltamService);
  private readonly messageService = inject(MessageService);
  private readonly recusaService = inject(RecusaService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly carrinho = inject(Store).selectSignal(carrinhoSelectors.getData);

  /** Gives the purchase up, and emits the products that have sold out since the purchase was made. */
  devolver(compra: CompraDoCd): Observable<ItemNaoAtualizado[]> {
    return this.compraProviderFacade.compraGuardada$.pipe(
      take(1),
      // Leave out the gifts: the store itself adds them to the cart.
      map((guardada) => guardada?.produtos.filter(({ brinde }) => !brinde) ?? []),
      switchMap((produtos) =>
        this.devolverCompraService
          .devolver(compra.filialId, compra.compraId, this.encher(compra, produtos))
          .pipe(
            switchMap((estavaAberta) =>
              estavaAberta ? this.acharEsgotados(compra, produtos) : this.pedirQueConfira(),
            ),
          ),
      ),
    );
  }

  /** Copies the products and notes of the purchase into the cart, unless the cart already has them. */
  private encher(compra: CompraDoCd, produtos: readonly ProdutoCompra[]): Observable<unknown> {
    return this.ler(compra).pipe(
      switchMap(({ cdId, itens }) => {
        // If the cart is empty, but has an id in the state, the purchase was made from this cart. Don't copy the
        // products: the store itself puts them back into the cart when the purchase is given up.
        const jaTem = itens.length
          ? produtos.every((um) => linhaDoProduto(itens, um)?.quantidade === um.quantidade)
          : Boolean(this.carrinho()?.carrinho_id);
        const linhas$ =
          jaTem || this.copiaDaCompraService.jaCopiou(compra.compraId, itens)
            ? of(itens)
            : this.copiar({ ...compra, cdId }, produtos, itens);
        return linhas$.pipe(switchMap((linhas) => this.escreverNotas(compra.filialId, cdId, produtos, linhas)));
      }),
    );
  }

  /**
   * Asks the store to copy the products of the purchase into the cart. The store copies no notes: `escreverNotas` adds
   * them.
   */
  private copiar(
    compra: CompraDoCd,
    produtos: readonly ProdutoCompra[],
    itens: readonly ItemCarrinho[],
  ): Observable<ItemCarrinho[]> {
    const { filialId, compraId, cdId } = compra;
    this.copiaDaCompraService.anotar(compra, produtos, itens);
    const pedido$ = this.compraApiService.repetirCompra(filialId, cdId, compraId, true);
    return this.incluirProdutosService
      .incluirSemPerguntar({ pedido$, faltam: () => of([]) }, filialId, cdId, itens)
      .pipe(map(({ itemAtualizado }) => itemAtualizado));
  }

  /** Copies the customer's notes from the purchase to the cart. A line that already has a note keeps it. */
  private escreverNotas(
    filialId: number,
    cdId: number,
    produtos: readonly ProdutoCompra[],
    linhas: readonly ItemCarrinho[],
  ): Observable<unknown> {
    const mudancas = produtos.flatMap((produto) => {
      const linha = linhaDoProduto(linhas, produto);
      return linha && temNota(produto) && !temNota(linha)
        ? [{ ...comoMudanca(linha), observacao: notaDe(produto) }]
        : [];
    });
    return from(mudancas).pipe(
      concatMap((mudanca) => this.carrinhoService.setItemCarrinho(filialId, cdId, mudanca, true).pipe(insistir())),
      toArray(),
      catchError((recusa: ApiError) => {
        this.recusaService.mostrar(recusa);
        return of(null);
      }),
    );
  }

  private acharEsgotados(compra: CompraDoCd, produtos: readonly ProdutoCompra[]): Observable<ItemNaoAtualizado[]> {
    return this.ler(compra).pipe(
      map(({ itens }) => produtos.filter((um) => !isNoCarrinho(itens, um))),
      switchMap((faltam) => this.itensQueFaltamService.acharDaCompra(of(faltam), [])),
      catchError(() => this.pedirQueConfira()),
    );
  }

  /**
   * Asks the customer to check the cart, because another device has given the purchase up, or the cart can't be read.
   */
  private pedirQueConfira(): Observable<ItemNaoAtualizado[]> {
    this.messageService.openErrorMessage(NAO_ESTA_ABERTA, 5);
    return of([]);
  }

  private ler({ filialId, cdId }: CompraDoCd): Observable<CarrinhoNaLoja> {
    const noCentro = (id: number) =>
      this.relerCarrinhoService.ler(filialId, id).pipe(map(({ itens }) => ({ cdId: id, itens })));
    return noCentro(cdId).pipe(
      catchError((recusa: ApiError) => {
        const outro = carrinhoEmOutroCd(recusa);
        return outro ? noCentro(outro.centro_distribuicao_id) : throwError(() => recusa);
      }),
    );
  }
}
