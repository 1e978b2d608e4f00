/*
 * Shows a recipe's products as cards, with a button that buys them all. The products, their
 * loading state and the cards' outputs are inherited from `ListaProdutosBaseDirective`. This class
 * adds the button and a copy of each product that carries the recipe's quantity as text. Loaded
 * products come before the failure message, and four placeholders are drawn when neither applies.
 */
import { Component, computed, input, output } from '@angular/core';
import { CardProdutoComponent } from '@app/catalogue/presentation/card-produto/card-produto.component';
import { CardProdutoListaSkeletonComponent } from '@app/catalogue/presentation/listagem/card-produto-lista-skeleton.component';
import { GridCardComponent } from '@app/catalogue/presentation/listagem/grid-card.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { type Produto } from '@app/core/models/produto';
import { UnidadeDiferentePipe } from '@app/core/shared/pipes/unidade-diferente.pipe';
import { unidades } from '@app/core/shared/unidades';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * Created with `new` because `textoDaQuantidade` is a plain function, with no template or
 * injection to get the pipe from.
 */
const unidadeDiferente = new UnidadeDiferentePipe();

/**
 * Writes the quantity that the recipe asks for. With `possui_unidade_diferente`, a `quantidade` of
 * 2 and a `quantidade_unidade_diferente` of 0.5 give the pipe 1, together with `unidade_sigla`.
 * Otherwise the 2 goes to `unidades`. An undefined `quantidade` counts as 0.
 */
const textoDaQuantidade = ({ quantidade = 0, unidade_sigla, ...produto }: Produto): string =>
  produto.possui_unidade_diferente
    ? unidadeDiferente.transform(quantidade * produto.quantidade_unidade_diferente, unidade_sigla, true)
    : unidades(quantidade);

@Component({
  selector: 'qor-ingredientes-receita',
  imports: [
    ButtonsModule,
    CardProdutoComponent,
    CardProdutoListaSkeletonComponent,
    GridCardComponent,
    NaoLidoComponent,
    ScreenTitleModule,
  ],
  template: `
    <qor-screen-title #bar title="Lista de Ingredientes" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <div class="conteudo">
      <qor-wide-title [bar]="bar" />
      @if (loaded()) {
        <qor-grid-card data-cy="grid_produtos">
          @for (produto of ingredientes(); track produto.id) {
            <qor-card-produto
              [attr.data-cy]="'produto_card_' + produto.id"
              [produto]="produto"
              [produtosNoCarrinho]="produtosNoCarrinho()"
              [showUnavailableMessage]="aviseMeEnviados()?.[produto.produto_id] ?? false"
              (addListClick)="addListClick.emit(produto)"
              (produtoChanged)="produtoChanged.emit($event)"
              (aviseMeClick)="aviseMeClick.emit($event)"
            >
              <p>Receita: {{ produto.naReceita }}</p>
            </qor-card-produto>
          }
        </qor-grid-card>
      } @else if (naoLidos()) {
        <qor-nao-lido text="Não foi possível carregar os ingredientes." (tentarDeNovo)="tentarDeNovo.emit()" />
      } @else {
        <qor-card-produto-lista-skeleton [quantity]="4" />
      }
      <div class="comprar">
        <qor-button data-cy="comprar-ingredientes" [disabled]="loading()" (btnClick)="comprarProdutos.emit()">
          Comprar todos ingredientes
        </qor-button>
      </div>
    </div>
  `,
  styles: `
    .conteudo {
      max-width: 81.25rem;
      margin: 0 auto;
    }

    qor-wide-title {
      padding: 1rem 0.5rem 0;
    }

    p {
      padding-top: 0.25rem;
      font-size: 0.75rem;
    }

    .comprar {
      position: sticky;
      z-index: 2;
      bottom: var(--qor-bottom-navigation-space);
      display: grid;
      padding: 0.75rem 0.5rem;
      background: var(--qor-color-app-background-main);
      box-shadow: 0 1.5rem var(--qor-color-app-background-main); /* covers the gap above the navigation bar */
      grid-template-columns: minmax(0, 25rem);
    }
  `,
})
export class IngredientesReceitaComponent extends ListaProdutosBaseDirective {
  /**
   * Concerns the buy button only. The placeholders of the cards depend on `loaded` and `naoLidos`.
   */
  readonly loading = input(false);

  /**
   * Carries no products: the parent knows which list to buy.
   */
  readonly comprarProdutos = output();

  /**
   * The products for the cards. `quantidade` must be 0: a card would show the recipe's quantity as if the product were
   * in the cart already.
   */
  protected readonly ingredientes = computed(() =>
    this.products().map((produto) => ({ ...produto, quantidade: 0, naReceita: textoDaQuantidade(produto) })),
  );
}
