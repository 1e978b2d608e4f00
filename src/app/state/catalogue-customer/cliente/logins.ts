import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/**
 * The actions that log a customer in. Store the token before you dispatch one of them, because effects then send
 * requests with the stored token. Another customer may have been logged in before.
 */
export const LOGINS = [
  ClienteActions.loginSuccess,
  ClienteActions.validarPinSuccess,
  ClienteActions.addClienteSuccess,
] as const;
