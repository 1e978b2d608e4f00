import { inject, Injectable } from '@angular/core';
import { type CanActivate, type GuardResult, RedirectCommand, Router } from '@angular/router';
import { combineLatest, map, type Observable, of, switchMap, take } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { recusada } from '@app/state/catalogue-customer/cliente-sms/recusada';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Where the store wants validated mobile numbers, a customer without one validates it first. */
@Injectable({ providedIn: 'root' })
export class TelefoneValidadoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly recusada = recusada();

  canActivate(): Observable<GuardResult> {
    return combineLatest([this.filialFacade.filial$, this.parametrosFacade.parametros$]).pipe(
      take(1),
      switchMap(([filial, { pin_ativo }]) => (pin_ativo ? this.isValidado(filial.id) : of(true))),
    );
  }

  private isValidado(filialId: number): Observable<GuardResult> {
    return this.clienteApiService.consultaSolicitacaoSMS(filialId).pipe(
      map(({ telefone_celular_validado }) => Boolean(telefone_celular_validado) || this.validar()),
      this.recusada,
    );
  }

  private validar(): RedirectCommand {
    return new RedirectCommand(this.router.parseUrl('/validar-telefone'), { state: { editarNumero: true } });
  }
}
