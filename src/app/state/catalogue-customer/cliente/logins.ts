import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/** After any of these actions another customer may be using the app. */
export const LOGINS = [
  ClienteActions.loginSuccess,
  ClienteActions.validarPinSuccess,
  ClienteActions.addClienteSuccess,
] as const;
