import { inject, Injectable } from '@angular/core';
import { tap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** Of a collection; its filters follow the list. */
@Injectable()
export class ProdutosColecaoStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly filtroFacade = inject(FiltroFacade);

  readonly getColecoes = this.combinado<{ colecaoId: number; filtro: string }>(
    ({ filialId, cdId }, { colecaoId, filtro }, page) =>
      this.produtoApiService
        .getColecoes(filialId, cdId, colecaoId, filtro, page)
        .pipe(tap(() => this.filtroFacade.getFiltroColecao(colecaoId, filtro))),
  );
}
