/*
 * Connects the replacement page to the state, the two product stores and the navigation. Entering
 * the page copies the unavailable products and loads similar ones for the first. Choices go to the
 * facade, which holds them until they are added to the cart. Leaving runs through the facade too:
 * its list is reset first, and the page closes after that. `isAberta` tells the two phases apart,
 * and the guard, the clean-up and the sending all depend on it.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter } from 'rxjs';
import {
  SubstituirProdutoComponent,
  type SubstitutoAlterado,
} from '@app/checkout/pages/substituir-produto/substituir-produto.component';
import { type ProdutoIndisponivel } from '@app/core/models/substituicao';
import { isDeslizando } from '@app/core/navigation/deslizando';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { whileInFront } from '@app/core/navigation/in-front';
import { DialogService } from '@app/core/overlays/dialog.service';
import { SubstituirProdutoFacade } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.facade';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { SimilaresCompareStore } from '@app/state/catalogue-customer/produto-pagina/similares-compare.store';
import { BuscaRapidaStore } from '@app/state/catalogue-customer/produtos/busca-rapida.store';

/**
 * Offers replacements for products that couldn't be added to the cart. The page closes once the replacements are in the
 * cart, or the customer wants none. `SubstituirProdutoService` opens this page, and emits when the page closes.
 */
