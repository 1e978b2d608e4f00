/*
 * Loads everything that the product page needs and carries out what `ProdutoComponent` reports. A
 * new id in the route starts the requests for details, combo, reviews, similar products and
 * suggestions, and their stores feed the template through signals. The template depends on the
 * details alone: with them it shows the product, without an answer a retry, and otherwise a
 * spinner. The page stays alive while another one covers it, so entering and leaving are tracked
 * in `foiCoberta`, and views are counted only while it is in front.
 */
import { Component, computed, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type ParamMap, Router } from '@angular/router';
import { distinctUntilChanged, filter, map } from 'rxjs';
import { LISTAGEM_PROVIDERS, ListagemService } from '@app/catalogue/listagem/listagem.service';
import { produtoBreadcrumb } from '@app/catalogue/pages/produto/produto-breadcrumb';
import { ProdutoComponent } from '@app/catalogue/pages/produto/produto.component';
import { type AvaliacaoEnviada } from '@app/catalogue/presentation/produto/avaliacoes.component';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { ShareService } from '@app/core/device/share.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type Produto } from '@app/core/models/produto';
import { whileInFront } from '@app/core/navigation/in-front';
import { MessageService } from '@app/core/overlays/message.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { LeveTambemStore } from '@app/state/catalogue-customer/produto-pagina/leve-tambem.store';
import { ProdutoDetalhesStore } from '@app/state/catalogue-customer/produto-pagina/produto-detalhes.store';
import { SimilaresCompareStore } from '@app/state/catalogue-customer/produto-pagina/similares-compare.store';
import { BreadcrumbModule } from '@app/ui-kit/breadcrumb/breadcrumb.module';
import { LoadingSpinnerModule } from '@app/ui-kit/loading/loading-spinner.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * A missing parameter gives 0 and a text that isn't a number gives NaN. Both are falsy, which the
 * constructor relies on.
 */
const produtoDaRota = (params: ParamMap) => Number(params.get('id'));

@Component({
  selector: 'qor-produto-container',
  imports: [BreadcrumbModule, NaoLidoComponent, LoadingSpinnerModule, ProdutoComponent, ScreenTitleModule],
  providers: [LISTAGEM_PROVIDERS, LeveTambemStore, ProdutoDetalhesStore, SimilaresCompareStore],
  template: `
    <div class="qor-page-content">
      @if (isDesktop) {
        <qor-breadcrumb [breadcrumbs]="breadcrumbs()" (breadCrumbClick)="onBreadCrumbClick($event)" />
      }
      @if (detalhes()) {
        <qor-produto
          [produtoDetalhes]="detalhes()"
          [produtosCompare]="produtosCompare()"
          [produtosLeveTambem]="produtosLeveTambem()"
          [combo]="combo()"
          [avaliacao]="avaliacao()"
          [usuarioLogado]="isLogged()"
          [aviseMeEnviados]="listagem.aviseMeEnviados()"
          [produtosNoCarrinho]="listagem.produtosNoCarrinho()"
          [combosNoCarrinho]="combosNoCarrinho()"
          [isDesktop]="isDesktop"
          (produtoChanged)="listagem.setItemCarrinho($event)"
          (aviseMeClick)="listagem.aviseMe($event)"
          (addListClick)="listagem.adicionarNaLista($event)"
          (compartilharProduto)="compartilhar($event)"
          (avaliarProduto)="avaliar($event)"
        />
      } @else if (semResposta()) {
        <qor-screen-title #bar title="Produto" leftIcon="icon-arrow_back" leftIconColor="secondary" />
        <qor-wide-title [bar]="bar" />
        <qor-nao-lido text="Não foi possível carregar o produto." (tentarDeNovo)="carregar()" />
      } @else {
        <qor-loading-spinner />
      }
    </div>
  `,
  styles: `
    qor-breadcrumb,
    qor-wide-title {
      max-width: 81.25rem;
      margin: 0 auto;
      padding: 1rem;
    }

    qor-loading-spinner {
      display: block;
      margin: 40vh auto 0;
    }
  `,
})
export class ProdutoContainerComponent {
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly messageService = inject(MessageService);
  private readonly recusaService = inject(RecusaService);
  private readonly shareService = inject(ShareService);
  private readonly detalhesStore = inject(ProdutoDetalhesStore);
  private readonly similaresStore = inject(SimilaresCompareStore);
  private readonly leveTambemStore = inject(LeveTambemStore);
  protected readonly listagem = inject(ListagemService);

