import { type ApiError } from '@app/core/models/api';

/**
 * No answer, or none that tells anything: the store is in trouble, or asks to be left alone for a moment (429). A reading
 * may come at the next try. A change may have been carried out: read what is there now, and take that for the answer.
 */
export const isIncerta = ({ status }: Pick<ApiError, 'status'>): boolean =>
  status === 0 || status === 429 || status >= 500;
