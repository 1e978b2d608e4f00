import { inject, Injectable, Injector } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { escape } from 'es-toolkit';
import {
  asapScheduler,
  catchError,
  concatMap,
  EMPTY,
  exhaustMap,
  filter,
  from,
  identity,
  map,
  scheduled,
  switchMap,
  tap,
} from 'rxjs';
import { ApiMessages } from '@app/core/api/api-messages';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { insistir } from '@app/core/api/insistir';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { parceiroComSenha } from '@app/core/http/parceiro';
import { type ApiError } from '@app/core/models/api';
import { type Cliente } from '@app/core/models/cliente';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { ClienteWsService } from '@app/core/ws/clients/cliente-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { injectCarrinhoAntesDoLogin } from '@app/state/cart-checkout/carrinho/carrinho-antes-do-login';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { comMotivo } from '@app/state/catalogue-customer/cliente/com-motivo';
import { isPaginaDeLogin } from '@app/state/catalogue-customer/cliente/is-pagina-de-login';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { DispositivoService } from '@app/state/catalogue-customer/notificacao/dispositivo.service';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { TermosDeUsoActions } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.actions';

@Injectable()
export class ClienteEffects {
  private readonly actions$ = inject(Actions);
  private readonly freshStartService = inject(FreshStartService);
  private readonly router = inject(Router);
  private readonly goBackService = inject(GoBackService);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly clienteWsService = inject(ClienteWsService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly injector = inject(Injector);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly dispositivoService = inject(DispositivoService);
  private readonly dialogService = inject(DialogService);
  private readonly messageService = inject(MessageService);

  private readonly carrinhoLido$ = injectCarrinhoAntesDoLogin();

  login$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.login),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([{ login, redirectTo, validarPin }, filial]) =>
        this.carrinhoLido$.pipe(
          switchMap(() => this.clienteApiService.login(filial.id, login, true)),
          tap(({ data: token }) => this.clienteTokenService.setToken(token)),
          mapResponse({
            next: ({ data: token }) => ClienteActions.loginSuccess({ token, login, redirectTo, validarPin }),
            error: (error: ApiError) => ClienteActions.loginFailure({ error }),
          }),
        ),
      ),
    ),
  );

  entrar$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.loginSuccess, ClienteActions.validarPinSuccess),
        tap(({ redirectTo }) => this.entrar(redirectTo)),
      ),
    { dispatch: false },
  );

  oferecerBiometria$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.loginSuccess),
        // Load `BiometriaService` only after a login, because the first page doesn't need its code.
        switchMap(({ login }) =>
          from(import('@app/state/catalogue-customer/cliente/biometria.service')).pipe(
            switchMap(({ BiometriaService }) => this.injector.get(BiometriaService).salvarBiometria(login)),
            catchError(() => EMPTY),
          ),
        ),
      ),
    { dispatch: false },
  );

  loginFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.loginFailure),
        filter(temDialogoProprio),
        switchMap(({ error }) => {
          const parceiro = parceiroComSenha(error);
          return parceiro ? this.criarSenha(parceiro) : this.explicarRecusa(error);
        }),
      ),
    { dispatch: false },
  );

  loginSemConexao$ = mostrarRecusa(ClienteActions.loginFailure, temDialogoProprio);

  addCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.addCliente),
      attachLatestOnce(this.filialFacade.filial$),
      exhaustMap(([{ addClienteRequest }, filial]) => {
        const { captchaToken, email: usuario, password } = addClienteRequest;
        return this.carrinhoLido$.pipe(
          switchMap(() => this.clienteApiService.addCliente(addClienteRequest, filial.id)),
          map(({ token }) => token),
          // If the answer is lost, check the new password: if the store accepts it, the account has been created. Don't
          // check it with a `captchaToken`: the token is valid once, and the sign-up has already used it up.
          captchaToken
            ? identity
            : conferirEscrita(this.clienteApiService.conferirSenha(filial.id, { captchaToken, usuario, password })),
          tap((token) => this.clienteTokenService.setToken(token)),
          mapResponse({
            next: (token) => ClienteActions.addClienteSuccess({ token }),
            error: (error: ApiError) => ClienteActions.addClienteFailure({ error }),
          }),
        );
      }),
    ),
  );

  addClienteFailure$ = mostrarRecusa(ClienteActions.addClienteFailure);

  addClienteSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.addClienteSuccess),
        tap(() => {
          this.dispositivoService.registrar();
          this.messageService.openSuccessMessage('Dados salvos com sucesso', 2);
        }),
      ),
    { dispatch: false },
  );

  getCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.getCliente, ...LOGINS),
      switchMap(({ token, type }) =>
        this.clienteApiService.getInformacoesCliente().pipe(
          mapLeitura({
            next: ({ data }) =>
              ClienteActions.getClienteSuccess({
                cliente: data,
                token,
                requestConsultaSms: true,
                validarPin: type !== ClienteActions.addClienteSuccess.type,
              }),
            error: (error: ApiError) => ClienteActions.getClienteFailure({ error }),
          }),
        ),
      ),
    ),
  );

  getClienteFailure$ = mostrarRecusa(ClienteActions.getClienteFailure);

  getAprovacaoPendente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.getClienteSuccess),
      map(() => TermosDeUsoActions.getAprovacaoPendente()),
    ),
  );

  editCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.editCliente),
      attachLatestOnce(this.clienteFacade.cliente$, this.parametrosFacade.parametros$, this.filialFacade.filial$),
      concatMap(([{ editClienteRequest, urlToRedirect }, anterior, { pin_ativo }, filial]) =>
        this.clienteApiService.editDadosCliente(editClienteRequest).pipe(
          insistir(3), // retrying is safe: saving the same data twice changes nothing
          mapResponse({
            next: (cliente) => {
              const celular = editClienteRequest.telefone_celular ?? '';
              const validarCelular = pin_ativo && celular !== '' && !mesmoNumero(celular, anterior);
              if (validarCelular) this.invalidarNumero(filial.id, celular);
              return ClienteActions.editClienteSuccess({ cliente, urlToRedirect, validarCelular });
            },
            error: (error: ApiError) => ClienteActions.editClienteFailure({ error }),
          }),
        ),
      ),
    ),
  );

  editClienteFailure$ = mostrarRecusa(ClienteActions.editClienteFailure);

  editClienteSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.editClienteSuccess),
        tap(({ cliente, urlToRedirect, validarCelular }) => {
          this.messageService.openSuccessMessage('Dados salvos com sucesso', 2);
          if (!isFormulario(this.router.url)) return; // the customer has left the form before the answer
          if (!validarCelular) return this.goBackService.goOn(urlToRedirect);
          this.goBackService.goOn(`validar-telefone/minha-conta?redirectTo=${encodeURIComponent(urlToRedirect)}`);
          this.clienteFacade.solicitarEnvioSMS(cliente.telefone_celular ?? '', true);
        }),
      ),
    { dispatch: false },
  );

  /**
   * Waits a tick, so that other effects can send their last requests with the token. Then tells the store of the
   * logout, and deletes the token without waiting for the answer.
   */
  logout$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.logout),
      exhaustMap((logout) => scheduled([logout], asapScheduler)),
      map(({ redirectTo }) => {
        this.clienteWsService.logout().subscribe({ error: () => undefined });
        this.clienteTokenService.clearToken();
        return ClienteActions.logoutSuccess({ redirectTo });
      }),
    ),
  );

  logoutSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.logoutSuccess),
        tap(({ redirectTo }) => {
          void this.router.navigateByUrl(redirectTo || '/');
          // Must come after the token was deleted: the store refuses this request if it contains a customer's token.
          this.dispositivoService.remover();
        }),
      ),
    { dispatch: false },
  );

  /**
   * Reloads the app when the customer has logged in or out in another tab, because it still shows the data of the
   * former login. Hides this data at once: on a slow network, the page stays visible for some time.
   */
  outroLogin$ = createEffect(
    () =>
      this.clienteTokenService.changedElsewhere$.pipe(
        tap(() => {
          document.body.hidden = true;
          this.freshStartService.open('/');
        }),
      ),
    { dispatch: false },
  );

  private entrar(redirectTo: string | undefined): void {
    const { url } = this.router;
    // `goOn` removes the login page from the history, so that "Voltar" skips it.
    if (isPaginaDeLogin(url)) this.goBackService.goOn(redirectTo || '/');
    // If the customer has left the login page, stay on the current page. Open its URL again, because `RootComponent`
    // then rebuilds the page if it still shows another customer's data.
    else if (!this.router.currentNavigation()) void this.router.navigateByUrl(url);
    this.dispositivoService.registrar();
  }

  private criarSenha(parceiro: string) {
    return this.dialogService
      .perguntar({
        title: 'Criar Senha',
        subTitle: `Prezado(a), você já tem cadastro conosco  pelo nosso parceiro ${escape(parceiro)}. Para prosseguir, redefina sua senha para uso nesta plataforma.`,
        buttonConfirmText: 'Redefinir Senha',
      })
      .pipe(
        filter((redefinir) => redefinir),
        tap(() => void this.router.navigateByUrl('/clientes/redefinirSenha')),
      );
  }

  private explicarRecusa(error: ApiError) {
    const { title, message } = ApiMessages.getApiError(error);
    const subTitle = error.error?.errorCode === 'AUTH_FAIL' ? message : comMotivo(error, message);
    return this.dialogService.perguntar({ title, subTitle, buttonConfirmText: 'Ok' });
  }

  /** Tells the store that the customer's new mobile number isn't validated yet. */
  private invalidarNumero(filialId: number, celular: string): void {
    this.clienteApiService.invalidarUsuarioOTP(filialId, celular).subscribe({ error: () => undefined });
  }
}

/** Returns true if a dialog explains why the login has failed. Without a connection, a message is shown instead. */
const temDialogoProprio = ({ error }: { error: ApiError }) => error.status !== 0;

const isFormulario = (url: string) => /^\/minha-conta\/(dados-|completar-)/.test(url);

const mesmoNumero = (celular: string, cliente: Cliente | null) =>
  celular.replace(/\D/g, '') === (cliente?.telefone_celular ?? '');
