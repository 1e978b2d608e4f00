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

/** Callers replace the quantity or the note. */
export const comoMudanca = (linha: ItemCarrinho): AtualizacaoItemCarrinho => {
  const { item_id, mercadoria_id, quantidade, tipo = 1 } = linha;
  return { item_id, mercadoria_id, quantidade, tipo, observacao: notaDe(linha) };
};

const unidades = (itens: readonly ItemCarrinho[]) =>
  sumBy(itens, ({ quantidade, brinde }) => (brinde ? 0 : quantidade));

const COPIA = 'copia-da-compra';

/** `cdId`: the `cd` of the cart, which may differ from the `cd` of the purchase. */
interface Copia extends CompraDoCd {
  /** The number of units in the cart before the copy. If the cart has more units now, the copy has succeeded. */
  antes: number;
  produtos: Pick<ProdutoCompra, 'produto_id' | 'quantidade'>[];
}

/**
 * The record of an open purchase whose products were copied into the cart. Stored, so that the products aren't copied a
 * second time after a reload.
 */
@Injectable({ providedIn: 'root' })
export class CopiaDaCompraService {
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly storage = inject(Storage);

  /** Must be called right before the copy. `itens`: the lines of the cart. */
  anotar(compra: CompraDoCd, produtos: readonly ProdutoCompra[], itens: readonly ItemCarrinho[]): void {
    const copia: Copia = {
      ...compra,
      antes: unidades(itens),
      produtos: produtos.map((um) => pick(um, ['produto_id', 'quantidade'])),
    };
    this.storage.setItem(COPIA, JSON.stringify(copia));
  }

  /** `itens`: the lines of the cart. */
  jaCopiou(compraId: number, itens: readonly ItemCarrinho[]): boolean {
    const copia = this.ler();
    return copia?.compraId === compraId && unidades(itens) > copia.antes;
  }

  /**
   * Removes the copied products from the cart, so that the customer doesn't buy them twice. Must be called once the
   * purchase is paid. Products that were in the cart before the copy stay.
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
    return JSON.parse(this.storage.getItem(COPIA) ?? 'null') as Copia | null;
  }
}
