import { inject, Injectable } from '@angular/core';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/**
 * `getSimilaresCompare` and `getSimilaresCompareDisponiveis` fill the same list of products. A page should call only
 * one of them.
 */
@Injectable()
export class SimilaresCompareStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);

  readonly getSimilaresCompare = this.combinado<{ produtoId: number }>(({ filialId, cdId }, { produtoId }) =>
    this.produtoApiService.getSimilaresCompare(filialId, cdId, produtoId),
  );

  readonly getSimilaresCompareDisponiveis = this.combinado<{ produtoId: number }>(({ filialId, cdId }, { produtoId }) =>
    this.produtoApiService.getSimilaresCompareDisponiveis(filialId, cdId, produtoId),
  );
}
