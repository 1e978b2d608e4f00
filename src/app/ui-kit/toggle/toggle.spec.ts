/*
 * Tests the switch through its label and its checkbox. `setup` binds signals to the inputs, so
 * that a test can change them after the first render, and collects in `changes` what the output
 * emits.
 */
import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ToggleComponent } from '@app/ui-kit/toggle/toggle.component';

describe('toggle', () => {
  const setup = () => {
    const checked = signal(false);
    const disabled = signal(false);
    const changes: boolean[] = [];
    const fixture = TestBed.createComponent(ToggleComponent, {
      bindings: [
        inputBinding('checked', checked),
        inputBinding('disabled', disabled),
        outputBinding<boolean>('toggle', (on) => changes.push(on)),
      ],
    });
    fixture.detectChanges();
    const box: HTMLInputElement = fixture.nativeElement.querySelector('input');
    const press = () => {
      fixture.nativeElement.querySelector('label').click();
      fixture.detectChanges();
    };
    return { fixture, checked, disabled, changes, box, press };
  };

  it('keeps its own value and reports each change of the customer', () => {
    const { fixture, checked, changes, box, press } = setup();
    // The page's `checked` stays false during both presses, so true and then false can come only
    // from the switch's own state.
    press();
    press();
    expect(changes).toEqual([true, false]);

    // A new value from the page replaces the switch's own state without an event: the two reports
    // are still those of the presses.
    checked.set(true);
    fixture.detectChanges();
    expect(box.checked).toBe(true);
    expect(changes).toHaveLength(2);
  });

  it('does not move while disabled', () => {
    const { fixture, disabled, changes, box, press } = setup();
    disabled.set(true);
    fixture.detectChanges();
    press();
    expect([box.checked, changes]).toEqual([false, []]);

    disabled.set(false);
    fixture.detectChanges();
    press();
    expect(changes).toEqual([true]);
  });
});
