import { inject, Injectable } from '@angular/core';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';

@Injectable({ providedIn: 'root' })
export class ImagensDosItensService {
  private readonly bucketsService = inject(BucketsService);

  /** Puts the base URL before the file names of the products' pictures, also for the products of a combo. */
  completar(itens: ItemCarrinho[], bucket: string | undefined): ItemCarrinho[] {
    return itens.map((item) =>
      item.combo
        ? { ...item, combo: this.bucketsService.addBucketCombo(item.combo, bucket) }
        : this.bucketsService.addBucketProduto(item, bucket),
    );
  }
}
