import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { filter, map, type Observable } from 'rxjs';
import { type Filtro } from '@app/core/models/filtro';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { FiltroActions } from '@app/state/catalogue-customer/filtro/filtro.actions';
import { filtroSelectors } from '@app/state/catalogue-customer/filtro/filtro.selectors';
import { getQueryParams, marcarOpcoes } from '@app/state/catalogue-customer/filtro/query-params';

/** For each listing, the actions that bring its filter groups from the store. */
const RECEBIDOS = {
  [FiltroOrigem.classificacaoMercadologica]: [
    FiltroActions.getFiltroApiDepartamentoSuccess,
    FiltroActions.getFiltroApiSecaoSuccess,
  ],
  [FiltroOrigem.busca]: [FiltroActions.getFiltroBuscaSuccess],
  [FiltroOrigem.colecao]: [FiltroActions.getFiltroColecaoSuccess],
  [FiltroOrigem.ofertas]: [FiltroActions.getFiltrosOfertasSuccess],
} as const;

/** The filters and the sort order of the product listings. */
@Injectable({ providedIn: 'root' })
export class FiltroFacade {
  private readonly store = inject(Store);
  private readonly actions$ = inject(Actions);

  readonly error$ = this.store.select(filtroSelectors.getError());
  readonly loaded$ = this.store.select(filtroSelectors.isLoaded());
  readonly filtroAtivoPagina$ = this.store.select(filtroSelectors.getFiltroAtivoPagina());
  readonly filtroAtivo$ = this.store.select(filtroSelectors.getFiltroAtivo());
  readonly filtroClassificacaoMercadologica$ = this.store.select(filtroSelectors.getFiltroClassificacaoMercadologica());
  readonly filtrosBusca$ = this.store.select(filtroSelectors.getFiltrosBusca());
  readonly filtroFavoritos$ = this.store.select(filtroSelectors.getFiltroFavoritos());
  readonly filtroMinhasListas$ = this.store.select(filtroSelectors.getFiltroMinhasListas());
  readonly filtrosOfertas$ = this.store.select(filtroSelectors.getFiltrosOfertas());

  /** The whole app shares this record: copy it before changing it. */
  readonly filtroOrdenacao: Filtro = {
    label: 'Ordenar por:',
    name: 'orderby',
    type: FiltroTipo.INTERNAL,
    multiple: false,
    options: [
      { label: 'Maior Preço', value: 'produto.preco:desc', checked: false },
      { label: 'Menor Preço', value: 'produto.preco:asc', checked: false },
      { label: 'Mais Vendidos', value: 'produto.quantidade_vendida:desc', checked: false },
      { label: 'A - Z', value: 'produto.descricao:asc', checked: true },
      { label: 'Z - A', value: 'produto.descricao:desc', checked: false },
    ],
  };

  readonly getQueryParams = getQueryParams;
  readonly marcarOpcoes = marcarOpcoes;

  /** Emits the filter groups whenever they are applied to a listing, but not when they arrive from the store. */
  aplicados$(pagina: FiltroOrigem): Observable<Filtro[]> {
    return this.actions$.pipe(
      ofType(FiltroActions.aplicarFiltro),
      filter(({ paginaFiltro }) => paginaFiltro === pagina),
      map(({ filtros }) => filtros),
    );
  }

  /** Emits the filter groups of a listing whenever they arrive from the store. */
  recebidos$(pagina: FiltroOrigem): Observable<Filtro[]> {
    return this.actions$.pipe(
      ofType(...RECEBIDOS[pagina]),
      map(({ filtros }) => filtros),
    );
  }

  abrirFiltro(paginaFiltro: FiltroOrigem): void {
    this.store.dispatch(FiltroActions.abrirFiltro({ paginaFiltro }));
  }

  setFiltroAtivo(paginaFiltro: FiltroOrigem): void {
    this.store.dispatch(FiltroActions.setFiltroAtivo({ paginaFiltro }));
  }

  aplicarFiltro(filtros: Filtro[], paginaFiltro: FiltroOrigem): void {
    this.store.dispatch(FiltroActions.aplicarFiltro({ filtros, paginaFiltro }));
  }

  /** `filtrosLocais`: the page's own filter groups, which are put before those of the store. */
  getFiltroApiDepartamento(cmId: number, filtrosLocais: Filtro[]): void {
    this.store.dispatch(FiltroActions.getFiltroApiDepartamento({ cmId, filtrosLocais }));
  }

  getFiltroApiSecao(cmId: number, filtrosLocais: Filtro[]): void {
    this.store.dispatch(FiltroActions.getFiltroApiSecao({ cmId, filtrosLocais }));
  }

  /**
   * Loads the filter groups of a search, unless the caller already has them (`filtros`). `filtrosLocais` is a query
   * with the options to check.
   */
  getFiltroBusca(buscaId: number, filtrosLocais: string, filtros?: Filtro[]): void {
    this.store.dispatch(FiltroActions.getFiltroBusca({ buscaId, filtrosLocais, filtros }));
  }

  getFiltroApiFavoritos(): void {
    this.store.dispatch(FiltroActions.getFiltroApiFavoritos());
  }

  getFiltrosOfertas(): void {
    this.store.dispatch(FiltroActions.getFiltrosOfertas());
  }

  getFiltroColecao(colecaoId: number, filtrosLocais: string): void {
    this.store.dispatch(FiltroActions.getFiltroColecao({ colecaoId, filtrosLocais }));
  }

  getFiltroMinhasLista(listaId: number): void {
    this.store.dispatch(FiltroActions.getFiltroMinhasLista({ listaId }));
  }
}
