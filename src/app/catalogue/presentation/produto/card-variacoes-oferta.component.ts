/*
 * Lays out products as mini cards in a carousel, between a heading and a closing note. It keeps no
 * state: the cart map goes down to each card, and a card's change event goes up unaltered. The
 * parent has to update the cart and pass it in again for the cards to reflect a change.
 */
import { Component, input, output } from '@angular/core';
import { CardProdutoMiniComponent } from '@app/catalogue/presentation/card-produto/card-produto-mini.component';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CarouselCardComponent } from '@app/catalogue/presentation/carousel/carousel-card.component';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';

/** Shows other products that belong to the same offer. */
@Component({
  selector: 'qor-card-variacoes-oferta',
  imports: [CardProdutoMiniComponent, CarouselCardComponent],
  template: `
    <h2>{{ title() }}</h2>
    <qor-carousel-card size="sm">
      @for (produto of produtos(); track produto.produto_id) {
        <qor-card-produto-mini
          card
          [produto]="produto"
          [produtosNoCarrinho]="produtosNoCarrinho()"
          (produtoChanged)="produtoChanged.emit($event)"
        />
      }
    </qor-carousel-card>
    <p>{{ description() }}</p>
  `,
  styles: `
    :host {
      display: block;
      padding: 1rem 0;
      border: 1px solid var(--qor-color-fourth-default-main);
      border-radius: 8px;
      color: var(--qor-color-secondary-default-main);
    }

    h2 {
      margin: 0 0.938rem 0.75rem;
      font-size: 1.125rem;
      font-weight: 500;
    }

    p {
      margin: 0.75rem 0.938rem 0;
      font-size: 0.75rem;
      text-align: center;
    }
  `,
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class CardVariacoesOfertaComponent {
  /**
   * Written as static text in a parent's template, this is also an ordinary HTML attribute of the
   * host. The host binding removes only that attribute; the input keeps its text for the heading.
   */
  readonly title = input('');
  readonly description = input('');
  /**
   * Shown in the order given. The template tracks the cards by `produto_id`, so an id should occur
   * only once.
   */
  readonly produtos = input<Produto[]>([]);
  readonly produtosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();

  readonly produtoChanged = output<ProdutoAlterado>();
}
