import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { distinctUntilChanged, filter, first, map, type Observable, switchMap, take } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import {
  type AlterarSenhaRequest,
  type ClienteCadastro,
  type EditClienteRequest,
  type PreCadastro,
  type RecuperarSenhaRequest,
  type RedefinirSenhaRequest,
} from '@app/core/models/cliente';
import { type CredenciaisLogin } from '@app/core/models/credenciais-login';
import { RedefinirSenhaWsService } from '@app/core/ws/clients/redefinir-senha-ws.service';
import { conhecer } from '@app/state/base/conhecer';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { clienteSelectors } from '@app/state/catalogue-customer/cliente/cliente.selectors';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';

/** Methods that return a stream send a request, and leave the state unchanged. */
@Injectable({ providedIn: 'root' })
export class ClienteFacade {
  private readonly store = inject(Store);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly redefinirSenhaWsService = inject(RedefinirSenhaWsService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly filial$ = this.store.select(filialSelectors.getData).pipe(filter((filial) => filial !== null));

  readonly loading$ = this.store.select(clienteSelectors.isLoading);
  readonly cliente$ = this.store.select(clienteSelectors.getCliente);
  private readonly login$ = this.store
    .select(clienteSelectors.getLogin)
    .pipe(
      filter(
        ({ temCliente, aguardaCliente }) => temCliente || !(aguardaCliente ?? this.clienteTokenService.getToken()),
      ),
    );
  /**
   * True if a customer is logged in, even if the customer's record couldn't be read. Emits nothing while the record is
   * being read.
   */
  readonly isLogged$ = this.login$.pipe(
    map(({ temCliente }) => temCliente || Boolean(this.clienteTokenService.getToken())),
    distinctUntilChanged(),
  );
  readonly cadastroNaoLido$ = this.login$.pipe(
    map(({ temCliente }) => !temCliente && Boolean(this.clienteTokenService.getToken())),
    distinctUntilChanged(),
  );
  /** Emits the customer's record once it has been read. Fails if it can't be read. */
  readonly clienteConhecido$ = conhecer(
    this.cliente$.pipe(map(Boolean)),
    () => this.init(),
    inject(Actions).pipe(ofType(ClienteActions.getClienteFailure)),
  ).pipe(
    switchMap(() => this.cliente$),
    filter((cliente) => cliente !== null),
    take(1),
  );
  /**
   * Whether the customer's mobile number is validated, and when the last SMS code expires. Emits nothing until the
   * store has sent this information.
   */
  readonly solicitacaoSMSEfetuada$ = this.store
    .select(clienteSelectors.getSolicitacaoPin)
    .pipe(filter((solicitacao) => solicitacao !== null));
  /** True if the customer's mobile number is validated; false until the store has sent this information. */
  readonly telefoneValidado$ = this.store
    .select(clienteSelectors.getSolicitacaoPin)
    .pipe(map((solicitacao) => Boolean(solicitacao?.telefone_celular_validado)));
  readonly validarOTPSuccess$ = inject(Actions).pipe(ofType(ClienteActions.validarOTPSuccess));
  readonly codigoEnviado$ = inject(Actions).pipe(
    ofType(ClienteActions.solicitarEnvioSMSSuccess, ClienteActions.solicitaEnvioSMSLoginSuccess),
  );
  /** Emits after each login and each sign-up, before the customer's record is read. */
  readonly entrou$ = inject(Actions).pipe(ofType(...LOGINS));
  /** Emits when a sign-up has created the account, before the customer's record is read. */
  readonly addClienteSuccess$ = inject(Actions).pipe(ofType(ClienteActions.addClienteSuccess));

  /** Reads the record of the customer whose login is stored on the device. */
  init(): void {
    const token = this.clienteTokenService.getToken();
    if (token) this.getCliente(token);
  }

  login(login: CredenciaisLogin, redirectTo?: string, validarPin = false): void {
    this.store.dispatch(ClienteActions.login({ login, redirectTo, validarPin }));
  }

  getCliente(token: string): void {
    this.store.dispatch(ClienteActions.getCliente({ token }));
  }

  logout(redirectTo?: string): void {
    this.store.dispatch(ClienteActions.logout({ redirectTo }));
  }

  addCliente(addClienteRequest: ClienteCadastro): void {
    this.store.dispatch(ClienteActions.addCliente({ addClienteRequest }));
  }

  editCliente(editClienteRequest: EditClienteRequest, urlToRedirect = 'minha-conta'): void {
    this.store.dispatch(ClienteActions.editCliente({ editClienteRequest, urlToRedirect }));
  }

  validarCliente(cadastro: PreCadastro) {
    return this.withFilial((filialId) => this.clienteApiService.validarCliente(cadastro, filialId));
  }

  /**
   * Checks a password by sending a login request. The token in the answer isn't stored, so the login stays the same.
   */
  validarSenha(filialId: number, credenciais: CredenciaisLogin) {
    return this.clienteApiService.login(filialId, credenciais);
  }

  alterarSenha(request: AlterarSenhaRequest) {
    return this.clienteApiService.alterarSenha(request);
  }

  /** Checks a password, but shows no message if the check fails. */
  conferirSenha(filialId: number, credenciais: CredenciaisLogin) {
    return this.clienteApiService.conferirSenha(filialId, credenciais);
  }

  recuperarSenha(request: RecuperarSenhaRequest) {
    return this.withFilial((filialId) => this.clienteApiService.recuperarSenha(filialId, request));
  }

  verificaChaveAcesso(chave: string) {
    return this.redefinirSenhaWsService.verificaChaveAcesso(chave);
  }

  redefinirSenha(request: RedefinirSenhaRequest, chave: string) {
    return this.redefinirSenhaWsService.redefinirSenha(request, chave);
  }

  solicitarExclusao(observacao: string | null) {
    return this.withFilial((filialId) => this.clienteApiService.solicitarExclusao(filialId, observacao));
  }

  cadastroIncompleto() {
    return this.clienteApiService.cadastroIncompleto();
  }

  solicitarEnvioSMS(numeroCelular: string, edicaoNumero = false): void {
    this.store.dispatch(ClienteActions.solicitarEnvioSMS({ numeroCelular, edicaoNumero }));
  }

  /** Checks an SMS code. If the code is right, a dialog shows `msg`, which has the form "title!subtitle". */
  validarOTP(code: string, msg?: string, redirectTo?: string): void {
    this.store.dispatch(ClienteActions.validarOTP({ code, msg, redirectTo }));
  }

  solicitaEnvioSMSLogin(numeroCelular: string, cpf: string): void {
    this.store.dispatch(ClienteActions.solicitaEnvioSMSLogin({ numeroCelular, cpf }));
  }

  validarPin(numeroCelular: string, cpf: string, codigo: string): void {
    this.store.dispatch(ClienteActions.validarPin({ numeroCelular, cpf, codigo }));
  }

  invalidarNumeroCelular(numeroCelular: string) {
    return this.withFilial((filialId) => this.clienteApiService.invalidarUsuarioOTP(filialId, numeroCelular));
  }

  private withFilial<Reply>(call: (filialId: number) => Observable<Reply>): Observable<Reply> {
    return this.filial$.pipe(
      first(),
      switchMap(({ id }) => call(id)),
    );
  }
}
