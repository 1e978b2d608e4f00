import { type ApiError } from '@app/core/models/api';

/**
 * The name of the partner through whom the customer signed up. The store refuses the login until the customer has set a
 * password in this shop. Undefined if the request was refused for another reason.
 */
export const parceiroComSenha = (recusa: ApiError): string | undefined => recusa.error?.error?.marketplace;
