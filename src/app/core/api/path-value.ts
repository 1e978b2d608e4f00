/**
 * Encodes a value as one segment of a URL's path. Adds an encoded blank to the values "." and "..": browsers remove
 * such segments, and would request a different URL.
 */
export const pathValue = (value: string | number): string =>
  encodeURIComponent(value)
    .replaceAll('%3A', ':')
    .replaceAll('%2C', ',')
    .replaceAll('%2B', '+')
    .replace(/^\.+$/, '$&%20');
