import { booleanAttribute, Component, input, linkedSignal, output, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { type Lista, type NovaLista } from '@app/core/models/lista';
import { PageModule } from '@app/core/overlays/page.module';
import { ListCardComponent } from '@app/lists-recipes/pages/minhas-listas/list-card.component';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SimpleTextFormModule } from '@app/ui-kit/simple-text-form/simple-text-form.module';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

@Component({
  selector: 'qor-minhas-listas',
  imports: [
    ButtonsModule,
    EmptyModule,
    NaoLidoComponent,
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
  readonly criada = input<Lista>();
  readonly carregando = input(false, { transform: booleanAttribute });
  readonly naoLidas = input(false, { transform: booleanAttribute });

  readonly cardClick = output<Lista>();
  readonly newList = output<NovaLista>();
  readonly tentarDeNovo = output();

  protected readonly openModalNome = signal(false);
  /**
   * The text in the form for a new list's name. It stays until the store has saved the name, so that the customer
   * needn't type it again after a failure.
   */
  protected readonly nome = linkedSignal<Lista | undefined, string>({
    source: this.criada,
    // Keep a text other than the saved name: the customer is already naming the next list.
    computation: (_, anterior) => (!anterior || anterior.value === this.nomeEnviado ? '' : anterior.value),
  });
  private nomeEnviado = '';

  protected confirmarNome(nome: string): void {
    this.nomeEnviado = nome;
    this.newList.emit({ nome });
    this.openModalNome.set(false);
  }
}
