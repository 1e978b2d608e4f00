import { inject } from '@angular/core';
import { dequal } from 'dequal/lite';
import { filter, type Observable, of, startWith, Subject, switchMap } from 'rxjs';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiResponse, type Paginator } from '@app/core/models/api';
import { type Produto } from '@app/core/models/produto';
import { attachLatest } from '@app/state/base/attach-latest';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { mapLeitura } from '@app/state/base/map-leitura';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { injectLoja, type Loja } from '@app/state/catalogue-customer/produtos/loja';

export type Pagina = Pick<Paginator, 'page' | 'total_pages'> & Partial<Paginator>;

export const PRIMEIRA_PAGINA: Pagina = { page: 1, total_pages: 1 };

interface ProdutosData {
  produtos: Produto[];
  paginator: Pagina;
  /** They couldn't be read, and may come yet. */
  aindaVem?: boolean;
}

type Resposta = Observable<ApiResponse<Produto[]>>;

interface Opcoes {
  loja$?: Observable<Loja>;
  /** The former list stays until the new one is there. */
  manterAnterior?: boolean;
}

/** One list of products, page after page. Lives and ends with the page that provides it. */
export abstract class BaseProdutosStore extends BaseComponentStore<ProdutosData> {
  private readonly bucketsService = inject(BucketsService);

  readonly produtos$ = this.select(({ data }) => data.produtos);
  readonly paginator$ = this.select(({ data }) => data.paginator);
  /** There is nothing to show, and that isn't the store's answer. */
  readonly falhou$ = this.select(({ status, data }) => status === RequestStatus.ERROR && !data.produtos.length);
  /** That is the store's answer, be it a refusal. */
  readonly respondida$ = this.select(({ status, data }) => isLoaded(status) && !data.aindaVem);

  protected readonly loja$ = injectLoja();

  /** A further page of the current list, or once more the one that failed. */
  private readonly pedida$ = new Subject<number>();
  /** Whose products the list has. */
  private lojaDaLista?: Loja;

  private readonly patchData = this.updater<Partial<ProdutosData>>((state, changes) => ({
    ...state,
    data: { ...state.data, ...changes },
  }));

  private readonly patchPage = this.updater<number>((state, page) => {
    const { total_pages } = state.data.paginator;
    return { ...state, data: { ...state.data, paginator: { page, total_pages } } };
  });

  constructor() {
    super({ produtos: [], paginator: PRIMEIRA_PAGINA });
  }

  /** Later pages add to the list, the first one replaces it. */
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

  /** The end of the scroll reports itself many times: only one page is on its way. A page that failed comes again. */
  nextPage(): void {
    const { status, data } = this.get();
    const { page, total_pages } = data.paginator;
    if (status === RequestStatus.ERROR) this.tentarDeNovo();
    else if (status !== RequestStatus.LOADING && page < total_pages) this.pedida$.next(page + 1);
  }

  /** Does nothing unless the last page asked for has failed. */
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

  /** The whole list in one answer, again for each centre. What there is already stays until it comes. */
  protected inteira<Args>(call: (loja: Loja, args: Args) => Resposta, loja$ = this.loja$) {
    return this.effect<Args>((args$) =>
      args$.pipe(
        attachLatest(loja$),
        switchMap(([args, loja]) => {
          this.entrarEm(loja);
          return this.pedida$.pipe(
            filter(() => this.get().status === RequestStatus.ERROR),
            startWith(1),
            switchMap(() => this.carregar(call(loja, args), loja)),
          );
        }),
      ),
    );
  }

  /**
   * Each call names a list. It begins at `page`, and `nextPage` adds to it. Another centre has other products and
   * prices, so the list begins again there.
   */
  protected combinado<Args extends object>(
    call: (loja: Loja, args: Args, page: number) => Resposta,
    { loja$ = this.loja$, manterAnterior = false }: Opcoes = {},
  ) {
    return this.effect<Args & { page?: number }>((args$) =>
      args$.pipe(
        attachLatest(loja$),
        switchMap(([args, loja]) => {
          const { page: inicio = 1 } = args;
          if (manterAnterior) this.entrarEm(loja);
          else this.esvaziar();
          return this.pedida$.pipe(
            startWith(inicio),
            switchMap((page) => {
              this.patchPage(page);
              if (page !== inicio) return this.carregar(call(loja, args, page), loja);
              const resposta = call(loja, args, page).pipe(
                // A filter may have left fewer pages than the address names.
                switchMap((reply) => {
                  const ultima = reply.paginator?.total_pages ?? page;
                  return ultima && ultima < page ? call(loja, args, ultima) : of(reply);
                }),
              );
              return this.carregar(resposta, loja, true);
            }),
          );
        }),
      ),
    );
  }

  /** The first page of a list leaves nothing of the former one, even if it fails. */
  protected carregar(resposta: Resposta, { bucket }: Loja, isInicio = false): Observable<void> {
    this.updateStatus(RequestStatus.LOADING);
    return resposta.pipe(
      mapLeitura({
        next: (reply) => {
          if (isInicio) this.esvaziar();
          this.updateProdutosAndPaginator(reply, bucket);
        },
        error: (error) => {
          this.patchData({ ...(isInicio && { produtos: [] }), aindaVem: isIncerta(error) });
          this.updateError(mensagemDoServidor(error));
        },
      }),
    );
  }

  /** The prices of another centre don't wait for the new ones. */
  private entrarEm(loja: Loja): void {
    if (!dequal(loja, this.lojaDaLista)) this.esvaziar();
    this.lojaDaLista = loja;
  }

  private esvaziar(): void {
    this.patchData({ produtos: [] });
  }
}
