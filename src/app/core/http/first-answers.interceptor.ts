import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { catchError, from, map } from 'rxjs';

/** An answer to a request that `first-requests.ts` has sent while the app's code was still loading. */
export interface FirstAnswer {
  answer: Promise<unknown>;
  /** The `Authorization` header of the request; absent if the answer is the same for every customer. */
  authorization?: string;
  askedAt: number;
}

declare global {
  /** The answers by the URL of their request. */
  var firstAnswers: Map<string, FirstAnswer> | undefined;
}

/**
 * In ms. Older answers are ignored, because their prices may be out of date. An answer gets old if the app starts
 * slowly, or if the customer opens the page that needs it only later.
 */
const FRESH_FOR = 60_000;

/**
 * Answers a request with the store's answer to `first-requests.ts`, but only once, and only for the same login. If that
 * answer is missing or a failure, sends the request.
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
