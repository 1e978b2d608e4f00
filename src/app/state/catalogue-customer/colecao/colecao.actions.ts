/*
 * Declares the actions by which collections are requested, delivered and selected.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Colecao } from '@app/core/models/colecao';

/**
 * `getColecoesSuccess` carries the full list, which replaces what the state holds, whereas
 * `getColecaoSuccess` carries one collection to add or update. `selectColecao` only records an id
 * and requests nothing.
 */
export const ColecaoActions = {
  getColecoes: createAction('[Colecao/API] Get Colecoes'),
  getColecoesSuccess: createAction('[Colecoes/API] Get Colecoes Success', props<{ colecoes: Colecao[] }>()),
  /** Reports the failure of `getColecoes` or, with `colecaoId`, of `getColecao`. */
  getColecoesFailure: createAction(
    '[Colecoes/API] Get Colecoes Failure',
    props<{ error: ApiError; colecaoId?: number }>(),
  ),

  getColecao: createAction('[Colecao/API] Get Colecao', props<{ colecaoId: number }>()),
  getColecaoSuccess: createAction('[Colecao/API] Get Colecao Success', props<{ colecao: Colecao }>()),
  selectColecao: createAction('[Select Effects] Select Colecao', props<{ colecaoSelecionadaId: number | string }>()),
};
