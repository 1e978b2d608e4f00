/*
 * Runs the select inside real reactive forms and compares the field's text, the control's value
 * and the emitted events. Most tests share `setup`, which creates `FormComponent` and returns
 * helpers that act and then render. `MandatoryComponent` serves the test of error messages with a
 * required control. Tests that depend on the 100 ms wait after a blur install fake timers before
 * they create the component and restore the real ones at the end.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { type SelectItemEvent } from '@app/ui-kit/select/select-item.event';
import { type SelectOption } from '@app/ui-kit/select/select.component';
import { SelectModule } from '@app/ui-kit/select/select.module';

/**
 * The disabled Alagoas stands between two other texts with "A", so arrows and letters both have to
 * skip it. The values are texts, which lets a test write the number 3 instead.
 */
const states: SelectOption[] = [
  { value: '1', text: 'Acre' },
  { value: '2', text: 'Alagoas', disabled: true },
  { value: '3', text: 'Amapá' },
  { value: '4', text: 'Bahia' },
];

/**
 * The `div` takes the place of a dialog around the field: an Escape that the select lets through
 * bubbles up and lands in `escapes`.
 */
@Component({
  imports: [ReactiveFormsModule, SelectModule],
  template: `
    <div tabindex="0" (keydown.escape)="escapes.push($event)">
      <qor-select [formControl]="state" [options]="options()" (itemSelected)="events.push($event)" />
    </div>
  `,
})
class FormComponent {
  readonly state = new FormControl<unknown>(null);
  readonly options = signal(states);
  readonly events: SelectItemEvent[] = [];
  readonly escapes: Event[] = [];
}

@Component({
  imports: [ReactiveFormsModule, SelectModule],
  template: `
    <form [formGroup]="form()">
      <qor-select formControlName="state" [options]="states" [message]="{ required: 'Campo obrigatório' }" />
    </form>
  `,
})
class MandatoryComponent {
  readonly states = states;
  /**
   * A function, so that each call gives a new group with an untouched control. `form` calls it
   * while the fields are initialized, so it must stay above `form`.
   */
  readonly newForm = () => new FormGroup({ state: new FormControl('', Validators.required) });
  readonly form = signal(this.newForm());
}

