/*
 * Frames `GradeProdutosComponent` with a title bar above and a message below. The inputs are
 * handed down to the grid and its events are passed on to the parent, so this class keeps no state
 * of its own. A list that couldn't be read gets a message that offers a retry, and an empty one
 * gets a picture with a text.
 */
import { Component, inject, input } from '@angular/core';
import { GradeProdutosComponent } from '@app/catalogue/presentation/listagem/grade-produtos.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { ImagesPath } from '@app/core/environment/tokens';
import { type BannerCarousel } from '@app/core/models/banner';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** A list of products on a phone, with a title bar and quick filters. */
@Component({
  selector: 'qor-lista-produtos',
  imports: [EmptyModule, GradeProdutosComponent, NaoLidoComponent, ScreenTitleModule],
  template: `
    <qor-screen-title
      #bar
      leftIcon="icon-arrow_back"
      leftIconColor="secondary"
      showSearchButton
      [title]="title() ?? ''"
      [isLoading]="!loaded()"
    />
    <qor-wide-title [bar]="bar" />
    <qor-grade-produtos
      [products]="products()"
      [filters]="filters()"
      [carousel]="carousel()"
      [aviseMeEnviados]="aviseMeEnviados()"
      [produtosNoCarrinho]="produtosNoCarrinho()"
      [loaded]="loaded()"
      [scrollSelector]="scrollSelector()"
      (produtoChanged)="produtoChanged.emit($event)"
      (aviseMeClick)="aviseMeClick.emit($event)"
      (addListClick)="addListClick.emit($event)"
      (loadMore)="loadMore.emit()"
      (filterClick)="filterClick.emit()"
      (externalFilterClick)="externalFilterClick.emit($event)"
    />
    @if (naoLidos()) {
      <qor-nao-lido (tentarDeNovo)="tentarDeNovo.emit()" />
    } @else if (loaded() && !products().length) {
      <qor-empty [image]="imageUrl()" [text]="emptyText()" />
    }
  `,
  styles: `
    qor-wide-title {
      padding: 1rem 0.938rem 0;
    }

    qor-empty {
      margin-top: 20vh;
    }
  `,
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class ListaProdutosComponent extends ListaProdutosBaseDirective {
  readonly title = input<string | null>();
  /**
   * Goes unchanged to the grid: null shows a placeholder for the banners, and undefined leaves
   * them out.
   */
  readonly carousel = input<BannerCarousel | null>();
  /**
   * Shown when `loaded` is true and there are no products, unless `naoLidos` is set. The template
   * tests `naoLidos` first because `loaded` also becomes true after a failure, which would
   * otherwise look like an empty list.
   */
  readonly emptyText = input('Nenhum produto encontrado');
  readonly imageUrl = input(`${inject(ImagesPath)}shelf.svg`);
  /** The CSS selector of the element that scrolls. By default, the page's content scrolls. */
  readonly scrollSelector = input<string | null>();
}
