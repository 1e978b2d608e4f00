/*
 * Loads the best-selling products with a request that takes no page number.
 */
import { inject, Injectable } from '@angular/core';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

@Injectable()
export class ProdutosMaisVendidosStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);

  private readonly pedir = this.combinado(({ filialId, cdId }) =>
    this.produtoApiService.getMaisVendidos(filialId, cdId),
  );

  getMaisVendidos(): void {
    // The empty object is needed because each emitted value starts a load.
    this.pedir({});
  }
}
