import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';

@Component({
  imports: [CheckboxModule, ReactiveFormsModule],
  template: `
    <qor-checkbox
      label="Li e aceito"
      [formControl]="accepted"
      (checkboxValueChange)="said.push(['value', $event])"
      (changeCheckout)="said.push(['checkout', $event])"
    />
  `,
})
class FormComponent {
  readonly accepted = new FormControl(false);
  readonly said: unknown[] = [];
}

it('a checkbox tells form and screen of presses only, and never counts as touched', () => {
  const fixture = TestBed.createComponent(FormComponent);
  fixture.detectChanges();
  const { accepted, said } = fixture.componentInstance;
  const box: HTMLInputElement = fixture.nativeElement.querySelector('input');
  const press = () => fixture.nativeElement.querySelector('[role=checkbox]').click();

  press();
  expect([accepted.value, accepted.touched, said]).toEqual([
    true,
    false,
    [
      ['value', true],
      ['checkout', true],
    ],
  ]);

  accepted.setValue(false);
  fixture.detectChanges();
  expect([box.checked, said.length]).toEqual([false, 2]);

  accepted.disable();
  press();
  expect([accepted.value, said.length]).toEqual([false, 2]);
});
