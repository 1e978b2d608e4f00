/*
 * Shows a card about sharing a list, and nothing at all while there is no list. The number of
 * participants in `lista` decides the layout: with participants the card shows their names and a
 * share button, without any the card itself is the share button. Both ways emit the same output,
 * and the parent does the sharing.
 */
import { Component, computed, input, output } from '@angular/core';
import { type Lista, type ParticipanteLista } from '@app/core/models/lista';
import { CardModule } from '@app/ui-kit/card/card.module';

/** The people who share a list. Their names may load later than their number. */
@Component({
  selector: 'qor-card-participantes',
  imports: [CardModule],
  template: `
    @if (lista(); as lista) {
      <qor-card-basico
        icon="icon-supervisor_account"
        title="Participantes"
        buttonIcon="icon-share"
        [quantity]="quantidade()"
        [disableRipple]="lista.quantidade_participantes > 0"
        [button]="lista.quantidade_participantes ? 'Compartilhar lista' : ''"
        (buttonClick)="compartilharClick.emit(lista.slug)"
        (cardClick)="handleCardClick(lista)"
      >
        <div expandedContent>
          @if (lista.quantidade_participantes) {
            <ul>
              @for (participante of participantes(); track participante.id) {
                <li>{{ participante.cliente.nome_completo }}</li>
              }
            </ul>
            <div class="qor-divider"></div>
          } @else {
            <button type="button" class="qor-color-secondary">Compartilhar lista</button>
          }
        </div>
      </qor-card-basico>
    }
  `,
  styles: `
    li {
      padding: 0.375rem 0;
      font-size: 0.875rem;
      overflow-wrap: anywhere;
    }

    .qor-divider {
      margin-top: 0.375rem;
    }
  `,
})
export class CardParticipantesComponent {
  /**
   * Supplies only the names. The layout and the heading depend on `lista`, so they are right even
   * while this is empty.
   */
  readonly participantes = input<ParticipanteLista[]>([]);
  readonly lista = input<Lista | null>(null);

  /** Emits the list's `slug`, which is part of the link for invited people. */
  readonly compartilharClick = output<string>();

  /**
   * The text beside the title: 1 gives "1 pessoa", 3 gives "3 pessoas". The `typeof` test, unlike
   * a test for truthiness, lets 0 through as "0 pessoas"; without a list there is no text.
   */
  protected readonly quantidade = computed(() => {
    const quantas: number | undefined = this.lista()?.quantidade_participantes;
    return typeof quantas === 'number' ? `${quantas} ${quantas === 1 ? 'pessoa' : 'pessoas'}` : '';
  });

  /**
   * Ignores the press once there are participants, because the card then has a separate share
   * button.
   */
  protected handleCardClick({ quantidade_participantes, slug }: Lista): void {
    if (!quantidade_participantes) this.compartilharClick.emit(slug);
  }
}
