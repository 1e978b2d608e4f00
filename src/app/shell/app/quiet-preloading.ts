import { Injectable } from '@angular/core';
import { type PreloadingStrategy, type Route } from '@angular/router';
import { catchError, EMPTY, first, type Observable, switchMap, timer } from 'rxjs';

const SECONDS_AT_MOST = 12;

/** Fetches the pages that must be at hand once the first one is there. What fails is told to whoever opens it. */
@Injectable({ providedIn: 'root' })
export class QuietPreloading implements PreloadingStrategy {
  preload(route: Route, load: () => Observable<unknown>): Observable<unknown> {
    return route.data?.['preload']
      ? timer(2000, 1000).pipe(
          first((seconds) => seconds > SECONDS_AT_MOST || !isWaitingForPictures()),
          switchMap(load),
          catchError(() => EMPTY),
        )
      : EMPTY;
  }
}

/** On a weak network they would share it with code that nobody needs yet. */
const isWaitingForPictures = (): boolean =>
  [...document.images].some((picture) => {
    const { left, top } = picture.getBoundingClientRect();
    return !picture.complete && picture.checkVisibility() && left < innerWidth && top < innerHeight;
  });
