import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/** Stands in for the offer of a product that is a combo. */
export const OfertaComboPadrao = {
  nome: 'Combo QOR',
  classe_oferta: 'combo-qor',
  tag: 'combo-qor',
  tipo_oferta_id: TipoOferta.COMBO_DE_PRODUTOS,
  quantidade_minima: 2,
  oferta_id: 666,
};
