/*
 * Lets the customer pick products and keeps them in a map that the parent can bind in both
 * directions. A press on a card or a tick of its checkbox opens a sheet, and the sheet's answer
 * writes the entry. The checkbox follows the stored quantity, so a sheet closed without an answer
 * selects nothing. Unticking removes the entry directly.
 */
import { booleanAttribute, Component, inject, input, model, output } from '@angular/core';
import { type MotivoReposicao, type ProdutoTrocaDevolucao } from '@app/core/models/compra';
import { ModalService } from '@app/core/overlays/modal.service';
import {
  CardItemTrocaDevolucaoComponent,
  type MudancaDeItem,
} from '@app/orders-rewards/pages/troca-devolucao/card-item-troca-devolucao.component';
import { SelecionarMotivoComponent } from '@app/orders-rewards/pages/troca-devolucao/selecionar-motivo.component';
import { type ItensSelecionados } from '@app/orders-rewards/pages/troca-devolucao/solicitacao';
import { LoadingSpinnerModule } from '@app/ui-kit/loading/loading-spinner.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';

/**
 * The second step of an exchange or return: the customer selects products. A product is selected once it has a reason
 * and a quantity.
 */
@Component({
  selector: 'qor-selecionar-produtos',
  imports: [CardItemTrocaDevolucaoComponent, NaoLidoComponent, LoadingSpinnerModule],
  template: `
    @for (produto of produtos(); track produto.id) {
      @let quantidade = produtosSelecionados().get(produto.id)?.quantidadeSelecionada ?? 0;
      <qor-card-item-troca-devolucao
        showCheckbox
        [produtoCompra]="produto"
        [quantidadeSelecionada]="quantidade"
        [checked]="quantidade > 0"
        (cardClick)="openModal($event)"
        (checkboxValueChange)="checkboxValueChangeHandler($event)"
      />
    } @empty {
      @if (loading()) {
        <qor-loading-spinner />
      } @else {
        <qor-nao-lido (tentarDeNovo)="tentarDeNovo.emit()" />
      }
    }
  `,
  styles: `
    :host:not([hidden]) {
      display: block;
      text-align: center;
    }

    qor-card-item-troca-devolucao {
      text-align: left;
    }
  `,
})
export class SelecionarProdutosComponent {
  readonly produtos = input<ProdutoTrocaDevolucao[]>([]);
  readonly motivosReposicao = input<MotivoReposicao[]>([]);
  readonly loading = input(false, { transform: booleanAttribute });
  readonly produtosSelecionados = model<ItensSelecionados>(new Map());

  readonly tentarDeNovo = output();
  /**
   * Emitted if the customer opens a product before the reasons have loaded. The parent component then requests the
   * reasons again.
   */
  readonly faltamMotivos = output();

  private readonly modalService = inject(ModalService);

  protected openModal(produto: ProdutoTrocaDevolucao): void {
    const modal = this.modalService.openModal(SelecionarMotivoComponent, { bottom: true });
    if (!modal) return;
    // Asked only once a sheet is open. The sheet starts with no options and fills when the parent
    // delivers the reasons.
    if (!this.motivosReposicao().length) this.faltamMotivos.emit();
    modal.setInput('produto', produto);
    // Passes the signal itself, not its value. With the array, an open sheet would stay at the
    // reasons known when it was opened.
    modal.setInput('motivosReposicao', this.motivosReposicao);
    // Undefined for a product that isn't selected yet, so the sheet starts without a choice.
    modal.setInput('motivoAnterior', this.produtosSelecionados().get(produto.id)?.motivo);
    modal.instance.save.subscribe(({ motivo, quantidade }) => {
      // Writes to a copy, because a signal compares by identity and wouldn't report a map changed
      // in place. An id that is already present gets its entry replaced: saving product 7 with 1
      // and later with 2 leaves one entry with 2.
      this.produtosSelecionados.update((itens) =>
        new Map(itens).set(produto.id, { produto, motivo, quantidadeSelecionada: quantidade }),
      );
      void this.modalService.clearModal();
    });
  }

  /**
   * Both directions go by the product's id, which is the key of the map. Filtering out an id that
   * isn't there changes no entry.
   */
  protected checkboxValueChangeHandler({ produto, check }: MudancaDeItem): void {
    if (check) this.openModal(produto);
    else this.produtosSelecionados.update((itens) => new Map([...itens].filter(([id]) => id !== produto.id)));
  }
}
