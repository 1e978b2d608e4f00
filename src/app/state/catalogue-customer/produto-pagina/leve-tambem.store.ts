/*
 * Supplies the one request that sets this list apart; the rest comes from `BaseProdutosStore`.
 */
import { inject, Injectable } from '@angular/core';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** Products that other customers have bought together with a certain product. */
@Injectable()
export class LeveTambemStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);

  /**
   * The caller passes only the product's id; `combinado` adds the branch and `cdId`.
   */
  readonly getLeveTambem = this.combinado<{ produtoId: number }>(({ filialId, cdId }, { produtoId }) =>
    this.produtoApiService.getLeveTambem(filialId, cdId, produtoId),
  );
}
