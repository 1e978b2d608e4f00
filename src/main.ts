/*
 * Starts the app: installs four page-wide behaviours, waits for two plugins, then bootstraps the
 * root component with the state, the routes and the shell. A plugin that fails doesn't stop the
 * start, because `allSettled` waits for either outcome. A failed bootstrap is only logged to the
 * console.
 */
import { importProvidersFrom, inject, provideAppInitializer } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, Router, withInMemoryScrolling, withPreloading } from '@angular/router';
import { App } from '@capacitor/app';
import { Network } from '@capacitor/network';
import { StoreDevtoolsModule } from '@ngrx/store-devtools';
import { AnalyticsReporterService } from '@app/core/analytics/analytics-reporter.service';
import { announcePages } from '@app/core/navigation/announce-pages';
import { ignoreDoublePresses } from '@app/core/navigation/double-press';
import { leaveNewTabsToBrowser } from '@app/core/navigation/new-tabs';
import { focusFaults } from '@app/core/shared/forms/focus-faults';
import { analyticsInitializerFactory } from '@app/shell/app/analytics-initializer';
import { appRoutes } from '@app/shell/app/app.routes';
import { provideIonicShell } from '@app/shell/app/ionic-shell';
import { QuietPreloading } from '@app/shell/app/quiet-preloading';
import { replaceOutline } from '@app/shell/app/replace-outline';
import { RootComponent } from '@app/shell/app/root.component';
import { StartupService } from '@app/shell/app/startup.service';
import { provideAppState } from '@app/state/provide-app-state';

// These calls stand outside the promise chain, so they don't wait for the plugins.
leaveNewTabsToBrowser();
ignoreDoublePresses();
focusFaults();
announcePages();

// Wait until the browser versions of these plugins are loaded: listeners that are added earlier are never called.
Promise.allSettled([App.getState(), Network.getStatus()])
  .then(() =>
    bootstrapApplication(RootComponent, {
      providers: [
        provideAppState(),
        provideRouter(
          appRoutes,
          withInMemoryScrolling({ scrollPositionRestoration: 'top' }),
          withPreloading(QuietPreloading),
        ),
        provideIonicShell(),
        importProvidersFrom(!ngDevMode ? [] : StoreDevtoolsModule.instrument()),
        provideAppInitializer(() => {
          // `inject` works only during the synchronous part of an initializer, so all three calls
          // must come before anything that is awaited.
          replaceOutline(inject(Router));
          const startup = inject(StartupService);
          analyticsInitializerFactory(startup, inject(AnalyticsReporterService));
          // Must be returned: Angular waits for a promise or observable from an initializer before
          // it creates the root component. Without `return`, the app would be rendered before the
          // startup is done.
          return startup.asyncStartup();
        }),
      ],
    }),
  )
  .catch(console.error);
