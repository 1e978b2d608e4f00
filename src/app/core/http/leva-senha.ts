import { type HttpRequest } from '@angular/common/http';

/** A status 401 may mean that password then, and not the login. */
export const levaSenha = ({ body }: HttpRequest<unknown>): boolean =>
  typeof body === 'object' && body !== null && 'password' in body;
