import { inject, type Signal } from '@angular/core';
import { filter, skipWhile } from 'rxjs';
import { aguardar } from '@app/core/shared/aguardar';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';

/** Banners stand above a page's text: it waits for them. */
export const injectAguardaBanners = (): Signal<boolean> => {
  const responderam$ = inject(BannerFacade).loading$.pipe(
    skipWhile((loading) => !loading),
    filter((loading) => !loading),
  );
  return aguardar(responderam$, 2000);
};
