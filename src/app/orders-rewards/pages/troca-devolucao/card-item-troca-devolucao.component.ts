/*
 * Shows one purchased product that can be chosen for exchange or return, with its prices and the
 * bought and selected quantities. The parent owns the selection: quantity, check mark and reason
 * come in as inputs, and presses and check changes go out as events. Quantities are counted in
 * units and become text in `emUnidades`, which uses the weight from `unidadeDoProduto`.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { type ProdutoTrocaDevolucao } from '@app/core/models/compra';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { UnidadeDiferentePipe } from '@app/core/shared/pipes/unidade-diferente.pipe';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { ImageModule } from '@app/ui-kit/image/image.module';

export interface MudancaDeItem {
  produto: ProdutoTrocaDevolucao;
  check: boolean;
}

/**
 * Created directly, not injected, because the class calls `transform` itself. All cards share this
 * instance.
 */
const unidadeDiferente = new UnidadeDiferentePipe();

/** Returns the weight of one unit in kg, or 1 if the product is sold by the piece. */
export const unidadeDoProduto = ({ quantidade_unidade_diferente }: ProdutoTrocaDevolucao): number =>
  quantidade_unidade_diferente || 1;

@Component({
  selector: 'qor-card-item-troca-devolucao',
  imports: [CheckboxModule, ImageModule],
  templateUrl: './card-item-troca-devolucao.component.html',
  styleUrl: './card-item-troca-devolucao.component.scss',
})
export class CardItemTrocaDevolucaoComponent {
  /**
   * May be undefined. The prices and the bought quantity then fall back to 0.
   */
  readonly produtoCompra = input<ProdutoTrocaDevolucao>();
  readonly quantidadeSelecionada = input(0);
  readonly showCheckbox = input(false, { transform: booleanAttribute });
  readonly checked = input(false, { transform: booleanAttribute });
  readonly motivo = input<string>();

  readonly cardClick = output<ProdutoTrocaDevolucao>();
  readonly checkboxValueChange = output<MudancaDeItem>();

  protected readonly tamanho = ImageSizes.sm;
  protected readonly precoTotal = computed(() => dinheiro(this.produtoCompra()?.preco_total ?? 0));
  protected readonly precoVenda = computed(() => dinheiro(this.produtoCompra()?.preco_venda ?? 0));
  protected readonly comprados = computed(() => this.emUnidades(this.produtoCompra()?.quantidade ?? 0));
  protected readonly selecionados = computed(() => this.emUnidades(this.quantidadeSelecionada()));

  private emUnidades(quantidade: number): string {
    const produto = this.produtoCompra();
    const unidade = produto ? unidadeDoProduto(produto) : 1;
    // The quantity counts units, so it is multiplied by the weight of one: 3 units of 0.5 kg pass
    // 1.5 to the pipe. A unit of 1 skips this and is counted in pieces, where 1 gives "1 unidade"
    // and 0 gives "0 unidades".
    if (unidade !== 1) return unidadeDiferente.transform(quantidade * unidade, 'kg', true);
    return quantidade === 1 ? '1 unidade' : `${quantidade} unidades`;
  }
}
