import { type HttpRequest } from '@angular/common/http';

/** Whether a request sends a password. A 401 then says that the password is wrong, not that the login has ended. */
export const levaSenha = ({ body }: HttpRequest<unknown>): boolean =>
  typeof body === 'object' && body !== null && 'password' in body;
