/*
 * Lists all offers with their banners and filters, on the website as well as in the phone app.
 * `FiltrosDaPagina` holds the customer's choice as `query`, and `page` depends on it; both
 * together form the request to `ProdutosOfertasStore`. The store's streams come back to the
 * template as signals. On the website, the page number is also tied to the address. The filters
 * have to be set up with `iniciar` before the constructor connects the query to the products.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { map } from 'rxjs';
import { acompanhar, acompanharEndereco, enderecoDaPagina, paginaDe } from '@app/catalogue/listagem/acompanhar';
import { FiltrosDaPagina } from '@app/catalogue/listagem/filtros-da-pagina';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { comInicio, comOpcaoTodos, isOrdem } from '@app/catalogue/listagem/opcoes';
import { ListaProdutosDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/lista-produtos-desktop.component';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type Filtro } from '@app/core/models/filtro';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { BreadcrumbStore } from '@app/shell/breadcrumb/breadcrumb.store';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { ProdutosOfertasStore } from '@app/state/catalogue-customer/produtos/produtos-ofertas.store';

@Component({
  selector: 'qor-ofertas-container',
  imports: [ListaProdutosComponent, ListaProdutosDesktopComponent],
  providers: [LISTAGEM_PROVIDERS, FiltrosDaPagina, ProdutosOfertasStore],
  templateUrl: './ofertas.container.html',
})
export class OfertasContainerComponent {
  private readonly router = inject(Router);
  private readonly bannerFacade = inject(BannerFacade);
  private readonly filtroFacade = inject(FiltroFacade);
  protected readonly produtosStore = inject(ProdutosOfertasStore);
  protected readonly filtrosDaPagina = inject(FiltrosDaPagina);
  protected readonly listagem = inject(ListagemService);

  /**
   * Read once at creation. The constructor uses the same value to choose the sort order and to
   * decide about the address.
   */
  protected readonly isSite = inject(LayoutUtilsService).isSite();
  protected readonly produtos = toSignal(this.produtosStore.produtos$);
  protected readonly paginator = toSignal(this.produtosStore.paginator$);
  protected readonly loaded = toSignal(this.produtosStore.loaded$);
  protected readonly naoLidos = toSignal(this.produtosStore.naoLidos$);
  protected readonly carousel = toSignal(this.bannerFacade.bannersOfertas$);
  protected readonly breadcrumbs = toSignal(inject(BreadcrumbStore).breadcrumbs$);
  protected readonly isLogged = toSignal(inject(ClienteFacade).isLogged$);

  protected readonly orderingOptions = this.filtrosDaPagina.ordenacao;
  /** True until the filters have loaded from the server. Until then only the option "Todos" is shown. */
  private readonly aguardaFiltros = toSignal(
    this.filtroFacade.recebidos$(FiltroOrigem.ofertas).pipe(map(() => false)),
    { initialValue: true },
  );
  /** Without the sort order, for which the website has a separate menu. */
  protected readonly filtros = computed(() =>
    this.aguardaFiltros() ? [SO_TODOS] : this.filtrosDaPagina.grupos().filter((grupo) => !isOrdem(grupo)),
  );
  /**
   * Falls back to 1 whenever the query changes, yet can be set by hand. A customer on page 4 who
   * picks another filter starts on page 1 again, as page 4 of the old result means nothing in the
   * new one.
   */
  private readonly page = linkedSignal({ source: this.filtrosDaPagina.query, computation: () => 1 });

  constructor() {
    this.filtrosDaPagina.iniciar({
      origem: FiltroOrigem.ofertas,
      // In the phone app the sort order "A - Z" is checked from the start, and is therefore sent along with the first
      // filter that the customer chooses. On the website no sort order is checked at first.
      ordenacao: this.isSite ? this.filtroFacade.filtroOrdenacao : comInicio(this.filtroFacade.filtroOrdenacao),
      receber: (filtros) => filtros.slice(0, 1).map(comOpcaoTodos),
      pedir: () => this.filtroFacade.getFiltrosOfertas(),
    });
    this.bannerFacade.getBannersOfertas();
    if (this.isSite) {
      // Works in both directions: the first function takes the page number from the address, the
      // second writes the current one back, so that the browser's history and copied addresses
      // keep the page.
      acompanharEndereco(
        (params) => this.page.set(paginaDe(params)),
        () => enderecoDaPagina(this.page()),
      );
    }
    // Filter and page are read in one step. Since `page` is derived from the query, a new filter
    // arrives here together with page 1 and never with the old page number.
    acompanhar(
      () => ({ filtro: this.filtrosDaPagina.query(), page: this.page() }),
      (consulta) => this.produtosStore.getTodasOfertas(consulta),
    );
  }

  /**
   * Hands the changed groups to `FiltrosDaPagina`. If this alters the query, the page number and
   * the request follow by themselves.
   */
  protected onChangeFiltro(filtros: Filtro[]): void {
    this.filtrosDaPagina.aplicar(filtros);
  }

  protected goToPage(page: number): void {
    this.page.set(page);
  }

  protected onBreadCrumbClick(link: string): void {
    void this.router.navigateByUrl(link);
  }
}

// The blank label keeps its line free.
const SO_TODOS = comOpcaoTodos({ label: '\u00A0', name: '', type: FiltroTipo.EXTERNAL, multiple: false, options: [] });
