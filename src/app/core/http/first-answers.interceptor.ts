import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { catchError, from, map } from 'rxjs';

declare global {
  /** What `first-requests.ts` has asked for, by address. */
  var firstAnswers: Map<string, Promise<unknown>> | undefined;
}

/** The start's first questions were asked while this code was on its way. Each answer serves once; a failed one is asked for anew. */
export const firstAnswersInterceptor: HttpInterceptorFn = (request, next) => {
  const answer = globalThis.firstAnswers?.get(request.url);
  if (!answer) return next(request);
  globalThis.firstAnswers?.delete(request.url);
  return from(answer).pipe(
    map((body) => new HttpResponse({ body, url: request.url })),
    catchError(() => next(request)),
  );
};
