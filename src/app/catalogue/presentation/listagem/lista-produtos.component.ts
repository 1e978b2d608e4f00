import { Component, computed, effect, inject, input, signal } from '@angular/core';
import { CardProdutoComponent } from '@app/catalogue/presentation/card-produto/card-produto.component';
import { CardProdutoListaSkeletonComponent } from '@app/catalogue/presentation/listagem/card-produto-lista-skeleton.component';
import { GridCardComponent } from '@app/catalogue/presentation/listagem/grid-card.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { ImagesPath } from '@app/core/environment/tokens';
import { type BannerCarousel } from '@app/core/models/banner';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** Cards that one frame can draw without a stutter. */
const STEP = 8;

/** A page of products on a phone. */
@Component({
  selector: 'qor-lista-produtos',
  imports: [CardProdutoComponent, CardProdutoListaSkeletonComponent, EmptyModule, GridCardComponent, ScreenTitleModule],
  template: `
    <qor-screen-title
      leftIcon="icon-arrow_back"
      leftIconColor="secondary"
      showSearchButton
      [title]="title() ?? ''"
      [isLoading]="!loaded()"
    />
    <qor-grid-card
      [filters]="filters()"
      [carousel]="carousel()"
      [scrollContainerSelector]="scrollSelector()"
      (loadMore)="loadMore.emit()"
      (filterClick)="filterClick.emit()"
      (externalFilterClick)="externalFilterClick.emit($event)"
    >
      @for (produto of shown(); track trackByIdEQuantidade(produto)) {
        <qor-card-produto
          [produto]="produto"
          [produtosNoCarrinho]="produtosNoCarrinho()"
          [showUnavailableMessage]="aviseMeEnviados()?.[produto.produto_id] ?? false"
          (addListClick)="addListClick.emit(produto)"
          (produtoChanged)="produtoChanged.emit($event)"
          (aviseMeClick)="aviseMeClick.emit($event)"
        />
      }
    </qor-grid-card>
    @if (!loaded()) {
      <qor-card-produto-lista-skeleton [quantity]="16" />
    } @else if (shown().length < products().length) {
      <div class="coming"></div>
    } @else if (!products().length) {
      <qor-empty [image]="imageUrl()" [text]="emptyText()" />
    }
  `,
  styles: `
    qor-card-produto-lista-skeleton {
      position: relative;
      z-index: 1;
      display: block;
      background: #fff;
    }

    /* Keeps the scroll where it is for the frames until all cards stand. */
    .coming {
      height: 200vh;
    }

    qor-empty {
      margin-top: 20vh;
    }
  `,
})
export class ListaProdutosComponent extends ListaProdutosBaseDirective {
  readonly title = input<string | null>();
  readonly carousel = input<BannerCarousel | null>();
  readonly emptyText = input('Nenhum produto encontrado');
  readonly imageUrl = input(`${inject(ImagesPath)}shelf.svg`);
  /** Of the element that scrolls; the page's content if none is given. */
  readonly scrollSelector = input<string | null>();

  private readonly limit = signal(STEP);
  /** New cards come a few at a time. */
  protected readonly shown = computed(() => this.products().slice(0, this.limit()));

  constructor() {
    super();
    effect(() => {
      if (this.limit() < this.products().length)
        requestAnimationFrame(() => this.limit.update((limit) => limit + STEP));
    });
  }
}
