import { Component, effect, inject, input, untracked, viewChild } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { map, switchMap } from 'rxjs';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { CaptchaComponent } from '@app/ui-kit/captcha/captcha.component';

/** The captcha of a form. If `showCaptcha` is off in the environment, the captcha is neither shown nor required. */
@Component({
  selector: 'qor-campo-captcha',
  imports: [CaptchaComponent, ReactiveFormsModule],
  template: `
    @if (showCaptcha) {
      <qor-captcha [formControl]="control()" />
      @if (falta()) {
        <small class="qor-color-error" role="alert">Recaptcha é obrigatório</small>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      align-items: center;
      gap: 0.25rem;

      &:empty {
        display: none;
      }
    }
  `,
})
export class CampoCaptchaComponent {
  readonly control = input.required<FormControl<string>>();

  protected readonly showCaptcha = inject(ENVIRONMENT).showCaptcha;
  protected readonly falta = toSignal(
    toObservable(this.control).pipe(
      switchMap((control) => control.events.pipe(map(() => control.touched && control.invalid))),
    ),
  );
  private readonly captcha = viewChild(CaptchaComponent);

  constructor() {
    effect(() => {
      const control = this.control();
      if (!this.showCaptcha) return;
      control.addValidators(Validators.required);
      untracked(() => control.updateValueAndValidity());
    });
  }

  /** Must be called after each request, because the store accepts a captcha token only once. */
  reset(): void {
    this.captcha()?.reset();
    this.control().markAsUntouched();
  }
}
