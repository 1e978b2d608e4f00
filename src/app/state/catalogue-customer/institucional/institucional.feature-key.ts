/** By itself: the start knows only the name of this feature. */
export const institucionalFeatureKey = 'institucional';
