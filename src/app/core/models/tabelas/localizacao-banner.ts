/**
 * Names the places in the shop that can hold a banner; the type of the same name admits only these
 * strings.
 */
export const LocalizacaoBanner = {
  VITRINE_SUPERIOR: 'vitrine-superior',
  VITRINE_INFERIOR: 'vitrine-inferior',
  CLASSIFICACAO_MERCADOLOGICA: 'classificacao-mercadologica',
  COLECAO: 'colecoes-e-colecoes-especificas',
  OFERTAS: 'ofertas',
  RECEITAS: 'receitas',
  PAGINAS_INSTITUCIONAIS: 'paginas-institucionais',
} as const;
export type LocalizacaoBanner = (typeof LocalizacaoBanner)[keyof typeof LocalizacaoBanner];
