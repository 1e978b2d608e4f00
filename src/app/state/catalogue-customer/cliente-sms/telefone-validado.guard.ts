import { inject, Injectable } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  type GuardResult,
  Router,
  type RouterStateSnapshot,
} from '@angular/router';
import { Store } from '@ngrx/store';
import { catchError, combineLatest, map, type Observable, of, switchMap, take } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/**
 * If the store validates mobile numbers (`pin_ativo`), customers must validate their number before they can open a page
 * with this guard.
 */
@Injectable({ providedIn: 'root' })
export class TelefoneValidadoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): Observable<GuardResult> {
    return combineLatest([
      this.filialFacade.filial$,
      this.parametrosFacade.parametros$,
      this.clienteFacade.telefoneValidado$,
    ]).pipe(
      take(1),
      switchMap(([filial, { pin_ativo }, validado]) =>
        !pin_ativo || validado ? of(true) : this.conferir(filial.id, url),
      ),
    );
  }

  private conferir(filialId: number, url: string): Observable<GuardResult> {
    return this.clienteApiService.consultaSolicitacaoSMS(filialId, true).pipe(
      map((consultaSMS) => {
        if (!consultaSMS.telefone_celular_validado) {
          return this.router.createUrlTree(['/validar-telefone'], { queryParams: { redirectTo: url } });
        }
        // Keep the answer in the state, so that the next page opens without this request.
        this.store.dispatch(ClienteActions.consultaSolicitacaoSMSSuccess({ consultaSMS }));
        return true;
      }),
      catchError(() => of(true)), // open the page if the store can't be asked
    );
  }
}
