import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { debounceTime, first, type Observable, startWith } from 'rxjs';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';
import { isCompra } from '@app/state/catalogue-customer/cliente/is-compra';

/**
 * For what the app itself asks of a customer: emits once, when it may. A page that is still on its way may lead there by
 * itself, and knows better where to. A purchase comes first, and so do terms of use that have to be accepted.
 */
export const injectChegada = (): Observable<unknown> => {
  const router = inject(Router);
  return injectFimDaNavegacao().pipe(
    startWith(undefined),
    debounceTime(0),
    first(() => !router.currentNavigation() && !isCompra(router.url) && !router.url.startsWith('/termos-uso')),
  );
};
