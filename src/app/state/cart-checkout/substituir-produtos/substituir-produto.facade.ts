/*
 * Lets pages and services work with the replacement state without touching the store. Its methods
 * only dispatch actions, and the results come back through the streams once the reducer and
 * effects have run. The list of unavailable products has to be put in first, since choices for
 * products outside it don't appear in `produtosSubstitutos$`.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { type Produto } from '@app/core/models/produto';
import { type ProdutoIndisponivel } from '@app/core/models/substituicao';
import { SubstituirProdutoActions } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.actions';
import { substituirProdutoSelectors } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.selectors';

/** Products that couldn't be added to the cart, and the replacements that the customer has chosen for them. */
@Injectable({ providedIn: 'root' })
export class SubstituirProdutoFacade {
  private readonly store = inject(Store);

  readonly produtosIndisponiveis$ = this.store.select(substituirProdutoSelectors.getProdutosIndisponiveisArray);
  readonly produtoIndisponivelSelecionado$ = this.store.select(
    substituirProdutoSelectors.getProdutoIndisponivelSelecionado,
  );
  readonly produtoSubstitutoSelecionado$ = this.store.select(
    substituirProdutoSelectors.getProdutoSubstitutoSelecionado,
  );
  readonly produtosSubstitutos$ = this.store.select(substituirProdutoSelectors.getProdutosSubstitutosArray);

  /**
   * Loading starts with `adicionarItensAoCarrinho` and ends when the cart request fails or the
   * state is reset.
   */
  readonly loading$ = this.store.select(substituirProdutoSelectors.isLoading);
  /** Emits when the replacements were added to the cart, or when the customer wants none. */
  readonly concluida$ = inject(Actions).pipe(ofType(SubstituirProdutoActions.resetProdutos));

  /**
   * Replaces the whole previous list rather than adding to it.
   */
  inserirProdutosIndisponiveis(produtos: ProdutoIndisponivel[]): void {
    this.store.dispatch(SubstituirProdutoActions.inserirProdutosIndisponiveis({ produtos }));
  }

  setIdProdutoIndisponivel(idProdutoIndisponivel: number): void {
    this.store.dispatch(SubstituirProdutoActions.setIdProdutoIndisponivel({ idProdutoIndisponivel }));
  }

  /**
   * `quantidade` is the new total for this replacement, not an increment: 4 and then 2 leaves 2.
   * Zero or less removes the choice.
   */
  definirProdutoSubstituto(idProdutoIndisponivel: number, quantidade: number, produto: Produto): void {
    this.store.dispatch(
      SubstituirProdutoActions.definirProdutoSubstituto({ idProdutoIndisponivel, quantidade, produto }),
    );
  }

  /**
   * With no replacements chosen, no cart request is made and the state is reset at once, so
   * `concluida$` still emits. After a failure the choices remain and this can be called again.
   */
  adicionarItensAoCarrinho(): void {
    this.store.dispatch(SubstituirProdutoActions.adicionarItensAoCarrinho());
  }

  /**
   * Also makes `concluida$` emit, so whoever waits for the end of the replacement goes on.
   */
  resetProdutos(): void {
    this.store.dispatch(SubstituirProdutoActions.resetProdutos());
  }
}
