import { inject, Injectable } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  type GuardResult,
  RedirectCommand,
  Router,
  type RouterStateSnapshot,
} from '@angular/router';
import { map, merge, type Observable, take } from 'rxjs';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { InicioFalhouService } from '@app/state/catalogue-customer/aplicativo/inicio-falhou.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

const FECHADA = '/manutencao';

/**
 * Opens the maintenance page while the store is in maintenance, or if the store has refused a request that the app
 * sends when it starts.
 */
@Injectable({ providedIn: 'root' })
export class ManutencaoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly filialFacade = inject(FilialFacade);
  private readonly inicioFalhouService = inject(InicioFalhouService);
  private readonly freshStartService = inject(FreshStartService);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): Observable<GuardResult> {
    return merge(
      this.filialFacade.filial$.pipe(map(({ em_manutencao }) => !em_manutencao)),
      this.inicioFalhouService.recusa$.pipe(map(() => false)),
    ).pipe(
      take(1),
      map((isOpen) => {
        if (isOpen) return true;
        if (this.router.url !== FECHADA) {
          return new RedirectCommand(this.router.parseUrl(FECHADA), { state: { endereco: url } });
        }
        // The maintenance page is open already: reload the app, to find out whether the store has opened again.
        void this.freshStartService.tryAt(url);
        return false;
      }),
    );
  }
}
