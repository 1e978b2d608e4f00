/*
 * Shows the shop's categories as a row of tiles, in one of three forms: a skeleton while loading,
 * a card carousel on phones and narrow windows, or a touch carousel with optional arrows.
 * `measure` runs after the first render and on each window resize; the signals it sets decide the
 * layout and the carousel options. A click on a tile is passed on unchanged.
 */
import {
  afterNextRender,
  booleanAttribute,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { CarouselCardComponent } from '@app/catalogue/presentation/carousel/carousel-card.component';
import { CategoriaItemModule } from '@app/catalogue/presentation/categoria-item/categoria-item.module';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { TouchCarouselModule } from '@app/ui-kit/touch-carousel/touch-carousel.module';

@Component({
  selector: 'qor-carousel-category',
  imports: [CarouselCardComponent, CategoriaItemModule, TouchCarouselModule],
  template: `
    @if (isLoading()) {
      <qor-categoria-item-skeleton [quantity]="5" />
    } @else if (isPhone()) {
      <qor-carousel-card size="xs">
        @for (item of categoriaItens(); track item.classificacao_mercadologica_id) {
          <qor-categoria-item card [item]="item" (categoriaItemClick)="categoriaItemClick.emit($event)" />
        }
      </qor-carousel-card>
    } @else {
      <qor-touch-carousel [draggable]="false" [navigation]="!fits()" [options]="options()">
        @for (item of categoriaItens(); track item.classificacao_mercadologica_id) {
          <qor-categoria-item
            class="swiper-slide"
            [item]="item"
            (categoriaItemClick)="categoriaItemClick.emit($event)"
          />
        }
      </qor-touch-carousel>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    qor-categoria-item-skeleton {
      display: block;
      overflow: hidden;
      padding-left: 0.938rem;
    }

    :host(:not(.phone)) qor-categoria-item-skeleton {
      min-height: 7.5rem;
    }

    .swiper-slide {
      width: 6.8rem;
      max-width: 12.5rem;
      height: 7.5rem;

      @media (min-width: 800px) {
        --lado: 2.5rem;
      }
    }
  `,
  host: { '(window:resize)': 'measure()', '[class.phone]': 'isPhone()' },
})
export class CarouselCategoryComponent {
  /**
   * Must stay above `isMobile`, whose default value calls it while the fields are being
   * initialised.
   */
  private readonly layoutUtils = inject(LayoutUtilsService);

  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly isMobile = input(this.layoutUtils.isMobile());
  readonly categoriaItens = input<ClassificacaoMercadologica[]>([]);

  readonly categoriaItemClick = output<ClassificacaoMercadologica>();

  /**
   * Zero until the first measurement, so `fits` starts as false.
   */
  private readonly windowWidth = signal(0);
  /**
   * Starts from the input and follows its changes, but `measure` can overwrite it between them.
   */
  protected readonly isPhone = linkedSignal(this.isMobile);
  /** True if all tiles fit into the window, so that no arrows are needed. */
  protected readonly fits = computed(() => 40 + 118 * this.categoriaItens().length < this.windowWidth());
  /**
   * With 8 tiles, `fits` compares 40 + 118 * 8 = 984 with the window: at 1024 they fit, are
   * centred and need no arrows; 9 tiles give 1102 and don't. A new object is made only when `fits`
   * flips, not on each resize.
   */
  protected readonly options = computed(
    () =>
      ({
        slidesPerView: 'auto',
        spaceBetween: 10,
        slidesOffsetBefore: 15,
        slidesOffsetAfter: 15,
        centerInsufficientSlides: this.fits(),
      }) as const,
  );

  constructor() {
    // `window` is read only once the page has been rendered in a browser; this callback doesn't
    // run during server rendering.
    afterNextRender(() => this.measure());
  }

  protected measure(): void {
    this.windowWidth.set(window.innerWidth);
    // A width of 799 gives the phone layout, 800 the wide one, unless the device itself is mobile.
    // The media query in the styles switches at the same width, so change both together.
    this.isPhone.set(this.layoutUtils.isMobile() || window.innerWidth < 800);
  }
}
