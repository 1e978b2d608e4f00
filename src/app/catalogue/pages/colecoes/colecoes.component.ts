/*
 * Draws the page of all collections: a banner carousel on top, then one product carousel for each
 * collection. It loads nothing itself. Data comes in through inputs, and presses leave through
 * outputs, which the container turns into requests and navigation. With no collections to show,
 * two flags decide between an error with a retry, an empty message and placeholders.
 */
import { Component, inject, input, output } from '@angular/core';
import { CarouselProductComponent } from '@app/catalogue/presentation/carousel/carousel-product.component';
import { ProdutosBaseDirective } from '@app/catalogue/presentation/listagem/produtos-base.directive';
import { ImagesPath } from '@app/core/environment/tokens';
import { type BannerCarousel } from '@app/core/models/banner';
import { type Colecao } from '@app/core/models/colecao';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * The banner carousel is hidden only for a loaded, empty list: while `carousel` is null, the
 * length is undefined, which differs from 0, so the carousel stays and shows its loading state. In
 * the empty branch `naoLidas` has to be tested before `loaded`, because `loaded` is also true
 * after a failure and would otherwise report that no collection exists.
 */
@Component({
  selector: 'qor-colecoes',
  imports: [CarouselComponent, CarouselProductComponent, EmptyModule, NaoLidoComponent, ScreenTitleModule],
  template: `
    <qor-screen-title #bar title="Coleções" leftIcon="icon-arrow_back" leftIconColor="secondary" showSearchButton />
    <qor-wide-title [bar]="bar" />
    @if (carousel()?.slides?.length !== 0) {
      <qor-carousel
        type="md"
        data-cy="colecoes_carousel_banner"
        [slides]="carousel()?.slides ?? []"
        [bannersPerPage]="carousel()?.configuracoes?.itens_por_pagina"
        [isLoading]="!carousel()"
      />
    }
    @for (colecao of colecoes(); track colecao.id) {
      <qor-carousel-product
        showAll
        showMoreBtnLabel="Mais Produtos"
        [attr.data-cy]="'carousel_produtos_colecao_' + colecao.id"
        [title]="colecao.descricao"
        [produtos]="colecao.produtos"
        [aviseMeEnviados]="aviseMeEnviados()"
        [produtosNoCarrinho]="produtosNoCarrinho()"
        (showMoreClick)="showMoreClick.emit(colecao.id + '/' + colecao.slug)"
        (produtoChanged)="produtoChanged.emit($event)"
        (aviseMeClick)="aviseMeClick.emit($event)"
        (addListClick)="addListClick.emit($event)"
      />
    } @empty {
      @if (naoLidas()) {
        <qor-nao-lido text="Não foi possível carregar as coleções." (tentarDeNovo)="tentarDeNovo.emit()" />
      } @else if (loaded()) {
        <qor-empty text="Nenhuma coleção encontrada" [image]="imagesPath + 'shelf.svg'" />
      } @else {
        <qor-carousel-product isLoading />
        <qor-carousel-product isLoading />
      }
    }
  `,
  styles: `
    qor-wide-title {
      padding: 1rem 0.938rem 0;
    }

    qor-carousel,
    qor-carousel-product {
      display: block;
      padding-top: 1rem; /* a margin would collapse with the margin of the title */
    }

    qor-carousel {
      padding-inline: 0.938rem;
    }

    qor-empty {
      margin-top: 20vh;
    }
  `,
})
export class ColecoesComponent extends ProdutosBaseDirective {
  /** Null while the banners load. */
  readonly carousel = input<BannerCarousel | null>();
  /**
   * Rows are tracked by `id`, so ids have to be unique within the list.
   */
  readonly colecoes = input<Colecao[]>([]);
  /** True once the last request for the collections has ended, even if it failed. */
  readonly loaded = input<boolean>();
  /**
   * True if the collections could not be read. It matters only while the list is empty;
   * collections that are already shown stay in place after a failed reload.
   */
  readonly naoLidas = input<boolean>();

  /** Emits the last part of the collection's URL: "id/slug". */
  readonly showMoreClick = output<string>();
  /**
   * Asks the parent to load the collections again, after a press in the error message.
   */
  readonly tentarDeNovo = output();

  /**
   * Joined directly with the file name, so the value has to bring its own trailing separator.
   */
  protected readonly imagesPath = inject(ImagesPath);
}
