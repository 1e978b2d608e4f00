const PAGINAS_A_VISTA = 'ion-router-outlet > .ion-page:is(:not(.ion-page-hidden), .ion-page-invisible)';

/** True while a page slides in, or is about to. A customer who leaves now hasn't seen that page yet. */
export const isDeslizando = (): boolean => document.querySelectorAll(PAGINAS_A_VISTA).length > 1;
