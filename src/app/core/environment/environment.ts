import { InjectionToken } from '@angular/core';

/** The settings of one store's build. */
export interface Environment {
  /** URL of the platform's services for all stores. If `apiUrl` or `wsUrl` is empty, it is made from this URL. */
  readonly apiServicesUrl: string;
  readonly apiUrl: string;
  readonly wsUrl: string;
  readonly lojaUser: string;
  readonly lojaAuthJWT: string;
  readonly idAplicativo: number;
  readonly domainKey: string;
  readonly orgId: number;
  /** True in the phone app, false in a browser. */
  readonly isApp: boolean;
  readonly showCaptcha: boolean;
  readonly captchaSiteKey: string;
  /** `portalUrl` and the three below are URLs of outside pages. If one is empty, the app shows no link to that page. */
  readonly portalUrl: string;
  readonly buscaCepUrl: string;
  readonly whatsappUrl: string;
  readonly seloUrl: string;
}

/** The build replaces this name by the settings in the store's file in `environments/`. */
declare const LOJA_ENVIRONMENT: Environment;

export const ENVIRONMENT = new InjectionToken<Environment>('Environment', {
  providedIn: 'root',
  factory: () => LOJA_ENVIRONMENT,
});
