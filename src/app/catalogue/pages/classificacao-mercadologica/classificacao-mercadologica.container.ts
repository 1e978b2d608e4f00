import { afterNextRender, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { BehaviorSubject, distinctUntilChanged, filter, map, skip, Subject, switchMap, take } from 'rxjs';
import { ListagemService } from '@app/catalogue/listagem/listagem.service';
import { marcarSomente } from '@app/catalogue/listagem/opcoes';
import { ClassificacaoMercadologicaComponent } from '@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.component';
import { ListaProdutosDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/lista-produtos-desktop.component';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { ModalService } from '@app/core/overlays/modal.service';
import { BreadcrumbStore } from '@app/shell/breadcrumb/breadcrumb.store';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { ProdutosDepartamentoStore } from '@app/state/catalogue-customer/produtos/produtos-departamento.store';
import { ProdutosSecaoStore } from '@app/state/catalogue-customer/produtos/produtos-secao.store';

/** The departments, and the products of one of them or of its sections. */
@Component({
  selector: 'qor-classificacao-mercadologica-container',
  imports: [ClassificacaoMercadologicaComponent, ListaProdutosComponent, ListaProdutosDesktopComponent],
  templateUrl: './classificacao-mercadologica.container.html',
})
export class ClassificacaoMercadologicaContainerComponent {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly bannerFacade = inject(BannerFacade);
  private readonly categoriasFacade = inject(ClassificacaoMercadologicaFacade);
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly modalService = inject(ModalService);
  private readonly departamentoStore = inject(ProdutosDepartamentoStore);
  private readonly secaoStore = inject(ProdutosSecaoStore);
  private readonly layoutUtils = inject(LayoutUtilsService);
  protected readonly listagem = inject(ListagemService);

  protected readonly isSite = this.layoutUtils.isDesktopWithoutScreenWidth();

  private departamentoLink = '';
  private secaoLink = '';
  /** Departments and sections by their link. */
  private readonly nos = new Map<string, ClassificacaoMercadologica>();
  protected readonly departamento = signal<ClassificacaoMercadologica | null>(null);
  private filtroOrdenacao = this.filtroFacade.filtroOrdenacao;
  private isSeguindo = false;
  private readonly seguir$ = new Subject<void>();

  private readonly store$ = new BehaviorSubject<ProdutosDepartamentoStore | ProdutosSecaoStore>(this.departamentoStore);
  protected readonly produtos = toSignal(this.store$.pipe(switchMap(({ produtos$ }) => produtos$)));
  protected readonly paginator = toSignal(this.store$.pipe(switchMap(({ paginator$ }) => paginator$)));
  protected readonly loading = toSignal(this.store$.pipe(switchMap(({ loading$ }) => loading$)));
  private readonly storeLoaded = toSignal(this.store$.pipe(switchMap(({ loaded$ }) => loaded$)));
  private readonly filtrosLoaded = toSignal(this.filtroFacade.loaded$);
  private readonly isOverlay = toSignal(inject(LoadingFacade).isLoading$);
  protected readonly loaded = computed(() => this.storeLoaded() && this.filtrosLoaded() && !this.isOverlay());

  protected readonly arvore = toSignal(this.categoriasFacade.arvore$);
  protected readonly filtros = toSignal(this.filtroFacade.filtroClassificacaoMercadologica$, { initialValue: [] });
  protected readonly carousel = toSignal(this.bannerFacade.bannersDepartamentos$);
  protected readonly isLogged = toSignal(inject(ClienteFacade).isLogged$);

  private readonly trilha = toSignal(inject(BreadcrumbStore).breadcrumbs$, { initialValue: [] });
  /** Ends with the department's own name. */
  protected readonly breadcrumbs = computed(() => {
    const ultimo = this.trilha().at(-1);
    const no = this.arvore()?.find(({ link }) => link === `/${ultimo?.link.split('/')[1]}`);
    return ultimo && no ? [...this.trilha().slice(0, -1), { ...ultimo, label: no.descricao }] : this.trilha();
  });

  constructor() {
    this.categoriasFacade.loaded$
      .pipe(
        take(1),
        filter((loaded) => !loaded),
      )
      .subscribe(() => this.categoriasFacade.loadArvore());
    this.seguir$
      .pipe(
        switchMap(() => this.filtroFacade.filtroClassificacaoMercadologica$.pipe(skip(1))),
        map((filtros) => this.filtroFacade.getQueryParams(filtros)),
        distinctUntilChanged(),
        takeUntilDestroyed(),
      )
      .subscribe((query) => this.listar(query));

    this.route.paramMap.pipe(takeUntilDestroyed()).subscribe((params) => {
      const [departamento, secao] = [params.get('departamento'), params.get('secao')];
      const departamentoLink = departamento ? `/${departamento}` : '';
      const secaoLink = secao ? `${departamentoLink}/${secao}` : '';
      if (departamentoLink === this.departamentoLink && secaoLink === this.secaoLink) return;
      [this.departamentoLink, this.secaoLink] = [departamentoLink, secaoLink];
      this.atualizar();
    });
    if (this.isSite) this.seguirPagina();
    this.categoriasFacade.arvore$.pipe(takeUntilDestroyed()).subscribe((arvore) => {
      for (const no of arvore.flatMap((departamento) => [departamento, ...(departamento.children ?? [])])) {
        this.nos.set(no.link, no);
      }
      this.atualizar(true);
    });

    const breadcrumbStore = inject(BreadcrumbStore);
    afterNextRender(() =>
      breadcrumbStore.init({
        data: this.route.snapshot.data,
        pathFromRoot: [],
        customLink: `departamentos${this.departamentoLink}`,
      }),
    );
  }

  protected abrir({ link }: ClassificacaoMercadologica): void {
    void this.router.navigateByUrl(`/departamentos${link}`);
  }

  /** A section, "Todos", or an order. */
  protected externalFilterClick(opcao: FiltroOpcao): void {
    if (this.filtroOrdenacao.options.some(({ value }) => value === opcao.value)) this.ordenar(opcao);
    else this.escolherSecao(opcao);
    this.seguir();
  }

  protected async filterClick(): Promise<void> {
    this.seguir();
    if (!this.isSite) {
      this.filtroFacade.abrirFiltro(FiltroOrigem.classificacaoMercadologica);
      return;
    }
    this.filtroFacade.setFiltroAtivo(FiltroOrigem.classificacaoMercadologica);
    const { FiltroContainerComponent } = await import('@app/catalogue/listagem/filtro-container.component');
    const filtro = this.modalService.openModal(FiltroContainerComponent, {
      open: true,
      showCloseButton: false,
      bottom: false,
      fullscreen: true,
    });
    if (!filtro) return;
    filtro.instance.navegacaoConfirma = false;
    filtro.instance.filtroAplicado.subscribe(() => void this.modalService.clearModal());
  }

  protected loadMore(): void {
    this.store$.value.nextPage();
  }

  protected goToPage(page: number): void {
    void this.router.navigate([], { relativeTo: this.route, queryParams: page === 1 ? {} : { page } });
  }

  protected filtersChange(filtros: Filtro[]): void {
    const departamento = this.departamento();
    if (!departamento) return;
    this.aplicar(filtros);
    this.listar(this.filtroFacade.getQueryParams(filtros));
    const secao = filtros.find(({ name }) => name === 'secoes')?.options.find(({ checked }) => checked);
    void this.router.navigateByUrl(`/departamentos${secao?.value ?? departamento.link}`);
  }

  protected onBreadCrumbClick(link: string): void {
    void this.router.navigateByUrl(link);
  }

  private atualizar(isArvore = false): void {
    const departamento = this.nos.get(this.departamentoLink) ?? null;
    this.departamento.set(departamento);
    if (!departamento) return;

    const locais = [this.filtroSecoes(departamento), this.filtroOrdenacao];
    this.getFiltroApi(departamento, locais);
    // A phone starts without a filter: the first list comes sooner.
    if (isArvore && this.layoutUtils.isMobile()) {
      this.listar('');
      return;
    }
    this.aplicar(locais);
    this.listar(this.filtroFacade.getQueryParams(locais));
  }

  private listar(filtro: string): void {
    const secao = this.nos.get(this.secaoLink);
    const no = secao ?? this.departamento();
    if (!no) return;
    const cmId = no.classificacao_mercadologica_id;
    this.bannerFacade.getBannersDepartamentos(cmId);
    if (secao) {
      this.secaoStore.resetState();
      this.secaoStore.getProdutosBySecao({ cmId, filtro });
      this.store$.next(this.secaoStore);
    } else {
      this.departamentoStore.resetState();
      this.departamentoStore.getProdutosByDepartamento({ cmId, filtro });
      this.store$.next(this.departamentoStore);
    }
    const page = Number(this.route.snapshot.queryParamMap.get('page'));
    if (page) this.store$.value.goToPage(page);
  }

  private filtroSecoes({ link, children }: ClassificacaoMercadologica): Filtro {
    const secoes = children?.map((secao) => ({
      label: secao.descricao,
      value: secao.link,
      checked: secao.link === this.secaoLink,
    }));
    return {
      label: 'Seções',
      name: 'secoes',
      type: FiltroTipo.EXTERNAL,
      multiple: false,
      options: secoes ? [{ label: 'Todos', value: link, checked: !this.secaoLink }, ...secoes] : [],
    };
  }

  private getFiltroApi(departamento: ClassificacaoMercadologica, locais: Filtro[]): void {
    const secao = this.nos.get(this.secaoLink);
    if (secao) this.filtroFacade.getFiltroApiSecao(secao.classificacao_mercadologica_id, locais);
    else this.filtroFacade.getFiltroApiDepartamento(departamento.classificacao_mercadologica_id, locais);
  }

  private aplicar(filtros: Filtro[]): void {
    this.filtroFacade.aplicarFiltro(filtros, FiltroOrigem.classificacaoMercadologica);
  }

  private escolherSecao({ value }: FiltroOpcao): void {
    const departamento = this.departamento();
    if (!departamento) return;
    this.secaoLink = value === departamento.link ? '' : value;
    const locais = [marcarSomente(this.filtroSecoes(departamento), value), this.filtroOrdenacao];
    this.aplicar(locais);
    this.getFiltroApi(departamento, locais);
    this.goToPage(1);
    if (!this.isSeguindo) this.listar(this.filtroFacade.getQueryParams(locais));
  }

  private ordenar(opcao: FiltroOpcao): void {
    this.filtroOrdenacao = marcarSomente(this.filtroOrdenacao, opcao.value);
    const outros = this.filtros().filter(({ name }) => name !== 'orderby');
    const filtros = [...outros, { ...this.filtroOrdenacao, options: [opcao] }];
    this.aplicar(filtros);
    if (!this.isSeguindo) this.listar(this.filtroFacade.getQueryParams(filtros));
  }

  /** From now on the list follows the filters, wherever they are changed. */
  private seguir(): void {
    if (this.isSeguindo) return;
    this.isSeguindo = true;
    this.seguir$.next();
  }

  /** The page stands in the address, to be reloaded and shared. */
  private seguirPagina(): void {
    this.route.queryParamMap.pipe(takeUntilDestroyed()).subscribe((params) => {
      const page = Number(params.get('page'));
      if (page) this.store$.value.goToPage(page);
      else this.store$.value.resetState();
    });
  }
}
