/*
 * Holds several product lists in an entity state, with one shared status and error for all of
 * them. It loads nothing itself: callers report progress through `updateStatus` and `updateError`
 * and hand over finished pages, which get their picture URLs from `BucketsService` before they are
 * merged.
 */
import { inject } from '@angular/core';
import { ComponentStore } from '@ngrx/component-store';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { type Observable } from 'rxjs';
import { type Produto } from '@app/core/models/produto';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { type Pagina } from '@app/state/catalogue-customer/produtos/base-produtos.store';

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
const { selectAll } = adapter.getSelectors();

const initialState: ListasState = adapter.getInitialState({ status: RequestStatus.PENDING, error: null });

/** Several lists of products, each under its id. Lives and ends with the page that provides it. */
export abstract class BaseListasProdutosStore extends ComponentStore<ListasState> {
  private readonly bucketsService = inject(BucketsService);

  readonly status$ = this.select(({ status }) => status);
  readonly loading$ = this.select(({ status }) => status === RequestStatus.LOADING);
  readonly loaded$ = this.select(({ status }) => isLoaded(status));
  readonly error$ = this.select(({ error }) => error);
  readonly listaVitrinesArray$ = this.select(selectAll);

  constructor() {
    super(initialState);
  }

  produtos$(id: number | null | undefined): Observable<Produto[] | null> {
    // Gives null for a missing id, for 0 and for a list that isn't loaded. A loaded list without
    // products gives an empty array.
    return this.select(({ entities }) => (id && entities[id]?.produtos) || null);
  }

  /** Later pages add to their list, the first one replaces it. */
  addListaProdutos(listas: VitrineProdutos[]): void {
    this.setState((state) => {
      const juntadas = listas.map((lista) => {
        // If list 5 holds 20 products and page 2 brings 20 more, it ends with 40. If page 2
        // arrives for an unknown list, it starts from an empty one.
        const anteriores = lista.paginator.page > 1 ? (state.entities[lista.id]?.produtos ?? []) : [];
        return { ...lista, produtos: [...anteriores, ...lista.produtos] };
      });
      // Lists that aren't in `listas` stay as they are.
      return adapter.upsertMany(juntadas, { ...state, status: RequestStatus.SUCCESS, error: null });
    });
  }

  /**
   * Clears the error, so call this before `updateError`, not after it.
   */
  updateStatus(status: RequestStatus): void {
    this.patchState({ status, error: null });
  }

  updateError(error: unknown): void {
    this.patchState({ error });
  }

  resetState(): void {
    this.setState(initialState);
  }

  /**
   * `bucket` is taken out here so that it isn't stored with the list.
   */
  updateProdutosAndPaginator({ bucket, ...lista }: VitrineProdutos & { bucket: string | undefined }): void {
    this.addListaProdutos([{ ...lista, produtos: lista.produtos.map((produto) => this.mapProdutos(produto, bucket)) }]);
  }

  mapProdutos(produto: Produto, bucket: string | undefined): Produto {
    return this.bucketsService.addBucketProduto(produto, bucket);
  }
}
