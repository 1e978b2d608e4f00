import { Pipe, type PipeTransform } from '@angular/core';
import { type Produto } from '@app/core/models/produto';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/**
 * Returns how many units of the product the customer may buy: the limit of the product or of its offer, whichever is
 * lower. If the offer is a combo, only the product's limit counts.
 */
@Pipe({ name: 'quantidadeMaximaProduto' })
export class QuantidadeMaximaProdutoPipe implements PipeTransform {
  transform({ quantidade_maxima: maxima, oferta }: Pick<Produto, 'quantidade_maxima' | 'oferta'>): number {
    const daOferta =
      oferta && oferta.tipo_oferta_id !== TipoOferta.COMBO_DE_PRODUTOS ? oferta.quantidade_maxima : undefined;
    return daOferta != null && daOferta < maxima ? daOferta : maxima;
  }
}
