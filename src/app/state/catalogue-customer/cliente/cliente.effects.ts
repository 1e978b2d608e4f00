import { inject, Injectable, Injector } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { escape } from 'es-toolkit';
import {
  asapScheduler,
  catchError,
  concatMap,
  defer,
  EMPTY,
  exhaustMap,
  filter,
  from,
  map,
  type Observable,
  scheduled,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { ApiMessages } from '@app/core/api/api-messages';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { GoOnService } from '@app/core/device/go-on.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { parceiroComSenha } from '@app/core/http/parceiro';
import { type ApiError } from '@app/core/models/api';
import { type Cliente, type EditClienteRequest } from '@app/core/models/cliente';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { ClienteWsService } from '@app/core/ws/clients/cliente-ws.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { EscritaUnica } from '@app/state/base/escrita-unica';
import { mapLeitura } from '@app/state/base/map-leitura';
import { injectCarrinhoAntesDoLogin } from '@app/state/cart-checkout/carrinho/carrinho-antes-do-login';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { comMotivo } from '@app/state/catalogue-customer/cliente/com-motivo';
import { isEntrada } from '@app/state/catalogue-customer/cliente/is-entrada';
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
  private readonly goOnService = inject(GoOnService);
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
          mapResponse({
            next: ({ data: token }) => ClienteActions.loginSuccess({ token, login, redirectTo, validarPin }),
            error: (error: ApiError) => ClienteActions.loginFailure({ error }),
          }),
        ),
      ),
    ),
  );

  loginSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.loginSuccess),
        tap(({ token, redirectTo }) => {
          this.clienteTokenService.setToken(token);
          this.entrar(redirectTo);
        }),
        // The first page needs none of this code.
        switchMap(({ login }) =>
          from(import('@app/state/catalogue-customer/cliente/biometria.service')).pipe(
            switchMap(({ BiometriaService }) => this.injector.get(BiometriaService).salvarBiometria(login)),
            catchError(() => EMPTY),
          ),
        ),
      ),
    { dispatch: false },
  );

  validarPinSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.validarPinSuccess),
        tap(({ token, redirectTo }) => {
          this.clienteTokenService.setToken(token);
          this.entrar(redirectTo);
        }),
      ),
    { dispatch: false },
  );

  loginFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.loginFailure),
        filter(({ error }) => error.status !== 0), // the toast is enough
        switchMap(({ error }) => {
          const parceiro = parceiroComSenha(error);
          return parceiro ? this.criarSenha(parceiro) : this.explicarRecusa(error);
        }),
      ),
    { dispatch: false },
  );

  /** Any other has its dialog. */
  loginSemConexao$ = mostrarRecusa(ClienteActions.loginFailure, ({ error }) => error.status !== 0);

  addCliente$ = createEffect(() =>
    defer(() => {
      const cadastro = new EscritaUnica();
      return this.actions$.pipe(
        ofType(ClienteActions.addCliente),
        attachLatestOnce(this.filialFacade.filial$),
        exhaustMap(([{ addClienteRequest }, filial]) => {
          const { captchaToken, email: usuario, password } = addClienteRequest;
          const criar$ = this.clienteApiService
            .addCliente(addClienteRequest, filial.id)
            .pipe(map(({ token }) => token));
          const entrar$ = this.clienteApiService.conferirSenha(filial.id, { captchaToken, usuario, password });
          return this.carrinhoLido$.pipe(
            switchMap(() => cadastro.enviar(criar$, entrar$)),
            mapResponse({
              next: (token) => ClienteActions.addClienteSuccess({ token }),
              error: (error: ApiError) => ClienteActions.addClienteFailure({ error }),
            }),
          );
        }),
      );
    }),
  );

  addClienteFailure$ = mostrarRecusa(ClienteActions.addClienteFailure);

  addClienteSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.addClienteSuccess),
        tap(({ token }) => {
          this.clienteTokenService.setToken(token);
          this.dispositivoService.registrar();
          this.messageService.openSuccessMessage('Dados salvos com sucesso', 2);
        }),
      ),
    { dispatch: false },
  );

  /** Comes after the token is stored: what follows is sent in the new customer's name. */
  getCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.getCliente, ...LOGINS),
      switchMap(({ token, type }) =>
        this.clienteApiService.getInformacoesCliente(token).pipe(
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

  /** Refused, somebody is still logged in, and has to be able to log out: the next page reads the record again. */
  lerDeNovo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.getClienteFailure, ClienteActions.getClienteSuccess),
      switchMap((fim) => ('error' in fim && !isIncerta(fim.error) ? this.proximaPagina() : EMPTY)),
      map(() => this.clienteTokenService.getToken()),
      filter(Boolean),
      map((token) => ClienteActions.getCliente({ token })),
    ),
  );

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
          conferirEscrita(this.gravado(editClienteRequest)),
          mapResponse({
            next: (cliente) => {
              const celular = editClienteRequest.telefone_celular;
              if (!pin_ativo || !celular || mesmoNumero(celular, anterior)) {
                return ClienteActions.editClienteSuccess({ cliente, urlToRedirect });
              }
              this.invalidarNumero(filial.id, celular);
              const destino = encodeURIComponent(urlToRedirect);
              return ClienteActions.editClienteSuccess({
                cliente,
                urlToRedirect: `validar-telefone/minha-conta?redirectTo=${destino}`,
              });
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
        tap(({ urlToRedirect }) => {
          this.messageService.openSuccessMessage('Dados salvos com sucesso', 2);
          // The customer may have left the form meanwhile. A code for the new number is sent unasked only where the app
          // itself leads to that page.
          if (isFormulario(this.router.url)) this.goOnService.goOn(urlToRedirect, { enviarSms: true });
        }),
      ),
    { dispatch: false },
  );

  /**
   * The device forgets the customer at once, however slow the network: nothing waits for the platform's answer. Other
   * effects hear of it first, for what they still have to send in the customer's name.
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

  /** The device's own call comes after the token is gone: with it the server would refuse it. */
  logoutSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.logoutSuccess),
        tap(({ redirectTo }) => {
          void this.router.navigateByUrl(redirectTo || '/');
          this.dispositivoService.remover();
        }),
      ),
    { dispatch: false },
  );

  /** What this tab shows and holds is somebody else's now. */
  outroLogin$ = createEffect(
    () => this.clienteTokenService.changedElsewhere$.pipe(tap(() => this.freshStartService.open('/'))),
    { dispatch: false },
  );

  private gravado({ password: _password, ...dados }: EditClienteRequest): Observable<Cliente> {
    return defer(() => this.clienteApiService.getInformacoesCliente(this.clienteTokenService.getToken(), true)).pipe(
      map(({ data }) => data),
      filter((cliente) =>
        Object.entries(dados).every(([campo, valor]) => mesmoValor(valor, comoNoFormulario(cliente, campo))),
      ),
    );
  }

  /** The login page stays: a refused record leads there. */
  private proximaPagina() {
    return this.router.events.pipe(
      filter((event) => event instanceof NavigationStart && !event.url.startsWith('/login')),
      take(1),
    );
  }

  private entrar(redirectTo: string | undefined): void {
    const { url } = this.router;
    // Whoever has logged in is done there: "Voltar" leads to the page before it.
    if (isEntrada(url)) this.goOnService.goOn(redirectTo || '/');
    // Who has gone elsewhere meanwhile stays there; a former customer's page is built anew.
    else if (!this.router.currentNavigation()) void this.router.navigateByUrl(url);
    this.dispositivoService.registrar();
  }

  private criarSenha(parceiro: string) {
    return this.dialogService
      .perguntar({
        title: 'Criar Senha',
        subTitle: `Prezado(a), você já tem cadastro conosco  pelo nosso parceiro ${escape(parceiro)}. Para prosseguir, redefina sua senha para uso nesta plataforma.`,
        buttonConfirmText: 'Redefinir Senha',
        disabled: false,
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

  /** The new number counts as not validated, whatever this call answers. */
  private invalidarNumero(filialId: number, celular: string): void {
    this.clienteApiService.invalidarUsuarioOTP(filialId, celular).subscribe({ error: () => undefined });
  }
}

/** The form has the masks, which the record keeps apart. */
const comoNoFormulario = (cliente: object, campo: string): unknown => {
  const {
    [campo]: valor,
    [`${campo}_formatado`]: numero,
    [`${campo}_formatada`]: data,
  } = cliente as Record<string, unknown>;
  return numero ?? data ?? valor;
};

const mesmoValor = (um: unknown, outro: unknown) => String(um || '').trim() === String(outro || '').trim();

const isFormulario = (url: string) => /^\/minha-conta\/(dados-|completar-)/.test(url);

const mesmoNumero = (celular: string, cliente: Cliente | null) =>
  celular.replace(/\D/g, '') === (cliente?.telefone_celular ?? '');
