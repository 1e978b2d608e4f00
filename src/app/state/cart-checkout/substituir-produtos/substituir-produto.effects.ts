import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { filter, map, mergeMap, of, scan, startWith, switchMap, take, tap, withLatestFrom } from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type AtualizacaoVariosItens, type MercadoriaCarrinho, type Quantidades } from '@app/core/models/item-carrinho';
import { type ProdutoSubstituto } from '@app/core/models/substituicao';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { SubstituirProdutoActions } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.actions';
import { substituirProdutoSelectors } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.selectors';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';

const quantos = (substitutos: ProdutoSubstituto[], produtoId: number): number =>
  sumBy(
    substitutos.filter(({ produto_id }) => produto_id === produtoId),
    ({ quantidade }) => quantidade,
  );

/**
 * The store is told how many there are to be of each product: those that the cart holds already count too, unless they
 * are these (`entraram`).
 */
const quantosFicam = (
  substitutos: ProdutoSubstituto[],
  noCarrinho: Record<number, MercadoriaCarrinho>,
  entraram: Quantidades,
): AtualizacaoVariosItens[] =>
  [...new Map(substitutos.map((um) => [um.produto_id, um])).values()].map(({ produto_id, quantidade_maxima, tipo }) => {
    const escolhidos = quantos(substitutos, produto_id);
    const ficam = (noCarrinho[produto_id]?.quantidade ?? 0) + escolhidos - (entraram[produto_id] ?? 0);
    // Whoever has taken them out again, and still wants them, gets them.
    const quantidade = ficam > 0 ? ficam : escolhidos;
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

  /**
   * How many of each an earlier press has put in, though its failure was told: the cart says so, now or with its next
   * reading. Whatever changes it later is the customer's doing.
   */
  private readonly entraram$ = this.actions$.pipe(
    ofType(CarrinhoItensActions.setListaItensCarrinhoFailure, SubstituirProdutoActions.resetProdutos),
    filter((acao) => !('error' in acao) || isIncerta(acao.error)),
    attachLatestOnce(this.substitutos$),
    switchMap(([acao, substitutos]) =>
      'error' in acao
        ? this.actions$.pipe(
            ofType(CarrinhoItensActions.getItensCarrinhoSuccess),
            take(1),
            startWith(null),
            attachLatestOnce(this.produtosNoCarrinho$),
            map(([, noCarrinho]) =>
              acao.payload
                .filter(({ mercadoria_id: id, quantidade }) => (noCarrinho[id]?.quantidade ?? 0) >= quantidade)
                .map(({ mercadoria_id: id }) => [id, quantos(substitutos, id)] as const),
            ),
          )
        : of(null),
    ),
    scan((antes: Quantidades, novos) => (novos ? { ...antes, ...Object.fromEntries(novos) } : {}), {}),
    startWith<Quantidades>({}),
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
   * The customer has chosen the centre already, for what was missing: its gate opens first. Whoever has chosen nothing
   * is done.
   */
  adicionarItensAoCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SubstituirProdutoActions.adicionarItensAoCarrinho),
      attachLatestOnce(this.substitutos$, this.produtosNoCarrinho$),
      withLatestFrom(this.entraram$),
      mergeMap(([[, substitutos, noCarrinho], entraram]) =>
        substitutos.length
          ? [
              SelecaoCdActions.permitirAtualizarItemCarrinho({ permitirAtualizarItemCarrinho: true }),
              CarrinhoItensActions.setListaItensCarrinho({
                payload: quantosFicam(substitutos, noCarrinho, entraram),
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
      attachLatestOnce(this.store.select(substituirProdutoSelectors.isLoading())),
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
