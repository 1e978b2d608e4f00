import { Component, computed, DestroyRef, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, type Observable, of } from 'rxjs';
import {
  SubstituirProdutoComponent,
  type SubstitutoAlterado,
} from '@app/checkout/pages/substituir-produto/substituir-produto.component';
import { isDeslizando } from '@app/core/device/deslizando';
import { GoBackService } from '@app/core/device/go-back.service';
import { whileInFront } from '@app/core/device/while-in-front';
import { type ProdutoIndisponivel, type ProdutoSubstituto } from '@app/core/models/substituicao';
import { DialogService } from '@app/core/overlays/dialog.service';
import { SubstituirProdutoFacade } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.facade';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { SimilaresCompareStore } from '@app/state/catalogue-customer/produto-pagina/similares-compare.store';
import { BuscaRapidaStore } from '@app/state/catalogue-customer/produtos/busca-rapida.store';

interface Tela {
  indisponiveis: ProdutoIndisponivel[];
  selecionado: ProdutoIndisponivel | null | undefined;
  substituto: ProdutoSubstituto | null | undefined;
}

/** Offers something instead of products that could not be added. Whoever opened it waits until it is over. */
@Component({
  selector: 'qor-substituir-produto-container',
  imports: [SubstituirProdutoComponent],
  providers: [BuscaRapidaStore, SimilaresCompareStore],
  template: `
    <!-- Each begins with the first product; without one there is none. -->
    @for (substituicao of substituicoes(); track substituicao) {
      <qor-substituir-produto
        [produtosIndisponiveis]="emTela().indisponiveis"
        [produtoIndisponivelSelecionado]="emTela().selecionado"
        [produtoSubstituto]="emTela().substituto"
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
  private readonly selecionado = toSignal(this.substituirProdutoFacade.produtoIndisponivelSelecionado$);
  private readonly substituto = toSignal(this.substituirProdutoFacade.produtoSubstitutoSelecionado$);
  /** The state is emptied before the page has left: until then it shows what it did. */
  protected readonly emTela = linkedSignal<Tela, Tela>({
    source: () => ({
      indisponiveis: this.produtosIndisponiveis(),
      selecionado: this.selecionado(),
      substituto: this.substituto(),
    }),
    computation: (tela, anterior) => (tela.indisponiveis.length ? tela : (anterior?.value ?? tela)),
  });
  private readonly similares = toSignal(this.similaresCompareStore.produtos$, { initialValue: [] });
  private readonly encontrados = toSignal(this.buscaRapidaStore.produtos$, { initialValue: [] });
  private readonly buscandoSimilares = toSignal(this.similaresCompareStore.loading$, { initialValue: false });
  private readonly buscando = toSignal(this.buscaRapidaStore.loading$, { initialValue: false });

  /** The missing products that the page was opened for. */
  protected readonly substituicoes = signal<ProdutoIndisponivel[][]>([]);
  protected readonly termo = signal('');
  private readonly isBusca = signal(false);
  protected readonly enviando = toSignal(this.substituirProdutoFacade.loading$, { initialValue: false });
  protected readonly isLoading = computed(() => (this.isBusca() ? this.buscando() : this.buscandoSimilares()));
  /** What was chosen stays in sight, whatever is looked for. */
  protected readonly candidatos = computed(() => {
    // A search finds the missing product too.
    const produtos = this.isBusca() ? this.encontrados().filter(({ disponivel }) => disponivel) : this.similares();
    const { substituto } = this.emTela();
    if (!substituto) return produtos;
    return produtos.some(({ produto_id }) => produto_id === substituto.produto_id)
      ? produtos.map((produto) => (produto.produto_id === substituto.produto_id ? substituto : produto))
      : [substituto, ...produtos];
  });

  private isTerminada = true;

  constructor() {
    // What the cart refuses stays here, to be sent again.
    this.substituirProdutoFacade.concluida$
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe(() => this.goBackHandler());
    // Given up: nobody may wait any longer.
    inject(DestroyRef).onDestroy(() => {
      if (!this.isTerminada && this.isAberta()) this.terminar(false);
    });
  }

  /** Back from a page that was opened over this one, the customer finds all as it was. */
  ionViewWillEnter(): void {
    const indisponiveis = this.produtosIndisponiveis();
    const [primeiro] = indisponiveis;
    if (!primeiro) {
      // Opened by a link, or else the cart has got everything meanwhile.
      if (this.isTerminada) void this.router.navigateByUrl('/loja', { replaceUrl: true });
      else this.goBackHandler();
      return;
    }
    if (!this.isTerminada && this.isAberta()) return;
    this.isTerminada = false;
    this.substituicoes.set([indisponiveis]);
    this.buscarNovosProdutosSimilares(primeiro.produto_id);
  }

  /**
   * The way back leads out only once the page was seen. It asks first where something was chosen, and waits while that is
   * on its way into the cart.
   */
  canDeactivate(): Observable<boolean> {
    const isHistorico = this.router.currentNavigation()?.trigger === 'popstate';
    if (this.isTerminada || !isHistorico) return of(true);
    if (isDeslizando()) return of(false);
    if (!this.substitutos().length) return of(true);
    if (!this.enviando()) this.sair();
    return of(false);
  }

  protected buscarNovosProdutosSimilares(produtoId: number): void {
    this.substituirProdutoFacade.setIdProdutoIndisponivel(produtoId);
    this.similaresCompareStore.resetState();
    this.similaresCompareStore.getSimilaresCompareDisponiveis({ produtoId });
    this.cancelarBusca();
  }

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
    if (produtoId !== undefined) {
      this.substituirProdutoFacade.definirProdutoSubstituto(produtoId, spinEvent.quantity, produto);
    }
  }

  protected substituirProdutos(): void {
    if (!this.isTerminada && !this.enviando()) this.substituirProdutoFacade.adicionarItensAoCarrinho();
  }

  protected sair(): void {
    if (!this.substitutos().length) return this.goBackHandler();
    this.dialogService
      .perguntar({
        title: 'Sair sem substituir?',
        subTitle: 'Os produtos que você escolheu não serão adicionados ao carrinho.',
        buttonConfirmText: 'Sair',
        buttonCancelText: 'Continuar substituindo',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.goBackHandler(false));
  }

  private goBackHandler(manter = true): void {
    if (this.isTerminada) return;
    this.terminar(manter);
    this.goBackService.goBack();
  }

  private isAberta(): boolean {
    return this.substituicoes()[0] === this.produtosIndisponiveis();
  }

  private terminar(manter: boolean): void {
    this.isTerminada = true;
    if (!manter) this.substituirProdutoFacade.resetProdutos();
    this.substituirProdutoService.finalizarSubstituirProdutos();
  }
}
