import { filter, fromEvent, type Observable, startWith, switchMap, take } from 'rxjs';
import { type DeviceStorage } from '@app/core/environment/device-storage';

/** Tells by a write's address whether it changes the cart or a purchase. */
export const mudaCompra = (url: string): boolean => /\/(compras|carrinhos)\/(?!verifica)/.test(url);

const MUDANCA = 'compra-mudou';

/** The browser tells every other tab of what is stored. */
export const avisarOutrasAbas = (storage: DeviceStorage): void => storage.setItem(MUDANCA, String(Date.now()));

/** Another tab has changed the cart or a purchase, and the customer looks at this one. */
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
