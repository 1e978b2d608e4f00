import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, type ActionCreator } from '@ngrx/store';
import { filter, map, tap, withLatestFrom } from 'rxjs';
import { AnalyticsActions } from '@app/core/analytics/analytics.actions';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { Ga4UtilsService } from '@app/core/analytics/ga4-utils.service';
import { formatarNumero, itensDaCompra, montaItens } from '@app/core/analytics/item-ga4';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/** Turns what the customer does into events of the analytics account. */
@Injectable()
export class AnalyticsEffects {
  private readonly actions$ = inject(Actions);
  private readonly ga4 = inject(Ga4UtilsService);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly arvore$ = inject(ClassificacaoMercadologicaFacade).arvore$;

  visualizarPaginaDoProduto$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.visualizarItem),
        tap(({ product: { produto_id, descricao, preco, oferta } }) =>
          this.ga4.viewProductPage(formatarNumero(preco), [
            {
              item_id: produto_id,
              item_name: descricao,
              price: formatarNumero(oferta?.preco_oferta ?? preco),
              discount: formatarNumero(oferta ? oferta.preco_antigo - oferta.preco_oferta : 0),
              quantity: 1,
            },
          ]),
        ),
      ),
    { dispatch: false },
  );

  pesquisarTermo$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.buscarItem),
        tap(({ searchTerm }) => this.ga4.searchProduct(searchTerm)),
      ),
    { dispatch: false },
  );

  adicionarAListaDeCompras$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.addMinhaLista),
        tap(({ product: { produto_id, descricao, preco } }) => {
          const price = formatarNumero(preco);
          this.ga4.addToWishList(price, [{ item_id: produto_id, item_name: descricao, price, quantity: 1 }]);
        }),
      ),
    { dispatch: false },
  );

  addItem$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.addToCarrinho),
        attachLatestOnce(this.arvore$),
        tap(([{ item }, arvore]) => {
          const { value, items } = montaItens([item], arvore);
          this.ga4.addToCart(value, items);
        }),
      ),
    { dispatch: false },
  );

  removeItem$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.removerDoCarrinho),
        attachLatestOnce(this.arvore$),
        filter(([{ itens }]) => itens.length > 0),
        tap(([{ itens }, arvore]) => {
          const { value, items } = montaItens(itens, arvore);
          this.ga4.removeFromCart(value, items);
        }),
      ),
    { dispatch: false },
  );

  /** After a repeated purchase; a combo counts as one item here. */
  verificaEnvioGa4$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.getCarrinhoSuccess),
        filter(({ enviaGa4 }) => Boolean(enviaGa4)),
        tap(({ carrinho }) => {
          for (const { combo: _combo, ...item } of carrinho?.itens ?? []) this.analyticsFacade.addToCarrinho(item);
        }),
      ),
    { dispatch: false },
  );

  /** The state is empty by now: the cart last seen is the one that was removed. */
  removeCarrinhoGa4$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.removeCarrinhoSuccess),
        withLatestFrom(this.carrinhoFacade.carrinho$),
        tap(([, { itens }]) => {
          if (itens) this.analyticsFacade.removerDoCarrinho(itens);
        }),
      ),
    { dispatch: false },
  );

  viewCart$ = createEffect(
    () =>
      this.comItensDoCarrinho(AnalyticsActions.visualizaCarrinho).pipe(
        tap(([carrinho, items]) => this.ga4.viewCart(formatarNumero(carrinho.preco), items)),
      ),
    { dispatch: false },
  );

  beginCheckout$ = createEffect(
    () =>
      this.comItensDoCarrinho(AnalyticsActions.iniciarCheckout).pipe(
        tap(([carrinho, items]) => this.ga4.beginCheckout(carrinho.preco, items)),
      ),
    { dispatch: false },
  );

  addShippingInfo$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.addEntregaInfo),
        tap(({ compra: { valor_inicial, tipo_entrega, produtos } }) =>
          this.ga4.addShippingInfo(
            formatarNumero(valor_inicial),
            tipo_entrega.horario_selecionado?.key ?? '',
            itensDaCompra(produtos),
          ),
        ),
      ),
    { dispatch: false },
  );

  addPaymentInfo$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.addPagamentoInfo),
        attachLatestOnce(this.formaPagamentosFacade.formaPagamentos$),
        tap(([{ tipoPagamentoId, compraEmProcesso }, formas]) =>
          this.ga4.addPaymentInfo(
            formatarNumero(compraEmProcesso?.valor_final ?? 0),
            formas.find(({ id }) => id === tipoPagamentoId)?.descricao ?? '',
            itensDaCompra(compraEmProcesso?.produtos ?? []),
          ),
        ),
      ),
    { dispatch: false },
  );

  purchase$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.pagamento),
        tap(({ pedido: { id, valor_inicial, frete, produtos } }) =>
          this.ga4.purchase(formatarNumero(valor_inicial), frete, String(id), itensDaCompra(produtos)),
        ),
      ),
    { dispatch: false },
  );

  cadastro$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.cadastrar),
        tap(() => this.ga4.loginSignup('sign_up')),
      ),
    { dispatch: false },
  );

  login$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AnalyticsActions.login),
        tap(() => this.ga4.loginSignup('login')),
      ),
    { dispatch: false },
  );

  addClienteEnviaGa4$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.addClienteSuccess),
        tap(() => this.analyticsFacade.cadastrar()),
      ),
    { dispatch: false },
  );

  loginEnviaGa4$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.loginSuccess),
        tap(() => this.analyticsFacade.login()),
      ),
    { dispatch: false },
  );

  /** Nothing while the cart is empty or was never read. */
  private comItensDoCarrinho(quando: ActionCreator<string, () => Action>) {
    return this.actions$.pipe(
      ofType(quando),
      attachLatestOnce(this.carrinhoFacade.carrinho$, this.arvore$),
      filter(([, { itens }]) => itens?.length > 0),
      map(([, carrinho, arvore]) => [carrinho, montaItens(carrinho.itens, arvore).items] as const),
    );
  }
}
