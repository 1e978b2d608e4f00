import { HttpContextToken } from '@angular/common/http';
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

/** The app asks this for itself: the customer hears of a failure only if whoever asked says so. */
export const SEM_AVISO = new HttpContextToken(() => false);

/** Sent as a change, but it changes nothing: nobody waits longer for its answer than for a reading's. */
export const PERGUNTA = new HttpContextToken(() => false);

/** A change that others or the customer wait behind, and that does no harm twice: it is given up sooner. */
export const SEM_DEMORA = new HttpContextToken(() => false);

/** Without an answer the same is asked for so many times more, and only then told of. For what does no harm twice. */
export const MAIS_VEZES = new HttpContextToken(() => 0);
