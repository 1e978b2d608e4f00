import { Directive, input, output } from '@angular/core';
import { ProdutosBaseDirective } from '@app/catalogue/presentation/listagem/produtos-base.directive';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { type Produto } from '@app/core/models/produto';

/** The inputs and outputs of a list of products with filters and further pages. */
@Directive()
export abstract class ListaProdutosBaseDirective extends ProdutosBaseDirective {
  readonly products = input([], { transform: (products: Produto[] | null | undefined) => products ?? [] });
  readonly filters = input([], { transform: (filters: Filtro[] | null | undefined) => filters ?? [] });
  /** True when the last request has ended, even with a failure. */
  readonly loaded = input(false, { transform: Boolean });
  /** There are no products because they couldn't be read. */
  readonly naoLidos = input(false, { transform: Boolean });

  readonly loadMore = output();
  readonly tentarDeNovo = output();
  readonly filterClick = output();
  /** Emits the pressed option with its new value of `checked`. */
  readonly externalFilterClick = output<FiltroOpcao>();

  /** For `track`: a card is drawn anew when its product's quantity changes. */
  protected trackByIdEQuantidade({ id, quantidade }: Produto): string {
    return `${id}-${quantidade}`;
  }
}
