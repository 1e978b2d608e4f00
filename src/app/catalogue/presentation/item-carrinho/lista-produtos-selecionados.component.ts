/*
 * Shows one department's lines, combos first, and passes changes and removals on to the parent
 * through its outputs. The parent supplies the lines and owns them: everything shown is computed
 * from the inputs, so a changed quantity appears only when new lines come in. `comboDe` merges a
 * line with its combo, so that a combo's card gets one object.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CardProdutoComboComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-combo.component';
import { CardProdutoListaComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-lista.component';
import { type DepartamentoItens, type ItemCarrinho, type MercadoriaCarrinho } from '@app/core/models/item-carrinho';

const COMBOS = 'Combos';

/** The lines of a cart or a purchase that belong to one department. */
@Component({
  selector: 'qor-lista-produtos-selecionados',
  imports: [CardProdutoComboComponent, CardProdutoListaComponent],
  templateUrl: './lista-produtos-selecionados.component.html',
  styleUrl: './lista-produtos-selecionados.component.scss',
  host: { '[class.desktop]': 'isDesktop()' },
})
export class ListaProdutosSelecionadosComponent {
  readonly produtosAgrupados = input.required<DepartamentoItens>();
  readonly showIconDelete = input(true, { transform: booleanAttribute });
  readonly showPromotions = input(true, { transform: booleanAttribute });
  readonly showCombos = input(true, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });
  /** The cart's lines that contain a combo, by `oferta_id`. */
  readonly combosNoCarrinho = input<Record<number, MercadoriaCarrinho> | null>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly editable = input(true, { transform: booleanAttribute });

  readonly produtoChanged = output<ProdutoAlterado>();
  readonly deleteItemClick = output<number>();

  protected readonly canDelete = computed(() => this.showIconDelete() && this.editable());
  /**
   * When combos are left out, the department "Combos" loses its heading too, or the heading would
   * stand above nothing.
   */
  protected readonly titulo = computed(() => {
    const { departamento } = this.produtosAgrupados();
    return departamento === COMBOS && !this.showCombos() ? '' : departamento;
  });
  /**
   * Each line appears at most once, and both halves keep the order of `produtos`. With
   * `showCombos` off, lines with a combo are dropped and not shown as products.
   */
  protected readonly itens = computed(() => {
    const { produtos } = this.produtosAgrupados();
    const combos = this.showCombos() ? produtos.filter(({ combo }) => combo) : [];
    return [
      ...combos.map((item) => ({ item, combo: comboDe(item) })),
      ...produtos.filter(({ combo }) => !combo).map((item) => ({ item, combo: undefined })),
    ];
  });
}

/**
 * The line's fields come after the combo's, so they win: `quantidade` is how many combos were
 * bought. Returns undefined for a line without a combo.
 */
export const comboDe = ({ combo, item_id, tipo, quantidade }: ItemCarrinho) =>
  combo ? { ...combo, item_id, tipo, quantidade } : undefined;
