/**
 * Names of the page transitions; each value repeats its key.
 */
export const RouterTransition = {
  BackInUp: 'BackInUp',
  BackInRight: 'BackInRight',
  EaseOut: 'EaseOut',
} as const;
export type RouterTransition = (typeof RouterTransition)[keyof typeof RouterTransition];
