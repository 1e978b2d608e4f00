import { booleanAttribute, Component, input, output } from '@angular/core';
import { ListaFalhouComponent } from '@app/catalogue/presentation/listagem/lista-falhou.component';
import { PerguntasFormularioComponent } from '@app/checkout/pages/perguntas/perguntas-formulario.component';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-perguntas',
  imports: [ListaFalhouComponent, PerguntasFormularioComponent, ScreenTitleModule],
  template: `
    <qor-screen-title isShowDesktop title="Perguntas" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    @if (semLeitura() && !perguntas().length) {
      <qor-lista-falhou text="Não foi possível carregar as perguntas." (tentarDeNovo)="tentarDeNovo.emit()" />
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
  /** They couldn't be read. */
  readonly semLeitura = input(false, { transform: booleanAttribute });
  readonly salvando = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly salvarFormulario = output<RespostasPerguntas>();
}
