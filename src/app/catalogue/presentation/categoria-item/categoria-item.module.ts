/*
 * Offers the department tile and its skeleton through one import, with the same list imported and
 * exported.
 */
import { NgModule } from '@angular/core';
import { CategoriaItemSkeletonComponent } from '@app/catalogue/presentation/categoria-item/categoria-item-skeleton.component';
import { CategoriaItemComponent } from '@app/catalogue/presentation/categoria-item/categoria-item.component';

const widgets = [CategoriaItemComponent, CategoriaItemSkeletonComponent];

@NgModule({ imports: widgets, exports: widgets })
export class CategoriaItemModule {}
