import { filter, fromEvent, type Observable, startWith, switchMap, take } from 'rxjs';
import { type DeviceStorage } from '@app/core/environment/device-storage';

/** True if a POST, PUT or DELETE request to this URL changes the cart or a purchase. */
export const mudaCompra = (url: string): boolean => /\/(compras|carrinhos)\/(?!verifica)/.test(url);

const MUDANCA = 'compra-mudou';

/** Tells the other tabs of the app that the cart or a purchase has changed: they get a `storage` event. */
export const avisarOutrasAbas = (storage: DeviceStorage): void => storage.setItem(MUDANCA, String(Date.now()));

/**
 * Emits after another tab has changed the cart or a purchase. If this tab is in the background, waits until the
 * customer returns to it.
 */
export const mudouEmOutraAba$: Observable<unknown> = fromEvent<StorageEvent>(window, 'storage').pipe(
  filter(({ key }) => key === MUDANCA),
  switchMap(() =>
    fromEvent(document, 'visibilitychange').pipe(
      startWith(null),
      filter(() => !document.hidden),
      take(1),
    ),
  ),
);
