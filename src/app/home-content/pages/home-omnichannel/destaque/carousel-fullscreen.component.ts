/*
 * Feeds a list of banners to a looping Swiper strip that moves on by itself. The inherited
 * `slides` signal drives both the template and the effect that fetches the pictures, and
 * `getSlideTime` gives each poster its own duration. The placeholder and the posters take their
 * height from the same `--poster-height`, so the page keeps its place when the pictures replace
 * the grey block. An empty list that isn't loading draws nothing.
 */
import { Component, effect } from '@angular/core';
import { type SwiperOptions } from 'swiper/types';
import { CarouselBaseDirective } from '@app/catalogue/presentation/carousel/carousel-base.directive';
import { type BannerSlide } from '@app/core/models/banner';
import { BannerImagemComponent } from '@app/home-content/banners/banner-imagem.component';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';
import { TouchCarouselModule } from '@app/ui-kit/touch-carousel/touch-carousel.module';

/** Shows banners as wide as the page ("posters"), one after another. */
@Component({
  selector: 'qor-carousel-fullscreen',
  imports: [BannerImagemComponent, SkeletonModule, TouchCarouselModule],
  template: `
    @if (isLoading()) {
      <ng-container *qorSkeleton="true; width: '100%'; height: 'var(--poster-height)'; radius: '0px'" />
      <div class="marks"><span></span><span></span><span></span></div>
    } @else if (slides().length) {
      <qor-touch-carousel pagination [options]="options" [style.--slides]="slides().length">
        @for (slide of slides(); track slide.id) {
          <qor-banner-imagem
            class="swiper-slide"
            [id]="$index"
            [banner]="slide"
            [isHomeOmni]="true"
            [attr.data-swiper-autoplay]="getSlideTime(slide)"
          />
        }
      </qor-touch-carousel>
    }
  `,
  styles: `
    :host {
      /* On a narrow phone the height follows the width, so that a poster isn't cut more than on a wide phone. */
      --poster-height: min(525px, 134.6vw);

      display: block;
    }

    qor-banner-imagem.swiper-slide {
      --banner-radius: 0;

      height: var(--poster-height);

      /*
       * If a picture is too large, only its right side and its bottom are cut off. Its text begins at the left, and the
       * header already covers its top.
       */
      ::ng-deep img {
        object-position: top left;
      }

      /* Shows two posters side by side on a tablet. */
      @media (min-width: 700px) {
        width: calc(100% / min(2, var(--slides)));
      }

      @media (min-width: 1050px) {
        width: calc(100% / min(3, var(--slides)));
      }
    }

    .marks {
      display: flex;
      justify-content: center;
      padding: 0.5rem 0;
      gap: 0.375rem;
    }

    span {
      width: 1.5rem;
      height: 0.25rem;
      border-radius: 100px;
      background: var(--qor-color-fourth-default-main);
    }
  `,
})
export class CarouselFullscreenComponent extends CarouselBaseDirective<BannerSlide> {
  /**
   * With 'auto', Swiper takes the width of a slide from the CSS, so the media queries decide how
   * many fit. Five posters are 100%, 50% or 33.3% wide, depending on the screen; a single poster
   * stays at 100%, because `min()` limits the divisor to the number of slides.
   */
  protected readonly options: SwiperOptions = {
    slidesPerView: 'auto',
    loop: true,
    // With the default values of the last two options, a touch during a transition would stop the autoplay for good.
    autoplay: { delay: 5000, disableOnInteraction: false, waitForTransition: false },
  };

  constructor() {
    super();
    // Load the pictures ahead: otherwise each poster would first appear as a grey block.
    effect(() => {
      // The first poster is left out because the template requests it at once. `fetchPriority`
      // must stand before `src`: Object.assign sets the properties in this order, and setting
      // `src` starts the request.
      for (const { src } of this.slides().slice(1)) Object.assign(new Image(), { fetchPriority: 'low', src });
    });
  }

  /** How long the poster is shown, in ms. */
  protected getSlideTime({ seconds }: BannerSlide): number {
    // Overrides `autoplay.delay` through the `data-swiper-autoplay` attribute. 8 gives 8000, while
    // 0 and 1 give the default of 5000.
    return seconds > 1 ? seconds * 1000 : 5000;
  }
}
