import { inject, Injectable } from '@angular/core';
import { tapResponse } from '@ngrx/operators';
import { combineLatest, filter, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { type ApiError } from '@app/core/models/api';
import { type VitrineDedicada } from '@app/core/models/vitrine-dedicada';
import { RequestStatus } from '@app/state/base/request-status';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import {
  BaseListasProdutosStore,
  type VitrineProdutos,
} from '@app/state/catalogue-customer/produtos/base-listas-produtos.store';
import { PRIMEIRA_PAGINA } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** The store's named selections, with their products. */
@Injectable()
export class ProdutosVitrineDedicadaStore extends BaseListasProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly loja$ = combineLatest([
    inject(CdFacade).filialECdSelecionado$,
    inject(BucketsFacade).bucketProduto$.pipe(filter(Boolean)),
  ]).pipe(map(([[filial, cd], bucket]) => ({ filialId: filial.id, cdId: cd.id, bucket })));

  readonly listaVitrinesSemPerfil$ = this.select(this.listaVitrinesArray$, (listas) =>
    listas.filter(({ perfil }) => !perfil),
  );
  readonly listaVitrinesComPerfil$ = this.select(this.listaVitrinesArray$, (listas) =>
    listas.filter(({ perfil }) => perfil),
  );

  /** All of them or none. The page doesn't wait: its other strips are there already. */
  readonly getVitrines = this.effect<{ vitrines: VitrineDedicada[] }>((args$) =>
    combineLatest([args$, this.loja$]).pipe(
      tap(() => {
        this.updateStatus(RequestStatus.LOADING);
        this.updateStatus(RequestStatus.SUCCESS);
      }),
      switchMap(([{ vitrines }, loja]) =>
        (vitrines.length ? forkJoin(vitrines.map((vitrine) => this.buscar(vitrine, loja))) : of([])).pipe(
          tapResponse({
            next: (listas) => this.addListaProdutos(listas),
            error: (error: ApiError) => this.updateError(error.error?.error),
          }),
        ),
      ),
    ),
  );

  readonly getVitrineById = this.effect<{ vitrine: VitrineDedicada }>((args$) =>
    combineLatest([args$, this.loja$]).pipe(
      tap(() => this.updateStatus(RequestStatus.LOADING)),
      switchMap(([{ vitrine }, loja]) =>
        this.buscar(vitrine, loja).pipe(
          tapResponse({
            next: (lista) => this.addListaProdutos([lista]),
            error: (error: ApiError) => {
              this.updateStatus(RequestStatus.ERROR);
              this.updateError(error.error?.error);
            },
          }),
        ),
      ),
    ),
  );

  private buscar(
    { id, descricao, perfil_ids }: VitrineDedicada,
    { filialId, cdId, bucket }: { filialId: number; cdId: number; bucket: string },
  ): Observable<VitrineProdutos> {
    return this.produtoApiService.getVitrinesDedicadas(filialId, cdId, id).pipe(
      map(({ data, paginator = PRIMEIRA_PAGINA }) => ({
        id,
        title: descricao,
        perfil: perfil_ids.length > 0,
        produtos: data.map((produto) => this.mapProdutos(produto, bucket)),
        paginator,
      })),
    );
  }
}
