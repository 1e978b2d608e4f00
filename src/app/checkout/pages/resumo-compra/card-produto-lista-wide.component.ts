import { booleanAttribute, Component, computed, input } from '@angular/core';
import { CardProdutoListaComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-lista.component';
import { CardProdutoObservacaoComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-observacao.component';
import { TagComponent } from '@app/catalogue/presentation/tag/tag.component';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { QuantidadeUnidadeDiferenteProdutoPipe } from '@app/core/shared/pipes/quantidade-unidade-diferente-produto.pipe';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { SpinModule } from '@app/ui-kit/spin/spin.module';

/** A line of the cart in the columns of the wide listing. */
@Component({
  selector: 'qor-card-produto-lista-wide',
  imports: [
    CardProdutoObservacaoComponent,
    ImageModule,
    QuantidadeUnidadeDiferenteProdutoPipe,
    SpinModule,
    TagComponent,
  ],
  templateUrl: './card-produto-lista-wide.component.html',
  styleUrl: './card-produto-lista-wide.component.scss',
})
export class CardProdutoListaWideComponent extends CardProdutoListaComponent {
  /** The last line of its group has no divider. */
  readonly last = input(false, { transform: booleanAttribute });

  protected readonly dinheiro = dinheiro;
  /** The price without the offer. Empty if the offer doesn't lower the price yet: it may need a larger quantity. */
  protected readonly precoAnterior = computed(() =>
    this.produtoPrecoSemOferta() === this.produtoPreco() ? '' : this.produtoPrecoSemOferta(),
  );
}
