/*
 * Makes the one-field text form available to pages that import it.
 */
import { NgModule } from '@angular/core';
import { SimpleTextFormComponent } from '@app/ui-kit/simple-text-form/simple-text-form.component';

@NgModule({ imports: [SimpleTextFormComponent], exports: [SimpleTextFormComponent] })
export class SimpleTextFormModule {}
