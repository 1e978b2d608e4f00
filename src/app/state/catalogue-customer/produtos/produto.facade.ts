import { inject, Injectable } from '@angular/core';
import { ProdutoApiService, type SolicitacaoProduto } from '@app/core/api/clients/produto-api.service';

@Injectable({ providedIn: 'root' })
export class ProdutoFacade {
  private readonly produtoApiService = inject(ProdutoApiService);

  /** Tells the store which product the customer has searched for without success. */
  solicitarProduto(filialId: number, solicitacao: SolicitacaoProduto) {
    return this.produtoApiService.solicitarProduto(filialId, solicitacao);
  }
}
