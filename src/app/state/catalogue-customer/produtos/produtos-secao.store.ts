/*
 * Loads the products of one section page by page.
 */
import { inject, Injectable } from '@angular/core';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

@Injectable()
export class ProdutosSecaoStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);

  /**
   * `page` starts at 1 unless the caller gives another, and a new call cancels the one still
   * running.
   */
  readonly getProdutosBySecao = this.combinado<{ cmId: number; filtro: string }>(
    ({ filialId, cdId }, { cmId, filtro }, page) =>
      this.produtoApiService.getProdutosBySecao(filialId, cdId, cmId, filtro, page),
  );
}
