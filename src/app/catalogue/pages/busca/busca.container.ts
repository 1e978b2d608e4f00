import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type ParamMap, Router } from '@angular/router';
import { isEqual } from 'es-toolkit';
import { combineLatest, distinctUntilChanged, filter, map } from 'rxjs';
import { FiltroDirective } from '@app/catalogue/listagem/filtro.directive';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { BuscaComponent } from '@app/catalogue/pages/busca/busca.component';
import { BuscaStore } from '@app/catalogue/pages/busca/busca.store';
import { ListaProdutosDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/lista-produtos-desktop.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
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

/** What the customer searches, in which order and narrowed to what. */
interface Busca {
  termo: string;
  filtro: string;
}

/** The search. In a browser the address says what is searched, so that it can be shared and gone back to. */
@Component({
  selector: 'qor-busca-container',
  imports: [BuscaComponent, ListaProdutosDesktopComponent],
  providers: [LISTAGEM_PROVIDERS, ProdutosFavoritosStore, ProdutosMaisVendidosStore],
  templateUrl: './busca.container.html',
})
export class BuscaContainerComponent extends FiltroDirective {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly buscaStore = inject(BuscaStore);
  private readonly codeScannerService = inject(CodeScannerService);
  private readonly messageService = inject(MessageService);
  private readonly categoriasFacade = inject(ClassificacaoMercadologicaFacade);
  private readonly favoritosStore = inject(ProdutosFavoritosStore);
  private readonly maisVendidosStore = inject(ProdutosMaisVendidosStore);
  protected readonly listagem = inject(ListagemService);

  protected readonly isSite = inject(LayoutUtilsService).isDesktopWithoutScreenWidth();
  protected readonly termo = signal('');
  protected readonly filtros = toSignal(this.filtrosAndOrdenacao$);
  protected readonly produtos = toSignal(this.buscaStore.produtos$);
  protected readonly paginator = toSignal(this.buscaStore.paginator$);
  protected readonly loading = toSignal(this.buscaStore.loading$, { initialValue: false });
  protected readonly categoriaItens = toSignal(this.categoriasFacade.arvore$);
  protected readonly favoritos = toSignal(this.favoritosStore.produtos$, { initialValue: [] });
  protected readonly maisVendido = toSignal(this.maisVendidosStore.produtos$, { initialValue: [] });
  protected readonly isLogged = toSignal(inject(ClienteFacade).isLogged$);
  private readonly isModalOpen = toSignal(inject(AddToListContainerService).isModalOpen$);
  protected readonly focusOnInit = computed(() => !this.isModalOpen());

  private readonly trilha = toSignal(inject(BreadcrumbStore).breadcrumbs$, { initialValue: [] });
  protected readonly breadcrumbs = computed(() => {
    const busca = this.termo() && { label: `Busca por "${this.termo()}"`, link: this.trilha().at(-1)?.link ?? '' };
    return busca ? [...this.trilha().slice(0, -1), busca] : this.trilha();
  });

  private readonly filtrosIniciais: Filtro[] = [
    this.filtroOrdenacao,
    {
      label: 'Departamentos',
      name: 'departamento',
      type: FiltroTipo.INTERNAL,
      multiple: false,
      options: [{ label: 'Todos', value: '0', checked: true }],
    },
  ];
  private ultima?: Busca;

  constructor() {
    super();
    this.categoriasFacade.loadArvore();
    this.favoritosStore.getFavoritos();
    this.maisVendidosStore.getMaisVendidos();
    this.filtroFacade.setFiltroAtivo(FiltroOrigem.busca);
    this.filtroFacade.aplicarFiltro(this.filtrosIniciais, FiltroOrigem.busca);
    this.setFiltros('busca');

    if (this.isSite) {
      this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((params) => this.buscarDoEndereco(params));
    } else {
      combineLatest([toObservable(this.termo), this.filtroQueryParam$])
        .pipe(
          filter(([termo]) => termo !== ''),
          map(([termo, filtro]) => ({ termo, filtro })),
          distinctUntilChanged(isMesma),
          takeUntilDestroyed(),
        )
        .subscribe((busca) => {
          this.buscaStore.resetState();
          this.buscaStore.buscaProdutos(busca);
        });
    }
  }

  protected buscar(termo: string): void {
    this.filtroFacade.setFiltroAtivo(FiltroOrigem.busca);
    this.filtroFacade.aplicarFiltro(this.filtrosIniciais, FiltroOrigem.busca);
    this.termo.set(termo);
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

  protected filterClick(): void {
    this.filtroFacade.abrirFiltro(FiltroOrigem.busca);
  }

  protected handleCategoriaItemClick({ link }: ClassificacaoMercadologica): void {
    this.buscaStore.goToPage(1);
    void this.router.navigateByUrl(`/departamentos${link}`);
  }

  protected pageClick(page: number): void {
    this.navegar(this.ultima?.filtro ?? '', page);
  }

  protected filtersChange(filtros: Filtro[]): void {
    this.filtroFacade.aplicarFiltro(filtros, FiltroOrigem.busca);
    this.navegar(this.filtroQueryParam$.value);
  }

  protected override externalFilterClick(opcao: FiltroOpcao): void {
    super.externalFilterClick(opcao);
    if (this.isSite) this.navegar(this.filtroQueryParam$.value);
  }

  protected onBreadCrumbClick(link: string): void {
    void this.router.navigateByUrl(link);
  }

  private navegar(filtro: string, page = 1): void {
    const queryParams = { termo: this.termo(), ...Object.fromEntries(pares(filtro)), page };
    void this.router.navigate([], { relativeTo: this.route, queryParams });
    window.scrollTo({ top: 0, behavior: 'smooth' });
  }

  private buscarDoEndereco(params: ParamMap): void {
    const termo = params.get('termo');
    if (!termo) return;
    const filtro = params.keys
      .filter((name) => name !== 'termo' && name !== 'page')
      .map((name) => `${name}=${params.get(name)}`)
      .join('&');
    if (termo !== this.termo()) this.buscar(termo);

    const ordem = params.get('orderby');
    const opcao = this.filtroOrdenacao.options.find(({ value }) => value === ordem);
    if (opcao) this.ordenacao$.next({ ...opcao, checked: true });

    const page = Number(params.get('page')) || 1;
    const busca = { termo, filtro };
    this.buscaStore.goToPage(page);
    if (!this.ultima || !isMesma(this.ultima, busca)) this.buscaStore.buscaProdutos(busca);
    this.ultima = busca;
  }
}

/** Names and values; the options that stand for all say nothing. */
const pares = (filtro: string): [string, string][] =>
  filtro
    .split('&')
    .map((par): [string, string] => {
      const [name = '', ...value] = par.split('=');
      return [name, value.join('=')];
    })
    .filter(([name, value]) => name && value && value !== '0')
    .sort(([a], [b]) => a.localeCompare(b));

const isMesma = (uma: Busca, outra: Busca): boolean =>
  uma.termo === outra.termo && isEqual(pares(uma.filtro), pares(outra.filtro));
