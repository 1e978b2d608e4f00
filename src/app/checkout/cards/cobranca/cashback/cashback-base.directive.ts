import {
  booleanAttribute,
  computed,
  Directive,
  inject,
  input,
  linkedSignal,
  type OnChanges,
  output,
  signal,
  type SimpleChanges,
} from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { valorDigitado } from '@app/core/shared/forms/entrada-dinheiro';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';

/**
 * Part of a purchase paid with cashback: a switch, and an amount within its bounds. The cards that derive from it draw
 * both, and provide the money entry.
 */
@Directive()
export abstract class CashbackBaseDirective implements OnChanges {
  /** When the balance was read. */
  readonly date = input(new Date());
  readonly isDesktop = input(false, { transform: booleanAttribute });
  /** What else the total follows. Only its changes matter: each asks for a new upper bound. */
  readonly descontos = input<unknown>();
  /** What the purchase is lowered by, which other discounts may lessen. Left out, it is what this card reported last. */
  readonly cashbackAplicado = input<number | null>();
  readonly editable = input(false, { transform: booleanAttribute });
  readonly saldoCashback = input<number | null>();
  /** What is due now, with the cashback in use taken off. */
  readonly totalCompra = input<number | null>();
  readonly valorMinimoCashback = input(0.01);

  /** In reais; 0 when switched off. */
  readonly alterarValorCashbackClick = output<number>();

  /** The amount in use. */
  protected readonly valorCashback = linkedSignal<number | null | undefined, number>({
    source: this.cashbackAplicado,
    computation: (aplicado, anterior) => (aplicado === undefined ? (anterior?.value ?? 0) : (aplicado ?? 0)),
  });
  protected readonly checkedCashback = linkedSignal<number | null | undefined, boolean>({
    source: this.cashbackAplicado,
    computation: (aplicado, anterior) => (aplicado === undefined ? (anterior?.value ?? false) : Boolean(aplicado)),
  });
  /** The entry is open. */
  protected readonly isToggleEnabled = signal(false);
  /** The entry is open to change the amount in use. */
  protected readonly showInput = signal(false);
  protected readonly modal = signal(false);

  private minimo = 0.01;
  /** While nothing is known to be due, no amount fits. */
  private maximo: number | undefined;
  private readonly limitadoPeloSaldo = signal(false);

  protected readonly form = new FormGroup({
    saldo: new FormControl<string | number | null>(null, [
      Validators.required,
      (saldo) => Validators.min(this.minimo)(saldo),
      (saldo) => Validators.max(this.maximo ?? 0)(saldo),
    ]),
  });
  protected readonly validations = computed(() => ({
    required: 'Por favor, informe um valor.',
    min: `Valor mínimo de ${dinheiro(this.valorMinimoCashback())}.`,
    max: `O cashback deve ser menor ou igual ao valor ${this.limitadoPeloSaldo() ? 'disponível' : 'da compra'}.`,
  }));

  private readonly layoutUtils = inject(LayoutUtilsService);
  private valorDesligado = 0;

  ngOnChanges({
    valorMinimoCashback,
    saldoCashback,
    descontos,
    totalCompra,
  }: SimpleChanges<CashbackBaseDirective>): void {
    if (valorMinimoCashback) {
      this.minimo = Math.max(this.minimo, this.valorMinimoCashback());
      this.form.controls.saldo.updateValueAndValidity();
    }
    // On a wide screen the total follows the entry beside it: it sets the first bound only.
    const peloTotal = totalCompra && (this.maximo === undefined || !this.layoutUtils.isDesktop());
    if (saldoCashback || descontos || peloTotal) this.atualizaValorMaximo();
  }

  protected toggle(): void {
    if (!this.editable() || !this.saldoCashback()) return;
    const ligado = !this.checkedCashback();
    this.checkedCashback.set(ligado);
    this.isToggleEnabled.set(ligado);
    if (ligado) this.ligar();
    else this.desligar();
  }

  protected alterarValorCashback(): void {
    this.form.markAllAsTouched();
    if (this.form.invalid) return;
    const valor = valorDigitado(this.form.getRawValue().saldo);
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

  /** Closed without an amount, the switch goes back. */
  protected fecharModal(): void {
    this.modal.set(false);
    if (this.checkedCashback() && !this.valorCashback()) this.toggle();
  }

  /** The amount of the last time is used at once, unless it no longer fits: then the entry stays open with it. */
  private ligar(): void {
    this.openModal();
    this.form.setValue({ saldo: this.valorDesligado });
    this.valorDesligado = 0;
    this.alterarValorCashback();
  }

  private desligar(): void {
    this.valorDesligado = this.valorCashback();
    this.valorCashback.set(0);
    this.showInput.set(false);
    this.modal.set(false);
    this.form.reset({ saldo: 0 });
    this.alterarValorCashbackClick.emit(0);
  }

  private atualizaValorMaximo(): void {
    const saldo = this.saldoCashback() || 0;
    const total = this.totalCompra() || 0;
    const aplicado = (this.cashbackAplicado() ?? this.valorCashback()) || 0;
    const limite = Number(((saldo && saldo < total ? saldo : total) + aplicado).toFixed(2));
    this.maximo = undefined;
    if (limite <= 0) return;

    this.limitadoPeloSaldo.set(limite === saldo);
    // What is in use comes out of the balance too: together they may exceed it.
    this.maximo = Math.min(limite, saldo || limite);
    this.form.setValue({ saldo: 0 });
    this.form.markAllAsTouched();
  }
}
