import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { filter } from 'rxjs';

/**
 * For a page that stands in the place of the one that was asked for: tells that one's address. A link that comes meanwhile
 * counts instead.
 */
export const injectEnderecoPedido = (propria: string): (() => string) => {
  const router = inject(Router);
  const { extras, extractedUrl } = router.currentNavigation() ?? {};
  let endereco = String(extras?.state?.['endereco'] ?? extractedUrl ?? '/');
  if (endereco.startsWith(propria)) endereco = '/';
  router.events
    .pipe(
      filter((event) => event instanceof NavigationStart),
      takeUntilDestroyed(),
    )
    .subscribe(({ url }) => (endereco = url));
  return () => endereco;
};
