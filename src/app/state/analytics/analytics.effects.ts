/*
 * Turns store actions into Google Analytics events. Most effects listen for one of the
 * `AnalyticsActions`, reshape its payload and call `ga4`; those that need the category tree, the
 * cart or the payment methods first wait for these with `attachLatestOnce`. Other effects listen
 * for cart and customer actions and call `analyticsFacade` instead of `ga4`. No effect here
 * dispatches the action it emits. The shared patterns are in `relatar`, for events built from the
 * action alone, and `comItensDoCarrinho`, for events about the whole cart.
 */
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

@Injectable()
export class AnalyticsEffects {
  /**
   * The injected fields must stay above the effects: `createEffect` runs its function at once,
   * while the fields are being initialised, so `actions$` and the streams must already be set.
   */
  private readonly actions$ = inject(Actions);
  private readonly ga4 = inject(Ga4UtilsService);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly arvore$ = inject(ClassificacaoMercadologicaFacade).arvore$;

  /**
   * An offer decides both the price and the discount of the item. With `preco` 10 and an offer
   * from 10 down to 8, the item gets price 8 and discount 2; without an offer it gets 10 and 0.
   */
  visualizarPaginaDoProduto$ = this.relatar(
    AnalyticsActions.visualizarItem,
    ({ product: { produto_id, descricao, preco, oferta } }) =>
      this.ga4.viewProductPage(formatarNumero(preco), [
        {
          item_id: produto_id,
          item_name: descricao,
          price: formatarNumero(oferta?.preco_oferta ?? preco),
          discount: formatarNumero(oferta ? oferta.preco_antigo - oferta.preco_oferta : 0),
          quantity: 1,
        },
      ]),
  );

  pesquisarTermo$ = this.relatar(AnalyticsActions.buscarItem, ({ searchTerm }) => this.ga4.searchProduct(searchTerm));

  adicionarAListaDeCompras$ = this.relatar(
    AnalyticsActions.addMinhaLista,
    ({ product: { produto_id, descricao, preco } }) => {
      // One formatted price serves as both the event's value and the item's price, because the
      // quantity is 1.
      const price = formatarNumero(preco);
      this.ga4.addToWishList(price, [{ item_id: produto_id, item_name: descricao, price, quantity: 1 }]);
    },
  );

  /**
   * An item added before the category tree has loaded is reported once the tree arrives. Only one
   * tree is taken for each action, so a later change of the tree doesn't report the item again.
   */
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

  /**
   * An action with an empty list sends no event.
   */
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

  /**
   * Reports each item of the cart as added, if the customer has just repeated an earlier purchase (`enviaGa4`). The
   * field `combo` is removed from the items, because otherwise each product of a combo would be reported instead of the
   * combo.
   */
  verificaEnvioGa4$ = this.relatar(CarrinhoActions.getCarrinhoSuccess, ({ carrinho, enviaGa4 }) => {
    // Gives an empty list if the flag isn't set, or if there is no cart or no items, so that the
    // loop below does nothing.
    const itens = (enviaGa4 && carrinho?.itens) || [];
    for (const { combo: _combo, ...item } of itens) this.analyticsFacade.addToCarrinho(item);
  });

  /**
   * Reports the items of a removed cart. The state no longer has this cart, but `withLatestFrom` still gets it, because
   * `carrinho$` never emits null.
   */
  removeCarrinhoGa4$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.removeCarrinhoSuccess),
        withLatestFrom(this.carrinhoFacade.carrinho$),
        tap(([, { itens }]) => {
          // A cart can come without `itens`, and then there is nothing to report.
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

  /**
   * Without a `horario_selecionado`, the event is still sent, with an empty text in its place.
   */
  addShippingInfo$ = this.relatar(
    AnalyticsActions.addEntregaInfo,
    ({ compra: { valor_inicial, tipo_entrega, produtos } }) =>
      this.ga4.addShippingInfo(
        formatarNumero(valor_inicial),
        tipo_entrega.horario_selecionado?.key ?? '',
        itensDaCompra(produtos),
      ),
  );

  /**
   * Waits for the list of payment methods, because the action carries only an id and the event
   * needs the description. An id that isn't in the list gives an empty description. Without a
   * purchase in progress, the event has value 0 and no items.
   */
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

  purchase$ = this.relatar(AnalyticsActions.pagamento, ({ pedido: { id, valor_inicial, frete, produtos } }) =>
    this.ga4.purchase(formatarNumero(valor_inicial), frete, String(id), itensDaCompra(produtos)),
  );

  cadastro$ = this.relatar(AnalyticsActions.cadastrar, () => this.ga4.loginSignup('sign_up'));
  login$ = this.relatar(AnalyticsActions.login, () => this.ga4.loginSignup('login'));
  /**
   * This effect and the next one only pass a successful sign-up or login on to the facade; the
   * events themselves are sent by `cadastro$` and `login$`, at their own actions.
   */
  addClienteEnviaGa4$ = this.relatar(ClienteActions.addClienteSuccess, () => this.analyticsFacade.cadastrar());
  loginEnviaGa4$ = this.relatar(ClienteActions.loginSuccess, () => this.analyticsFacade.login());

  /**
   * `tap` lets the action through unchanged, so `dispatch: false` is essential: without it, NgRx
   * would dispatch the same action again, and the effect would run in an endless loop.
   */
  private relatar<Acao extends ActionCreator>(acao: Acao, enviar: (contada: ReturnType<Acao>) => void) {
    return createEffect(() => this.actions$.pipe(ofType(acao), tap(enviar)), { dispatch: false });
  }

  /**
   * After each action `quando`, emits the cart, and its items in the format that Google Analytics expects. Emits
   * nothing if the cart is empty.
   */
  private comItensDoCarrinho(quando: ActionCreator<string, () => Action>) {
    // Takes one snapshot of the cart and the tree for each action, so a later change of the cart
    // doesn't report it again. A cart without `itens` is dropped too, because `undefined > 0` is
    // false.
    return this.actions$.pipe(
      ofType(quando),
      attachLatestOnce(this.carrinhoFacade.carrinho$, this.arvore$),
      filter(([, { itens }]) => itens?.length > 0),
      map(([, carrinho, arvore]) => [carrinho, montaItens(carrinho.itens, arvore).items] as const),
    );
  }
}
