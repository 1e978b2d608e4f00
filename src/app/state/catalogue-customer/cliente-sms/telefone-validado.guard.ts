import { inject, Injectable } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  type GuardResult,
  RedirectCommand,
  Router,
  type RouterStateSnapshot,
} from '@angular/router';
import { catchError, combineLatest, map, type Observable, of, switchMap, take } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { insistir } from '@app/core/api/insistir';
import { GoBackService } from '@app/core/device/go-back.service';
import { semPagina } from '@app/core/device/sem-pagina';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { isCompra } from '@app/state/catalogue-customer/cliente/is-compra';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Where the store wants validated mobile numbers, a customer without one validates it first. */
@Injectable({ providedIn: 'root' })
export class TelefoneValidadoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly goBackService = inject(GoBackService);
  private readonly recusaService = inject(RecusaService);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): Observable<GuardResult> {
    return combineLatest([
      this.filialFacade.filial$,
      this.parametrosFacade.parametros$,
      this.clienteFacade.telefoneValidado$,
    ]).pipe(
      take(1),
      switchMap(([filial, { pin_ativo }, validado]) =>
        !pin_ativo || validado ? of(true) : this.perguntar(filial.id, isCompra(url)),
      ),
    );
  }

  /** A store that can't be asked keeps nobody from their account; a purchase waits for its answer. */
  private perguntar(filialId: number, naCompra: boolean): Observable<GuardResult> {
    return this.clienteApiService.consultaSolicitacaoSMS(filialId, true).pipe(
      // As first page: there is none to stay on yet.
      insistir(undefined, () => !naCompra || !semPagina(this.router)),
      map(({ telefone_celular_validado }) => Boolean(telefone_celular_validado) || this.validar()),
      catchError((recusa: ApiError) => (naCompra ? this.recusar(recusa) : of(true))),
    );
  }

  /** Whoever comes from a page reads why, and stays there. */
  private recusar(recusa: ApiError): Observable<GuardResult> {
    this.recusaService.mostrar(recusa);
    return this.router.navigated ? this.goBackService.stay() : of(this.router.parseUrl('/'));
  }

  private validar(): RedirectCommand {
    return new RedirectCommand(this.router.parseUrl('/validar-telefone'), { state: { editarNumero: true } });
  }
}
