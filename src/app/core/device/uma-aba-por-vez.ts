import { finalize, type MonoTypeOperatorFunction, Observable } from 'rxjs';

/** What has begun in another tab ends first. A web view has no other tabs, and an old one no locks. */
export const umaAbaPorVez =
  <Value>(nome: string): MonoTypeOperatorFunction<Value> =>
  (pedido$) =>
    'locks' in navigator
      ? new Observable((ouvinte) => {
          void navigator.locks.request(
            nome,
            () =>
              new Promise<void>((soltar) => {
                if (ouvinte.closed) soltar();
                else pedido$.pipe(finalize(soltar)).subscribe(ouvinte);
              }),
          );
        })
      : pedido$;
