import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ActivatedRoute, NavigationEnd, PRIMARY_OUTLET, Router } from '@angular/router';
import { BehaviorSubject, distinctUntilChanged, EMPTY, filter, map, switchMap } from 'rxjs';

/** Whether the current page has the phone's bottom navigation, as its route's `data` says. */
@Injectable({ providedIn: 'root' })
export class LayoutStore {
  private readonly router = inject(Router);

  /** A plain subject, because the NgRx package for component stores would make the first download larger. */
  private readonly bottomNavigationIsVisible$ = new BehaviorSubject(false);

  readonly isVisible$ = this.bottomNavigationIsVisible$.pipe(distinctUntilChanged());

  constructor() {
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        map(() => this.deepestRoute()),
        switchMap((route) => (route.outlet === PRIMARY_OUTLET ? route.data : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe((data) => this.bottomNavigationIsVisible$.next(Boolean(data['bottomNavigationIsVisible'])));
  }

  private deepestRoute(): ActivatedRoute {
    let route = this.router.routerState.root;
    while (route.firstChild) route = route.firstChild;
    return route;
  }
}
