/** Where a filter is shown: on the filter page, or as pills above the list of products. */
export const FiltroTipo = {
  INTERNAL: 'INTERNAL',
  EXTERNAL: 'EXTERNAL',
} as const;
export type FiltroTipo = (typeof FiltroTipo)[keyof typeof FiltroTipo];
