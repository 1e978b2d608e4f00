/*
 * Defines the request for the showcases and its two outcomes. The request carries no ids, because
 * the effect adds the branch and the distribution centre itself.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type VitrineDedicada } from '@app/core/models/vitrine-dedicada';

export const VitrineDedicadaActions = {
  getVitrines: createAction('[Vitrine Dedicada/API] Load Vitrine Dedicada'),
  getVitrinesSuccess: createAction(
    '[Vitrine Dedicada/API] Load Vitrine Dedicada Success',
    props<{ vitrines: VitrineDedicada[] }>(),
  ),
  getVitrinesFailure: createAction(
    '[Vitrine Dedicada/API] Load Vitrine Dedicada Failure',
    props<{ error: ApiError }>(),
  ),
};
