/**
 * Ids of the kinds of offer. `OfertaComboPadrao` takes its `tipo_oferta_id`, 4, from here.
 */
export const TipoOferta = {
  PRODUTO_COM_DESCONTO: 1,
  COMPRE_A_GANHE_B: 2,
  COMPRE_A_GANHE_DESCONTO_B: 3,
  COMBO_DE_PRODUTOS: 4,
  LEVE_E_PAGUE: 5,
  CATEGORIA_DE_PRODUTOS: 6,
  OFERTA_ATACAREJO: 7,
} as const;
export type TipoOferta = (typeof TipoOferta)[keyof typeof TipoOferta];
