/*
 * Lets pages import the carousel through a module of its own.
 */
import { NgModule } from '@angular/core';
import { TouchCarouselComponent } from '@app/ui-kit/touch-carousel/touch-carousel.component';

@NgModule({ imports: [TouchCarouselComponent], exports: [TouchCarouselComponent] })
export class TouchCarouselModule {}
