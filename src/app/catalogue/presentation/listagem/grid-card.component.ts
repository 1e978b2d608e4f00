/*
 * Puts the quick filters and the banners into the same scroll component as the projected cards.
 * `filters` and `carousel` decide which of the two rows appear, while the scroll selector and
 * `drawn` go straight to `InfiniteScrollComponent`. The outputs pass on the events of the inner
 * components unchanged; nothing is loaded or filtered here.
 */
import { Component, computed, input, output } from '@angular/core';
import { HeaderFilterComponent } from '@app/catalogue/presentation/listagem/header-filter.component';
import { InfiniteScrollComponent } from '@app/catalogue/presentation/listagem/infinite-scroll.component';
import { type BannerCarousel } from '@app/core/models/banner';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';

/** A list of cards, with quick filters and banners above the cards. The parent component projects the cards. */
@Component({
  selector: 'qor-grid-card',
  imports: [CarouselComponent, HeaderFilterComponent, InfiniteScrollComponent],
  template: `
    <qor-infinite-scroll
      scrollListener="selector"
      [selector]="scrollContainerSelector()"
      [drawn]="drawn()"
      (loadMore)="loadMore.emit()"
    >
      @if (filters().length) {
        <qor-header-filter
          [filters]="filters()"
          (filterClick)="filterClick.emit()"
          (externalFilterClick)="externalFilterClick.emit($event)"
        />
      }
      @if (carousel() === null || slides().length) {
        <qor-carousel
          type="md"
          [slides]="slides()"
          [bannersPerPage]="carousel()?.configuracoes?.itens_por_pagina"
          [isLoading]="!carousel()"
        />
      }
      <div class="grid"><ng-content /></div>
    </qor-infinite-scroll>
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
    }

    qor-carousel {
      padding: 0.5rem 0.5rem 0;
    }

    /* Makes the banners' placeholder as wide as a banner. */
    qor-carousel.phone {
      --banner-width: calc(100vw - 1rem);
    }

    .grid {
      display: grid;
      padding: 0.5rem 0.5rem 0;
      gap: 0.5rem;
      grid-template-columns: repeat(2, minmax(0, 1fr));

      @media (min-width: 768px) {
        grid-template-columns: repeat(4, minmax(0, 1fr));
      }

      @media (min-width: 1024px) {
        grid-template-columns: repeat(6, minmax(0, 1fr));
      }

      /* For long lists: cards outside the screen are neither laid out nor painted. */
      > ::ng-deep * {
        content-visibility: auto;
        contain-intrinsic-size: auto 300px;
      }
    }
  `,
})
export class GridCardComponent {
  /**
   * If empty, `InfiniteScrollComponent` falls back to the page's content. It attaches its scroll
   * listener once, after the first render, so the element has to exist by then, and a later change
   * of the selector doesn't move the listener.
   */
  readonly scrollContainerSelector = input<string | null>();
  readonly filters = input<Filtro[]>([]);
  /** Null while the banners load. */
  readonly carousel = input<BannerCarousel | null>();
  /**
   * Must get a new value whenever cards are added. If the end of the list is then still in view, `loadMore` is emitted
   * again.
   */
  readonly drawn = input<unknown>();

  readonly loadMore = output();
  readonly filterClick = output();
  readonly externalFilterClick = output<FiltroOpcao>();

  /**
   * An empty list hides the carousel, unless `carousel` is null: then the placeholder is shown. A
   * list without banners can leave the input undefined.
   */
  protected readonly slides = computed(() => this.carousel()?.slides ?? []);
}
