import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/** The actions that log a customer in. Another customer may still have been logged in until then. */
export const LOGINS = [
  ClienteActions.loginSuccess,
  ClienteActions.validarPinSuccess,
  ClienteActions.addClienteSuccess,
] as const;
