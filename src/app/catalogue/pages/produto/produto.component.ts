/*
 * Displays one product with its media, tags, offer and reviews, and reports what the customer does
 * with it. The data comes in through inputs, and nearly everything shown is computed from
 * `produtoDetalhes`, so a new value renews the whole page. The cart, the notices already requested
 * and the output `produtoChanged` are inherited from `ProdutosBaseDirective`. Changes of quantity,
 * sharing and reviews leave as outputs for the container, whereas going back and opening a tag are
 * handled here.
 */
import { NgTemplateOutlet } from '@angular/common';
import { booleanAttribute, Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { Router } from '@angular/router';
import { CarouselProductComponent } from '@app/catalogue/presentation/carousel/carousel-product.component';
import { CardProdutoComboComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-combo.component';
import { ProdutosBaseDirective } from '@app/catalogue/presentation/listagem/produtos-base.directive';
import { ProdutoPrecoComponent } from '@app/catalogue/presentation/preco/produto-preco.component';
import { type AvaliacaoEnviada, AvaliacoesComponent } from '@app/catalogue/presentation/produto/avaliacoes.component';
import { CardVariacoesOfertaComponent } from '@app/catalogue/presentation/produto/card-variacoes-oferta.component';
import { CarouselMultimediaComponent } from '@app/catalogue/presentation/produto/carousel-multimedia.component';
import { CarouselTagsComponent } from '@app/catalogue/presentation/produto/carousel-tags.component';
import { ClassificacaoComponent } from '@app/catalogue/presentation/produto/classificacao.component';
import { TabelaNutricionalComponent } from '@app/catalogue/presentation/produto/tabela-nutricional.component';
import { type AvaliacoesProduto } from '@app/core/models/avaliacao';
import { type Combo } from '@app/core/models/combo';
import { type ProdutoDetalhes } from '@app/core/models/detalhes-produto';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { ProdutoUtilsService } from '@app/core/shared/produto-utils.service';
import { SharedModule } from '@app/core/shared/shared.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { type SpinChange } from '@app/ui-kit/spin/spin.component';
import { SpinModule } from '@app/ui-kit/spin/spin.module';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

/**
 * The number of tags visible before the customer asks for more.
 */
const ALGUMAS_TAGS = 5;

@Component({
  selector: 'qor-produto',
  imports: [
    AvaliacoesComponent,
    ButtonsModule,
    CardProdutoComboComponent,
    CardVariacoesOfertaComponent,
    CarouselMultimediaComponent,
    CarouselProductComponent,
    CarouselTagsComponent,
    ClassificacaoComponent,
    ImageModule,
    NgTemplateOutlet,
    ProdutoPrecoComponent,
    SharedModule,
    SpinModule,
    TabelaNutricionalComponent,
    TabsModule,
  ],
  templateUrl: './produto.component.html',
  styleUrl: './produto.component.scss',
  host: { '[class.desktop]': 'isDesktop()' },
})
export class ProdutoComponent extends ProdutosBaseDirective {
  private readonly goBackService = inject(GoBackService);
  private readonly router = inject(Router);
  private readonly produtoUtils = inject(ProdutoUtilsService);

  readonly produtoDetalhes = input<ProdutoDetalhes | null>();
  readonly avaliacao = input<AvaliacoesProduto | null>();
  readonly combo = input<Combo | null>();
  readonly produtosCompare = input<Produto[]>([]);
  readonly produtosLeveTambem = input<Produto[]>([]);
  /**
   * `booleanAttribute` lets the bare attribute count as true and the string "false" as false.
   */
  readonly usuarioLogado = input(false, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });
  readonly combosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();

  readonly compartilharProduto = output<Produto>();
  readonly avaliarProduto = output<AvaliacaoEnviada>();

  protected readonly imageSizes = ImageSizes;
  /**
   * Undefined while the details are missing. The computed values and methods below have to cope
   * with that.
   */
  protected readonly produto = computed(() => this.produtoDetalhes()?.produto);
  /**
   * The record is keyed by product id. Without a product the lookup falls back to key 0, and a
   * missing entry gives false.
   */
  protected readonly isPedido = computed(() => this.aviseMeEnviados()?.[this.produto()?.produto_id ?? 0] ?? false);
  /**
   * Images come first and videos after them. The defaults stand in for lists that are undefined,
   * and the empty object for details that haven't loaded.
   */
  protected readonly midias = computed(() => {
    const { imagens = [], videos = [] } = this.produtoDetalhes() ?? {};
    return [...imagens, ...videos];
  });
  /**
   * Wraps the single offer in a list of one, or gives an empty list if the product has no offer.
   */
  protected readonly ofertas = computed(() => {
    const oferta = this.produto()?.oferta;
    return oferta ? [oferta] : [];
  });
  /**
   * Starts with the first image and can be set to another. When new details arrive, the choice is
   * dropped and the first image of the new product takes its place, so no image of the previous
   * product remains.
   */
  protected readonly imagem = linkedSignal(() => this.produtoDetalhes()?.imagens[0]);

  /** True while only the first few tags are shown. The button below the tags then says "Ver mais", else "Ver menos". */
  protected readonly showMore = signal(true);
  protected readonly tags = computed(() => this.produtoDetalhes()?.tags ?? []);
  protected readonly visibleTags = computed(() => (this.showMore() ? this.tags().slice(0, ALGUMAS_TAGS) : this.tags()));
  /**
   * Doesn't depend on `showMore`, so it stays true while all tags are visible and the way back to
   * the short list isn't lost. With 5 tags it is false, as nothing is hidden; with 6 it is true
   * and one tag is hidden at first.
   */
  protected readonly hasMoreTags = computed(() => this.tags().length > ALGUMAS_TAGS);

  /**
   * Turns a change of the quantity into the inherited `produtoChanged` event, adding what the cart
   * already knows about the product.
   */
  protected handleSpinAlterado({ event, quantity, difference, answered }: SpinChange): void {
    // Keeps the click from also triggering handlers on the elements around the control.
    event.stopPropagation();
    const produto = this.produto();
    if (!produto) return;
    const noCarrinho = this.produtosNoCarrinho();
    // A product that is already in the cart keeps its `item_id`, so that the change applies to
    // that item. Otherwise the product's own id is used: product 9001 with cart item 55 is sent as
    // 55, and without a cart item as 9001. `answered` is passed on unchanged.
    this.produtoChanged.emit({
      event,
      quantity,
      difference,
      produto: {
        ...produto,
        item_id: noCarrinho?.[produto.produto_id]?.item_id || produto.produto_id,
        observacao: this.produtoUtils.getObservacao(produto, noCarrinho),
      },
      answered,
    });
  }

  protected voltar(): void {
    this.goBackService.goBack();
  }

  /**
   * The description is a path segment of its own, which the router encodes. It also travels in the
   * navigation state, where the target page can read it as plain text.
   */
  protected buscaProdutosTags({ id, descricao }: ProdutoDetalhes['tags'][number]): void {
    void this.router.navigate(['/tag', descricao, id], { state: { tag: descricao } });
  }
}
