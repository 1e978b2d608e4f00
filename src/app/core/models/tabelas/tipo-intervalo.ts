/** How the slots of a delivery type are shown: "De 08:00 às 10:00", or only "Até às 18:00" (`SEM_INTERVALOS`). */
export const TipoIntervalo = {
  INTERVALOS_FIXOS: 'intervalos-fixos',
  INTERVALOS_MOVEIS: 'intervalos-moveis',
  SEM_INTERVALOS: 'sem-intervalos',
} as const;
export type TipoIntervalo = (typeof TipoIntervalo)[keyof typeof TipoIntervalo];
