/*
 * Connects the choice component to the `EscolhaStore` that the parent passes in. Signals of that
 * store and the facade's list flow down as inputs, and events come back as `marcar...` calls, so
 * the selection is not kept here. Choosing a store also notifies the parent, while an address or a
 * form only updates the `EscolhaStore`.
 */
import { Component, inject, input, linkedSignal, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { EnderecoEntregaRetiradaComponent } from '@app/cart-delivery/pages/entrega-retirada/opcoes/endereco-entrega-retirada.component';
import { type EscolhaDeCd } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { type Endereco } from '@app/core/models/endereco';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** The window in which a visitor chooses delivery or pick-up after giving a CEP. */
@Component({
  selector: 'qor-endereco-entrega-retirada-container',
  imports: [EnderecoEntregaRetiradaComponent],
  template: `
    <qor-endereco-entrega-retirada
      [enderecos]="enderecos()"
      [cdsEntrega]="escolha().cdsEntrega()"
      [cdsRetirada]="cdsRetirada()"
      [formaEntregaFromState]="escolha().formaEmVigor()"
      [enderecoSelecionado]="escolha().endereco()"
      [cdSelecionado]="escolha().marcado().cd"
      (informarCepClick)="informarCepClicked.emit()"
      (cdChange)="escolherCd($event)"
      (enderecoEntregaChange)="escolha().marcarEndereco($event)"
      (formaEntregaChange)="escolha().marcarForma($event)"
    />
  `,
})
export class EnderecoEntregaRetiradaContainerComponent {
  readonly escolha = input.required<EscolhaStore>();

  readonly informarCepClicked = output();
  readonly cdEscolhido = output();

  /**
   * `inject` and `toSignal` need an injection context, which a field initializer has. The list is
   * empty until the facade's first value.
   */
  protected readonly cdsRetirada = toSignal(inject(CdFacade).todosCds$, { initialValue: [] });
  /**
   * The address of the visitor's CEP. It stays in the list while pick-up is marked, so that the visitor can choose it
   * again.
   */
  protected readonly enderecos = linkedSignal<Endereco[], Endereco[]>({
    // Reading `escolha()` inside the source tracks both a replaced `EscolhaStore` and a change of
    // its addresses.
    source: () => this.escolha().enderecos(),
    // An empty list keeps the previous value: [A], then [], still gives [A], and a later [B] gives
    // [B]. `antes` is undefined on the first run, so an empty start gives [].
    computation: (enderecos, antes) => (enderecos.length ? enderecos : (antes?.value ?? [])),
  });

  protected escolherCd(escolha: EscolhaDeCd): void {
    // Marked before the emit, so a parent reacting to `cdEscolhido` runs after `marcarCd` has been
    // called.
    this.escolha().marcarCd(escolha);
    this.cdEscolhido.emit();
  }
}
