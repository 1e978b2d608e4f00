/** A bare attribute counts as yes, and so does everything else but nothing, false and "false". */
export const getBooleanValue = (value: unknown): boolean => value != null && String(value) !== 'false';
