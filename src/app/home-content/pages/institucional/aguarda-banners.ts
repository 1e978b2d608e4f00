import { inject, type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter, map, merge, skipWhile, timer } from 'rxjs';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';

/** Banners stand above a page's text, and would push it down: it waits for them, but for two seconds at most. */
export const injectAguardaBanners = (): Signal<boolean> => {
  const responderam$ = inject(BannerFacade).loading$.pipe(
    skipWhile((loading) => !loading),
    filter((loading) => !loading),
  );
  return toSignal(merge(responderam$, timer(2000)).pipe(map(() => false)), { initialValue: true });
};
