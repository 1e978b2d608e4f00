const PAGINAS_A_VISTA = 'ion-router-outlet > .ion-page:is(:not(.ion-page-hidden), .ion-page-invisible)';

/**
 * True while a new page slides in, or is about to. The new page should ignore the back button during this time, because
 * the customer pressed it to leave the previous page.
 */
export const isDeslizando = (): boolean => document.querySelectorAll(PAGINAS_A_VISTA).length > 1;
