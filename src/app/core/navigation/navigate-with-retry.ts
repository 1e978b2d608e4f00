import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { from, type Observable, of, switchMap } from 'rxjs';

/** Opens a page that the customer has to see, such as "Compra Finalizada", also after a step back has stopped it. */
export const injectNavigateWithRetry = (): ((url: string) => Observable<unknown>) => {
  const router = inject(Router);
  const navigate = (url: string, tries = 5): Observable<boolean> =>
    from(router.navigateByUrl(url)).pipe(
      switchMap((hasArrived) => (hasArrived || tries === 1 ? of(hasArrived) : navigate(url, tries - 1))),
    );
  return (url) => navigate(url);
};
