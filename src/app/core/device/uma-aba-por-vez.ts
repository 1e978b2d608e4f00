import { finalize, type MonoTypeOperatorFunction, Observable } from 'rxjs';

/** What has begun in another tab ends first. A web view has no other tabs, and an old one no locks. */
export const umaAbaPorVez =
  <Value>(nome: string): MonoTypeOperatorFunction<Value> =>
  (pedido$) =>
    'locks' in navigator
      ? new Observable((ouvinte) => {
          const naVez = () =>
            new Promise<void>((soltar) => {
              if (ouvinte.closed) soltar();
              else pedido$.pipe(finalize(soltar)).subscribe(ouvinte);
            });
          // Refused where the browser keeps the storage closed, which the tabs share then neither.
          navigator.locks.request(nome, naVez).catch(naVez);
        })
      : pedido$;
