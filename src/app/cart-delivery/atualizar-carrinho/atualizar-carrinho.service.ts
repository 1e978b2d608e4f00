import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';

/** Changes the cart when the customer changes the quantity or the note on a product card. */
@Injectable({ providedIn: 'root' })
export class AtualizarCarrinhoService {
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);

  private readonly noCarrinho = toSignal(this.carrinhoItensFacade.produtosNoCarrinho$);

  setItemCarrinho(alteracao: ProdutoAlterado): void {
    // If the customer has an open purchase, reading `temCompraEmProcesso` opens a dialog, and the change isn't sent.
    if (!this.compraEmProcessoService.temCompraEmProcesso) this.enviar(alteracao);
    // `answered` lets the product card show the cart's quantity again. Don't wait for the store: the state already
    // contains the customer's change.
    alteracao.answered?.();
  }

  deleteItemCarrinho(itemId: number): void {
    this.carrinhoItensFacade.removerItemCarrinho(itemId);
  }

  private enviar({ event, quantity, difference, produto }: ProdutoAlterado): void {
    if (!produto) return;
    const { produto_id, oferta_id, tipo } = produto;
    const mercadoria_id = produto_id || oferta_id || 0;
    const doCartao = produto.item_id && Number.parseInt(String(produto.item_id), 10);
    // A card that was drawn before the cart had loaded has no valid `item_id`: find the product's line in the cart.
    const isSemLinha = !doCartao || doCartao === mercadoria_id;
    const linha = produto_id && isSemLinha ? this.noCarrinho()?.[produto_id] : undefined;
    this.carrinhoItensFacade.setItemCarrinho(
      {
        mercadoria_id,
        quantidade: linha && difference !== undefined ? Math.max(linha.quantidade + difference, 0) : quantity,
        // A card that was drawn before the cart had loaded sends no note: keep the note that is in the cart.
        observacao: produto.observacao || (linha?.observacao ?? produto.observacao),
        tipo: tipo || 1,
        item_id: linha?.item_id || doCartao,
      },
      event.type !== 'decrementClick' && event.type !== 'changeObservacao',
    );
  }
}
