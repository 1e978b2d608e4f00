/**
 * Encodes a value as one segment of a URL's path. The browser would remove a segment "." or "..", and so request
 * another URL: an encoded blank at its end prevents that.
 */
export const pathValue = (value: string | number): string =>
  encodeURIComponent(value)
    .replaceAll('%3A', ':')
    .replaceAll('%2C', ',')
    .replaceAll('%2B', '+')
    .replace(/^\.+$/, '$&%20');
