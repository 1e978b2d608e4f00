/** An attribute without a value is "", and becomes true. */
export const getBooleanValue = (value: unknown): boolean => value != null && String(value) !== 'false';
