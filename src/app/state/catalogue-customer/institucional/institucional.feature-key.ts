/** In a file of its own: the first download needs the name of this feature, but not its code. */
export const institucionalFeatureKey = 'institucional';
