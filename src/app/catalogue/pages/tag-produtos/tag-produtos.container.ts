import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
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
  private readonly params = inject(ActivatedRoute).snapshot.paramMap;
  protected readonly listagem = inject(ListagemService);

  protected readonly tag = this.params.get('tag');
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  private readonly storeLoaded = toSignal(this.produtosStore.loaded$);
  protected readonly naoLidos = toSignal(this.produtosStore.naoLidos$);
  private readonly isLoading = toSignal(inject(LoadingFacade).isLoading$);
  protected readonly loaded = computed(() => Boolean(this.storeLoaded()) && !this.isLoading());

  constructor() {
    this.produtosStore.getProdutosByTag({ tag: this.params.get('tag_id') ?? '' });
  }

  protected tentarDeNovo(): void {
    this.produtosStore.tentarDeNovo();
  }
}
