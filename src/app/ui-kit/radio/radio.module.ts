/*
 * Bundles both radio components; one list serves as imports and exports, so they can't differ.
 */
import { NgModule } from '@angular/core';
import { RadioButtonComponent } from '@app/ui-kit/radio/radio-button.component';
import { RadioGroupComponent } from '@app/ui-kit/radio/radio-group.component';

const widgets = [RadioButtonComponent, RadioGroupComponent];

@NgModule({ imports: widgets, exports: widgets })
export class RadioModule {}
