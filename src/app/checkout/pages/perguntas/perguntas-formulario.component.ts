/*
 * Shows the questions as one form and hands over the answers when the customer saves. The form is
 * derived from the questions: when their content changes, a new form is built, and unsaved typing
 * is carried over from the previous one. Answers leave the component only if the whole form is
 * valid.
 */
import { booleanAttribute, Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { dequal } from 'dequal/lite';
import { type PerguntasForm, PerguntasService } from '@app/checkout/modal-perguntas/perguntas.service';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { PerguntaTipo } from '@app/core/models/tabelas/pergunta-tipo';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { RadioModule } from '@app/ui-kit/radio/radio.module';

const TAMANHO_MAXIMO = 255;

@Component({
  selector: 'qor-perguntas-formulario',
  imports: [ButtonsModule, FieldModule, RadioModule, ReactiveFormsModule],
  templateUrl: './perguntas-formulario.component.html',
  styleUrl: './perguntas-formulario.component.scss',
})
export class PerguntasFormularioComponent {
  protected readonly perguntasService = inject(PerguntasService);

  readonly perguntas = input<Pergunta[]>([]);
  readonly salvando = input(false, { transform: booleanAttribute });

  readonly salvar = output<RespostasPerguntas>();

  protected readonly PerguntaTipo = PerguntaTipo;
  protected readonly tamanhoMaximo = TAMANHO_MAXIMO;
  protected readonly messages = { required: 'Preenchimento obrigatório' };
  /** Reading the same questions again must not rebuild the form. */
  private readonly conteudo = computed(() => this.perguntas(), { equal: dequal });
  protected readonly form = linkedSignal<Pergunta[], PerguntasForm>({
    source: this.conteudo,
    computation: (perguntas, anterior) => {
      const form = this.perguntasService.generateFormGroupByPerguntas(perguntas);
      for (const { id, tipo } of perguntas) {
        const controle = form.controls[id];
        if (tipo === PerguntaTipo.TEXTO) controle?.addValidators(Validators.maxLength(TAMANHO_MAXIMO));
        // Keep the answers that the customer has typed while the stored answers were being read.
        const digitado = anterior?.value.controls[id];
        // If the customer typed "Pão" for question 42 and left 41 alone, 42 keeps "Pão" while 41
        // takes the answer just read.
        if (!digitado?.dirty) continue;
        controle?.setValue(digitado.value);
        // setValue leaves a new control pristine. Without this mark, the next rebuild would lose
        // the typed text.
        controle?.markAsDirty();
      }
      return form;
    },
  });

  protected onSalvar(): void {
    const form = this.form();
    // faltaResposta ignores untouched controls, so a required question that was skipped is
    // reported only after this step.
    form.markAllAsTouched();
    if (!form.valid) return;
    // From here on the typed answers no longer count as unsaved, so the next rebuild takes the
    // stored ones.
    form.markAsPristine();
    this.salvar.emit(form.getRawValue());
  }
}
