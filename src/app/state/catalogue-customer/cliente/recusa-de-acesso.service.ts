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

/**
 * Whether the customer has used the app yet. If not, an expired token shows no message: the app opens as for a
 * visitor.
 */
const clienteJaApertou = () => (navigator as Partial<Navigator>).userActivation?.hasBeenActive ?? true;

/** Handles a 401 to a customer's request. Usually the token has expired. */
@Injectable({ providedIn: 'root' })
export class RecusaDeAcessoService {
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly dialogService = inject(DialogService);
  private readonly recusaService = inject(RecusaService);

  /**
   * `token` was sent with `request`. If it isn't the current token any more, an earlier 401 has already logged the
   * customer out, and nothing is left to do. The caller always gets the error.
   */
  tratar(request: HttpRequest<unknown>, token: string, error: ApiError): Observable<never> {
    const recusa$ = throwError(() => error);
    if (token !== this.clienteTokenService.getToken()) return recusa$;
    const message = error.error?.message;
    if (this.isLimiteTentativasPagamentos(message)) this.showDialog(message);
    else if (levaSenha(request)) this.conferirLogin();
    else return this.encerrarLogin(error, recusa$);
    return recusa$;
  }

  /**
   * Shows the message here, because the caller may show none. Passes the error on a tick later: by then the logout has
   * stopped the effect that would show the message again.
   */
  private encerrarLogin(error: ApiError, recusa$: Observable<never>): Observable<never> {
    if (clienteJaApertou()) this.recusaService.mostrar(error);
    this.clienteFacade.logout();
    return timer(0).pipe(switchMap(() => recusa$));
  }

  /**
   * The request contained a password, so the 401 may mean a wrong password or an expired token. Reads the customer's
   * record to find out: if the token has expired, this gets a 401, too, which logs the customer out.
   */
  private conferirLogin(): void {
    this.clienteApiService.getInformacoesCliente().subscribe({ error: () => undefined });
  }

  private isLimiteTentativasPagamentos(message: unknown): message is string {
    return typeof message === 'string' && message.includes(LIMITE);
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
