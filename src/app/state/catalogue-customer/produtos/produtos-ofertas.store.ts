import { inject, Injectable } from '@angular/core';
import { combineLatest, switchMap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** Products on offer. A page uses one of the operations. */
@Injectable()
export class ProdutosOfertasStore extends BaseProdutosStore {
  private readonly produtoApiService = inject(ProdutoApiService);

  readonly getVitrine = this.umaVez<void>(({ filialId, cdId }) => this.produtoApiService.getVitrine(filialId, cdId));

  readonly getOfertasByTag = this.paginado<{ tag: string }>(({ filialId, cdId }, { tag }, page) =>
    this.produtoApiService.getOfertasByTag(filialId, cdId, tag, page),
  );

  readonly getOfertasById = this.paginado<{ id: number; filtro: string }>(({ filialId, cdId }, { id, filtro }, page) =>
    this.produtoApiService.getOfertasById(filialId, cdId, id, filtro, page),
  );

  /** The page itself asks again when the centre changes. */
  readonly getTodasOfertas = this.effect<{ filtro: string }>((args$) =>
    combineLatest([args$, this.pagina$()]).pipe(
      attachLatestOnce(this.loja$),
      switchMap(([[{ filtro }, page], { filialId, cdId, bucket }]) =>
        this.carregar(this.produtoApiService.getTodasOfertas(filialId, cdId, filtro, page), bucket),
      ),
    ),
  );
}
