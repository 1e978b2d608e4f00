import { HttpErrorResponse, type HttpInterceptorFn } from '@angular/common/http';
import { throwError, timeout } from 'rxjs';

const SILENCE = 20_000;

/** A reading that nothing comes of any more has failed: it can be asked for again. Slow answers go on as long as they come. */
export const silenceInterceptor: HttpInterceptorFn = (request, next) => {
  if (request.method !== 'GET') return next(request);
  const lost = () => throwError(() => new HttpErrorResponse({ status: 0, url: request.urlWithParams }));
  return next(request.clone({ reportDownloadProgress: true })).pipe(timeout({ each: SILENCE, with: lost }));
};
