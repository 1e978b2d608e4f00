import { registerLocaleData } from '@angular/common';
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import localePt from '@angular/common/locales/pt';
import { importProvidersFrom, inject, provideAppInitializer } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, withInMemoryScrolling, withPreloading } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreRouterConnectingModule, routerReducer } from '@ngrx/router-store';
import { StoreModule } from '@ngrx/store';
import { StoreDevtoolsModule } from '@ngrx/store-devtools';
import { AnalyticsReporterService } from '@app/core/analytics/analytics-reporter.service';
import { LocaleProviders } from '@app/core/environment/tokens';
import { authInterceptor } from '@app/core/http/auth.interceptor';
import { httpErrorInterceptor } from '@app/core/http/http-error.interceptor';
import { analyticsInitializerFactory } from '@app/shell/app/analytics-initializer';
import { appRoutes } from '@app/shell/app/app.routes';
import { provideIonicShell } from '@app/shell/app/ionic-shell';
import { QuietPreloading } from '@app/shell/app/quiet-preloading';
import { RootComponent } from '@app/shell/app/root.component';
import { StartupService } from '@app/shell/app/startup.service';
import { logoutMetaReducer } from '@app/state/logout.meta-reducer';
import { StateModule } from '@app/state/state.module';

registerLocaleData(localePt);

bootstrapApplication(RootComponent, {
  providers: [
    provideHttpClient(withInterceptors([httpErrorInterceptor, authInterceptor])),
    provideRouter(
      appRoutes,
      withInMemoryScrolling({ scrollPositionRestoration: 'top' }),
      withPreloading(QuietPreloading),
    ),
    provideIonicShell(),
    importProvidersFrom(
      StoreModule.forRoot(
        { router: routerReducer },
        {
          metaReducers: [logoutMetaReducer],
          runtimeChecks: { strictActionImmutability: true, strictStateImmutability: true },
        },
      ),
      EffectsModule.forRoot(),
      !ngDevMode ? [] : StoreDevtoolsModule.instrument(),
      StoreRouterConnectingModule.forRoot(),
      StateModule,
    ),
    LocaleProviders,
    provideAppInitializer(() => {
      const startup = inject(StartupService);
      analyticsInitializerFactory(startup, inject(AnalyticsReporterService));
      return startup.asyncStartup();
    }),
  ],
}).catch(console.error);
