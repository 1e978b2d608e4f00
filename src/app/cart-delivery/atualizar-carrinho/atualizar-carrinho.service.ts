import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';

/** Sends what the customer changes on a product card to the cart. */
@Injectable({ providedIn: 'root' })
export class AtualizarCarrinhoService {
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);

  private readonly noCarrinho = toSignal(this.carrinhoItensFacade.produtosNoCarrinho$);

  setItemCarrinho(alteracao: ProdutoAlterado): void {
    // With an open purchase, reading `temCompraEmProcesso` opens a dialog, and nothing is sent.
    if (!this.compraEmProcessoService.temCompraEmProcesso) this.enviar(alteracao);
    // Call this at once: `produtosNoCarrinho$` already contains the change, and drops it if the store refuses.
    alteracao.answered?.();
  }

  deleteItemCarrinho(itemId: number): void {
    this.carrinhoItensFacade.removerItemCarrinho(itemId);
  }

  private enviar({ event, quantity, difference, produto }: ProdutoAlterado): void {
    if (!produto) return;
    const { produto_id, oferta_id, tipo, quantidade: mostrada } = produto;
    const mercadoria_id = produto_id || oferta_id || 0;
    const doCartao = produto.item_id && Number.parseInt(String(produto.item_id), 10);
    // While the cart has no line for the product, the card's `item_id` is the product's id. The line may have loaded
    // since the card was drawn: then use the line's id, quantity and note.
    const linha = !doCartao || doCartao === mercadoria_id ? this.noCarrinho()?.[mercadoria_id] : undefined;
    this.carrinhoItensFacade.setItemCarrinho(
      {
        mercadoria_id,
        quantidade: linha && difference !== undefined ? Math.max(linha.quantidade + difference, 0) : quantity,
        observacao: produto.observacao || (linha?.observacao ?? produto.observacao), // an empty text deletes the note
        tipo: tipo || 1,
        item_id: linha?.item_id || doCartao,
      },
      event.type !== 'decrementClick' && event.type !== 'changeObservacao',
      mostrada,
    );
  }
}
