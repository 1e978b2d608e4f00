/*
 * Gives NgModule-based code access to the progress ring through one import.
 */
import { NgModule } from '@angular/core';
import { ProgressCircleComponent } from '@app/ui-kit/progress-circle/progress-circle.component';

@NgModule({ imports: [ProgressCircleComponent], exports: [ProgressCircleComponent] })
export class ProgressCircleModule {}
