import { Directive, input, output } from '@angular/core';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';

/** What a page hands to a view that draws products which can be bought, and what comes back. */
@Directive()
export abstract class ProdutosBaseDirective {
  /** By `produto_id`. */
  readonly aviseMeEnviados = input<Record<number, boolean> | null>();
  readonly produtosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();

  readonly produtoChanged = output<ProdutoAlterado>();
  readonly aviseMeClick = output<number>();
  readonly addListClick = output<Produto>();
}
