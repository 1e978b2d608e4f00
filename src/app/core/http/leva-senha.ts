import { type HttpRequest } from '@angular/common/http';

/**
 * True if the request sends a password. Status 401 may then mean that the password is wrong, not that the login has
 * expired.
 */
export const levaSenha = ({ body }: HttpRequest<unknown>): boolean =>
  typeof body === 'object' && body !== null && 'password' in body;
