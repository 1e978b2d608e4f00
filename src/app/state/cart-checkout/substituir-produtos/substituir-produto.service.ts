import { inject, Injectable } from '@angular/core';
import { escape } from 'es-toolkit';
import { BehaviorSubject, defaultIfEmpty, first, map, type Observable } from 'rxjs';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { injectNavigateWithRetry } from '@app/core/navigation/navigate-with-retry';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { SubstituirProdutoFacade } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.facade';

/** Offers replacements for products that couldn't be added to the cart, and tells when the customer has finished. */
@Injectable({ providedIn: 'root' })
export class SubstituirProdutoService {
  private readonly chegar = injectNavigateWithRetry();
  private readonly dialogService = inject(DialogService);
  private readonly substituirProdutoFacade = inject(SubstituirProdutoFacade);
  private readonly esvaziando = inject(CarrinhoItensFacade).esvaziando;
  private readonly finalizou = new BehaviorSubject(false);

  readonly finalizouSubstituirProduto$ = this.finalizou.asObservable();
  /** Whether anything was added to the cart: one of the products that were available, or a replacement. */
  entrouAlgo = false;

  /**
   * Opens the page on which the customer chooses replacements. If only one product is unavailable, first asks whether
   * the customer wants a replacement.
   */
  openSubstituirProdutos(itens: ItemNaoAtualizado[], entrouAlgo = true): void {
    this.entrouAlgo = entrouAlgo && !this.esvaziando();
    // Reset `finalizou`: it may still be true from an earlier replacement.
    if (this.finalizou.value) this.limparFinalizarSubstituirProdutos();
    const [item] = itens;
    if (item && itens.length === 1) this.perguntar(item);
    else this.adicionarNoStateERedirecionar(itens);
  }

  /** Offers replacements. Once the customer has finished, emits whether anything was added to the cart. */
  substituir(itens: ItemNaoAtualizado[], entrouAlgo: boolean): Observable<boolean> {
    this.openSubstituirProdutos(itens, entrouAlgo);
    // If an earlier dialog was still open, the line above has closed it, which sets `finalizou` to true. Set it back to
    // false.
    this.limparFinalizarSubstituirProdutos();
    return this.finalizou.pipe(
      first(Boolean),
      map(() => this.entrouAlgo),
    );
  }

  finalizarSubstituirProdutos(): void {
    this.finalizou.next(true);
  }

  limparFinalizarSubstituirProdutos(): void {
    this.finalizou.next(false);
  }

  adicionarNoStateERedirecionar(itens: ItemNaoAtualizado[]): void {
    const produtos = itens.map(({ mercadoria, quantidade }) => ({ ...mercadoria, quantidade }));
    this.substituirProdutoFacade.inserirProdutosIndisponiveis(produtos);
    this.chegar('substituir-produto').subscribe();
  }

  private perguntar(item: ItemNaoAtualizado): void {
    this.dialogService
      .perguntar({
        title: 'Produto Indisponível',
        subTitle: `O produto <b>“${escape(item.mercadoria.descricao)}”</b> está
     indisponível, deseja substituí-lo por outro item semelhante?`,
        buttonConfirmText: 'Sim, desejo substituí-lo!',
        buttonCancelText: 'Não, obrigado!',
        showCloseButton: true,
      })
      .pipe(defaultIfEmpty(false)) // the dialog was closed without an answer
      .subscribe((substituir) => {
        if (substituir) this.adicionarNoStateERedirecionar([item]);
        else this.finalizarSubstituirProdutos();
      });
  }
}
