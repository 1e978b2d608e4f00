/*
 * Lists the payment methods it receives as cards and highlights the selected one. The selection is
 * not kept here: a click goes to `FormaPagamentosFacade`, and the new choice returns through
 * `forma`, so every instance of this list shows the same selection.
 */
import { Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { CardFormaPagamentoComponent } from '@app/payment/pages/pagamento/forma-pagamento/card-forma-pagamento.component';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';

/** Shows payment methods that need no form, in a tab of the wide payment page. */
@Component({
  selector: 'qor-formas-opcao-pagamento',
  imports: [CardFormaPagamentoComponent],
  template: `
    <h3>{{ titulo() || 'Escolha a opção de pagamento desejada:' }}</h3>
    <div class="opcoes">
      @for (opcao of formas(); track opcao.id) {
        <qor-card-forma-pagamento
          [formaPagamento]="opcao"
          [formaPagamentoSelecionada]="forma()"
          (formaPagamentoChange)="selecionar(opcao.id)"
        />
      }
    </div>
  `,
  styleUrl: './opcao-pagamento.scss',
  styles: `
    .opcoes {
      display: grid;
      gap: 1rem;
      grid-template-columns: repeat(auto-fill, minmax(13rem, 1fr));
    }
  `,
})
export class FormasOpcaoPagamentoComponent {
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);

  readonly formas = input.required<FormaPagamento[]>();
  /**
   * An empty title falls back to the default heading in the template.
   */
  readonly titulo = input('');

  protected readonly forma = toSignal(this.formaPagamentosFacade.formaPagamentosSelecionadas$);

  /**
   * Selecting the current method again sends nothing to the facade. While no method is selected,
   * `forma()` has no id, so the first click goes through.
   */
  protected selecionar(id: number): void {
    if (id !== this.forma()?.id) this.formaPagamentosFacade.selectFormaPagamento(id);
  }
}
