import { Pipe, type PipeTransform } from '@angular/core';
import { type Oferta } from '@app/core/models/produto';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/** Describes an offer in a few words, such as "8% OFF". */
@Pipe({ name: 'offerTitle' })
export class OfferTitlePipe implements PipeTransform {
  transform(oferta: Oferta | null | undefined, long = false): string {
    switch (oferta?.tipo_oferta_id) {
      case TipoOferta.PRODUTO_COM_DESCONTO:
      case TipoOferta.CATEGORIA_DE_PRODUTOS: {
        const desconto = descontoPercentual(oferta);
        if (desconto === null) return '';
        const minima = oferta.quantidade_minima;
        return minima === 1 ? `${desconto}% OFF` : `${desconto}% a partir da ${minima}ª unidade`;
      }
      case TipoOferta.COMBO_DE_PRODUTOS:
        return long ? 'No combo, pague:' : 'No combo';
      case TipoOferta.LEVE_E_PAGUE:
        return `Leve ${oferta.quantidade_minima}, pague ${oferta.quantidade_pagar}`;
      case TipoOferta.OFERTA_ATACAREJO: {
        const [faixa, ...outras] = oferta.faixas_precos ?? [];
        if (!faixa || outras.length) return '';
        return long ? `A partir de ${faixa.quantidade}` : `a cada ${faixa.quantidade} por`;
      }
      default:
        return '';
    }
  }
}

/**
 * Returns the discount in percent, or null without an old price. Calculates in cents, so that exact halves (7.5%) are
 * rounded up.
 */
const descontoPercentual = ({ preco_antigo, preco_oferta }: Oferta): number | null => {
  const antigo = Math.round(preco_antigo * 100);
  const oferta = Math.round(preco_oferta * 100);
  return antigo > 0 ? Math.floor((200 * (antigo - oferta) + antigo) / (2 * antigo)) : null;
};
