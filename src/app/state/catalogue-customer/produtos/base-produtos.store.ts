import { inject } from '@angular/core';
import { tapResponse } from '@ngrx/operators';
import {
  BehaviorSubject,
  combineLatest,
  distinctUntilChanged,
  filter,
  map,
  type Observable,
  switchMap,
  tap,
} from 'rxjs';
import { type ApiError, type ApiResponse, type Paginator } from '@app/core/models/api';
import { type Produto } from '@app/core/models/produto';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { RequestStatus } from '@app/state/base/request-status';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

export type Pagina = Pick<Paginator, 'page' | 'total_pages'> & Partial<Paginator>;

export const PRIMEIRA_PAGINA: Pagina = { page: 1, total_pages: 1 };

interface ProdutosData {
  produtos: Produto[];
  paginator: Pagina;
}

/** Where products are asked for. */
export interface Loja {
  filialId: number;
  cdId: number;
  bucket: string;
}

type Resposta = Observable<ApiResponse<Produto[]>>;

/** One list of products, page after page. Lives and ends with the page that provides it. */
export abstract class BaseProdutosStore extends BaseComponentStore<ProdutosData> {
  private readonly cdFacade = inject(CdFacade);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);

  readonly produtos$ = this.select(({ data }) => data.produtos);
  readonly paginator$ = this.select(({ data }) => data.paginator);
  readonly page$ = this.select(({ data }) => data.paginator.page);

  /** The store, the centre and where pictures lie, once all are known. */
  protected readonly loja$ = this.lojaCom((bucket) => Boolean(bucket));

  /** Where the list starts again in another centre. */
  private inicio = 1;
  private readonly tentativa = new BehaviorSubject(0);

  constructor() {
    super({ produtos: [], paginator: PRIMEIRA_PAGINA });
  }

  /** Later pages add to the list, the first one replaces it. */
  setData({ produtos, paginator }: ProdutosData): void {
    const anteriores = paginator.page > 1 ? this.get(({ data }) => data.produtos) : [];
    this.updateData({ produtos: [...anteriores, ...produtos], paginator });
  }

  updateProdutosAndPaginator({ data, paginator }: ApiResponse<Produto[]>, bucket: string): void {
    const produtos = data.map((produto) => this.mapProdutos(produto, bucket));
    this.setData({ produtos, paginator: paginator ?? PRIMEIRA_PAGINA });
  }

  /** The end of the scroll reports itself many times: only one page is on its way. A page that failed comes again. */
  nextPage(): void {
    const { status, data } = this.get();
    const { page, total_pages } = data.paginator;
    if (status === RequestStatus.LOADING) return;
    if (status === RequestStatus.ERROR) this.tentativa.next(this.tentativa.value + 1);
    else if (page < total_pages) this.setPaginator({ page: page + 1, total_pages });
  }

  goToPage(page: number): void {
    this.inicio = page;
    this.patchState(({ data }) => ({ data: { produtos: [], paginator: { ...data.paginator, page } } }));
  }

  resetPage(): void {
    this.inicio = 1;
    this.setPaginator(PRIMEIRA_PAGINA);
  }

  resetState(): void {
    this.inicio = 1;
    this.patchState({ data: { produtos: [], paginator: PRIMEIRA_PAGINA } });
  }

  mapProdutos(produto: Produto, bucket: string): Produto {
    return this.bucketsService.addBucketProduto(produto, bucket);
  }

  /** Runs once for each call. */
  protected umaVez<Args>(call: (loja: Loja, args: Args) => Resposta) {
    return this.effect<Args>((args$) =>
      args$.pipe(
        attachLatestOnce(this.loja$),
        switchMap(([args, loja]) => this.carregar(call(loja, args), loja.bucket)),
      ),
    );
  }

  /** Runs again with the last argument whenever the centre changes. */
  protected combinado<Args>(call: (loja: Loja, args: Args) => Resposta) {
    return this.effect<Args>((args$) =>
      combineLatest([args$, this.loja$]).pipe(
        switchMap(([args, loja]) => this.carregar(call(loja, args), loja.bucket)),
      ),
    );
  }

  /** The same, page after page; another centre has other products, so the list starts again there. */
  protected paginado<Args>(
    call: (loja: Loja, args: Args, page: number) => Resposta,
    loja$: Observable<Loja> = this.loja$,
  ) {
    return this.effect<Args>((args$) => {
      let centro: number | undefined;
      return combineLatest([args$, loja$]).pipe(
        switchMap(([args, loja]) => {
          if (centro !== undefined && centro !== loja.cdId) this.recomecar();
          centro = loja.cdId;
          return this.pagina$().pipe(map((page) => ({ args, loja, page })));
        }),
        switchMap(({ args, loja, page }) => this.carregar(call(loja, args, page), loja.bucket)),
      );
    });
  }

  protected carregar(resposta: Resposta, bucket: string): Resposta {
    this.updateStatus(RequestStatus.LOADING);
    return resposta.pipe(
      tapResponse({
        next: (reply) => this.updateProdutosAndPaginator(reply, bucket),
        error: (error: ApiError) => this.updateError(error.error?.error),
      }),
    );
  }

  protected lojaCom(isBucket: (bucket: string) => boolean): Observable<Loja> {
    return combineLatest([
      this.cdFacade.filialECdSelecionado$,
      this.bucketsFacade.bucketProduto$.pipe(
        filter((bucket) => bucket !== undefined),
        filter(isBucket),
      ),
    ]).pipe(
      map(([[filial, cd], bucket]) => ({ filialId: filial.id, cdId: cd.id, bucket })),
      distinctUntilChanged((a, b) => a.filialId === b.filialId && a.cdId === b.cdId && a.bucket === b.bucket),
    );
  }

  /** The current page, now and after each change, and again when a failed one is asked for anew. */
  protected pagina$(): Observable<number> {
    return combineLatest([this.page$, this.tentativa]).pipe(
      map(([page]) => page),
      filter((page) => page > 0),
    );
  }

  private recomecar(): void {
    this.patchState({ data: { produtos: [], paginator: { ...PRIMEIRA_PAGINA, page: this.inicio } } });
  }

  private setPaginator(paginator: Pagina): void {
    this.patchState(({ data }) => ({ data: { ...data, paginator } }));
  }
}
