/*
 * Lists all products of a purchase under a heading with their count. It reuses the row of the
 * summary card, but neither cuts the list nor emits anything, so rows are for reading only.
 * Dividers stand between rows and not after the last one.
 */
import { Component, input } from '@angular/core';
import { CardResumoProdutosItemComponent } from '@app/checkout/cards/resumo/card-resumo-produtos-item.component';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { QtdItensProdutosPipe } from '@app/core/shared/pipes/qtd-itens-produtos.pipe';

@Component({
  selector: 'qor-modal-resumo-produtos',
  imports: [CardResumoProdutosItemComponent, QtdItensProdutosPipe],
  template: `
    <header>
      <i class="icon-shopping_basket qor-color-secondary" aria-hidden="true"></i>
      <h2>Produtos</h2>
      <span>{{ produtos() | qtdItensProdutos }}</span>
    </header>
    @for (produto of produtos(); track $index) {
      <qor-card-resumo-produtos-item [produtoCompra]="produto" />
      @if (!$last) {
        <div class="qor-divider"></div>
      }
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 1.5rem 0.938rem 0.938rem;
    }

    header {
      display: flex;
      align-items: center;
      margin-bottom: 0.5rem;
      gap: 0.5rem;
    }

    h2 {
      flex: 1;
      font-size: 1.125rem;
      font-weight: 500;
    }

    i {
      font-size: 1.25rem;
    }

    header > span {
      font-size: 0.75rem;
    }
  `,
})
export class ModalResumoProdutosComponent {
  /**
   * Feeds both the count and the rows, so the two can't disagree. Rows are tracked by position,
   * which lets the same product occur twice. An empty list leaves just the heading.
   */
  readonly produtos = input<readonly ProdutoCompra[]>([]);
}
