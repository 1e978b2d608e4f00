import { inject, Injectable } from '@angular/core';
import { type CanDeactivate } from '@angular/router';
import { type Observable, of, switchMap } from 'rxjs';
import { GoBackService } from '@app/core/device/go-back.service';

interface PaginaComSaida {
  canDeactivate?: () => Observable<boolean> | undefined;
}

/** Asks the page that is left whether it lets the customer go. */
@Injectable({ providedIn: 'root' })
export class ConfirmacaoSaidaPagamentoGuard implements CanDeactivate<PaginaComSaida | null> {
  private readonly goBackService = inject(GoBackService);

  canDeactivate(pagina: PaginaComSaida | null): Observable<boolean> {
    const livre$ = pagina?.canDeactivate?.() ?? of(true);
    return livre$.pipe(switchMap((livre) => (livre ? of(true) : this.goBackService.stay())));
  }
}
