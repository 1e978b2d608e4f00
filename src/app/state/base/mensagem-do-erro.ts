import { type ApiError } from '@app/core/models/api';

/** What a refusal's `error` record says, else what the transport says of the failed call. */
export const mensagemDoErro = (error: ApiError): string | null => error.error?.error?.message ?? error.message ?? null;
