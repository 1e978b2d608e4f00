import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/**
 * The actions that log a customer in, maybe while another customer is still logged in. Store the new token before you
 * dispatch one of them, because effects immediately send requests with the stored token.
 */
export const LOGINS = [
  ClienteActions.loginSuccess,
  ClienteActions.validarPinSuccess,
  ClienteActions.addClienteSuccess,
] as const;