describe('select', () => {
  const setup = () => {
    const fixture = TestBed.createComponent(FormComponent);
    fixture.detectChanges();
    const form = fixture.componentInstance;
    // The first render writes the control's null into the select, which emits an event for it.
    // Without this line, the counts in the tests would be one too high.
    form.events.length = 0;
    const page: HTMLElement = fixture.nativeElement;
    const field = page.querySelector('input') as HTMLInputElement;
    // Sends all keys before the single render, which works because the select's signals change at
    // once. Without keys, it only renders. The events must be cancelable, or `defaultPrevented`
    // would stay false, and must bubble to reach the `div`.
    const press = (...keys: string[]) => {
      const events = keys.map((key) => new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
      events.forEach((event) => field.dispatchEvent(event));
      fixture.detectChanges();
      return events;
    };
    // Does nothing if the option isn't found, so a wrong name shows up only in the expectations
    // that follow.
    const choose = (option: string) => {
      document.querySelector<HTMLElement>(`[data-cy="select_options_${option}"] > div`)?.click();
      fixture.detectChanges();
    };
    const write = (value: unknown) => {
      form.state.setValue(value);
      fixture.detectChanges();
    };
    return { form, field, press, choose, write, isOpen: () => field.getAttribute('aria-expanded') === 'true' };
  };

  // Arrows move through Acre, Amapá and Bahia. With nothing chosen, the position is -1: down takes
  // index 0 and up takes the last one. Down from Bahia gives (2 + 1) % 3 = 0, Acre. The letter "a"
  // leaves two candidates, so a third press wraps around to Acre. "x" finds no candidate and "F1"
  // is longer than one character, so Bahia stays.
  it.each([
    [['ArrowDown'], 'Acre'],
    [['ArrowUp'], 'Bahia'],
    [['ArrowDown', 'ArrowDown'], 'Amapá'],
    [['ArrowUp', 'ArrowDown'], 'Acre'],
    [['a', 'a'], 'Amapá'],
    [['a', 'A', 'a'], 'Acre'],
    [['b', 'x', 'F1'], 'Bahia'],
  ])('%j chooses %s, past what is disabled', (keys, text) => {
    const { form, field, press } = setup();
    press(...keys);
    expect([field.value, form.state.value]).toEqual([text, states.find((state) => state.text === text)?.value]);
  });

  it('opens and closes by key, and keeps every key but Tab from the page', () => {
    const { form, press, isOpen } = setup();
    press('Enter');
    expect(isOpen()).toBe(true);
    press('Escape');
    expect([isOpen(), form.escapes.length]).toEqual([false, 0]);
    press('Escape'); // the list is closed: this key is meant for the dialog around the field
    expect(form.escapes.map((event) => event.defaultPrevented)).toEqual([false]);
    // F5 chooses nothing, yet its default is prevented, because the select does that before it
    // looks for an option. Tab returns earlier.
    expect(press('Enter', 'b', 'F5', 'Tab').map((event) => event.defaultPrevented)).toEqual([true, true, true, false]);
  });

  it("is what the phone's back button closes first", () => {
    const { press, isOpen } = setup();
    press('Enter');
    expect(TestBed.inject(OverlaysService).dismissUppermost()).toBe(true);
    // Renders again, so that `aria-expanded` reflects the closed list.
    press();
    expect([isOpen(), TestBed.inject(OverlaysService).dismissUppermost()]).toEqual([false, false]);
  });

  it('closes when it loses the focus, but not when a press on its arrow gives the focus back', () => {
    vi.useFakeTimers();
    const { field, press, isOpen } = setup();
    // Advances by exactly the select's delay, after which it checks whether the field has the
    // focus again.
    const loseFocus = (returns: boolean) => {
      field.blur();
      if (returns) field.focus();
      vi.advanceTimersByTime(100);
      press();
      return isOpen();
    };
    press('Enter');
    expect([loseFocus(true), loseFocus(false)]).toEqual([true, false]);
    vi.useRealTimers();
  });

  it('accepts the number 3 for the value "3", and reports a value that the form sets', () => {
    const { form, field, write } = setup();
    write(3);
    // The select calls back into the form even for a value that the form has set, which is why the
    // control becomes touched.
    expect([field.value, form.state.touched, form.events.map(({ text }) => text)]).toEqual(['Amapá', true, ['Amapá']]);
    // The value is identical to the current one, so `writeValue` returns before it emits.
    write(3);
    expect(form.events).toHaveLength(1);
  });

  it('a press chooses once, and the empty option removes the choice', () => {
    const { form, field, choose, press, isOpen } = setup();
    press('Enter');
    choose('4');
    // One choice gives two events: the first when the value is set, the second for the choice
    // itself.
    expect([form.state.value, isOpen(), form.events.length]).toEqual(['4', false, 2]);
    // Neither press adds an event: "4" is chosen already, and "2" is disabled.
    choose('4');
    choose('2');
    expect([form.state.value, form.events.length]).toEqual(['4', 2]);
    choose('empty');
    expect([form.state.value, field.value]).toEqual([undefined, '']);
  });

  it('shows the errors of its form control, which the form may replace', () => {
    vi.useFakeTimers();
    const fixture = TestBed.createComponent(MandatoryComponent);
    fixture.detectChanges();
    const { newForm, form } = fixture.componentInstance;
    const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
    const error = () => {
      fixture.detectChanges();
      const messages: HTMLElement = fixture.nativeElement.querySelector('.messages-container');
      return messages.classList.contains('hide') ? null : messages.textContent.trim();
    };
    expect(error()).toBeNull();
    field.focus();
    field.blur();
    vi.advanceTimersByTime(100);
    expect([error(), field.ariaInvalid]).toEqual(['Campo obrigatório', 'true']);

    // The new control is empty as well but untouched, so the message has to disappear until the
    // control is touched.
    form.set(newForm());
    expect(error()).toBeNull();
    form().markAllAsTouched();
    expect(error()).toBe('Campo obrigatório');
    // Chooses Acre, whose value "1" satisfies the required control.
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'a' }));
    expect(error()).toBeNull();
    vi.useRealTimers();
  });
});
