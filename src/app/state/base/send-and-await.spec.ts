/*
 * Checks that `sendAndAwait` matches answers by object identity, so calls with equal data each get
 * their own result.
 */
import { Subject } from 'rxjs';
import { sendAndAwait } from '@app/state/base/send-and-await';

it('tells two calls apart that send the same object', () => {
  const loja = { id: 1 };
  const enviados: (typeof loja)[] = [];
  const respostas$ = new Subject<{ cd: typeof loja; error?: string }>();
  const vistas: string[] = [];
  for (const chamada of ['primeira', 'segunda']) {
    respostas$
      .pipe(sendAndAwait('cd', loja, (cd) => enviados.push(cd)))
      .subscribe((sucesso) => vistas.push(`${chamada}: ${sucesso}`));
  }
  // The answers must carry these sent copies: `loja` itself would match neither call.
  const [primeiro, segundo] = enviados;
  if (!primeiro || !segundo) return expect.fail('not sent');
  // Both calls hear this answer, but only the first takes it.
  respostas$.next({ cd: primeiro, error: 'recusada' });
  respostas$.next({ cd: segundo });
  expect(vistas).toEqual(['primeira: false', 'segunda: true']);
});
