/**
 * Whether a link leads inside the app, outside, or to an iframe.
 */
export const TipoLink = {
  INTERNA: 'interna',
  EXTERNA: 'externa',
  IFRAME: 'iframe',
} as const;
export type TipoLink = (typeof TipoLink)[keyof typeof TipoLink];
