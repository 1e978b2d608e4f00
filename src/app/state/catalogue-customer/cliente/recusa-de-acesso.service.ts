import { type HttpRequest } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { filter, type Observable, switchMap, throwError, timer } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { levaSenha } from '@app/core/http/leva-senha';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

const LIMITE = 'Por favor, utilize uma forma de pagamento na entrega ou entre em contato com o nosso atendimento.';

/** True if the store accepts no more online payments of this customer, because too many have failed. */
const isLimiteTentativasPagamentos = ({ error: recusa }: ApiError): boolean => String(recusa?.message).includes(LIMITE);

/**
 * Returns true if the customer has pressed anything since the app was opened. If not, an expired token causes no
 * message, because the app simply opens as for a visitor.
 */
const clienteJaApertou = () => (navigator as Partial<Navigator>).userActivation?.hasBeenActive ?? true;

/** Handles requests with a customer's token that the store has answered with 401. Usually the token has expired. */
@Injectable({ providedIn: 'root' })
export class RecusaDeAcessoService {
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly dialogService = inject(DialogService);
  private readonly recusaService = inject(RecusaService);

  /**
   * Logs the customer out if the refused `token` has expired. If the app uses another token by now, the login stays as
   * it is.
   */
  tratar(request: HttpRequest<unknown>, token: string, error: ApiError): Observable<never> {
    const recusa$ = throwError(() => error);
    if (token !== this.clienteTokenService.getToken()) return recusa$;
    if (isLimiteTentativasPagamentos(error)) {
      this.showDialog(error.error.message);
      Object.assign(error, { jaAvisada: true });
    } else if (levaSenha(request)) this.conferirLogin();
    else return this.encerrarLogin(error, recusa$);
    return recusa$;
  }

  /**
   * Logs the customer out, and shows the error. The caller gets the error a tick later, when the logout has already
   * stopped the effects. Otherwise some of them would show the error a second time.
   */
  private encerrarLogin(error: ApiError, recusa$: Observable<never>): Observable<never> {
    if (clienteJaApertou()) this.recusaService.mostrar(error);
    this.clienteFacade.logout();
    return timer(0).pipe(switchMap(() => recusa$));
  }

  /**
   * Finds out whether a request with a password was refused because of an expired token, not a wrong password. For
   * that, reads the customer's record: if the token has expired, the store answers with 401 again, and this logs the
   * customer out.
   */
  private conferirLogin(): void {
    this.clienteApiService.getInformacoesCliente().subscribe({ error: () => undefined });
  }

  private showDialog(message: string): void {
    this.dialogService
      .perguntar({
        title: 'Você excedeu o limite de tentativas para pagamento online',
        subTitle: message,
        buttonConfirmText: 'Ok',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.clienteFacade.logout('/login'));
  }
}
