import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import {
  catchError,
  combineLatest,
  concatMap,
  defer,
  distinct,
  filter,
  first,
  forkJoin,
  map,
  mergeMap,
  type Observable,
  of,
  startWith,
  switchMap,
  take,
  takeWhile,
  tap,
} from 'rxjs';
import { AnalyticsActions } from '@app/core/analytics/analytics.actions';
import { ListaApiService } from '@app/core/api/clients/lista-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { type Lista } from '@app/core/models/lista';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { concatOnce } from '@app/state/base/concat-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { EscritaUnica } from '@app/state/base/escrita-unica';
import { forgetAt } from '@app/state/base/forget-at';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ListaItensActions } from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { ListaActions } from '@app/state/catalogue-customer/lista/lista.actions';
import { listaSelectors } from '@app/state/catalogue-customer/lista/lista.selectors';

@Injectable()
export class ListaEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly listaApiService = inject(ListaApiService);
  private readonly listaItensFacade = inject(ListaItensFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly messageService = inject(MessageService);
  private readonly store = inject(Store);
  private readonly listas$ = this.store.select(listaSelectors.getListas());
  private readonly selecionada$ = this.store.select(listaSelectors.getMinhaListaSelecionadaId());

  /** What is being read then may be from before: it is read again. */
  private readonly escritas$ = this.actions$.pipe(
    ofType(ListaActions.criarListaSuccess, ListaActions.editarListaSuccess, ListaActions.excluirListaSuccess),
  );

  getListas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.getListas),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([, [filial, cd]]) =>
        this.escritas$.pipe(
          startWith(null),
          switchMap(() =>
            combineLatest({
              minhasListas: ouNull(this.listaApiService.getMinhasListas(filial.id, cd.id)),
              compartilhadas: ouNull(this.listaApiService.getListasCompartilhadas(filial.id, cd.id)),
            }),
          ),
          takeWhile(({ minhasListas, compartilhadas }) => !minhasListas || !compartilhadas, true),
          map((listas) => ListaActions.getListasSuccess(listas)),
        ),
      ),
    ),
  );

  /** A change of a list, or of what is on it, may have been made: the lists themselves tell, once they can be read. */
  relerListas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        ListaActions.criarListaFailure,
        ListaActions.editarListaFailure,
        ListaActions.excluirListaFailure,
        ListaItensActions.editItemListaFailure,
      ),
      filter(({ error }) => isIncerta(error)),
      map(() => ListaActions.getListas()),
    ),
  );

  /** Sent twice it would be two: who tries the same name again may mean the list that got no answer. */
  criarLista$ = createEffect(() =>
    defer(() => {
      let tentada: { nome: string; antes: Partial<Record<number, Lista>>; escrita: EscritaUnica } | undefined;
      return this.actions$.pipe(
        ofType(ListaActions.criarLista),
        attachLatestOnce(this.cdFacade.filialECdSelecionado$, this.listas$),
        concatOnce(
          ([{ novaLista }]) => novaLista.nome,
          ([{ novaLista }, [filial, cd], listas]) => {
            const { nome } = novaLista;
            if (tentada?.nome !== nome) tentada = { nome, antes: listas, escrita: new EscritaUnica() };
            const { antes, escrita } = tentada;
            const criada$ = this.achar(filial.id, cd.id, (lista) => lista.nome === nome && !antes[lista.lista_id]);
            return escrita.enviar(this.listaApiService.criarLista(filial.id, novaLista), criada$).pipe(
              tap(() => (tentada = undefined)),
              mapResponse({
                next: ({ data }) => ListaActions.criarListaSuccess({ lista: data, novaLista }),
                error: (error: ApiError) => ListaActions.criarListaFailure({ error, novaLista }),
              }),
            );
          },
        ),
      );
    }),
  );

  /** Where a list was made for a product. Several presses may wait for the same one. */
  incluirNaNova$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.criarLista),
      mergeMap(({ novaLista: { nome }, produto }) =>
        this.actions$.pipe(
          ofType(ListaActions.criarListaSuccess, ListaActions.criarListaFailure),
          filter(({ novaLista }) => novaLista.nome === nome),
          take(1),
          mergeMap((resposta) =>
            produto && 'lista' in resposta ? [{ produto, listaId: resposta.lista.lista_id }] : [],
          ),
        ),
      ),
      distinct(({ produto, listaId }) => `${produto.produto_id} ${listaId}`),
      mergeMap(({ produto, listaId }) => [
        ListaItensActions.addItemLista({ produto_id: produto.produto_id, listaId }),
        AnalyticsActions.addMinhaLista({ product: produto }),
      ]),
    ),
  );

  editarLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.editarLista),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      concatMap(([{ lista }, [filial, cd]]) =>
        this.listaApiService.editarLista(filial.id, cd.id, lista).pipe(
          conferirEscrita(
            this.achar(filial.id, cd.id, ({ nome, lista_id }) => nome === lista.nome && lista_id === lista.lista_id),
          ),
          mapResponse({
            next: ({ data }) => ListaActions.editarListaSuccess({ lista: data }),
            error: (error: ApiError) => ListaActions.editarListaFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /** A list that is held already needs no request. Another centre asks again, but not for a deleted list. */
  getLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.getLista),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      attachLatestOnce(this.listas$),
      switchMap(([[{ listaId }, [filial, cd]], listas]) => {
        const lista = listas[listaId];
        if (lista) return of(ListaActions.getListaSuccess({ lista }));
        return this.listaApiService.getMinhaLista(filial.id, cd.id, listaId).pipe(
          mapLeitura({
            next: ({ data }) => ListaActions.getListaSuccess({ lista: data }),
            error: (error: ApiError) => ListaActions.getListaFailure({ error }),
          }),
        );
      }),
      forgetAt(this.actions$, ListaActions.excluirLista),
    ),
  );

  excluirLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.excluirLista),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      concatMap(([{ listaId }, [filial, cd]]) =>
        this.listaItensFacade.mudancasFeitas(listaId).pipe(
          switchMap(() => this.listaApiService.excluirLista(filial.id, listaId)),
          conferirEscrita(
            this.ler(filial.id, cd.id).pipe(
              filter((listas) => !listas.some(({ lista_id }) => lista_id === listaId)),
              map(() => ({})),
            ),
          ),
          map(() => ListaActions.excluirListaSuccess({ listaId })),
          // The customer still has it, and its page is open, unless another list's is by now.
          catchError((error: ApiError) =>
            this.selecionada$.pipe(
              take(1),
              switchMap((outra) => [
                ListaActions.excluirListaFailure({ error }),
                ...(outra === null ? [ListaActions.getLista({ listaId })] : []),
              ]),
            ),
          ),
        ),
      ),
    ),
  );

  excluirListaSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ListaActions.excluirListaSuccess),
        tap(({ listaId }) => {
          this.messageService.openSuccessMessage('Lista excluida com sucesso', 1.5);
          // Whoever is elsewhere meanwhile, or on the way there, isn't led away.
          const [, , , aberta] = this.router.url.split(/[/?]/);
          if (aberta !== String(listaId) || this.router.currentNavigation()) return;
          // The way back must not lead to a list that is gone.
          void this.router.navigateByUrl('/minhas-listas', { replaceUrl: true });
        }),
      ),
    { dispatch: false },
  );

  criarListaFailure$ = mostrarRecusa(ListaActions.criarListaFailure);
  editarListaFailure$ = mostrarRecusa(ListaActions.editarListaFailure);
  excluirListaFailure$ = mostrarRecusa(ListaActions.excluirListaFailure);

  /** All of them, silently. */
  private ler(filialId: number, cdId: number): Observable<Lista[]> {
    return forkJoin([
      this.listaApiService.getMinhasListas(filialId, cdId, true),
      this.listaApiService.getListasCompartilhadas(filialId, cdId, true),
    ]).pipe(map((respostas) => respostas.flatMap(({ data }) => data)));
  }

  /** Fails where there is none. */
  private achar(filialId: number, cdId: number, procurada: (lista: Lista) => boolean): Observable<ApiResponse<Lista>> {
    return this.ler(filialId, cdId).pipe(
      map((listas) => listas.findLast(procurada)),
      first(Boolean),
      map((data) => ({ data })),
    );
  }
}

/** Null, until they can be read. */
const ouNull = (listas$: Observable<ApiResponse<Lista[]>>): Observable<Lista[] | null> =>
  listas$.pipe(mapLeitura({ next: ({ data }) => data, error: () => null }));
