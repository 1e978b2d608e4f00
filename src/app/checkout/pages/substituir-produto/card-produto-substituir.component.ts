import { booleanAttribute, Component, computed, input, linkedSignal } from '@angular/core';
import { CardProdutoBaseDirective } from '@app/catalogue/presentation/card-produto/card-produto-base.directive';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { QuantidadeUnidadeDiferenteProdutoPipe } from '@app/core/shared/pipes/quantidade-unidade-diferente-produto.pipe';
import { UnidadeDiferentePipe } from '@app/core/shared/pipes/unidade-diferente.pipe';
import { UnidadeSiglaPipe } from '@app/core/shared/pipes/unidade-sigla.pipe';
import { unidades } from '@app/core/shared/unidades';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { type SpinChange } from '@app/ui-kit/spin/spin.component';
import { SpinModule } from '@app/ui-kit/spin/spin.module';

const unidadeDiferente = new UnidadeDiferentePipe();

/** Shows an unavailable product, or a product that can replace it. */
@Component({
  selector: 'qor-card-produto-substituir',
  imports: [ImageModule, QuantidadeUnidadeDiferenteProdutoPipe, SpinModule, UnidadeDiferentePipe, UnidadeSiglaPipe],
  templateUrl: './card-produto-substituir.component.html',
  styleUrl: './card-produto-substituir.component.scss',
})
export class CardProdutoSubstituirComponent extends CardProdutoBaseDirective {
  /** If true, the card shows `quantidadeASubstituir` as a text. */
  readonly showUnidade = input(false, { transform: booleanAttribute });
  readonly showSpin = input(true, { transform: booleanAttribute });
  readonly disableSpin = input(false, { transform: booleanAttribute });
  readonly quantidadeASubstituir = input(1);
  /** The quantity of this product that the customer has chosen. */
  readonly spinQuantity = input(0);

  protected readonly quantidade = linkedSignal(this.spinQuantity);
  protected readonly total = computed(() =>
    dinheiro((this.produto()?.preco ?? 0) * (this.quantidade() || this.quantidadeASubstituir())),
  );
  protected readonly precoUnitario = computed(() => dinheiro(this.produto()?.preco ?? 0));
  protected readonly quantidadeTexto = computed(() => {
    const { unidade_sigla, quantidade_unidade_diferente } = this.produto() ?? {};
    const sigla = unidade_sigla?.toLowerCase() ?? 'un';
    const quantidade = this.quantidadeASubstituir();
    return sigla === 'un'
      ? unidades(quantidade)
      : unidadeDiferente.transform(quantidade * (quantidade_unidade_diferente ?? 0), sigla, true);
  });

  /**
   * The time, in ms, at which a press has replaced the card's buttons. A quick second press is ignored, because it was
   * meant for the old buttons.
   */
  private botoesTrocaramEm = 0;

  /**
   * Emits the new quantity at once, because the customer may press "Confirmar" next. The first press on "+" chooses as
   * many units as must be replaced, up to the product's maximum.
   */
  protected onSpinChange(change: SpinChange): void {
    if (Date.now() - this.botoesTrocaramEm >= TIME_TO_SEE) {
      const maximo = this.produto()?.quantidade_maxima ?? Infinity;
      const quantity = this.quantidade() ? change.quantity : Math.min(this.quantidadeASubstituir(), maximo);
      if (!this.quantidade() || !quantity) this.botoesTrocaramEm = Date.now();
      this.quantidade.set(quantity);
      this.handleSpinAlterado({ ...change, quantity });
    }
    change.answered();
  }
}
