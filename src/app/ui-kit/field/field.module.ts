/*
 * Exports the field with its directive, which must be imported too for the field to find its form
 * control.
 */
import { NgModule } from '@angular/core';
import { FieldControlDirective } from '@app/ui-kit/field/field-control.directive';
import { FieldComponent } from '@app/ui-kit/field/field.component';

@NgModule({ imports: [FieldComponent, FieldControlDirective], exports: [FieldComponent, FieldControlDirective] })
export class FieldModule {}