@Component({
  selector: 'qor-substituir-produto-container',
  imports: [SubstituirProdutoComponent],
  providers: [BuscaRapidaStore, SimilaresCompareStore],
  template: `
    <!-- Rebuilt when the list of unavailable products changes, so that the page starts with the first product. -->
    @for (produtos of indisponiveis().length ? [indisponiveis()] : []; track produtos) {
      <qor-substituir-produto
        [produtosIndisponiveis]="produtos"
        [produtoIndisponivelSelecionado]="selecionado()"
        [produtoSubstituto]="substituto()"
        [termoPesquisado]="termo()"
        [produtosSimilares]="candidatos()"
        [isLoading]="isLoading()"
        [enviando]="enviando()"
        (productChange)="buscarNovosProdutosSimilares($event.produto_id)"
        (replaceProducts)="substituirProdutos()"
        (goBack)="sair()"
        (search)="onSearch($event)"
        (searchClear)="cancelarBusca()"
        (substitutoChange)="handleSubstitutoChange($event)"
      />
    }
  `,
})
export class SubstituirProdutoContainerComponent {
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly goBackService = inject(GoBackService);
  private readonly substituirProdutoFacade = inject(SubstituirProdutoFacade);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);
  private readonly buscaRapidaStore = inject(BuscaRapidaStore);
  private readonly similaresCompareStore = inject(SimilaresCompareStore);

  private readonly produtosIndisponiveis = toSignal(this.substituirProdutoFacade.produtosIndisponiveis$, {
    initialValue: [],
  });
  private readonly substitutos = toSignal(this.substituirProdutoFacade.produtosSubstitutos$, { initialValue: [] });
  protected readonly substituto = toSignal(this.substituirProdutoFacade.produtoSubstitutoSelecionado$);
  private readonly similares = toSignal(this.similaresCompareStore.produtos$, { initialValue: [] });
  private readonly encontrados = toSignal(this.buscaRapidaStore.produtos$, { initialValue: [] });
  private readonly buscandoSimilares = toSignal(this.similaresCompareStore.loading$, { initialValue: false });
  private readonly buscando = toSignal(this.buscaRapidaStore.loading$, { initialValue: false });

  /**
   * The unavailable products on the page. This is a copy, because the state removes its list before the page has
   * closed.
   */
  protected readonly indisponiveis = signal<ProdutoIndisponivel[]>([]);
  private readonly selecionadoId = signal(0);
  protected readonly selecionado = computed(() =>
    this.indisponiveis().find(({ produto_id }) => produto_id === this.selecionadoId()),
  );
  /**
   * Compares the arrays by identity, not by content. `indisponiveis` must therefore hold the very
   * array from the state: a spread copy would make the page count as closed. As soon as the state
   * replaces its list, this becomes false.
   */
  private readonly isAberta = computed(
    () => this.indisponiveis().length > 0 && this.indisponiveis() === this.produtosIndisponiveis(),
  );
  protected readonly termo = signal('');
  private readonly isBusca = signal(false);
  protected readonly enviando = toSignal(this.substituirProdutoFacade.loading$, { initialValue: false });
  protected readonly isLoading = computed(() => (this.isBusca() ? this.buscando() : this.buscandoSimilares()));
  /**
   * The products that the customer can choose as a replacement. A chosen replacement stays on the page, even if the
   * search doesn't find it.
   */
  protected readonly candidatos = computed(() => {
    // If 8 is chosen among 7, 8 and 9, the order stays and the chosen version takes the place of
    // 8. If 5 is chosen, it's put in front: 5, 7, 8, 9.
    const produtos = this.isBusca() ? this.encontrados().filter(({ disponivel }) => disponivel) : this.similares();
    const substituto = this.substituto();
    if (!substituto) return produtos;
    return produtos.some(({ produto_id }) => produto_id === substituto.produto_id)
      ? produtos.map((produto) => (produto.produto_id === substituto.produto_id ? substituto : produto))
      : [substituto, ...produtos];
  });

  constructor() {
    // `takeUntilDestroyed()` without an argument needs an injection context, so this subscription
    // has to be made in the constructor.
    this.substituirProdutoFacade.concluida$.pipe(whileInFront(), takeUntilDestroyed()).subscribe(() => this.voltar());
    inject(DestroyRef).onDestroy(() => {
      // The page can be destroyed without `voltar`, for example when it's left with no replacement
      // chosen. The state is then reset and the service informed here. After a normal close
      // `isAberta` is false, so the service isn't informed twice.
      if (!this.isAberta()) return;
      this.substituirProdutoFacade.resetProdutos();
      this.substituirProdutoService.finalizarSubstituirProdutos();
    });
  }

  /**
   * Ionic calls this each time the page comes to the front, not only the first time. A different
   * list in the state makes the page start again with that list's first product.
   */
  ionViewWillEnter(): void {
    const produtos = this.produtosIndisponiveis();
    const [primeiro] = produtos;
    if (primeiro) {
      if (this.isAberta()) return; // the customer comes back from a product's page
      this.indisponiveis.set(produtos);
      // The state's list was emptied while the page still holds its copy, so the replacing is over
      // and the page only has to close.
      this.buscarNovosProdutosSimilares(primeiro.produto_id);
    } else if (this.indisponiveis().length) this.voltar();
    else void this.router.navigateByUrl('/loja', { replaceUrl: true }); // the page was opened by a link
  }

  /**
   * Refuses a step back in the history while the page slides in, and while replacements are being added to the cart. If
   * replacements were chosen, asks the customer first.
   */
  canDeactivate(): boolean {
    if (!this.isAberta()) return true;
    if (isDeslizando()) return false;
    if (!this.substitutos().length) return true;
    // The step is refused even if the customer then agrees to leave. Agreeing resets the state,
    // which makes `isAberta` false, and a later step back is let through by the first check.
    if (!this.enviando()) this.sair();
    return false;
  }

  /**
   * The old similar products are removed before the new request, so they don't appear under the
   * next product. Ending the search makes `candidatos` and `isLoading` follow the similar products
   * again.
   */
  protected buscarNovosProdutosSimilares(produtoId: number): void {
    this.selecionadoId.set(produtoId);
    this.substituirProdutoFacade.setIdProdutoIndisponivel(produtoId);
    this.similaresCompareStore.resetState();
    this.similaresCompareStore.getSimilaresCompareDisponiveis({ produtoId });
    this.cancelarBusca();
  }

  /**
   * An emptied search field counts as the end of the search. Otherwise `isBusca` switches both the
   * candidates and the loading state to the search store.
   */
  protected onSearch(termo: string): void {
    if (!termo) return this.cancelarBusca();
    this.termo.set(termo);
    this.isBusca.set(true);
    this.buscaRapidaStore.getProdutosByBuscaRapida({ termo });
  }

  protected cancelarBusca(): void {
    this.termo.set('');
    this.isBusca.set(false);
    this.buscaRapidaStore.resetState();
  }

  protected handleSubstitutoChange({ spinEvent, produto }: SubstitutoAlterado): void {
    const produtoId = this.selecionado()?.produto_id;
    // Compares with `undefined`, so that an id of 0 would still count as a product.
    if (produtoId !== undefined) {
      this.substituirProdutoFacade.definirProdutoSubstituto(produtoId, spinEvent.quantity, produto);
    }
  }

  protected substituirProdutos(): void {
    // A second press while the first is being sent adds nothing, and neither does a press after
    // the state has dropped the list.
    if (this.isAberta() && !this.enviando()) this.substituirProdutoFacade.adicionarItensAoCarrinho();
  }

  protected sair(): void {
    // With nothing chosen there is nothing to lose, so the customer isn't asked. Otherwise
    // `filter(Boolean)` lets only a confirmed answer reset the state, and a refusal leaves the
    // page and its choices as they are.
    if (!this.substitutos().length) return this.substituirProdutoFacade.resetProdutos();
    this.dialogService
      .perguntar({
        title: 'Sair sem substituir?',
        subTitle: 'Os produtos que você escolheu não serão adicionados ao carrinho.',
        buttonConfirmText: 'Sair',
        buttonCancelText: 'Continuar substituindo',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.substituirProdutoFacade.resetProdutos());
  }

  /**
   * Informs the service before going back, so whoever waits for the replacing hears of its end
   * before the navigation starts.
   */
  private voltar(): void {
    this.substituirProdutoService.finalizarSubstituirProdutos();
    this.goBackService.goBack();
  }
}
