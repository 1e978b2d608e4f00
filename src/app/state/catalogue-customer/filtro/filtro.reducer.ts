/*
 * Keeps the filters of each kind of product list, side by side in one feature state. A load action
 * only marks the state as loading; the matching success action then replaces one list, and a
 * failure stores a message. Applying filters writes to the same lists without a request, so a list
 * holds either what was last received or what the customer last applied.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type Filtro } from '@app/core/models/filtro';
import { type FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { FiltroActions } from '@app/state/catalogue-customer/filtro/filtro.actions';

/**
 * The module registers the reducer under this key and the selectors look the state up by it, so
 * both must use this constant.
 */
export const filtroFeatureKey = 'filtro';

/**
 * The reducer and `getFiltroAtivo` use a `FiltroOrigem` value directly as a key of this object.
 * Renaming a key here therefore means changing the matching `FiltroOrigem` value too.
 */
interface FiltrosPorPagina {
  filtroClassificacaoMercadologica: Filtro[];
  filtrosBusca: Filtro[];
  filtroFavoritos: Filtro[];
  filtrosColecao: Filtro[];
  filtroMinhasListas: Filtro[];
  filtrosOfertas: Filtro[];
}

/**
 * `filtroAtivo` is the product list whose filters the filter page shows. `status` belongs to the last request for
 * filters, no matter for which product list.
 */
export type FiltroState = BaseState<FiltrosPorPagina & { filtroAtivo: FiltroOrigem | null }, string | null>;

/**
 * The lists start empty rather than null, so readers can loop over them at once. `PENDING` tells
 * "nothing requested yet" apart from a load that returned no filters.
 */
export const initialFiltroState: FiltroState = {
  data: {
    filtroAtivo: null,
    filtroClassificacaoMercadologica: [],
    filtrosBusca: [],
    filtroFavoritos: [],
    filtrosColecao: [],
    filtroMinhasListas: [],
    filtrosOfertas: [],
  },
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Builds the success handler for one list. The `keyof` type keeps callers from naming
 * `filtroAtivo`, which isn't a list.
 */
const recebidos =
  (pagina: keyof FiltrosPorPagina) =>
  (state: FiltroState, { filtros }: { filtros: Filtro[] }): FiltroState => ({
    ...state,
    data: { ...state.data, [pagina]: filtros },
    status: RequestStatus.SUCCESS,
  });

/**
 * Loading and failing leave `data` as it is, so a page can go on showing its earlier filters.
 * `aplicarFiltro` leaves `status` alone, because no request takes place.
 */
export const filtroReducer = createReducer(
  initialFiltroState,
  on(FiltroActions.abrirFiltro, FiltroActions.setFiltroAtivo, (state, { paginaFiltro }): FiltroState => ({
    ...state,
    data: { ...state.data, filtroAtivo: paginaFiltro },
  })),
  on(FiltroActions.aplicarFiltro, (state, { filtros, paginaFiltro }): FiltroState => ({
    ...state,
    data: { ...state.data, [paginaFiltro]: filtros },
  })),
  on(
    FiltroActions.getFiltroApiDepartamento,
    FiltroActions.getFiltroApiSecao,
    FiltroActions.getFiltroApiFavoritos,
    FiltroActions.getFiltroBusca,
    FiltroActions.getFiltroColecao,
    FiltroActions.getFiltroMinhasLista,
    FiltroActions.getFiltrosOfertas,
    (state): FiltroState => ({ ...state, status: RequestStatus.LOADING }),
  ),
  on(
    FiltroActions.getFiltroApiDepartamentoSuccess,
    FiltroActions.getFiltroApiSecaoSuccess,
    recebidos('filtroClassificacaoMercadologica'),
  ),
  on(FiltroActions.getFiltroApiFavoritosSuccess, recebidos('filtroFavoritos')),
  on(FiltroActions.getFiltroBuscaSuccess, recebidos('filtrosBusca')),
  on(FiltroActions.getFiltroColecaoSuccess, recebidos('filtrosColecao')),
  on(FiltroActions.getFiltroMinhasListaSuccess, recebidos('filtroMinhasListas')),
  on(FiltroActions.getFiltrosOfertasSuccess, recebidos('filtrosOfertas')),
  on(
    FiltroActions.getFiltroApiDepartamentoFailure,
    FiltroActions.getFiltroApiSecaoFailure,
    FiltroActions.getFiltroApiFavoritosFailure,
    FiltroActions.getFiltroBuscaFailure,
    FiltroActions.getFiltroColecaoFailure,
    FiltroActions.getFiltroMinhasListaFailure,
    FiltroActions.getFiltrosOfertasFailure,
    (state, { error }): FiltroState => ({ ...state, status: RequestStatus.ERROR, error: mensagemDoServidor(error) }),
  ),
);
