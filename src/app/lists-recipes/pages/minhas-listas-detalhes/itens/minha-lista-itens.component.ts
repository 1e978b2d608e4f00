/*
 * Shows the products of a shopping list in a grid, above a bar with the button for adding more.
 * The inputs, and the outputs for the cards, come from `ListaProdutosBaseDirective`; the template
 * hands them to the grid and passes the grid's events on. The message for an empty list needs a
 * finished load without a failure. After a failure the grid stays, so products loaded earlier
 * remain visible, and the retry message appears only if there are none.
 */
import { Component, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { GradeProdutosComponent } from '@app/catalogue/presentation/listagem/grade-produtos.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * The inner test for the retry message doesn't repeat `naoLidos()`: a loaded list without products
 * or failure has already gone to the first branch. So 0 products with a failure show the message,
 * while 20 products with a failure show just the grid. `RouterLink` would make the `qor-button`
 * element focusable by itself; `tabindex="-1"` keeps it out of the tab order. In the styles,
 * `margin-top: auto` pushes the bar to the bottom of a short page, and `sticky` keeps it in view
 * on a long one.
 */
@Component({
  selector: 'qor-minha-lista-itens',
  imports: [ButtonsModule, EmptyModule, GradeProdutosComponent, NaoLidoComponent, RouterLink, ScreenTitleModule],
  template: `
    <qor-screen-title #bar title="Produtos da Lista" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <div class="conteudo">
      <qor-wide-title [bar]="bar" />
      @if (loaded() && !products().length && !naoLidos()) {
        <qor-empty image="list.svg" text="Sua lista está vazia." />
      } @else {
        <qor-grade-produtos
          [products]="products()"
          [filters]="filters()"
          [aviseMeEnviados]="aviseMeEnviados()"
          [produtosNoCarrinho]="produtosNoCarrinho()"
          [loaded]="loaded()"
          (produtoChanged)="produtoChanged.emit($event)"
          (aviseMeClick)="aviseMeClick.emit($event)"
          (addListClick)="addListClick.emit($event)"
          (loadMore)="loadMore.emit()"
          (externalFilterClick)="externalFilterClick.emit($event)"
        />
        @if (loaded() && !products().length) {
          <qor-nao-lido text="Não foi possível carregar os produtos da lista." (tentarDeNovo)="tentarDeNovo.emit()" />
        }
      }
    </div>
    <div class="adicionar">
      <qor-button routerLink="add" tabindex="-1" (btnClick)="adicionarClick.emit()">Adicionar produtos</qor-button>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
    }

    .conteudo,
    .adicionar {
      width: 100%;
      flex: none;
      margin: 0 auto;
    }

    .conteudo {
      max-width: 81.25rem;
    }

    qor-wide-title {
      padding: 1rem 1rem 0;
    }

    qor-empty {
      margin: 20vh 0 2rem;
    }

    .adicionar {
      position: sticky;
      z-index: 2;
      bottom: 0;
      display: grid;
      margin-top: auto;
      padding: 0.75rem 0.938rem;
      background: var(--qor-color-app-background-main);
      grid-template-columns: minmax(0, 38rem);
      justify-content: center;
    }
  `,
})
export class MinhaListaItensComponent extends ListaProdutosBaseDirective {
  /**
   * Emitted in addition to the navigation, which `routerLink` does, so the parent must not
   * navigate again.
   */
  readonly adicionarClick = output();
}
