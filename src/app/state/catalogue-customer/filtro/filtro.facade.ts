/*
 * Gives pages one place to load, read and apply the filters of their product lists. The loading
 * and applying methods dispatch actions, the reducer stores the outcome, and the fields that
 * select from the store read it back. `aplicados$` and `recebidos$` listen to the action stream
 * instead, so they report that something has just happened, not what the store holds now. They
 * replay nothing: a page must subscribe before it dispatches the action whose outcome it waits
 * for.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { filter, map, type Observable } from 'rxjs';
import { type Filtro } from '@app/core/models/filtro';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { FiltroActions } from '@app/state/catalogue-customer/filtro/filtro.actions';
import { filtroSelectors } from '@app/state/catalogue-customer/filtro/filtro.selectors';
import { filtroDaUrl, getQueryParams, marcarOpcoes } from '@app/state/catalogue-customer/filtro/query-params';

/** The actions that bring the filters from the store, for each kind of product list. */
const RECEBIDOS = {
  [FiltroOrigem.classificacaoMercadologica]: [
    FiltroActions.getFiltroApiDepartamentoSuccess,
    FiltroActions.getFiltroApiSecaoSuccess,
  ],
  [FiltroOrigem.busca]: [FiltroActions.getFiltroBuscaSuccess],
  [FiltroOrigem.colecao]: [FiltroActions.getFiltroColecaoSuccess],
  [FiltroOrigem.ofertas]: [FiltroActions.getFiltrosOfertasSuccess],
} as const;

@Injectable({ providedIn: 'root' })
export class FiltroFacade {
  private readonly store = inject(Store);
  private readonly actions$ = inject(Actions);

  readonly error$ = this.store.select(filtroSelectors.getError);
  readonly loaded$ = this.store.select(filtroSelectors.isLoaded);
  /**
   * Null until `abrirFiltro` or `setFiltroAtivo` has named a page.
   */
  readonly filtroAtivoPagina$ = this.store.select(filtroSelectors.getFiltroAtivoPagina);
  /**
   * Follows `filtroAtivoPagina$`: when another page becomes active, this switches to that page's
   * filters without a new request.
   */
  readonly filtroAtivo$ = this.store.select(filtroSelectors.getFiltroAtivo);
  /**
   * Departments and sections share this list, so the answer for one replaces the filters of the
   * other.
   */
  readonly filtroClassificacaoMercadologica$ = this.store.select(filtroSelectors.getFiltroClassificacaoMercadologica);
  readonly filtrosBusca$ = this.store.select(filtroSelectors.getFiltrosBusca);
  readonly filtroFavoritos$ = this.store.select(filtroSelectors.getFiltroFavoritos);
  readonly filtroMinhasListas$ = this.store.select(filtroSelectors.getFiltroMinhasListas);
  readonly filtrosOfertas$ = this.store.select(filtroSelectors.getFiltrosOfertas);

  /** The whole app shares this object, so copy it before changing it. */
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

  readonly filtroDaUrl = filtroDaUrl;
  /**
   * The default `filtroOrdenacao` gives "orderby=produto.descricao:asc", because only "A - Z" is
   * checked.
   */
  readonly getQueryParams = getQueryParams;
  /**
   * With "orderby=produto.preco:asc" the result is a copy of `filtroOrdenacao` in which only
   * "Menor Preço" is checked; the shared object keeps "A - Z".
   */
  readonly marcarOpcoes = marcarOpcoes;

  /** Emits the filters of a page whenever `aplicarFiltro` applies them, but not when they arrive from the store. */
  aplicados$(pagina: FiltroOrigem): Observable<Filtro[]> {
    // NgRx hands an action to `Actions` after the reducers have run, so the store already holds
    // these filters when a subscriber gets them.
    return this.actions$.pipe(
      ofType(FiltroActions.aplicarFiltro),
      filter(({ paginaFiltro }) => paginaFiltro === pagina),
      map(({ filtros }) => filtros),
    );
  }

  /**
   * Emits the filters of a page each time a load succeeds. A failed load emits nothing here, so a
   * page that waits for an answer must also watch `error$`.
   */
  recebidos$(pagina: FiltroOrigem): Observable<Filtro[]> {
    return this.actions$.pipe(
      ofType(...RECEBIDOS[pagina]),
      map(({ filtros }) => filtros),
    );
  }

  /**
   * The reducer handles this action exactly as it handles `setFiltroAtivo`: both make the page the
   * active one and leave its filters alone.
   */
  abrirFiltro(paginaFiltro: FiltroOrigem): void {
    this.store.dispatch(FiltroActions.abrirFiltro({ paginaFiltro }));
  }

  setFiltroAtivo(paginaFiltro: FiltroOrigem): void {
    this.store.dispatch(FiltroActions.setFiltroAtivo({ paginaFiltro }));
  }

  /**
   * Replaces the page's whole list in the store, so pass all of its filters, not just the changed
   * ones.
   */
  aplicarFiltro(filtros: Filtro[], paginaFiltro: FiltroOrigem): void {
    this.store.dispatch(FiltroActions.aplicarFiltro({ filtros, paginaFiltro }));
  }

  /** `filtrosLocais` are the page's own filters, which come before those of the store. */
  getFiltroApiDepartamento(cmId: number, filtrosLocais: Filtro[]): void {
    this.store.dispatch(FiltroActions.getFiltroApiDepartamento({ cmId, filtrosLocais }));
  }

  getFiltroApiSecao(cmId: number, filtrosLocais: Filtro[]): void {
    this.store.dispatch(FiltroActions.getFiltroApiSecao({ cmId, filtrosLocais }));
  }

  /**
   * Loads the filters of a search, unless the caller passes them as `filtros`. `filtrosLocais` is a query that names
   * the options to select.
   */
  getFiltroBusca(buscaId: number, filtrosLocais: string, filtros?: Filtro[]): void {
    this.store.dispatch(FiltroActions.getFiltroBusca({ buscaId, filtrosLocais, filtros }));
  }

  /**
   * `recebidos$` has no entry for favourites; their filters are read from `filtroFavoritos$`.
   */
  getFiltroApiFavoritos(): void {
    this.store.dispatch(FiltroActions.getFiltroApiFavoritos());
  }

  getFiltrosOfertas(): void {
    this.store.dispatch(FiltroActions.getFiltrosOfertas());
  }

  /**
   * The answer reaches a page through `recebidos$` with `FiltroOrigem.colecao`.
   */
  getFiltroColecao(colecaoId: number, filtrosLocais: string): void {
    this.store.dispatch(FiltroActions.getFiltroColecao({ colecaoId, filtrosLocais }));
  }

  getFiltroMinhasLista(listaId: number): void {
    this.store.dispatch(FiltroActions.getFiltroMinhasLista({ listaId }));
  }
}
