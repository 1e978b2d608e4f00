/*
 * Lets NgModule-based code import the spinner; the component itself is standalone.
 */
import { NgModule } from '@angular/core';
import { SpinComponent } from '@app/ui-kit/spin/spin.component';

@NgModule({ imports: [SpinComponent], exports: [SpinComponent] })
export class SpinModule {}
