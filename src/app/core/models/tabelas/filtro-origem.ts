/** The keys under which the app's state holds the filters. Each kind of product list has filters of its own. */
export const FiltroOrigem = {
  classificacaoMercadologica: 'filtroClassificacaoMercadologica',
  busca: 'filtrosBusca',
  colecao: 'filtrosColecao',
  ofertas: 'filtrosOfertas',
} as const;
export type FiltroOrigem = (typeof FiltroOrigem)[keyof typeof FiltroOrigem];
