import { Injectable } from '@angular/core';
import { filter, ReplaySubject } from 'rxjs';

export interface Falha {
  rota: 'app' | 'filial';
  /** The HTTP status; 0 if the store hasn't answered. */
  error: number | undefined;
}

/**
 * Reports failures of the requests that the app sends when it starts. If the store has refused a request (`recusa$`),
 * the maintenance page opens. If the store hasn't answered (`semResposta$`), the app tries again.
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
