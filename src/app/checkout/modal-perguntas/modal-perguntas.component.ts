/*
 * Turns a list of questions into a reactive form and emits the answers once they are valid. The
 * form is derived from the questions by the injected service. Skipping has its own output, which
 * carries no answers.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { PerguntasService } from '@app/checkout/modal-perguntas/perguntas.service';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { PerguntaTipo } from '@app/core/models/tabelas/pergunta-tipo';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { RadioModule } from '@app/ui-kit/radio/radio.module';

/** Asks the store's questions about a purchase. The caller saves the answers and closes the modal. */
@Component({
  selector: 'qor-modal-perguntas',
  imports: [ButtonsModule, FieldModule, RadioModule, ReactiveFormsModule],
  templateUrl: './modal-perguntas.component.html',
  styleUrl: './modal-perguntas.component.scss',
})
export class ModalPerguntasComponent {
  protected readonly perguntasService = inject(PerguntasService);

  readonly perguntas = input<Pergunta[]>([]);
  readonly temPerguntaObrigatoria = input(false, { transform: booleanAttribute });

  readonly salvarPerguntas = output<RespostasPerguntas>();
  readonly pularPerguntas = output<void>();

  /**
   * A template can read just members of its class, so the imported object is exposed as a field.
   */
  protected readonly PerguntaTipo = PerguntaTipo;
  /**
   * Cached until `perguntas` changes, so the template and `responder` work on the same form group.
   */
  protected readonly form = computed(() => this.perguntasService.generateFormGroupByPerguntas(this.perguntas()));

  protected responder(): void {
    const form = this.form();
    // Touches the fields that the customer skipped, so that those can show their errors too.
    form.markAllAsTouched();
    // An invalid form emits nothing. `getRawValue` also includes disabled controls, which `value`
    // would leave out.
    if (form.valid) this.salvarPerguntas.emit(form.getRawValue());
  }
}
