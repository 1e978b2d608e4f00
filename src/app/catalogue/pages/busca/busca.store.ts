import { inject, Injectable } from '@angular/core';
import { map, tap } from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { BuscaApiService } from '@app/core/api/clients/busca-api.service';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

@Injectable()
export class BuscaStore extends BaseProdutosStore {
  private readonly buscaApiService = inject(BuscaApiService);
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly analyticsFacade = inject(AnalyticsFacade);

  readonly buscaProdutos = this.combinado<{ termo: string; filtro: string }>(
    ({ filialId, cdId }, { termo, filtro }, page) => {
      this.analyticsFacade.buscarItem(termo);
      return this.buscaApiService.searchProdutosByTermo(filialId, cdId, termo, `page=${page}`, filtro).pipe(
        tap(({ data }) => this.filtroFacade.getFiltroBusca(data.busca_id, filtro, data.filtros)),
        map((reply) => ({ ...reply, data: reply.data.produtos ?? [] })),
      );
    },
    { manterAnterior: true },
  );
}
