import { Pipe, type PipeTransform } from '@angular/core';
import { type Produto } from '@app/core/models/produto';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/** The lower of the product's and its offer's maximum; for a combo, the product's own. */
@Pipe({ name: 'quantidadeMaximaProduto' })
export class QuantidadeMaximaProdutoPipe implements PipeTransform {
  transform({ quantidade_maxima: maxima, oferta }: Pick<Produto, 'quantidade_maxima' | 'oferta'>): number {
    const daOferta =
      oferta && oferta.tipo_oferta_id !== TipoOferta.COMBO_DE_PRODUTOS ? oferta.quantidade_maxima : undefined;
    return daOferta != null && daOferta < maxima ? daOferta : maxima;
  }
}
