import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { filter, take } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { marcarSomente } from '@app/catalogue/listagem/opcoes';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { ImagesPath } from '@app/core/environment/tokens';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { SO_TODOS } from '@app/lists-recipes/so-todos';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { ProdutosFavoritosStore } from '@app/state/catalogue-customer/produtos/produtos-favoritos.store';

/** What the customer buys again and again. */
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
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      (externalFilterClick)="externalFilterClick($event)"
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
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  /** Later answers would take the customer's mark away. */
  private readonly filtros = signal<Filtro[]>([]);
  protected readonly filtrosNaPagina = computed(() =>
    this.produtos()?.length && !this.filtros().length ? [SO_TODOS] : this.filtros(),
  );

  constructor() {
    this.produtosStore.getFavoritos();
    this.produtosStore.produtos$
      .pipe(
        filter(({ length }) => length > 0),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.filtroFacade.getFiltroApiFavoritos());
    this.filtroFacade.filtroFavoritos$
      .pipe(take(2), takeUntilDestroyed())
      .subscribe((filtros) => this.filtros.set(filtros));
  }

  protected externalFilterClick({ value }: FiltroOpcao): void {
    const cmId = Number.parseInt(value, 10);
    if (cmId === 0) this.produtosStore.getFavoritos();
    else this.produtosStore.getFavoritosByDepartamento({ cmId, filtro: '' });
    this.filtros.update(([departamentos, ...outros]) =>
      departamentos ? [marcarSomente(departamentos, value), ...outros] : [],
    );
  }
}
