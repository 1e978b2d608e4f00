import { type EnvironmentProviders, inject, provideEnvironmentInitializer } from '@angular/core';
import { NavigationCancel, NavigationError, Router, RoutesRecognized } from '@angular/router';
import { createAction, createFeatureSelector, createReducer, on, props, Store } from '@ngrx/store';

export const routerFeatureKey = 'router';

/** Reports the page that is opening; if it can't be opened, reports the page that stays. */
export const abrePagina = createAction('[Router] Opens Page', props<{ url: string }>());

export const routerReducer = createReducer<unknown>(
  null,
  on(abrePagina, (_, { url }) => url),
);

/** The address of the current page, or of the one that is opening; null between a logout and the next navigation. */
export const selectUrl = createFeatureSelector<string | null>(routerFeatureKey);

/** Keeps the address in the state. NgRx's own package for that is as large as a page. */
export const provideRouterState = (): EnvironmentProviders =>
  provideEnvironmentInitializer(() => {
    const store = inject(Store);
    const router = inject(Router);
    router.events.subscribe((event) => {
      if (event instanceof RoutesRecognized) store.dispatch(abrePagina({ url: event.state.url }));
      if (event instanceof NavigationCancel || event instanceof NavigationError) {
        store.dispatch(abrePagina({ url: router.routerState.snapshot.url }));
      }
    });
  });
