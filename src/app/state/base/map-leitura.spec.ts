/*
 * Runs `mapLeitura` against a scripted list of answers: each subscription uses up the next one,
 * and each `avisarDeVolta` gives a failed reading the chance to ask again.
 */
import { defer, of, throwError } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { mapLeitura } from '@app/state/base/map-leitura';

describe('a reading', () => {
  // In the first case, the subscription gets 0 and reports it, chance 1 gets 503 in silence,
  // chance 2 gets 'pão' and ends the stream, and chance 3 changes nothing.
  it.each<[caso: string, respostas: (string | number)[], chances: number, visto: unknown[]]>([
    ['tells of a gap once, and comes when there is a chance', [0, 503, 'pão'], 3, ['falhou 0', 'pão']],
    ['ends with what it has read', ['pão', 'leite'], 2, ['pão']],
    ['takes a refusal for an answer', [404, 'pão'], 2, ['falhou 404']],
    ['tells of a refusal after a gap too', [0, 404, 'pão'], 2, ['falhou 0', 'falhou 404']],
  ])('%s', (_, respostas, chances, visto) => {
    const vistas: string[] = [];
    // `defer` takes an answer per subscription; without it, a retry would get the first answer
    // again.
    const leitura$ = defer(() => {
      const resposta = respostas.shift();
      return typeof resposta === 'string' ? of(resposta) : throwError(() => ({ status: resposta }));
    });
    const lendo = leitura$
      .pipe(mapLeitura({ next: (lida) => lida, error: ({ status }) => `falhou ${status}` }))
      .subscribe((vista) => vistas.push(vista));
    for (let chance = 0; chance < chances; chance += 1) avisarDeVolta();
    lendo.unsubscribe();
    expect(vistas).toEqual(visto);
  });
});
