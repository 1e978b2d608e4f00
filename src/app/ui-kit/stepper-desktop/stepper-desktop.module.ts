/*
 * Lets NgModule-based code import the desktop step bar; the component itself is standalone.
 */
import { NgModule } from '@angular/core';
import { StepperDesktopComponent } from '@app/ui-kit/stepper-desktop/stepper-desktop.component';

@NgModule({ imports: [StepperDesktopComponent], exports: [StepperDesktopComponent] })
export class StepperDesktopModule {}
