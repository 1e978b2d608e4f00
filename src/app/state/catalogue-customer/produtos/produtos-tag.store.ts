import { inject, Injectable } from '@angular/core';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** All products that the store has marked with the same `tag`. The store sends them in a single page. */
@Injectable()
export class ProdutosTagStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);

  readonly getProdutosByTag = this.combinado<{ tag: string }>(({ filialId, cdId }, { tag }) =>
    this.produtoApiService.getProdutosByTag(filialId, cdId, tag),
  );
}
