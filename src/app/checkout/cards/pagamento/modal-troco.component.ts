/*
 * Modal form that asks for the cash amount and emits at most one answer by itself when it is
 * closed. Confirming, declining change and closing without an answer all end in `responder`, which
 * records that an answer was given. `ngOnDestroy` checks that record, so that closing after an
 * answer doesn't emit a second one.
 */
import { Component, effect, input, type OnDestroy, output } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { DinheiroDirective, valorDigitado } from '@app/core/shared/forms/entrada-dinheiro';
import { emCentavos } from '@app/core/shared/pipes/dinheiro';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';

/**
 * Asks how much cash the customer will hand over. If the customer closes the modal, an earlier answer stays. Without an
 * earlier answer, closing the modal means that the customer has the exact amount.
 */
@Component({
  selector: 'qor-modal-troco',
  imports: [ButtonsModule, DinheiroDirective, FieldModule, ReactiveFormsModule],
  template: `
    <form (submit)="$event.preventDefault()">
      <h2>Vai precisar de troco?</h2>
      <p>Atenção: O pagamento com Dinheiro deverá ser realizado no momento da entrega.</p>
      <qor-field label="TROCO PARA*" [message]="messages">
        <input qorDinheiro="separator.2" [formControl]="troco" />
      </qor-field>
      <qor-button (btnClick)="alterarValorTroco()">Confirmar</qor-button>
      <qor-button type="normal" (btnClick)="setValorTrocoAsCompra()">Não quero troco</qor-button>
    </form>
  `,
  styles: `
    form {
      display: grid;
      padding: 1.5rem 0.938rem 0.938rem;
      text-align: center;
      gap: 1rem;
    }

    h2 {
      font-size: 1.25rem;
      font-weight: 700;
    }

    input {
      text-align: center;
    }

    /* Leaves room for two lines in the message below the field. */
    qor-field {
      margin-bottom: 1rem;
    }
  `,
})
export class ModalTrocoComponent implements OnDestroy {
  readonly totalCompra = input(0);
  readonly valorTroco = input(0);

  readonly alterarValorTrocoEvent = output<number>();

  protected readonly messages = {
    required: 'Por favor, informe um valor.',
    min: 'Valor do troco tem que ser maior que o da compra.',
  };
  /**
   * The inputs are set after construction, so the minimum is read at each validation. Rounding to
   * cents lets the customer match the total: for 87.294, an entry of 87,29 is enough.
   */
  protected readonly troco = new FormControl<string | number | null>(0, [
    Validators.required,
    (troco) => Validators.min(emCentavos(this.totalCompra()))(troco),
  ]);
  private isRespondido = false;

  constructor() {
    // Puts the earlier answer into the field, and replaces what is typed if that input changes.
    effect(() => this.troco.setValue(this.valorTroco()));
  }

  /**
   * An earlier answer counts only if it covers the rounded total. For a total of 87.30, 100 is
   * kept and nothing is emitted; the default of 0 leads to 87.30 being emitted.
   */
  ngOnDestroy(): void {
    if (!this.isRespondido && this.valorTroco() < emCentavos(this.totalCompra())) this.setValorTrocoAsCompra();
  }

  /**
   * Marks the field as touched so that a refused amount shows its message; the modal then stays
   * open.
   */
  protected alterarValorTroco(): void {
    this.troco.markAsTouched();
    if (this.troco.valid) this.responder(valorDigitado(this.troco.value));
  }

  protected setValorTrocoAsCompra(): void {
    this.responder(this.totalCompra());
  }

  /**
   * The flag has to be set before emitting, because a listener may close the modal, and
   * `ngOnDestroy` would otherwise answer again.
   */
  private responder(valor: number): void {
    this.isRespondido = true;
    this.alterarValorTrocoEvent.emit(valor);
  }
}
