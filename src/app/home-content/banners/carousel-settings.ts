import { type SwiperOptions } from 'swiper/types';

export type CarouselType = 'xs' | 'sm' | 'md' | 'lg' | 'vt';

interface CarouselSettings {
  /**
   * How many slides are visible at once in a wide window. It is also the number of placeholders, and decides whether
   * arrows are shown.
   */
  base: number;
  pagination?: true;
  options: SwiperOptions;
}

const autoplay: CarouselSettings = { base: 1, pagination: true, options: { autoplay: { delay: 5000 } } };

/**
 * Makes the `breakpoints` of a carousel. For each minimum width of the window they say how many slides are visible at
 * once, and how much space is before the first slide.
 */
const steps = (...rows: [width: number, slidesPerView: number, slidesOffsetBefore?: number][]) =>
  Object.fromEntries(
    rows.map(([width, slidesPerView, slidesOffsetBefore = 0]) => [width, { slidesPerView, slidesOffsetBefore }]),
  );

/** The arrangement of banners on wide screens. */
export const CAROUSEL_SETTINGS: Record<CarouselType, CarouselSettings> = {
  xs: {
    base: 6,
    options: {
      spaceBetween: 25,
      centerInsufficientSlides: true,
      breakpoints: steps(
        [0, 1],
        [235, 1, 80],
        [315, 2],
        [435, 2, 90],
        [500, 2, 120],
        [565, 3],
        [670, 3, 50],
        [720, 3, 100],
        [750, 3, 140],
        [820, 3, 180],
        [870, 3, 230],
        [900, 5, 50],
        [1000, 5, 70],
        [1100, 5],
        [1150, 6],
        [1385, 6, 100],
        [1450, 6, 160],
      ),
    },
  },
  sm: { base: 4, options: { slidesPerView: 4, spaceBetween: 25 } },
  md: autoplay,
  lg: autoplay,
  vt: { base: 4, options: { spaceBetween: 25, breakpoints: steps([0, 1], [500, 2], [900, 3], [1200, 4]) } },
};
