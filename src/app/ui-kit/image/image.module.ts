/*
 * Makes `ImageComponent` available to NgModule-based code through a single import.
 */
import { NgModule } from '@angular/core';
import { ImageComponent } from '@app/ui-kit/image/image.component';

@NgModule({ imports: [ImageComponent], exports: [ImageComponent] })
export class ImageModule {}
