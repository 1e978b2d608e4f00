/*
 * Shows a product's slides, pictures or videos, in a strip and tracks which one is in view. The
 * slides come from the base class; scrolling updates `currentIndex`, from which `isVideo` and the
 * host's class follow. The back, share and list buttons only emit, and the parent acts.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { CarouselBaseDirective } from '@app/catalogue/presentation/carousel/carousel-base.directive';
import { CarouselTagsComponent } from '@app/catalogue/presentation/produto/carousel-tags.component';
import { VideoPlayerComponent } from '@app/catalogue/presentation/video/video-player.component';
import { type BannerSlide } from '@app/core/models/banner';
import { type ColecaoProduto, type Oferta } from '@app/core/models/produto';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { ImageModule } from '@app/ui-kit/image/image.module';

@Component({
  selector: 'qor-carousel-multimedia',
  imports: [CarouselTagsComponent, ImageModule, VideoPlayerComponent],
  templateUrl: './carousel-multimedia.component.html',
  styleUrl: './carousel-multimedia.component.scss',
  host: { '[class.video]': 'isVideo()' },
})
export class CarouselMultimediaComponent extends CarouselBaseDirective<BannerSlide> {
  readonly offers = input<Oferta[]>([]);
  readonly collections = input<ColecaoProduto[]>([]);

  readonly arrowBackBtnClick = output();
  readonly sharedBtnClick = output();
  readonly addToListBtnClick = output();

  protected readonly imageSizes = ImageSizes;
  protected readonly currentIndex = signal(0);
  /**
   * An index without a slide, as in an empty list, gives undefined, and the chain then ends in
   * false.
   */
  protected readonly isVideo = computed(() => this.slides()[this.currentIndex()]?.details?.is_video ?? false);

  /**
   * Takes each slide to be as wide as the strip: 800 pixels scrolled at a width of 390 is 2.05, so
   * index 2. The index changes halfway between two slides.
   */
  protected follow(strip: Event): void {
    const { scrollLeft, clientWidth } = strip.target as HTMLElement;
    // A strip that is not laid out has width 0, and the division would store NaN; the last index
    // is kept instead.
    if (clientWidth) this.currentIndex.set(Math.round(scrollLeft / clientWidth));
  }
}
