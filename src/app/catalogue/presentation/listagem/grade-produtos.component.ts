/*
 * Draws the loaded products as a grid of cards, adding cards in steps rather than all at once.
 * `shown` is the part of `products` within the current `limit`, and `drawn` tells the scroll
 * component inside `GridCardComponent` when the cards are complete. When the customer reaches the
 * end, the event comes back up through `onEnd` to the parent, which is expected to pass a longer
 * `products` array.
 */
import { Component, computed, input } from '@angular/core';
import { CardProdutoComponent } from '@app/catalogue/presentation/card-produto/card-produto.component';
import { CardProdutoListaSkeletonComponent } from '@app/catalogue/presentation/listagem/card-produto-lista-skeleton.component';
import { GridCardComponent } from '@app/catalogue/presentation/listagem/grid-card.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { type BannerCarousel } from '@app/core/models/banner';
import { moreEachFrame } from '@app/core/shared/more-each-frame';

/**
 * The placeholders stand below the cards until `loaded` is true, even if earlier products are
 * already shown. After that, the tall empty block takes their place until the last card is drawn.
 */
@Component({
  selector: 'qor-grade-produtos',
  imports: [CardProdutoComponent, CardProdutoListaSkeletonComponent, GridCardComponent],
  template: `
    <qor-grid-card
      [filters]="filters()"
      [carousel]="carousel()"
      [scrollContainerSelector]="scrollSelector()"
      [drawn]="drawn()"
      (loadMore)="onEnd()"
      (filterClick)="filterClick.emit()"
      (externalFilterClick)="externalFilterClick.emit($event)"
    >
      @for (produto of shown(); track trackByIdEQuantidade(produto)) {
        <qor-card-produto
          [produto]="produto"
          [produtosNoCarrinho]="produtosNoCarrinho()"
          [showUnavailableMessage]="aviseMeEnviados()?.[produto.produto_id] ?? false"
          (addListClick)="addListClick.emit(produto)"
          (produtoChanged)="produtoChanged.emit($event)"
          (aviseMeClick)="aviseMeClick.emit($event)"
        />
      }
    </qor-grid-card>
    @if (!loaded()) {
      <qor-card-produto-lista-skeleton [quantity]="16" />
    } @else if (isComing()) {
      <div class="coming"></div>
    }
  `,
  styles: `
    :host {
      /* With "display: inline", the page could scroll down whenever cards are added. */
      display: block;

      @media (min-width: 768px) {
        max-width: 81.25rem;
        margin: 0 auto;
        padding: 0 0.5rem;
      }
    }

    /* A placeholder must not be the scroll anchor: when cards are added above it, the page would scroll down. */
    qor-card-produto-lista-skeleton,
    .coming {
      overflow-anchor: none;
    }

    qor-card-produto-lista-skeleton {
      position: relative;
      z-index: 1;
      display: block;
      background: #fff;
    }

    /* Stands for the cards that aren't drawn yet, so that the page is long enough to keep its scroll position. */
    .coming {
      height: 200vh;
    }
  `,
})
export class GradeProdutosComponent extends ListaProdutosBaseDirective {
  readonly carousel = input<BannerCarousel | null>();
  /** The CSS selector of the element that scrolls. By default, the page's content scrolls. */
  readonly scrollSelector = input<string | null>();

  private readonly limit = moreEachFrame(() => this.products().length, 8, 8);
  /**
   * With a limit of 16 and 40 products, the first 16 are drawn and `isComing` is true.
   */
  protected readonly shown = computed(() => this.products().slice(0, this.limit()));
  protected readonly isComing = computed(() => this.limit() < this.products().length);
  /**
   * False while cards are missing, then the array itself. A new array thus counts as a new value
   * and makes `InfiniteScrollComponent` check again whether the end is in view. Changing the old
   * array in place would go unnoticed.
   */
  protected readonly drawn = computed(() => this.products().length > 0 && !this.isComing() && this.products());

  /** Asks for more products, unless cards of loaded products are still being drawn. */
  protected onEnd(): void {
    // The end of the drawn cards isn't the end of the loaded ones. An event dropped here is made
    // up for by the check that follows when `drawn` changes.
    if (!this.isComing()) this.loadMore.emit();
  }
}
