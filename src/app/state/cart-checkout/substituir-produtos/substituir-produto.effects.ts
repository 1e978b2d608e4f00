import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { sumBy, uniqBy } from 'es-toolkit';
import { filter, map, startWith, tap, withLatestFrom } from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type AtualizacaoVariosItens, type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type ProdutoSubstituto } from '@app/core/models/substituicao';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { SubstituirProdutoActions } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.actions';
import { substituirProdutoSelectors } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.selectors';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';

/**
 * Returns the quantities to send. The request sets a product's total quantity, so the units that are already in the
 * cart are included.
 */
const quantosFicam = (
  substitutos: ProdutoSubstituto[],
  noCarrinho: Record<number, MercadoriaCarrinho>,
): AtualizacaoVariosItens[] =>
  uniqBy(substitutos, ({ produto_id }) => produto_id).map(({ produto_id, quantidade_maxima, tipo }) => {
    const escolhidos = sumBy(
      substitutos.filter((um) => um.produto_id === produto_id),
      ({ quantidade }) => quantidade,
    );
    const quantidade = (noCarrinho[produto_id]?.quantidade ?? 0) + escolhidos;
    return {
      mercadoria_id: produto_id,
      quantidade: Math.min(quantidade, quantidade_maxima ?? quantidade),
      tipo: tipo ?? 1,
    };
  });

@Injectable()
export class SubstituirProdutoEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly substituirProdutoService = inject(SubstituirProdutoService);
  private readonly substitutos$ = this.store.select(substituirProdutoSelectors.getProdutosSubstitutosArray);
  private readonly produtosNoCarrinho$ = inject(CarrinhoItensFacade).produtosNoCarrinho$;

  /**
   * The quantities of the last request, if it failed but may have reached the store; otherwise null. The next try sends
   * the same quantities, so that nothing is added twice.
   */
  private readonly pedidoIncerto$ = this.actions$.pipe(
    ofType(
      CarrinhoItensActions.setListaItensCarrinhoFailure,
      SubstituirProdutoActions.definirProdutoSubstituto,
      SubstituirProdutoActions.resetProdutos,
    ),
    map((acao) => ('error' in acao && isIncerta(acao.error) ? acao.payload : null)),
    startWith(null),
  );

  atualizarSubstituto$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SubstituirProdutoActions.definirProdutoSubstituto),
      filter(({ quantidade }) => quantidade > 0),
      map(({ idProdutoIndisponivel, quantidade, produto }) =>
        SubstituirProdutoActions.atualizarProdutoSubstituto({
          idProdutoIndisponivel,
          produto: { ...produto, quantidade: Math.min(quantidade, produto.quantidade_maxima ?? quantidade) },
        }),
      ),
    ),
  );

  removerSubstituto$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SubstituirProdutoActions.definirProdutoSubstituto),
      filter(({ quantidade }) => quantidade <= 0),
      map(({ idProdutoIndisponivel }) => SubstituirProdutoActions.removerProdutoSubstituto({ idProdutoIndisponivel })),
    ),
  );

  /**
   * Adds the replacements to the cart. `escolhida` keeps the app from asking for a store: the customer has already
   * chosen one for the products that are replaced.
   */
  adicionarItensAoCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SubstituirProdutoActions.adicionarItensAoCarrinho),
      attachLatestOnce(this.substitutos$, this.produtosNoCarrinho$),
      withLatestFrom(this.pedidoIncerto$),
      map(([[, substitutos, noCarrinho], pedidoIncerto]) =>
        substitutos.length
          ? CarrinhoItensActions.setListaItensCarrinho({
              payload: pedidoIncerto ?? quantosFicam(substitutos, noCarrinho),
              escolhida: true,
            })
          : SubstituirProdutoActions.resetProdutos(),
      ),
    ),
  );

  /**
   * Clears the replacements once they are in the cart. After a failure they stay, so that the customer can try again.
   */
  resetProdutos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setListaItensCarrinhoSuccess),
      attachLatestOnce(this.store.select(substituirProdutoSelectors.isLoading)),
      filter(([, enviando]) => enviando),
      tap(() => (this.substituirProdutoService.entrouAlgo = true)),
      map(() => SubstituirProdutoActions.resetProdutos()),
    ),
  );

  enviaDadosGa4$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoItensActions.setListaItensCarrinhoSuccess),
        tap(({ itens }) => {
          for (const item of itens) this.analyticsFacade.addToCarrinho(item);
        }),
      ),
    { dispatch: false },
  );
}
