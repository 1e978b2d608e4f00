import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { EnderecoEntregaRetiradaComponent } from '@app/cart-delivery/pages/entrega-retirada/opcoes/endereco-entrega-retirada.component';
import { type EscolhaDeCd } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { type FormaEntrega } from '@app/core/models/tabelas/forma-entrega';

/** What to do with a new CEP, in a modal: it remembers the choices, and leaves all else to whoever opened it. */
@Component({
  selector: 'qor-endereco-entrega-retirada-container',
  imports: [EnderecoEntregaRetiradaComponent],
  template: `
    <qor-endereco-entrega-retirada
      [enderecos]="enderecos()"
      [cdsEntrega]="cdsEntrega()"
      [cdsRetirada]="cdsRetirada()"
      [formaEntregaFromState]="formaEntregaFromState()"
      [enderecoSelecionado]="enderecoSelecionado()"
      [cdSelecionado]="cdSelecionado()"
      (informarCepClick)="informarCepClicked.emit()"
      (cdChange)="cdSelecionado.set($event.cd); cdChange.emit($event)"
      (enderecoEntregaChange)="novoEndereco.set($event); enderecoEntregaChange.emit($event)"
      (formaEntregaChange)="mudarForma($event)"
    />
  `,
})
export class EnderecoEntregaRetiradaContainerComponent {
  readonly enderecos = input<Endereco[]>([]);
  readonly cdsEntrega = input<CentroDistribuicao[]>([]);
  readonly cdsRetirada = input<CentroDistribuicao[]>([]);
  readonly formaEntregaFromState = input<FormaEntrega | null>(null);
  /** The one that counts so far. */
  readonly enderecoEntrega = input<Endereco | null>(null);

  readonly informarCepClicked = output();
  readonly cdChange = output<EscolhaDeCd>();
  readonly enderecoEntregaChange = output<Endereco>();
  readonly formaEntregaChange = output<FormaEntrega>();

  protected readonly novoEndereco = linkedSignal<Endereco | null, Endereco | null>({
    source: this.enderecoEntrega,
    computation: () => null,
  });
  protected readonly enderecoSelecionado = computed(() => this.novoEndereco() ?? this.enderecoEntrega());
  protected readonly cdSelecionado = linkedSignal<CentroDistribuicao | null>(() => null);

  protected mudarForma(forma: FormaEntrega): void {
    this.cdSelecionado.set(null);
    this.formaEntregaChange.emit(forma);
  }
}
