/*
 * Defines the events that load the `Aplicativo` record and, separately, its store configuration.
 * Both `init` and `initFromLumetraFilialId` end in the same success or failure action, so whatever
 * reacts to the result needn't know which of them started the request. Each failure carries the
 * whole `ApiError`.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Aplicativo, type StoreConfig } from '@app/core/models/aplicativo';

export const AplicativoActions = {
  init: createAction('[Aplicativo Page] Init'),
  initFromLumetraFilialId: createAction('[Aplicativo Page] Init from lumetra filial id', props<{ filialId: number }>()),
  loadAplicativoSuccess: createAction('[Aplicativo/API] Load Aplicativo Success', props<{ aplicativo: Aplicativo }>()),
  loadAplicativoFailure: createAction('[Aplicativo/API] Load Aplicativo Failure', props<{ error: ApiError }>()),

  getStoreConfig: createAction('[Aplicativo Page] Get Store Config'),
  getStoreConfigSuccess: createAction(
    '[Aplicativo/API] Get Store Config Success',
    props<{ storeConfig: StoreConfig }>(),
  ),
  getStoreConfigFailure: createAction('[Aplicativo/API] Get Store Config Failure', props<{ error: ApiError }>()),
};
