/*
 * Lets pages import the switch through a module of its own.
 */
import { NgModule } from '@angular/core';
import { ToggleComponent } from '@app/ui-kit/toggle/toggle.component';

@NgModule({ imports: [ToggleComponent], exports: [ToggleComponent] })
export class ToggleModule {}
