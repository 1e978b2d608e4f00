import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { CardProdutoComponent } from '@app/catalogue/presentation/card-produto/card-produto.component';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CardProdutoSkeletonComponent } from '@app/catalogue/presentation/carousel/card-produto-skeleton.component';
import { CarouselCardComponent } from '@app/catalogue/presentation/carousel/carousel-card.component';
import { CarouselHeaderComponent } from '@app/catalogue/presentation/carousel/carousel-header.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';
import { moreEachFrame } from '@app/core/shared/more-each-frame';
import { TouchCarouselModule } from '@app/ui-kit/touch-carousel/touch-carousel.module';

@Component({
  selector: 'qor-carousel-product',
  imports: [
    CardProdutoComponent,
    CardProdutoSkeletonComponent,
    CarouselCardComponent,
    CarouselHeaderComponent,
    TouchCarouselModule,
  ],
  templateUrl: './carousel-product.component.html',
  styleUrl: './carousel-product.component.scss',
  host: {
    '[class.phone]': 'isMobile()',
    '[attr.title]': 'null', // otherwise the browser shows `title` as a tooltip
  },
})
export class CarouselProductComponent {
  /** How many products the strip shows on a phone. Wide screens show all products. */
  readonly qtdLimit = input(10);
  readonly title = input<string | null>();
  readonly produtos = input<Produto[] | null>();
  readonly defaultImageUrl = input<string | null>();
  /** The text of the last tile in the strip on a phone. Empty if there is no page with more products. */
  readonly showMoreBtnLabel = input<string | null>();
  /** On a phone, the button beside the title says "ver todos" instead of the number of hidden products. */
  readonly showAll = input(false, { transform: booleanAttribute });
  readonly aviseMeEnviados = input<Record<number, boolean> | null>();
  readonly produtosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly isMobile = input(inject(LayoutUtilsService).isMobile());

  readonly showMoreClick = output<Event>();
  readonly addListClick = output<Produto>();
  readonly produtoChanged = output<ProdutoAlterado>();
  readonly aviseMeClick = output<number>();

  protected readonly lista = computed(() => this.produtos() ?? []);
  protected readonly isSingle = computed(() => this.lista().length === 1);
  protected readonly shown = computed(() =>
    this.isMobile() ? this.lista().slice(0, Math.min(this.qtdLimit(), this.drawn())) : this.lista(),
  );
  protected readonly hasMore = computed(() => (this.isMobile() ? this.showAll() : Boolean(this.showMoreBtnLabel())));
  protected readonly getTotalProducts = computed(() => Math.max(this.lista().length - this.qtdLimit(), 0));

  /** How many cards are drawn: in the first frame only those inside the window, then all. */
  private readonly drawn = moreEachFrame(() => this.lista().length, Math.ceil(window.innerWidth / 200) + 1, Infinity);

  protected readonly options = { slidesPerView: 'auto', spaceBetween: 20, rewind: false } as const;
}
