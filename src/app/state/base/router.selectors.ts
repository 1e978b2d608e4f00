import { getRouterSelectors } from '@ngrx/router-store';

/** The address of the current page; absent between a logout and the next navigation. */
export const { selectUrl } = getRouterSelectors();
