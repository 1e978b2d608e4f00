import { inject, Injectable } from '@angular/core';
import { filter, switchMap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** What the customer buys again and again. */
@Injectable()
export class ProdutosFavoritosStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly cliente$ = inject(ClienteFacade).cliente$.pipe(filter((cliente) => cliente !== null));

  readonly getFavoritos = this.effect<void>((calls$) =>
    calls$.pipe(
      attachLatestOnce(this.loja$, this.cliente$),
      switchMap(([, loja]) => this.carregar(this.produtoApiService.getFavoritos(loja.filialId, loja.cdId), loja)),
    ),
  );

  readonly getFavoritosByDepartamento = this.umaVez<{ cmId: number; filtro: string }>(
    ({ filialId, cdId }, { cmId, filtro }) =>
      this.produtoApiService.getFavoritosByDepartamento(filialId, cdId, cmId, filtro),
  );
}
