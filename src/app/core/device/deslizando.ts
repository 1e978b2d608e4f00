const PAGINAS_A_VISTA = 'ion-router-outlet > .ion-page:is(:not(.ion-page-hidden), .ion-page-invisible)';

/** Whether a page slides in, or is about to: whoever sets off now hasn't seen it. */
export const isDeslizando = (): boolean => document.querySelectorAll(PAGINAS_A_VISTA).length > 1;
