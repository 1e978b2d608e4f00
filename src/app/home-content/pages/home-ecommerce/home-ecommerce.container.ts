import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, merge, switchMap, take, withLatestFrom } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type VitrineDedicada } from '@app/core/models/vitrine-dedicada';
import { HomeEcommerceComponent } from '@app/home-content/pages/home-ecommerce/home-ecommerce.component';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { PRIMEIRA_PAGINA } from '@app/state/catalogue-customer/produtos/base-produtos.store';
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

  protected readonly isMobile = inject(ENVIRONMENT).isApp;

  protected readonly firstCarousel = toSignal(this.bannerFacade.bannersVitrine$);
  protected readonly secondCarousel = toSignal(this.bannerFacade.bannersVitrineEmBaixo$);
  protected readonly isLoadingBanners = toSignal(this.bannerFacade.loading$, { initialValue: false });
  protected readonly categoriaItens = toSignal(this.categoriasFacade.arvore$);
  protected readonly ofertasExclusivas = toSignal(this.ofertasExclusivasStore.produtos$, { initialValue: [] });
  protected readonly ofertas = toSignal(this.ofertasStore.produtos$, { initialValue: [] });
  protected readonly favoritos = toSignal(this.favoritosStore.produtos$, { initialValue: [] });
  protected readonly maisVendidos = toSignal(this.maisVendidosStore.produtos$, { initialValue: [] });

  /** As this visit found them. Each keeps its place on the page until its products are there. */
  private readonly vitrines = signal<VitrineDedicada[]>([]);
  private readonly vitrinesComProdutos = toSignal(this.vitrinesStore.listaVitrinesArray$, { initialValue: [] });
  private readonly vitrinesError = toSignal(this.vitrinesStore.error$);
  protected readonly isLoadingVitrines = computed(
    () => !this.vitrinesComProdutos().length && this.vitrinesError() === null,
  );
  private readonly vitrinesNaPagina = computed(() =>
    this.isLoadingVitrines() ? this.vitrines().map(semProdutos) : this.vitrinesComProdutos(),
  );
  protected readonly vitrinesDedicadasPerfil = computed(() => this.vitrinesNaPagina().filter(({ perfil }) => perfil));
  protected readonly vitrinesDedicadas = computed(() => this.vitrinesNaPagina().filter(({ perfil }) => !perfil));

  private readonly filial = toSignal(inject(FilialFacade).filial$);
  private readonly bucketS3 = toSignal(inject(BucketsFacade).bucketS3$);
  /** The branch's own logo; the chain's where there is none. */
  protected readonly logoBusca = computed(() => this.logo(`filial-${this.filial()?.id}/`));
  protected readonly logoBuscaFallback = computed(() => this.logo(''));

  private readonly cd = toSignal(this.cdFacade.cd$);
  /** Not the showcases' products: they have placeholders of their own, and come a request later. */
  private readonly loadings = [
    this.ofertasExclusivasStore.loading$,
    this.ofertasStore.loading$,
    this.favoritosStore.loading$,
    this.maisVendidosStore.loading$,
    this.vitrinesFacade.loading$,
    this.categoriasFacade.loading$,
  ].map((loading$) => toSignal(loading$, { initialValue: false }));
  protected readonly isInitialLoading = computed(() => !this.cd() || this.loadings.some((isLoading) => isLoading()));

  private readonly isEntrega = toSignal(this.tipoEntregaFacade.isEntrega$);
  private readonly isLogged = toSignal(this.clienteFacade.isLogged$);
  private readonly enderecoCep = toSignal(this.cepFacade.enderecoDoCepFormatado$);
  private readonly enderecoEntrega = toSignal(this.enderecoFacade.enderecoEntrega$);
  private readonly enderecoRetirada = toSignal(this.cdFacade.enderecoRetiradaCdSelecionado$);
  protected readonly isLojaAutonoma = toSignal(this.cdFacade.isLojaAutonoma$, { initialValue: false });
  /** A visitor without a CEP has no place to deliver to. */
  protected readonly isRetirada = computed(() => !this.isEntrega() || (!this.isLogged() && !this.enderecoCep()));
  protected readonly endereco = computed(() => {
    if (!this.cd()) return '';
    if (this.isRetirada() || this.isLojaAutonoma()) return this.enderecoRetirada()?.endereco_formatado ?? '';
    return (this.isLogged() ? this.enderecoEntrega()?.endereco_formatado : this.enderecoCep()) ?? '';
  });

  constructor() {
    this.maisVendidosStore.getMaisVendidos();
    this.ofertasStore.getVitrine();
    this.categoriasFacade.loadArvore();
    this.cdFacade.getCentroDistribuicaoRetirada();
    this.bannerFacade.getBannersVitrineSuperior();
    this.vitrinesFacade.getVitrines();
    this.getProdutosVitrines();
    this.bannerFacade.bannersVitrine$
      .pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.bannerFacade.getBannersVitrineInferior());
    this.verificaClienteLogado();
  }

  protected handleShowMoreClick(path: string): void {
    void this.router.navigateByUrl(`/${path}`);
  }

  protected handleSearchClick(): void {
    void this.router.navigateByUrl('/busca');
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

  /** Of the showcases as this visit finds them; those of an earlier visit are being loaded anew. */
  private getProdutosVitrines(): void {
    this.vitrinesFacade.isLoaded$
      .pipe(
        filter(Boolean),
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
    const semEndereco$ = this.enderecoFacade.enderecosEntregaArray$.pipe(
      withLatestFrom(this.enderecoFacade.loaded$),
      filter(([, isLoaded]) => isLoaded),
      take(1),
      filter(([enderecos]) => !enderecos.length),
    );
    return merge(cepNaoAtendido$, semEndereco$);
  }
}

const semProdutos = ({ id, descricao: title, perfil_ids }: VitrineDedicada) => ({
  id,
  title,
  perfil: perfil_ids.length > 0,
  produtos: [],
  paginator: PRIMEIRA_PAGINA,
});
