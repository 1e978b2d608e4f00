/*
 * Draws the page of recipes, with a banner carousel above a grid of cards. `isLoading` holds back
 * the cards, the failure message and the empty state together, while `isLoadingMore` only adds
 * placeholders at the end. After the load, recipes come before the failure message, and the
 * message before the empty state. So a reading that fails later doesn't take away the recipes
 * already drawn.
 */
import { Component, inject, input, output } from '@angular/core';
import { GridCardComponent } from '@app/catalogue/presentation/listagem/grid-card.component';
import { ImagesPath } from '@app/core/environment/tokens';
import { type BannerCarousel } from '@app/core/models/banner';
import { type Receita } from '@app/core/models/receita';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { ReceitaCardSkeletonComponent } from '@app/lists-recipes/pages/lista-receitas/receita-card-skeleton.component';
import { ReceitaCardComponent } from '@app/lists-recipes/pages/lista-receitas/receita-card.component';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * `slides?.length !== 0` is also true when there is no `carousel` yet, which keeps the banners'
 * placeholder in place. Only an empty `slides` removes the carousel. `scrollContainerSelector`
 * depends on the two classes that the container sets on its host, so a change of those classes
 * must be made here too.
 */
@Component({
  selector: 'qor-lista-receitas',
  imports: [
    CarouselComponent,
    EmptyModule,
    GridCardComponent,
    NaoLidoComponent,
    ReceitaCardComponent,
    ReceitaCardSkeletonComponent,
    ScreenTitleModule,
  ],
  template: `
    <qor-screen-title
      #bar
      title="Receitas"
      leftIcon="icon-arrow_back"
      leftIconColor="secondary"
      [isLoading]="isLoading()"
    />
    <qor-wide-title [bar]="bar" />
    @if (isLoading() || carousel()?.slides?.length !== 0) {
      <qor-carousel
        type="md"
        [slides]="carousel()?.slides ?? []"
        [bannersPerPage]="carousel()?.configuracoes?.itens_por_pagina ?? 0"
        [isLoading]="isLoading() || !carousel()"
      />
    }
    @if (!isLoading()) {
      @if (receitas().length) {
        <qor-grid-card
          scrollContainerSelector=".qor-page-content.qor-lista-receitas"
          [drawn]="receitas()"
          (loadMore)="loadMore.emit()"
        >
          @for (receita of receitas(); track receita.id) {
            <qor-receita-card
              [attr.data-cy]="'receita_card_' + receita.id"
              [receita]="receita"
              (click)="cardClick.emit(receita)"
            />
          }
        </qor-grid-card>
      } @else if (naoLidas()) {
        <qor-nao-lido text="Não foi possível carregar as receitas." (tentarDeNovo)="tentarDeNovo.emit()" />
      } @else {
        <qor-empty text="Nenhuma receita encontrada" [image]="imagesPath + 'recipe.svg'" />
      }
    }
    @if (isLoading() || isLoadingMore()) {
      <qor-receita-card-skeleton listDirection="vertical" [quantity]="4" />
    }
  `,
  styles: `
    :host {
      display: block;
      max-width: 81.25rem;
      margin: 0 auto;
    }

    qor-wide-title {
      padding: 1rem 0.5rem 0;
    }

    qor-carousel {
      padding: 0.5rem 0.5rem 0;
    }

    /* Makes the banners' placeholder as wide as a banner. */
    qor-carousel.phone {
      --banner-width: calc(100vw - 1rem);
    }

    qor-empty {
      margin-top: 20vh;
    }
  `,
})
export class ListaReceitasComponent {
  readonly receitas = input<Receita[]>([]);
  /**
   * While this is null the carousel is drawn as loading, even after `isLoading` has become false.
   */
  readonly carousel = input<BannerCarousel | null>(null);
  /**
   * For the opening of the page: recipes that are already in `receitas` stay hidden while it is
   * true.
   */
  readonly isLoading = input(false);
  /**
   * For further recipes: the cards stay, and four placeholders follow them.
   */
  readonly isLoadingMore = input(false);
  readonly naoLidas = input(false);

  /**
   * Emits the whole recipe, because the card's link doesn't navigate and the parent has to open
   * it.
   */
  readonly cardClick = output<Receita>();
  /**
   * Passes on the grid's request. The parent decides what to read next.
   */
  readonly loadMore = output();
  readonly tentarDeNovo = output();

  /**
   * The file name "recipe.svg" is joined to it directly, with no separator added.
   */
  protected readonly imagesPath = inject(ImagesPath);
}
