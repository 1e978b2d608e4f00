import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Params, Router } from '@angular/router';
import { acompanhar, acompanharEndereco, paginaDe } from '@app/catalogue/listagem/acompanhar';
import { FiltroDirective } from '@app/catalogue/listagem/filtro.directive';
import { FiltrosDaPagina } from '@app/catalogue/listagem/filtros-da-pagina';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { BuscaComponent } from '@app/catalogue/pages/busca/busca.component';
import { BuscaStore } from '@app/catalogue/pages/busca/busca.store';
import { ListaProdutosDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/lista-produtos-desktop.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Filtro } from '@app/core/models/filtro';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { MessageService } from '@app/core/overlays/message.service';
import { AddToListContainerService } from '@app/lists-recipes/add-to-list/add-to-list.container.service';
import { BreadcrumbStore } from '@app/shell/breadcrumb/breadcrumb.store';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ProdutosFavoritosStore } from '@app/state/catalogue-customer/produtos/produtos-favoritos.store';
import { ProdutosMaisVendidosStore } from '@app/state/catalogue-customer/produtos/produtos-mais-vendidos.store';

/**
 * The search page. On the website its URL contains the search term and the filters, so that the customer can share the
 * results.
 */
@Component({
  selector: 'qor-busca-container',
  imports: [BuscaComponent, ListaProdutosDesktopComponent],
  providers: [LISTAGEM_PROVIDERS, BuscaStore, FiltrosDaPagina, ProdutosFavoritosStore, ProdutosMaisVendidosStore],
  templateUrl: './busca.container.html',
})
export class BuscaContainerComponent extends FiltroDirective {
  private readonly router = inject(Router);
  private readonly buscaStore = inject(BuscaStore);
  private readonly codeScannerService = inject(CodeScannerService);
  private readonly messageService = inject(MessageService);
  private readonly categoriasFacade = inject(ClassificacaoMercadologicaFacade);
  private readonly favoritosStore = inject(ProdutosFavoritosStore);
  private readonly maisVendidosStore = inject(ProdutosMaisVendidosStore);
  protected readonly listagem = inject(ListagemService);

  protected readonly isSite = inject(LayoutUtilsService).isSite();
  protected readonly termo = signal('');
  protected readonly produtos = toSignal(this.buscaStore.produtos$);
  protected readonly paginator = toSignal(this.buscaStore.paginator$);
  protected readonly loaded = toSignal(this.buscaStore.loaded$, { initialValue: false });
  protected readonly naoLidos = toSignal(this.buscaStore.naoLidos$);
  protected readonly categoriaItens = toSignal(this.categoriasFacade.arvore$);
  protected readonly maisVendido = toSignal(this.maisVendidosStore.produtos$, { initialValue: [] });
  private readonly isLoadingMaisVendido = toSignal(this.maisVendidosStore.loading$);
  private readonly favoritosRecebidos = toSignal(this.favoritosStore.produtos$, { initialValue: [] });
  /**
   * Empty until the best sellers have loaded, because the best sellers appear above the favourites and would push them
   * down.
   */
  protected readonly favoritos = computed(() => (this.isLoadingMaisVendido() ? [] : this.favoritosRecebidos()));
  protected readonly isLogged = toSignal(inject(ClienteFacade).isLogged$);
  private readonly isModalOpen = toSignal(inject(AddToListContainerService).isModalOpen$);
  protected readonly focusOnInit = computed(() => !this.isModalOpen());

  private readonly trilha = toSignal(inject(BreadcrumbStore).breadcrumbs$, { initialValue: [] });
  protected readonly breadcrumbs = computed(() => {
    const busca = this.termo() && { label: `Busca por "${this.termo()}"`, link: this.trilha().at(-1)?.link ?? '' };
    return busca ? [...this.trilha().slice(0, -1), busca] : this.trilha();
  });

  private readonly page = linkedSignal({ source: () => [this.termo(), this.filtroQueryParam()], computation: () => 1 });

