/*
 * Loads a group of showcases together and splits them by whether they are limited to customer
 * profiles. A new call or a change of `loja$` empties the data, cancels the running requests and
 * loads the whole group again.
 */
import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type Produto } from '@app/core/models/produto';
import { type VitrineDedicada } from '@app/core/models/vitrine-dedicada';
import { attachLatest } from '@app/state/base/attach-latest';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { mapLeitura } from '@app/state/base/map-leitura';
import { RequestStatus } from '@app/state/base/request-status';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { injectLoja, type Loja } from '@app/state/catalogue-customer/produtos/loja';

export interface VitrineProdutos {
  id: number;
  title: string;
  /** True if only customers with certain profiles see this showcase. */
  perfil: boolean;
  produtos: Produto[];
}

@Injectable()
export class ProdutosVitrineDedicadaStore extends BaseComponentStore<VitrineProdutos[]> {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly bucketsService = inject(BucketsService);
  private readonly loja$ = injectLoja();

  readonly status$ = this.select(({ status }) => status);
  /**
   * This list and the next divide the same data, so a showcase appears in exactly one of them.
   */
  readonly listaVitrinesSemPerfil$ = this.select(({ data }) => data.filter(({ perfil }) => !perfil));
  readonly listaVitrinesComPerfil$ = this.select(({ data }) => data.filter(({ perfil }) => perfil));

  /** Loads the products of these showcases, with one request for each. If one request fails, no showcase is shown. */
  readonly getVitrines = this.effect<{ vitrines: VitrineDedicada[] }>((args$) =>
    args$.pipe(
      attachLatest(this.loja$),
      tap(() => this.setState({ data: [], status: RequestStatus.LOADING, error: null })),
      switchMap(([{ vitrines }, loja]) =>
        (vitrines.length ? forkJoin(vitrines.map((vitrine) => this.buscar(vitrine, loja))) : of([])).pipe(
          mapLeitura({
            // `forkJoin` delivers the showcases together, in the order of `vitrines`. For an empty
            // group `of([])` takes its place, because `forkJoin([])` completes without a value and
            // this handler would not run.
            next: (listas) => this.updateData(listas),
            error: (error) => this.updateError(mensagemDoServidor(error)),
          }),
        ),
      ),
    ),
  );

  constructor() {
    super([]);
  }

  /**
   * Gives null until the showcase is loaded, but an empty array if it has no products.
   */
  produtos$(id: number): Observable<Produto[] | null> {
    return this.select(({ data }) => data.find((vitrine) => vitrine.id === id)?.produtos ?? null);
  }

  /**
   * Replaces the showcases loaded before. To show several, pass them to `getVitrines` in one call.
   */
  getVitrineById({ vitrine }: { vitrine: VitrineDedicada }): void {
    this.getVitrines({ vitrines: [vitrine] });
  }

  /**
   * Turns a showcase and its answer into one entry. With `perfil_ids` of `[4, 7]` `perfil` is
   * true, and with an empty array it is false.
   */
  private buscar(
    { id, descricao, perfil_ids }: VitrineDedicada,
    { filialId, cdId, bucket }: Loja,
  ): Observable<VitrineProdutos> {
    return this.produtoApiService.getVitrinesDedicadas(filialId, cdId, id).pipe(
      map(({ data }) => ({
        id,
        title: descricao,
        perfil: perfil_ids.length > 0,
        produtos: data.map((produto) => this.bucketsService.addBucketProduto(produto, bucket)),
      })),
    );
  }
}
