import { type ApiError } from '@app/core/models/api';

/**
 * True if the server hasn't clearly refused the request: there was no answer, a server error, or too many requests
 * (429). If the request was to change data, the server may have done so: read the data again to find out.
 */
export const isIncerta = ({ status }: Pick<ApiError, 'status'>): boolean =>
  status === 0 || status === 429 || status >= 500;
