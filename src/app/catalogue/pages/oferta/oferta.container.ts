/*
 * Chooses one of two product lists when the page is created and hands the store's results to the
 * list component. The constructor starts the first request, while `loadMore` and `tentarDeNovo`
 * continue or repeat it in the same store. The store is provided by the component, so its list
 * lives and ends with this page. Cart, lists and notices of availability go through
 * `ListagemService` instead.
 */
import { Component, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { ProdutosOfertasStore } from '@app/state/catalogue-customer/produtos/produtos-ofertas.store';

/** Shows the products of the offer that the URL names. If the URL names no offer, shows the store's highlights. */
@Component({
  selector: 'qor-oferta-container',
  imports: [ListaProdutosComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosOfertasStore],
  template: `
    <qor-lista-produtos
      class="qor-page-content qor-oferta"
      scrollSelector=".qor-page-content.qor-oferta"
      [title]="title()"
      [products]="produtos()"
      [loaded]="loaded()"
      [naoLidos]="naoLidos()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      (loadMore)="loadMore()"
      (tentarDeNovo)="tentarDeNovo()"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
    />
  `,
})
export class OfertaContainerComponent {
  private readonly produtosStore = inject(ProdutosOfertasStore);
  protected readonly listagem = inject(ListagemService);

  /**
   * Read once from the snapshot, so a later change of the parameter doesn't reach this instance.
   * Null on the route without a tag.
   */
  private readonly tagOferta = inject(ActivatedRoute).snapshot.paramMap.get('tag');
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly naoLidos = toSignal(this.produtosStore.naoLidos$);
  /**
   * Keeps the last known name when the products disappear for a while. With a tag, the title
   * starts as "Destaques", becomes "Semana" once the first product carries an offer of that name,
   * and stays "Semana" if the list is emptied for a reload.
   */
  protected readonly title = linkedSignal<string | undefined, string>({
    source: () => (this.tagOferta ? this.produtos()?.[0]?.oferta?.nome : undefined),
    computation: (nome, before) => nome || (before?.value ?? 'Destaques'),
  });

  constructor() {
    if (this.tagOferta) this.produtosStore.getOfertasByTag({ tag: this.tagOferta });
    else this.produtosStore.getVitrine();
  }

  protected tentarDeNovo(): void {
    this.produtosStore.tentarDeNovo();
  }

  protected loadMore(): void {
    this.produtosStore.nextPage();
  }
}
