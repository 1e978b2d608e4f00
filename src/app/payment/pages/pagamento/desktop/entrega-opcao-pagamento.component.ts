/*
 * Offers the payment methods for delivery and, when cash is selected, asks which amount the
 * customer needs change for. The choice itself is made in the inner list and comes back through
 * `FormaPagamentosFacade`, which shows or hides the field. The amount stays in the local control
 * until `preparar()` validates it and passes it on, so the parent must call that method before it
 * goes ahead with the payment.
 */
import { Component, computed, effect, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { DINHEIRO } from '@app/core/models/tabelas/forma-pagamento-enum';
import { DinheiroDirective, valorDigitado } from '@app/core/shared/forms/entrada-dinheiro';
import { emCentavos } from '@app/core/shared/pipes/dinheiro';
import { FormasOpcaoPagamentoComponent } from '@app/payment/pages/pagamento/desktop/formas-opcao-pagamento.component';
import { ONLINE_BLOQUEADO } from '@app/payment/pages/pagamento/finalizacao';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { FieldModule } from '@app/ui-kit/field/field.module';

/** A tab of the wide payment page, for paying on delivery. */
@Component({
  selector: 'qor-entrega-opcao-pagamento',
  imports: [DinheiroDirective, FieldModule, FormasOpcaoPagamentoComponent, ReactiveFormsModule],
  template: `
    <qor-formas-opcao-pagamento [formas]="opcoes()" [titulo]="removerPrepagos() ? ONLINE_BLOQUEADO + ':' : ''" />
    @if (isDinheiro()) {
      <h3>Você vai precisar de troco?</h3>
      <qor-field label="TROCO PARA*" [message]="messages">
        <input qorDinheiro="separator.2" [formControl]="troco" />
      </qor-field>
    }
  `,
  styleUrl: './opcao-pagamento.scss',
  styles: `
    qor-field {
      max-width: 20rem;
    }
  `,
})
export class EntregaOpcaoPagamentoComponent {
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);

  readonly totalCompra = input(0);

  private readonly pagamentos = toSignal(this.formaPagamentosFacade.pagamentos$);
  protected readonly removerPrepagos = toSignal(this.formaPagamentosFacade.removerPrePagos$);
  private readonly forma = toSignal(this.formaPagamentosFacade.formaPagamentosSelecionadas$);
  /**
   * Empty until the payment methods have been read, so the list can render before that.
   */
  protected readonly opcoes = computed(() => this.pagamentos()?.entrega.todos_pagamentos ?? []);
  protected readonly isDinheiro = computed(() => this.forma()?.id === DINHEIRO);

  protected readonly ONLINE_BLOQUEADO = ONLINE_BLOQUEADO;
  protected readonly messages = {
    required: 'Por favor, informe um valor.',
    min: 'Valor do troco tem que ser maior que o da compra.',
  };
  /**
   * The minimum is built again on each check, so that it follows the current total. Passing
   * `Validators.min` directly would fix it at the input's default of 0, since the parent has not
   * set the total yet when this field is created.
   */
  protected readonly troco = new FormControl<string | number | null>(null, [
    Validators.required,
    (troco) => Validators.min(emCentavos(this.totalCompra()))(troco),
  ]);

  constructor() {
    // Form controls don't react to signals. Reading the total here makes the effect run whenever
    // it changes; otherwise an amount accepted for a lower total would remain valid after the
    // total rises.
    effect(() => {
      this.totalCompra();
      this.troco.updateValueAndValidity();
    });
  }

  /**
   * Saves how much cash the customer will hand over. Returns false if the amount is missing or too low: the field then
   * shows a message.
   */
  preparar(): boolean {
    // The control is required even while its field is hidden, so its validity must not block the
    // other payment methods.
    if (!this.isDinheiro()) return true;
    // Marks the field as touched so that its message can appear even if the customer never entered
    // it. An invalid amount is not sent to the facade.
    this.troco.markAsTouched();
    if (this.troco.valid) this.formaPagamentosFacade.setValorTroco(valorDigitado(this.troco.value));
    return this.troco.valid;
  }
}
