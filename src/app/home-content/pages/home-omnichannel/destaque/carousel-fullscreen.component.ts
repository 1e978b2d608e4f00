import { Component } from '@angular/core';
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
      <ng-container *qorSkeleton="true; width: '100%'; height: '525px'; radius: '0px'" />
      <div class="marks"><span></span><span></span><span></span></div>
    } @else if (slides().length) {
      <qor-touch-carousel pagination [options]="options">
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
      display: block;
    }

    qor-banner-imagem {
      --banner-radius: 0;

      height: 525px;

      /* The header lies over the upper edge: nothing more may be lost there, nor where texts begin. */
      ::ng-deep img {
        object-position: top left;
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
  protected readonly options: SwiperOptions = { loop: true, autoplay: { delay: 5000, disableOnInteraction: false } };

  /** Milliseconds. */
  protected getSlideTime({ seconds }: BannerSlide): number {
    return seconds > 1 ? seconds * 1000 : 5000;
  }
}
