import { inject } from '@angular/core';
import { ComponentStore } from '@ngrx/component-store';
import { createEntityAdapter, type EntityState, type Update } from '@ngrx/entity';
import { type Observable } from 'rxjs';
import { type Produto } from '@app/core/models/produto';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { type Pagina, PRIMEIRA_PAGINA } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** One of several lists. */
export interface VitrineProdutos {
  id: number;
  title: string;
  /** For customers of certain profiles only. */
  perfil?: boolean;
  produtos: Produto[];
  paginator: Pagina;
}

interface ListasState extends EntityState<VitrineProdutos> {
  status: RequestStatus;
  error: unknown;
}

const adapter = createEntityAdapter<VitrineProdutos>();
const { selectAll, selectEntities } = adapter.getSelectors();

const initialState: ListasState = adapter.getInitialState({ status: RequestStatus.PENDING, error: null });

/** Several lists of products, each under its id. Lives and ends with the page that provides it. */
export abstract class BaseListasProdutosStore extends ComponentStore<ListasState> {
  private readonly bucketsService = inject(BucketsService);

  readonly status$ = this.select(({ status }) => status);
  readonly loading$ = this.select(({ status }) => status === RequestStatus.LOADING);
  readonly loaded$ = this.select(({ status }) => isLoaded(status));
  readonly error$ = this.select(({ error }) => error);
  readonly listaVitrinesArray$ = this.select(selectAll);
  readonly selectEntities$ = this.select(selectEntities);

  constructor() {
    super(initialState);
  }

  produtos$(id: number | null | undefined): Observable<Produto[] | null> {
    return this.select(({ entities }) => (id && entities[id]?.produtos) || null);
  }

  paginator$(id: number): Observable<Pagina> {
    return this.select(({ entities }) => entities[id]?.paginator ?? PRIMEIRA_PAGINA);
  }

  page$(id: number): Observable<number> {
    return this.select(({ entities }) => entities[id]?.paginator.page ?? 1);
  }

  /** Later pages add to their list, the first one replaces it. */
  addListaProdutos(listas: VitrineProdutos[]): void {
    this.setState((state) => {
      const juntadas = listas.map((lista) => {
        const anteriores = lista.paginator.page > 1 ? (state.entities[lista.id]?.produtos ?? []) : [];
        return { ...lista, produtos: [...anteriores, ...lista.produtos] };
      });
      return adapter.upsertMany(juntadas, { ...state, status: RequestStatus.SUCCESS, error: null });
    });
  }

  updateLista(update: Update<VitrineProdutos>): void {
    this.setState((state) => adapter.updateOne(update, { ...state, status: RequestStatus.SUCCESS, error: null }));
  }

  updateStatus(status: RequestStatus): void {
    this.patchState({ status, error: null });
  }

  updateError(error: unknown): void {
    this.patchState({ error });
  }

  nextPage(id: number): void {
    const { page, total_pages } = this.paginator(id);
    if (page < total_pages) this.setPaginator(id, { page: page + 1, total_pages });
  }

  goToPage({ listaId, page }: { listaId: number; page: number }): void {
    this.updateLista({ id: listaId, changes: { produtos: [], paginator: { ...this.paginator(listaId), page } } });
  }

  resetPage(id: number): void {
    this.setPaginator(id, PRIMEIRA_PAGINA);
  }

  resetState(): void {
    this.setState(initialState);
  }

  updateProdutosAndPaginator({ bucket, ...lista }: VitrineProdutos & { bucket: string | undefined }): void {
    this.addListaProdutos([{ ...lista, produtos: lista.produtos.map((produto) => this.mapProdutos(produto, bucket)) }]);
  }

  mapProdutos(produto: Produto, bucket: string | undefined): Produto {
    return this.bucketsService.addBucketProduto(produto, bucket);
  }

  private paginator(id: number): Pagina {
    return this.get(({ entities }) => entities[id]?.paginator) ?? PRIMEIRA_PAGINA;
  }

  private setPaginator(id: number, paginator: Pagina): void {
    this.updateLista({ id, changes: { paginator } });
  }
}
