/*
 * Shows an address, a store or both as selectable cards, one for each input that is set, and hands
 * the pressed object back to the parent. Both cards share the `selecionado` flag and the `changed`
 * output, so the emitted value alone tells which card was pressed.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { enderecoExibido } from '@app/cart-delivery/pages/entrega-retirada/opcoes/endereco-do-cd';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { TipoExibicaoRetirada } from '@app/core/models/tabelas/tipo-exibicao-retirada';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';

/**
 * A card with an address or a store to choose. A press only emits `changed`: the parent marks the card through
 * `selecionado`.
 */
@Component({
  selector: 'qor-card-endereco-entrega',
  imports: [SelectableCardModule],
  template: `
    @if (endereco(); as endereco) {
      <qor-selectable-card disableAutoToggle [checked]="selecionado()" (changed)="changed.emit(endereco)">
        <ng-container title>{{ endereco.titulo }}</ng-container>
        <ng-container body>{{ endereco.endereco_formatado }}</ng-container>
      </qor-selectable-card>
    }
    @if (cd(); as cd) {
      <qor-selectable-card disableAutoToggle [checked]="selecionado()" (changed)="changed.emit(cd)">
        <ng-container title>{{ cd.nome_site }}</ng-container>
        <ng-container body>{{ textoCd() }}</ng-container>
      </qor-selectable-card>
    }
  `,
})
export class CardEnderecoEntregaComponent {
  readonly endereco = input<Endereco | null>();
  readonly cd = input<CentroDistribuicao | null>();
  /**
   * `booleanAttribute` lets a parent write the bare attribute `selecionado` to mean true.
   */
  readonly selecionado = input(false, { transform: booleanAttribute });

  readonly changed = output<Endereco | CentroDistribuicao>();

  /**
   * A store of type OBSERVACAO shows its pick-up note, or a blank body without one.
   * `enderecoExibido` gives text only for ENDERECO, so a store of another type also has a blank
   * body.
   */
  protected readonly textoCd = computed(() => {
    const cd = this.cd();
    if (cd?.tipo_exibicao_retirada === TipoExibicaoRetirada.OBSERVACAO) return cd.observacao_retirada ?? '';
    // The template reads this only inside its `cd()` block; the '' here covers the null and
    // undefined that the input's type allows.
    return cd ? enderecoExibido(cd) : '';
  });
}
