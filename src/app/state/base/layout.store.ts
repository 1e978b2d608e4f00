import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ActivatedRoute, type Data, NavigationEnd, PRIMARY_OUTLET, Router } from '@angular/router';
import { BehaviorSubject, distinctUntilChanged, EMPTY, filter, map, switchMap } from 'rxjs';

interface LayoutState {
  bottomNavigationIsVisible: boolean;
  headerDesktopIsVisible: boolean;
  footerDesktopIsVisible: boolean;
}

/**
 * Which bars frame the current page. Each route's data says so: a bar that the data doesn't name is hidden. The frame
 * draws only the phone's at the bottom; a wide page has its header inside.
 */
@Injectable({ providedIn: 'root' })
export class LayoutStore {
  private readonly router = inject(Router);

  /** A plain subject: nothing else in the first download needs `ComponentStore`. */
  private readonly state$ = new BehaviorSubject<LayoutState>({
    bottomNavigationIsVisible: false,
    headerDesktopIsVisible: true,
    footerDesktopIsVisible: true,
  });

  readonly isVisible$ = this.select('bottomNavigationIsVisible');
  readonly headerDesktopIsVisible$ = this.select('headerDesktopIsVisible');
  readonly footerDesktopIsVisible$ = this.select('footerDesktopIsVisible');

  constructor() {
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        map(() => this.deepestRoute()),
        switchMap((route) => (route.outlet === PRIMARY_OUTLET ? route.data : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe((data) => this.state$.next(this.barsOf(data)));
  }

  /** Holds until the next completed navigation. */
  setHeaderVisibility(headerDesktopIsVisible: boolean): void {
    this.state$.next({ ...this.state$.value, headerDesktopIsVisible });
  }

  private select(bar: keyof LayoutState) {
    return this.state$.pipe(
      map((state) => state[bar]),
      distinctUntilChanged(),
    );
  }

  private deepestRoute(): ActivatedRoute {
    let route = this.router.routerState.root;
    while (route.firstChild) route = route.firstChild;
    return route;
  }

  private barsOf(data: Data): LayoutState {
    return {
      bottomNavigationIsVisible: Boolean(data['bottomNavigationIsVisible']),
      headerDesktopIsVisible: Boolean(data['headerDesktopIsVisible']),
      footerDesktopIsVisible: Boolean(data['footerDesktopIsVisible']),
    };
  }
}
