import { booleanAttribute, Component, input, linkedSignal, output, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { ListaFalhouComponent } from '@app/catalogue/presentation/listagem/lista-falhou.component';
import { type Lista, type NovaLista } from '@app/core/models/lista';
import { PageModule } from '@app/core/overlays/page.module';
import { ListCardComponent } from '@app/lists-recipes/pages/minhas-listas/list-card.component';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SimpleTextFormModule } from '@app/ui-kit/simple-text-form/simple-text-form.module';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

@Component({
  selector: 'qor-minhas-listas',
  imports: [
    ButtonsModule,
    EmptyModule,
    ListaFalhouComponent,
    ListCardComponent,
    PageModule,
    RouterLink,
    ScreenTitleModule,
    SimpleTextFormModule,
    TabsModule,
  ],
  templateUrl: './minhas-listas.component.html',
  styleUrl: './minhas-listas.component.scss',
})
export class MinhasListasComponent {
  readonly criadasPorMim = input<Lista[]>([]);
  readonly compartilhadas = input<Lista[]>([]);
  /** The one made last. */
  readonly criada = input<Lista>();
  readonly carregando = input(false, { transform: booleanAttribute });
  /** They couldn't be read. */
  readonly semCriadas = input(false, { transform: booleanAttribute });
  readonly semCompartilhadas = input(false, { transform: booleanAttribute });

  readonly cardClick = output<Lista>();
  readonly newList = output<NovaLista>();
  readonly tentarDeNovo = output();

  protected readonly openModalNome = signal(false);
  /** As it was typed last, until there is a list of that name: a refused one isn't typed again. */
  protected readonly nome = linkedSignal<Lista | undefined, string>({
    source: this.criada,
    computation: (criada, anterior) =>
      anterior && anterior.value.trim() !== criada?.nome?.trim() ? anterior.value : '',
  });

  protected confirmarNome(nome: string): void {
    // The window takes its time to leave, and a second press still reaches it.
    if (!this.openModalNome()) return;
    this.newList.emit({ nome });
    this.openModalNome.set(false);
  }
}
