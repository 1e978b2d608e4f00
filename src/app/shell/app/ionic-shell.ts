import {
  DOCUMENT,
  type EnvironmentProviders,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { Router, ROUTER_CONFIGURATION, RouteReuseStrategy } from '@angular/router';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';
import { AppRouter } from '@app/shell/app/app-router';
import { AppRouteReuseStrategy } from '@app/shell/app/app-route-reuse-strategy';
import { pageTransitionAnimation } from '@app/shell/app/page-transition.animation';

/**
 * Sets up Ionic's outlet and navigation. Ionic's own provider would add Ionic's modal and popover, which are a tenth of
 * the first download.
 */
export const provideIonicShell = (): EnvironmentProviders => {
  // Disable the iPhone's swipe to go back: after a swipe, the button "Voltar" would lead forward again.
  const config = { navAnimation: pageTransitionAnimation, swipeBackEnabled: false };
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    { provide: RouteReuseStrategy, useExisting: AppRouteReuseStrategy },
    { provide: Router, useClass: AppRouter },
    // With `computed`, the browser's history returns to the open page's entry if a guard refuses a step back.
    { provide: ROUTER_CONFIGURATION, useValue: { canceledNavigationResolution: 'computed' } },
    AngularDelegate,
    provideAppInitializer(() => {
      // Without this class, Ionic's style sheet hides the page.
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      initialize(config);
    }),
  ]);
};
