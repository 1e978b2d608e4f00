import { type HttpEvent, type HttpInterceptorFn } from '@angular/common/http';
import { ReplaySubject } from 'rxjs';
import { giveUpInSilence, SILENCE_OF_A_WRITE } from '@app/core/http/lost-answer.interceptor';

/** A write that was sent is carried out, though nobody waits for its answer any more. */
export const writesGoOn: HttpInterceptorFn = (request, next) => {
  if (request.method === 'GET') return next(request);
  const answer = new ReplaySubject<HttpEvent<unknown>>();
  next(request).subscribe(answer);
  return answer.pipe(giveUpInSilence(request.urlWithParams, SILENCE_OF_A_WRITE));
};
