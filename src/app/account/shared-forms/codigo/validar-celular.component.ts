import {
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChildren,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TipoValidacaoCelular } from '@app/core/models/tabelas/tipo-validacao-celular';
import { texto } from '@app/core/shared/forms/controls';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** `documento` is the CPF, which only a login needs. */
export interface ClienteValidacao {
  /** Digits only. */
  telefone_celular: string;
  documento?: string | undefined;
}

const PINS = ['pin0', 'pin1', 'pin2', 'pin3', 'pin4', 'pin5'] as const;

const VALIDAR = 'Validar Número de Celular';
const DIGITE = 'Digite o código de segurança que enviamos para seu número de celular para validá-lo.';
const TEXTOS: Record<TipoValidacaoCelular, { title?: string; description: string }> = {
  [TipoValidacaoCelular.LOGIN]: {
    title: 'Entrar com Número de Celular',
    description: 'Digite o código que enviamos para seu número de celular para entrar no aplicativo.',
  },
  [TipoValidacaoCelular.CADASTRO]: {
    description: 'Digite o código que enviamos para seu número de celular para validá-lo.',
  },
  [TipoValidacaoCelular.COMPLETARCADASTRO]: { title: 'Cadastro e Validação de Celular', description: DIGITE },
  [TipoValidacaoCelular.NUMEROCOMEDICAO]: { title: VALIDAR, description: DIGITE },
  [TipoValidacaoCelular.NUMEROSEMEDICAO]: {
    title: VALIDAR,
    description:
      'Você precisa validar seu novo número. Digite o código que enviamos para seu número de celular para validá-lo.',
  },
};

/**
 * Six boxes for the digits of an SMS code, and the time until the code expires. The page around this component requests
 * and checks the code.
 */
@Component({
  selector: 'qor-validar-celular',
  imports: [ButtonsModule, FieldModule, ReactiveFormsModule, ScreenTitleModule],
  templateUrl: './validar-celular.component.html',
  styleUrl: './validar-celular.component.scss',
})
export class ValidarCelularComponent {
  readonly clienteValidacao = input<ClienteValidacao | null>();
  readonly tipoValidacao = input<TipoValidacaoCelular>(TipoValidacaoCelular.NUMEROCOMEDICAO);
  readonly loading = input(false, { transform: booleanAttribute });
  readonly tempoMaximo = input<Date | null>();

  readonly confirm = output<string>();
  readonly reenviar = output<ClienteValidacao>();
  readonly goBack = output();

  readonly formGroup = new FormGroup(
    Object.fromEntries(PINS.map((pin) => [pin, texto(Validators.required, Validators.pattern('[0-9]{1}'))])) as Record<
      (typeof PINS)[number],
      FormControl<string>
    >,
  );

  protected readonly pins = PINS;
  protected readonly messages = { required: 'Por favor, informe o pin enviado.' };
  protected readonly changes = toSignal(this.formGroup.events);
  protected readonly textos = computed(() => TEXTOS[this.tipoValidacao()]);
  protected readonly contato = computed(() => {
    const numero = this.clienteValidacao()?.telefone_celular ?? '';
    return `+55 (${numero.slice(0, 2)}) XXXXX - ${numero.slice(7)}`;
  });

  /** The seconds until the SMS code expires. */
  protected readonly tempoRestante = signal(0);
  protected readonly relogio = computed(() => {
    const segundos = this.tempoRestante();
    return `${Math.floor(segundos / 60)}:${String(segundos % 60).padStart(2, '0')}`;
  });

  private readonly boxes = viewChildren<ElementRef<HTMLInputElement>>('box');
  private timer: ReturnType<typeof setTimeout> | undefined;
  /** True while a key without a name is held down and hasn't changed any box yet. */
  private namelessKey = false;

  constructor() {
    effect(() => {
      this.tempoMaximo();
      untracked(() => this.contar());
    });
    // Empty the boxes when the mobile number changes, because the new number gets a new code.
    effect(() => {
      this.clienteValidacao();
      untracked(() => this.formGroup.reset());
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  protected handleKey(event: KeyboardEvent, box: number): void {
    const { key } = event;
    this.namelessKey = key === 'Unidentified';
    if (event.ctrlKey || event.metaKey) return;
    if (/^\d$/.test(key)) this.escrever(key, box);
    else if (key === 'Enter') this.submit();
    else if (key === 'Backspace') {
      this.control(box)?.setValue('');
      this.focus(Math.max(box - 1, 0));
    } else return;
    event.preventDefault();
  }

  /**
   * Android's keyboards don't name their keys. A key that changes nothing is the delete key, pressed where no digit is
   * left of the caret: delete this box's digit, or the previous one if this box is empty.
   */
  protected handleKeyUp(box: number): void {
    if (!this.namelessKey) return;
    this.namelessKey = false;
    const deleted = this.control(box)?.value ? box : Math.max(box - 1, 0);
    this.control(deleted)?.setValue('');
    this.focus(deleted);
  }

  protected handlePaste(event: ClipboardEvent): void {
    event.preventDefault();
    this.escrever(event.clipboardData?.getData('text') ?? '', 0);
  }

  /** Handles input without a key event: a digit from a phone's keyboard, or the whole code filled in by the phone. */
  protected handleInput(event: Event, box: number): void {
    this.namelessKey = false;
    const element = event.target as HTMLInputElement;
    const inserted = (event as InputEvent).data ?? element.value;
    const digits = inserted.replace(/\D/g, '');
    if (digits) this.escrever(digits, digits.length > 1 ? 0 : box);
    else if (element.value) this.control(box)?.setValue('');
  }

  protected submit(): void {
    this.formGroup.markAllAsTouched();
    if (this.formGroup.valid && !this.loading())
      this.confirm.emit(Object.values(this.formGroup.getRawValue()).join(''));
  }

  protected pedirOutro(): void {
    const cliente = this.clienteValidacao();
    if (cliente) this.reenviar.emit(cliente);
    this.formGroup.reset();
  }

  private escrever(text: string, first: number): void {
    const digits = text.replace(/\D/g, '').slice(0, PINS.length - first);
    if (!digits) return;
    [...digits].forEach((digit, n) => this.control(first + n)?.setValue(digit));
    const last = first + digits.length - 1;
    // After one typed digit, focus the next box. After a pasted code, focus the box of its last digit.
    this.focus(digits.length === 1 ? Math.min(last + 1, PINS.length - 1) : last);
  }

  private control(box: number): FormControl<string> | undefined {
    const pin = PINS[box];
    return pin && this.formGroup.controls[pin];
  }

  private focus(box: number): void {
    this.boxes()[box]?.nativeElement.focus();
  }

  /** Calculates the remaining time anew each second, because timers stop while the app is in the background. */
  private contar(): void {
    clearTimeout(this.timer);
    const fim = this.tempoMaximo()?.getTime() ?? 0;
    this.tempoRestante.set(Math.max(Math.trunc((fim - Date.now()) / 1000), 0) || 0);
    if (this.tempoRestante() > 0) this.timer = setTimeout(() => this.contar(), 1000);
  }
}
