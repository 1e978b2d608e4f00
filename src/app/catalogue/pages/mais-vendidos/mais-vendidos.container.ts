import { Component, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { AtualizarCarrinhoService } from '@app/cart-delivery/cart/atualizar-carrinho.service';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { AddToListContainerService } from '@app/lists-recipes/add-to-list/add-to-list.container.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ProdutosIndisponiveisService } from '@app/state/catalogue-customer/produto-pagina/produtos-indisponiveis.service';
import { ProdutosIndisponiveisStore } from '@app/state/catalogue-customer/produto-pagina/produtos-indisponiveis.store';
import { ProdutosMaisVendidosStore } from '@app/state/catalogue-customer/produtos/produtos-mais-vendidos.store';

@Component({
  selector: 'qor-mais-vendidos-container',
  imports: [ListaProdutosComponent],
  providers: [ProdutosIndisponiveisService, ProdutosIndisponiveisStore, ProdutosMaisVendidosStore],
  template: `
    <qor-lista-produtos
      class="qor-page-content"
      title="Mais Vendidos"
      [products]="produtosMaisVendidos()"
      [loaded]="loaded()"
      [produtosNoCarrinho]="produtosNoCarrinho()"
      [aviseMeEnviados]="aviseMeEnviados()"
      (produtoChanged)="atualizarCarrinhoService.setItemCarrinho($event)"
      (aviseMeClick)="produtosIndisponiveisService.sendAviseMeProdutoIndisponivel($event)"
      (addListClick)="addToListService.adicionarNaLista($event)"
    />
  `,
})
export class MaisVendidosContainerComponent {
  private readonly produtosStore = inject(ProdutosMaisVendidosStore);
  protected readonly atualizarCarrinhoService = inject(AtualizarCarrinhoService);
  protected readonly produtosIndisponiveisService = inject(ProdutosIndisponiveisService);
  protected readonly addToListService = inject(AddToListContainerService);

  protected readonly produtosMaisVendidos = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly produtosNoCarrinho = toSignal(inject(CarrinhoItensFacade).produtosNoCarrinho$);
  protected readonly aviseMeEnviados = toSignal(this.produtosIndisponiveisService.aviseMeEnviados$);

  constructor() {
    inject(CdFacade)
      .cd$.pipe(takeUntilDestroyed())
      .subscribe(() => this.produtosStore.getMaisVendidos());
  }
}
