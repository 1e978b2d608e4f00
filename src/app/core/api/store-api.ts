import { type Environment } from '@app/core/environment/environment';

/** What each request to the store API needs; also those that go out before the app's own code is there. */
export const apiAddress = ({ apiUrl, apiServicesUrl }: Environment): string =>
  apiUrl || `${apiServicesUrl}/api-admin/v1`;

/** A build without a domain of its own takes the one that it is opened at. */
export const storeDomain = ({ domainKey }: Environment, hostname: string): string =>
  domainKey || hostname.replace('www.', '').replace('site.', '');

export const storeHeaders = (domain: string, orgId: number): Record<string, string> => ({
  'Content-Type': 'application/json',
  Accept: 'application/json',
  DomainKey: domain,
  OrganizationId: String(orgId),
});
