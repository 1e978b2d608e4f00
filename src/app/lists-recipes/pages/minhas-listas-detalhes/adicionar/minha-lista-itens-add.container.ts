/*
 * Connects the page for adding products to the stores behind it. The suggestions are requested
 * once, when the page is created, and the list each time the page is shown, unless the state
 * already has it. An effect then keeps asking for further pages until the list is complete,
 * because quantities can only be changed once all of them are known. Searches go through their own
 * store and leave the list alone, except that a new search also retries a list that failed to
 * load.
 */
import { Component, computed, effect, inject, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { produtosSeLidos } from '@app/catalogue/listagem/se-lido';
import { MinhaListaItensAddComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/adicionar/minha-lista-itens-add.component';
import { ItensDaListaService } from '@app/lists-recipes/pages/minhas-listas-detalhes/itens/itens-da-lista.service';
import { BuscaRapidaStore } from '@app/state/catalogue-customer/produtos/busca-rapida.store';
import { ProdutosFavoritosStore } from '@app/state/catalogue-customer/produtos/produtos-favoritos.store';
import { ProdutosMaisVendidosStore } from '@app/state/catalogue-customer/produtos/produtos-mais-vendidos.store';

/**
 * The stores are provided here, so each instance of the page has its own search results and
 * suggestions, which go away with the page.
 */
@Component({
  selector: 'qor-minha-lista-itens-add-container',
  imports: [MinhaListaItensAddComponent],
  providers: [
    LISTAGEM_PROVIDERS,
    ItensDaListaService,
    BuscaRapidaStore,
    ProdutosFavoritosStore,
    ProdutosMaisVendidosStore,
  ],
  template: `
    <qor-minha-lista-itens-add
      class="qor-page-content"
      [favoritos]="favoritos()"
      [maisVendidos]="maisVendidos()"
      [products]="produtos()"
      [loaded]="!buscando()"
      [naoLidos]="lista.naoLidos()"
      [produtosNaLista]="produtosNaLista()"
      [buscaNaoLida]="buscaNaoLida()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      (search)="onSearch($event)"
      (searchClear)="cancelarBusca()"
      (buscarDeNovo)="buscarDeNovo()"
      (produtoChanged)="lista.alterar($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
      (tentarDeNovo)="lista.continuar()"
    />
  `,
})
export default class MinhaListaItensAddContainerComponent {
  private readonly buscaRapidaStore = inject(BuscaRapidaStore);
  private readonly favoritosStore = inject(ProdutosFavoritosStore);
  private readonly maisVendidosStore = inject(ProdutosMaisVendidosStore);
  protected readonly lista = inject(ItensDaListaService);
  protected readonly listagem = inject(ListagemService);

  protected readonly favoritos = produtosSeLidos(this.favoritosStore);
  protected readonly maisVendidos = produtosSeLidos(this.maisVendidosStore);
  protected readonly produtos = toSignal(this.buscaRapidaStore.produtos$, { initialValue: [] });
  protected readonly buscando = toSignal(this.buscaRapidaStore.loading$, { initialValue: false });
  protected readonly buscaNaoLida = toSignal(this.buscaRapidaStore.naoLidos$, { initialValue: false });
  /** Null until the whole list has loaded: the button "+" sends the new total, so the old quantity must be known. */
  protected readonly produtosNaLista = computed(() => (this.lista.isCompleta() ? this.lista.quantidades() : null));

  constructor() {
    // Runs again whenever the page information or the completeness changes. `untracked` keeps the
    // signals that `continuar` reads, such as the department, from becoming further triggers.
    effect(() => {
      if (this.lista.pagina() && !this.lista.isCompleta()) untracked(() => this.lista.continuar());
    });
    this.favoritosStore.getFavoritos();
    this.maisVendidosStore.getMaisVendidos();
  }

  /**
   * Ionic calls this each time the page is about to be shown, also on a return to a page that was
   * kept alive. Nothing here chooses a department, so if another page has loaded this list for
   * department 3 only, `abrir` sees 3 instead of 0 and loads the whole list.
   */
  ionViewWillEnter(): void {
    this.lista.abrir();
  }

  protected onSearch(termo: string): void {
    // The results can't be shown without the list, so a search is also a good moment to repeat a
    // failed request for it.
    if (this.lista.naoLidos()) this.lista.continuar();
    if (termo) this.buscaRapidaStore.getProdutosByBuscaRapida({ termo });
    else this.cancelarBusca();
  }

  /**
   * No text is passed: the store has to know which search to repeat.
   */
  protected buscarDeNovo(): void {
    this.buscaRapidaStore.tentarDeNovo();
  }

  /**
   * Resets only the search store; the list and the suggestions stay as they are.
   */
  protected cancelarBusca(): void {
    this.buscaRapidaStore.resetState();
  }
}
