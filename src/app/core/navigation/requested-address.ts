import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { filter } from 'rxjs';

/**
 * For a page that is shown instead of the requested one, as while the store is closed. Returns the requested address or
 * the address of a link that was opened since. `own` is the address of the page itself.
 */
export const injectRequestedAddress = (own: string): (() => string) => {
  const router = inject(Router);
  const { extras, extractedUrl } = router.currentNavigation() ?? {};
  let address = String(extras?.state?.['endereco'] ?? extractedUrl ?? '/');
  if (address.startsWith(own)) address = '/';
  router.events
    .pipe(
      filter((event) => event instanceof NavigationStart),
      takeUntilDestroyed(),
    )
    .subscribe(({ url }) => (address = url));
  return () => address;
};
