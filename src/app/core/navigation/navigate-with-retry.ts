import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { from, type Observable, of, switchMap } from 'rxjs';

/**
 * Opens a page that the customer must see, such as "Compra Finalizada". Tries up to five times, because a step back at
 * the same time cancels the navigation.
 */
export const injectNavigateWithRetry = (): ((url: string) => Observable<unknown>) => {
  const router = inject(Router);
  const navigate = (url: string, tries = 5): Observable<boolean> =>
    from(router.navigateByUrl(url)).pipe(
      switchMap((hasArrived) => (hasArrived || tries === 1 ? of(hasArrived) : navigate(url, tries - 1))),
    );
  return (url) => navigate(url);
};
