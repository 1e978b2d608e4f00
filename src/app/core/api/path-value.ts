/**
 * Encodes a value as one segment of a path. "." and ".." would lead to another address: an encoded blank behind them
 * prevents that.
 */
export const pathValue = (value: string | number): string =>
  encodeURIComponent(value)
    .replaceAll('%3A', ':')
    .replaceAll('%2C', ',')
    .replaceAll('%2B', '+')
    .replace(/^\.+$/, '$&%20');
