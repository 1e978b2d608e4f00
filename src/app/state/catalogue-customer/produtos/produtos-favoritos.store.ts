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

/** What the customer buys again and again. */
@Injectable()
export class ProdutosFavoritosStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly comLogin$ = inject(ClienteFacade).isLogged$.pipe(filter(Boolean));

  /** One operation for both: another centre repeats the last call only. */
  private readonly pedir = this.inteira<DoDepartamento | null>(
    ({ filialId, cdId }, departamento) =>
      departamento
        ? this.produtoApiService.getFavoritosByDepartamento(filialId, cdId, departamento.cmId, departamento.filtro)
        : this.produtoApiService.getFavoritos(filialId, cdId),
    combineLatest([this.loja$, this.comLogin$]).pipe(
      map(([loja]) => loja),
      distinctUntilChanged<Loja>(dequal),
    ),
  );

  getFavoritos(): void {
    this.pedir(null);
  }

  getFavoritosByDepartamento(departamento: DoDepartamento): void {
    this.pedir(departamento);
  }
}
