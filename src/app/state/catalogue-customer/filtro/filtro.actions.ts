/*
 * Lists the actions for opening, activating and applying filters, and for loading them for each
 * kind of page. Loading comes in groups of three: a request, a success with the filters and a
 * failure with the `ApiError`. `FiltroEffects` listens for the requests and answers with the
 * success or failure of the same group. It also reacts to `abrirFiltro` by opening the filter
 * page, but does not listen for `setFiltroAtivo` or `aplicarFiltro`.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Filtro } from '@app/core/models/filtro';
import { type FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';

/**
 * Each type string must be unique, because reducers and `ofType` match on it. `filtrosLocais` has
 * two forms: for a department or section it is a list of filters that the effect puts before the
 * loaded ones, while for a search or collection it is text passed to the API. If `getFiltroBusca`
 * carries `filtros`, the effect uses them and sends no request.
 */
export const FiltroActions = {
  abrirFiltro: createAction('[Filtro/Page] Abrir Filtro', props<{ paginaFiltro: FiltroOrigem }>()),
  setFiltroAtivo: createAction('[Filtro/Page] Setar filtro ativo', props<{ paginaFiltro: FiltroOrigem }>()),
  aplicarFiltro: createAction(
    '[Filtro/Page] Aplicar Filtro',
    props<{ filtros: Filtro[]; paginaFiltro: FiltroOrigem }>(),
  ),

  getFiltroApiDepartamento: createAction(
    '[Filtro/API] Buscar Filtro Departamento',
    props<{ cmId: number; filtrosLocais: Filtro[] }>(),
  ),
  getFiltroApiDepartamentoSuccess: createAction(
    '[Filtro/API] Load Filtro Departamento Success',
    props<{ filtros: Filtro[] }>(),
  ),
  getFiltroApiDepartamentoFailure: createAction(
    '[Filtro/API] Load Filtro Departamento Failure',
    props<{ error: ApiError }>(),
  ),

  getFiltroApiSecao: createAction(
    '[Filtro/API] Buscar Filtro Secao',
    props<{ cmId: number; filtrosLocais: Filtro[] }>(),
  ),
  getFiltroApiSecaoSuccess: createAction('[Filtro/API] Load Filtro Secao Success', props<{ filtros: Filtro[] }>()),
  getFiltroApiSecaoFailure: createAction('[Filtro/API] Load Filtro Secao Failure', props<{ error: ApiError }>()),

  getFiltroApiFavoritos: createAction('[Filtro/Page] Buscar Filtro Favoritos '),
  getFiltroApiFavoritosSuccess: createAction(
    '[Filtro/API] Load Filtro Favoritos Success',
    props<{ filtros: Filtro[] }>(),
  ),
  getFiltroApiFavoritosFailure: createAction(
    '[Filtro/API] Load Filtro Favoritos Failure',
    props<{ error: ApiError }>(),
  ),

  getFiltroBusca: createAction(
    '[Busca/Page] Buscar Filtros de busca',
    props<{ buscaId: number; filtrosLocais: string; filtros?: Filtro[] | undefined }>(),
  ),
  getFiltroBuscaSuccess: createAction('[Filtro/API] Load Filtros de busca Success', props<{ filtros: Filtro[] }>()),
  getFiltroBuscaFailure: createAction('[Filtro/API] Load Filtros de busca Failure', props<{ error: ApiError }>()),

  getFiltroColecao: createAction(
    '[Busca/Page] Buscar Filtros de Colecao',
    props<{ colecaoId: number; filtrosLocais: string }>(),
  ),
  getFiltroColecaoSuccess: createAction('[Filtro/API] Load Filtros de Colecao Success', props<{ filtros: Filtro[] }>()),
  getFiltroColecaoFailure: createAction('[Filtro/API] Load Filtros de Colecao Failure', props<{ error: ApiError }>()),

  getFiltroMinhasLista: createAction('[Busca/Page] Buscar Filtros de Minhas Listas', props<{ listaId: number }>()),
  getFiltroMinhasListaSuccess: createAction(
    '[Filtro/API] Load Filtros de Minhas Listas Success',
    props<{ filtros: Filtro[] }>(),
  ),
  getFiltroMinhasListaFailure: createAction(
    '[Filtro/API] Load Filtros de Minhas Listas Failure',
    props<{ error: ApiError }>(),
  ),

  getFiltrosOfertas: createAction('[Filtro/Page] Buscar Filtro Ofertas '),
  getFiltrosOfertasSuccess: createAction('[Filtro/API] Load Filtro Ofertas Success', props<{ filtros: Filtro[] }>()),
  getFiltrosOfertasFailure: createAction('[Filtro/API] Load Filtro Ofertas Failure', props<{ error: ApiError }>()),
};
