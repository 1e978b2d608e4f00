/*
 * Defines the actions that connect the customer's pages, effects and reducer. `ClienteFacade`
 * dispatches a request such as `login`; an effect calls the API and answers with the matching
 * success or failure action, and the reducer turns each step into state. Some successes start the
 * next step: `loginSuccess`, `validarPinSuccess` and `addClienteSuccess` carry a new token, and
 * the customer's record still has to be read before `getClienteSuccess` completes the login.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Cliente, type ClienteCadastro, type EditClienteRequest } from '@app/core/models/cliente';
import { type ConsultaSms } from '@app/core/models/consulta-sms';
import { type CredenciaisLogin } from '@app/core/models/credenciais-login';

/**
 * NgRx matches actions by their type string, so no two entries may share one. The API's answer to
 * `getCliente` holds only the record, so `getClienteSuccess` takes its `token` from the action
 * that caused the reading; its `validarPin` is false only after a sign-up. `logout` leaves the
 * customer's data in the state, and `logoutSuccess` clears it. There is no failure action for a
 * logout, because the effect ignores a failed request and goes on. `redirectTo` also accepts an
 * explicit undefined, so that the facade can pass on its optional argument as it is. Failures
 * carry the whole `ApiError`, of which the reducer keeps the body.
 */
export const ClienteActions = {
  login: createAction(
    '[Login Page] Login',
    props<{ login: CredenciaisLogin; redirectTo?: string | undefined; validarPin: boolean }>(),
  ),
  /** Contains the user name and password, because the customer may store them for a login by fingerprint or face. */
  loginSuccess: createAction(
    '[Cliente/API] Login Success',
    props<{ token: string; login: CredenciaisLogin; redirectTo?: string | undefined; validarPin: boolean }>(),
  ),
  loginFailure: createAction('[Cliente/API] Login Failure', props<{ error: ApiError }>()),

  getCliente: createAction('[Cliente/API] Get Cliente Data', props<{ token: string }>()),
  getClienteSuccess: createAction(
    '[Cliente/API] Get Cliente Success',
    props<{ cliente: Cliente; token: string; requestConsultaSms: boolean; validarPin: boolean }>(),
  ),
  getClienteFailure: createAction('[Cliente/API] Get Cliente Failure', props<{ error: ApiError }>()),

  addCliente: createAction('[Cadastro/Page] Cadastrar cliente', props<{ addClienteRequest: ClienteCadastro }>()),
  addClienteSuccess: createAction('[Cliente/API] Add Cliente Success', props<{ token: string }>()),
  addClienteFailure: createAction('[Cliente/API] Add Cliente Failure', props<{ error: ApiError }>()),

  editCliente: createAction(
    '[Meus Dados Page] Meus Dados',
    props<{ editClienteRequest: EditClienteRequest; urlToRedirect: string }>(),
  ),
  /** `validarCelular` is true if the mobile number is new, and has to be validated by an SMS code. */
  editClienteSuccess: createAction(
    '[Cliente/API] Edit Dados Success',
    props<{ cliente: Cliente; urlToRedirect: string; validarCelular: boolean }>(),
  ),
  editClienteFailure: createAction('[Cliente/API] Edit Dados Failure', props<{ error: ApiError }>()),

  logout: createAction('[Auth/Service] Logout', props<{ redirectTo?: string | undefined }>()),
  logoutSuccess: createAction('[Cliente/WS] Logout Success', props<{ redirectTo?: string | undefined }>()),

  /**
   * Requests an SMS code for a mobile number. With `edicaoNumero`, `/validar-telefone` opens afterwards, unless the
   * mobile number is validated already.
   */
  solicitarEnvioSMS: createAction(
    '[Cliente/API] Solicita envio de SMS',
    props<{ numeroCelular: string; edicaoNumero: boolean }>(),
  ),
  solicitarEnvioSMSSuccess: createAction(
    '[Cliente/API] Solicitação envio de SMS Sucess',
    props<{ edicaoNumero: boolean }>(),
  ),
  solicitarEnvioSMSFailure: createAction(
    '[Cliente/API] Solicitação do envio de SMS Failure',
    props<{ error: ApiError }>(),
  ),

  consultaSolicitacaoSMSSuccess: createAction(
    '[Cliente/API] Get Consulta Solicitação SMS Sucess',
    props<{ consultaSMS: ConsultaSms; edicaoNumero?: boolean }>(),
  ),
  consultaSolicitacaoSMSFailure: createAction(
    '[Cliente/API] Get Consulta Solicitação SMS Failure',
    props<{ error: ApiError }>(),
  ),

  validarOTP: createAction(
    '[Cliente/API] Valida codigo OTP',
    props<{ code: string; msg?: string | undefined; redirectTo?: string | undefined }>(),
  ),
  validarOTPSuccess: createAction(
    '[Cliente/API] Valida codigo OTP Success',
    props<{ telefoneCelular: string; msg?: string | undefined; redirectTo?: string | undefined }>(),
  ),
  validarOTPFailure: createAction('[Cliente/API] Valida codigo OTP Failure', props<{ error: ApiError }>()),

  solicitaEnvioSMSLogin: createAction(
    '[Cliente/API] Solicita envio de SMS para Login',
    props<{ numeroCelular: string; cpf: string }>(),
  ),
  solicitaEnvioSMSLoginSuccess: createAction(
    '[Cliente/API] Solicitação envio de SMS Login Sucess',
    props<{ consultaSMS: ConsultaSms }>(),
  ),
  solicitaEnvioSMSLoginFailure: createAction(
    '[Cliente/API] Solicitação do envio de SMS Login Failure',
    props<{ error: ApiError }>(),
  ),

  validarPin: createAction(
    '[Cliente/API] Valida Pin Login',
    props<{ numeroCelular: string; cpf: string; codigo: string }>(),
  ),
  validarPinSuccess: createAction(
    '[Cliente/API] Valida Pin Login Sucess',
    props<{ token: string; redirectTo: string }>(),
  ),
  validarPinFailure: createAction('[Cliente/API] Valida Pin Login Failure', props<{ error: ApiError }>()),
};
