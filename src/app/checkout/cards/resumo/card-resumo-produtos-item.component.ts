/*
 * Draws one product row with image, description, and quantity with price. The prices are derived
 * from the single product input through computed signals, so they follow every new product. A gift
 * shows "Brinde" instead of quantity and price, but a discount still adds the struck-through
 * earlier price. Without a product the row stays empty.
 */
import { Component, computed, input } from '@angular/core';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { ImageModule } from '@app/ui-kit/image/image.module';

@Component({
  selector: 'qor-card-resumo-produtos-item',
  imports: [ImageModule],
  template: `
    @if (produtoCompra(); as produto) {
      <qor-image customSize [imageUrl]="produto.imagem || ''" [alt]="produto.descricao" [size]="tamanho" />
      <span class="descricao">{{ produto.descricao }}</span>
      <span class="valor">
        @if (produto.brinde) {
          Brinde
        } @else {
          {{ produto.quantidade }} <small>x</small> {{ preco() }}
        }
        @if (produto.desconto) {
          <span>
            <s>{{ precoAnterior() }}</s>&ngsp;<i class="icon-discount_price qor-color-success" aria-hidden="true"></i>
          </span>
        }
      </span>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      padding: 0.625rem 0;
      font-size: 0.875rem;
      gap: 0.75rem;
    }

    qor-image {
      --qor-img-width: 2.5rem;
      --qor-img-height: 2.5rem;

      width: 2.5rem;
      height: 2.5rem;
      flex: none;
    }

    .descricao {
      min-width: 0;
      flex: 1;
      overflow-wrap: anywhere;
    }

    .valor {
      flex: none;
      text-align: right;

      > span {
        display: block;
      }
    }

    small,
    s {
      color: var(--qor-color-secondary-default-main);
    }
  `,
})
export class CardResumoProdutosItemComponent {
  readonly produtoCompra = input<ProdutoCompra>();

  protected readonly tamanho = ImageSizes.sm;
  /**
   * The price before any discount: the selling price, or the list price if the selling price is 0
   * or missing. Without a product it is 0, as the empty object keeps the destructuring from
   * failing.
   */
  private readonly semDesconto = computed(() => {
    const { preco_venda, preco } = this.produtoCompra() ?? {};
    return preco_venda || preco || 0;
  });
  /**
   * `desconto` is the reduced price itself, not an amount to subtract: with `preco_venda` 10 and
   * `desconto` 8 the row shows 8 and strikes through 10. A `desconto` of 0 counts as no discount.
   */
  protected readonly preco = computed(() => dinheiro(this.produtoCompra()?.desconto || this.semDesconto()));
  protected readonly precoAnterior = computed(() => dinheiro(this.semDesconto()));
}
