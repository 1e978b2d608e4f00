import { inject } from '@angular/core';
import { type Observable, of, skip, startWith, Subject, switchMap, takeUntil } from 'rxjs';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiResponse, type Paginator } from '@app/core/models/api';
import { type Produto } from '@app/core/models/produto';
import { attachLatest } from '@app/state/base/attach-latest';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { mapLeitura } from '@app/state/base/map-leitura';
import { RequestStatus } from '@app/state/base/request-status';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { injectLoja, type Loja } from '@app/state/catalogue-customer/produtos/loja';
import { temMais } from '@app/state/catalogue-customer/produtos/tem-mais';

type Pagina = Pick<Paginator, 'page' | 'total_pages'> & Partial<Paginator>;

const PRIMEIRA_PAGINA: Pagina = { page: 1, total_pages: 1 };

interface ProdutosData {
  produtos: Produto[];
  paginator: Pagina;
}

interface Opcoes {
  loja$?: Observable<Loja>;
  /** True if the old products stay visible until the new list has loaded. */
  manterAnterior?: boolean;
}

/** A list of products that is loaded page by page. The list is destroyed with the component that provides it. */
export abstract class BaseProdutosStore extends BaseComponentStore<ProdutosData> {
  private readonly bucketsService = inject(BucketsService);

  readonly produtos$ = this.select(({ data }) => data.produtos);
  readonly paginator$ = this.select(({ data }) => data.paginator);
  /** True if the list is empty because the products couldn't be read. */
  readonly naoLidos$ = this.select(({ status, data }) => status === RequestStatus.ERROR && !data.produtos.length);

  protected readonly loja$ = injectLoja();

  /** Emits the number of the page to load: the next page or, after a failure, the failed page again. */
  private readonly pedida$ = new Subject<number>();

  private readonly patchData = this.updater<Partial<ProdutosData>>((state, changes) => ({
    ...state,
    data: { ...state.data, ...changes },
  }));

  constructor() {
    super({ produtos: [], paginator: PRIMEIRA_PAGINA });
    // Remove the old products as soon as the `cd` changes, because another `cd` has other products and prices.
    this.loja$.pipe(skip(1), takeUntil(this.destroy$)).subscribe(() => this.patchData({ produtos: [] }));
  }

  /** Adds a page of products to the list. The first page replaces the whole list. */
  setData({ produtos, paginator }: ProdutosData): void {
    this.setState(({ data, ...state }) => ({
      ...state,
      data: { produtos: paginator.page > 1 ? [...data.produtos, ...produtos] : produtos, paginator },
      status: RequestStatus.SUCCESS,
    }));
  }

  updateProdutosAndPaginator({ data, paginator }: ApiResponse<Produto[]>, bucket: string | undefined): void {
    const produtos = data.map((produto) => this.mapProdutos(produto, bucket));
    this.setData({ produtos, paginator: paginator ?? PRIMEIRA_PAGINA });
  }

  /**
   * Loads the next page. Does nothing while products are loading, because this method is called many times when the
   * customer scrolls to the end. After a failure, the next call tries again.
   */
  nextPage(): void {
    const { status, data } = this.get();
    if (status === RequestStatus.ERROR) this.tentarDeNovo();
    else if (status !== RequestStatus.LOADING && temMais(data.paginator)) this.pedida$.next(data.paginator.page + 1);
  }

  tentarDeNovo(): void {
    const { status, data } = this.get();
    if (status === RequestStatus.ERROR) this.pedida$.next(data.paginator.page);
  }

  resetState(): void {
    this.patchData({ produtos: [], paginator: PRIMEIRA_PAGINA });
  }

  mapProdutos(produto: Produto, bucket: string | undefined): Produto {
    return this.bucketsService.addBucketProduto(produto, bucket);
  }

  /**
   * Creates a method that loads a list of products, beginning with the page `page`. After that, `nextPage` loads the
   * following pages. When the `cd` changes, the list is loaded again.
   */
  protected combinado<Args extends object>(
    call: (loja: Loja, args: Args, page: number) => Observable<ApiResponse<Produto[]>>,
    { loja$ = this.loja$, manterAnterior = false }: Opcoes = {},
  ) {
    return this.effect<Args & { page?: number }>((args$) =>
      args$.pipe(
        attachLatest(loja$),
        switchMap(([args, loja]) => {
          const { page: inicio = 1 } = args;
          if (!manterAnterior) this.patchData({ produtos: [] });
          return this.pedida$.pipe(
            startWith(inicio),
            switchMap((page) => {
              const { total_pages } = this.get(({ data }) => data.paginator);
              this.patchData({ paginator: { page, total_pages } });
              this.updateStatus(RequestStatus.LOADING);
              // Remove the old products when the first answer for a new list arrives, even if the request has failed.
              const comecar = () => page === inicio && this.patchData({ produtos: [] });
              return call(loja, args, page).pipe(
                // If the list begins with a page that no longer exists, as from an old URL, load the last page instead.
                // If `nextPage` has asked for a missing page, the last page is in the list already.
                switchMap((reply) => {
                  const ultima = reply.paginator?.total_pages || page;
                  return page === inicio && ultima < page ? call(loja, args, ultima) : of(reply);
                }),
                mapLeitura({
                  next: (reply) => {
                    comecar();
                    this.updateProdutosAndPaginator(reply, loja.bucket);
                  },
                  error: (error) => {
                    comecar();
                    this.updateError(mensagemDoServidor(error));
                  },
                }),
              );
            }),
          );
        }),
      ),
    );
  }
}
