/*
 * Reads a store's settings from a JSON file, checks them and turns them into build options. The
 * reader lays an access key from the process environment over the file's record, runs the table of
 * checks on the result, and throws one error that lists the faults found. A record that passes is
 * handed on to be written as JSON into a define option. The file's path is fixed when the module
 * loads, so STORE must be set before the import.
 */
import { readFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Environment } from '../src/app/core/environment/environment.ts';

export const projectRoot = resolve(dirname(fileURLToPath(import.meta.url)), '..');

/** The JSON file of the store that the app is built for, from the project's root. */
export const storeFile = process.env['STORE'] || 'environments/demo.json';

/**
 * Returns undefined for a good value, or else the end of a sentence that begins with the field's
 * name.
 */
type Check = (value: unknown) => string | undefined;

const bool: Check = (value) => (typeof value === 'boolean' ? undefined : 'must be true or false');
const text: Check = (value) => (typeof value === 'string' ? undefined : 'must be a text');
const filled: Check = (value) => (typeof value === 'string' && value ? undefined : 'must be a text that is not empty');
const id: Check = (value) => (Number.isInteger(value) && Number(value) > 0 ? undefined : 'must be a positive integer');
const orEmpty =
  (check: Check): Check =>
  (value) =>
    value === '' ? undefined : check(value);

const address: Check = (value) => {
  if (typeof value !== 'string' || !URL.canParse(value)) return 'must be a full https address';
  const { protocol, hostname } = new URL(value);
  // URL keeps the brackets around an IPv6 host, so the pattern has them too. Plain http passes for
  // shop.localhost, but not for localhost.example.
  const ownMachine = /^(.+\.)?localhost$|^127\.0\.0\.1$|^\[::1\]$/.test(hostname);
  if (protocol !== 'https:' && !(protocol === 'http:' && ownMachine)) return 'must begin with https';
  // This tests the text as written, because URL itself adds a "/" to an address that has no path.
  return /[/?#]$/.test(value) ? 'must not end in "/", "?" or "#"' : undefined;
};

const domain: Check = (value) =>
  typeof value === 'string' && /^[a-z0-9-]+(\.[a-z0-9-]+)+$/i.test(value) && !value.startsWith('www.')
    ? undefined
    : 'must be a bare domain name, without scheme and "www."';

const accessKey: Check = (value) =>
  typeof value === 'string' && /^[0-9a-f]{64}$/.test(value)
    ? undefined
    : 'must be 64 lower-case hexadecimal digits (it may also come from the variable LOJA_AUTH_JWT)';

/**
 * The Record type makes the compiler demand a check for each field of Environment. The keys also
 * serve as the list of fields that a store's file may have.
 */
const checks: Record<keyof Environment, Check> = {
  apiServicesUrl: address,
  apiUrl: orEmpty(address),
  wsUrl: orEmpty(address),
  lojaUser: filled,
  lojaAuthJWT: accessKey,
  idAplicativo: id,
  domainKey: orEmpty(domain),
  orgId: id,
  isApp: bool,
  showCaptcha: bool,
  captchaSiteKey: text,
  portalUrl: orEmpty(address),
  buscaCepUrl: orEmpty(address),
  whatsappUrl: orEmpty(address),
  seloUrl: orEmpty(address),
};

export function readStoreEnvironment(): Environment {
  const file = resolve(projectRoot, storeFile);
  let record: Record<string, unknown>;
  try {
    record = JSON.parse(readFileSync(file, 'utf8')) as Record<string, unknown>;
  } catch (error) {
    throw new Error(`${storeFile} can't be read: ${error instanceof Error ? error.message : error}`, { cause: error });
  }
  const key = process.env['LOJA_AUTH_JWT'];
  // The key is put in before the checks, so it must pass them as well, and the file may then leave
  // the field out. An empty variable changes nothing.
  if (key) record = { ...record, lojaAuthJWT: key };

  const faults = Object.entries(checks).flatMap(([field, check]) => {
    const fault = field in record ? check(record[field]) : 'is missing';
    return fault ? [`  "${field}" ${fault}`] : [];
  });
  const unknown = Object.keys(record).filter((field) => !(field in checks));
  faults.push(...unknown.map((field) => `  "${field}" is not a field of a store`));
  // This rule needs two fields, so it can't stand in the table, where the check of captchaSiteKey
  // accepts an empty text.
  if (record['showCaptcha'] === true && !record['captchaSiteKey']) {
    faults.push('  "captchaSiteKey" must be set where "showCaptcha" is true');
  }
  if (faults.length) throw new Error(`${storeFile} does not describe a store:\n${faults.join('\n')}`);
  return record as unknown as Environment;
}

/** Returns the build options that put the store's settings into the app. */
export const defineStore = (environment: Environment) => [
  '--define',
  `LOJA_ENVIRONMENT=${JSON.stringify(environment)}`,
];
