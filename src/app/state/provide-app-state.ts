import { registerLocaleData } from '@angular/common';
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import localePt from '@angular/common/locales/pt';
import { type EnvironmentProviders, importProvidersFrom, type Provider } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { LocaleProviders } from '@app/core/environment/tokens';
import { firstAnswersInterceptor } from '@app/core/http/first-answers.interceptor';
import { httpErrorInterceptor } from '@app/core/http/http-error.interceptor';
import { listasNulasInterceptor } from '@app/core/http/listas-nulas.interceptor';
import { lostAnswerInterceptor } from '@app/core/http/lost-answer.interceptor';
import { writesGoOn } from '@app/core/http/writes-go-on.interceptor';
import { provideUrlAtual, urlAtualFeatureKey, urlAtualReducer } from '@app/state/base/url-atual';
import { authInterceptor } from '@app/state/catalogue-customer/cliente/auth.interceptor';
import { provideEffectsOfOneLogin } from '@app/state/effects-of-one-login';
import { endedLoginsFeatureKey, endedLoginsReducer } from '@app/state/ended-logins';
import { type AppState, logoutMetaReducer } from '@app/state/logout.meta-reducer';
import { StateModule } from '@app/state/state.module';
import { survivingReducers } from '@app/state/surviving-reducers';

registerLocaleData(localePt);

/** The whole state and the HTTP client, for the app and for its tests. */
export const provideAppState = (): (Provider | EnvironmentProviders)[] => [
  provideHttpClient(
    // Requests pass the interceptors in this order, and answers pass them in reverse order. So `httpErrorInterceptor`
    // gets only the failures that the other interceptors couldn't solve. `firstAnswersInterceptor` must come after
    // `authInterceptor`, because it reads the token in the request.
    withInterceptors([
      httpErrorInterceptor,
      writesGoOn,
      authInterceptor,
      listasNulasInterceptor,
      lostAnswerInterceptor,
      firstAnswersInterceptor,
    ]),
  ),
  provideEffectsOfOneLogin(),
  importProvidersFrom(
    StoreModule.forRoot<AppState>(
      { [urlAtualFeatureKey]: urlAtualReducer, [endedLoginsFeatureKey]: endedLoginsReducer },
      {
        metaReducers: [logoutMetaReducer],
        reducerFactory: survivingReducers,
        runtimeChecks: { strictActionImmutability: true, strictStateImmutability: true },
      },
    ),
    EffectsModule.forRoot(),
    StateModule,
  ),
  provideUrlAtual(),
  LocaleProviders,
];
