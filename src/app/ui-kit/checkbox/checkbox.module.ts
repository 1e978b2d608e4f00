/*
 * Lets module-style imports bring in the standalone checkbox, which is re-exported unchanged.
 */
import { NgModule } from '@angular/core';
import { CheckboxComponent } from '@app/ui-kit/checkbox/checkbox.component';

@NgModule({ imports: [CheckboxComponent], exports: [CheckboxComponent] })
export class CheckboxModule {}
