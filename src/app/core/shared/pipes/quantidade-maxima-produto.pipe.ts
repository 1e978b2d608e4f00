import { Pipe, type PipeTransform } from '@angular/core';
import { type Produto } from '@app/core/models/produto';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/**
 * How many units of the product the customer may buy: the product's limit or that of its offer, whichever is lower. The
 * limit of a combo doesn't count.
 */
@Pipe({ name: 'quantidadeMaximaProduto' })
export class QuantidadeMaximaProdutoPipe implements PipeTransform {
  transform({ quantidade_maxima: maxima, oferta }: Pick<Produto, 'quantidade_maxima' | 'oferta'>): number {
    const daOferta =
      oferta && oferta.tipo_oferta_id !== TipoOferta.COMBO_DE_PRODUTOS ? oferta.quantidade_maxima : undefined;
    return daOferta != null && daOferta < maxima ? daOferta : maxima;
  }
}
