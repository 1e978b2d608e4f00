/*
 * Makes the `qorRipple` directive available through an NgModule import.
 */
import { NgModule } from '@angular/core';
import { RippleDirective } from '@app/ui-kit/ripple/ripple.directive';

@NgModule({ imports: [RippleDirective], exports: [RippleDirective] })
export class RippleModule {}
