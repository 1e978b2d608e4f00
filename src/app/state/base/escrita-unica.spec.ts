/*
 * Checks that `EscritaUnica` sends a change only once while its outcome is unknown, and asks
 * `feita` first on later tries.
 */
import { defer, firstValueFrom, of, throwError } from 'rxjs';
import { EscritaUnica } from '@app/state/base/escrita-unica';

it('a change whose answer is lost with the network isn’t asked for again before the store has said that it wasn’t made', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const feita = vi.fn(() => throwError(() => ({ status: 0, error: null })));
  const escrever = vi.fn(() => throwError(() => ({ status: 0, error: null })));
  const mudanca = new EscritaUnica();
  // All calls share `mudanca`, because the doubt is remembered in the instance.
  const enviar = () =>
    firstValueFrom(mudanca.enviar<string>(defer(escrever), defer(feita))).catch((falha: object) => falha);

  const primeira = enviar();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(await primeira).toEqual({ status: 0, error: null });
  expect(await enviar()).toEqual({ status: 0, error: null });
  feita.mockReturnValue(of('feita') as never);
  // The third call takes the answer of `feita`, so `escrever` still counts 1.
  expect([await enviar(), escrever.mock.calls.length]).toEqual(['feita', 1]);
});
