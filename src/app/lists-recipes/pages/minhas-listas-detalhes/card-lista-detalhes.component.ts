/*
 * Shows a card with the name of a list and, on request, a row of figures about it. Whether there
 * is a name decides how the card reacts: without one the whole card is a button for entering it,
 * with one only the "Editar" button is, and only if `podeEditar` is set. Both ways end in the same
 * output, and the parent opens the form and saves the name.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { colunasDaLista } from '@app/lists-recipes/colunas-da-lista';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CardModule } from '@app/ui-kit/card/card.module';

@Component({
  selector: 'qor-card-lista-detalhes',
  imports: [ButtonsModule, CardModule],
  template: `
    <qor-card-basico icon="icon-info" title="Detalhes" [disableRipple]="!!nome()" (cardClick)="handleCardClick()">
      <div expandedContent>
        @if (nome()) {
          <div class="linha">
            <span class="nome"><small>Nome</small>{{ nome() }}</span>
            @if (podeEditar()) {
              <qor-button type="normal" size="small" (btnClick)="editarNome.emit()">Editar</qor-button>
            }
          </div>
        } @else {
          <button type="button" class="qor-color-secondary">Definir nome para a lista</button>
        }
        @if (exibirDetalhes()) {
          <div class="qor-divider"></div>
          <div class="linha colunas">
            @for (coluna of colunas(); track coluna.icone) {
              <span><i [class]="coluna.icone" aria-hidden="true"></i>{{ coluna.texto }}</span>
            }
          </div>
        }
      </div>
    </qor-card-basico>
  `,
  styles: `
    .linha {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 0.5rem;
    }

    .nome {
      display: grid;
      min-width: 0;
      overflow-wrap: anywhere;
    }

    small {
      color: var(--qor-color-secondary-default-main);
      font-size: 0.75rem;
    }

    /* Aligns the button's text with the card's other texts. */
    qor-button {
      margin-right: -0.75rem;
    }

    /* The button extends beyond the card's right edge: without this rule the card could be scrolled sideways. */
    [expandedContent] {
      overflow-x: clip;
    }

    .qor-divider {
      margin: 0.75rem 0;
    }

    .colunas {
      font-size: 0.75rem;

      span {
        display: flex;
        align-items: center;
        gap: 0.25rem;
        white-space: nowrap;
      }

      i {
        color: var(--qor-color-primary-main);
        font-size: 1rem;
      }
    }
  `,
})
export class CardListaDetalhesComponent {
  readonly nome = input('');
  /**
   * This and the next two figures may be null; they go to `colunasDaLista` as they are.
   */
  readonly quantidade_participantes = input<number | null>(null);
  readonly quantidade_itens = input<number | null>(null);
  readonly preco = input<number | null>(null);
  /**
   * Thanks to `booleanAttribute`, the bare attribute in a template counts as true and the text
   * "false" as false.
   */
  readonly exibirDetalhes = input(false, { transform: booleanAttribute });
  /**
   * Affects only the "Editar" button of a list with a name; `handleCardClick` doesn't look at it.
   */
  readonly podeEditar = input(false, { transform: booleanAttribute });

  readonly editarNome = output();

  /**
   * The last two arguments are the singular and plural words for the participants. The template
   * tracks the columns by `icone`, so no two of them may share an icon.
   */
  protected readonly colunas = computed(() =>
    colunasDaLista(this.quantidade_participantes(), this.quantidade_itens(), this.preco(), 'pessoa', 'pessoas'),
  );

  /** While the list has no name, a press anywhere on the card opens the form for the name. */
  protected handleCardClick(): void {
    // The button "Definir nome para a lista" has no handler of its own and relies on its press
    // reaching the card. For a list with a name nothing is emitted here, so a press on "Editar"
    // that also reaches the card doesn't emit twice.
    if (!this.nome()) this.editarNome.emit();
  }
}
