import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, output } from '@angular/core';
import { CarouselProductComponent } from '@app/catalogue/presentation/carousel/carousel-product.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type BannerCarousel } from '@app/core/models/banner';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Produto } from '@app/core/models/produto';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { CarouselCategoryComponent } from '@app/home-content/pages/home-ecommerce/carousel-category/carousel-category.component';
import { LocationComponent } from '@app/home-content/pages/home-ecommerce/location/location.component';
import { HeaderModule } from '@app/shell/header/header.module';
import { type SearchEvent } from '@app/shell/search/search.event';
import { type VitrineProdutos } from '@app/state/catalogue-customer/produtos/base-listas-produtos.store';

/** The shop window. */
@Component({
  selector: 'qor-home-ecommerce',
  imports: [
    CarouselCategoryComponent,
    CarouselComponent,
    CarouselProductComponent,
    HeaderModule,
    LocationComponent,
    NgTemplateOutlet,
  ],
  templateUrl: './home-ecommerce.component.html',
  styleUrl: './home-ecommerce.component.scss',
  host: { '[class.phone]': 'layoutUtils.isMobile()' },
})
export class HomeEcommerceComponent extends ListaProdutosBaseDirective {
  protected readonly layoutUtils = inject(LayoutUtilsService);

  readonly retiradaLoja = input(true);
  readonly isLojaAutonoma = input(false);
  readonly endereco = input('');
  readonly logo = input('');
  readonly fallbackImageUrl = input('');
  readonly firstCarousel = input<BannerCarousel | null>();
  readonly secondCarousel = input<BannerCarousel | null>();
  readonly categoriaItens = input<ClassificacaoMercadologica[]>([]);
  readonly ofertasExclusivas = input<Produto[]>([]);
  readonly ofertas = input<Produto[]>([]);
  readonly favoritos = input<Produto[]>([]);
  readonly maisVendidos = input<Produto[]>([]);
  /** For customers of certain profiles. */
  readonly vitrinesDedicadasPerfil = input<VitrineProdutos[]>([]);
  readonly vitrinesDedicadas = input<VitrineProdutos[]>([]);
  readonly isLoading = input(false);
  /** Banners that aren't there yet may still come: their place is kept. */
  readonly isLoadingBanners = input(false);
  /** The showcases are known, their products are on their way. */
  readonly isLoadingVitrines = input(false);
  /** Runs as the phone app. */
  readonly isMobile = input(false);

  readonly categoriaItemClick = output<ClassificacaoMercadologica>();
  /** With the page that shows all. */
  readonly showMoreClick = output<string>();
  readonly searchClick = output<SearchEvent>();
  readonly alterarEnderecoClick = output();

  protected readonly headerTheme = { type: 'type_2', color: { main: '', contrast: '' } } as const;
  protected readonly isDesktop = computed(() => this.layoutUtils.isDesktop());

  protected showMoreOfertasExclusivas(): void {
    const tag = this.ofertasExclusivas()[0]?.oferta?.tag;
    if (tag) this.showMoreClick.emit(`oferta/${encodeURIComponent(tag)}`);
  }
}
