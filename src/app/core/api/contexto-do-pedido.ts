import { HttpContextToken } from '@angular/common/http';

/** The app asks this for itself: the customer hears of a failure only if whoever asked says so. */
export const SEM_AVISO = new HttpContextToken(() => false);

/** Sent as a change, but it changes nothing: nobody waits longer for its answer than for a reading's. */
export const PERGUNTA = new HttpContextToken(() => false);

/** A change that others or the customer wait behind, and that does no harm twice: it is given up sooner. */
export const SEM_DEMORA = new HttpContextToken(() => false);

/** Without an answer the same is asked for so many times more, and only then told of. For what does no harm twice. */
export const MAIS_VEZES = new HttpContextToken(() => 0);

/** A reply to such a request may be a refusal though its status is 200: `success` false, or an `error`. */
export const MAY_REFUSE_WITH_200 = new HttpContextToken(() => false);

/** Leaves out who is logged in. */
export const COMO_VISITANTE = new HttpContextToken(() => false);
