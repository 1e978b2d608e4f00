/*
 * Loads the products of one department page by page.
 */
import { inject, Injectable } from '@angular/core';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

@Injectable()
export class ProdutosDepartamentoStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);

  /**
   * Without `manterAnterior`, a new `cmId` or `filtro` empties the list at once, before the answer
   * arrives.
   */
  readonly getProdutosByDepartamento = this.combinado<{ cmId: number; filtro: string }>(
    ({ filialId, cdId }, { cmId, filtro }, page) =>
      this.produtoApiService.getProdutosByDepartamento(filialId, cdId, cmId, filtro, page),
  );
}
