import { filter, fromEvent, merge, type Observable, startWith, switchMap, take } from 'rxjs';
import { type DeviceStorage } from '@app/core/environment/device-storage';

/** True if a POST, PUT or DELETE request to this URL changes the cart or a purchase. */
export const mudaCompra = (url: string): boolean => /\/(compras|carrinhos)\/(?!verifica)/.test(url);

const MUDANCA = 'compra-mudou';

/** Tells the other tabs of the app that the cart or a purchase has changed: they get a `storage` event. */
export const avisarOutrasAbas = (storage: DeviceStorage): void => storage.setItem(MUDANCA, String(Date.now()));

/**
 * Emits when the customer returns to this page from another site, or from a newer start of the app in the same tab. The
 * browser has kept the page frozen meanwhile. Safari and Firefox don't deliver the `storage` events that it has missed.
 */
export const descongelou$: Observable<unknown> = fromEvent<PageTransitionEvent>(window, 'pageshow').pipe(
  filter(({ persisted }) => persisted),
);

/**
 * Emits after another tab has changed the cart or a purchase, or may have done so while this page was frozen. If this
 * tab is in the background, waits until the customer returns to it.
 */
export const compraPodeTerMudado$: Observable<unknown> = merge(
  fromEvent<StorageEvent>(window, 'storage').pipe(filter(({ key }) => key === MUDANCA)),
  descongelou$,
).pipe(
  switchMap(() =>
    fromEvent(document, 'visibilitychange').pipe(
      startWith(null),
      filter(() => !document.hidden),
      take(1),
    ),
  ),
);
