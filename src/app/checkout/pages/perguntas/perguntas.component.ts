import { booleanAttribute, Component, input, output } from '@angular/core';
import { PerguntasFormularioComponent } from '@app/checkout/pages/perguntas/perguntas-formulario.component';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-perguntas',
  imports: [PerguntasFormularioComponent, ScreenTitleModule],
  template: `
    <qor-screen-title isShowDesktop title="Perguntas" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <qor-perguntas-formulario
      [perguntas]="perguntas()"
      [salvando]="salvando()"
      (salvar)="salvarFormulario.emit($event)"
    />
  `,
})
export class PerguntasComponent {
  readonly perguntas = input<Pergunta[]>([]);
  readonly salvando = input(false, { transform: booleanAttribute });

  readonly salvarFormulario = output<RespostasPerguntas>();
}
