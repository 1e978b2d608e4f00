/*
 * Loads the products of one collection page by page.
 */
import { inject, Injectable } from '@angular/core';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

@Injectable()
export class ProdutosColecaoStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);

  /**
   * Passing on `page` is what lets `nextPage` load more. The old products stay visible while a new
   * `filtro` loads.
   */
  readonly getColecoes = this.combinado<{ colecaoId: number; filtro: string }>(
    ({ filialId, cdId }, { colecaoId, filtro }, page) =>
      this.produtoApiService.getColecoes(filialId, cdId, colecaoId, filtro, page),
    { manterAnterior: true },
  );
}
