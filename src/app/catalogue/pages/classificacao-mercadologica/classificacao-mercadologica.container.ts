import { afterNextRender, Component, computed, inject, linkedSignal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { switchMap } from 'rxjs';
import { acompanhar, acompanharEndereco, enderecoDaPagina, paginaDe } from '@app/catalogue/listagem/acompanhar';
import { FiltrosDaPagina } from '@app/catalogue/listagem/filtros-da-pagina';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { comInicio, marcarSomente } from '@app/catalogue/listagem/opcoes';
import { ClassificacaoMercadologicaComponent } from '@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.component';
import { ListaProdutosDesktopComponent } from '@app/catalogue/presentation/listagem-desktop/lista-produtos-desktop.component';
import { ListaProdutosComponent } from '@app/catalogue/presentation/listagem/lista-produtos.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Filtro, type FiltroOpcao } from '@app/core/models/filtro';
import { FiltroOrigem } from '@app/core/models/tabelas/filtro-origem';
import { FiltroTipo } from '@app/core/models/tabelas/filtro-tipo';
import { injectInFront } from '@app/core/navigation/in-front';
import { ModalService } from '@app/core/overlays/modal.service';
import { WindowCodeService } from '@app/core/overlays/window-code.service';
import { BreadcrumbStore } from '@app/shell/breadcrumb/breadcrumb.store';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { ProdutosDepartamentoStore } from '@app/state/catalogue-customer/produtos/produtos-departamento.store';
import { ProdutosSecaoStore } from '@app/state/catalogue-customer/produtos/produtos-secao.store';

/** Shows all departments, or the products of one department or section. */
@Component({
  selector: 'qor-classificacao-mercadologica-container',
  imports: [ClassificacaoMercadologicaComponent, ListaProdutosComponent, ListaProdutosDesktopComponent],
  providers: [LISTAGEM_PROVIDERS, FiltrosDaPagina, ProdutosDepartamentoStore, ProdutosSecaoStore],
  templateUrl: './classificacao-mercadologica.container.html',
})
export class ClassificacaoMercadologicaContainerComponent {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly bannerFacade = inject(BannerFacade);
  private readonly categoriasFacade = inject(ClassificacaoMercadologicaFacade);
  private readonly filtroFacade = inject(FiltroFacade);
  private readonly modalService = inject(ModalService);
  private readonly windowCode = inject(WindowCodeService);
  private readonly departamentoStore = inject(ProdutosDepartamentoStore);
  private readonly secaoStore = inject(ProdutosSecaoStore);
  private readonly layoutUtils = inject(LayoutUtilsService);
  private readonly filtrosDaPagina = inject(FiltrosDaPagina);
  protected readonly listagem = inject(ListagemService);

  private readonly isInFront = injectInFront();
  protected readonly isSite = this.layoutUtils.isSite();

  private readonly params = toSignal(this.route.paramMap);
  private readonly departamentoLink = computed(() => {
    const departamento = this.params()?.get('departamento');
    return departamento ? `/${departamento}` : '';
  });
  protected readonly arvore = toSignal(this.categoriasFacade.arvore$, { initialValue: [] });
  private readonly arvoreLoaded = toSignal(this.categoriasFacade.loaded$);
  private readonly arvoreLoading = toSignal(this.categoriasFacade.loading$);
  protected readonly semArvore = computed(() => Boolean(this.arvoreLoaded()) && !this.arvore().length);
  protected readonly departamento = computed(() => this.arvore().find(({ link }) => link === this.departamentoLink()));
  /**
   * Whether the page shows all departments instead of products. True if the URL names no department. In the phone app
   * also true if the URL names an unknown department.
   */
  protected readonly isArvore = computed(
    () => !this.departamentoLink() || (!this.isSite && this.arvoreLoaded() && !this.departamento()),
  );

  protected readonly filtros = this.filtrosDaPagina.grupos;
  /** The section that is checked in the filter "Seções". Each option's value is the link of a section. */
  private readonly secao = computed(() => {
    const escolhida = marcada(this.filtros());
    return this.departamento()?.children?.find(({ link }) => link === escolhida);
  });
  private readonly cmId = computed(() => (this.secao() ?? this.departamento())?.classificacao_mercadologica_id);
  private readonly page = linkedSignal({ source: this.filtrosDaPagina.query, computation: () => 1 });

  private readonly store = computed(() => (this.secao() ? this.secaoStore : this.departamentoStore));
  private readonly store$ = toObservable(this.store);
  protected readonly produtos = toSignal(this.store$.pipe(switchMap(({ produtos$ }) => produtos$)));
  protected readonly paginator = toSignal(this.store$.pipe(switchMap(({ paginator$ }) => paginator$)));
  private readonly storeLoaded = toSignal(this.store$.pipe(switchMap(({ loaded$ }) => loaded$)));
  private readonly produtosNaoLidos = toSignal(this.store$.pipe(switchMap(({ naoLidos$ }) => naoLidos$)));
  protected readonly naoLidos = computed(() => Boolean(this.produtosNaoLidos()) || this.semArvore());
  private readonly filtrosLoaded = toSignal(this.filtroFacade.loaded$);
  private readonly isOverlay = toSignal(inject(LoadingFacade).isLoading$);
  protected readonly loading = computed(() => !this.storeLoaded() && !(this.arvoreLoaded() && !this.departamento()));
  protected readonly loaded = computed(() => this.storeLoaded() && this.filtrosLoaded() && !this.isOverlay());

  protected readonly carousel = toSignal(
    toObservable(this.cmId).pipe(switchMap((id) => this.bannerFacade.bannersDoDepartamento$(id ?? 0))),
  );
  protected readonly isLogged = toSignal(inject(ClienteFacade).isLogged$);

  private readonly trilha = toSignal(inject(BreadcrumbStore).breadcrumbs$, { initialValue: [] });
  /** The text of the last breadcrumb is the department's name, which is unknown until the departments have loaded. */
  protected readonly breadcrumbs = computed(() => {
    const ultimo = this.trilha().at(-1);
    const no = this.arvore().find(({ link }) => link === `/${ultimo?.link.split('/')[1]}`);
    return ultimo && no ? [...this.trilha().slice(0, -1), { ...ultimo, label: no.descricao }] : this.trilha();
  });

  constructor() {
    const ordenacao = comInicio(this.filtroFacade.filtroOrdenacao);
    this.filtrosDaPagina.iniciar({
      origem: FiltroOrigem.classificacaoMercadologica,
      ordenacao,
      locais: () => this.filtroSecoes(),
      pedir: () => this.pedirDoNo(),
    });
    if (this.isSite) {
      acompanharEndereco(
        (params) => this.page.set(paginaDe(params)),
        () => enderecoDaPagina(this.page()),
      );
    }
    acompanhar(
      () => this.cmId() ?? null,
      () => this.pedirDoNo(),
    );
    acompanhar(
      () => {
        const cmId = this.cmId();
        // On a phone the first request has no filter and no sort order, so that the server's defaults apply.
        const iniciais = this.layoutUtils.isMobile() ? [] : [...this.filtroSecoes(), ordenacao];
        const filtro = this.filtrosDaPagina.query() || this.filtroFacade.getQueryParams(iniciais);
        return cmId ? { cmId, filtro, page: this.page(), isSecao: Boolean(this.secao()) } : null;
      },
      ({ isSecao, ...consulta }) => {
        if (isSecao) this.secaoStore.getProdutosBySecao(consulta);
        else this.departamentoStore.getProdutosByDepartamento(consulta);
      },
    );

    const breadcrumbStore = inject(BreadcrumbStore);
    afterNextRender(() =>
      breadcrumbStore.init({
        data: this.route.snapshot.data,
        pathFromRoot: [],
        customLink: `departamentos${this.departamentoLink()}`,
      }),
    );
  }

  ionViewWillEnter(): void {
    if (!this.arvore().length && !this.arvoreLoading()) this.categoriasFacade.loadArvore();
  }

  protected tentarDeNovo(): void {
    if (this.semArvore()) this.categoriasFacade.loadArvore();
    else this.store().tentarDeNovo();
  }

  protected abrir({ link }: ClassificacaoMercadologica): void {
    void this.router.navigateByUrl(`/departamentos${link}`);
  }

  /** Checks the pressed quick filter. A second press doesn't uncheck it. */
  protected externalFilterClick(opcao: FiltroOpcao): void {
    const secoes = this.filtros().find(isSecoes);
    // Drop filters such as brands, which may not exist in the new section. `aplicar` keeps the sort order.
    if (secoes?.options.some(({ value }) => value === opcao.value)) {
      this.filtrosDaPagina.aplicar([marcarSomente(secoes, opcao.value)]);
    } else {
      this.filtrosDaPagina.marcar(opcao);
    }
  }

  protected async filterClick(): Promise<void> {
    if (!this.isSite) {
      this.filtrosDaPagina.abrir();
      return;
    }
    this.filtrosDaPagina.guardar();
    this.filtroFacade.setFiltroAtivo(FiltroOrigem.classificacaoMercadologica);
    const codigo = await this.windowCode.load(() => import('@app/catalogue/listagem/filtro-container.component'));
    if (!codigo) return;
    const filtro = this.modalService.openModal(codigo.FiltroContainerComponent, {
      showCloseButton: false,
      fullscreen: true,
    });
    if (!filtro) return;
    filtro.instance.navegacaoConfirma = false;
    filtro.instance.filtroAplicado.subscribe(() => void this.modalService.clearModal());
  }

  protected loadMore(): void {
    this.store().nextPage();
  }

  protected goToPage(page: number): void {
    this.page.set(page);
  }

  protected filtersChange(filtros: Filtro[]): void {
    const departamento = this.departamento();
    if (!departamento) return;
    const link = marcada(filtros) ?? departamento.link;
    if (link === (marcada(this.filtros()) ?? departamento.link)) {
      this.filtrosDaPagina.aplicar(filtros);
      return;
    }
    // The chosen section opens as a page of its own. The new array makes this page's filter panel forget the choice,
    // because the customer may return to this page.
    this.filtrosDaPagina.oferecidos.update((oferecidos) => [...oferecidos]);
    // The filter panel emits a choice half a second after the press: by then the customer may have left this page.
    if (this.isInFront()) void this.router.navigateByUrl(`/departamentos${link}`);
  }

  protected onBreadCrumbClick(link: string): void {
    void this.router.navigateByUrl(link);
  }

  private filtroSecoes(): Filtro[] {
    const departamento = this.departamento();
    if (!departamento) return [];
    const { link: todos, children } = departamento;
    const secao = `${todos}/${this.params()?.get('secao')}`;
    const inicial = children?.some(({ link }) => link === secao) ? secao : todos;
    const options = children ? [{ label: 'Todos', value: todos }] : [];
    options.push(...(children ?? []).map(({ descricao, link }) => ({ label: descricao, value: link })));
    return [
      comInicio({
        label: 'Seções',
        name: 'secoes',
        type: FiltroTipo.EXTERNAL,
        multiple: false,
        options: options.map((option) => ({ ...option, checked: option.value === inicial })),
      }),
    ];
  }

  private pedirDoNo(): void {
    const cmId = this.cmId();
    if (!cmId) return;
    this.bannerFacade.getBannersDepartamentos(cmId);
    if (this.secao()) this.filtroFacade.getFiltroApiSecao(cmId, this.filtroSecoes());
    else this.filtroFacade.getFiltroApiDepartamento(cmId, this.filtroSecoes());
  }
}

const isSecoes = ({ name }: Filtro): boolean => name === 'secoes';

const marcada = (filtros: Filtro[]): string | undefined =>
  filtros.find(isSecoes)?.options.find(({ checked }) => checked)?.value;
