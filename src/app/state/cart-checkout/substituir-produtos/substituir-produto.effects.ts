import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { filter, map, mergeMap, tap } from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { type AtualizacaoVariosItens, type MercadoriaCarrinho } from '@app/core/models/item-carrinho';
import { type ProdutoSubstituto } from '@app/core/models/substituicao';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { SubstituirProdutoActions } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.actions';
import { substituirProdutoSelectors } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.selectors';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';

/** The store is told how many there are to be of each product: those that the cart holds already count too. */
const quantosFicam = (
  substitutos: ProdutoSubstituto[],
  noCarrinho: Record<number, MercadoriaCarrinho>,
): AtualizacaoVariosItens[] =>
  [...new Map(substitutos.map((um) => [um.produto_id, um])).values()].map(({ produto_id, quantidade_maxima, tipo }) => {
    const iguais = substitutos.filter((um) => um.produto_id === produto_id);
    const quantidade = sumBy(iguais, (um) => um.quantidade) + (noCarrinho[produto_id]?.quantidade ?? 0);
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
  private readonly substitutos$ = this.store.select(substituirProdutoSelectors.getProdutosSubstitutosArray());
  private readonly produtosNoCarrinho$ = inject(CarrinhoItensFacade).produtosNoCarrinho$;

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
   * The customer has chosen the centre already, for what was missing: its gate opens first. Whoever has chosen nothing
   * is done.
   */
  adicionarItensAoCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SubstituirProdutoActions.adicionarItensAoCarrinho),
      concatLatestFrom(() => [this.substitutos$, this.produtosNoCarrinho$]),
      mergeMap(([, substitutos, noCarrinho]) =>
        substitutos.length
          ? [
              SelecaoCdActions.permitirAtualizarItemCarrinho({ permitirAtualizarItemCarrinho: true }),
              CarrinhoItensActions.setListaItensCarrinho({
                payload: quantosFicam(substitutos, noCarrinho),
                exibirMensagemAdicionado: false,
                buscaCarrinhoAposConclusao: true,
              }),
            ]
          : [SubstituirProdutoActions.resetProdutos()],
      ),
    ),
  );

  /** Until the cart has them, they stay chosen. By then others may be missing. */
  resetProdutos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setListaItensCarrinhoSuccess),
      concatLatestFrom(() => this.store.select(substituirProdutoSelectors.isLoading())),
      filter(([, enviando]) => enviando),
      tap(() => (this.substituirProdutoService.entrouAlgo = true)),
      map(() => SubstituirProdutoActions.resetProdutos()),
    ),
  );

  getCarrinhoSubstituicao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoItensActions.setListaItensCarrinhoSuccess),
      filter(({ buscaCarrinhoAposConclusao }) => Boolean(buscaCarrinhoAposConclusao)),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  /** The one place that reports changes of many items, whoever asked for them. */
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
