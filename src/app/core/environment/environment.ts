import { InjectionToken } from '@angular/core';

/** The settings of one store's build. */
export interface Environment {
  /** The base URL of the platform's services. If `apiUrl` or `wsUrl` is empty, the app makes it from this URL. */
  readonly apiServicesUrl: string;
  readonly apiUrl: string;
  readonly wsUrl: string;
  readonly lojaUser: string;
  readonly lojaAuthJWT: string;
  readonly idAplicativo: number;
  readonly domainKey: string;
  readonly orgId: number;
  readonly isApp: boolean;
  readonly showCaptcha: boolean;
  readonly captchaSiteKey: string;
  /**
   * `portalUrl` and the next three fields are URLs of other websites. If such a URL is empty, the app doesn't show its
   * link.
   */
  readonly portalUrl: string;
  readonly buscaCepUrl: string;
  readonly whatsappUrl: string;
  readonly seloUrl: string;
}

/** The build replaces `LOJA_ENVIRONMENT` by the settings from the store's file in `environments/`. */
declare const LOJA_ENVIRONMENT: Environment;

export const ENVIRONMENT = new InjectionToken<Environment>('Environment', {
  providedIn: 'root',
  factory: () => LOJA_ENVIRONMENT,
});
