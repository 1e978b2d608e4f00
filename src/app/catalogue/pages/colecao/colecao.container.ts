import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { isEqual } from 'es-toolkit';
import { combineLatest, distinctUntilChanged, filter, map } from 'rxjs';
import { FiltroDirective } from '@app/catalogue/listagem/filtro.directive';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ColecaoFacade } from '@app/state/catalogue-customer/colecao/colecao.facade';
import { ProdutosColecaoStore } from '@app/state/catalogue-customer/produtos/produtos-colecao.store';

/** The products of one collection. */
@Component({
  selector: 'qor-colecao-container',
  imports: [ListaProdutosComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosColecaoStore],
  template: `
    @if (colecao()) {
      <qor-lista-produtos
        class="qor-page-content qor-colecao"
        scrollSelector=".qor-page-content.qor-colecao"
        [title]="title()"
        [filters]="filtros()"
        [products]="produtos()"
        [carousel]="carousel()"
        [loaded]="loaded()"
        [aviseMeEnviados]="listagem.aviseMeEnviados()"
        [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
        (externalFilterClick)="externalFilterClick($event)"
        (filterClick)="onFilterClick()"
        (loadMore)="loadMore()"
        (produtoChanged)="listagem.setItemCarrinho($event)"
        (aviseMeClick)="listagem.aviseMe($event)"
        (addListClick)="listagem.adicionarNaLista($event)"
      />
    }
  `,
})
export class ColecaoContainerComponent extends FiltroDirective {
  private readonly bannerFacade = inject(BannerFacade);
  private readonly colecaoFacade = inject(ColecaoFacade);
  private readonly produtosStore = inject(ProdutosColecaoStore);
  protected readonly listagem = inject(ListagemService);

  protected readonly colecao = toSignal(this.colecaoFacade.colecaoSelecionada$);
  protected readonly title = computed(() => this.colecao()?.descricao_resumida || this.colecao()?.descricao || '');
  protected readonly carousel = toSignal(this.bannerFacade.bannersColecao$);
  protected readonly filtros = toSignal(this.filtrosAndOrdenacao$);
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);

  constructor() {
    super();
    const id$ = inject(ActivatedRoute).paramMap.pipe(
      map((params) => Number(params.get('id'))),
      filter(Boolean),
    );
    id$.pipe(distinctUntilChanged(), takeUntilDestroyed()).subscribe((id) => {
      this.colecaoFacade.getColecao(id);
      this.bannerFacade.getBannersColecao(id);
      this.colecaoFacade.selectColecao(id);
    });

    this.filtroFacade.setFiltroAtivo(FiltroOrigem.colecao);
    this.setFiltros();
    combineLatest([this.filtroQueryParam$, id$])
      .pipe(distinctUntilChanged(isEqual), takeUntilDestroyed())
      .subscribe(([filtro, colecaoId]) => {
        this.produtosStore.resetPage();
        this.produtosStore.getColecoes({ colecaoId, filtro });
      });
  }

  protected onFilterClick(): void {
    this.filtroFacade.abrirFiltro(FiltroOrigem.colecao);
  }

  protected loadMore(): void {
    this.produtosStore.nextPage();
  }
}
