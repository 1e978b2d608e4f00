import { Injectable } from '@angular/core';
import { type PreloadingStrategy, type Route } from '@angular/router';
import { catchError, EMPTY, type Observable, switchMap, timer } from 'rxjs';

/** In ms. The preloading waits this long, so that it doesn't slow down the first page's pictures. */
const PAUSE = 8000;

/** Loads the code of the routes with `preload` in the background. */
@Injectable({ providedIn: 'root' })
export class QuietPreloading implements PreloadingStrategy {
  preload(route: Route, load: () => Observable<unknown>): Observable<unknown> {
    if (!route.data?.['preload']) return EMPTY;
    return timer(PAUSE).pipe(
      switchMap(load),
      catchError(() => EMPTY),
    );
  }
}
