import { inject, Injectable } from '@angular/core';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

@Injectable({ providedIn: 'root' })
export class ImagensDosItensService {
  private readonly bucketsService = inject(BucketsService);

  /** In a combo, completes the pictures of its products, but not the combo's own picture, which needs no change. */
  completar(itens: ItemCarrinho[], bucket: string | undefined): ItemCarrinho[] {
    return itens.map((item) =>
      item.combo
        ? { ...item, combo: this.bucketsService.addBucketCombo(item.combo, bucket) }
        : this.bucketsService.addBucketProduto(item, bucket),
    );
  }
}
