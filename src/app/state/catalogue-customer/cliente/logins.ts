import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/** Every way in: from here on another customer may be using the app. */
export const LOGINS = [
  ClienteActions.loginSuccess,
  ClienteActions.validarPinSuccess,
  ClienteActions.addClienteSuccess,
] as const;
