/*
 * Lets the customer search for products and change their quantities on a shopping list, or pick
 * them from carousels of suggestions. The searched text is the only state kept here: with a text
 * the page shows the results, without one the carousels. Everything else arrives through inputs,
 * some of them inherited from `ListaProdutosBaseDirective`, and what the customer does leaves
 * through outputs. If the list itself couldn't be loaded, a message with a retry takes the place
 * of both results and carousels, since the cards need the quantities on the list.
 */
import { booleanAttribute, Component, computed, input, output, signal } from '@angular/core';
import { CarouselProductModule } from '@app/catalogue/presentation/carousel/carousel-product.module';
import { GradeProdutosComponent } from '@app/catalogue/presentation/listagem/grade-produtos.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';
import { SearchModule } from '@app/shell/search/search.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-minha-lista-itens-add',
  imports: [
    CarouselProductModule,
    EmptyModule,
    GradeProdutosComponent,
    NaoLidoComponent,
    ScreenTitleModule,
    SearchModule,
  ],
  template: `
    <qor-screen-title #bar title="Adicionar Produtos à Lista" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <div class="conteudo">
      <qor-wide-title [bar]="bar" />
      <qor-search
        placeholder="Procure por um produto"
        [focusOnInit]="true"
        (search)="handleSearch($event.value)"
        (clearEmitter)="handleClear()"
      />
      @if (naoLidos()) {
        <qor-nao-lido text="Não foi possível carregar os produtos da lista." (tentarDeNovo)="tentarDeNovo.emit()" />
      } @else if (termoPesquisado()) {
        <qor-grade-produtos
          [products]="produtosNaLista() ? products() : []"
          [aviseMeEnviados]="aviseMeEnviados()"
          [produtosNoCarrinho]="produtosNaLista()"
          [loaded]="pronto()"
          (produtoChanged)="produtoChanged.emit($event)"
          (aviseMeClick)="aviseMeClick.emit($event)"
          (addListClick)="addListClick.emit($event)"
        />
        @if (buscaNaoLida()) {
          <qor-nao-lido (tentarDeNovo)="buscarDeNovo.emit()" />
        } @else if (pronto() && !products().length) {
          <qor-empty image="shelf.svg" text="Nenhum produto encontrado" />
        }
      } @else {
        @for (faixa of faixas(); track faixa.title) {
          <qor-carousel-product
            [title]="faixa.title"
            [produtos]="faixa.produtos"
            [qtdLimit]="faixa.produtos?.length ?? 0"
            [isLoading]="!faixa.produtos || !produtosNaLista()"
            [aviseMeEnviados]="aviseMeEnviados()"
            [produtosNoCarrinho]="produtosNaLista()"
            (produtoChanged)="produtoChanged.emit($event)"
            (aviseMeClick)="aviseMeClick.emit($event)"
            (addListClick)="addListClick.emit($event)"
          />
        }
      }
    </div>
  `,
  styles: `
    .conteudo {
      max-width: 81.25rem;
      margin: 0 auto;
      padding-bottom: 1rem;
    }

    qor-wide-title {
      padding: 1rem 0.938rem 0;
    }

    qor-search {
      display: block;
      max-width: 40rem;
      padding: 1rem 0.938rem 0.5rem;
    }

    qor-carousel-product {
      margin-top: 1rem;
    }

    qor-empty {
      margin-top: 15vh;
    }
  `,
})
export class MinhaListaItensAddComponent extends ListaProdutosBaseDirective {
  /**
   * `favoritos` and `maisVendidos` are null while the products load. Placeholders then take up the same height as the
   * products, so that nothing on the page moves.
   */
  readonly favoritos = input<Produto[] | null>([]);
  /**
   * An empty array removes the carousel from the page, while null keeps it with placeholders; see
   * `faixas`.
   */
  readonly maisVendidos = input<Produto[] | null>([]);
  /** The quantities on the shopping list, by `produto_id`. Null until the whole list has loaded. */
  readonly produtosNaLista = input<Record<number, MercadoriaCarrinho> | null>(null);
  /**
   * True if the last search failed. The template tests it before the "Nenhum produto encontrado"
   * case, so that a failure isn't shown as a search without results.
   */
  readonly buscaNaoLida = input(false, { transform: booleanAttribute });

  // eslint-disable-next-line @angular-eslint/no-output-native -- no element of this component fires a "search" event
  readonly search = output<string>();
  readonly searchClear = output();
  /**
   * Asks for the search to be repeated. The inherited `tentarDeNovo` is for the list instead.
   */
  readonly buscarDeNovo = output();

  protected readonly termoPesquisado = signal('');
  /**
   * Whether the results can be shown. The test against null lets a loaded list without products
   * (`{}`) count as known. Products already present keep this true during the next search, so the
   * grid doesn't fall back to its loading state: with 8 products and `loaded` false it is true,
   * with 0 products it is false.
   */
  protected readonly pronto = computed(
    () => this.produtosNaLista() !== null && (this.loaded() || this.products().length > 0),
  );
  /**
   * Drops a carousel only when its products have loaded and there are none. For null,
   * `produtos?.length` is undefined, which differs from 0, so the carousel stays. With `favoritos`
   * as [] and `maisVendidos` as null, only "Mais Vendidos" is left, with placeholders. The
   * template tracks by `title`, so the titles must differ.
   */
  protected readonly faixas = computed(() =>
    [
      { title: 'Favoritos', produtos: this.favoritos() },
      { title: 'Mais Vendidos', produtos: this.maisVendidos() },
    ].filter(({ produtos }) => produtos?.length !== 0),
  );

  /**
   * An empty text is emitted too: the template goes back to the carousels, and the parent has to
   * drop the old results.
   */
  protected handleSearch(termo: string): void {
    this.termoPesquisado.set(termo);
    this.search.emit(termo);
  }

  protected handleClear(): void {
    this.termoPesquisado.set('');
    this.searchClear.emit();
  }
}
