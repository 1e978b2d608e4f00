import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { from, type Observable, of, switchMap } from 'rxjs';

/**
 * Opens a page that the customer must see, such as "Compra Finalizada". Tries up to five times, because the navigation
 * is cancelled if the customer goes back at the same time.
 */
export const injectNavigateWithRetry = (): ((url: string) => Observable<unknown>) => {
  const router = inject(Router);
  const navigate = (url: string, tries = 5): Observable<boolean> =>
    from(router.navigateByUrl(url)).pipe(
      switchMap((hasArrived) => (hasArrived || tries === 1 ? of(hasArrived) : navigate(url, tries - 1))),
    );
  return (url) => navigate(url);
};
