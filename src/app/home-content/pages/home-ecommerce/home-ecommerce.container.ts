import { Component, computed, inject, type Signal, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { combineLatest, filter, map, merge, switchMap, take, withLatestFrom } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type BannerCarousel } from '@app/core/models/banner';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Produto } from '@app/core/models/produto';
import { type VitrineDedicada } from '@app/core/models/vitrine-dedicada';
import { HomeEcommerceComponent } from '@app/home-content/pages/home-ecommerce/home-ecommerce.component';
import { RequestStatus } from '@app/state/base/request-status';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { LojaSemEntregaService } from '@app/state/cart-checkout/endereco/loja-sem-entrega.service';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { type BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';
import { ProdutosFavoritosStore } from '@app/state/catalogue-customer/produtos/produtos-favoritos.store';
import { ProdutosMaisVendidosStore } from '@app/state/catalogue-customer/produtos/produtos-mais-vendidos.store';
import { ProdutosOfertasExclusivasStore } from '@app/state/catalogue-customer/produtos/produtos-ofertas-exclusivas.store';
import { ProdutosOfertasStore } from '@app/state/catalogue-customer/produtos/produtos-ofertas.store';
import { ProdutosVitrineDedicadaStore } from '@app/state/catalogue-customer/produtos/produtos-vitrine-dedicada.store';
import { VitrineDedicadaFacade } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.facade';

@Component({
  selector: 'qor-home-ecommerce-container',
  imports: [HomeEcommerceComponent],
  providers: [
    LISTAGEM_PROVIDERS,
    ProdutosFavoritosStore,
    ProdutosMaisVendidosStore,
    ProdutosOfertasExclusivasStore,
    ProdutosOfertasStore,
    ProdutosVitrineDedicadaStore,
  ],
  templateUrl: './home-ecommerce.container.html',
})
export class HomeEcommerceContainerComponent {
  private readonly router = inject(Router);
  private readonly bannerFacade = inject(BannerFacade);
  private readonly categoriasFacade = inject(ClassificacaoMercadologicaFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly cepFacade = inject(CepFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly vitrinesFacade = inject(VitrineDedicadaFacade);

  private readonly favoritosStore = inject(ProdutosFavoritosStore);
  private readonly maisVendidosStore = inject(ProdutosMaisVendidosStore);
  private readonly ofertasStore = inject(ProdutosOfertasStore);
  private readonly ofertasExclusivasStore = inject(ProdutosOfertasExclusivasStore);
  private readonly vitrinesStore = inject(ProdutosVitrineDedicadaStore);

  protected readonly listagem = inject(ListagemService);

  private readonly isLogged = toSignal(this.clienteFacade.isLogged$);

  /** Each part of the page is null as long as it may come: only the store's own refusal leaves none. */
  private readonly bannersEmCima = toSignal(this.bannerFacade.bannersVitrine$);
  private readonly bannersEmBaixo = toSignal(this.bannerFacade.bannersVitrineEmBaixo$);
  private readonly esperaEmCima = toSignal(this.bannerFacade.isEsperado$('vitrine'));
  private readonly esperaEmBaixo = toSignal(this.bannerFacade.isEsperado$('vitrineEmBaixo'));
  protected readonly firstCarousel = computed(() => this.bannersEmCima() ?? (this.esperaEmCima() ? null : SEM_BANNERS));
  protected readonly secondCarousel = computed(
    () => this.bannersEmBaixo() ?? (this.esperaEmCima() || this.esperaEmBaixo() ? null : SEM_BANNERS),
  );
  private readonly arvore = toSignal(this.categoriasFacade.arvore$, { initialValue: [] });
  private readonly esperaArvore = toSignal(this.categoriasFacade.esperada$);
  protected readonly categoriaItens = computed(() =>
    this.arvore().length || !this.esperaArvore() ? this.arvore() : null,
  );
  protected readonly ofertas = this.lista(this.ofertasStore);
  protected readonly maisVendidos = this.lista(this.maisVendidosStore);
  protected readonly ofertasExclusivas = this.doCliente(this.lista(this.ofertasExclusivasStore));
  protected readonly favoritos = this.doCliente(this.lista(this.favoritosStore));

  private readonly listas = [
    this.ofertasStore,
    this.maisVendidosStore,
    this.ofertasExclusivasStore,
    this.favoritosStore,
  ];
  /** Products couldn't be read, and the customer needn't wait for others. */
  protected readonly falhou = toSignal(
    combineLatest(this.listas.map(({ state$ }) => state$.pipe(map(({ status }) => status)))).pipe(
      map((status) => status.includes(RequestStatus.ERROR) && !status.includes(RequestStatus.LOADING)),
    ),
    { initialValue: false },
  );

  /** As this visit found them. Each keeps its place on the page until its products are there. */
  private readonly vitrines = signal<VitrineDedicada[] | null>(null);
  private readonly vitrinesComProdutos = toSignal(this.vitrinesStore.listaVitrinesArray$, { initialValue: [] });
  private readonly vitrinesError = toSignal(this.vitrinesStore.error$);
  private readonly vitrinesNaPagina = computed(() => {
    if (this.vitrinesComProdutos().length || this.vitrinesError() !== null) return this.vitrinesComProdutos();
    return this.vitrines()?.map(semProdutos) ?? null;
  });
  protected readonly vitrinesDedicadasPerfil = computed(
    () => this.vitrinesNaPagina()?.filter(({ perfil }) => perfil) ?? null,
  );
  protected readonly vitrinesDedicadas = computed(
    () => this.vitrinesNaPagina()?.filter(({ perfil }) => !perfil) ?? null,
  );

  private readonly filial = toSignal(inject(FilialFacade).filial$);
  private readonly bucketS3 = toSignal(inject(BucketsFacade).bucketS3$);
  /** The branch's own logo; the chain's where there is none. */
  protected readonly logoBusca = computed(() => this.logo(`filial-${this.filial()?.id}/`));
  protected readonly logoBuscaFallback = computed(() => this.logo(''));

  protected readonly cd = toSignal(this.cdFacade.cd$);
  private readonly isEntrega = toSignal(this.tipoEntregaFacade.isEntrega$);
  private readonly enderecoEntrega = toSignal(this.enderecoFacade.enderecoEntrega$);
  private readonly cepConsultado = toSignal(this.cepFacade.cep$);
  private readonly enderecoConsultado = toSignal(this.cepFacade.enderecoDoCepFormatado$);
  /** The visitor's. What was looked up last may never have come into force. */
  private readonly enderecoCep = computed(() => {
    const emVigor = this.enderecoEntrega();
    return emVigor?.cep === this.cepConsultado() ? this.enderecoConsultado() : emVigor?.endereco_formatado;
  });
  private readonly enderecoRetirada = toSignal(this.cdFacade.enderecoRetiradaCdSelecionado$);
  protected readonly isLojaAutonoma = toSignal(this.cdFacade.isLojaAutonoma$, { initialValue: false });
  /** A visitor without a CEP has no place to deliver to. */
  protected readonly isRetirada = computed(() => !this.isEntrega() || (!this.isLogged() && !this.enderecoCep()));
  protected readonly lojaSemEntrega = toSignal(inject(LojaSemEntregaService).nome$, { initialValue: '' });
  private readonly enderecosLidos = toSignal(this.enderecoFacade.loaded$);
  /** Null while it isn't known. */
  protected readonly endereco = computed(() => {
    if (!this.cd() || this.isLogged() === undefined) return null;
    if (this.isRetirada() || this.isLojaAutonoma()) return this.enderecoRetirada()?.endereco_formatado ?? '';
    if (!this.isLogged()) return this.enderecoCep() ?? '';
    return this.enderecoEntrega()?.endereco_formatado ?? (this.enderecosLidos() ? '' : null);
  });

  constructor() {
    this.maisVendidosStore.getMaisVendidos();
    this.ofertasStore.getVitrine();
    // The start asks for them too: its answer is a moment old.
    if (this.router.navigated || this.categoriaItens()?.length === 0) this.categoriasFacade.loadArvore();
    this.cdFacade.getCentroDistribuicaoRetirada();
    this.bannerFacade.getBannersVitrineSuperior();
    this.vitrinesFacade.getVitrines();
    this.getProdutosVitrines();
    this.bannerFacade.bannersVitrine$
      .pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.bannerFacade.getBannersVitrineInferior());
    this.verificaClienteLogado();
  }

  /** Lists that have failed tell of it again; banners, departments and showcases come along in silence. */
  protected tentarDeNovo(): void {
    for (const lista of this.listas) lista.tentarDeNovo();
    avisarDeVolta();
  }

  protected handleShowMoreClick(path: string): void {
    void this.router.navigateByUrl(`/${path}`);
  }

  /** What was typed by keyboard goes along. */
  protected handleSearchClick(termo: string): void {
    void this.router.navigateByUrl('/busca', { state: { termo } });
  }

  protected handleCategoriaItemClick({ link }: ClassificacaoMercadologica): void {
    void this.router.navigateByUrl(`/departamentos${link}`);
  }

  protected handleEnderecoClick(): void {
    void this.router.navigateByUrl('/entrega-retirada');
  }

  private logo(pasta: string): string {
    const bucket = this.bucketS3();
    return this.filial() && bucket ? `${bucket}/files/tema/${pasta}logo-busca.png?${Date.now()}` : '';
  }

  private lista({ produtos$, respondida$ }: BaseProdutosStore) {
    const produtos = toSignal(produtos$, { initialValue: [] });
    const isRespondida = toSignal(respondida$, { initialValue: false });
    return computed(() => (produtos().length || isRespondida() ? produtos() : null));
  }

  /** A visitor has none. */
  private doCliente(lista: Signal<Produto[] | null>) {
    return computed(() => (this.isLogged() === false ? [] : lista()));
  }

  /** Of the showcases as this visit finds them; those of an earlier visit are being loaded anew. */
  private getProdutosVitrines(): void {
    this.vitrinesFacade.esperadas$
      .pipe(
        filter((esperadas) => !esperadas),
        switchMap(() => this.vitrinesFacade.vitrines$),
        take(1),
        takeUntilDestroyed(),
      )
      .subscribe((vitrines) => {
        this.vitrines.set(vitrines);
        this.vitrinesStore.getVitrines({ vitrines });
      });
  }

  private verificaClienteLogado(): void {
    this.clienteFacade.cliente$
      .pipe(
        filter((cliente) => cliente !== null),
        switchMap(() => {
          this.favoritosStore.getFavoritos();
          this.ofertasExclusivasStore.getOfertasExclusivas();
          this.enderecoFacade.getEnderecosEntrega();
          return this.verificaEnderecoAtendido();
        }),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.tipoEntregaFacade.setFormaEntrega(false));
  }

  /** Tells when nothing can be delivered to the customer. */
  private verificaEnderecoAtendido() {
    const cepNaoAtendido$ = this.cepFacade.getData$.pipe(
      withLatestFrom(this.cepFacade.isLoaded$, this.cepFacade.error$, this.enderecoFacade.enderecoEntrega$),
      filter(([{ cep, cepAtendido, apenasRetirada }, isLoaded, error, endereco]) => {
        // Other addresses may only have been looked at. A check that fails, or ends with a reload, tells nothing.
        const isDoEndereco = isLoaded && error === null && cep === endereco?.cep;
        return isDoEndereco && cepAtendido !== null && (!cepAtendido || Boolean(apenasRetirada));
      }),
    );
    const semEndereco$ = this.enderecoFacade.enderecosEntregaLidos$.pipe(
      take(1),
      filter((enderecos) => !enderecos.length),
    );
    return merge(cepNaoAtendido$, semEndereco$);
  }
}

const SEM_BANNERS: BannerCarousel = { slides: [] };

const semProdutos = ({ id, descricao: title, perfil_ids }: VitrineDedicada) => ({
  id,
  title,
  perfil: perfil_ids.length > 0,
  produtos: null,
});
