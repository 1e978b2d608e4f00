import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import {
  concatAll,
  concatMap,
  EMPTY,
  expand,
  filter,
  first,
  map,
  merge,
  type Observable,
  of,
  startWith,
  switchMap,
  takeUntil,
  takeWhile,
  tap,
  throwError,
  toArray,
} from 'rxjs';
import { ListaItensApiService } from '@app/core/api/clients/lista-itens-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError, type Paginator } from '@app/core/models/api';
import { type ListaItem } from '@app/core/models/lista-item';
import { type Produto } from '@app/core/models/produto';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { forgetAt } from '@app/state/base/forget-at';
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
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { listaItensSelectors } from '@app/state/catalogue-customer/lista-itens/lista-itens.selectors';

interface ItemRecebido {
  produto: Produto;
  quantidade: number;
}

const NAO_SALVA: ApiError = {
  status: 200,
  error: { error: 'Nem todas as alterações da lista foram salvas. Confira a lista e tente novamente.' },
};

@Injectable()
export class ListaItensEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly listaItensApiService = inject(ListaItensApiService);
  private readonly listaItensFacade = inject(ListaItensFacade);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly incluirProdutosService = inject(IncluirProdutosService);
  private readonly itensAdicionadosService = inject(ItensAdicionadosService);
  private readonly itensQueFaltamService = inject(ItensQueFaltamService);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);
  private readonly messageService = inject(MessageService);

  /** The page from which the next one was asked for last; the end of the scroll reports itself many times. */
  private pedidaDepoisDe: number | null = null;

  /** What is being read then may be from before: it is read again. */
  private readonly escritas$ = this.actions$.pipe(ofType(ListaItensActions.editItemListaSuccess));
  /** They may have been made: also what was read before is read again. */
  private readonly duvidas$ = this.actions$.pipe(
    ofType(ListaItensActions.editItemListaFailure),
    filter(({ error }) => isIncerta(error)),
  );

  getItensLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.getItensMinhaLista),
      attachLatest(this.cdFacade.filialECdSelecionado$, this.bucketsFacade.bucketProduto$),
      switchMap(([{ listaId, departamentoId }, [filial, cd], bucket]) => {
        const leitura$ = this.listaItensApiService.getItensMinhaLista(filial.id, cd.id, listaId, departamentoId).pipe(
          mapLeitura({
            next: ({ data, paginator }) =>
              ListaItensActions.getItensMinhaListaSuccess({
                itens: data.map((item) => this.achatar(item, bucket)),
                pagina: paginator,
              }),
            error: (error: ApiError) => ListaItensActions.getItensMinhaListaFailure({ error }),
          }),
        );
        const nova$ = this.escritas$.pipe(
          startWith(null),
          switchMap(() => leitura$),
          takeWhile(({ type }) => type !== ListaItensActions.getItensMinhaListaSuccess.type, true),
        );
        return this.duvidas$.pipe(
          startWith(null),
          switchMap(() => nova$),
        );
      }),
      forgetAt(this.actions$, ListaItensActions.resetItensMinhaLista),
    ),
  );

  /** After a failure the same page may be asked for again. */
  recomecaPaginas$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          ListaItensActions.getItensMinhaListaSuccess,
          ListaItensActions.resetItensMinhaLista,
          ListaItensActions.nextPageFailure,
        ),
        tap(() => (this.pedidaDepoisDe = null)),
      ),
    { dispatch: false },
  );

  nextPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.nextPage),
      attachLatestOnce(
        this.cdFacade.filialECdSelecionado$,
        this.bucketsFacade.bucketProduto$,
        this.store.select(listaItensSelectors.getPagina()),
      ),
      filter(([, , , pagina]) => (pagina?.page ?? 0) !== this.pedidaDepoisDe),
      tap(([, , , pagina]) => (this.pedidaDepoisDe = pagina?.page ?? 0)),
      switchMap(([{ listaId, departamentoId }, [filial, cd], bucket, pagina]) =>
        this.listaItensApiService
          .getItensMinhaLista(filial.id, cd.id, listaId, departamentoId, proximaPagina(pagina))
          .pipe(
            mapLeitura({
              next: ({ data, paginator }) =>
                ListaItensActions.nextPageSuccess({
                  itens: data.map((item) => this.achatar(item, bucket)),
                  pagina: paginator,
                }),
              error: (error: ApiError) => ListaItensActions.nextPageFailure({ error }),
            }),
            // The list begins anew: for another department, or in another centre.
            takeUntil(
              this.actions$.pipe(
                ofType(ListaItensActions.getItensMinhaLista, ListaItensActions.getItensMinhaListaSuccess),
              ),
            ),
          ),
      ),
      forgetAt(this.actions$, ListaItensActions.resetItensMinhaLista),
    ),
  );

  editItemLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.editItemLista, ListaItensActions.addItemLista),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$, this.bucketsFacade.bucketProduto$),
      concatMap(([pedido, [filial, cd], bucket]) => {
        const { produto_id, listaId } = pedido;
        const isEdicao = pedido.type === ListaItensActions.editItemLista.type;
        const naLista = (calada = false) => this.itemNaLista(filial.id, cd.id, Number(listaId), produto_id, calada);
        // A quantity is sent as a whole: added, there are never fewer than before.
        const quantidade$ = isEdicao ? of(pedido.quantidade) : naLista().pipe(map((item) => item?.quantidade || 1));
        return quantidade$.pipe(
          switchMap((quantidade) =>
            this.listaItensApiService
              .atualizarItensMinhaLista({ minha_lista_id: listaId, quantidade, produto_id }, filial.id, cd.id)
              .pipe(
                conferirEscrita(
                  naLista(true).pipe(
                    map((item) => item ?? { produto: { produto_id } as Produto, quantidade: 0 }),
                    filter((item) => item.quantidade === quantidade),
                    map((data) => ({ data })),
                  ),
                ),
              ),
          ),
          mapResponse({
            next: ({ data }) =>
              ListaItensActions.editItemListaSuccess({
                produto: this.achatar(data, bucket),
                listaId,
                showMessage: isEdicao ? pedido.showMessage : true,
              }),
            error: (error: ApiError) => ListaItensActions.editItemListaFailure({ error, produto_id, listaId }),
          }),
        );
      }),
    ),
  );

  editItemListaSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ListaItensActions.editItemListaSuccess),
        filter(({ showMessage }) => showMessage),
        tap(() => this.messageService.openSuccessMessage('Item adicionado à lista!', 1.5)),
      ),
    { dispatch: false },
  );

  deleteItemListaSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.editItemListaSuccess),
      filter(({ produto }) => produto.quantidade === 0),
      map(({ produto: { produto_id }, listaId }) => ListaItensActions.deleteItemListaSuccess({ produto_id, listaId })),
    ),
  );

  /** Of the list that is open: by now it may be another one. */
  atualizarFiltros$ = createEffect(() =>
    merge(this.actions$.pipe(ofType(ListaItensActions.deleteItemListaSuccess)), this.duvidas$).pipe(
      attachLatestOnce(this.store.select(listaItensSelectors.getListaId())),
      filter(([{ listaId }, aberta]) => Number(listaId) === aberta),
      map(([{ listaId }]) => FiltroActions.getFiltroMinhasLista({ listaId: Number(listaId) })),
    ),
  );

  addItensListaCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaItensActions.addItensListaCarrinho),
      this.incluirProdutosService.incluir({
        nome: ({ listaId }) => `lista ${listaId}`,
        enviar: ({ listaId }, filialId, cdId) =>
          this.listaItensFacade
            .mudancasFeitas(listaId)
            .pipe(
              switchMap((feitas) =>
                feitas
                  ? this.listaItensApiService.adicionarItensListaNoCarrinho(filialId, cdId, listaId)
                  : throwError(() => NAO_SALVA),
              ),
            ),
        faltam: ({ listaId }, filialId, cdId, incluidos) =>
          this.itensQueFaltamService.achar(
            this.paginas(filialId, cdId, listaId, true).pipe(concatAll(), toArray()),
            incluidos,
          ),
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

  itensNoCarrinho$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ListaItensActions.addItensListaCarrinhoSuccess),
        tap(({ carrinho, itensAtualizados, itensNaoAtualizados }) => {
          if (itensNaoAtualizados.length) this.substituirProdutoService.openSubstituirProdutos(itensNaoAtualizados);
          else this.itensAdicionadosService.oferecerFinalizarCompra();
          if (carrinho) this.carrinhoFacade.setCarrinho(carrinho);
          this.carrinhoItensFacade.setItens(itensAtualizados);
          this.carrinhoItensFacade.getItensCarrinho();
        }),
      ),
    { dispatch: false },
  );

  getItensMinhaListaFailure$ = mostrarRecusa(ListaItensActions.getItensMinhaListaFailure);
  editItemListaFailure$ = mostrarRecusa(ListaItensActions.editItemListaFailure);
  addItensListaCarrinhoFailure$ = mostrarRecusa(ListaItensActions.addItensListaCarrinhoFailure);

  /** The product may stand on any page of the list. */
  private itemNaLista(
    filialId: number,
    cdId: number,
    listaId: number,
    produtoId: number,
    calada = false,
  ): Observable<ItemRecebido | undefined> {
    return this.paginas(filialId, cdId, listaId, calada).pipe(
      map((itens) => itens.find(({ produto }) => produto.produto_id === produtoId)),
      first(Boolean, undefined),
    );
  }

  /** The whole list, one page after the other. */
  private paginas(filialId: number, cdId: number, listaId: number, calada: boolean): Observable<ItemRecebido[]> {
    const ler = (page: number) =>
      this.listaItensApiService.getItensMinhaLista(filialId, cdId, listaId, undefined, page, calada);
    return ler(1).pipe(
      expand(({ paginator }) =>
        paginator && paginator.page < paginator.total_pages ? ler(paginator.page + 1) : EMPTY,
      ),
      map(({ data }) => data),
    );
  }

  private achatar({ produto, quantidade }: ItemRecebido, bucket: string | undefined): ListaItem {
    return { ...this.bucketsService.addBucketProduto(produto, bucket), quantidade };
  }
}

/** Past the end, the last page again: it adds nothing. */
const proximaPagina = (pagina: Paginator | undefined): number =>
  pagina ? Math.min(pagina.page + 1, Math.max(pagina.total_pages, 1)) : 1;
