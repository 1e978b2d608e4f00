/**
 * Codes for the website, the app, or both of them.
 */
export const TipoDispositivo = {
  SITE: 'S',
  APLICATIVO: 'A',
  TODOS: 'T',
} as const;
export type TipoDispositivo = (typeof TipoDispositivo)[keyof typeof TipoDispositivo];
