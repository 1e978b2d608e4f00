/*
 * Compares the offer's type with two constants, then its minimum quantity with 1, so a discount
 * that needs 2 units gives false.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { type Oferta } from '@app/core/models/produto';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/** True if the offer lowers the price from the first unit on. */
@Pipe({ name: 'isOfertaComDescontoSimples' })
export class IsOfertaComDescontoSimplesPipe implements PipeTransform {
  transform(oferta: Pick<Oferta, 'tipo_oferta_id' | 'quantidade_minima'> | null | undefined): boolean {
    const { PRODUTO_COM_DESCONTO, CATEGORIA_DE_PRODUTOS } = TipoOferta;
    // A missing offer matches neither type, so `quantidade_minima` is read only from an offer that
    // exists.
    return (
      (oferta?.tipo_oferta_id === PRODUTO_COM_DESCONTO || oferta?.tipo_oferta_id === CATEGORIA_DE_PRODUTOS) &&
      oferta.quantidade_minima === 1
    );
  }
}
