import { inject, Injectable } from '@angular/core';
import { type CanActivate, Router } from '@angular/router';
import { map, type Observable, take, tap } from 'rxjs';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** Keeps every page closed while the store is in maintenance. */
@Injectable({ providedIn: 'root' })
export class ManutencaoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly filialFacade = inject(FilialFacade);

  canActivate(): Observable<boolean> {
    return this.filialFacade.filial$.pipe(
      take(1),
      map(({ em_manutencao }) => !em_manutencao),
      tap((isOpen) => {
        if (!isOpen) void this.router.navigateByUrl('manutencao');
      }),
    );
  }
}
