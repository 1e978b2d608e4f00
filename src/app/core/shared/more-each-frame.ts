import { effect, type Signal, signal } from '@angular/core';

/**
 * Returns how many parts of a page may be drawn: `first`, then `step` more after each frame, until there are `total`.
 * If a slow phone drew a long page at once, it would show nothing for seconds.
 */
export const moreEachFrame = (total: () => number, first: number, step: number): Signal<number> => {
  const drawn = signal(first);
  effect(() => {
    const next = drawn() + step;
    if (drawn() < total()) requestAnimationFrame(() => setTimeout(() => drawn.set(next)));
  });
  return drawn;
};
