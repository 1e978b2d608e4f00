/*
 * Offers four ways to load offers into one inherited list.
 */
import { inject, Injectable } from '@angular/core';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** All methods fill the same list, so a page may use only one of them. */
@Injectable()
export class ProdutosOfertasStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);

  /**
   * The request takes no page number, unlike the three below, which pass on `page` so that
   * `nextPage` can continue their lists.
   */
  private readonly pedirVitrine = this.combinado(({ filialId, cdId }) =>
    this.produtoApiService.getVitrine(filialId, cdId),
  );

  readonly getOfertasByTag = this.combinado<{ tag: string }>(({ filialId, cdId }, { tag }, page) =>
    this.produtoApiService.getOfertasByTag(filialId, cdId, tag, page),
  );

  readonly getOfertasById = this.combinado<{ id: number; filtro: string }>(({ filialId, cdId }, { id, filtro }, page) =>
    this.produtoApiService.getOfertasById(filialId, cdId, id, filtro, page),
  );

  readonly getTodasOfertas = this.combinado<{ filtro: string }>(({ filialId, cdId }, { filtro }, page) =>
    this.produtoApiService.getTodasOfertas(filialId, cdId, filtro, page),
  );

  /**
   * Hides the empty argument object that `combinado` needs to start a load. Calling it again
   * starts the list anew.
   */
  getVitrine(): void {
    this.pedirVitrine({});
  }
}
