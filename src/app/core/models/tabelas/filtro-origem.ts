/** Each kind of product list has its own filters. The state holds them under these keys. */
export const FiltroOrigem = {
  classificacaoMercadologica: 'filtroClassificacaoMercadologica',
  busca: 'filtrosBusca',
  colecao: 'filtrosColecao',
  ofertas: 'filtrosOfertas',
} as const;
export type FiltroOrigem = (typeof FiltroOrigem)[keyof typeof FiltroOrigem];
