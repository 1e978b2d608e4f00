/*
 * Keeps the customer's record, token and SMS code information, along with the progress of the last
 * request. Requests set the status to loading, and their outcome sets it to success or error.
 * `aguardaCliente` is kept apart from that status, because a login succeeds before the customer's
 * record is read, and `ClienteFacade` must hold back its answer about the login in between.
 */
import { createReducer, on } from '@ngrx/store';
import { type ApiErrorBody } from '@app/core/models/api';
import { type Cliente } from '@app/core/models/cliente';
import { type ConsultaSms } from '@app/core/models/consulta-sms';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

export const clienteFeatureKey = 'cliente';

interface ClienteData {
  cliente: Cliente | null;
  token: string | null;
  /**
   * Null until the store has sent this information; `solicitacaoSMSEfetuada$` in the facade emits
   * nothing until then.
   */
  solicitacaoPin: ConsultaSms | null;
}

export interface ClienteState extends BaseState<ClienteData, ApiErrorBody | string | null> {
  /**
   * True while the customer's record is being read, and false afterwards. Null before the record is requested: either
   * no customer is logged in, or the app has only just started. `ClienteFacade` tells these two cases apart by the
   * token on the device.
   */
  aguardaCliente: boolean | null;
}

/**
 * Also the state after a logout. The effect deletes the token on the device before
 * `logoutSuccess`, so a null `aguardaCliente` then means that nobody is logged in.
 */
export const initialClienteState: ClienteState = {
  data: { cliente: null, token: null, solicitacaoPin: null },
  status: RequestStatus.PENDING,
  error: null,
  aguardaCliente: null,
};

/**
 * Merges the given fields into the data and marks the request as successful. Fields left out keep
 * their value: passing only `solicitacaoPin` keeps `cliente` and `token`.
 */
const comDados = (state: ClienteState, data: Partial<ClienteData>): ClienteState => ({
  ...state,
  data: { ...state.data, ...data },
  status: RequestStatus.SUCCESS,
  error: null,
});

/** Formats 11 digits as "(11) 98765-4321". Returns a shorter number unchanged. */
const formatarCelular = (digitos: string) => digitos.replace(/^(\d{2})(\d{5})(\d{4}).*$/, '($1) $2-$3');

/**
 * `getCliente` and `addClienteSuccess` leave the status alone, so a sign-up stays loading until
 * the record is read or the reading fails. The token and `aguardaCliente: true` are set in one
 * step; otherwise the facade could report on a login whose record is still on its way. A failure
 * keeps the data already there. A new SMS request for a login first drops the former
 * `solicitacaoPin`, so that an old answer isn't taken for the new one.
 */
export const clienteReducer = createReducer(
  initialClienteState,
  on(
    ClienteActions.login,
    ClienteActions.addCliente,
    ClienteActions.editCliente,
    ClienteActions.logout,
    ClienteActions.solicitarEnvioSMS,
    ClienteActions.validarOTP,
    ClienteActions.validarPin,
    (state): ClienteState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(ClienteActions.solicitaEnvioSMSLogin, (state): ClienteState => ({
    ...state,
    data: { ...state.data, solicitacaoPin: null },
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ClienteActions.getCliente, ClienteActions.addClienteSuccess, (state, { token }): ClienteState => ({
    ...state,
    data: { ...state.data, token },
    aguardaCliente: true,
  })),
  on(ClienteActions.loginSuccess, ClienteActions.validarPinSuccess, (state, { token }) =>
    comDados({ ...state, aguardaCliente: true }, { token, solicitacaoPin: null }),
  ),
  on(ClienteActions.getClienteSuccess, (state, { cliente, token }) =>
    comDados({ ...state, aguardaCliente: false }, { cliente, token }),
  ),
  // The mobile number may have changed, so forget whether it was validated.
  on(ClienteActions.editClienteSuccess, (state, { cliente }) => comDados(state, { cliente, solicitacaoPin: null })),
  on(
    ClienteActions.consultaSolicitacaoSMSSuccess,
    ClienteActions.solicitaEnvioSMSLoginSuccess,
    (state, { consultaSMS }) => comDados(state, { solicitacaoPin: consultaSMS }),
  ),
  on(ClienteActions.validarOTPSuccess, (state, { telefoneCelular }) =>
    comDados(state, {
      cliente: state.data.cliente && {
        ...state.data.cliente,
        telefone_celular: telefoneCelular,
        telefone_celular_formatado: formatarCelular(telefoneCelular),
      },
    }),
  ),
  on(ClienteActions.getClienteFailure, (state, { error }): ClienteState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: error.error,
    aguardaCliente: false,
  })),
  on(
    ClienteActions.loginFailure,
    ClienteActions.addClienteFailure,
    ClienteActions.editClienteFailure,
    ClienteActions.solicitarEnvioSMSFailure,
    ClienteActions.consultaSolicitacaoSMSFailure,
    ClienteActions.validarOTPFailure,
    ClienteActions.solicitaEnvioSMSLoginFailure,
    ClienteActions.validarPinFailure,
    (state, { error }): ClienteState => ({ ...state, status: RequestStatus.ERROR, error: error.error }),
  ),
  on(ClienteActions.logoutSuccess, () => initialClienteState),
);
