/** Everything is true except null, undefined, false and "false": also a bare attribute, which is "". */
export const getBooleanValue = (value: unknown): boolean => value != null && String(value) !== 'false';
