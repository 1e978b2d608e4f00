/** A value as one segment of a path: no character of it can end the segment or begin a query. */
export const pathValue = (value: string | number): string =>
  encodeURIComponent(value).replaceAll('%3A', ':').replaceAll('%2C', ',').replaceAll('%2B', '+');
