import { Component, computed, effect, inject, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { MinhaListaItensAddComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/adicionar/minha-lista-itens-add.component';
import { ItensDaListaService } from '@app/lists-recipes/pages/minhas-listas-detalhes/itens/itens-da-lista.service';
import { type BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';
import { BuscaRapidaStore } from '@app/state/catalogue-customer/produtos/busca-rapida.store';
import { ProdutosFavoritosStore } from '@app/state/catalogue-customer/produtos/produtos-favoritos.store';
import { ProdutosMaisVendidosStore } from '@app/state/catalogue-customer/produtos/produtos-mais-vendidos.store';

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
      [falhou]="lista.parou()"
      [produtosNaLista]="produtosNaLista()"
      [buscaFalhou]="buscaFalhou()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      (search)="onSearch($event)"
      (searchClear)="cancelarBusca()"
      (buscarDeNovo)="buscarDeNovo()"
      (produtoChanged)="lista.alterar($event, 0)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
      (tentarDeNovo)="lista.continuar()"
    />
  `,
})
export class MinhaListaItensAddContainerComponent {
  private readonly buscaRapidaStore = inject(BuscaRapidaStore);
  private readonly favoritosStore = inject(ProdutosFavoritosStore);
  private readonly maisVendidosStore = inject(ProdutosMaisVendidosStore);
  protected readonly lista = inject(ItensDaListaService);
  protected readonly listagem = inject(ListagemService);

  protected readonly favoritos = conhecidos(this.favoritosStore);
  protected readonly maisVendidos = conhecidos(this.maisVendidosStore);
  protected readonly produtos = toSignal(this.buscaRapidaStore.produtos$, { initialValue: [] });
  protected readonly buscando = toSignal(this.buscaRapidaStore.loading$, { initialValue: false });
  protected readonly buscaFalhou = toSignal(this.buscaRapidaStore.falhou$, { initialValue: false });
  /** A quantity is sent as a whole, so "+" must know what the list has of a product, whatever its page. */
  protected readonly produtosNaLista = computed(() => (this.lista.isCompleta() ? this.lista.quantidades() : null));

  private jaAberta = false;

  constructor() {
    effect(() => {
      if (this.lista.incompleta()) untracked(() => this.lista.continuar());
    });
    this.favoritosStore.getFavoritos();
    this.maisVendidosStore.getMaisVendidos();
  }

  ionViewWillEnter(): void {
    if (this.jaAberta) this.lista.retomar();
    else this.lista.carregar();
    this.jaAberta = true;
  }

  protected onSearch(termo: string): void {
    if (!this.lista.isCompleta()) this.lista.continuar();
    if (termo) this.buscaRapidaStore.getProdutosByBuscaRapida({ termo });
    else this.cancelarBusca();
  }

  protected buscarDeNovo(): void {
    this.buscaRapidaStore.tentarDeNovo();
  }

  protected cancelarBusca(): void {
    this.buscaRapidaStore.resetState();
  }
}

/** Null until the store has answered: a failure is no answer, and they may still come. */
const conhecidos = ({ loaded$, falhou$, produtos$ }: BaseProdutosStore) => {
  const [loaded, falhou, produtos] = [toSignal(loaded$), toSignal(falhou$), toSignal(produtos$, { initialValue: [] })];
  return computed(() => (produtos().length || (loaded() && !falhou()) ? produtos() : null));
};
