/** The lists of filters, by the listing they serve. */
export const FiltroOrigem = {
  classificacaoMercadologica: 'filtroClassificacaoMercadologica',
  busca: 'filtrosBusca',
  colecao: 'filtrosColecao',
  ofertas: 'filtrosOfertas',
} as const;
export type FiltroOrigem = (typeof FiltroOrigem)[keyof typeof FiltroOrigem];
