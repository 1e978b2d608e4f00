import {
  afterNextRender,
  Component,
  type ElementRef,
  forwardRef,
  inject,
  Injectable,
  signal,
  viewChild,
} from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { ENVIRONMENT } from '@app/core/environment/environment';

/** The global object `grecaptcha`, created by the captcha service's script. */
interface Captcha {
  ready(then: () => void): void;
  render(element: HTMLElement, options: Record<string, unknown>): number;
  reset(widget: number): void;
}

/** In ms. A script that a firewall blocks may neither load nor fail. */
const TIME_LIMIT = 15_000;

/** Loads the script of the captcha service once for all forms. */
@Injectable({ providedIn: 'root' })
class CaptchaScript {
  private script?: Promise<Captcha> | undefined;
  private attempts = 0;

  load(): Promise<Captcha> {
    return (this.script ??= this.addScript().catch((error: unknown) => {
      this.script = undefined; // so that the next call of `load` tries again
      throw error;
    }));
  }

  private addScript(): Promise<Captcha> {
    return new Promise((resolve, reject) => {
      const global = window as unknown as { grecaptcha?: Captcha };
      // If the captcha's script has loaded after the time limit of an earlier attempt, don't load it again.
      if (global.grecaptcha?.render) return resolve(global.grecaptcha);
      const fail = () => reject(new Error('The captcha could not be loaded'));
      setTimeout(fail, TIME_LIMIT); // has no effect once the promise is resolved
      const element = document.createElement('script');
      // Each attempt needs a URL of its own: for the same URL, Chrome would wait for the earlier request.
      element.src = `https://www.google.com/recaptcha/api.js?render=explicit&hl=pt-BR&ver=${++this.attempts}`;
      element.async = true;
      element.onload = () => {
        const { grecaptcha } = global;
        if (grecaptcha) grecaptcha.ready(() => resolve(grecaptcha));
        else fail(); // a content blocker may replace the script by an empty file
      };
      element.onerror = fail;
      document.head.append(element);
    });
  }
}

/** A form control for a captcha. Its value is a token of the captcha service, which can be sent only once. */
@Component({
  selector: 'qor-captcha',
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => CaptchaComponent), multi: true }],
  template: `
    <div #frame></div>
    @if (falhou()) {
      <p role="alert">Não foi possível carregar a verificação de segurança.</p>
      <button type="button" class="qor-color-secondary" (click)="abrir()">Tentar novamente</button>
    }
  `,
  styles: `
    :host {
      display: block;
      min-height: 78px;
      font-size: 0.875rem;
      text-align: center;
    }

    button {
      padding: 0.5rem;
    }
  `,
})
export class CaptchaComponent implements ControlValueAccessor {
  private readonly sitekey = inject(ENVIRONMENT).captchaSiteKey;
  private readonly script = inject(CaptchaScript);
  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');
  protected readonly falhou = signal(false);
  private captcha?: Captcha;
  private widget = 0;
  private onChange: (token: string) => void = () => undefined;

  constructor() {
    afterNextRender(() => this.abrir());
  }

  protected abrir(): void {
    this.falhou.set(false);
    this.script
      .load()
      .then((captcha) => {
        this.captcha = captcha;
        this.widget = captcha.render(this.frame().nativeElement, {
          sitekey: this.sitekey,
          callback: (token: string) => this.onChange(token),
          'expired-callback': () => this.onChange(''),
        });
      })
      .catch((error: unknown) => {
        console.error(error);
        this.falhou.set(true);
      });
  }

  reset(): void {
    this.captcha?.reset(this.widget);
    this.onChange('');
  }

  writeValue(): void {
    // Ignores values from the form: only the captcha service sets the value.
  }

  registerOnChange(onChange: (token: string) => void): void {
    this.onChange = onChange;
  }

  registerOnTouched(): void {
    // Never marks the control as touched: the form reports a missing captcha only after a submit.
  }
}
