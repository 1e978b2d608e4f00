import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { filter } from 'rxjs';

/**
 * Creates a function that returns the URL that was requested last. Use this on a page that is shown instead of the
 * requested page, such as the maintenance page. `own` is the URL of the page that is shown, and is never returned.
 */
export const injectRequestedAddress = (own: string): (() => string) => {
  const router = inject(Router);
  const { extras, extractedUrl } = router.currentNavigation() ?? {};
  let address = '/';
  const remember = (url: string) => {
    if (!url.startsWith(own)) address = url;
  };
  remember(String(extras?.state?.['endereco'] ?? extractedUrl ?? '/'));
  router.events
    .pipe(
      filter((event) => event instanceof NavigationStart),
      takeUntilDestroyed(),
    )
    .subscribe(({ url }) => remember(url));
  return () => address;
};
