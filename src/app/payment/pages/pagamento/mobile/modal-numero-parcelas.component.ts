/*
 * Lets the customer pick a number of installments and emits the whole option on confirmation.
 * Until then the pick stays local: `numero` starts from the input, `parcela` finds the matching
 * option, and `submit` either emits it or turns on the error. Closing the modal is left to the
 * code that opened it.
 */
import { Component, computed, input, linkedSignal, output, signal } from '@angular/core';
import { type OpcaoParcela } from '@app/payment/totais/opcoes-parcela';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { SelectModule } from '@app/ui-kit/select/select.module';

@Component({
  selector: 'qor-modal-numero-parcelas',
  imports: [ButtonsModule, SelectModule],
  template: `
    <h2>Número de Parcelas</h2>
    <p>Selecione o número de parcelas desejadas:</p>
    <div class="escolha">
      <qor-select
        label="NÚMERO DE PARCELAS"
        message="Campo obrigatório"
        [showMessage]="semEscolha()"
        [error]="semEscolha()"
        [options]="parcelas()"
        [value]="numero()"
        (itemSelected)="numero.set($event.value)"
      />
      <!-- Shows the whole text of the chosen option, because the select cuts long texts after one line. -->
      @if (parcela(); as parcela) {
        <span aria-hidden="true">{{ parcela.text }}</span>
      }
    </div>
    <qor-button (btnClick)="submit()">Confirmar</qor-button>
  `,
  styleUrl: '../modal-pagamento.scss',
})
export class ModalNumeroParcelasComponent {
  readonly parcelas = input<OpcaoParcela[]>([]);
  readonly parcelaSelecionada = input<number | null>();

  readonly selecionarParcela = output<OpcaoParcela>();

  /**
   * The customer's pick overwrites the value from the input, until that input changes and resets
   * it.
   */
  protected readonly numero = linkedSignal<unknown>(this.parcelaSelecionada);
  /**
   * Options hold their number as text, so 3 is compared as "3". A missing number becomes
   * "undefined" or "null" and a number that is no longer offered finds nothing either: in both
   * cases the customer must pick.
   */
  protected readonly parcela = computed(() => this.parcelas().find(({ value }) => value === String(this.numero())));
  protected readonly semEscolha = signal(false);

  protected submit(): void {
    const parcela = this.parcela();
    // Set on each press, so a valid pick removes an earlier error, but only at the next
    // confirmation.
    this.semEscolha.set(!parcela);
    if (parcela) this.selecionarParcela.emit(parcela);
  }
}
