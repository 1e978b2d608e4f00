import {
  afterNextRender,
  booleanAttribute,
  Component,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  signal,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import type Swiper from 'swiper';
import { type SwiperOptions } from 'swiper/types';
import { ignoreDrags } from '@app/ui-kit/touch-carousel/ignore-drags';
import type * as SwiperLibrary from '@app/ui-kit/touch-carousel/swiper';

/** A row of slides, moved by dragging or with two arrows. Each slide is an element of the class "swiper-slide". */
@Component({
  selector: 'qor-touch-carousel',
  template: `
    <div #frame class="swiper" (focusin)="reveal($event)">
      <div class="swiper-wrapper"><ng-content /></div>
      @if (pagination()) {
        <div #bullets class="swiper-pagination"></div>
      }
    </div>
    <button #previous type="button" class="arrow previous" aria-label="Anterior" [class.hidden]="!navigation()">
      <i class="icon-chevron_left" aria-hidden="true"></i>
    </button>
    <button #next type="button" class="arrow next" aria-label="Próximo" [class.hidden]="!navigation()">
      <i class="icon-chevron_right" aria-hidden="true"></i>
    </button>
  `,
  styleUrl: './touch-carousel.component.scss',
  encapsulation: ViewEncapsulation.None, // the styles must reach the slides that the page projects
  host: { '[style.--gap.px]': 'options().spaceBetween', '[class.draggable]': 'draggable()' },
})
export class TouchCarouselComponent {
  readonly options = input<SwiperOptions>({});
  /**
   * Shows the arrows. The right arrow then leads from the last slide back to the first, unless `options` sets `rewind`
   * to false.
   */
  readonly navigation = input(false, { transform: booleanAttribute });
  readonly pagination = input(false, { transform: booleanAttribute });
  readonly draggable = input(true, { transform: booleanAttribute });

  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');
  private readonly bullets = viewChild<ElementRef<HTMLElement>>('bullets');
  private readonly previous = viewChild.required<ElementRef<HTMLElement>>('previous');
  private readonly next = viewChild.required<ElementRef<HTMLElement>>('next');

  private readonly library = signal<typeof SwiperLibrary | undefined>(undefined);
  private swiper?: Swiper;

  constructor() {
    // The carousel's library is loaded only when a carousel is shown.
    afterNextRender(async () => {
      ignoreDrags(this.frame().nativeElement);
      const library = await import('@app/ui-kit/touch-carousel/swiper').catch(console.error);
      if (library) this.library.set(library);
      else this.frame().nativeElement.classList.add('by-hand');
    });
    inject(DestroyRef).onDestroy(() => this.swiper?.destroy());

    effect(() => {
      const library = this.library();
      const options = this.options();
      const rewind = this.navigation();
      const bullets = this.bullets()?.nativeElement;
      if (library) untracked(() => this.start(library, { rewind, ...options }, bullets));
    });
    effect(() => {
      const draggable = this.draggable();
      if (this.library() && this.swiper) this.swiper.allowTouchMove = draggable;
    });
  }

  /** Moves a slide into view when the keyboard focuses an element in this slide. */
  protected reveal({ target }: Event): void {
    const focused = target instanceof HTMLElement && target.matches(':focus-visible') ? target : null;
    const slide = focused?.closest<HTMLElement>('.swiper-slide');
    if (!slide || !this.swiper) return;
    const { left, right } = slide.getBoundingClientRect();
    const frame = this.frame().nativeElement.getBoundingClientRect();
    if (left < frame.left || right > frame.right) this.swiper.slideTo(this.swiper.slides.indexOf(slide));
  }

  private start({ Swiper, modules }: typeof SwiperLibrary, options: SwiperOptions, bullets?: HTMLElement): void {
    this.swiper?.destroy();
    this.swiper = new Swiper(this.frame().nativeElement, {
      modules,
      observer: true,
      navigation: { prevEl: this.previous().nativeElement, nextEl: this.next().nativeElement },
      ...(bullets && { pagination: { el: bullets, clickable: true } }),
      ...options,
      allowTouchMove: this.draggable(),
    });
    // Restart the autoplay after a touch: the carousel's library stops it for good if a slide changes during the touch.
    this.swiper.on('touchEnd', ({ autoplay }) => queueMicrotask(() => autoplay.resume()));
  }
}
