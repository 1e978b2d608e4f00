/*
 * Offers exchange and return as cards that show the store's terms. The terms of an option decide
 * what stands in its place: a text gives the card, undefined a skeleton, and null nothing. A press
 * only emits `optionChange`; the mark on the card follows the `tipo` input, so the parent owns the
 * selection.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { type Texto } from '@app/core/ws/clients/texto-ws.service';
import { type TipoSolicitacao } from '@app/orders-rewards/pages/troca-devolucao/solicitacao';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/**
 * The first step of an exchange or return: the customer chooses between the two. An option is left out if the store has
 * no terms for it.
 */
@Component({
  selector: 'qor-selecionar-troca-devolucao',
  imports: [NaoLidoComponent, SelectableCardModule, SkeletonModule],
  template: `
    @for (opcao of opcoes(); track opcao.tipo) {
      @if (opcao.texto) {
        <qor-selectable-card
          iconSize="large"
          disableAutoToggle
          [checked]="opcao.tipo === tipo()"
          (changed)="optionChange.emit(opcao.tipo)"
        >
          <span title class="titulo"><i [class]="opcao.icone" aria-hidden="true"></i> {{ opcao.titulo }}</span>
          <div body class="qor-formatted-text" [innerHTML]="opcao.texto.texto"></div>
        </qor-selectable-card>
      } @else if (opcao.texto === undefined) {
        <ng-container *qorSkeleton="true; height: '6rem'; radius: '5px'" />
      }
    }
    @if (naoLidos()) {
      <qor-nao-lido text="Não foi possível carregar todas as opções." (tentarDeNovo)="tentarDeNovo.emit()" />
    }
  `,
  styles: `
    :host:not([hidden]) {
      display: grid;
      gap: 0.938rem;
    }

    .titulo {
      display: flex;
      align-items: center;
      gap: 0.5rem;
    }

    i {
      color: var(--qor-color-secondary-main);
      font-size: 1.5rem;
    }
  `,
})
export class SelecionarTrocaDevolucaoComponent {
  readonly tipo = input<TipoSolicitacao | ''>('');
  readonly textoTroca = input<Texto | null>();
  readonly textoDevolucao = input<Texto | null>();
  /**
   * Independent of the cards: if the terms for exchanges loaded and those for returns failed, the
   * customer sees one card and, below it, the offer to try again.
   */
  readonly naoLidos = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly optionChange = output<TipoSolicitacao>();

  /**
   * The order here is the order on the page. The objects are made anew whenever terms arrive, and
   * tracking by `tipo` lets the page keep the existing elements.
   */
  protected readonly opcoes = computed(() => [
    { tipo: CompraTipo.TROCA, titulo: 'Troca', icone: 'icon-troca', texto: this.textoTroca() },
    { tipo: CompraTipo.DEVOLUCAO, titulo: 'Devolução', icone: 'icon-devolucao', texto: this.textoDevolucao() },
  ]);
}
