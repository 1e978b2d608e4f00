import { inject } from '@angular/core';
import { defer, finalize, type Observable, timer } from 'rxjs';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';

/** Says why nothing can be pressed, where the store takes over a second to tell about a payment. */
export const injectAvisoDeEspera = () => {
  const loadingFacade = inject(LoadingFacade);
  return <Value>(resposta$: Observable<Value>): Observable<Value> =>
    defer(() => {
      const aviso = timer(1000).subscribe(() => loadingFacade.setLoading('Estamos conferindo o seu pagamento'));
      return resposta$.pipe(
        finalize(() => {
          if (aviso.closed) loadingFacade.disableLoading();
          aviso.unsubscribe();
        }),
      );
    });
};
