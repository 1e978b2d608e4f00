import { Component, effect } from '@angular/core';
import { type SwiperOptions } from 'swiper/types';
import { CarouselBaseDirective } from '@app/catalogue/presentation/carousel/carousel-base.directive';
import { type BannerSlide } from '@app/core/models/banner';
import { BannerImagemComponent } from '@app/home-content/banners/banner-imagem.component';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';
import { TouchCarouselModule } from '@app/ui-kit/touch-carousel/touch-carousel.module';

/** Posters as wide as the page, one after another. */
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
      /* On a narrow phone the height follows the width, so that the same part of a poster shows as on a wide phone. */
      --poster-height: min(525px, 134.6vw);

      display: block;
    }

    qor-banner-imagem.swiper-slide {
      --banner-radius: 0;

      height: var(--poster-height);

      /* Cuts pictures at the right and the bottom: the header covers the top already, and texts begin at the left. */
      ::ng-deep img {
        object-position: top left;
      }

      /* A tablet has room for several posters. */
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
  protected readonly options: SwiperOptions = {
    slidesPerView: 'auto',
    loop: true,
    // Without the last two options, a touch during a transition would stop the autoplay for good.
    autoplay: { delay: 5000, disableOnInteraction: false, waitForTransition: false },
  };

  constructor() {
    super();
    // Loads the pictures ahead: otherwise a poster would first show as a grey block.
    effect(() => {
      for (const { src } of this.slides().slice(1)) Object.assign(new Image(), { fetchPriority: 'low', src });
    });
  }

  /** How long the poster is shown, in ms. */
  protected getSlideTime({ seconds }: BannerSlide): number {
    return seconds > 1 ? seconds * 1000 : 5000;
  }
}
