/*
 * Gathers the data of the shop's home and hands it to the presentational component as one ordered
 * list of sections. The field initialisers turn each source into a function that returns its
 * sections, and `secoes` evaluates them all again when a signal they read changes. The constructor
 * then starts the requests; those for favourites, exclusive offers and delivery addresses wait for
 * a customer's record. The same record starts the check that may change the form of delivery. The
 * remaining handlers only navigate or retry.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { combineLatest, filter, map, merge, type Observable, switchMap, take, withLatestFrom } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { produtosSeLidos, seLido } from '@app/catalogue/listagem/se-lido';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type BannerCarousel } from '@app/core/models/banner';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Produto } from '@app/core/models/produto';
import { HomeEcommerceComponent } from '@app/home-content/pages/home-ecommerce/home-ecommerce.component';
import { type Secao } from '@app/home-content/pages/home-ecommerce/secoes';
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
import {
  ProdutosVitrineDedicadaStore,
  type VitrineProdutos,
} from '@app/state/catalogue-customer/produtos/produtos-vitrine-dedicada.store';
import { VitrineDedicadaFacade } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.facade';

/**
 * The product stores are provided here, so each instance of the page gets its own, and they are
 * destroyed with it.
 */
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
  private readonly layoutUtils = inject(LayoutUtilsService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly vitrinesFacade = inject(VitrineDedicadaFacade);

  private readonly favoritosStore = inject(ProdutosFavoritosStore);
  private readonly maisVendidosStore = inject(ProdutosMaisVendidosStore);
  private readonly ofertasStore = inject(ProdutosOfertasStore);
  private readonly ofertasExclusivasStore = inject(ProdutosOfertasExclusivasStore);
  private readonly vitrinesStore = inject(ProdutosVitrineDedicadaStore);

  protected readonly listagem = inject(ListagemService);

  /**
   * Has three states: undefined means that the login isn't known yet. `doCliente` and `endereco`
   * treat that differently from false.
   */
  private readonly isLogged = toSignal(this.clienteFacade.isLogged$);

  private readonly categoriaItens = seLido(this.categoriasFacade.loaded$, this.categoriasFacade.arvore$);
  private readonly isLoadingArvore = toSignal(this.categoriasFacade.loading$);

  /** The stores of all strips of products. `faixa` adds them. */
  private readonly listas: BaseProdutosStore[] = [];
  /** The sections from top to bottom. */
  private readonly partes: (() => Secao | Secao[])[] = [
    this.banners('banners', this.bannerFacade.bannersVitrine$),
    () =>
      this.layoutUtils.isDesktop()
        ? []
        : { tipo: 'departamentos', chave: 'departamentos', conteudo: this.categoriaItens() },
    this.doCliente(this.faixa('Ofertas exclusivas', this.ofertasExclusivasStore, pathDaOferta)),
    this.vitrines('perfil', this.vitrinesStore.listaVitrinesComPerfil$),
    this.faixa('Destaques', this.ofertasStore, () => 'destaques'),
    this.vitrines('todos', this.vitrinesStore.listaVitrinesSemPerfil$),
    this.banners('banners-em-baixo', this.bannerFacade.bannersVitrineEmBaixo$),
    this.doCliente(this.faixa('Favoritos', this.favoritosStore, () => 'favoritos')),
    this.faixa('Mais Vendidos', this.maisVendidosStore, () => 'mais-vendidos'),
  ];
  /**
   * A part may return one section or several; `flatMap` joins them in the order of `partes`, and
   * an empty array adds nothing.
   */
  protected readonly secoes = computed(() => this.partes.flatMap((parte) => parte()));
  /**
   * Has to stay below `partes`: `faixa` fills `listas` while that field is being initialised. With
   * an empty list, `combineLatest` would complete without a value and this would stay false. One
   * unread strip is enough for true; the showcases aren't in `listas` and don't count.
   */
  protected readonly naoLidos = toSignal(
    combineLatest(this.listas.map(({ naoLidos$ }) => naoLidos$)).pipe(map((naoLidos) => naoLidos.some(Boolean))),
    { initialValue: false },
  );

  private readonly filial = toSignal(inject(FilialFacade).filial$);
  private readonly bucketS3 = toSignal(inject(BucketsFacade).bucketS3$);
  /** The logo of this `filial`. If it can't be loaded, the header shows the general logo (`logoBuscaFallback`). */
  protected readonly logoBusca = computed(() => this.logo(`filial-${this.filial()?.id}/`));
  protected readonly logoBuscaFallback = computed(() => this.logo(''));

  protected readonly cd = toSignal(this.cdFacade.cd$);
  private readonly isEntrega = toSignal(this.tipoEntregaFacade.isEntrega$);
  private readonly enderecoEntrega = toSignal(this.enderecoFacade.enderecoEntrega$);
  private readonly enderecoRetirada = toSignal(this.cdFacade.enderecoRetiradaCdSelecionado$);
  protected readonly isLojaAutonoma = toSignal(this.cdFacade.isLojaAutonoma$, { initialValue: false });
  /** True if the customer has chosen pick-up, and for a visitor who hasn't given a CEP to deliver to. */
  protected readonly isRetirada = computed(() => !this.isEntrega() || (!this.isLogged() && !this.enderecoEntrega()));
  protected readonly lojaSemEntrega = toSignal(inject(LojaSemEntregaService).nome$, { initialValue: '' });
  private readonly enderecosLidos = toSignal(this.enderecoFacade.loaded$);
  /** The delivery or pick-up address that the page shows. Null while it is loading, empty if there is none. */
  protected readonly endereco = computed(() => {
    // Without the store or the login state it can't be decided which address applies, so it still
    // counts as loading.
    if (!this.cd() || this.isLogged() === undefined) return null;
    if (this.isRetirada() || this.isLojaAutonoma()) return this.enderecoRetirada()?.endereco_formatado ?? '';
    // No delivery address means '' only once the addresses have been read; before that it is null,
    // so that "none" isn't shown too early.
    return this.enderecoEntrega()?.endereco_formatado ?? (this.enderecosLidos() ? '' : null);
  });

  constructor() {
    this.maisVendidosStore.getMaisVendidos();
    this.ofertasStore.getVitrine();
    // Skips the request if the tree is already there or on its way; an empty tree is requested
    // again.
    if (!this.categoriaItens()?.length && !this.isLoadingArvore()) this.categoriasFacade.loadArvore();
    this.cdFacade.getCentroDistribuicaoRetirada();
    this.bannerFacade.getBannersVitrineSuperior();
    this.vitrinesFacade.getVitrines();
    // `vitrines$` is followed only after loading has finished, so the store isn't asked for
    // products of a list that is still incomplete. Each later list makes it request them again.
    this.vitrinesFacade.isLoaded$
      .pipe(
        filter(Boolean),
        switchMap(() => this.vitrinesFacade.vitrines$),
        takeUntilDestroyed(),
      )
      .subscribe((vitrines) => this.vitrinesStore.getVitrines({ vitrines }));
    // The lower banners are requested only after the upper ones have arrived, and again whenever
    // the upper ones emit a new value that isn't null.
    this.bannerFacade.bannersVitrine$
      .pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.bannerFacade.getBannersVitrineInferior());
    this.verificaClienteLogado();
  }

  /** Requests the products that couldn't be read. `avisarDeVolta` retries all other failed requests. */
  protected tentarDeNovo(): void {
    // Covers only the strips registered by `faixa`.
    for (const lista of this.listas) lista.tentarDeNovo();
    avisarDeVolta();
  }

  protected handleShowMoreClick(path: string): void {
    void this.router.navigateByUrl(`/${path}`);
  }

  protected handleSearchClick(termo: string): void {
    // The term travels in the navigation state, so it doesn't appear in the URL.
    void this.router.navigateByUrl('/busca', { state: { termo } });
  }

  protected handleCategoriaItemClick({ link }: ClassificacaoMercadologica): void {
    // `link` is appended without a separator, so it must bring its own leading slash.
    void this.router.navigateByUrl(`/departamentos${link}`);
  }

  protected handleEnderecoClick(): void {
    void this.router.navigateByUrl('/entrega-retirada');
  }

  /**
   * Builds the address of a logo, or '' until both the `filial` and the bucket are known; this
   * also keeps 'filial-undefined' out of the path. For the folder 'filial-7/' it ends in
   * '/files/tema/filial-7/logo-busca.png' plus the current time. The time gets round the browser's
   * cache, and as the callers are computed signals, it stays the same until the `filial` or the
   * bucket changes.
   */
  private logo(pasta: string): string {
    const bucket = this.bucketS3();
    return this.filial() && bucket ? `${bucket}/files/tema/${pasta}logo-busca.png?${Date.now()}` : '';
  }

  /**
   * Call this only while the fields are being initialised, because `toSignal` needs the injection
   * context. The returned function just reads the signal, so `secoes` can call it repeatedly.
   * Content is null as long as there are no banners.
   */
  private banners(chave: string, banners$: Observable<BannerCarousel | null>): () => Secao {
    const banners = toSignal(banners$, { initialValue: null });
    return () => ({ tipo: 'banners', chave, conteudo: banners()?.slides ?? null, banners: banners() });
  }

  /** While the showcases are loading, returns one section without content, as a placeholder. */
  private vitrines(chave: string, vitrines$: Observable<VitrineProdutos[]>): () => Secao[] {
    // Only a missing list leads to the placeholder; a list that was read but is empty gives no
    // section at all. A showcase with id 7 gets the key 'vitrine-7' and the path 'vitrines/7'. The
    // placeholder uses `chave` instead, which keeps those of the two groups apart.
    const vitrines = seLido(this.vitrinesStore.loaded$, vitrines$);
    return () =>
      vitrines()?.map(({ id, title, produtos: conteudo }) => ({
        tipo: 'produtos',
        chave: `vitrine-${id}`,
        conteudo,
        title,
        path: `vitrines/${id}`,
      })) ?? [{ tipo: 'produtos', chave, conteudo: null, title: '', path: null }];
  }

  /** Returns a strip of products. `path` returns the path of the page that shows all of them, or null. */
  private faixa(title: string, store: BaseProdutosStore, path: typeof pathDaOferta): () => Secao {
    // Registers the store for `naoLidos` and `tentarDeNovo`, so it must happen during
    // initialisation and not in the returned function, which runs many times. The title doubles as
    // the section's key and therefore has to be unique.
    this.listas.push(store);
    const produtos = produtosSeLidos(store);
    return () => ({ tipo: 'produtos', chave: title, conteudo: produtos(), title, path: path(produtos()) });
  }

  /** Visitors don't see this section. */
  private doCliente(secao: () => Secao): () => Secao {
    // Compares with false on purpose: while the login is unknown, the section keeps its own
    // content and its place. Empty content, unlike null, means loaded with nothing to show.
    return () => (this.isLogged() === false ? { ...secao(), conteudo: [] } : secao());
  }

  /**
   * Does nothing until a customer's record arrives. Each new record repeats the three requests,
   * and `switchMap` replaces the address check of the previous one. `setFormaEntrega(false)` is
   * called whenever that check emits.
   */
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

  /** Emits if the customer has no saved address, or if the store doesn't deliver to the delivery address. */
  private verificaEnderecoAtendido() {
    // Only `getData$` triggers this check; `withLatestFrom` just adds the latest state and lets
    // nothing through until the other three have emitted once.
    const cepNaoAtendido$ = this.cepFacade.getData$.pipe(
      withLatestFrom(this.cepFacade.isLoaded$, this.cepFacade.error$, this.enderecoFacade.enderecoEntrega$),
      filter(([{ cep, cepAtendido, apenasRetirada }, isLoaded, error, endereco]) => {
        // Use only a successful look-up of the delivery address: `getData$` also emits the answers for other CEPs that
        // the customer has typed.
        const isDoEndereco = isLoaded && error === null && cep === endereco?.cep;
        // Null means that there is no answer about the CEP yet. A CEP that is served passes only
        // if `apenasRetirada` is set: true with false emits nothing, true with true emits, and
        // false always does.
        return isDoEndereco && cepAtendido !== null && (!cepAtendido || Boolean(apenasRetirada));
      }),
    );
    // `take` comes before `filter`, so only the first list that was read counts. The other way
    // round, it would wait for an empty list and react when the customer deletes the last address
    // later.
    const semEndereco$ = this.enderecoFacade.enderecosEntregaLidos$.pipe(
      take(1),
      filter((enderecos) => !enderecos.length),
    );
    return merge(cepNaoAtendido$, semEndereco$);
  }
}

/**
 * The first product's tag stands for the whole strip. It is encoded because it becomes one segment
 * of the path: 'leve 2/pague 1' gives 'oferta/leve%202%2Fpague%201'. While the products are
 * loading, or if there are none or the first has no tag, the result is null.
 */
const pathDaOferta = (produtos: Produto[] | null): string | null => {
  const tag = produtos?.[0]?.oferta?.tag;
  return tag ? `oferta/${encodeURIComponent(tag)}` : null;
};
