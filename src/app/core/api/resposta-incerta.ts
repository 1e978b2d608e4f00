import { HttpContextToken } from '@angular/common/http';
import { type ApiError } from '@app/core/models/api';

/**
 * No answer, or that of a store in trouble. A change may have been carried out all the same: whoever asked for it reads
 * what is there now, and takes that for the answer.
 */
export const isIncerta = ({ status }: Pick<ApiError, 'status'>): boolean => status === 0 || status >= 500;

/** Whoever sends such a request does so: the customer is told only if that finds nothing done. */
export const SERA_CONFERIDA = new HttpContextToken(() => false);

/** A reading that the app makes for itself: what it is refused isn't shown. */
export const SEM_AVISO = new HttpContextToken(() => false);
