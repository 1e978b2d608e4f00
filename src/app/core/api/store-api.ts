import { type Environment } from '@app/core/environment/environment';

// These functions are used by `first-requests.ts` too, before the app has started: no injection here.

export const apiAddress = ({ apiUrl, apiServicesUrl }: Environment): string =>
  apiUrl || `${apiServicesUrl}/api-admin/v1`;

/** The store's domain: from the settings, or else from the page's address. */
export const storeDomain = ({ domainKey }: Environment, hostname: string): string =>
  domainKey || hostname.replace('www.', '').replace('site.', '');

export const storeHeaders = (domain: string, orgId: number): Record<string, string> => ({
  'Content-Type': 'application/json',
  Accept: 'application/json',
  DomainKey: domain,
  OrganizationId: String(orgId),
});
