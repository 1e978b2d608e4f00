import { createAction, props } from '@ngrx/store';

export const ClienteActions = {
  logout: createAction('[Auth/Service] Logout', props<{ redirectTo?: string | undefined }>()),
  logoutSuccess: createAction('[Cliente/WS] Logout Success', props<{ redirectTo?: string | undefined }>()),
};
