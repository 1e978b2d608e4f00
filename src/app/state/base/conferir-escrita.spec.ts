import { defer, EMPTY, firstValueFrom, of, throwError } from 'rxjs';
import { conferirEscrita } from '@app/state/base/conferir-escrita';

describe('a change whose answer is lost', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    ['is looked for once', 503, 0, 'feita', 1],
    ['has failed if the store has not made it', 503, 1, 'falhou 503', 1],
    ['is looked for until a slow store has made it', 504, 3, 'feita', 4],
    ['has failed if a slow store does not make it', 504, 99, 'falhou 504', 6],
    ['is not looked for after a refusal', 400, 0, 'falhou 400', 0],
  ])('%s (%s)', async (_, status, emVao, fim, olhadas) => {
    let vezes = 0;
    const feita$ = defer(() => ((vezes += 1) > emVao ? of('feita') : EMPTY));
    const resposta = firstValueFrom(throwError(() => ({ status })).pipe(conferirEscrita(feita$))).catch(
      (falha: { status: number }) => `falhou ${falha.status}`,
    );
    await vi.advanceTimersByTimeAsync(20_000);
    expect([await resposta, vezes]).toEqual([fim, olhadas]);
  });
});
