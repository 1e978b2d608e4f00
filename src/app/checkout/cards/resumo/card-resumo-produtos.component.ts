/*
 * Sums up a product list in a card: a count in the heading, the first few rows, and a button that
 * leads to the full list. The count and the visible rows are derived separately, so the count
 * covers products that are cut off. Clicks on a row, on the button and on the empty card leave
 * through different outputs, and the parent decides what follows.
 */
import { Component, computed, input, output } from '@angular/core';
import { CardResumoProdutosItemComponent } from '@app/checkout/cards/resumo/card-resumo-produtos-item.component';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { QtdItensProdutosPipe } from '@app/core/shared/pipes/qtd-itens-produtos.pipe';
import { CardModule } from '@app/ui-kit/card/card.module';

/** Shows the first products of a purchase or shopping list, and a button to see all products. */
@Component({
  selector: 'qor-card-resumo-produtos',
  imports: [CardModule, CardResumoProdutosItemComponent, QtdItensProdutosPipe],
  template: `
    <qor-card-basico
      icon="icon-shopping_basket"
      [title]="title()"
      [quantity]="contados() | qtdItensProdutos"
      [button]="produtos().length ? 'Ver itens' : ''"
      [disableRipple]="produtos().length > 0"
      (buttonClick)="verProdutosClick.emit()"
      (cardClick)="handleCardClick()"
    >
      <div expandedContent>
        @for (produto of exibidos(); track $index) {
          <qor-card-resumo-produtos-item [produtoCompra]="produto" (click)="itemProdutoClick.emit(produto)" />
          <div class="qor-divider"></div>
        } @empty {
          <button type="button" class="qor-color-secondary">Adicionar produtos na lista</button>
        }
      </div>
    </qor-card-basico>
  `,
  styles: `
    qor-card-resumo-produtos-item:first-child {
      padding-top: 0;
    }
  `,
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class CardResumoProdutosComponent {
  readonly produtos = input<readonly ProdutoCompra[]>([]);
  /** The number of products to show in the title. If null, the products in `produtos` are counted. */
  readonly quantidade = input<number | null>(null);
  readonly limit = input(2);
  readonly title = input('Produtos');

  readonly itemProdutoClick = output<ProdutoCompra>();
  readonly verProdutosClick = output();
  readonly adicionarProdutosClick = output();

  /**
   * The pipe in the template takes a list, so a given number is wrapped as one entry with that
   * quantity. The check is for null and not for falsy values, so a given 0 is used as it is.
   */
  protected readonly contados = computed(() => {
    const quantidade = this.quantidade();
    return quantidade === null ? this.produtos() : [{ quantidade }];
  });
  /**
   * With a `limit` of 2, three products give two rows. A shorter list is shown whole.
   */
  protected readonly exibidos = computed(() => this.produtos().slice(0, this.limit()));

  /**
   * The button in the empty list has no handler of its own; its click arrives here through the
   * card. With products present this does nothing, so a click on a row isn't also taken for a
   * request to add products.
   */
  protected handleCardClick(): void {
    if (!this.produtos().length) this.adicionarProdutosClick.emit();
  }
}
