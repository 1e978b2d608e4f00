/*
 * The full product card, whose markup and styles sit in files of their own. Link, cart line and
 * events come from the base directive, which the mini tile shares. This class adds two layout
 * inputs, which reach the styles as classes on the host element, and the size also selects the
 * size of the price.
 */
import { Component, computed, input } from '@angular/core';
import { CardProdutoBaseDirective } from '@app/catalogue/presentation/card-produto/card-produto-base.directive';
import { ProdutoPrecoComponent } from '@app/catalogue/presentation/preco/produto-preco.component';
import { TagCollectionGroupComponent } from '@app/catalogue/presentation/tag/tag-collection-group.component';
import { TagComponent } from '@app/catalogue/presentation/tag/tag.component';
import { QuantidadeMaximaProdutoPipe } from '@app/core/shared/pipes/quantidade-maxima-produto.pipe';
import { QuantidadeProdutoPipe } from '@app/core/shared/pipes/quantidade-produto.pipe';
import { QuantidadeUnidadeDiferenteProdutoPipe } from '@app/core/shared/pipes/quantidade-unidade-diferente-produto.pipe';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { TamanhoProdutoPreco } from '@app/ui-kit/preco/tamanho-produto-preco';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { SpinModule } from '@app/ui-kit/spin/spin.module';

@Component({
  selector: 'qor-card-produto',
  imports: [
    ButtonsModule,
    ImageModule,
    ProdutoPrecoComponent,
    QuantidadeMaximaProdutoPipe,
    QuantidadeProdutoPipe,
    QuantidadeUnidadeDiferenteProdutoPipe,
    RippleModule,
    SpinModule,
    TagCollectionGroupComponent,
    TagComponent,
  ],
  templateUrl: './card-produto.component.html',
  styleUrl: './card-produto.component.scss',
  host: { '[class.horizontal]': 'isHorizontal()', '[class.medium]': 'size() === "medium"' },
})
export class CardProdutoComponent extends CardProdutoBaseDirective {
  /**
   * Both layout inputs have defaults that set no class on the host, so the stylesheet without
   * `horizontal` and `medium` describes the small card.
   */
  readonly isHorizontal = input(false);
  readonly size = input<'small' | 'medium'>('small');

  /**
   * Translates the card's size into the scale of the price component: 'medium' gives MEDIO, and
   * the default 'small' gives PEQUENO. A further size would also get PEQUENO until it has a branch
   * here.
   */
  protected readonly tamanhoPreco = computed(() =>
    this.size() === 'medium' ? TamanhoProdutoPreco.MEDIO : TamanhoProdutoPreco.PEQUENO,
  );
}
