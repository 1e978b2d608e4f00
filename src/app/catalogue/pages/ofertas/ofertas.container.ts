import { Component, computed, DestroyRef, inject, linkedSignal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { filter, skip } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { comOpcaoTodos, marcarSomente } from '@app/catalogue/listagem/opcoes';
import { ListaProdutosDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/lista-produtos-desktop.component';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { BreadcrumbStore } from '@app/shell/breadcrumb/breadcrumb.store';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { ProdutosOfertasStore } from '@app/state/catalogue-customer/produtos/produtos-ofertas.store';

/** Everything that is on offer. */
@Component({
  selector: 'qor-ofertas-container',
  imports: [ListaProdutosComponent, ListaProdutosDesktopComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosOfertasStore],
  templateUrl: './ofertas.container.html',
})
export class OfertasContainerComponent {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly bannerFacade = inject(BannerFacade);
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly produtosStore = inject(ProdutosOfertasStore);
  protected readonly listagem = inject(ListagemService);

  protected readonly isSite = inject(LayoutUtilsService).isDesktopWithoutScreenWidth();
  protected readonly orderingOptions = this.filtroFacade.filtroOrdenacao.options;
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  protected readonly paginator = toSignal(this.produtosStore.paginator$);
  protected readonly loading = toSignal(this.produtosStore.loading$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly carousel = toSignal(this.bannerFacade.bannersOfertas$);
  protected readonly breadcrumbs = toSignal(inject(BreadcrumbStore).breadcrumbs$);
  protected readonly isLogged = toSignal(inject(ClienteFacade).isLogged$);

  private readonly filtrosOfertas = toSignal(this.filtroFacade.filtrosOfertas$, { initialValue: [] });
  /** The server has one group for this listing. */
  protected readonly filtros = computed(() => this.filtrosOfertas().slice(0, 1).map(comOpcaoTodos));
  /** The same with what the customer has checked in the panel. */
  private readonly filtrosMarcados = linkedSignal(this.filtros);

  private filtroOrdenacao = this.filtroFacade.filtroOrdenacao;
  private currentOrderOption?: FiltroOpcao;
  private query = '';

  constructor() {
    this.filtroFacade.getFiltrosOfertas();
    this.filtroFacade.filtrosOfertas$
      .pipe(
        filter(({ length }) => length > 1),
        takeUntilDestroyed(),
      )
      .subscribe((filtros) => this.onChangeFiltro(filtros));
    this.bannerFacade.getBannersOfertas();
    if (this.isSite) this.subscribePageChange();

    this.produtosStore.getTodasOfertas({ filtro: '' });
    inject(CdFacade)
      .cd$.pipe(skip(1), takeUntilDestroyed())
      .subscribe(() => this.produtosStore.getTodasOfertas({ filtro: this.query }));
    inject(DestroyRef).onDestroy(() => this.filtroFacade.aplicarFiltro([], FiltroOrigem.ofertas));
  }

  protected externalFilterClick({ value }: FiltroOpcao): void {
    const [grupo = this.filtroOrdenacao] = this.filtros();
    this.filtroFacade.aplicarFiltro([marcarSomente(grupo, value), this.filtroOrdenacao], FiltroOrigem.ofertas);
  }

  protected onFilterClick(): void {
    this.filtroFacade.abrirFiltro(FiltroOrigem.ofertas);
  }

  protected loadMore(): void {
    this.produtosStore.nextPage();
  }

  protected onChangeFiltro(filtros: Filtro[]): void {
    const query = this.filtroFacade.getQueryParams(filtros);
    const ordem = this.currentOrderOption && !query.includes('orderby=') && `orderby=${this.currentOrderOption.value}`;
    this.query = [query, ordem].filter(Boolean).join('&');
    this.filtrosMarcados.update((marcados) =>
      marcados.map((grupo) => filtros.find(({ name }) => name === grupo.name) ?? grupo),
    );
    this.produtosStore.resetState();
    this.produtosStore.getTodasOfertas({ filtro: this.query });
  }

  protected handleOrderFilterClick(opcao: FiltroOpcao): void {
    this.goToPage(1);
    this.currentOrderOption = opcao;
    this.filtroOrdenacao = marcarSomente(this.filtroOrdenacao, opcao.value);
    const filtros = this.filtrosMarcados().filter(({ name }) => name !== 'orderby');
    this.filtroFacade.aplicarFiltro([...filtros, { ...this.filtroOrdenacao, options: [opcao] }], FiltroOrigem.ofertas);
  }

  protected goToPage(page: number): void {
    void this.router.navigate([], { relativeTo: this.route, queryParams: page === 1 ? {} : { page } });
  }

  protected onBreadCrumbClick(link: string): void {
    void this.router.navigateByUrl(link);
  }

  /** The page stands in the address, to be reloaded and shared. */
  private subscribePageChange(): void {
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((params) => {
      const page = Number(params.get('page'));
      if (page) this.produtosStore.goToPage(page);
      else this.produtosStore.resetState();
    });
  }
}
