/*
 * Loads the filters for each kind of page and opens the filter page. A request action is paired
 * with the selected `filial` and `cd`, whose ids go into the API call, and the answer becomes the
 * success or failure action of the same group. Within one effect `switchMap` drops an older call
 * when a newer one starts, while separate effects do not cancel each other.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { of, switchMap, tap } from 'rxjs';
import { FiltroApiService } from '@app/core/api/clients/filtro-api.service';
import { type ApiError } from '@app/core/models/api';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { FiltroActions } from '@app/state/catalogue-customer/filtro/filtro.actions';
import { marcarOpcoes } from '@app/state/catalogue-customer/filtro/query-params';

/** When the `cd` changes, each effect repeats its last request, because another `cd` has other products and filters. */
@Injectable()
export class FiltroEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly filtroApiService = inject(FiltroApiService);
  private readonly cdFacade = inject(CdFacade);

  /**
   * `dispatch: false` is required, because `tap` passes `abrirFiltro` on and dispatching it again
   * would navigate in an endless loop.
   */
  abrirFiltro$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(FiltroActions.abrirFiltro),
        tap(() => void this.router.navigateByUrl('/filtro')),
      ),
    { dispatch: false },
  );

  /**
   * Loads the filters of a department or section. A single effect handles both, because their filters share a field of
   * the state, and only the latest request may fill it.
   */
  getFiltroClassificacaoMercadologica$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FiltroActions.getFiltroApiDepartamento, FiltroActions.getFiltroApiSecao),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([pedido, [filial, cd]]) =>
        pedido.type === FiltroActions.getFiltroApiSecao.type
          ? this.filtroApiService.getFiltroApiSecao(filial.id, cd.id, pedido.cmId).pipe(
              mapLeitura({
                // Local filters come first: two local and three loaded ones give five, with the
                // local ones at positions 0 and 1. The list is built from the request each time,
                // so a repeat for another `cd` does not add the local filters twice.
                next: ({ data }) =>
                  FiltroActions.getFiltroApiSecaoSuccess({ filtros: [...pedido.filtrosLocais, ...data.filtro] }),
                // Handled on the inner call, so a failure ends only that call and the effect goes
                // on listening.
                error: (error: ApiError) => FiltroActions.getFiltroApiSecaoFailure({ error }),
              }),
            )
          : this.filtroApiService.getFiltroApiDepartamento(filial.id, cd.id, pedido.cmId).pipe(
              mapLeitura({
                // Same order as for a section, but with its own success action, so a reducer can
                // tell the two apart.
                next: ({ data }) =>
                  FiltroActions.getFiltroApiDepartamentoSuccess({ filtros: [...pedido.filtrosLocais, ...data.filtro] }),
                error: (error: ApiError) => FiltroActions.getFiltroApiDepartamentoFailure({ error }),
              }),
            ),
      ),
    ),
  );

  /**
   * The request has no payload, so the first item of the pair is skipped and only the two ids are
   * used.
   */
  getFiltroApiFavoritos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FiltroActions.getFiltroApiFavoritos),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([, [filial, cd]]) =>
        this.filtroApiService.getFiltroApiFavoritos(filial.id, cd.id).pipe(
          mapLeitura({
            next: ({ data }) => FiltroActions.getFiltroApiFavoritosSuccess({ filtros: data.filtro }),
            error: (error: ApiError) => FiltroActions.getFiltroApiFavoritosFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Answers in one of two ways. If the action brings `filtros`, their options are marked from
   * `filtrosLocais` and the success follows at once, with no API call. Otherwise the API gets
   * `filtrosLocais` along with `buscaId`. An empty array counts as given, since it is truthy; only
   * a missing `filtros` leads to the API.
   */
  getFiltroBusca$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FiltroActions.getFiltroBusca),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([{ buscaId, filtrosLocais, filtros }, [filial, cd]]) =>
        filtros
          ? of(FiltroActions.getFiltroBuscaSuccess({ filtros: marcarOpcoes(filtros, filtrosLocais) }))
          : this.filtroApiService.getFiltrosBusca(filial.id, cd.id, buscaId, filtrosLocais).pipe(
              mapLeitura({
                // Here `data` is itself the list of filters, not an object with a `filtro` field
                // as for departments, sections, favourites, lists and offers.
                next: ({ data }) => FiltroActions.getFiltroBuscaSuccess({ filtros: data }),
                error: (error: ApiError) => FiltroActions.getFiltroBuscaFailure({ error }),
              }),
            ),
      ),
    ),
  );

  /**
   * `filtrosLocais` goes to the API as text, so nothing is merged into the answer here, unlike for
   * departments and sections.
   */
  getFiltroColecao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FiltroActions.getFiltroColecao),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([{ colecaoId, filtrosLocais }, [filial, cd]]) =>
        this.filtroApiService.getFiltrosColecao(filial.id, cd.id, colecaoId, filtrosLocais).pipe(
          mapLeitura({
            // As with a search, `data` is the list itself.
            next: ({ data }) => FiltroActions.getFiltroColecaoSuccess({ filtros: data }),
            error: (error: ApiError) => FiltroActions.getFiltroColecaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Mind the argument order: this API method takes `listaId` first, while the others here start
   * with the ids of the `filial` and the `cd`.
   */
  getFiltroMinhasLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FiltroActions.getFiltroMinhasLista),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([{ listaId }, [filial, cd]]) =>
        this.filtroApiService.getFiltroApiMinhaLista(listaId, filial.id, cd.id).pipe(
          mapLeitura({
            next: ({ data }) => FiltroActions.getFiltroMinhasListaSuccess({ filtros: data.filtro }),
            error: (error: ApiError) => FiltroActions.getFiltroMinhasListaFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Works like the favourites: the action carries no data, so the result depends only on the
   * selected `filial` and `cd`.
   */
  getFiltrosOfertas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FiltroActions.getFiltrosOfertas),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([, [filial, cd]]) =>
        this.filtroApiService.getFiltrosOfertas(filial.id, cd.id).pipe(
          mapLeitura({
            next: ({ data }) => FiltroActions.getFiltrosOfertasSuccess({ filtros: data.filtro }),
            error: (error: ApiError) => FiltroActions.getFiltrosOfertasFailure({ error }),
          }),
        ),
      ),
    ),
  );
}
