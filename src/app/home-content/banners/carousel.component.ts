/*
 * Chooses between the phone strip and the carousel, and derives arrows, dragging and slide width
 * from the chosen type and the width of the window. The slides and the number per page come from
 * `CarouselBaseDirective`. The window is first measured after rendering and then on each resize;
 * the computed values follow from those signals.
 */
import {
  afterNextRender,
  booleanAttribute,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { CarouselBaseDirective } from '@app/catalogue/presentation/carousel/carousel-base.directive';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type BannerSlide } from '@app/core/models/banner';
import { BannerImagemSkeletonComponent } from '@app/home-content/banners/banner-imagem-skeleton.component';
import { BannerImagemComponent } from '@app/home-content/banners/banner-imagem.component';
import { CAROUSEL_SETTINGS, type CarouselType } from '@app/home-content/banners/carousel-settings';
import { TouchCarouselModule } from '@app/ui-kit/touch-carousel/touch-carousel.module';

/** Shows banners: on phones in a strip, elsewhere in a carousel of one of five types (`CarouselType`). */
@Component({
  selector: 'qor-carousel',
  imports: [BannerImagemComponent, BannerImagemSkeletonComponent, TouchCarouselModule],
  templateUrl: './carousel.component.html',
  styleUrl: './carousel.component.scss',
  host: { '(window:resize)': 'onWindowResize()', '[class.wide]': 'wide()', '[class.phone]': 'isPhone()' },
})
export class CarouselComponent extends CarouselBaseDirective<BannerSlide> {
  private readonly layoutUtils = inject(LayoutUtilsService);

  /**
   * Field order matters here: `isMobile` takes its default from `layoutUtils`, and `isPhone` is
   * linked to `isMobile`.
   */
  readonly type = input<CarouselType>('sm');
  readonly isMobile = input(this.layoutUtils.isMobile());
  readonly wide = input(false, { transform: booleanAttribute });
  readonly isHomeOmni = input(false, { transform: booleanAttribute });

  /**
   * Starts with the value of the input `isMobile`. After a change of the window's size, `LayoutUtilsService` tells
   * whether the device is a phone.
   */
  protected readonly isPhone = linkedSignal(this.isMobile);
  /**
   * Undefined until the first render in a browser. The computed values read that as `Infinity`, a
   * wide window.
   */
  private readonly windowWidth = signal<number | undefined>(undefined);

  protected readonly settings = computed(() => CAROUSEL_SETTINGS[this.type()]);
  /**
   * With type 'sm' (`base` 4), five slides get arrows at any width, but four get them only below
   * 1440 pixels.
   */
  protected readonly navigation = computed(() => {
    const slides = this.slides().length;
    const { base } = this.settings();
    return slides > base || ((this.windowWidth() ?? Infinity) < 1440 && slides >= base);
  });
  protected readonly draggable = computed(() => this.layoutUtils.isMobile() || (this.windowWidth() ?? Infinity) < 800);
  /**
   * Four banners per page give each a width of 25%.
   */
  protected readonly width = computed(() => `${100 / this.bannersPerPage()}%`);

  constructor() {
    super();
    // `window` is read here because `afterNextRender` doesn't run on a server.
    afterNextRender(() => this.windowWidth.set(window.innerWidth));
  }

  protected onWindowResize(): void {
    this.windowWidth.set(window.innerWidth);
    // Overrides the input until `isMobile` itself changes, which resets the linked signal.
    this.isPhone.set(this.layoutUtils.isMobile());
  }
}
