import { type EnvironmentProviders, inject, provideEnvironmentInitializer } from '@angular/core';
import { NavigationCancel, NavigationError, Router, RoutesRecognized } from '@angular/router';
import { createAction, createFeatureSelector, createReducer, on, props, Store } from '@ngrx/store';

export const urlAtualFeatureKey = 'router';

/** `url` is the URL of the page that is opening or, after a failed navigation, of the page that stays open. */
const abrePagina = createAction('[Router] Opens Page', props<{ url: string }>());

export const urlAtualReducer = createReducer<unknown>(
  null,
  on(abrePagina, (_, { url }) => url),
);

/** The URL of the current page, or of the page that is opening. Null between a logout and the next navigation. */
export const selectUrl = createFeatureSelector<string | null>(urlAtualFeatureKey);

/**
 * Keeps the current URL in the state. The NgRx package for this isn't used, because it adds as much code as a whole
 * page.
 */
export const provideUrlAtual = (): EnvironmentProviders =>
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
