import { type HttpRequest } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { finalize, map, merge, type Observable, switchMap, take, throwError, timer } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { levaSenha } from '@app/core/http/leva-senha';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

const LIMITE = 'Por favor, utilize uma forma de pagamento na entrega ou entre em contato com o nosso atendimento.';

/** At a start with an old token nobody has pressed anything yet: the shop opens as for any visitor. */
const alguemPediu = () => (navigator as Partial<Navigator>).userActivation?.hasBeenActive ?? true;

/** The server has refused a logged-in customer: as a rule the token has expired. */
@Injectable({ providedIn: 'root' })
export class RecusaDeAcessoService {
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly dialogService = inject(DialogService);
  private readonly recusaService = inject(RecusaService);
  private dialogOpened = false;

  /**
   * `token` is the one that `request` carried. It is refused as often as it was sent, but ends one login, and never a
   * newer one. Gives the refusal back to whoever has asked.
   */
  recusado(request: HttpRequest<unknown>, token: string, error: ApiError): Observable<never> {
    const recusa$ = throwError(() => error);
    if (token !== this.clienteTokenService.getToken()) return recusa$;
    const message = error.error?.message;
    if (this.isLimiteTentativasPagamentos(message)) this.showDialog(message);
    else if (levaSenha(request)) this.conferirLogin(token);
    else return this.encerrarLogin(error, recusa$);
    return recusa$;
  }

  /**
   * Told here, as the first to be refused may be what the app reads in silence. Whoever has asked hears of it once the
   * login is over, and adds nothing then.
   */
  private encerrarLogin(error: ApiError, recusa$: Observable<never>): Observable<never> {
    if (alguemPediu()) this.recusaService.mostrar(error);
    this.clienteFacade.logout();
    return timer(0).pipe(switchMap(() => recusa$));
  }

  /** The password was wrong, or the login is over: then the customer's record is refused too, and that ends it. */
  private conferirLogin(token: string): void {
    this.clienteApiService.getInformacoesCliente(token).subscribe({ error: () => undefined });
  }

  private isLimiteTentativasPagamentos(message: unknown): message is string {
    return typeof message === 'string' && message.includes(LIMITE);
  }

  private showDialog(message: string): void {
    if (this.dialogOpened) return;
    this.dialogOpened = true;
    this.dialogService.openDialog(
      {
        open: true,
        title: 'Você excedeu o limite de tentativas para pagamento online',
        subTitle: message,
        buttonConfirmText: 'Ok',
      },
      true,
    );
    merge(this.dialogService.dialogClick, this.dialogService.closeClick.pipe(map(() => false)))
      .pipe(
        take(1),
        finalize(() => (this.dialogOpened = false)),
      )
      .subscribe((isConfirmed) => {
        void this.dialogService.clearDialog();
        if (isConfirmed) this.clienteFacade.logout('/login');
      });
  }
}
