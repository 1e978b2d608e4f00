/** How an institutional page opens: as a page of the app, as an outside page, or embedded. */
export const TipoLink = {
  INTERNA: 'interna',
  EXTERNA: 'externa',
  IFRAME: 'iframe',
} as const;
export type TipoLink = (typeof TipoLink)[keyof typeof TipoLink];
