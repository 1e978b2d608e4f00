/*
 * Leads the customer through the unavailable products one at a time and collects a replacement for
 * each. It keeps only the position, the visible view and the focus of the search. Products, search
 * results and the chosen replacement come in as inputs, and each action goes out as an output. A
 * step sets the index and emits `productChange`, upon which the parent has to supply the matching
 * `produtoIndisponivelSelecionado`.
 */
import { booleanAttribute, Component, computed, input, linkedSignal, output, signal } from '@angular/core';
import { type ProdutoAlterado } from '@app/catalogue/presentation/card-produto/produto-alterado';
import { CardProdutoSubstituirSkeletonComponent } from '@app/checkout/pages/substituir-produto/card-produto-substituir-skeleton.component';
import { CardProdutoSubstituirComponent } from '@app/checkout/pages/substituir-produto/card-produto-substituir.component';
import { type Produto } from '@app/core/models/produto';
import { type ProdutoIndisponivel, type ProdutoSubstituto } from '@app/core/models/substituicao';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { SearchModule } from '@app/shell/search/search.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

export interface SubstitutoAlterado {
  spinEvent: ProdutoAlterado;
  produto: Produto;
}

@Component({
  selector: 'qor-substituir-produto',
  imports: [
    ButtonsModule,
    CardProdutoSubstituirComponent,
    CardProdutoSubstituirSkeletonComponent,
    EmptyModule,
    SalvandoDirective,
    ScreenTitleModule,
    SearchModule,
  ],
  templateUrl: './substituir-produto.component.html',
  styleUrl: './substituir-produto.component.scss',
  host: { class: 'qor-page-frame' },
})
export class SubstituirProdutoComponent {
  readonly produtosIndisponiveis = input<ProdutoIndisponivel[]>([]);
  readonly produtoIndisponivelSelecionado = input<ProdutoIndisponivel | null>();
  readonly produtoSubstituto = input<ProdutoSubstituto | null>();
  readonly termoPesquisado = input('');
  readonly produtosSimilares = input<(Produto & { quantidade?: number })[]>([]);
  readonly isLoading = input(false, { transform: booleanAttribute });
  /** True while the replacements are being added to the cart. */
  readonly enviando = input(false, { transform: booleanAttribute });

  /** Emits the next unavailable product when the page moves on to it. */
  readonly productChange = output<{ produto_id: number }>();
  readonly replaceProducts = output();
  readonly goBack = output();
  readonly search = output<string>(); // eslint-disable-line @angular-eslint/no-output-native -- a text field fires no "search" of its own
  readonly searchClear = output();
  readonly substitutoChange = output<SubstitutoAlterado>();

  protected readonly indexProdutoSelecionado = signal(0);
  /**
   * Several products start with the list, a single one goes straight to its replacements. The view
   * can be set by hand, but it falls back to this rule when the number of products changes.
   */
  protected readonly templateName = linkedSignal<'indisponiveis' | 'substituir'>(() =>
    this.total() > 1 ? 'indisponiveis' : 'substituir',
  );
  protected readonly isSearchFocused = signal(false);
  protected readonly total = computed(() => this.produtosIndisponiveis().length);
  /**
   * `||` also turns a quantity of 0 into 1, so at least one unit is to be replaced.
   */
  protected readonly quantidadeASubstituir = computed(() => this.produtoIndisponivelSelecionado()?.quantidade || 1);

  /**
   * The time, in ms, at which the page moved to another product. A quick second press is ignored, because it would skip
   * that product.
   */
  private produtoMudouEm = 0;

  /**
   * With three products the index goes from 0 to 1 to 2. The next press gives 3, which is no
   * longer below the total, so the replacements are sent. An ignored press returns before
   * `searchClear` and thus leaves the search as it is.
   */
  protected proximo(): void {
    if (Date.now() - this.produtoMudouEm < TIME_TO_SEE) return;
    this.searchClear.emit();
    const index = this.indexProdutoSelecionado() + 1;
    if (index < this.total()) this.selecionar(index);
    else this.replaceProducts.emit();
  }

  /**
   * From the first product the index would become -1. The list is shown instead, and the index
   * stays at 0.
   */
  protected anterior(): void {
    this.searchClear.emit();
    const index = this.indexProdutoSelecionado() - 1;
    if (index < 0) this.templateName.set('indisponiveis');
    else this.selecionar(index);
  }

  /**
   * Both directions pass through here, so a step back also starts the time in which `proximo`
   * ignores a press.
   */
  private selecionar(index: number): void {
    this.produtoMudouEm = Date.now();
    this.indexProdutoSelecionado.set(index);
    const produto = this.produtosIndisponiveis()[index];
    if (produto) this.productChange.emit({ produto_id: produto.produto_id });
  }
}
