import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/** Shown as the offer on the page of a product that is part of a combo. */
export const OfertaComboPadrao = {
  nome: 'Combo QOR',
  classe_oferta: 'combo-qor',
  tag: 'combo-qor',
  tipo_oferta_id: TipoOferta.COMBO_DE_PRODUTOS,
  quantidade_minima: 2,
  oferta_id: 666,
};
