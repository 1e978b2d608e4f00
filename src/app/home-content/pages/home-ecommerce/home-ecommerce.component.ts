import { Component, computed, effect, inject, input, output, signal } from '@angular/core';
import { CarouselProductComponent } from '@app/catalogue/presentation/carousel/carousel-product.component';
import { ProdutosBaseDirective } from '@app/catalogue/presentation/listagem/produtos-base.directive';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { moreEachFrame } from '@app/core/shared/more-each-frame';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { CarouselCategoryComponent } from '@app/home-content/pages/home-ecommerce/carousel-category/carousel-category.component';
import { LocationComponent } from '@app/home-content/pages/home-ecommerce/location/location.component';
import { comLugar, naVista, prontas, type Secao, temConteudo } from '@app/home-content/pages/home-ecommerce/secoes';
import { HeaderModule } from '@app/shell/header/header.module';
import { type SearchEvent } from '@app/shell/search/search.event';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';

/** How many sections fill the window when the page opens. */
const PRIMEIRAS = 3;
/** In ms. A loaded section stays hidden this long if a section above it is still loading. */
const PACIENCIA = 1500;

/** The shop's home (`/loja`). A section without content isn't shown. */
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
  /** Null while it is loading. */
  readonly endereco = input<string | null>(null);
  readonly lojaSemEntrega = input('');
  readonly logo = input('');
  readonly fallbackImageUrl = input('');
  readonly secoes = input<Secao[]>([]);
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
    () => this.naoLidos() && this.secoes().every(({ tipo, conteudo }) => tipo !== 'produtos' || conteudo?.length === 0),
  );
  private readonly visiveis = computed(() =>
    this.semProdutos() ? this.secoes().filter(temConteudo) : comLugar(this.secoes(), !this.demorou()),
  );

  private readonly demorou = signal(false);
  private readonly prontas = computed(() => (this.demorou() ? this.visiveis().length : prontas(this.visiveis())));
  /** How many sections may be drawn: at first those that fit into the window, then one more after each frame. */
  private readonly permitidas = moreEachFrame(this.prontas, PRIMEIRAS, 1);
  protected readonly vista = computed(() =>
    naVista(this.visiveis(), Math.min(this.prontas(), this.permitidas()), PRIMEIRAS + 1),
  );
  private readonly isRetida = computed(() => {
    const falta = this.secoes().findIndex(({ conteudo }) => !conteudo);
    return (
      falta >= 0 &&
      this.secoes()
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
