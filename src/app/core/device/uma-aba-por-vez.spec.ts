/*
 * Replaces the browser's locks by a queue, or by a refusal, and checks when `umaAbaPorVez` lets
 * each request begin. `abas` notes a tab in `comecou` when its request is subscribed to, not when
 * it is made, so the list shows who has had a turn.
 */
import { Observable, Subject } from 'rxjs';
import { umaAbaPorVez } from '@app/core/device/uma-aba-por-vez';
import { espero } from '@app/testing/espero';

/** The tabs that have begun, in their order, and how to begin and end in one. */
const abas = (locks: object) => {
  vi.stubGlobal('navigator', { locks });
  const comecou: string[] = [];
  const comecar = (aba: string) => {
    const resposta$ = new Subject<void>();
    const pedido$ = new Observable<void>((ouvinte) => {
      comecou.push(aba);
      return resposta$.subscribe(ouvinte);
    });
    // Without an error handler, RxJS would report the failure of the "fails" case as an uncaught
    // error.
    return { resposta$, pedido: pedido$.pipe(umaAbaPorVez('teste')).subscribe({ error: () => undefined }) };
  };
  return { comecou, comecar };
};

/** As the browser has them: one after the other. */
const fila = () => {
  let vez: Promise<unknown> = Promise.resolve();
  // The next turn starts only when the promise of the one before has resolved, which is how a lock
  // is held and released.
  return { request: (_nome: string, naVez: () => Promise<void>) => (vez = vez.then(naVez)) };
};

afterEach(() => vi.unstubAllGlobals());

it.each([
  { fim: 'is done', terminar: ({ resposta$ }: ReturnType<ReturnType<typeof abas>['comecar']>) => resposta$.complete() },
  { fim: 'fails', terminar: ({ resposta$ }) => resposta$.error(new Error('Falha')) },
  { fim: 'is given up', terminar: ({ pedido }) => pedido.unsubscribe() },
])('lets the next tab begin once the first $fim, and no tab that has given up waiting', async ({ terminar }) => {
  const { comecou, comecar } = abas(fila());
  const primeira = comecar('primeira');
  // Gives up while still queued. When its turn comes, the subscriber is closed, so the lock is
  // released without starting the request.
  comecar('segunda').pedido.unsubscribe();
  comecar('terceira');
  await espero(() => expect(comecou).toEqual(['primeira']));
  terminar(primeira);
  await espero(() => expect(comecou).toEqual(['primeira', 'terceira']));
});

it('waits for nobody where the browser refuses its locks', async () => {
  // The rejection leads to the operator's `catch`, which starts the request without a lock. So
  // both begin, though neither has ended.
  const { comecou, comecar } = abas({ request: () => Promise.reject(new Error('SecurityError')) });
  comecar('primeira');
  comecar('segunda');
  await espero(() => expect(comecou).toEqual(['primeira', 'segunda']));
});
