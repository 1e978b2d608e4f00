/*
 * Shows a formatted amount, then a slash and the quantity it pays for. `tamanho` acts twice: as a
 * class on the host it sets the font sizes through two CSS variables, and it also selects the
 * class of the unit's text.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { UnidadeDiferentePipe } from '@app/core/shared/pipes/unidade-diferente.pipe';
import { PrecoValorTamanho } from '@app/ui-kit/preco/preco-valor-tamanho';
import { TamanhoProdutoPreco } from '@app/ui-kit/preco/tamanho-produto-preco';

/** An amount and what it buys: "R$ 4,45 /500g". */
@Component({
  selector: 'qor-produto-preco-valor',
  imports: [UnidadeDiferentePipe],
  template: `
    <span [class.negrito]="isNegrito()">{{ valor() }}</span>
    <span [class]="tamanhoUnidade() + ' ' + marginClassUnidade()">
      /{{ quantidadeUnidade() | unidadeDiferente: siglaUnidade() }}</span
    >
  `,
  styles: `
    :host {
      --normal: 0.75rem;
      --negrito: 1.25rem;

      font-size: var(--normal);
      white-space: nowrap;
    }

    :host(.pequeno) {
      --negrito: 1rem;
    }

    :host(.grande) {
      --normal: 1.125rem;
      --negrito: 1.875rem;
    }

    .negrito {
      font-size: var(--negrito);
      font-weight: 700;
      letter-spacing: -0.01em;

      + span {
        color: var(--qor-color-secondary-default-main);
      }
    }
  `,
  host: { '[class]': 'tamanho()' },
})
export class ProdutoPrecoValorComponent {
  readonly preco = input.required<number>();
  readonly siglaUnidade = input('UN');
  /**
   * The pipe words it together with the unit: in the spec, half a KG reads "500g" and a single UN
   * reads "un".
   */
  readonly quantidadeUnidade = input(1);
  /**
   * The value itself becomes the host's class. `pequeno` and `grande` override the CSS variables;
   * another value keeps the defaults, so the enum and the styles must agree.
   */
  readonly tamanho = input<TamanhoProdutoPreco>(TamanhoProdutoPreco.MEDIO);
  /**
   * When false, the amount takes the host's normal size, and the unit loses its secondary colour,
   * which the styles give only to a span after a bold one.
   */
  readonly isNegrito = input(true, { transform: booleanAttribute });
  readonly marginClassUnidade = input('');

  protected readonly valor = computed(() => dinheiro(this.preco()));
  protected readonly tamanhoUnidade = computed(() =>
    this.tamanho() === TamanhoProdutoPreco.GRANDE ? PrecoValorTamanho.BASE : PrecoValorTamanho.SM,
  );
}
