import {
  DOCUMENT,
  type EnvironmentProviders,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { RouteReuseStrategy } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
import { initialize } from '@ionic/core/components';
import { pageTransitionAnimation } from '@app/shell/app/page-transition.animation';

/** Ionic's frame, outlet and navigation. Its own provider would bring its modal and popover too: a tenth of the start. */
export const provideIonicShell = (): EnvironmentProviders => {
  const config = { navAnimation: pageTransitionAnimation };
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    AngularDelegate,
    provideAppInitializer(() => {
      // Elements show at once: nothing waits for a first drawing of the server's.
      inject(DOCUMENT).documentElement.classList.add('ion-ce');
      initialize(config);
    }),
  ]);
};
