import { inject, Injectable } from '@angular/core';
import { pick, sumBy } from 'es-toolkit';
import { catchError, EMPTY, filter, type Observable, tap } from 'rxjs';
import { Storage } from '@app/core/environment/tokens';
import { type AtualizacaoItemCarrinho, type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { type CompraDoCd } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';

export const linhaDoProduto = (itens: readonly ItemCarrinho[], { produto_id }: Pick<ProdutoCompra, 'produto_id'>) =>
  itens.find((um) => um.produto_id === produto_id && !um.brinde);

/** Returns a line's current data for a request that changes the line. Callers replace only what they change. */
export const comoMudanca = (linha: ItemCarrinho): AtualizacaoItemCarrinho => {
  const { item_id, mercadoria_id, quantidade, tipo = 1 } = linha;
  return { item_id, mercadoria_id, quantidade, tipo, observacao: notaDe(linha) };
};

const unidades = (itens: readonly ItemCarrinho[]) =>
  sumBy(itens, ({ quantidade, brinde }) => (brinde ? 0 : quantidade));

const COPIA = 'copia-da-compra';

/**
 * The products that were copied from a purchase into the cart when the customer gave the purchase up. `cdId`: the `cd`
 * of the cart, which may differ from the `cd` of the purchase.
 */
interface Copia extends CompraDoCd {
  /** The number of units in the cart before the copy. If the cart has more units now, the copy has succeeded. */
  antes: number;
  produtos: Pick<ProdutoCompra, 'produto_id' | 'quantidade'>[];
}

/**
 * When the customer gives a purchase up, its products are copied into the cart. This service remembers the copy, even
 * after a reload, so that the products aren't copied twice.
 */
@Injectable({ providedIn: 'root' })
export class CopiaDaCompraService {
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly storage = inject(Storage);

  /**
   * Call this right before the store copies the products into the cart. If the store's answer is lost, `jaCopiou` then
   * tells whether the copy has succeeded. `itens`: the lines of the cart before the copy.
   */
  anotar(compra: CompraDoCd, produtos: readonly ProdutoCompra[], itens: readonly ItemCarrinho[]): void {
    const copia: Copia = {
      ...compra,
      antes: unidades(itens),
      produtos: produtos.map((um) => pick(um, ['produto_id', 'quantidade'])),
    };
    this.storage.setItem(COPIA, JSON.stringify(copia));
  }

  /** True if the products of the purchase were already copied into the cart. `itens`: the lines of the cart. */
  jaCopiou(compraId: number, itens: readonly ItemCarrinho[]): boolean {
    const copia = this.ler();
    return copia?.compraId === compraId && unidades(itens) > copia.antes;
  }

  /**
   * Removes the products of a paid purchase from the cart. They may have been copied into it by a failed attempt to
   * give the purchase up.
   */
  retirar(compraId: number): Observable<unknown> {
    const copia = this.ler();
    if (copia?.compraId !== compraId) return EMPTY;
    this.storage.removeItem(COPIA);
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

  private ler(): Copia | null {
    return this.storage.getJson(COPIA);
  }
}
