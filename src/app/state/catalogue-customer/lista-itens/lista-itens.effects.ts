/*
 * Carries out the requests for shopping lists: it reads their products page by page, changes
 * single products and puts whole lists into the cart. Received products are flattened into
 * `ListaItem` before they reach the store. The effects depend on the store as well as on actions:
 * the next page number comes from a selector, and adding a list to the cart waits until the
 * reducer has no unanswered changes. Reads replace each other, whereas changes wait in a queue.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { memoize } from 'es-toolkit';
import {
  concatMap,
  EMPTY,
  expand,
  filter,
  map,
  type Observable,
  of,
  reduce,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { type ItemListaRecebido, ListaItensApiService } from '@app/core/api/clients/lista-itens-api.service';
import { insistir } from '@app/core/api/insistir';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { type ListaItem } from '@app/core/models/lista-item';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { forgetAt, sendAgainAt } from '@app/state/base/forget-at';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { IncluirProdutosService } from '@app/state/cart-checkout/carrinho/incluir-produtos.service';
import { ItensAdicionadosService } from '@app/state/cart-checkout/carrinho/itens-adicionados.service';
import { ItensQueFaltamService } from '@app/state/cart-checkout/carrinho/itens-que-faltam.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { FiltroActions } from '@app/state/catalogue-customer/filtro/filtro.actions';
import { ListaItensActions } from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';
import { listaItensSelectors } from '@app/state/catalogue-customer/lista-itens/lista-itens.selectors';
import { ListaActions } from '@app/state/catalogue-customer/lista/lista.actions';
import { temMais } from '@app/state/catalogue-customer/produtos/tem-mais';

@Injectable()
export class ListaItensEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly listaItensApiService = inject(ListaItensApiService);
  private readonly bucketProduto$ = inject(BucketsFacade).bucketProduto$;
  private readonly bucketsService = inject(BucketsService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  /**
   * Emits the branch and the `cd` as a pair, because the requests need the ids of both.
   */
  private readonly filialECd$ = inject(CdFacade).filialECdSelecionado$;
  private readonly incluirProdutosService = inject(IncluirProdutosService);
  private readonly itensAdicionadosService = inject(ItensAdicionadosService);
  private readonly itensQueFaltamService = inject(ItensQueFaltamService);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);
  private readonly messageService = inject(MessageService);

  /**
   * `switchMap` drops the answer to an older request, so products of a list that the customer has
   * left can't overwrite those of the current one.
   */
  getItensLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.getItensMinhaLista),
      attachLatest(this.filialECd$, this.bucketProduto$),
      switchMap(([{ listaId, departamentoId }, [filial, cd], bucket]) =>
        this.listaItensApiService.getItensMinhaLista(filial.id, cd.id, listaId, departamentoId).pipe(
          // If a change of a list succeeds before the products have loaded, request them again: the first answer would
          // be out of date.
          sendAgainAt(this.actions$, ListaItensActions.editItemListaSuccess),
          take(1),
          mapLeitura({
            next: (resposta) => ListaItensActions.getItensMinhaListaSuccess(this.paginaDe(resposta, bucket)),
            error: (error: ApiError) => ListaItensActions.getItensMinhaListaFailure({ error }),
          }),
        ),
      ),
      // Forget the request when the list is deleted, because a change of the `cd` would repeat the request.
      forgetAt(this.actions$, ListaActions.excluirListaSuccess),
    ),
  );

  /**
   * Unlike the first page, this uses `attachLatestOnce`: a change of the `cd` must not repeat the
   * request for a next page, since the list then starts again from its first page.
   */
  nextPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.nextPage),
      attachLatestOnce(this.filialECd$, this.bucketProduto$),
      switchMap(([{ listaId, departamentoId }, [filial, cd], bucket]) => {
        // Create the request for a page only once: `httpErrorInterceptor` then recognises a retry, and shows only one
        // message.
        const ler = memoize((page: number) =>
          this.listaItensApiService.getItensMinhaLista(filial.id, cd.id, listaId, departamentoId, page),
        );
        // The page number is watched, not read once. If a product is removed while a page is
        // loading, the reducer may set `pagina` back by one. `switchMap` then drops the running
        // request and reads the page that is now due. `take(1)` ends the watching after the first
        // answer, because the success itself changes the page number and would otherwise load page
        // after page.
        return this.store.select(listaItensSelectors.getPaginaPedida).pipe(
          switchMap((page) => (page ? ler(page) : EMPTY)),
          take(1),
          mapLeitura({
            next: (resposta) => ListaItensActions.nextPageSuccess(this.paginaDe(resposta, bucket)),
            error: (error: ApiError) => ListaItensActions.nextPageFailure({ error }),
          }),
          // When the department or the `cd` changes, the list is loaded again from its first page: drop the next page
          // of the old list.
          takeUntil(
            this.actions$.pipe(
              ofType(ListaItensActions.getItensMinhaLista, ListaItensActions.getItensMinhaListaSuccess),
            ),
          ),
        );
      }),
    ),
  );

  /**
   * Sends the changes of shopping lists one after the other. If an answer is lost, sends the change again. This is
   * safe, because the change sets the same quantity again.
   */
  editItemLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.editItemLista, ListaItensActions.addItemLista),
      attachLatestOnce(this.filialECd$, this.bucketProduto$),
      concatMap(([pedido, [filial, cd], bucket]) => {
        const { produto_id, listaId } = pedido;
        // `addItemLista` keeps the quantity of a product that is on the list already.
        const quantidade$ =
          pedido.type === ListaItensActions.editItemLista.type
            ? of(pedido.quantidade)
            : this.lerTodos(filial.id, cd.id, listaId).pipe(
                map((itens) => itens.find(({ produto }) => produto.produto_id === produto_id)?.quantidade || 1),
              );
        // For `addItemLista`, a product that is on the list with quantity 3 is sent with 3 again.
        // A product that isn't found gives undefined, and `|| 1` turns this into 1. `insistir`
        // stands after the `switchMap`, so it covers both the reading of the quantity and the
        // sending of the change.
        return quantidade$.pipe(
          switchMap((quantidade) =>
            this.listaItensApiService.atualizarItensMinhaLista(
              { minha_lista_id: listaId, quantidade, produto_id },
              filial.id,
              cd.id,
            ),
          ),
          insistir(),
          mapResponse({
            // `mudanca` must be the dispatched action itself, not a copy. The reducer compares by
            // identity, so a copy would stay in `porResponder`, and adding a list to the cart
            // would wait forever.
            next: ({ data }) =>
              ListaItensActions.editItemListaSuccess({
                mudanca: pedido,
                produto: this.achatar(data, bucket),
                showMessage: 'showMessage' in pedido ? pedido.showMessage : true,
              }),
            // The error is caught inside `concatMap`, so the queue goes on with the next change
            // after a failure.
            error: (error: ApiError) => ListaItensActions.editItemListaFailure({ mudanca: pedido, error }),
          }),
        );
      }),
    ),
  );

  /**
   * Without `dispatch: false`, NgRx would dispatch the same success action again, and the effect
   * would answer itself in an endless loop.
   */
  editItemListaSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ListaItensActions.editItemListaSuccess),
        filter(({ showMessage }) => showMessage),
        tap(() => this.messageService.openSuccessMessage('Item adicionado à lista!', 1.5)),
      ),
    { dispatch: false },
  );

  /**
   * Loads the departments of the list again when a product was removed, because it may have been the last product of
   * its department.
   */
  atualizarFiltros$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.editItemListaSuccess),
      filter(({ produto }) => produto.quantidade === 0),
      map(({ mudanca }) => FiltroActions.getFiltroMinhasLista({ listaId: mudanca.listaId })),
    ),
  );

  /**
   * Adds the products of a list to the cart. First waits until the store has answered all changes of shopping lists,
   * because otherwise the cart would get old quantities.
   */
  addItensListaCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.addItensListaCarrinho),
      this.incluirProdutosService.incluir({
        nome: ({ listaId }) => `lista ${listaId}`,
        // `take(1)` lets the list be sent once. Without it, the request would be sent again
        // whenever a later change of a list has been answered.
        enviar: ({ listaId }, filialId, cdId) =>
          this.store.select(listaItensSelectors.isTudoRespondido).pipe(
            filter(Boolean),
            take(1),
            switchMap(() => this.listaItensApiService.adicionarItensListaNoCarrinho(filialId, cdId, listaId)),
          ),
        // Needs the products of all pages, because a comparison with the first page alone would
        // overlook the rest of a long list.
        faltam: ({ listaId }, filialId, cdId, incluidos) =>
          this.itensQueFaltamService.achar(this.lerTodos(filialId, cdId, listaId), incluidos),
        next: ({ carrinho, itemAtualizado, itemNaoAtualizados }) =>
          ListaItensActions.addItensListaCarrinhoSuccess({
            carrinho,
            itensAtualizados: itemAtualizado,
            itensNaoAtualizados: itemNaoAtualizados,
          }),
        error: (error) => ListaItensActions.addItensListaCarrinhoFailure({ error }),
      }),
    ),
  );

  /**
   * Runs after the products were added. It only calls other services and facades, so it dispatches
   * no action of its own.
   */
  itensNoCarrinho$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ListaItensActions.addItensListaCarrinhoSuccess),
        tap(({ carrinho, itensAtualizados, itensNaoAtualizados }) => {
          if (itensNaoAtualizados.length) this.substituirProdutoService.openSubstituirProdutos(itensNaoAtualizados);
          else this.itensAdicionadosService.oferecerFinalizarCompra();
          if (carrinho) this.carrinhoFacade.setCarrinho(carrinho);
          // Set the items from the answer before requesting the cart's items, so that they can't
          // replace the result of that newer request.
          this.carrinhoItensFacade.setItens(itensAtualizados);
          this.carrinhoItensFacade.getItensCarrinho();
        }),
      ),
    { dispatch: false },
  );

  getItensMinhaListaFailure$ = mostrarRecusa(ListaItensActions.getItensMinhaListaFailure);
  editItemListaFailure$ = mostrarRecusa(ListaItensActions.editItemListaFailure);
  addItensListaCarrinhoFailure$ = mostrarRecusa(ListaItensActions.addItensListaCarrinhoFailure);

  /**
   * Reads the products of all departments of a list, and emits them once as a single array. If one
   * page fails, the whole result fails, so callers never work with part of a list.
   */
  private lerTodos(filialId: number, cdId: number, listaId: number): Observable<ItemListaRecebido[]> {
    const ler = (page: number) =>
      this.listaItensApiService.getItensMinhaLista(filialId, cdId, listaId, undefined, page, true);
    // `expand` feeds each answer back in. With three pages, page 1 leads to page 2 and page 2 to
    // page 3, after which `EMPTY` ends the chain. An answer without a paginator counts as the last
    // one. The pages are read one after the other, which keeps the products in order.
    return ler(1).pipe(
      expand(({ paginator }) => (paginator && temMais(paginator) ? ler(paginator.page + 1) : EMPTY)),
      reduce((itens: ItemListaRecebido[], { data }) => [...itens, ...data], []),
    );
  }

  /**
   * Builds the payload that `getItensMinhaListaSuccess` and `nextPageSuccess` share. The paginator
   * is passed on unchanged, because the reducer uses it to decide whether there is a next page.
   */
  private paginaDe({ data, paginator }: ApiResponse<ItemListaRecebido[]>, bucket: string | undefined) {
    return { itens: data.map((item) => this.achatar(item, bucket)), pagina: paginator };
  }

  /**
   * `quantidade` comes after the spread, so the quantity on the list wins over a field of the same
   * name in the product. A quantity of 0 must be kept: the reducer and `atualizarFiltros$`
   * recognise a removed product by it.
   */
  private achatar({ produto, quantidade }: ItemListaRecebido, bucket: string | undefined): ListaItem {
    return { ...this.bucketsService.addBucketProduto(produto, bucket), quantidade };
  }
}
