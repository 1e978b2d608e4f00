import { inject } from '@angular/core';
import { defer, finalize, type Observable, timer } from 'rxjs';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';

/** Covers the page with a message if the store's answer takes more than a second. */
export const injectAvisoDeEspera = (texto = 'Estamos conferindo o seu pagamento') => {
  const loadingFacade = inject(LoadingFacade);
  return <Value>(resposta$: Observable<Value>): Observable<Value> =>
    defer(() => {
      const aviso = timer(1000).subscribe(() => loadingFacade.setLoading(texto));
      return resposta$.pipe(
        finalize(() => {
          if (aviso.closed) loadingFacade.disableLoading();
          aviso.unsubscribe();
        }),
      );
    });
};
