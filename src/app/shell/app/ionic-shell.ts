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

/** Ionic's frame, outlet and navigation. Its own provider would bring its modal and popover too: a tenth of the start. */
export const provideIonicShell = (): EnvironmentProviders => {
  // A swipe on an iPhone goes back in the history, and the next "Voltar" would lead forward again.
  const config = { navAnimation: pageTransitionAnimation, swipeBackEnabled: false };
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    { provide: RouteReuseStrategy, useExisting: AppRouteReuseStrategy },
    { provide: Router, useClass: AppRouter },
    // Where a guard refuses a step back, the history stays as it was.
    { provide: ROUTER_CONFIGURATION, useValue: { canceledNavigationResolution: 'computed' } },
    AngularDelegate,
    provideAppInitializer(() => {
      // As Ionic's own provider does: with this class Ionic's style sheet shows the page.
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      initialize(config);
    }),
  ]);
};
