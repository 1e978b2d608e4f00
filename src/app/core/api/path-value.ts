/**
 * A value as one segment of a path: no character of it can end the segment or begin a query. Dots alone would lead up
 * the path; a blank behind them keeps them where they are.
 */
export const pathValue = (value: string | number): string =>
  encodeURIComponent(value)
    .replaceAll('%3A', ':')
    .replaceAll('%2C', ',')
    .replaceAll('%2B', '+')
    .replace(/^\.+$/, '$&%20');
