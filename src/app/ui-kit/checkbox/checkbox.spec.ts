/*
 * Mounts the checkbox in two small host pages and checks what reaches the page. The first host
 * binds a form control and logs both outputs in one list, so the order of emissions is tested
 * along with their values. The second host renders three checkboxes that differ in how they get
 * their name.
 */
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

@Component({
  imports: [CheckboxModule],
  template: `
    <qor-checkbox label="Principal" (changeCheckout)="ticked.push($event)" />
    <qor-checkbox (changeCheckout)="ticked.push($event)"
      ><span checkboxText>Li os <a>termos</a></span></qor-checkbox
    >
    <qor-checkbox (changeCheckout)="ticked.push($event)" />
  `,
})
class NamesComponent {
  readonly ticked: boolean[] = [];
}

it('a checkbox emits presses only, and is never marked as touched', () => {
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

  // A value written by the form must reach the native input once change detection has run, yet add
  // nothing to the log, which keeps its two entries from the press.
  accepted.setValue(false);
  fixture.detectChanges();
  expect([box.checked, said.length]).toEqual([false, 2]);

  // No change detection runs between disabling and pressing, so the checkbox must refuse the press
  // as soon as the control is disabled.
  accepted.disable();
  press();
  expect([accepted.value, said.length]).toEqual([false, 2]);
});

it('a checkbox has a role for screen readers only with a label or a text; a press always checks it', () => {
  const fixture = TestBed.createComponent(NamesComponent);
  fixture.detectChanges();
  const boxes: HTMLElement[] = [...fixture.nativeElement.querySelectorAll('.check-wrapper')];
  // `aria-labelledby` holds ids separated by spaces, and the texts of those elements are joined as
  // they stand. Without the attribute the whole optional chain gives undefined, as expected for
  // the third checkbox.
  const name = (box: HTMLElement) =>
    box
      .getAttribute('aria-labelledby')
      ?.split(' ')
      .map((id) => document.getElementById(id)?.textContent)
      .join('');
  expect(boxes.map((box) => [box.role, name(box)])).toEqual([
    ['checkbox', 'Principal'],
    ['checkbox', 'Li os termos'],
    [null, undefined],
  ]);

  // The third checkbox has no role, yet its press must emit true like the others.
  for (const box of boxes) box.click();
  expect(fixture.componentInstance.ticked).toEqual([true, true, true]);
});
