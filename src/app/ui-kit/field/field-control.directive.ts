import { type AfterContentChecked, contentChild, Directive, inject } from '@angular/core';
import { NgControl } from '@angular/forms';
import { FieldComponent } from '@app/ui-kit/field/field.component';

/** Tells the field which form control is inside. Separate, so that a search field works without the forms package. */
// eslint-disable-next-line @angular-eslint/directive-selector -- no field should need an extra attribute
@Directive({ selector: 'qor-field' })
export class FieldControlDirective implements AfterContentChecked {
  private readonly field = inject(FieldComponent);
  private readonly ngControl = contentChild(NgControl, { descendants: true });

  /** Looked up at each change detection: the control is created after the field, and the form may replace it. */
  ngAfterContentChecked(): void {
    this.field.controlInside.set(this.ngControl()?.control);
  }
}
