import { inject, signal } from '@angular/core';
import { type MonoTypeOperatorFunction, retry, Subject } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';

/** For a page's one reading: a failure is told, and the next attempt is the customer's. */
export class NovaTentativa {
  private readonly recusaService = inject(RecusaService);
  private readonly pedida$ = new Subject<void>();
  private readonly parou = signal(false);
  readonly falhou = this.parou.asReadonly();

  pedir(): void {
    this.parou.set(false);
    this.pedida$.next();
  }

  /** Reads again with each attempt. */
  lerDeNovo<Value>(): MonoTypeOperatorFunction<Value> {
    return retry({
      delay: (recusa: ApiError) => {
        this.recusaService.mostrar(recusa);
        this.parou.set(true);
        return this.pedida$;
      },
    });
  }
}
