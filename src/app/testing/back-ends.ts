/*
 * Lets tests run code that sends HTTP requests without a network: `provideBackEnds` supplies fixed
 * settings and a testing client, and the URL helpers build full addresses from a path.
 */
import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { type EnvironmentProviders, type Provider } from '@angular/core';
import { ENVIRONMENT, type Environment } from '@app/core/environment/environment';

/**
 * The defaults for each test. Values passed to `provideBackEnds` replace them one by one.
 */
const testEnvironment: Environment = {
  apiServicesUrl: 'https://servicos.example',
  apiUrl: 'https://api.example/v1',
  wsUrl: 'https://ws.loja.example',
  lojaUser: 'loja',
  lojaAuthJWT: '0'.repeat(64),
  idAplicativo: 7,
  domainKey: 'loja.example',
  orgId: 7,
  isApp: true,
  showCaptcha: false,
  captchaSiteKey: '',
  portalUrl: 'https://portal.example',
  buscaCepUrl: 'https://busca-cep.example',
  whatsappUrl: 'https://conversa.example',
  seloUrl: 'https://selo.example',
};

/**
 * Host, version and the 7 repeat `apiUrl` and `orgId` above as literals, so values changed through
 * `provideBackEnds` don't alter them.
 */
export const apiUrl = (path: string) => `https://api.example/v1/org/7${path}`;

export const wsUrl = (path: string) => `https://ws.loja.example${path}`;

/** Provides an environment, and an `HttpClient` whose requests the test answers with `HttpTestingController`. */
export const provideBackEnds = (environment: Partial<Environment> = {}): (Provider | EnvironmentProviders)[] => [
  provideHttpClient(),
  provideHttpClientTesting(),
  { provide: ENVIRONMENT, useValue: { ...testEnvironment, ...environment } },
];
