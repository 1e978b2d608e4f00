import { Component, computed, input, output } from '@angular/core';
import { ClassificacaoMercadologicaItemComponent } from '@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica-item.component';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { ClassificacaoNivel } from '@app/core/models/tabelas/classificacao-nivel';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** Lists one level of the department tree: the departments, or the sections of one department. */
@Component({
  selector: 'qor-classificacao-mercadologica',
  imports: [ClassificacaoMercadologicaItemComponent, NaoLidoComponent, ScreenTitleModule],
  template: `
    <qor-screen-title
      #bar
      leftIcon="icon-arrow_back"
      leftIconColor="secondary"
      showSearchButton
      [title]="pageTitle()"
    />
    <qor-wide-title [bar]="bar" />
    <ul>
      @for (item of items(); track item.classificacao_mercadologica_id) {
        <li>
          <button type="button" (click)="itemClick.emit(item)">
            <qor-classificacao-mercadologica-item [item]="item" [isDepartamento]="isDepartamento()" />
          </button>
        </li>
      }
    </ul>
    @if (naoLidos()) {
      <qor-nao-lido text="Não foi possível carregar os departamentos." (tentarDeNovo)="tentarDeNovo.emit()" />
    }
  `,
  styles: `
    qor-wide-title {
      padding: 1rem 0.938rem 0;
    }

    ul {
      display: grid;
      padding: 1rem 0.938rem;
      gap: 0.5rem;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 18rem), 1fr));
    }

    button {
      width: 100%;
    }
  `,
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class ClassificacaoMercadologicaComponent {
  /** If empty, the title is "Departamentos" or "Seções". */
  readonly title = input('');
  readonly type = input<ClassificacaoNivel>(ClassificacaoNivel.DEPARTAMENTO);
  readonly items = input<ClassificacaoMercadologica[]>([]);
  readonly naoLidos = input(false);

  readonly tentarDeNovo = output();
  readonly itemClick = output<ClassificacaoMercadologica>();

  protected readonly isDepartamento = computed(() => this.type() === ClassificacaoNivel.DEPARTAMENTO);
  protected readonly pageTitle = computed(() => this.title() || (this.isDepartamento() ? 'Departamentos' : 'Seções'));
}
