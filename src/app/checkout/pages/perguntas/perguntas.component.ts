/*
 * Lays out the questions page: a title, the form, and a message with a retry. It keeps no state of
 * its own. Questions and flags pass down to the form, while answers and retry requests pass up to
 * the parent.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import { PerguntasFormularioComponent } from '@app/checkout/pages/perguntas/perguntas-formulario.component';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-perguntas',
  imports: [NaoLidoComponent, PerguntasFormularioComponent, ScreenTitleModule],
  template: `
    <qor-screen-title isShowDesktop title="Perguntas" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    @if (naoLidas() && !perguntas().length) {
      <qor-nao-lido text="Não foi possível carregar as perguntas." (tentarDeNovo)="tentarDeNovo.emit()" />
    }
    <qor-perguntas-formulario
      [perguntas]="perguntas()"
      [salvando]="salvando()"
      (salvar)="salvarFormulario.emit($event)"
    />
  `,
})
export class PerguntasComponent {
  readonly perguntas = input<Pergunta[]>([]);
  /**
   * The message appears only if there are no questions at all, so a failed repeat of the reading
   * leaves the questions already shown in place.
   */
  readonly naoLidas = input(false, { transform: booleanAttribute });
  readonly salvando = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly salvarFormulario = output<RespostasPerguntas>();
}
