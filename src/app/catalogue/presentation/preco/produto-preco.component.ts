import { booleanAttribute, Component, computed, input } from '@angular/core';
import { ProdutoPrecoOfertaTagComponent } from '@app/catalogue/presentation/preco/produto-preco-oferta-tag.component';
import { ProdutoPrecoUnidadeComponent } from '@app/catalogue/presentation/preco/produto-preco-unidade.component';
import { ProdutoPrecoValorComponent } from '@app/catalogue/presentation/preco/produto-preco-valor.component';
import { ProdutoPrecoPipe } from '@app/catalogue/presentation/preco/produto-preco.pipe';
import { type Produto } from '@app/core/models/produto';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';
import { IsOfertaComDescontoSimplesPipe } from '@app/core/shared/pipes/is-oferta-com-desconto-simples.pipe';
import { MostraPrecoUnidadeProdutoPipe } from '@app/core/shared/pipes/mostra-preco-unidade-produto.pipe';
import { UnidadePrecoPipe } from '@app/core/shared/pipes/unidade-preco.pipe';
import { UnidadeSiglaPipe } from '@app/core/shared/pipes/unidade-sigla.pipe';
import { TamanhoProdutoPreco } from '@app/ui-kit/preco/tamanho-produto-preco';

/** What a product costs: the old price, the price now, the price per unit, and the prices for larger quantities. */
@Component({
  selector: 'qor-produto-preco',
  imports: [
    MostraPrecoUnidadeProdutoPipe,
    ProdutoPrecoOfertaTagComponent,
    ProdutoPrecoPipe,
    ProdutoPrecoUnidadeComponent,
    ProdutoPrecoValorComponent,
    UnidadePrecoPipe,
    UnidadeSiglaPipe,
  ],
  templateUrl: './produto-preco.component.html',
  styleUrl: './produto-preco.component.scss',
  host: { '[style.--margem.rem]': 'tamanhoMargens() / 4', '[class.desktop]': 'isDesktop()' },
})
export class ProdutoPrecoComponent {
  readonly produto = input.required<Produto>();
  readonly tamanho = input<TamanhoProdutoPreco>(TamanhoProdutoPreco.GRANDE);
  /** The margins, in units of 0.25 rem. */
  readonly tamanhoMargens = input(3);
  readonly faixasParaMostrar = input(3);
  readonly isDesktop = input(false, { transform: booleanAttribute });

  protected readonly isCard = computed(() => this.tamanho() !== TamanhoProdutoPreco.GRANDE);
  protected readonly oferta = computed(() => this.produto().oferta ?? null);
  protected readonly descontoSimples = computed(() => new IsOfertaComDescontoSimplesPipe().transform(this.oferta()));
  protected readonly semOfertaOuOfertaDescontoSimples = computed(
    () => !this.produto().em_oferta || this.descontoSimples(),
  );
  /**
   * The price above the main price, for comparison: usually the old price. Null for a simple discount, because the
   * offer's tag then shows the old price.
   */
  protected readonly precoDeAntes = computed(() => {
    const oferta = this.oferta();
    if (!oferta || this.descontoSimples()) return null;
    return oferta.classe_oferta === 'oferta-atacarejo' ? oferta.preco_oferta : oferta.preco_antigo;
  });
  private readonly faixasPrecos = computed(() => this.oferta()?.faixas_precos ?? []);
  /** Whether to show several prices for different quantities, each on a line of its own, instead of one price. */
  protected readonly isInlineTag = computed(
    () => this.oferta()?.tipo_oferta_id === TipoOferta.OFERTA_ATACAREJO && this.faixasPrecos().length > 1,
  );
  protected readonly faixas = computed(() => this.faixasPrecos().slice(0, this.faixasParaMostrar()));
}
