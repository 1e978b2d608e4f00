/*
 * Offers the skeleton directive and both skeleton components through one import.
 */
import { NgModule } from '@angular/core';
import { BaseComponentSkeletonComponent } from '@app/ui-kit/skeleton/base-component-skeleton.component';
import { BaseSkeletonComponent } from '@app/ui-kit/skeleton/base-skeleton.component';
import { SkeletonDirective } from '@app/ui-kit/skeleton/skeleton.directive';

/**
 * One list for imports and exports, so that the two can't differ.
 */
const widgets = [BaseComponentSkeletonComponent, BaseSkeletonComponent, SkeletonDirective];

@NgModule({ imports: widgets, exports: widgets })
export class SkeletonModule {}
