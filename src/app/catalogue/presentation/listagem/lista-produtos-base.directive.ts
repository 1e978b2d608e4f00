import { Directive, input, output } from '@angular/core';
import { ProdutosBaseDirective } from '@app/catalogue/presentation/listagem/produtos-base.directive';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { type Produto } from '@app/core/models/produto';

@Directive()
export abstract class ListaProdutosBaseDirective extends ProdutosBaseDirective {
  readonly products = input([], { transform: (products: Produto[] | null | undefined) => products ?? [] });
  readonly filters = input([], { transform: (filters: Filtro[] | null | undefined) => filters ?? [] });
  /** True once the last request for products has ended, even if it failed. */
  readonly loaded = input(false, { transform: Boolean });
  readonly naoLidos = input(false, { transform: Boolean });

  readonly loadMore = output();
  readonly tentarDeNovo = output();
  readonly filterClick = output();
  /** Emits the pressed option with its new value of `checked`. */
  readonly externalFilterClick = output<FiltroOpcao>();

  /** The key contains the quantity, so that a card is drawn anew when the quantity changes. */
  protected trackByIdEQuantidade({ id, quantidade }: Produto): string {
    return `${id}-${quantidade}`;
  }
}
