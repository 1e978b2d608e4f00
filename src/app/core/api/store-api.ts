import { type Environment } from '@app/core/environment/environment';

// `first-requests.ts` uses the functions of this file before the app has started, so they can't inject anything.

export const apiAddress = ({ apiUrl, apiServicesUrl }: Environment): string =>
  apiUrl || `${apiServicesUrl}/api-admin/v1`;

export const storeDomain = ({ domainKey }: Environment, hostname: string): string =>
  domainKey || hostname.replace('www.', '').replace('site.', '');

export const storeHeaders = (domain: string, orgId: number): Record<string, string> => ({
  'Content-Type': 'application/json',
  Accept: 'application/json',
  DomainKey: domain,
  OrganizationId: String(orgId),
});
