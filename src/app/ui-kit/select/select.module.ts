/*
 * Lets a page use the select through one import, and passes on the dropdown and field modules too.
 */
import { NgModule } from '@angular/core';
import { DropdownModule } from '@app/ui-kit/dropdown/dropdown.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { SelectComponent } from '@app/ui-kit/select/select.component';

@NgModule({ imports: [SelectComponent], exports: [SelectComponent, DropdownModule, FieldModule] })
export class SelectModule {}
