/** This key has a file of its own, because the first download needs the key, but not the feature's code. */
export const institucionalFeatureKey = 'institucional';
