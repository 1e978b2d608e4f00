/** What submits a form: its first submit button or, outside of a `form` element, the filled button. */
const SUBMIT = 'button:default, .qor-button-raised:not(form *)';

/** The fields with an error. Check boxes and radio buttons are inside the element that Angular marks as invalid. */
const FAULTS =
  '[aria-invalid=true], :is(qor-checkbox, qor-radio-group).ng-invalid.ng-touched :is(input, [tabindex="0"])';

/** Lets a screen reader read the error of a field that has the focus already: only a new alert is always read. */
const readError = (field: Element) => {
  const alert = Object.assign(document.createElement('p'), { role: 'alert', className: 'visually-hidden' });
  alert.textContent = document.getElementById(field.getAttribute('aria-describedby') ?? '')?.textContent ?? '';
  // Within an open dialog, screen readers ignore everything outside.
  (field.closest('[role=dialog]') ?? document.body).append(alert);
  setTimeout(() => alert.remove(), 1000);
};

/**
 * After a press by keyboard that a form has refused, focuses the first field with an error, so that a screen reader
 * reads both. After a tap this would open a phone's keyboard.
 */
export const focusFaults = (): void =>
  document.addEventListener(
    'click',
    ({ detail, target }) => {
      const form = (target as Element).closest(SUBMIT)?.closest('form, [role=dialog], .ion-page');
      if (detail || !form) return; // `detail` is 0 for a press by keyboard
      const focused = document.activeElement;
      const focusFirst = () => {
        // A dialog has opened, or the form is being sent: an error that is still shown belongs to the last try.
        if (document.activeElement !== focused || (target as Element).closest(':disabled')) return;
        for (const field of form.querySelectorAll<HTMLElement>(FAULTS)) {
          field.focus(); // does nothing if the field is hidden
          if (document.activeElement !== field) continue;
          if (field === focused) readError(field);
          return;
        }
      };
      // The errors are rendered before the next frame.
      requestAnimationFrame(() => setTimeout(focusFirst));
    },
    { capture: true },
  );
