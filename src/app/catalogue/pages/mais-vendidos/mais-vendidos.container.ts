import { Component, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ProdutosMaisVendidosStore } from '@app/state/catalogue-customer/produtos/produtos-mais-vendidos.store';

@Component({
  selector: 'qor-mais-vendidos-container',
  imports: [ListaProdutosComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosMaisVendidosStore],
  template: `
    <qor-lista-produtos
      class="qor-page-content"
      title="Mais Vendidos"
      [products]="produtosMaisVendidos()"
      [loaded]="loaded()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
    />
  `,
})
export class MaisVendidosContainerComponent {
  private readonly produtosStore = inject(ProdutosMaisVendidosStore);
  protected readonly listagem = inject(ListagemService);

  protected readonly produtosMaisVendidos = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);

  constructor() {
    inject(CdFacade)
      .cd$.pipe(takeUntilDestroyed())
      .subscribe(() => this.produtosStore.getMaisVendidos());
  }
}
