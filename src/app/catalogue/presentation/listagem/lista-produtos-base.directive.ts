import { Directive, input, output } from '@angular/core';
import { ProdutosBaseDirective } from '@app/catalogue/presentation/listagem/produtos-base.directive';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { type Produto } from '@app/core/models/produto';

/** The same for a list of products, which can be filtered and goes on at its end. */
@Directive()
export abstract class ListaProdutosBaseDirective extends ProdutosBaseDirective {
  readonly products = input([], { transform: (products: Produto[] | null | undefined) => products ?? [] });
  readonly filters = input([], { transform: (filters: Filtro[] | null | undefined) => filters ?? [] });
  /** The last load has ended, well or not. */
  readonly loaded = input(false, { transform: Boolean });
  /** There are no products because they couldn't be read. */
  readonly falhou = input(false, { transform: Boolean });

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
