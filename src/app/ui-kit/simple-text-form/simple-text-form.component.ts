/*
 * Asks for one text and emits it on confirmation, if it isn't blank. The form control and the
 * model `fieldValue` mirror each other: an effect copies the model into the control, and a
 * subscription copies each change back.
 */
import { booleanAttribute, Component, effect, input, model, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { AutofocusModule } from '@app/ui-kit/autofocus/autofocus.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';

@Component({
  selector: 'qor-simple-text-form',
  imports: [AutofocusModule, ButtonsModule, FieldModule, ReactiveFormsModule],
  templateUrl: './simple-text-form.component.html',
  styleUrl: './simple-text-form.component.scss',
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class SimpleTextFormComponent {
  readonly title = input('');
  /** With more than one row, the field is a textarea. */
  readonly fieldRows = input(1);
  readonly fieldMaxLength = input<number>();
  readonly fieldPlaceholder = input<string>();
  /** With a two-way binding, the page can show this text again when the form is reopened. */
  readonly fieldValue = model('');
  readonly autofocus = input(false, { transform: booleanAttribute });

  readonly confirmClick = output<string>();

  /**
   * `required` rejects an empty text and `pattern` one of blanks only, such as "  ", since an
   * empty text passes `pattern`. Hence both need a message.
   */
  protected readonly form = new FormGroup({
    field: new FormControl('', { nonNullable: true, validators: [Validators.required, Validators.pattern(/\S/)] }),
  });
  protected readonly messages = { required: 'Preenchimento obrigatório', pattern: 'Preenchimento obrigatório' };

  constructor() {
    const { field } = this.form.controls;
    // This doesn't loop: typing "ab" sets the model, the effect writes "ab" back, and setting the
    // model to an equal text triggers nothing more.
    effect(() => field.setValue(this.fieldValue()));
    field.valueChanges.pipe(takeUntilDestroyed()).subscribe((texto) => this.fieldValue.set(texto));
  }

  protected confirmarClick(): void {
    // Touches the field even if the customer never entered it, so that its error can appear.
    this.form.markAllAsTouched();
    if (this.form.valid) this.confirmClick.emit(this.form.controls.field.value);
  }
}
