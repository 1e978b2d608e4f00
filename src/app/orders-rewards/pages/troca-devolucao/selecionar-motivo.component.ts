/*
 * Asks why a product goes back and how much of it, and emits both answers together. The inputs
 * seed two linked signals, which the select and the quantity field then overwrite. The reasons
 * become select options, and `escolhido` checks the current choice against them. The button leads
 * to `handleSave()`, which emits only with a listed reason and a quantity above zero.
 */
import { Component, computed, input, linkedSignal, output, type Signal, signal } from '@angular/core';
import { type MotivoReposicao, type ProdutoTrocaDevolucao } from '@app/core/models/compra';
import {
  CardItemTrocaDevolucaoComponent,
  unidadeDoProduto,
} from '@app/orders-rewards/pages/troca-devolucao/card-item-troca-devolucao.component';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { SelectModule } from '@app/ui-kit/select/select.module';
import { SpinModule } from '@app/ui-kit/spin/spin.module';

@Component({
  selector: 'qor-selecionar-motivo',
  imports: [ButtonsModule, CardItemTrocaDevolucaoComponent, SelectModule, SpinModule],
  template: `
    <h2>Produto</h2>
    <qor-card-item-troca-devolucao [produtoCompra]="produto()" />
    <!-- Set the value after the options have loaded: the field looks for the matching option only once. -->
    <qor-select
      label="MOTIVO*"
      message="Campo obrigatório"
      [options]="motivos()"
      [value]="motivos().length ? motivo() : undefined"
      [error]="tentou() && !escolhido()"
      (itemSelected)="motivo.set($event.value)"
    />
    <div class="qor-divider"></div>
    <qor-spin
      large
      size="small"
      [productName]="produto().descricao"
      [debounceTime]="0"
      [max]="produto().quantidade"
      [quantity]="quantidade()"
      [quantityUnity]="peso()"
      (changed)="quantidade.set($event.quantity)"
    />
    <qor-button size="small" (btnClick)="handleSave()">Continuar</qor-button>
  `,
  styles: `
    :host {
      display: grid;
      padding: 1.5rem 0.938rem 0.938rem;
      gap: 1.25rem;
    }

    h2 {
      font-size: 1.125rem;
      font-weight: 500;
    }
  `,
})
export class SelecionarMotivoComponent {
  readonly produto = input.required<ProdutoTrocaDevolucao>();
  /** A signal, because the reasons may load after the sheet was opened. */
  readonly motivosReposicao = input.required<Signal<MotivoReposicao[]>>();
  readonly motivoAnterior = input<string>();

  readonly save = output<{ motivo: string; quantidade: number }>();

  protected readonly motivo = linkedSignal<unknown>(() => this.motivoAnterior());
  /**
   * Starts at the full quantity of the line, which is also the maximum: with 3 bought, the
   * customer lowers it from 3.
   */
  protected readonly quantidade = linkedSignal(() => this.produto().quantidade);
  /**
   * The first call reads the input, the second the signal inside it, so the options follow reasons
   * that arrive later. Ids become strings, as in the emitted value: 3 becomes '3'.
   */
  protected readonly motivos = computed(() =>
    this.motivosReposicao()().map(({ id, descricao }) => ({ value: String(id), text: descricao })),
  );
  /**
   * A unit of 1 is passed on as 0; other units stay as they are, so 0.5 remains 0.5.
   */
  protected readonly peso = computed(() => {
    const unidade = unidadeDoProduto(this.produto());
    return unidade === 1 ? 0 : unidade;
  });
  /** The chosen reason. Undefined if `motivo` isn't among the reasons, which differ between exchange and return. */
  protected readonly escolhido = computed(() => this.motivos().find(({ value }) => value === this.motivo()));
  protected readonly tentou = signal(false);

  protected handleSave(): void {
    // Set even if nothing is emitted, because the select shows its error only after a first
    // attempt.
    this.tentou.set(true);
    const motivo = this.escolhido()?.value;
    if (motivo && this.quantidade() > 0) this.save.emit({ motivo, quantidade: this.quantidade() });
  }
}
