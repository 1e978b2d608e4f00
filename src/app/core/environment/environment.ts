import { InjectionToken } from '@angular/core';

/** What tells one store's build from another; fixed for a build. */
export interface Environment {
  /** Base address of the platform's shared services, and the fallback of the two below. */
  readonly apiServicesUrl: string;
  readonly apiUrl: string;
  readonly wsUrl: string;
  readonly lojaUser: string;
  readonly lojaAuthJWT: string;
  readonly idAplicativo: number;
  readonly domainKey: string;
  readonly orgId: number;
  /** True inside the phone's native shell, false in a browser. */
  readonly isApp: boolean;
  readonly showCaptcha: boolean;
  readonly captchaSiteKey: string;
  /** Base addresses of outside pages; where one is empty, its link is left out. */
  readonly portalUrl: string;
  readonly buscaCepUrl: string;
  readonly whatsappUrl: string;
  readonly seloUrl: string;
}

/** Put in by the build, from the store's file in `environments/`. */
declare const LOJA_ENVIRONMENT: Environment;

export const ENVIRONMENT = new InjectionToken<Environment>('Environment', {
  providedIn: 'root',
  factory: () => LOJA_ENVIRONMENT,
});
