import { inject, Injectable } from '@angular/core';
import { dequal } from 'dequal/lite';
import { combineLatest, distinctUntilChanged, filter, map } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';
import { type Loja } from '@app/state/catalogue-customer/produtos/loja';

interface DoDepartamento {
  cmId: number;
  filtro: string;
}

/** The products that the customer buys again and again. */
@Injectable()
export class ProdutosFavoritosStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly comLogin$ = inject(ClienteFacade).isLogged$.pipe(filter(Boolean));

  /**
   * Loads the products for `getFavoritos` and for `getFavoritosByDepartamento`. If these methods loaded them
   * separately, a change of the `cd` would repeat both requests instead of only the last one.
   */
  private readonly pedir = this.combinado<Partial<DoDepartamento>>(
    ({ filialId, cdId }, { cmId, filtro = '' }) =>
      cmId === undefined
        ? this.produtoApiService.getFavoritos(filialId, cdId)
        : this.produtoApiService.getFavoritosByDepartamento(filialId, cdId, cmId, filtro),
    {
      loja$: combineLatest([this.loja$, this.comLogin$]).pipe(
        map(([loja]) => loja),
        distinctUntilChanged<Loja>(dequal),
      ),
      manterAnterior: true,
    },
  );

  getFavoritos(): void {
    this.pedir({});
  }

  getFavoritosByDepartamento(departamento: DoDepartamento): void {
    this.pedir(departamento);
  }
}