  protected readonly isDesktop = inject(LayoutUtilsService).isDesktop();
  protected readonly detalhes = toSignal(this.detalhesStore.detalhes$);
  protected readonly semResposta = toSignal(this.detalhesStore.semResposta$);
  protected readonly combo = toSignal(this.detalhesStore.combo$);
  protected readonly avaliacao = toSignal(this.detalhesStore.avaliacao$);
  /**
   * Starts as an empty list, because the input that receives it doesn't accept undefined. The same
   * holds for the next signal.
   */
  protected readonly produtosCompare = toSignal(this.similaresStore.produtos$, { initialValue: [] });
  protected readonly produtosLeveTambem = toSignal(this.leveTambemStore.produtos$, { initialValue: [] });
  protected readonly combosNoCarrinho = toSignal(inject(CarrinhoItensFacade).combosNoCarrinho$);
  protected readonly isLogged = toSignal(this.clienteFacade.isLogged$);
  private readonly filial = toSignal(inject(FilialFacade).filial$);
  private readonly arvore = toSignal(inject(ClassificacaoMercadologicaFacade).arvore$);
  /**
   * Recomputed when either the department tree or the details arrive, in whichever order that
   * happens.
   */
  protected readonly breadcrumbs = computed(() => produtoBreadcrumb(this.arvore(), this.detalhes()?.produto));

  private readonly rota = inject(ActivatedRoute);
  /**
   * Set when the page is first left and never reset, since from then on every entry is a return.
   */
  private foiCoberta = false;

  constructor() {
    // `paramMap` emits the current parameters on subscription, so this also starts the first load.
    // Comparing the ids prevents a reload when only another part of the route changes.
    this.rota.paramMap.pipe(map(produtoDaRota), distinctUntilChanged(), takeUntilDestroyed()).subscribe((produtoId) => {
      // Requested even if the id is 0 or NaN, while the requests below are skipped for such ids.
      this.detalhesStore.getDetalhes({ produtoId });
      if (!produtoId) return;
      this.detalhesStore.getCombo({ produtoId });
      this.detalhesStore.getAvaliacao({ produtoId });
      this.similaresStore.getSimilaresCompare({ produtoId });
      this.leveTambemStore.getLeveTambem({ produtoId });
    });
    // Reports each view of a product to analytics. Empty details are filtered out first, so they
    // don't count as a change between two products. `distinctUntilChanged` must follow
    // `whileInFront` to catch the repeated value, and it compares by reference: a new details
    // object counts as a new view even for the same product.
    this.detalhesStore.detalhes$
      .pipe(
        filter((detalhes) => Boolean(detalhes?.produto)),
        whileInFront(),
        distinctUntilChanged(), // returning to the page emits the same product again
        takeUntilDestroyed(),
      )
      .subscribe((detalhes) => detalhes && this.analyticsFacade.visualizarItem(detalhes.produto));
  }

  /**
   * Loads the product again if it is missing when the customer returns to this page. After a change of the store (`cd`)
   * on another page, loading may have failed.
   */
  ionViewWillEnter(): void {
    // Ionic calls this on the first entry too, when the request from the constructor is still
    // running and the details are missing as well. Without `foiCoberta`, the product would then be
    // requested twice.
    if (this.foiCoberta && !this.detalhes()) this.carregar();
  }

  ionViewDidLeave(): void {
    this.foiCoberta = true;
  }

  /**
   * Requests the details alone, for the retry button and for the return to the page. The id is
   * taken from the route again, so it matches the product now in the address.
   */
  protected carregar(): void {
    this.detalhesStore.getDetalhes({ produtoId: produtoDaRota(this.rota.snapshot.paramMap) });
  }

  protected compartilhar({ descricao, produto_id, link }: Produto): void {
    if (this.isDesktop) {
      // On the desktop, the address of the page is itself the link to share. The message appears
      // only if copying reports success.
      if (this.shareService.shareLinkOnDesktop(location.href)) {
        void this.messageService.openInfoMessage('Link do produto copiado!', 2);
      }
      return;
    }
    // Elsewhere the link is built on the store's own website instead of the current address. For
    // product 9001 with the link `cafe`, it ends in `/produtos/detalhe/9001/cafe`.
    const site = this.filial()?.site_url;
    // Without a store or its website there is no address to share, so nothing opens.
    if (!site) return;
    void this.shareService.shareLink({
      title: '',
      text: `${descricao}\n`,
      url: `${site}/produtos/detalhe/${produto_id}/${link}`,
      dialogTitle: 'Compartilhar com:',
    });
  }

  protected avaliar({ avaliacao, descricao }: AvaliacaoEnviada): void {
    // Held from here on, so the review stays with this product even if the customer becomes known
    // only after the page has moved on to another.
    const produto = this.detalhes()?.produto;
    if (!produto) return;
    // The review needs the customer's id, so it waits for the stream to deliver one. `destroyRef`
    // is passed explicitly because this method runs outside an injection context, and leaving the
    // page for good ends the wait.
    this.clienteFacade.clienteConhecido$.pipe(takeUntilDestroyed(this.destroyRef)).subscribe({
      next: ({ id }) =>
        this.detalhesStore.addAvaliacao({
          aprovado: false,
          avaliacao,
          produto_id: produto.produto_id,
          descricao,
          cliente_id: id,
        }),
      // Receives failures in finding out the customer. The outcome of `addAvaliacao` doesn't pass
      // through this stream.
      error: (falha: ApiError) => this.recusaService.mostrar(falha),
    });
  }

  /**
   * The links from `produtoBreadcrumb` have no leading slash: `home` becomes `/home`.
   */
  protected onBreadCrumbClick(link: string): void {
    void this.router.navigateByUrl(`/${link}`);
  }
}
