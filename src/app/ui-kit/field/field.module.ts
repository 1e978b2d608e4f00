import { NgModule } from '@angular/core';
import { FieldComponent } from '@app/ui-kit/field/field.component';

@NgModule({ imports: [FieldComponent], exports: [FieldComponent] })
export class FieldModule {}
