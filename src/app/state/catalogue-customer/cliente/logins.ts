import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/** Each of these actions logs a customer in, maybe another customer than before. */
export const LOGINS = [
  ClienteActions.loginSuccess,
  ClienteActions.validarPinSuccess,
  ClienteActions.addClienteSuccess,
] as const;
