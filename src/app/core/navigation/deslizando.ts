const PAGINAS_A_VISTA = 'ion-router-outlet > .ion-page:is(:not(.ion-page-hidden), .ion-page-invisible)';

/** True while a page slides in, or is about to: a customer who leaves now has not seen it. */
export const isDeslizando = (): boolean => document.querySelectorAll(PAGINAS_A_VISTA).length > 1;
