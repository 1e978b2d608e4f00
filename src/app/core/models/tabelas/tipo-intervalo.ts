/** How the time slots of a delivery type read. */
export const TipoIntervalo = {
  INTERVALOS_FIXOS: 'intervalos-fixos',
  INTERVALOS_MOVEIS: 'intervalos-moveis',
  SEM_INTERVALOS: 'sem-intervalos',
} as const;
export type TipoIntervalo = (typeof TipoIntervalo)[keyof typeof TipoIntervalo];
