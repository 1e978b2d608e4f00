/*
 * Shows the note with a menu button, or a button to add one if there is none. Adding and editing
 * open the same text form, whose confirmation goes to `confirmar`, while the menu can also call
 * `remover`. Both only emit the text: the note on display changes when the parent passes a new
 * `observacao`. `anterior` and `rascunho` together decide whether the field follows that new value
 * or keeps what was typed.
 */
import { booleanAttribute, Component, input, linkedSignal, output, signal } from '@angular/core';
import { PageModule } from '@app/core/overlays/page.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { SimpleTextFormModule } from '@app/ui-kit/simple-text-form/simple-text-form.module';

/** The customer's note about a product in the cart, such as "ripe, please". */
@Component({
  selector: 'qor-card-produto-observacao',
  imports: [ButtonsModule, PageModule, RippleModule, SimpleTextFormModule],
  template: `
    @if (observacao()) {
      <div class="nota" [class.disabled]="disabled()">
        <span>{{ observacao() }}</span>
        <button
          type="button"
          qorRipple
          rippleBorderRadius="50%"
          aria-label="Opções da observação"
          [rippleDisabled]="disabled()"
          [disabled]="disabled()"
          (click)="abrirOpcoes.set(true)"
        >
          <i class="icon-more_vert" aria-hidden="true"></i>
        </button>
      </div>
    } @else {
      <qor-button
        hasIcon
        size="small"
        type="normal"
        [disabled]="disabled()"
        [isDesktop]="isDesktop()"
        (btnClick)="handleButtonClick()"
      >
        <i class="icon-add_comment" aria-hidden="true"></i><b>Adicionar Observação</b>
      </qor-button>
    }

    @if (abrirOpcoes()) {
      <qor-modal bottom aria-label="Observação" [(open)]="abrirOpcoes">
        <div class="opcoes">
          <button type="button" (click)="abrirOpcoes.set(false); handleButtonClick()">
            <i class="icon-edit qor-color-primary" aria-hidden="true"></i>Editar observação
          </button>
          <button type="button" (click)="remover()">
            <i class="icon-close qor-color-error" aria-hidden="true"></i>Remover observação
          </button>
        </div>
      </qor-modal>
    }
    @if (abrirInput()) {
      <qor-modal [(open)]="abrirInput" (closeClick)="rascunho.set(observacao() ?? '')">
        <qor-simple-text-form
          autofocus
          title="Observação"
          fieldPlaceholder="Como você deseja receber o seu produto?"
          [fieldMaxLength]="200"
          [fieldRows]="3"
          [(fieldValue)]="rascunho"
          (confirmClick)="confirmar($event)"
        />
      </qor-modal>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    :host(.divider) {
      padding-top: 0.25rem;
      border-top: 1px dashed var(--qor-color-fourth-default-main);
    }

    /* Cancels the button's inner margin, so that its icon begins where the text of a note would begin. */
    qor-button {
      margin-left: -0.625rem;
    }

    .nota {
      display: flex;
      align-items: center;
      justify-content: space-between;
      color: var(--qor-color-secondary-main);
      font-size: 0.875rem;
      gap: 0.5rem;

      button {
        padding: 0.5rem;
        color: var(--qor-color-primary-main);
        font-size: 1.25rem;
        line-height: 1;
      }
    }

    .disabled,
    .disabled button {
      color: var(--qor-color-disabled-main);
    }

    .opcoes {
      display: grid;
      padding: 1.5rem 1rem 1rem;

      button {
        display: flex;
        min-height: 3rem;
        align-items: center;
        gap: 0.75rem;

        &:not(:last-child) {
          border-bottom: 1px solid var(--qor-color-fourth-default-main);
        }
      }
    }

    qor-simple-text-form {
      display: block;
      padding: 1.5rem 1rem 1rem;

      @media (min-width: 768px) {
        padding: 2rem;
      }
    }
  `,
  host: { '[class.divider]': 'showDivider()' },
})
export class CardProdutoObservacaoComponent {
  /**
   * Null, undefined and an empty text all count as no note.
   */
  readonly observacao = input<string | null>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });
  readonly showDivider = input(true, { transform: booleanAttribute });

  /** Emits the new note, or an empty text if the note is removed. */
  readonly changeObservacao = output<string>();

  /** The saved note before the customer's last change. */
  private anterior: string | null = null;
  /**
   * The text in the field. If the store refuses a new note, `observacao` goes back to `anterior`, but the field keeps
   * what the customer has typed.
   */
  protected readonly rascunho = linkedSignal<string, string>({
    // Turns a missing note into an empty text, the same form that `confirmar` stores in
    // `anterior`, so that the two can be compared.
    source: () => this.observacao() ?? '',
    // With "a" saved and "b" confirmed, `anterior` is "a". When "b" arrives, it differs and
    // becomes the draft. If the note then returns to "a", it equals `anterior` and the draft stays
    // "b". On the first run there is no earlier draft, so the note is taken.
    computation: (nota, antes) => (antes && nota === this.anterior ? antes.value : nota),
  });
  /**
   * The menu's edit button closes this sheet before it opens the form, so that the two modals
   * don't overlap.
   */
  protected readonly abrirOpcoes = signal(false);
  /**
   * The form's `closeClick` puts the saved note back in `rascunho`, which drops text that wasn't
   * confirmed.
   */
  protected readonly abrirInput = signal(false);

  /**
   * Checks `disabled` itself, because the edit button in the menu has no such check and the menu
   * may already be open when the card becomes disabled.
   */
  handleButtonClick(): void {
    if (!this.disabled()) this.abrirInput.set(true);
  }

  protected confirmar(nota: string): void {
    this.abrirInput.set(false);
    // Must be stored before the emit, while `observacao` still holds the old note. `rascunho`
    // doesn't react to this plain field, but reads it at the next change of the note.
    this.anterior = this.observacao() ?? '';
    // An empty `nota` is emitted as it is, which means the same to the parent as a removal.
    this.changeObservacao.emit(nota);
  }

  protected remover(): void {
    this.abrirOpcoes.set(false);
    // Null never equals a note, so the draft follows the next value of `observacao`. If a removed
    // note comes back, the field shows its text again instead of staying empty.
    this.anterior = null;
    // Empties the field at once, so that adding a note right after the removal doesn't begin with
    // the old text.
    this.rascunho.set('');
    this.changeObservacao.emit('');
  }
}
