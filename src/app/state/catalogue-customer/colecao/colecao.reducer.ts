/*
 * Keeps the collections as entities, next to the selected id and the status of the list request. A
 * loaded list replaces all entities, while a single collection is added or replaces the one with
 * the same id, so the others stay. Selecting changes only the id, whether or not that collection
 * has been loaded.
 */
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type Colecao } from '@app/core/models/colecao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ColecaoActions } from '@app/state/catalogue-customer/colecao/colecao.actions';

export const colecaoFeatureKey = 'colecao';

/** `status` belongs to the request for all collections. Requests for a single collection don't change it. */
export interface ColecaoState extends BaseState<null, string | null>, EntityState<Colecao> {
  /** The id is a string if it was taken from the URL. */
  colecaoSelecionadaId: number | string | null;
}

/**
 * Without options, the adapter takes the `id` field as the key and doesn't sort the collections.
 */
export const colecaoAdapter = createEntityAdapter<Colecao>();

export const initialColecaoState: ColecaoState = colecaoAdapter.getInitialState({
  data: null,
  colecaoSelecionadaId: null,
  status: RequestStatus.PENDING,
  error: null,
});

/**
 * Loading and failing keep the entities, so collections loaded earlier stay available until a new
 * list arrives.
 */
export const colecaoReducer = createReducer(
  initialColecaoState,
  on(ColecaoActions.getColecoes, (state): ColecaoState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ColecaoActions.getColecoesSuccess, (state, { colecoes }) =>
    colecaoAdapter.setAll(colecoes, { ...state, status: RequestStatus.SUCCESS }),
  ),
  on(ColecaoActions.getColecaoSuccess, (state, { colecao }) => colecaoAdapter.setOne(colecao, state)),
  on(ColecaoActions.getColecoesFailure, (state, { error, colecaoId }): ColecaoState => ({
    ...state,
    status: colecaoId === undefined ? RequestStatus.ERROR : state.status,
    error: mensagemDoServidor(error),
  })),
  on(ColecaoActions.selectColecao, (state, { colecaoSelecionadaId }): ColecaoState => ({
    ...state,
    colecaoSelecionadaId,
  })),
);
