import { inject, Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivate, Router, type RouterStateSnapshot } from '@angular/router';
import { EMPTY, map, merge, type Observable, of, take, tap } from 'rxjs';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** Keeps every page closed while the store is in maintenance. */
@Injectable({ providedIn: 'root' })
export class ManutencaoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly filialFacade = inject(FilialFacade);
  private readonly freshStartService = inject(FreshStartService);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): Observable<boolean> {
    // Whoever stands before the closed store may have come for want of a branch: none will ever arrive.
    const isWaiting = this.router.url === '/manutencao';
    return merge(this.filialFacade.filial$, isWaiting ? of({ em_manutencao: true }) : EMPTY).pipe(
      take(1),
      map(({ em_manutencao }) => !em_manutencao),
      tap((isOpen) => {
        if (isOpen) return;
        // The store may have opened by now, which only a new start finds out.
        if (isWaiting) void this.freshStartService.tryAt(url);
        else void this.router.navigateByUrl('manutencao');
      }),
    );
  }
}
