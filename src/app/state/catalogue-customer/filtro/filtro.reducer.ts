import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError } from '@app/core/models/api';
import { type Filtro } from '@app/core/models/filtro';
import { type FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { FiltroActions } from '@app/state/catalogue-customer/filtro/filtro.actions';

export const filtroFeatureKey = 'filtro';

/** The groups of each filterable listing. */
interface FiltrosPorPagina {
  filtroClassificacaoMercadologica: Filtro[];
  filtrosBusca: Filtro[];
  filtroFavoritos: Filtro[];
  filtrosColecao: Filtro[];
  filtroMinhasListas: Filtro[];
  filtrosOfertas: Filtro[];
}

export interface FiltroState extends BaseState<
  /** `filtroAtivo`: the listing that the filter page edits. */
  FiltrosPorPagina & { filtroAtivo: FiltroOrigem | null },
  string | null
> {
  /** Whose groups were asked for last: the status is theirs, and those of a former page may still come. */
  pedida: keyof FiltrosPorPagina | null;
}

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
  pedida: null,
  status: RequestStatus.PENDING,
  error: null,
};

const pedidos =
  (pedida: keyof FiltrosPorPagina) =>
  (state: FiltroState): FiltroState => ({ ...state, pedida, status: RequestStatus.LOADING });

const recebidos =
  (pagina: keyof FiltrosPorPagina) =>
  (state: FiltroState, { filtros }: { filtros: Filtro[] }): FiltroState => ({
    ...state,
    data: { ...state.data, [pagina]: filtros },
    status: pagina === state.pedida ? RequestStatus.SUCCESS : state.status,
  });

const recusados =
  (pagina: keyof FiltrosPorPagina) =>
  (state: FiltroState, { error }: { error: ApiError }): FiltroState =>
    pagina === state.pedida ? { ...state, status: RequestStatus.ERROR, error: mensagemDoServidor(error) } : state;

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
    pedidos('filtroClassificacaoMercadologica'),
  ),
  on(FiltroActions.getFiltroApiFavoritos, pedidos('filtroFavoritos')),
  on(FiltroActions.getFiltroBusca, pedidos('filtrosBusca')),
  on(FiltroActions.getFiltroColecao, pedidos('filtrosColecao')),
  on(FiltroActions.getFiltroMinhasLista, pedidos('filtroMinhasListas')),
  on(FiltroActions.getFiltrosOfertas, pedidos('filtrosOfertas')),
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
    recusados('filtroClassificacaoMercadologica'),
  ),
  on(FiltroActions.getFiltroApiFavoritosFailure, recusados('filtroFavoritos')),
  on(FiltroActions.getFiltroBuscaFailure, recusados('filtrosBusca')),
  on(FiltroActions.getFiltroColecaoFailure, recusados('filtrosColecao')),
  on(FiltroActions.getFiltroMinhasListaFailure, recusados('filtroMinhasListas')),
  on(FiltroActions.getFiltrosOfertasFailure, recusados('filtrosOfertas')),
);
