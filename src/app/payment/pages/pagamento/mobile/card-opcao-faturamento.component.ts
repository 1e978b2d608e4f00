/*
 * Offers the kinds of fiscal document that a purchase may use and emits the one that the customer
 * picks. The parent owns the choice: one input limits what is offered, another marks the current
 * option, and a pick shows in that input only after the parent has passed it back.
 */
import { Component, input, output } from '@angular/core';
import { TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { CardModule } from '@app/ui-kit/card/card.module';
import { RadioModule } from '@app/ui-kit/radio/radio.module';

/** Lets a company choose between a receipt and an invoice. */
@Component({
  selector: 'qor-card-opcao-faturamento',
  imports: [CardModule, RadioModule],
  template: `
    <qor-card-basico disableRipple icon="icon-description" title="Opções de Faturamento">
      <div expandedContent>
        @for (opcao of opcoes; track opcao.value) {
          @if (opcoesFaturamento() === opcao.value || opcoesFaturamento() === TipoFiscal.AMBOS) {
            @if (!$first && opcoesFaturamento() === TipoFiscal.AMBOS) {
              <div class="qor-divider"></div>
            }
            <qor-radio-button
              name="faturamento"
              [value]="opcao.value"
              [checked]="opcaoFaturamento() === opcao.value"
              (changed)="changed.emit(opcao.value)"
            >
              {{ opcao.label }}
            </qor-radio-button>
          }
        }
      </div>
    </qor-card-basico>
  `,
  styleUrl: './cards.scss',
})
export class CardOpcaoFaturamentoComponent {
  /**
   * `AMBOS` shows both options with a divider between them, and a single kind shows just that
   * option. Null matches neither, so the card stays without options.
   */
  readonly opcoesFaturamento = input<TipoFiscal | null>(null);
  readonly opcaoFaturamento = input<TipoFiscal | null>(null);

  readonly changed = output<TipoFiscal>();

  /**
   * The template compares with `AMBOS`, and it can reach the enum only through a member of the
   * class.
   */
  protected readonly TipoFiscal = TipoFiscal;
  protected readonly opcoes = [
    { value: TipoFiscal.CUPOM_FISCAL, label: 'Cupom Fiscal' },
    { value: TipoFiscal.NOTA_FISCAL, label: 'Nota Fiscal' },
  ];
}
