import { Component, computed, effect, inject, input, output, signal } from '@angular/core';
import { CarouselProductComponent } from '@app/catalogue/presentation/carousel/carousel-product.component';
import { ProdutosBaseDirective } from '@app/catalogue/presentation/listagem/produtos-base.directive';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type BannerCarousel } from '@app/core/models/banner';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Produto } from '@app/core/models/produto';
import { moreEachFrame } from '@app/core/shared/more-each-frame';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { CarouselCategoryComponent } from '@app/home-content/pages/home-ecommerce/carousel-category/carousel-category.component';
import { LocationComponent } from '@app/home-content/pages/home-ecommerce/location/location.component';
import {
  comLugar,
  naVista,
  prontas,
  type Secao,
  temConteudo,
  type Vitrine,
} from '@app/home-content/pages/home-ecommerce/secoes';
import { HeaderModule } from '@app/shell/header/header.module';
import { type SearchEvent } from '@app/shell/search/search.event';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';

/** How many sections fill the window when the page opens. */
const PRIMEIRAS = 3;
/** In ms. A loaded section stays hidden this long if a section above it is still loading. */
const PACIENCIA = 1500;

/** The shop's home (`/loja`). An input is null while its data loads. A section without content isn't shown. */
@Component({
  selector: 'qor-home-ecommerce',
  imports: [
    CarouselCategoryComponent,
    CarouselComponent,
    CarouselProductComponent,
    HeaderModule,
    LocationComponent,
    NaoLidoComponent,
  ],
  templateUrl: './home-ecommerce.component.html',
  styleUrl: './home-ecommerce.component.scss',
  host: { '[class.phone]': 'layoutUtils.isMobile()' },
})
export class HomeEcommerceComponent extends ProdutosBaseDirective {
  protected readonly layoutUtils = inject(LayoutUtilsService);

  readonly retiradaLoja = input(true);
  readonly isLojaAutonoma = input(false);
  readonly endereco = input<string | null>(null);
  readonly lojaSemEntrega = input('');
  readonly logo = input('');
  readonly fallbackImageUrl = input('');
  readonly firstCarousel = input<BannerCarousel | null>(null);
  readonly secondCarousel = input<BannerCarousel | null>(null);
  readonly categoriaItens = input<ClassificacaoMercadologica[] | null>(null);
  readonly ofertasExclusivas = input<Produto[] | null>(null);
  readonly ofertas = input<Produto[] | null>(null);
  readonly favoritos = input<Produto[] | null>(null);
  readonly maisVendidos = input<Produto[] | null>(null);
  /** Showcases for customers with certain profiles only. */
  readonly vitrinesDedicadasPerfil = input<Vitrine[] | null>(null);
  readonly vitrinesDedicadas = input<Vitrine[] | null>(null);
  /** True until the selected store is known. */
  readonly isLoading = input(false);
  readonly naoLidos = input(false);

  readonly categoriaItemClick = output<ClassificacaoMercadologica>();
  /** Emits the path of the page that shows all products of the section. */
  readonly showMoreClick = output<string>();
  readonly searchClick = output<SearchEvent>();
  readonly alterarEnderecoClick = output();
  readonly tentarDeNovo = output();

  protected readonly headerTheme = { type: 'type_2', color: { main: '', contrast: '' } } as const;

  protected readonly semProdutos = computed(
    () => this.naoLidos() && this.todas().every(({ tipo, conteudo }) => tipo !== 'produtos' || conteudo?.length === 0),
  );
  private readonly secoes = computed(() =>
    this.semProdutos() ? this.todas().filter(temConteudo) : comLugar(this.todas(), !this.demorou()),
  );
  private readonly todas = computed((): Secao[] => [
    {
      tipo: 'banners',
      chave: 'banners',
      conteudo: this.firstCarousel()?.slides ?? null,
      banners: this.firstCarousel(),
    },
    ...(this.layoutUtils.isDesktop()
      ? []
      : [{ tipo: 'departamentos' as const, chave: 'departamentos', conteudo: this.categoriaItens() }]),
    produtos('Ofertas exclusivas', this.ofertasExclusivas(), this.pathOfertasExclusivas()),
    ...vitrines('perfil', this.vitrinesDedicadasPerfil()),
    produtos('Destaques', this.ofertas(), 'destaques'),
    ...vitrines('todos', this.vitrinesDedicadas()),
    {
      tipo: 'banners',
      chave: 'banners-em-baixo',
      conteudo: this.secondCarousel()?.slides ?? null,
      banners: this.secondCarousel(),
    },
    produtos('Favoritos', this.favoritos(), 'favoritos'),
    produtos('Mais Vendidos', this.maisVendidos(), 'mais-vendidos'),
  ]);
  private readonly pathOfertasExclusivas = computed(() => {
    const tag = this.ofertasExclusivas()?.[0]?.oferta?.tag;
    return tag ? `oferta/${encodeURIComponent(tag)}` : null;
  });

  private readonly demorou = signal(false);
  private readonly prontas = computed(() => (this.demorou() ? this.secoes().length : prontas(this.secoes())));
  /** How many sections may be drawn: at first those that fit into the window, then one more after each frame. */
  private readonly permitidas = moreEachFrame(this.prontas, PRIMEIRAS, 1);
  protected readonly vista = computed(() =>
    naVista(this.secoes(), Math.min(this.prontas(), this.permitidas()), PRIMEIRAS + 1),
  );
  private readonly isRetida = computed(() => {
    const falta = this.todas().findIndex(({ conteudo }) => !conteudo);
    return (
      falta >= 0 &&
      this.todas()
        .slice(falta)
        .some(({ conteudo }) => conteudo?.length)
    );
  });

  constructor() {
    super();
    effect((onCleanup) => {
      this.demorou.set(false);
      if (!this.isRetida()) return;
      const timer = setTimeout(() => this.demorou.set(true), PACIENCIA);
      onCleanup(() => clearTimeout(timer));
    });
  }
}

const produtos = (title: string, conteudo: Produto[] | null, path: string | null): Secao => ({
  tipo: 'produtos',
  chave: title,
  conteudo,
  title,
  path,
});

/** While the showcases are loading, returns one section without content, as a placeholder. */
const vitrines = (chave: string, lista: Vitrine[] | null): Secao[] =>
  lista?.map(({ id, title, produtos: conteudo }) => ({
    ...produtos(title, conteudo, `vitrines/${id}`),
    chave: `vitrine-${id}`,
  })) ?? [{ ...produtos('', null, null), chave }];
