import { type HttpRequest } from '@angular/common/http';

/** True if the request sends a password. A 401 may then mean a wrong password instead of an expired login. */
export const levaSenha = ({ body }: HttpRequest<unknown>): boolean =>
  typeof body === 'object' && body !== null && 'password' in body;
