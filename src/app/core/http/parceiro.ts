import { type ApiError } from '@app/core/models/api';

/**
 * Returns the name of the partner through whom the customer signed up. The store sends this name if it refuses a login
 * because the customer has no password in this shop yet.
 */
export const parceiroComSenha = (recusa: ApiError): string | undefined => recusa.error?.error?.marketplace;
