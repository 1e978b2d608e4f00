import { filter, fromEvent, type Observable, startWith, switchMap, take } from 'rxjs';
import { type DeviceStorage } from '@app/core/environment/device-storage';

/** Whether a request to this address changes the cart or a purchase. */
export const mudaCompra = (url: string): boolean => /\/(compras|carrinhos)\/(?!verifica)/.test(url);

const MUDANCA = 'compra-mudou';

/** Tells the app's other tabs: the browser raises a `storage` event there. */
export const avisarOutrasAbas = (storage: DeviceStorage): void => storage.setItem(MUDANCA, String(Date.now()));

/** Emits when another tab has changed the cart or a purchase, as soon as the customer looks at this tab. */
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
