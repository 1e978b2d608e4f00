import { booleanAttribute, computed, Directive, inject, input, output } from '@angular/core';
import { Router } from '@angular/router';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { type Combo } from '@app/core/models/combo';
import { type AtualizacaoItemCarrinho, type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';
import { ProdutoUtilsService } from '@app/core/shared/produto-utils.service';
import { produtoUrl } from '@app/core/shared/slugify-utils';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { type SpinChange } from '@app/ui-kit/spin/spin.component';

@Directive()
export abstract class CardProdutoBaseDirective {
  private readonly router = inject(Router);
  private readonly produtoUtils = inject(ProdutoUtilsService);

  readonly produto = input<Produto>();
  /** Set instead of `produto` if the card shows a combo. */
  readonly combo = input<Combo>();
  readonly produtosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();
  readonly defaultImageUrl = input<string | null>();
  readonly disableClick = input(false, { transform: booleanAttribute });
  /** True if the customer has pressed "Avise-me" for this unavailable product. */
  readonly showUnavailableMessage = input(false, { transform: booleanAttribute });

  readonly produtoChanged = output<ProdutoAlterado>();
  readonly addListClick = output<Produto>();
  /** Emits the `produto_id`. */
  readonly aviseMeClick = output<number>();

  protected readonly imageSizesEnum = ImageSizes;

  protected readonly url = computed(() => {
    const produto = this.produto();
    return produto && !this.disableClick() ? produtoUrl(produto) : null;
  });

  /**
   * The id of the product's line in the cart. If the cart has no such line, the id of the product, or of the combo's
   * offer.
   */
  get id(): number {
    const { item_id, produto_id, oferta_id } = this.getProduto() ?? {};
    return (
      item_id || (produto_id && (this.produtosNoCarrinho()?.[produto_id]?.item_id || produto_id)) || oferta_id || 0
    );
  }

  get observacao(): AtualizacaoItemCarrinho['observacao'] {
    const produto = this.produto();
    return produto ? this.produtoUtils.getObservacao(produto, this.produtosNoCarrinho()) : '';
  }

  getProduto(): Partial<Produto & Combo> | undefined {
    return this.combo() ?? this.produto();
  }

  protected handleSpinAlterado({ event, quantity, difference, answered }: SpinChange): void {
    this.produtoChanged.emit({
      event,
      quantity: Math.max(quantity, 0),
      difference,
      produto: {
        ...this.getProduto(),
        produto_id: this.produto()?.produto_id,
        item_id: this.id,
        observacao: this.observacao,
      },
      answered,
    });
  }

  /** Opens the pressed link without loading the app again. */
  protected open(event: Event): void {
    event.preventDefault();
    const url = (event.currentTarget as Element).getAttribute('href');
    if (url) void this.router.navigateByUrl(url);
  }
}
