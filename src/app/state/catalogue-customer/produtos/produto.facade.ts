import { inject, Injectable } from '@angular/core';
import { ProdutoApiService, type SolicitacaoProduto } from '@app/core/api/clients/produto-api.service';

@Injectable({ providedIn: 'root' })
export class ProdutoFacade {
  private readonly produtoApiService = inject(ProdutoApiService);

  /** For a product that the customer did not find. */
  solicitarProduto(filialId: number, solicitacao: SolicitacaoProduto) {
    return this.produtoApiService.solicitarProduto(filialId, solicitacao);
  }
}
