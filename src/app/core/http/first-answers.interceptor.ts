import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { catchError, from, map } from 'rxjs';

/** An answer that was asked for while the app's code was on its way. */
export interface FirstAnswer {
  answer: Promise<unknown>;
  /** Whose it is. Nobody's, where it belongs to the store itself. */
  authorization?: string;
  askedAt: number;
}

declare global {
  /** What `first-requests.ts` has asked for, by address. */
  var firstAnswers: Map<string, FirstAnswer> | undefined;
}

/** Prices and showcases of a start that took longer, or of an app that was left on another page, are asked for anew. */
const FRESH_FOR = 60_000;

/** Each answer serves once, and only whom it was given to; a failed one is asked for anew. */
export const firstAnswersInterceptor: HttpInterceptorFn = (request, next) => {
  const first = globalThis.firstAnswers?.get(request.urlWithParams);
  if (!first) return next(request);
  globalThis.firstAnswers?.delete(request.urlWithParams);
  const isOthers = first.authorization && first.authorization !== request.headers.get('Authorization');
  if (isOthers || Date.now() - first.askedAt > FRESH_FOR) return next(request);
  return from(first.answer).pipe(
    map((body) => new HttpResponse({ body, url: request.url })),
    catchError(() => next(request)),
  );
};
