import { booleanAttribute, computed, Directive, input, linkedSignal, output, signal } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { valorDigitado } from '@app/core/shared/forms/entrada-dinheiro';
import { dinheiro, emCentavos } from '@app/core/shared/pipes/dinheiro';

/**
 * Lets the customer pay part of a purchase with cashback. Components that extend this class show a switch and a field
 * for the amount.
 */
@Directive()
export abstract class CashbackBaseDirective {
  /** The time at which the cashback balance was read. */
  readonly date = input(new Date());
  readonly isDesktop = input(false, { transform: booleanAttribute });
  /** The cashback in use, in reais. If undefined, the card shows the amount that it has emitted last. */
  readonly cashbackAplicado = input<number | null>();
  readonly editable = input(false, { transform: booleanAttribute });
  readonly saldoCashback = input<number | null>();
  /** The amount left to pay, after subtracting the cashback in use. */
  readonly totalCompra = input<number | null>();
  readonly valorMinimoCashback = input(0.01);

  /** Emits the cashback that the customer wants to use, in reais; 0 when the customer switches cashback off. */
  readonly alterarValorCashbackClick = output<number>();

  protected readonly valorCashback = linkedSignal<number | null | undefined, number>({
    source: this.cashbackAplicado,
    computation: (aplicado, anterior) => (aplicado === undefined ? (anterior?.value ?? 0) : (aplicado ?? 0)),
  });
  protected readonly checkedCashback = linkedSignal<number | null | undefined, boolean>({
    source: this.cashbackAplicado,
    computation: (aplicado, anterior) => (aplicado === undefined ? (anterior?.value ?? false) : Boolean(aplicado)),
  });
  /** True while the field for the amount is open on a wide screen. On a phone, the field is in the modal. */
  protected readonly isToggleEnabled = signal(false);
  /** True while the customer changes an amount that is already in use. */
  protected readonly showInput = signal(false);
  protected readonly modal = signal(false);

  private readonly minimo = computed(() => Math.max(0.01, this.valorMinimoCashback()));
  private readonly semCashback = computed(() => emCentavos((this.totalCompra() || 0) + this.valorCashback()));
  private readonly maximo = computed(() => Math.min(this.saldoCashback() || 0, this.semCashback()));

  protected readonly form = new FormGroup({
    saldo: new FormControl<string | number | null>(null, [
      Validators.required,
      (saldo) => Validators.min(this.minimo())(saldo),
      (saldo) => Validators.max(this.maximo())(saldo),
    ]),
  });
  protected readonly validations = computed(() => ({
    required: 'Por favor, informe um valor.',
    min: `Valor mínimo de ${dinheiro(this.valorMinimoCashback())}.`,
    max: `O cashback deve ser menor ou igual ao valor ${this.maximo() < this.semCashback() ? 'disponível' : 'da compra'}.`,
  }));

  private valorAntesDeDesligar = 0;

  protected toggle(): void {
    if (!this.editable() || !this.saldoCashback()) return;
    const ligado = !this.checkedCashback();
    this.checkedCashback.set(ligado);
    this.isToggleEnabled.set(ligado);
    if (ligado) this.ligar();
    else this.desligar();
  }

  protected alterarValorCashback(): void {
    const { saldo } = this.form.controls;
    saldo.markAsTouched();
    saldo.updateValueAndValidity(); // balance or total may have changed since the amount was typed
    if (saldo.invalid) return;
    const valor = valorDigitado(saldo.value);
    this.valorCashback.set(valor);
    this.isToggleEnabled.set(false);
    this.showInput.set(false);
    this.fecharModal();
    this.alterarValorCashbackClick.emit(valor);
  }

  protected editableCashBack(): void {
    this.isToggleEnabled.set(this.editable());
    this.showInput.set(this.editable());
    this.form.setValue({ saldo: this.valorCashback() });
  }

  protected openModal(): void {
    this.modal.set(true);
    this.form.setValue({ saldo: this.valorCashback() });
  }

  /** Closes the modal. If the customer has switched cashback on without choosing an amount, switches it off again. */
  protected fecharModal(): void {
    this.modal.set(false);
    if (this.checkedCashback() && !this.valorCashback()) this.toggle();
  }

  /**
   * Uses the amount of cashback that was in use before the customer switched cashback off. If there is no such amount,
   * or if it isn't valid any more, the field stays open so that the customer can enter an amount.
   */
  private ligar(): void {
    this.openModal();
    if (!this.valorAntesDeDesligar) return;
    this.form.setValue({ saldo: this.valorAntesDeDesligar });
    this.valorAntesDeDesligar = 0;
    this.alterarValorCashback();
  }

  private desligar(): void {
    this.valorAntesDeDesligar = this.valorCashback();
    this.valorCashback.set(0);
    this.showInput.set(false);
    this.modal.set(false);
    this.form.reset({ saldo: 0 });
    this.alterarValorCashbackClick.emit(0);
  }
}
