import { inject } from '@angular/core';
import { tapResponse } from '@ngrx/operators';
import {
  BehaviorSubject,
  combineLatest,
  filter,
  map,
  type Observable,
  type OperatorFunction,
  queueScheduler,
  subscribeOn,
  switchMap,
} from 'rxjs';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError, type ApiResponse, type Paginator } from '@app/core/models/api';
import { type Produto } from '@app/core/models/produto';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { RequestStatus } from '@app/state/base/request-status';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { comBucket, injectLoja, type Loja } from '@app/state/catalogue-customer/produtos/loja';

export type Pagina = Pick<Paginator, 'page' | 'total_pages'> & Partial<Paginator>;

export const PRIMEIRA_PAGINA: Pagina = { page: 1, total_pages: 1 };

interface ProdutosData {
  produtos: Produto[];
  paginator: Pagina;
}

type Resposta = Observable<ApiResponse<Produto[]>>;

/** One list of products, page after page. Lives and ends with the page that provides it. */
export abstract class BaseProdutosStore extends BaseComponentStore<ProdutosData> {
  private readonly bucketsService = inject(BucketsService);

  readonly produtos$ = this.select(({ data }) => data.produtos);
  readonly paginator$ = this.select(({ data }) => data.paginator);
  readonly page$ = this.select(({ data }) => data.paginator.page);

  protected readonly loja$ = injectLoja().pipe(filter(comBucket));

  /** Where the list starts again in another centre. */
  private inicio = 1;
  private readonly tentativa$ = new BehaviorSubject<void>(undefined);
  /** Now, after each change, and again when one that failed is asked for anew. */
  private readonly pedidos$ = combineLatest([this.page$, this.tentativa$]).pipe(
    map(([page]) => page),
    filter((page) => page > 0),
  );

  private readonly patchData = this.updater<Partial<ProdutosData>>((state, changes) => ({
    ...state,
    data: { ...state.data, ...changes },
  }));

  constructor() {
    super({ produtos: [], paginator: PRIMEIRA_PAGINA });
  }

  /** Later pages add to the list, the first one replaces it. */
  setData({ produtos, paginator }: ProdutosData): void {
    const anteriores = paginator.page > 1 ? this.get(({ data }) => data.produtos) : [];
    this.updateData({ produtos: [...anteriores, ...produtos], paginator });
  }

  updateProdutosAndPaginator({ data, paginator }: ApiResponse<Produto[]>, bucket: string | undefined): void {
    const produtos = data.map((produto) => this.mapProdutos(produto, bucket));
    this.setData({ produtos, paginator: paginator ?? PRIMEIRA_PAGINA });
  }

  /** The end of the scroll reports itself many times: only one page is on its way. A page that failed comes again. */
  nextPage(): void {
    const { status, data } = this.get();
    const { page, total_pages } = data.paginator;
    if (status === RequestStatus.LOADING) return;
    if (status === RequestStatus.ERROR) this.tentativa$.next();
    else if (page < total_pages) this.patchData({ paginator: { page: page + 1, total_pages } });
  }

  goToPage(page: number): void {
    this.inicio = page;
    this.patchData({ produtos: [], paginator: { ...this.get(({ data }) => data.paginator), page } });
  }

  resetPage(): void {
    this.inicio = 1;
    this.patchData({ paginator: PRIMEIRA_PAGINA });
  }

  resetState(): void {
    this.inicio = 1;
    this.patchData({ produtos: [], paginator: PRIMEIRA_PAGINA });
  }

  mapProdutos(produto: Produto, bucket: string | undefined): Produto {
    return this.bucketsService.addBucketProduto(produto, bucket);
  }

  /** Runs once for each call. */
  protected umaVez<Args>(call: (loja: Loja, args: Args) => Resposta) {
    return this.effect<Args>((args$) =>
      args$.pipe(
        attachLatestOnce(this.loja$),
        switchMap(([args, loja]) => this.carregar(call(loja, args), loja)),
      ),
    );
  }

  /**
   * Runs with the last argument for each page and, unless `atrelar` says otherwise, for each centre. Another centre has
   * other products and prices, so the list starts again there.
   */
  protected combinado<Args>(
    call: (loja: Loja, args: Args, page: number) => Resposta,
    atrelar: OperatorFunction<Args, [Args, Loja]> = attachLatest(this.loja$),
  ) {
    return this.effect<Args>((args$) => {
      let cdId: number | undefined;
      return args$.pipe(
        atrelar,
        switchMap(([args, loja]) => {
          if (cdId !== undefined && cdId !== loja.cdId) this.recomecar();
          cdId = loja.cdId;
          return this.pedidos$.pipe(
            // A change of state waits while an action is under way, and the page must be read after it.
            subscribeOn(queueScheduler),
            switchMap((page) => this.carregar(call(loja, args, page), loja)),
          );
        }),
      );
    });
  }

  protected carregar(resposta: Resposta, { bucket }: Loja): Resposta {
    this.updateStatus(RequestStatus.LOADING);
    return resposta.pipe(
      tapResponse({
        next: (reply) => this.updateProdutosAndPaginator(reply, bucket),
        error: (error: ApiError) => this.updateError(mensagemDoServidor(error)),
      }),
    );
  }

  private recomecar(): void {
    this.patchData({ produtos: [], paginator: { ...PRIMEIRA_PAGINA, page: this.inicio } });
  }
}
