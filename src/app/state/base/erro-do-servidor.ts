import { type ApiError } from '@app/core/models/api';

/** The `error` of a failure's body; where no body came, the failure itself. */
export const erroDoServidor = (error: ApiError): string | ApiError | null =>
  error.error ? (error.error.error ?? null) : error;
