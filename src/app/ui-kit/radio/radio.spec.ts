/*
 * Tests two radio groups on one page, the first bound to `value` and the second to a form control.
 * Both write their `valueChange` events to `said`, so an empty list also proves that the group in
 * the form stays silent. The tests click the native inputs and read their state back.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { RadioModule } from '@app/ui-kit/radio/radio.module';

@Component({
  imports: [RadioModule, ReactiveFormsModule],
  template: `
    <qor-radio-group [value]="value()" [disabled]="disabled()" (valueChange)="said.push($event)">
      @for (option of options; track option) {
        <qor-radio-button [value]="option" (checkedChange)="log.push([option, $event])">{{ option }}</qor-radio-button>
      }
    </qor-radio-group>
    <qor-radio-group [formControl]="control" (valueChange)="said.push($event)">
      <qor-radio-button [value]="1">Um</qor-radio-button>
      <qor-radio-button allowUncheck [value]="2">Dois</qor-radio-button>
    </qor-radio-group>
  `,
})
class FormComponent {
  /**
   * Starts with 0 to show that a falsy value can be the first choice.
   */
  readonly options = [0, 'b', 'c'];
  readonly value = signal<unknown>(0);
  readonly disabled = signal(false);
  /**
   * A string, while the buttons hold numbers, so neither is checked at first.
   */
  readonly control = new FormControl<unknown>('1');
  readonly said: unknown[] = [];
  readonly log: unknown[] = [];
}

describe('radio group', () => {
  const setup = () => {
    const fixture = TestBed.createComponent(FormComponent);
    fixture.detectChanges();
    // Counts through both groups: 0 to 2 belong to the first, 3 and 4 to the second.
    const buttons: HTMLElement[] = [...fixture.nativeElement.querySelectorAll('qor-radio-button')];
    const press = (index: number) => {
      buttons[index]?.querySelector('input')?.click();
      fixture.detectChanges();
    };
    // The empty array disappears in `flatMap`, which leaves the indexes of the checked buttons.
    const checked = () => buttons.flatMap((button, index) => (button.querySelector('input')?.checked ? index : []));
    return { fixture, form: fixture.componentInstance, press, checked };
  };

  it('starts with the first value without an event, and emits the next choice', () => {
    const { form, press, checked } = setup();
    expect([checked(), form.said]).toEqual([[0], []]);

    form.log.length = 0;
    press(2);
    expect([checked(), form.said]).toEqual([[2], ['c']]);
    // The click checks 'c', then the group unchecks all three in order and checks 'c' again.
    expect(form.log).toEqual([
      ['c', true],
      [0, false],
      ['b', false],
      ['c', false],
      ['c', true],
    ]);
    // A second press on the checked button does nothing, as it lacks `allowUncheck`.
    press(2);
    expect(form.said).toHaveLength(1);
  });

  it('a value that no button holds unchecks all', () => {
    const { fixture, form, checked } = setup();
    form.value.set('x');
    fixture.detectChanges();
    expect(checked()).toEqual([]);
  });

  it('reports to the form control instead of the page, and compares strictly', () => {
    const { form, press, checked } = setup();
    // Only the 0 of the first group is checked.
    expect(checked()).toEqual([0]);
    press(4);
    expect([form.control.value, form.said]).toEqual([2, []]);
    press(4); // unchecks the button, but the group keeps its value
    expect([checked(), form.control.value]).toEqual([[0], 2]);
  });
});
