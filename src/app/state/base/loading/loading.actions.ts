/*
 * Actions that show the loading overlay with a text and hide it again.
 */
import { createAction, props } from '@ngrx/store';

export const LoadingActions = {
  setLoading: createAction('[loading/API] Set Loading', props<{ textLoading: string }>()),
  disableLoading: createAction('[loading/API] Disable Loading'),
};
