import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { AtualizarCarrinhoService } from '@app/cart-delivery/atualizar-carrinho/atualizar-carrinho.service';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { type Produto } from '@app/core/models/produto';
import { AddToListContainerService } from '@app/lists-recipes/add-to-list/add-to-list.container.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { ProdutosIndisponiveisService } from '@app/state/catalogue-customer/produto-pagina/produtos-indisponiveis.service';
import { ProdutosIndisponiveisStore } from '@app/state/catalogue-customer/produto-pagina/produtos-indisponiveis.store';

/**
 * Handles presses on a page's product cards: changes the cart, adds a product to a shopping list, or asks the store to
 * tell the customer when a product is available again ("Avise-me").
 */
@Injectable()
export class ListagemService {
  private readonly atualizarCarrinhoService = inject(AtualizarCarrinhoService);
  private readonly produtosIndisponiveisService = inject(ProdutosIndisponiveisService);
  private readonly addToListService = inject(AddToListContainerService);

  readonly produtosNoCarrinho = toSignal(inject(CarrinhoItensFacade).produtosNoCarrinho$);
  /** The unavailable products for which the customer has pressed "Avise-me", by `produto_id`. */
  readonly aviseMeEnviados = toSignal(this.produtosIndisponiveisService.aviseMeEnviados$);

  setItemCarrinho(alteracao: ProdutoAlterado): void {
    this.atualizarCarrinhoService.setItemCarrinho(alteracao);
  }

  aviseMe(produtoId: number): void {
    this.produtosIndisponiveisService.sendAviseMeProdutoIndisponivel(produtoId);
  }

  adicionarNaLista(produto: Produto): void {
    void this.addToListService.adicionarNaLista(produto);
  }
}

/** Must be in the `providers` of each page with product cards: each page needs its own instances of these services. */
export const LISTAGEM_PROVIDERS = [ListagemService, ProdutosIndisponiveisService, ProdutosIndisponiveisStore];
