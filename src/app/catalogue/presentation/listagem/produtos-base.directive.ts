/*
 * Gives product list components a common set of signals: two lookup maps come in from the parent,
 * and three outputs carry the customer's actions back up. It keeps no state of its own and, being
 * abstract, serves only through subclasses.
 */
import { Directive, input, output } from '@angular/core';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';

@Directive()
export abstract class ProdutosBaseDirective {
  /** The unavailable products for which the customer has pressed "Avise-me", by `produto_id`. */
  readonly aviseMeEnviados = input<Record<number, boolean> | null>();
  readonly produtosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();

  readonly produtoChanged = output<ProdutoAlterado>();
  readonly aviseMeClick = output<number>();
  readonly addListClick = output<Produto>();
}
