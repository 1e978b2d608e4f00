/**
 * How a section of the phone app's home page (`/home`) is shown. `CASHBACK` shows the cashback balance, all other kinds
 * show banners.
 */
export const TipoVisualizacaoBanner = {
  CASHBACK: 1,
  QUADRADO: 2,
  VERTICAL: 3,
  HORIZONTAL_PEQUENO: 4,
  HORIZONTAL_GRANDE: 5,
  GRID: 6,
  PREENCHIMENTO_COMPLETO: 7,
} as const;
export type TipoVisualizacaoBanner = (typeof TipoVisualizacaoBanner)[keyof typeof TipoVisualizacaoBanner];
