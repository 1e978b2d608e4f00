import { inject, Injectable } from '@angular/core';
import { filter, of, take } from 'rxjs';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';

/** Makes a change on a card a change of the cart. */
@Injectable({ providedIn: 'root' })
export class AtualizarCarrinhoService {
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);

  setItemCarrinho(alteracao: ProdutoAlterado): void {
    // Asked once and first: with a purchase under way the answer has opened a dialog.
    const isEnviada = !this.compraEmProcessoService.temCompraEmProcesso && this.enviar(alteracao);
    const respondida$ = isEnviada ? this.carrinhoItensFacade.tudoRespondido$ : of(true);
    respondida$.pipe(filter(Boolean), take(1)).subscribe(() => alteracao.answered?.());
  }

  deleteItemCarrinho(itemId: number): void {
    this.carrinhoItensFacade.removerItemCarrinho(itemId);
  }

  /** False when there is nothing to tell the cart. */
  private enviar({ event, quantity, produto }: ProdutoAlterado): boolean {
    if (!produto) return false;
    const { produto_id, oferta_id, item_id, observacao, tipo } = produto;
    if (quantity > 0) {
      this.carrinhoItensFacade.setItemCarrinho(
        { mercadoria_id: produto_id || oferta_id || 0, quantidade: quantity, observacao, tipo: tipo || 1, item_id },
        event.type !== 'decrementClick' && event.type !== 'changeObservacao',
      );
    } else if (item_id) {
      this.deleteItemCarrinho(Number.parseInt(String(item_id), 10));
    }
    return quantity > 0 || Boolean(item_id);
  }
}
