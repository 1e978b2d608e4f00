/*
 * Lets NgModule-based code import the switch; the component itself is standalone.
 */
import { NgModule } from '@angular/core';
import { SwitchComponent } from '@app/ui-kit/switch/switch.component';

@NgModule({ imports: [SwitchComponent], exports: [SwitchComponent] })
export class SwitchModule {}
