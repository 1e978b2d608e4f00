/*
 * Checks how often `conferirEscrita` looks for a change after a failed request, and what the
 * caller gets in the end. Fake timers let the waits between the looks pass at once.
 */
import { defer, EMPTY, firstValueFrom, of, throwError } from 'rxjs';
import { conferirEscrita } from '@app/state/base/conferir-escrita';

describe('a change whose answer is lost', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  // After the name come the failed request's status, the number of looks in vain, the result, the
  // expected looks and the status of a refusal. With 504 and 3, the fourth look succeeds.
  it.each([
    ['is looked for once', 503, 0, 'feita', 1],
    ['has failed if the store has not made it', 503, 1, 'falhou 503', 1],
    ['is looked for until a slow store has made it', 504, 3, 'feita', 4],
    ['has failed if a slow store does not make it', 504, 99, 'falhou 504', 6],
    ['is not looked for after a refusal', 400, 0, 'falhou 400', 0],
    ['is found by a second login if it is a new password', 504, 1, 'feita', 2, 401],
    ['is not looked for by more logins: wrong passwords may lock the customer', 504, 99, 'falhou 504', 2, 401],
    ['has failed at once if the store answers quickly, and refuses the new password', 503, 1, 'falhou 503', 1, 401],
  ])('%s (%s)', async (_, status, emVao, fim, olhadas, recusa = 0) => {
    let vezes = 0;
    // Completing without a value leads to `repeat`, an error to `retry`.
    const naoFeita$ = recusa ? throwError(() => ({ status: recusa })) : EMPTY;
    const feita$ = defer(() => ((vezes += 1) > emVao ? of('feita') : naoFeita$));
    const resposta = firstValueFrom(throwError(() => ({ status })).pipe(conferirEscrita(feita$))).catch(
      (falha: { status: number }) => `falhou ${falha.status}`,
    );
    await vi.advanceTimersByTimeAsync(20_000);
    expect([await resposta, vezes]).toEqual([fim, olhadas]);
  });
});
