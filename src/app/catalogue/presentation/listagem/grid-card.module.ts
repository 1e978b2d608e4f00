/*
 * Bundles the building blocks of a product list, so that a component gets them with one import.
 */
import { NgModule } from '@angular/core';
import { GridCardComponent } from '@app/catalogue/presentation/listagem/grid-card.component';
import { HeaderFilterComponent } from '@app/catalogue/presentation/listagem/header-filter.component';
import { InfiniteScrollComponent } from '@app/catalogue/presentation/listagem/infinite-scroll.component';
import { RadioPillComponent } from '@app/catalogue/presentation/listagem/radio-pill.component';

/**
 * One array for both uses: a module has to import a standalone component before it can export it.
 */
const widgets = [GridCardComponent, HeaderFilterComponent, InfiniteScrollComponent, RadioPillComponent];

@NgModule({ imports: widgets, exports: widgets })
export class GridCardModule {}
