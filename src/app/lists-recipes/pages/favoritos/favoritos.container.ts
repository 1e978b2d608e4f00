/*
 * Connects the page of favourite products to a store of its own and to the shared filters. Opening
 * the page asks for the products, and the first products that aren't empty cause the request for
 * the filters. A press on a department reads the products again, and `departamento` keeps the
 * choice so that the computed filters can mark it. What the customer does on a card goes to
 * `ListagemService`.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { filter, take } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { marcarSomente } from '@app/catalogue/listagem/opcoes';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { ImagesPath } from '@app/core/environment/tokens';
import { type FiltroOpcao } from '@app/core/models/filtro';
import { SO_TODOS } from '@app/lists-recipes/so-todos';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { ProdutosFavoritosStore } from '@app/state/catalogue-customer/produtos/produtos-favoritos.store';

/** The products that the customer buys again and again. */
@Component({
  selector: 'qor-favoritos-container',
  imports: [ListaProdutosComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosFavoritosStore],
  template: `
    <qor-lista-produtos
      class="qor-page-content"
      title="Favoritos"
      emptyText="Você ainda não favoritou nenhum produto."
      [imageUrl]="imagesPath + 'favorito.svg'"
      [products]="produtos()"
      [filters]="filtrosNaPagina()"
      [loaded]="loaded()"
      [naoLidos]="naoLidos()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      (externalFilterClick)="externalFilterClick($event)"
      (tentarDeNovo)="tentarDeNovo()"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
    />
  `,
})
export class FavoritosContainerComponent {
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly produtosStore = inject(ProdutosFavoritosStore);
  protected readonly listagem = inject(ListagemService);

  protected readonly imagesPath = inject(ImagesPath);
  /**
   * Undefined until the store emits, so `filtrosNaPagina` reads it with `?.`.
   */
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly naoLidos = toSignal(this.produtosStore.naoLidos$);
  private readonly filtros = toSignal(this.filtroFacade.filtroFavoritos$, { initialValue: [] });
  /**
   * The `value` of the chosen option, as a string. "0" means all departments, as
   * `externalFilterClick` shows.
   */
  private readonly departamento = signal('0');
  /**
   * Takes the first filter as the departments and passes only that one to `marcarSomente`; the
   * others go through unchanged. Without filters, the page gets `SO_TODOS` if there are products,
   * and no filter at all if there are none.
   */
  protected readonly filtrosNaPagina = computed(() => {
    const [departamentos, ...outros] = this.filtros();
    if (departamentos) return [marcarSomente(departamentos, this.departamento()), ...outros];
    return this.produtos()?.length ? [SO_TODOS] : [];
  });

  constructor() {
    this.produtosStore.getFavoritos();
    // A customer without favourites causes no request for filters. `take(1)` keeps the readings
    // for other departments from asking for them again.
    this.produtosStore.produtos$
      .pipe(
        filter(({ length }) => length > 0),
        take(1),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.filtroFacade.getFiltroApiFavoritos());
  }

  protected tentarDeNovo(): void {
    this.produtosStore.tentarDeNovo();
  }

  /**
   * A `value` of "12" reads the products of department 12, and "0" reads all favourites. The
   * choice is marked at once, without waiting for the products.
   */
  protected externalFilterClick({ value }: FiltroOpcao): void {
    const cmId = Number.parseInt(value, 10);
    if (cmId === 0) this.produtosStore.getFavoritos();
    else this.produtosStore.getFavoritosByDepartamento({ cmId, filtro: '' });
    this.departamento.set(value);
  }
}
