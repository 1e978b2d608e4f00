const PAGINAS_A_VISTA = 'ion-router-outlet > .ion-page:is(:not(.ion-page-hidden), .ion-page-invisible)';

/**
 * True while a new page slides in, or is about to. A customer who leaves the new page at this moment hasn't seen it
 * yet.
 */
export const isDeslizando = (): boolean => document.querySelectorAll(PAGINAS_A_VISTA).length > 1;
