import { type AfterContentChecked, contentChild, Directive, inject } from '@angular/core';
import { NgControl } from '@angular/forms';
import { FieldComponent } from '@app/ui-kit/field/field.component';

/**
 * Tells `FieldComponent` which form control the field contains. This directive is separate, so that a search field
 * doesn't load the forms package.
 */
// eslint-disable-next-line @angular-eslint/directive-selector -- matches every field, so that pages need no attribute
@Directive({ selector: 'qor-field' })
export class FieldControlDirective implements AfterContentChecked {
  private readonly field = inject(FieldComponent);
  private readonly ngControl = contentChild(NgControl, { descendants: true });
  /** Set if the field belongs to a widget, e.g. `qor-select`, that is a form control itself. */
  private readonly widgetControl = inject(NgControl, { optional: true });

  /** Looks up the form control at each change detection: it is created after the field, and the form may replace it. */
  ngAfterContentChecked(): void {
    this.field.controlInside.set((this.ngControl() ?? this.widgetControl)?.control);
  }
}
