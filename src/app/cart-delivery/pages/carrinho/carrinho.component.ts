/*
 * Presents the shopping cart from its inputs and hands the customer's actions to the parent
 * through outputs, without changing the cart or navigating itself. The container fills the inputs
 * from its facades and stores, and answers the outputs by updating the cart or opening another
 * page. Computed signals derive the minimum-purchase notice and the carousels, so both follow the
 * inputs without manual refresh. Emptying the cart is the one action that asks for confirmation
 * here before the parent hears of it.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { filter } from 'rxjs';
import { ResumeComponent } from '@app/cart-delivery/pages/carrinho/resume.component';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CarouselProductComponent } from '@app/catalogue/presentation/carousel/carousel-product.component';
import { aosPoucos } from '@app/cart-delivery/pages/carrinho/aos-poucos';
import { ListaProdutosSelecionadosComponent } from '@app/catalogue/presentation/item-carrinho/lista-produtos-selecionados.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { ImagesPath } from '@app/core/environment/tokens';
import { type Carrinho } from '@app/core/models/carrinho';
import { type DepartamentoItens, type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageModule } from '@app/core/overlays/message.module';
import { avisoCompraMinima } from '@app/core/shared/compra-minima';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-carrinho',
  imports: [
    ButtonsModule,
    CarouselProductComponent,
    EmptyModule,
    NaoLidoComponent,
    ListaProdutosSelecionadosComponent,
    MessageModule,
    ResumeComponent,
    ScreenTitleModule,
  ],
  templateUrl: './carrinho.component.html',
  styleUrl: './carrinho.component.scss',
  host: { class: 'qor-page-frame' },
})
export class CarrinhoComponent {
  private readonly dialogService = inject(DialogService);
  private readonly layoutUtils = inject(LayoutUtilsService);

  readonly produtosCarrinho = input<DepartamentoItens[]>([]);
  readonly produtosFavoritos = input<Produto[]>([]);
  readonly produtosMaisVendidos = input<Produto[]>([]);
  /** True if the cart has been read and is empty. */
  readonly carrinhoVazio = input(false, { transform: booleanAttribute });
  /** False until the cart has been read, so that the page doesn't call the cart empty too early. */
  readonly lido = input(false, { transform: booleanAttribute });
  readonly naoLido = input(false, { transform: booleanAttribute });
  /**
   * Undefined until the container's signal has received a cart, so readers must handle a missing
   * value.
   */
  readonly carrinho = input<Carrinho | null>();
  readonly produtosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();
  readonly combosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();
  readonly aviseMeEnviados = input<Record<number, boolean> | null>();

  /**
   * The container responds by requesting the whole cart again.
   */
  readonly tentarDeNovo = output();
  readonly produtoChanged = output<ProdutoAlterado>();
  readonly deleteItemClick = output<number>();
  readonly deleteCarrinhoClick = output();
  /** Emits after a press on the button below the cart: true if the cart reaches the store's minimum purchase. */
  readonly resumeClick = output<boolean>();
  /**
   * The container puts a slash before the value and navigates there, so 'favoritos' opens
   * '/favoritos'. A new value therefore needs a matching route.
   */
  readonly showMoreClick = output<'favoritos' | 'mais-vendidos'>();
  readonly addListClick = output<Produto>();
  readonly aviseMeClick = output<number>();

  protected readonly image = `${inject(ImagesPath)}shopping-cart.svg`;
  protected readonly convite = 'Navegue pelo nosso site, faça buscas e adicione produtos ao carrinho!';

  /**
   * Takes the signal itself, not its current value. This initializer runs during construction, so
   * `produtosCarrinho` must stay declared above it.
   */
  protected readonly grupos = aosPoucos(this.produtosCarrinho);
  protected readonly isDesktop = computed(() => this.layoutUtils.isDesktop());
  /**
   * An empty string means there is nothing to report, which covers both a cart that meets the
   * minimum and one that hasn't arrived yet.
   */
  protected readonly falta = computed(() => {
    const carrinho = this.carrinho();
    return carrinho ? avisoCompraMinima(carrinho) : '';
  });
  /**
   * Offers products only when the cart is empty, and drops lists without products. With 0
   * favourites and 3 best sellers, just 'Mais Vendidos' remains. `as const` keeps each path within
   * the type that `showMoreClick` accepts.
   */
  protected readonly carrosseis = computed(() =>
    this.carrinhoVazio()
      ? [
          { titulo: 'Favoritos', path: 'favoritos' as const, produtos: this.produtosFavoritos() },
          { titulo: 'Mais Vendidos', path: 'mais-vendidos' as const, produtos: this.produtosMaisVendidos() },
        ].filter(({ produtos }) => produtos.length)
      : [],
  );

  /**
   * Emits only after a truthy answer, because `filter(Boolean)` stops the others. The removal
   * itself is left to the container, which needs the cart's id for it.
   */
  protected esvaziar(): void {
    this.dialogService
      .perguntar({
        title: 'Desejar remover todos os itens?',
        buttonCancelText: 'Cancelar',
        buttonConfirmText: 'Sim',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.deleteCarrinhoClick.emit());
  }
}
