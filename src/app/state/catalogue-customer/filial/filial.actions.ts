/*
 * Defines the three actions of one request for a `filial`: the call with its id, the success and
 * the failure. `FilialEffects` listens for the call and answers with one of the other two, and the
 * reducer follows all three.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Filial } from '@app/core/models/filial';
import { type ConfiguracoesFidelidade } from '@app/core/models/filial-omnichannel';

export const FilialActions = {
  getFilialPorLumetraFilialId: createAction(
    '[Filial/API] Get Filial Por Lumetra Filial Id',
    props<{ lumetraFilialId: number }>(),
  ),
  getFilialPorLumetraFilialIdSuccess: createAction(
    '[Filial/API] Get Filial Por Lumetra Filial Id Success',
    props<{
      filial: Filial;
      /**
       * Absent when the answer has no `configuracoes`. The `filial` reducer does not store it.
       */
      fidelidade?: { configuracoes: ConfiguracoesFidelidade };
      possui_loja_autonoma: boolean;
    }>(),
  ),
  getFilialPorLumetraFilialIdFailure: createAction(
    '[Filial/API] Get Filial Por Lumetra Filial Id Failure',
    props<{ error: ApiError }>(),
  ),
};
