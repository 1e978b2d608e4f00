/*
 * Gathers the banner picture, the product card and the carousel into one NgModule for importers.
 */
import { NgModule } from '@angular/core';
import { CarouselCardComponent } from '@app/catalogue/presentation/carousel/carousel-card.component';
import { BannerImagemComponent } from '@app/home-content/banners/banner-imagem.component';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';

/**
 * One array serves both lists, since a module can only re-export standalone components it imports.
 */
const widgets = [BannerImagemComponent, CarouselCardComponent, CarouselComponent];

/** Unused: import the components themselves. */
@NgModule({ imports: widgets, exports: widgets })
export class BannerCarouselModule {}
