import { Pipe, type PipeTransform } from '@angular/core';
import { type Produto } from '@app/core/models/produto';

/** Returns a product's main price: the lowest price of its offer, or the normal price if there is no offer. */
@Pipe({ name: 'produtoPreco' })
export class ProdutoPrecoPipe implements PipeTransform {
  transform({ oferta, preco }: Pick<Produto, 'oferta' | 'preco'>): number {
    return oferta ? oferta.menor_preco : preco;
  }
}
