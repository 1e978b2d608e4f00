import { Component, computed, effect, input, signal } from '@angular/core';
import { CardProdutoComponent } from '@app/catalogue/presentation/card-produto/card-produto.component';
import { CardProdutoListaSkeletonComponent } from '@app/catalogue/presentation/listagem/card-produto-lista-skeleton.component';
import { GridCardComponent } from '@app/catalogue/presentation/listagem/grid-card.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { type BannerCarousel } from '@app/core/models/banner';

/** Cards that one frame can draw without a stutter. */
const STEP = 8;

/** The cards of a list of products, with stand-ins for those to come. */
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
    /* The browser keeps its anchor in view: with one of these, new cards would push the customer on to the next end. */
    :host {
      display: block; /* An inline one is an anchor itself. */

      @media (min-width: 768px) {
        max-width: 81.25rem;
        margin: 0 auto;
        padding: 0 0.5rem;
      }
    }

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

    /* Keeps the scroll where it is for the frames until all cards stand. */
    .coming {
      height: 200vh;
    }
  `,
})
export class GradeProdutosComponent extends ListaProdutosBaseDirective {
  readonly carousel = input<BannerCarousel | null>();
  /** Of the element that scrolls; the page's content if none is given. */
  readonly scrollSelector = input<string | null>();

  private readonly limit = signal(STEP);
  /** New cards come a few at a time. */
  protected readonly shown = computed(() => this.products().slice(0, this.limit()));
  protected readonly isComing = computed(() => this.limit() < this.products().length);
  protected readonly drawn = computed(() => this.products().length > 0 && !this.isComing() && this.products());

  constructor() {
    super();
    effect(() => {
      const next = this.limit() + STEP;
      if (this.isComing()) requestAnimationFrame(() => this.limit.set(next));
    });
  }

  /** The end of what is still being drawn is none. */
  protected onEnd(): void {
    if (!this.isComing()) this.loadMore.emit();
  }
}
