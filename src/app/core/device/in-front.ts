import { computed, inject, type Signal } from '@angular/core';
import { ActivatedRoute, isActive, Router } from '@angular/router';

/**
 * For a page: whether it is in front, and the customer isn't on the way elsewhere. Only then does a page navigate by
 * itself. Streams live as long by `whileInFront`.
 */
export const injectInFront = (): Signal<boolean> => {
  const router = inject(Router);
  const address = router.createUrlTree([], { relativeTo: inject(ActivatedRoute) });
  const isOpen = isActive(address, router, { paths: 'exact', queryParams: 'ignored' });
  return computed(() => isOpen() && !router.currentNavigation());
};
