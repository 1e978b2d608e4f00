/*
 * Gives a failed login its error code; failures of other operations get none.
 */
import { type ErrorCodeMapper } from '@app/core/api/api.service';
import { type ApiError } from '@app/core/models/api';

export class ClienteApiMessages implements ErrorCodeMapper {
  getErrorCode(error: ApiError, operacao: string): string | undefined {
    if (operacao !== 'login') return undefined;
    // Checked before the status, so a 401 with this text gives `AUTH_FAIL`.
    if (error.error?.error === 'Autorização negada. Credenciais inválidas.') return 'AUTH_FAIL';
    return error.status === 401 ? 'NO_INITIAL_JWT' : undefined;
  }
}
