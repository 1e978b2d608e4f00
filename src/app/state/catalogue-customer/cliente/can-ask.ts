import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { combineLatest, debounceTime, first, type Observable, startWith } from 'rxjs';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';

/** While one of these pages is open, the app must not open another page without a press by the customer. */
const NAO_INTERROMPER = /^\/(pagamento|compra-finalizada|termos-uso)\b/;

/**
 * Emits once the app may open a page to ask the customer something, such as to accept new terms of use. Waits while a
 * purchase is being made, a page is opening, or a page of `NAO_INTERROMPER` is open.
 */
export const injectCanAsk = (): Observable<unknown> => {
  const router = inject(Router);
  const { criando$ } = inject(CompraEmProcessoFacade);
  return combineLatest([criando$, injectNavigationEnd().pipe(startWith(undefined))]).pipe(
    debounceTime(0),
    first(([criando]) => !criando && !router.currentNavigation() && !NAO_INTERROMPER.test(router.url)),
  );
};
