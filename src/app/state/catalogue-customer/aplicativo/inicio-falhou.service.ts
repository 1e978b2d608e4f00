import { Injectable } from '@angular/core';
import { filter, ReplaySubject } from 'rxjs';

export interface Falha {
  /** Whose answer it was. */
  rota: 'app' | 'filial';
  /** Its status; a reply without what was asked for has none. */
  error: number | undefined;
}

/** What a start got in the place of its branch. No answer isn't a closed store: it may still come. */
@Injectable({ providedIn: 'root' })
export class InicioFalhouService {
  private readonly falhas = new ReplaySubject<Falha>(1);

  readonly semResposta$ = this.falhas.pipe(filter(({ error }) => error === 0));
  readonly recusa$ = this.falhas.pipe(filter(({ error }) => error !== 0));

  falhou(rota: Falha['rota'], error: number | undefined): void {
    this.falhas.next({ rota, error });
  }
}
