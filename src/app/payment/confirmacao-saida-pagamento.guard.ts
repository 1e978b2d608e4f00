import { Injectable } from '@angular/core';
import { type CanDeactivate } from '@angular/router';
import { type Observable, of } from 'rxjs';

interface PaginaComSaida {
  canDeactivate?: () => Observable<boolean> | undefined;
}

@Injectable({ providedIn: 'root' })
export class ConfirmacaoSaidaPagamentoGuard implements CanDeactivate<PaginaComSaida | null> {
  canDeactivate(pagina: PaginaComSaida | null): Observable<boolean> {
    return pagina?.canDeactivate?.() ?? of(true);
  }
}
