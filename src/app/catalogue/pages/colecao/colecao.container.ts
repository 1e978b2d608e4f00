/*
 * Shows the products of one collection, chosen by the `id` in the route. The id and the filter
 * query are signals, and two watchers set up in the constructor turn their changes into requests:
 * one for the collection and its banners, one for the products and their filters. Answers come
 * back through the facades and the product store as signals that the template reads. The filter
 * query is inherited from `FiltroDirective`, so a press on a filter reaches the products by way of
 * that signal and not by a direct call.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { map, switchMap } from 'rxjs';
import { acompanhar } from '@app/catalogue/listagem/acompanhar';
import { FiltroDirective } from '@app/catalogue/listagem/filtro.directive';
import { FiltrosDaPagina } from '@app/catalogue/listagem/filtros-da-pagina';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { type Colecao } from '@app/core/models/colecao';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ColecaoFacade } from '@app/state/catalogue-customer/colecao/colecao.facade';
import { ProdutosColecaoStore } from '@app/state/catalogue-customer/produtos/produtos-colecao.store';

/**
 * `scrollSelector` repeats the two classes set on the same element, so they have to be changed
 * together. The product store is provided here, so it lives and ends with this page.
 */
@Component({
  selector: 'qor-colecao-container',
  imports: [ListaProdutosComponent],
  providers: [LISTAGEM_PROVIDERS, FiltrosDaPagina, ProdutosColecaoStore],
  template: `
    <qor-lista-produtos
      class="qor-page-content qor-colecao"
      scrollSelector=".qor-page-content.qor-colecao"
      [title]="title()"
      [filters]="filtrosAndOrdenacao()"
      [products]="produtos()"
      [carousel]="carousel()"
      [loaded]="loaded()"
      [naoLidos]="naoLidos()"
      [aviseMeEnviados]="listagem.aviseMeEnviados()"
      [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
      (externalFilterClick)="externalFilterClick($event)"
      (filterClick)="filterClick()"
      (loadMore)="loadMore()"
      (tentarDeNovo)="tentarDeNovo()"
      (produtoChanged)="listagem.setItemCarrinho($event)"
      (aviseMeClick)="listagem.aviseMe($event)"
      (addListClick)="listagem.adicionarNaLista($event)"
    />
  `,
})
export class ColecaoContainerComponent extends FiltroDirective {
  private readonly bannerFacade = inject(BannerFacade);
  private readonly colecaoFacade = inject(ColecaoFacade);
  private readonly produtosStore = inject(ProdutosColecaoStore);
  protected readonly listagem = inject(ListagemService);

  /**
   * A missing parameter gives 0 and a text such as "abc" gives NaN. Both are falsy, which the
   * checks of `id` below rely on.
   */
  private readonly id = toSignal(inject(ActivatedRoute).paramMap.pipe(map((params) => Number(params.get('id')))), {
    initialValue: 0,
  });
  private readonly colecoes = toSignal(this.colecaoFacade.colecoes$, { initialValue: [] });
  /**
   * The collection that the page shows. Kept even if the list of all collections is loaded again and no longer contains
   * it, so that the page's title stays.
   */
  private readonly colecao = linkedSignal<Colecao | undefined, Colecao | undefined>({
    // NaN equals nothing, itself included, so an id that isn't a number finds no collection here.
    source: () => this.colecoes().find(({ id }) => id === this.id()),
    computation: (colecao, antes) => colecao ?? antes?.value,
  });
  private readonly centro = toSignal(inject(CdFacade).cd$.pipe(map(({ id }) => id)));
  /**
   * `||` and not `??`, so that an empty short description also falls back to the full one.
   */
  protected readonly title = computed(() => this.colecao()?.descricao_resumida || this.colecao()?.descricao || '');
  /**
   * `switchMap` drops the banners of the former id as soon as the route brings another.
   */
  protected readonly carousel = toSignal(
    toObservable(this.id).pipe(switchMap((id) => this.bannerFacade.bannersDaColecao$(id))),
  );
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly naoLidos = toSignal(this.produtosStore.naoLidos$);

  constructor() {
    super();
    // Set before the watchers are registered, so that the first query for products already carries
    // this order.
    this.filtroQueryParam.set('orderby=produto.descricao:asc');
    this.setFiltros(FiltroOrigem.colecao, () => {
      if (!this.id()) return;
      this.bannerFacade.getBannersColecao(this.id());
      this.filtroFacade.getFiltroColecao(this.id(), this.filtroQueryParam());
    });
    // Null means that there is nothing to load yet: the store's id is undefined until `cd$` emits.
    acompanhar(
      // `centro` is included only so that a change of the store (`cd`) loads the collection again.
      () => (this.centro() ? { id: this.id(), centro: this.centro() } : null),
      ({ id }) => {
        // Requested even if the id is 0 or NaN, unlike the banners: the address /colecoes/abc/x
        // has to end in the message that the collection is unavailable.
        this.colecaoFacade.getColecao(id);
        if (id) this.bannerFacade.getBannersColecao(id);
      },
    );
    // Id and filter travel in one object, so a change of either one asks for both the products and
    // the filters that fit them.
    acompanhar(
      () => (this.id() ? { colecaoId: this.id(), filtro: this.filtroQueryParam() } : null),
      (consulta) => {
        this.produtosStore.getColecoes(consulta);
        this.filtroFacade.getFiltroColecao(consulta.colecaoId, consulta.filtro);
      },
    );
  }

  protected tentarDeNovo(): void {
    // The collection is requested again only if none was ever found; a title that is already known
    // needs no second request.
    if (!this.colecao()) this.colecaoFacade.getColecao(this.id());
    this.produtosStore.tentarDeNovo();
  }

  protected loadMore(): void {
    this.produtosStore.nextPage();
  }
}