  constructor() {
    super();
    this.categoriasFacade.loadArvore();
    this.favoritosStore.getFavoritos();
    this.maisVendidosStore.getMaisVendidos();
    this.setFiltros(FiltroOrigem.busca);

    // The search term to use if the URL contains none. At first, this is the term typed on the page before.
    let termoSemUrl = String(this.router.currentNavigation()?.extras.state?.['termo'] ?? '');
    acompanharEndereco(
      (params) => {
        const anterior = this.termo();
        this.lerUrl({ termo: termoSemUrl, ...params });
        // The phone app doesn't write the typed term into the URL: remember it for a step back from a link's results.
        termoSemUrl = this.isSite ? '' : anterior;
      },
      () =>
        this.isSite && this.termo()
          ? { termo: this.termo(), ...pares(this.filtroQueryParam()), page: `${this.page()}` }
          : null,
    );
    acompanhar(
      () => (this.termo() ? { termo: this.termo(), filtro: this.filtroQueryParam(), page: this.page() } : null),
      (consulta) => this.buscaStore.buscaProdutos(consulta),
    );
  }

  protected tentarDeNovo(): void {
    this.buscaStore.tentarDeNovo();
  }

  protected buscar(termo: string): void {
    if (termo === this.termo()) this.buscaStore.tentarDeNovo();
    else this.comecar(termo);
  }

  protected async buscaCodigoDeBarras(): Promise<void> {
    try {
      const codigo = await this.codeScannerService.scanBarcode();
      if (codigo) this.buscar(codigo);
    } catch {
      void this.messageService.openErrorMessage('Ocorreu um erro ao ler código de barras, tente novamente.', 1.5);
    }
  }

  protected loadMore(): void {
    this.buscaStore.nextPage();
  }

  protected handleCategoriaItemClick({ link }: ClassificacaoMercadologica): void {
    void this.router.navigateByUrl(`/departamentos${link}`);
  }

  protected pageClick(page: number): void {
    this.page.set(page);
  }

  protected filtersChange(filtros: Filtro[]): void {
    this.filtrosDaPagina.aplicar(filtros);
  }

  protected onBreadCrumbClick(link: string): void {
    void this.router.navigateByUrl(link);
  }

  /** Starts a search without filters, but keeps the sort order. If the text contains only blanks, ends the search. */
  private comecar(texto: string): void {
    const termo = texto.trim() && texto;
    if (termo !== this.termo()) this.filtrosDaPagina.oferecidos.set([DEPARTAMENTOS]);
    this.termo.set(termo);
    if (!termo) return;
    const { orderby } = pares(this.filtroQueryParam());
    this.filtroQueryParam.set([SEM_FILTRO, orderby && `orderby=${orderby}`].filter(Boolean).join('&'));
  }

  private lerUrl({ termo = '', page, ...filtros }: Params): void {
    const pedidos = Object.entries(filtros)
      .filter(([name]) => !RASTREIO.test(name))
      .map(([name, value]) => this.filtroFacade.filtroDaUrl(name, value));
    // Repeat a failed search for the same term: `acompanhar` sends a request only if term, filters or page change.
    if (termo === this.termo()) this.buscaStore.tentarDeNovo();
    this.comecar(String(termo));
    if (pedidos.length) this.filtroQueryParam.set(pedidos.join('&'));
    // In the phone app, the list grows downwards only: from a later page, the customer couldn't reach the first one.
    this.page.set(this.isSite ? paginaDe({ page }) : 1);
  }
}

/**
 * Matches the URL parameters that social networks, advertisements and newsletters add to links. The other parameters
 * are filters: the store refuses a search with an unknown filter.
 */
const RASTREIO = /^(utm_|gad_|mc_|igsh|srsltid|_)|(clk?id|braid)$/;

/** The only filter until the server sends the filters for the products found. */
const DEPARTAMENTOS: Filtro = {
  label: 'Departamentos',
  name: 'departamento',
  type: FiltroTipo.INTERNAL,
  multiple: false,
  options: [{ label: 'Todos', value: '0', checked: true }],
};
const SEM_FILTRO = 'departamento=0';

/** Splits a query string such as "departamento=0&marca=A" into names and values. */
const pares = (filtro: string): Record<string, string> =>
  Object.fromEntries(
    filtro
      .split('&')
      .map((par) => [par.split('=')[0], par.slice(par.indexOf('=') + 1)])
      .filter(([name, value]) => name && value),
  );
