import { Injectable } from '@angular/core';
import { type PreloadingStrategy, type Route } from '@angular/router';
import { catchError, EMPTY, type Observable, switchMap, timer } from 'rxjs';

/** The first page's pictures need the network until then. */
const PAUSE = 8000;

/** Fetches the code of the routes with `preload` in the background. After a failure the router fetches it with the page. */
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
