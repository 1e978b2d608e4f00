/*
 * Lists the products of a purchase with picture, prices, description and quantity. The input goes
 * through one computed signal that prepares the texts of each row, so the template only prints
 * them, apart from the quantity, which goes through a pipe together with the unit.
 */
import { Component, computed, input } from '@angular/core';
import { type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { UnidadeDiferentePipe } from '@app/core/shared/pipes/unidade-diferente.pipe';
import { ImageModule } from '@app/ui-kit/image/image.module';

/**
 * Just the fields that a row needs, so that callers can pass any object that has them. None of
 * them identifies a product, and the template tracks rows by index.
 */
export type ProdutoCobranca = Pick<ProdutoCompra, 'preco_venda'> &
  Pick<
    ItemCarrinho,
    'descricao' | 'imagem' | 'preco_base' | 'quantidade_unidade_diferente' | 'quantidade_vendida' | 'unidade_sigla'
  >;

@Component({
  selector: 'qor-card-resumo-produtos-desktop',
  imports: [ImageModule, UnidadeDiferentePipe],
  template: `
    <ul>
      @for (linha of linhas(); track $index) {
        <li>
          <qor-image [imageUrl]="linha.imagem" [alt]="linha.descricao" />
          <div>
            <p>
              <strong>{{ linha.preco }}</strong>&ngsp;<small>{{ linha.precoBase }} | {{ linha.unidade }}</small>
            </p>
            <p>{{ linha.descricao }}</p>
            <p>
              {{ linha.quantidade_vendida }} {{ linha.vezes }}
              {{ linha.quantidade_unidade_diferente | unidadeDiferente: linha.unidade }}
            </p>
          </div>
        </li>
      }
    </ul>
  `,
  styles: `
    :host {
      display: block;
    }

    li {
      display: grid;
      align-items: center;
      padding-bottom: 0.75rem;
      font-size: 0.875rem;
      gap: 0.75rem;
      grid-template-columns: 4rem minmax(0, 1fr);
      overflow-wrap: anywhere;

      & + & {
        padding-top: 0.75rem;
        border-top: 1px solid var(--qor-color-fourth-default-main);
      }
    }

    qor-image {
      height: 4rem;
    }

    small {
      color: var(--qor-color-secondary-default-main);
    }
  `,
})
export class CardResumoProdutosDesktopComponent {
  readonly produtos = input<readonly ProdutoCobranca[]>([]);

  /**
   * Runs again only when the input changes. Each row keeps the product's own fields and adds the
   * formatted ones.
   */
  protected readonly linhas = computed(() =>
    this.produtos().map((produto) => {
      // In lower case for display, for the pipe, and for the comparison with "un" below: "KG"
      // gives "2 x ...", "UN" gives no "x".
      const unidade = produto.unidade_sigla.toLowerCase();
      return {
        ...produto,
        unidade,
        preco: dinheiro(produto.preco_venda),
        precoBase: dinheiro(produto.preco_base ?? produto.preco_venda),
        vezes: unidade === 'un' ? '' : 'x',
      };
    }),
  );
}
