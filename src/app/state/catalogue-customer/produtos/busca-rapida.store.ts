import { inject, Injectable } from '@angular/core';
import { map, of } from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { BuscaApiService } from '@app/core/api/clients/busca-api.service';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** A few products that match the search term, loaded while the customer is typing. */
@Injectable()
export class BuscaRapidaStore extends BaseProdutosStore {
  private readonly buscaApiService = inject(BuscaApiService);
  private readonly analyticsFacade = inject(AnalyticsFacade);

  readonly getProdutosByBuscaRapida = this.combinado<{ termo: string }>(
    ({ filialId, cdId }, { termo }) => {
      if (!termo) return of({ data: [] });
      this.analyticsFacade.buscarItem(termo);
      return this.buscaApiService
        .quickSearchProdutosByTermo(filialId, cdId, termo)
        .pipe(map(({ data }) => ({ data: data?.produtos ?? [] })));
    },
    { manterAnterior: true },
  );

  /**
   * Empties the list by searching for an empty term. This also cancels the running search, whose late answer would fill
   * the list again.
   */
  override resetState(): void {
    this.getProdutosByBuscaRapida({ termo: '' });
  }
}
