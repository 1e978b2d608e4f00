import { type ApiError } from '@app/core/models/api';

/**
 * No answer, or that of a store in trouble. A change may have been carried out all the same: whoever asked for it reads
 * what is there now, and takes that for the answer.
 */
export const isIncerta = ({ status }: Pick<ApiError, 'status'>): boolean => status === 0 || status >= 500;

/** The same request may well be answered in a moment. */
export const isPassageira = (error: Pick<ApiError, 'status'>): boolean => isIncerta(error) || error.status === 429;

/** The store hasn't judged: no answer to the question, or the login has ended meanwhile. */
export const isSemParecer = (error: Pick<ApiError, 'status'>): boolean => isPassageira(error) || error.status === 401;
