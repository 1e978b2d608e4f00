import { Component, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { AtualizarCarrinhoService } from '@app/cart-delivery/cart/atualizar-carrinho.service';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { AddToListContainerService } from '@app/lists-recipes/add-to-list/add-to-list.container.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { ProdutosIndisponiveisService } from '@app/state/catalogue-customer/produto-pagina/produtos-indisponiveis.service';
import { ProdutosIndisponiveisStore } from '@app/state/catalogue-customer/produto-pagina/produtos-indisponiveis.store';
import { ProdutosOfertasStore } from '@app/state/catalogue-customer/produtos/produtos-ofertas.store';

/** The products of one offer; without its tag the store's highlights. */
@Component({
  selector: 'qor-oferta-container',
  imports: [ListaProdutosComponent],
  providers: [ProdutosIndisponiveisService, ProdutosIndisponiveisStore, ProdutosOfertasStore],
  template: `
    <qor-lista-produtos
      class="qor-page-content qor-oferta"
      scrollSelector=".qor-page-content.qor-oferta"
      [title]="title()"
      [products]="produtos()"
      [loaded]="loaded()"
      [produtosNoCarrinho]="produtosNoCarrinho()"
      [aviseMeEnviados]="aviseMeEnviados()"
      (loadMore)="loadMore()"
      (produtoChanged)="atualizarCarrinhoService.setItemCarrinho($event)"
      (aviseMeClick)="produtosIndisponiveisService.sendAviseMeProdutoIndisponivel($event)"
      (addListClick)="addToListService.adicionarNaLista($event)"
    />
  `,
})
export class OfertaContainerComponent {
  private readonly produtosStore = inject(ProdutosOfertasStore);
  protected readonly atualizarCarrinhoService = inject(AtualizarCarrinhoService);
  protected readonly produtosIndisponiveisService = inject(ProdutosIndisponiveisService);
  protected readonly addToListService = inject(AddToListContainerService);

  private readonly tagOferta = inject(ActivatedRoute).snapshot.paramMap.get('tag');
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly produtosNoCarrinho = toSignal(inject(CarrinhoItensFacade).produtosNoCarrinho$);
  protected readonly aviseMeEnviados = toSignal(this.produtosIndisponiveisService.aviseMeEnviados$);
  protected readonly title = linkedSignal<string | undefined, string>({
    source: () => (this.tagOferta ? this.produtos()?.[0]?.oferta?.nome : undefined),
    computation: (nome, before) => nome || (before?.value ?? 'Destaques'),
  });

  constructor() {
    if (this.tagOferta) this.produtosStore.getOfertasByTag({ tag: this.tagOferta });
    else this.produtosStore.getVitrine();
  }

  protected loadMore(): void {
    this.produtosStore.nextPage();
  }
}
