/*
 * Offers the full-screen `LoadingComponent` to code built on NgModules.
 */
import { NgModule } from '@angular/core';
import { LoadingComponent } from '@app/ui-kit/loading/loading.component';

@NgModule({ imports: [LoadingComponent], exports: [LoadingComponent] })
export class LoadingModule {}
