import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { from, type Observable, of, switchMap } from 'rxjs';

/** Leads to a page that the customer has to see, also whoever has gone back before it was there. */
export const injectChegar = (): ((pagina: string) => Observable<unknown>) => {
  const router = inject(Router);
  const chegar = (pagina: string, tentativas = 5): Observable<boolean> =>
    from(router.navigateByUrl(pagina)).pipe(
      switchMap((chegou) => (chegou || tentativas === 1 ? of(chegou) : chegar(pagina, tentativas - 1))),
    );
  return (pagina) => chegar(pagina);
};
