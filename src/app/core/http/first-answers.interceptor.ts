import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { catchError, from, map } from 'rxjs';

/** An answer that `first-requests.ts` asked for while the app's code was loading. */
export interface FirstAnswer {
  answer: Promise<unknown>;
  /** The login that the answer depends on; absent if it is the same for every customer. */
  authorization?: string;
  askedAt: number;
}

declare global {
  /** By address. */
  var firstAnswers: Map<string, FirstAnswer> | undefined;
}

/** Milliseconds. Older answers may hold old prices: the customer was on another page first, or the start took long. */
const FRESH_FOR = 60_000;

/** Takes an early answer over, once, if it was asked with the same login. Otherwise, or if it failed, asks the store. */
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
