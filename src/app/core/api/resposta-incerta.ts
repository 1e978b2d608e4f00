import { type ApiError } from '@app/core/models/api';

/**
 * True if the failure is no clear refusal: no answer, a server error, or too many requests (429). A reading can be
 * retried. A change may have been carried out: read the data again to find out.
 */
export const isIncerta = ({ status }: Pick<ApiError, 'status'>): boolean =>
  status === 0 || status === 429 || status >= 500;
