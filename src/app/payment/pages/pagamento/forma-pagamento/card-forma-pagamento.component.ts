/*
 * Shows one payment method as a selectable card, with its logo if it has one. The component keeps
 * no selection of its own: it compares the ids of its two inputs, and a press merely tells the
 * parent. The mark therefore changes once the parent passes in another selected method.
 */
import { Component, input, output } from '@angular/core';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';

/** A press emits the method's id, or null if the method was already selected: the method is then deselected. */
@Component({
  selector: 'qor-card-forma-pagamento',
  imports: [SelectableCardModule],
  template: `
    @if (formaPagamento(); as forma) {
      @let selecionada = formaPagamentoSelecionada()?.id === forma.id;
      <qor-selectable-card
        disableAutoToggle
        [checked]="selecionada"
        (changed)="formaPagamentoChange.emit(selecionada ? null : forma.id)"
      >
        <span title>
          @if (forma.logomarca) {
            <img alt="" [src]="forma.logomarca" />
          }
          {{ forma.descricao }}
        </span>
      </qor-selectable-card>
    }
  `,
  styles: `
    span {
      display: flex;
      min-height: 1.875rem;
      align-items: center;
      gap: 0.75rem;
    }

    img {
      width: 2.8rem;
      height: 1.875rem;
      object-fit: contain;
    }
  `,
})
export class CardFormaPagamentoComponent {
  /**
   * Without a method, nothing is rendered.
   */
  readonly formaPagamento = input<FormaPagamento>();
  /**
   * Compared by id, so a newly loaded object for the same method still counts as selected.
   */
  readonly formaPagamentoSelecionada = input<FormaPagamento | null>();

  readonly formaPagamentoChange = output<number | null>();
}
