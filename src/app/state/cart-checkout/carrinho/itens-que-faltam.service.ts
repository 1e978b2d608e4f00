import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable, take } from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

interface ItemPedido {
  produto: Produto;
  quantidade: number;
}

/**
 * Finds the products of a list that weren't added to the cart. The store's answer lists them, so this is needed only if
 * that answer is lost.
 */
@Injectable({ providedIn: 'root' })
export class ItensQueFaltamService {
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly bucketsService = inject(BucketsService);

  /**
   * Finds the products of an earlier purchase that weren't added to the cart. Ignores gifts, because the store chooses
   * and adds them.
   */
  acharDaCompra(
    produtos$: Observable<ProdutoCompra[]>,
    incluidos: readonly ItemCarrinho[],
  ): Observable<ItemNaoAtualizado[]> {
    const pedidos$ = produtos$.pipe(
      map((produtos) =>
        produtos
          .filter(({ brinde }) => !brinde)
          .map((produto) => ({
            produto: { preco: produto.preco_venda, ...produto } as Partial<Produto> as Produto,
            quantidade: produto.quantidade,
          })),
      ),
    );
    return this.achar(pedidos$, incluidos);
  }

  achar(pedidos$: Observable<ItemPedido[]>, incluidos: readonly ItemCarrinho[]): Observable<ItemNaoAtualizado[]> {
    const entrou = ({ produto_id }: Produto) => incluidos.some((item) => item.produto_id === produto_id);
    return combineLatest([pedidos$.pipe(insistir()), this.bucketsFacade.bucketProduto$]).pipe(
      take(1),
      map(([pedidos, bucket]) =>
        pedidos
          .filter(({ produto }) => !entrou(produto))
          .map(({ produto, quantidade }) => ({
            mercadoria: this.bucketsService.addBucketProduto(produto, bucket),
            quantidade,
          })),
      ),
    );
  }
}
