/*
 * Offers the plain step display and the full step page through one import.
 */
import { NgModule } from '@angular/core';
import { StepperPageComponent } from '@app/ui-kit/stepper/stepper-page.component';
import { StepperComponent } from '@app/ui-kit/stepper/stepper.component';

/**
 * One list for both, since a module must import standalone components to export them.
 */
const widgets = [StepperComponent, StepperPageComponent];

@NgModule({ imports: widgets, exports: widgets })
export class StepperModule {}
