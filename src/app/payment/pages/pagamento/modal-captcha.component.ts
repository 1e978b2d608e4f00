/*
 * Waits for a solved captcha, emits its token and then shows a spinner. The modal knows nothing
 * about the payment: the code that opened it sends the token on and decides when to close.
 */
import { Component, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { filter, take } from 'rxjs';
import { CaptchaModule } from '@app/ui-kit/captcha/captcha.module';
import { LoadingSpinnerModule } from '@app/ui-kit/loading/loading-spinner.module';

/** Stays open until the store has answered the payment. */
@Component({
  selector: 'qor-modal-captcha',
  imports: [CaptchaModule, LoadingSpinnerModule, ReactiveFormsModule],
  template: `
    @if (!captchaValidado()) {
      <h2>Verificação de segurança</h2>
      <qor-captcha [formControl]="captcha" />
    } @else {
      <h2>Por favor, aguarde...</h2>
      <qor-loading-spinner />
    }
  `,
  styleUrl: './modal-pagamento.scss',
})
export class ModalCaptchaComponent {
  readonly captchaChange = output<string>();

  protected readonly captchaValidado = signal(false);
  protected readonly captcha = new FormControl('', { nonNullable: true });

  /**
   * `take(1)` comes after the filter, so an empty value doesn't use up the one token that is let
   * through. Later tokens are ignored, and so one modal can't start two payments.
   */
  constructor() {
    // Ignore an empty token, which only means that the captcha has expired.
    this.captcha.valueChanges.pipe(filter(Boolean), take(1), takeUntilDestroyed()).subscribe((token) => {
      // Takes the captcha off the screen before anyone reacts to the token.
      this.captchaValidado.set(true);
      this.captchaChange.emit(token);
    });
  }
}
