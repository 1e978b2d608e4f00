import { Injectable } from '@angular/core';
import { filter, ReplaySubject } from 'rxjs';

export interface Falha {
  /** The request that failed. */
  rota: 'app' | 'filial';
  /** The HTTP status; 0 without an answer. */
  error: number | undefined;
}

/**
 * The requests of the app's start that have failed. After a refusal (`recusa$`) the maintenance page opens. Without an
 * answer (`semResposta$`) the app tries again.
 */
@Injectable({ providedIn: 'root' })
export class InicioFalhouService {
  private readonly falhas = new ReplaySubject<Falha>(1);

  readonly semResposta$ = this.falhas.pipe(filter(({ error }) => error === 0));
  readonly recusa$ = this.falhas.pipe(filter(({ error }) => error !== 0));

  registrarFalha(rota: Falha['rota'], error: number | undefined): void {
    this.falhas.next({ rota, error });
  }
}
