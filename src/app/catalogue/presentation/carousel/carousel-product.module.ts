/*
 * Bundles the strip's standalone components, so that one import gives a template the header,
 * cards, skeleton and product strip.
 */
import { NgModule } from '@angular/core';
import { CardProdutoSkeletonComponent } from '@app/catalogue/presentation/carousel/card-produto-skeleton.component';
import { CarouselCardComponent } from '@app/catalogue/presentation/carousel/carousel-card.component';
import { CarouselHeaderComponent } from '@app/catalogue/presentation/carousel/carousel-header.component';
import { CarouselProductComponent } from '@app/catalogue/presentation/carousel/carousel-product.component';

/**
 * Used for both imports and exports, because an NgModule can export a standalone component only if
 * it also imports it.
 */
const widgets = [
  CardProdutoSkeletonComponent,
  CarouselCardComponent,
  CarouselHeaderComponent,
  CarouselProductComponent,
];

@NgModule({ imports: widgets, exports: widgets })
export class CarouselProductModule {}
