/*
 * Gathers the library's parts, so that the carousel loads them with one dynamic import.
 */
import Swiper from 'swiper';
import { Autoplay, Navigation, Pagination } from 'swiper/modules';

const modules = [Autoplay, Navigation, Pagination];

export { modules, Swiper };
