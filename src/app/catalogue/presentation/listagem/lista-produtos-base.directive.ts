import { Directive, input, output } from '@angular/core';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';

/** What a page hands to a view that lists products, and what comes back. */
@Directive()
export abstract class ListaProdutosBaseDirective {
  readonly products = input([], { transform: (products: Produto[] | null | undefined) => products ?? [] });
  readonly filters = input([], { transform: (filters: Filtro[] | null | undefined) => filters ?? [] });
  /** By `produto_id`. */
  readonly aviseMeEnviados = input<Record<number, boolean> | null>();
  readonly produtosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();
  /** The last load has ended, well or not. */
  readonly loaded = input(false, { transform: Boolean });
  /** There are no products because they couldn't be read. */
  readonly falhou = input(false, { transform: Boolean });

  readonly produtoChanged = output<ProdutoAlterado>();
  readonly aviseMeClick = output<number>();
  readonly addListClick = output<Produto>();
  readonly loadMore = output();
  readonly tentarDeNovo = output();
  readonly filterClick = output();
  /** With `checked` as the customer wants it. */
  readonly externalFilterClick = output<FiltroOpcao>();

  /** A card lives on while its product keeps its quantity. */
  protected trackByIdEQuantidade({ id, quantidade }: Produto): string {
    return `${id}-${quantidade}`;
  }
}
