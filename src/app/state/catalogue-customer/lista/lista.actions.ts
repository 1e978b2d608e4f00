/*
 * Defines the requests for shopping lists and their outcomes: reading all lists or one, and
 * creating, renaming and deleting a list. The effects turn a request into an outcome, and the
 * reducer stores it. The success of a creation, a change or a deletion also makes the effects read
 * all lists again.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Lista, type NovaLista } from '@app/core/models/lista';
import { type Produto } from '@app/core/models/produto';

/**
 * `produto` travels from `criarLista` to `criarListaSuccess`, because the product can go on the
 * list only once the answer has brought its `lista_id`. `getListaFailure` carries `listaId` so
 * that the reducer can remove a list that the server refuses to show.
 */
export const ListaActions = {
  getListas: createAction('[Lista/Page] Get Listas'),
  getListasSuccess: createAction('[Lista/Page] Load Lista Success', props<{ listas: Lista[] }>()),
  getListasFailure: createAction('[Lista/Page] Load Lista Failure', props<{ error: ApiError }>()),

  criarLista: createAction(
    '[Lista/Page] Criar Lista',
    props<{ novaLista: NovaLista; produto?: Produto | undefined }>(),
  ),
  criarListaSuccess: createAction(
    '[Lista/Page] Criar Lista Success',
    props<{ lista: Lista; produto?: Produto | undefined }>(),
  ),
  criarListaFailure: createAction('[Lista/Page] Criar Lista Failure', props<{ error: ApiError }>()),

  getLista: createAction('[Lista/Page] Get Lista', props<{ listaId: number }>()),
  getListaSuccess: createAction('[Lista/API] Get Lista Success', props<{ lista: Lista }>()),
  getListaFailure: createAction('[Lista/API] Get Lista Failure', props<{ error: ApiError; listaId: number }>()),

  editarLista: createAction('[Lista/Page] Editar Lista', props<{ lista: Lista }>()),
  editarListaSuccess: createAction('[Lista/Page] Editar Lista Success', props<{ lista: Lista }>()),
  editarListaFailure: createAction('[Lista/Page] Editar Lista Failure', props<{ error: ApiError }>()),

  excluirLista: createAction('[Lista/Page] Excluir Lista', props<{ listaId: number }>()),
  excluirListaSuccess: createAction('[Lista/Page] Excluir Lista Success', props<{ listaId: number }>()),
  excluirListaFailure: createAction('[Lista/Page] Excluir Lista Failure', props<{ error: ApiError }>()),
};
