import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { concatMap, filter, forkJoin, map, mergeMap, type Observable, switchMap, tap } from 'rxjs';
import { AnalyticsActions } from '@app/core/analytics/analytics.actions';
import { ListaApiService } from '@app/core/api/clients/lista-api.service';
import { insistir } from '@app/core/api/insistir';
import { type ApiError } from '@app/core/models/api';
import { type Lista } from '@app/core/models/lista';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { concatOnce } from '@app/state/base/concat-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ListaItensActions } from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';
import { ListaActions } from '@app/state/catalogue-customer/lista/lista.actions';
import { listaSelectors } from '@app/state/catalogue-customer/lista/lista.selectors';

@Injectable()
export class ListaEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly listaApiService = inject(ListaApiService);
  private readonly cdFacade = inject(CdFacade);
  private readonly messageService = inject(MessageService);
  private readonly listas$ = inject(Store).select(listaSelectors.getListas);

  /**
   * Loads the shopping lists, and loads them again after each change of a list. The answer to an earlier request may
   * not contain that change.
   */
  getListas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        ListaActions.getListas,
        ListaActions.criarListaSuccess,
        ListaActions.editarListaSuccess,
        ListaActions.excluirListaSuccess,
      ),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([, [filial, cd]]) =>
        this.ler(filial.id, cd.id).pipe(
          mapLeitura({
            next: (listas) => ListaActions.getListasSuccess({ listas }),
            error: (error: ApiError) => ListaActions.getListasFailure({ error }),
          }),
        ),
      ),
    ),
  );

  getLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.getLista),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      switchMap(([{ listaId }, [filial, cd]]) =>
        this.listaApiService.getMinhaLista(filial.id, cd.id, listaId).pipe(
          mapLeitura({
            next: ({ data }) => ListaActions.getListaSuccess({ lista: data }),
            error: (error: ApiError) => ListaActions.getListaFailure({ error, listaId }),
          }),
        ),
      ),
    ),
  );

  /**
   * Creates a shopping list, but only one if the customer presses twice. If the answer is lost, reads all lists: a new
   * list with the same name shows that the store has created it.
   */
  criarLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.criarLista),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$, this.listas$),
      concatOnce(
        ([{ novaLista }]) => novaLista.nome,
        ([{ novaLista, produto }, [filial, cd], antes]) =>
          this.listaApiService.criarLista(filial.id, novaLista).pipe(
            map(({ data }) => data),
            conferirEscrita(
              this.ler(filial.id, cd.id, true).pipe(
                map((listas) =>
                  listas.filter(({ lista_id, nome }) => nome === novaLista.nome && !antes[lista_id]).at(-1),
                ),
                filter((lista) => lista !== undefined),
              ),
            ),
            mapResponse({
              next: (lista) => ListaActions.criarListaSuccess({ lista, produto }),
              error: (error: ApiError) => ListaActions.criarListaFailure({ error }),
            }),
          ),
      ),
    ),
  );

  /**
   * Puts the product on the new list. The component in which the customer chooses a list can't do this, because the
   * customer may have closed it by then.
   */
  incluirNaNova$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.criarListaSuccess),
      mergeMap(({ lista, produto }) =>
        produto
          ? [
              ListaItensActions.addItemLista({ produto_id: produto.produto_id, listaId: lista.lista_id }),
              AnalyticsActions.addMinhaLista({ product: produto }),
            ]
          : [],
      ),
    ),
  );

  /**
   * Saves the new name of a list. Repeats the request if the answer is lost, because saving a name twice does no harm.
   */
  editarLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.editarLista),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      concatMap(([{ lista }, [filial, cd]]) =>
        this.listaApiService.editarLista(filial.id, cd.id, lista).pipe(
          insistir(),
          mapResponse({
            next: ({ data }) => ListaActions.editarListaSuccess({ lista: data }),
            error: (error: ApiError) => ListaActions.editarListaFailure({ error }),
          }),
        ),
      ),
    ),
  );

  excluirLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaActions.excluirLista),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      concatMap(([{ listaId }, [filial, cd]]) =>
        this.listaApiService.excluirLista(filial.id, listaId).pipe(
          conferirEscrita<unknown>(
            this.ler(filial.id, cd.id, true).pipe(
              filter((listas) => !listas.some(({ lista_id }) => lista_id === listaId)),
            ),
          ),
          mapResponse({
            next: () => ListaActions.excluirListaSuccess({ listaId }),
            error: (error: ApiError) => ListaActions.excluirListaFailure({ error }),
          }),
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
          // Leave the page of the deleted list, unless the customer has gone on to another page already.
          const [, , , aberta] = this.router.url.split(/[/?]/);
          if (aberta !== String(listaId) || this.router.currentNavigation()) return;
          // `replaceUrl` is set, because "Voltar" must not lead to the deleted list.
          void this.router.navigateByUrl('/minhas-listas', { replaceUrl: true });
        }),
      ),
    { dispatch: false },
  );

  criarListaFailure$ = mostrarRecusa(ListaActions.criarListaFailure);
  editarListaFailure$ = mostrarRecusa(ListaActions.editarListaFailure);
  excluirListaFailure$ = mostrarRecusa(ListaActions.excluirListaFailure);

  private ler(filialId: number, cdId: number, calada = false): Observable<Lista[]> {
    return forkJoin([
      this.listaApiService.getMinhasListas(filialId, cdId, calada),
      this.listaApiService.getListasCompartilhadas(filialId, cdId, calada),
    ]).pipe(map((respostas) => respostas.flatMap(({ data }) => data)));
  }
}
