import { type ApiError } from '@app/core/models/api';

/**
 * True without a clear refusal: no answer, a server error, or too many requests (429). Retry a reading. A change
 * may have been carried out: read the present data to find out.
 */
export const isIncerta = ({ status }: Pick<ApiError, 'status'>): boolean =>
  status === 0 || status === 429 || status >= 500;
