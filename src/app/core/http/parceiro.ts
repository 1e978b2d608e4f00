import { type ApiError } from '@app/core/models/api';

/** The partner through whom the customer signed up. The login is refused until the customer has a password in this shop. */
export const parceiroComSenha = (recusa: ApiError): string | undefined => recusa.error?.error?.marketplace;
