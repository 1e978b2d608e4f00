import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ActivatedRoute, type Data, NavigationEnd, PRIMARY_OUTLET, Router } from '@angular/router';
import { ComponentStore } from '@ngrx/component-store';
import { EMPTY, filter, map, switchMap } from 'rxjs';

interface LayoutState {
  bottomNavigationIsVisible: boolean;
  headerDesktopIsVisible: boolean;
  footerDesktopIsVisible: boolean;
}

/** Which bars frame the current page. Each route's data says so: a bar that the data doesn't name is hidden. */
@Injectable({ providedIn: 'root' })
export class LayoutStore extends ComponentStore<LayoutState> {
  private readonly router = inject(Router);

  readonly isVisible$ = this.select((state) => state.bottomNavigationIsVisible);
  readonly headerDesktopIsVisible$ = this.select((state) => state.headerDesktopIsVisible);
  readonly footerDesktopIsVisible$ = this.select((state) => state.footerDesktopIsVisible);

  constructor() {
    super({ bottomNavigationIsVisible: false, headerDesktopIsVisible: true, footerDesktopIsVisible: true });

    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        map(() => this.deepestRoute()),
        switchMap((route) => (route.outlet === PRIMARY_OUTLET ? route.data : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe((data) => this.patchState(this.barsOf(data)));
  }

  /** Holds until the next completed navigation. */
  setHeaderVisibility(headerDesktopIsVisible: boolean): void {
    this.patchState({ headerDesktopIsVisible });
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
