/*
 * Tests the field through three host pages. The first passes errors and the error state in by
 * hand, the second leaves the field to read the form control inside it, and the third uses a named
 * icon within a form. Messages stay in the document while they fade out, so visibility is judged
 * by the class `hide` and not by the text.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { FieldModule } from '@app/ui-kit/field/field.module';

@Component({
  imports: [FieldModule, ReactiveFormsModule],
  template: `
    <qor-field
      label="Nome"
      icon="search"
      [isLoading]="loading()"
      [message]="{ required: 'Campo obrigatório' }"
      [validations]="errors()"
      [error]="errors() !== null"
      (iconClick)="presses.push($event)"
    >
      <input [formControl]="name" />
    </qor-field>
  `,
})
class FormComponent {
  readonly name = new FormControl('', { nonNullable: true, validators: [Validators.required] });
  /**
   * A snapshot, initially the `required` error of the empty name. The control isn't a signal, so a
   * test must copy the errors here again after it changes the value.
   */
  readonly errors = signal(this.name.errors);
  readonly loading = signal(false);
  readonly presses: Event[] = [];
}

@Component({
  imports: [FieldModule, ReactiveFormsModule],
  template: `
    <form [formGroup]="form()">
      <qor-field [message]="{ required: 'Campo obrigatório', email: 'E-mail inválido' }">
        @if (shown()) {
          <input formControlName="email" />
        }
      </qor-field>
    </form>
  `,
})
class BareFormComponent {
  /**
   * A function, because one test replaces the whole form with a fresh, untouched one.
   */
  readonly newForm = () => new FormGroup({ email: new FormControl('', [Validators.required, Validators.email]) });
  readonly form = signal(this.newForm());
  /**
   * Starts as false so that the input, and with it the form control, appears only after the field
   * has been rendered.
   */
  readonly shown = signal(false);
}

@Component({
  imports: [FieldModule],
  template: `
    <form (submit)="submits = submits + 1">
      <qor-field icon="eye" [iconLabel]="seen() ? 'Ocultar senha' : 'Mostrar senha'" (iconClick)="seen.set(!seen())">
        <input />
      </qor-field>
    </form>
  `,
})
class PasswordComponent {
  readonly seen = signal(false);
  submits = 0;
}

describe('field', () => {
  const setup = () => {
    const fixture = TestBed.createComponent(FormComponent);
    fixture.detectChanges();
    const find = <Found extends Element>(selector: string): Found | null =>
      fixture.nativeElement.querySelector(selector);
    return { fixture, form: fixture.componentInstance, find };
  };

  it('keeps the last error text while it fades out', () => {
    const { fixture, form, find } = setup();
    const messages = find('.messages-container');
    expect([messages?.textContent?.trim(), messages?.classList.contains('hide')]).toEqual(['Campo obrigatório', false]);
    expect(find('input')?.getAttribute('aria-invalid')).toBe('true');

    // The errors become null, which clears the error state. With no errors to look up, the field
    // falls back to the remembered text, so the message is hidden but not emptied.
    form.name.setValue('Ana');
    form.errors.set(form.name.errors);
    fixture.detectChanges();
    expect([messages?.textContent?.trim(), messages?.classList.contains('hide')]).toEqual(['Campo obrigatório', true]);
  });

  it('joins its label to the control, also after loading', () => {
    const { fixture, form, find } = setup();
    form.loading.set(true);
    fixture.detectChanges();
    expect(find('input')).toBeNull();

    // Loading took the input out of the document, so this is a new element. The field must set it
    // up again: the same id that the label points to, and a blank placeholder for the styles.
    form.loading.set(false);
    fixture.detectChanges();
    const control = find<HTMLInputElement>('input');
    expect(find<HTMLLabelElement>('label')?.htmlFor).toBe(control?.id);
    expect(control?.placeholder).toBe(' ');
  });

  it('reports a press on its icon unless the control is disabled', () => {
    const { form, find } = setup();
    find<HTMLElement>('.icon')?.click();
    // Disabling the control sets the native `disabled` property at once. The field queries
    // `input:disabled` at each press, so no change detection is needed in between.
    form.name.disable();
    find<HTMLElement>('.icon')?.click();
    expect(form.presses).toHaveLength(1);
  });

  it('reads the control inside it: touched and invalid', () => {
    const fixture = TestBed.createComponent(BareFormComponent);
    const page = fixture.componentInstance;
    // Renders first, then returns the visible message, or null if the container is hidden,
    // whatever text it still holds.
    const shown = () => {
      fixture.detectChanges();
      const messages: HTMLElement = fixture.nativeElement.querySelector('.messages-container');
      return messages.classList.contains('hide') ? null : messages.textContent.trim();
    };
    // No control is inside the field yet. Afterwards there is one, and it is invalid, but it must
    // not show an error before it is touched.
    expect(shown()).toBeNull();
    page.shown.set(true);
    expect(shown()).toBeNull();

    const { email } = page.form().controls;
    // From here on the page changes nothing but the control, so the field must react to the
    // control's own events. 'ana' passes `required` but fails `email`, which switches the text; a
    // valid address hides it.
    page.form().markAllAsTouched();
    expect(shown()).toBe('Campo obrigatório');
    email.setValue('ana');
    expect(shown()).toBe('E-mail inválido');
    email.setValue('ana@example.com');
    expect(shown()).toBeNull();

    // The new control is untouched, so the field looks valid again. The touch that follows shows
    // that the field now listens to the new control and not to the old one.
    page.form.set(page.newForm());
    expect(shown()).toBeNull();
    page.form().markAllAsTouched();
    expect(shown()).toBe('Campo obrigatório');
  });

  // A button in a form submits by default, so the counter must stay at 0 while the press still
  // toggles the label.
  it('makes a named icon a button, which submits nothing', () => {
    const fixture = TestBed.createComponent(PasswordComponent);
    fixture.detectChanges();
    const eye: HTMLButtonElement = fixture.nativeElement.querySelector('button');
    eye.click();
    fixture.detectChanges();
    expect([eye.ariaLabel, fixture.componentInstance.submits]).toEqual(['Ocultar senha', 0]);
  });
});
