import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { catchError, from, map } from 'rxjs';

/** An answer to a request that `first-requests.ts` has sent while the app's code was still loading. */
export interface FirstAnswer {
  answer: Promise<unknown>;
  /** The `Authorization` header of the request; absent if every customer gets the same answer. */
  authorization?: string;
  askedAt: number;
}

declare global {
  /** The answers to the requests of `first-requests.ts`, by the URL of the request. */
  var firstAnswers: Map<string, FirstAnswer> | undefined;
}

/** In ms: the greatest age of an answer that may be used. The prices in older answers may be out of date. */
const FRESH_FOR = 60_000;

/**
 * Answers a request with what `first-requests.ts` has already loaded for this URL and login. Each answer is used only
 * once: later requests go to the store.
 */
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
