/*
 * Lists the products that belong to one tag. While the page is being created, it hands the tag id
 * of the route to its own store, and the store's streams come back as signals that the template
 * binds. What the customer does on a card goes the other way, from the outputs of the list to the
 * listing service. The title is read during construction too, because the router forgets the
 * current navigation once it has ended.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { ProdutosTagStore } from '@app/state/catalogue-customer/produtos/produtos-tag.store';

@Component({
  selector: 'qor-tag-produtos',
  imports: [ListaProdutosComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosTagStore],
  template: `
    <qor-lista-produtos
      class="qor-page-content"
      [title]="tag"
      [products]="produtos()"
      [loaded]="loaded()"
      [naoLidos]="naoLidos()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      (tentarDeNovo)="tentarDeNovo()"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
    />
  `,
})
export class TagProdutosComponent {
  private readonly produtosStore = inject(ProdutosTagStore);
  protected readonly listagem = inject(ListagemService);

  /** Not taken from the URL: anybody could write a link that makes this page say, in the shop's name, what they like. */
  protected readonly tag = String(inject(Router).currentNavigation()?.extras.state?.['tag'] ?? 'Produtos');
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  private readonly storeLoaded = toSignal(this.produtosStore.loaded$);
  protected readonly naoLidos = toSignal(this.produtosStore.naoLidos$);
  private readonly isLoading = toSignal(inject(LoadingFacade).isLoading$);
  /**
   * `Boolean` turns the undefined that `toSignal` gives before a first emission into false. While
   * the loading facade reports a load, the list counts as not loaded, even if the store has
   * finished.
   */
  protected readonly loaded = computed(() => Boolean(this.storeLoaded()) && !this.isLoading());

  constructor() {
    // `inject` is allowed here because a constructor is an injection context. The same call in
    // `tentarDeNovo` would throw.
    this.produtosStore.getProdutosByTag({ tag: inject(ActivatedRoute).snapshot.paramMap.get('tag_id') ?? '' });
  }

  protected tentarDeNovo(): void {
    this.produtosStore.tentarDeNovo();
  }
}
