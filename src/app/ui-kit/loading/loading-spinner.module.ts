/*
 * Lets NgModule-based code use the spinner without importing the standalone component directly.
 */
import { NgModule } from '@angular/core';
import { LoadingSpinnerComponent } from '@app/ui-kit/loading/loading-spinner.component';

@NgModule({ imports: [LoadingSpinnerComponent], exports: [LoadingSpinnerComponent] })
export class LoadingSpinnerModule {}
