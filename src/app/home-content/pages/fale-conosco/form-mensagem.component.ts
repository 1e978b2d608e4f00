/*
 * Message form of the contact page, used by visitors and by customers who are logged in. Subjects
 * and purchases come in as inputs and become options for the selects, while an effect adapts the
 * validation to the login state. A valid form leaves through `formSubmitted`; sending it and
 * showing the answer are left to the parent.
 */
import { booleanAttribute, Component, computed, effect, input, output, untracked } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { format } from 'date-fns';
import { provideNgxMask } from 'ngx-mask';
import { type Compra } from '@app/core/models/compra';
import { Masks } from '@app/core/shared/forms/masks';
import { TelefoneDirective } from '@app/core/shared/forms/telefone.directive';
import { ValidationPatterns } from '@app/core/shared/forms/validation-patterns';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { type Assunto, type MensagemFaleConosco } from '@app/core/ws/clients/fale-conosco.service';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { SelectModule } from '@app/ui-kit/select/select.module';

/**
 * Only what the form itself can supply. The container adds the customer's id and the fixed fields
 * before sending.
 */
export type MensagemDigitada = Pick<
  MensagemFaleConosco,
  'assunto_id' | 'mensagem' | 'compra_id' | 'nome' | 'email' | 'telefone'
>;

@Component({
  selector: 'qor-form-mensagem',
  imports: [ButtonsModule, FieldModule, NaoLidoComponent, ReactiveFormsModule, SelectModule, TelefoneDirective],
  providers: [provideNgxMask()],
  templateUrl: './form-mensagem.component.html',
  styles: `
    form {
      display: flex;
      flex-direction: column;
      gap: 1.5rem;
    }
  `,
})
export class FormMensagemComponent {
  readonly assuntos = input<Assunto[]>([]);
  readonly compras = input<Compra[]>([]);
  readonly usuarioLogado = input(false, { transform: booleanAttribute });
  readonly opcoesNaoLidas = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly formSubmitted = output<MensagemDigitada>();

  protected readonly assuntosOptions = computed(() =>
    this.assuntos().map(({ id, descricao }) => ({ value: id, text: descricao })),
  );
  protected readonly comprasOptions = computed(() =>
    this.compras().map((compra) => ({ value: compra.id, text: textoDaCompra(compra) })),
  );

  protected readonly Masks = Masks;
  protected readonly messages = { required: 'Campo obrigatório', pattern: 'E-mail inválido' };
  /**
   * `nonNullable` makes a reset return to '' instead of null. '' also stands for "nothing chosen"
   * in the two selects, hence `number | string`; `compra_id` has no validator because a purchase
   * is optional.
   */
  protected readonly formGroup = new FormGroup({
    assunto_id: new FormControl<number | string>('', { nonNullable: true, validators: [Validators.required] }),
    mensagem: new FormControl('', { nonNullable: true, validators: [Validators.required] }),
    compra_id: new FormControl<number | string>('', { nonNullable: true }),
    nome: new FormControl('', { nonNullable: true }),
    email: new FormControl('', { nonNullable: true }),
    telefone: new FormControl('', { nonNullable: true }),
  });

  constructor() {
    // Set the rules for the fields again when the customer's record has loaded. If the app starts on this page, the
    // form is shown before that.
    effect(() => {
      // Has to be read outside `untracked`, or a later login would not run the effect again.
      const isVisitante = !this.usuarioLogado();
      untracked(() => this.setRegras(isVisitante));
    });
  }

  /** Requires name and e-mail address only from visitors: the store knows those of a customer who is logged in. */
  private setRegras(isVisitante: boolean): void {
    const { nome, email } = this.formGroup.controls;
    // `setValidators` replaces the earlier rules but doesn't check the value again. Without the
    // updates below, a name left empty by a visitor would keep the form invalid after login, and
    // `enviarMensagem` would return early. The pattern accepts an empty text, so the e-mail
    // address needs `required` as well.
    nome.setValidators(isVisitante ? [Validators.required] : []);
    email.setValidators(isVisitante ? [Validators.required, Validators.pattern(ValidationPatterns.email)] : []);
    nome.updateValueAndValidity();
    email.updateValueAndValidity();
  }

  protected enviarMensagem(): void {
    // Comes before the check, so that fields the user has never visited also count as touched when
    // the form is refused.
    this.formGroup.markAllAsTouched();
    if (this.formGroup.invalid) return;
    const mensagem = this.formGroup.getRawValue();
    // If the customer has chosen no purchase, the field may have no value: send an empty text.
    this.formSubmitted.emit({ ...mensagem, compra_id: (this.usuarioLogado() && mensagem.compra_id) || '' });
  }
}

/**
 * Label of a purchase in the select. `filter(Boolean)` drops a missing delivery date together with
 * its separator: id 12 without a date gives '12 - ' and then the price. A missing total is shown
 * as zero.
 */
const textoDaCompra = ({ id, data_entrega, valor_final }: Compra): string =>
  [id, data_entrega && format(data_entrega, 'dd/MM/yyyy'), dinheiro(valor_final ?? 0)].filter(Boolean).join(' - ');
