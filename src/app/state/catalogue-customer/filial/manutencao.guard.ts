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

/** Leads to the maintenance page while the store is in maintenance, or has refused the start. */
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
        // On the maintenance page: only a new start can tell whether the store has opened.
        void this.freshStartService.tryAt(url);
        return false;
      }),
    );
  }
}
