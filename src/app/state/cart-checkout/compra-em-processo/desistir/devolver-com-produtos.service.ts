import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { pick, sumBy } from 'es-toolkit';
import {
  catchError,
  concatMap,
  EMPTY,
  filter,
  from,
  map,
  type Observable,
  of,
  switchMap,
  take,
  tap,
  throwError,
  toArray,
} from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { insistir } from '@app/core/api/insistir';
import { Storage } from '@app/core/environment/tokens';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type AtualizacaoItemCarrinho, type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { MessageService } from '@app/core/overlays/message.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { IncluirProdutosService } from '@app/state/cart-checkout/carrinho/incluir-produtos.service';
import { ItensQueFaltamService } from '@app/state/cart-checkout/carrinho/itens-que-faltam.service';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { type CompraDoCd } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/desistir/devolver-compra.service';

export const NAO_ESTA_ABERTA = 'Esta compra não está mais aberta. Confira o seu carrinho.';

interface CarrinhoNaLoja {
  /** May differ from the `cd` of the purchase: the customer may already have a cart in another `cd`. */
  cdId: number;
  itens: ItemCarrinho[];
}

const linhaDoProduto = (itens: readonly ItemCarrinho[], { produto_id }: Pick<ProdutoCompra, 'produto_id'>) =>
  itens.find((um) => um.produto_id === produto_id && !um.brinde);

/** A product in a combo has no line of its own. */
const isNoCarrinho = (itens: readonly ItemCarrinho[], produto: ProdutoCompra) =>
  Boolean(linhaDoProduto(itens, produto)) ||
  itens.some(({ combo }) => combo?.produtos.some(({ produto_id }) => produto_id === produto.produto_id));

const unidades = (itens: readonly ItemCarrinho[]) =>
  sumBy(itens, ({ quantidade, brinde }) => (brinde ? 0 : quantidade));

/**
 * True if the customer has written a note (`observacao`) on this line; for a combo, on at least one of its products.
 */
const temNota = (linha: Pick<ItemCarrinho, 'combo' | 'observacao'>) => Object.values(notaDe(linha)).some(Boolean);

/** Callers replace the quantity or the note. */
const comoMudanca = (linha: ItemCarrinho): AtualizacaoItemCarrinho => {
  const { item_id, mercadoria_id, quantidade, tipo = 1 } = linha;
  return { item_id, mercadoria_id, quantidade, tipo, observacao: notaDe(linha) };
};

const COPIA = 'copia-da-compra';

/**
 * The record of an open purchase whose products were copied into the cart. Stored, so that the products aren't copied a
 * second time after a reload.
 */
interface Copia extends CompraDoCd {
  /** The number of units in the cart before the copy. If the cart has more units now, the copy has succeeded. */
  antes: number;
  produtos: Pick<ProdutoCompra, 'produto_id' | 'quantidade'>[];
}

/**
 * Gives a purchase up, and makes sure that the cart has all products of the purchase again.
 *
 * 1. Checks whether the purchase can still be given up, and waits for a payment that is running
 *    (`DevolverCompraService`).
 * 2. Copies products and notes into the store's cart, unless the store itself restores the cart that became the
 *    purchase (`encher`).
 * 3. Ends the purchase.
 * 4. Looks for products that the cart still lacks. They are sold out, and the customer is offered replacements.
 */
@Injectable({ providedIn: 'root' })
export class DevolverComProdutosService {
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly compraApiService = inject(CompraApiService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly incluirProdutosService = inject(IncluirProdutosService);
  private readonly itensQueFaltamService = inject(ItensQueFaltamService);
  private readonly messageService = inject(MessageService);
  private readonly recusaService = inject(RecusaService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly carrinho = inject(Store).selectSignal(carrinhoSelectors.getData());
  private readonly storage = inject(Storage);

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

  /**
   * Removes the products that `encher` has copied into the cart, if the purchase was paid after all. Products that were
   * in the cart before the copy stay.
   */
  retirarCopia(compraId: number): Observable<unknown> {
    const copia = this.copiaDe(compraId);
    this.storage.removeItem(COPIA);
    if (!copia) return EMPTY;
    return this.relerCarrinhoService.atualizar(copia.filialId, copia.cdId).pipe(
      filter(({ itens }) => unidades(itens) > copia.antes),
      tap(({ itens }) => {
        for (const um of copia.produtos) {
          const linha = linhaDoProduto(itens, um);
          if (!linha) continue;
          const quantidade = Math.max(linha.quantidade - um.quantidade, 0);
          this.carrinhoItensFacade.setItemCarrinho({ ...comoMudanca(linha), quantidade }, false);
        }
      }),
      catchError(() => EMPTY),
    );
  }

  /**
   * Copies the products and notes of the purchase into the cart, unless the cart already has them.
   *
   * Copies nothing into an empty cart if the state still has the id of the cart that became this purchase: the store
   * then restores that cart itself when the purchase ends. After a reload, the id is gone from the state. The app then
   * can't rely on the store, and copies the products.
   */
  private encher(compra: CompraDoCd, produtos: readonly ProdutoCompra[]): Observable<unknown> {
    return this.ler(compra).pipe(
      switchMap(({ cdId, itens }) => {
        const jaTem = itens.length
          ? produtos.every((um) => linhaDoProduto(itens, um)?.quantidade === um.quantidade)
          : Boolean(this.carrinho()?.carrinho_id);
        const copia = this.copiaDe(compra.compraId);
        const jaCopiou = copia !== null && unidades(itens) > copia.antes;
        const linhas$ = jaTem || jaCopiou ? of(itens) : this.copiar(compra, produtos, cdId, itens);
        return linhas$.pipe(switchMap((linhas) => this.escreverNotas(compra.filialId, cdId, produtos, linhas)));
      }),
    );
  }

  /** The store copies only quantities, no notes. */
  private copiar(
    compra: CompraDoCd,
    produtos: readonly ProdutoCompra[],
    cdId: number,
    itens: readonly ItemCarrinho[],
  ): Observable<ItemCarrinho[]> {
    const { filialId, compraId } = compra;
    const copia: Copia = {
      ...compra,
      antes: unidades(itens),
      produtos: produtos.map((um) => pick(um, ['produto_id', 'quantidade'])),
    };
    this.storage.setItem(COPIA, JSON.stringify(copia));
    const pedido$ = this.compraApiService.repetirCompra(filialId, cdId, compraId, true);
    return this.incluirProdutosService
      .incluirSemPerguntar({ pedido$, faltam: () => of([]) }, filialId, cdId, itens)
      .pipe(map(({ itemAtualizado }) => itemAtualizado));
  }

  private copiaDe(compraId: number): Copia | null {
    const copia = JSON.parse(this.storage.getItem(COPIA) ?? 'null') as Copia | null;
    return copia?.compraId === compraId ? copia : null;
  }

  /** A line that already has a note keeps it. */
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
