import { inject, Injectable } from '@angular/core';
import { ProdutoApiService, type SolicitacaoProduto } from '@app/core/api/clients/produto-api.service';

@Injectable({ providedIn: 'root' })
export class ProdutoFacade {
  private readonly produtoApiService = inject(ProdutoApiService);

  /** Suggests a product to the store that the customer hasn't found. */
  solicitarProduto(filialId: number, solicitacao: SolicitacaoProduto) {
    return this.produtoApiService.solicitarProduto(filialId, solicitacao);
  }
}
