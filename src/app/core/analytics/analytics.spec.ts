/*
 * Checks which events reach the analytics provider, from the customer's action to the final event
 * with its prices and quantities. Most tests let `comAna` start the app with a logged-in customer
 * and a filled cart, act through a facade, and read the result with `eventos`. The table at the
 * end needs no running app, only the providers of the demo store. Expected values are written out
 * as numbers, so a change in rounding or in the handling of offers and combos shows up here.
 */
import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { AnalyticsReporterService } from '@app/core/analytics/analytics-reporter.service';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { type ItemGa4 } from '@app/core/analytics/item-ga4';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { type Produto } from '@app/core/models/produto';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { criarLoja, provideDemoStore } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import { abrirPagina, ate, CESTA, dispositivoNovo, eventos, get, iniciar, PAO, vejo } from '@app/testing/visit';

const CAFE_COMPLETO = 9500;

describe('analytics', () => {
  beforeEach(dispositivoNovo);

  // Starts with 2 breads and 1 combo, a quantity of 3 in all. The cart must exist before the
  // login, and the helper returns only once the app has its lines, because later reports are built
  // from them.
  const comAna = async () => {
    const loja = criarLoja();
    await iniciar(loja);
    loja.mundo.compras.carrinhos.criar('cliente 1001', 1, [
      { mercadoria_id: PAO, quantidade: 2 },
      { mercadoria_id: CAFE_COMPLETO, quantidade: 1 },
    ]);
    get(ClienteFacade).login({ usuario: 'ana@mercado-demo.example', password: 'segredo1', captchaToken: '' });
    await ate(get(CarrinhoItensFacade).itens$, (itens) => Object.keys(itens).length > 0);
  };

  it('reports once what is added to the cart, and all products of a removed cart', async () => {
    await comAna();
    expect(eventos('login')).toEqual([{ method: 'App' }]);

    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: CESTA, quantidade: 3, tipo: 1, item_id: CESTA }, true);
    // 2 breads, 1 combo and the 3 new baskets make 6. The price is kept now, since the cart is
    // removed before it is compared.
    const { carrinho_id = 0, preco } = await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 6);
    const cesta = { item_id: CESTA, item_name: 'Cesta Café da Manhã', price: 12.5, discount: 0 };
    const tresCestas = { ...cesta, quantity: 3, item_category: 'Padaria' };
    // 3 baskets at 12.5 each give 37.5.
    expect(eventos('add_to_cart')).toEqual([{ currency: 'BRL', value: 37.5, items: [tresCestas] }]);

    // Must come before the removal, because the event lists what the cart holds at that moment.
    get(AnalyticsFacade).iniciarCheckout();
    get(CarrinhoFacade).removerCarrinho(carrinho_id);
    await espero(() => expect(eventos('remove_from_cart')).not.toEqual([]));
    // The second and the third item are the two products of a combo, so their category is empty. The bread's discount
    // comes from an offer.
    const pao = { item_id: PAO, item_name: 'Pão Francês', price: 5.1, discount: 0.9 };
    const items = [
      { ...pao, quantity: 2, item_category: 'Padaria' },
      { ...cesta, quantity: 1, item_category: '' },
      { ...pao, quantity: 1, item_category: '' },
      tresCestas,
    ];
    // The combo counts through its products: 2 × 5.1 + 12.5 + 5.1 + 3 × 12.5 = 65.3.
    expect(eventos('remove_from_cart')).toEqual([{ currency: 'BRL', value: 65.3, items }]);
    expect(eventos('begin_checkout')).toEqual([{ currency: 'BRL', value: preco, items }]);

    // The cart is gone by now, so a second start of the checkout adds no event and the count stays
    // at 1.
    get(AnalyticsFacade).iniciarCheckout();
    expect(eventos('begin_checkout')).toHaveLength(1);
  });

  it('reports by how much a quantity changes, and nothing for a new note', async () => {
    await comAna();
    const itens = get(CarrinhoItensFacade);
    const pao = { mercadoria_id: PAO, quantidade: 3 };
    const combo = { mercadoria_id: CAFE_COMPLETO, observacao: {} };
    // Bread goes from 2 to 3, gets a note, and drops to 1: +1, nothing, −2. The combo goes from 1
    // to 2 and then to 0: +1, −2, reported for each of its two products.
    for (const mudanca of [
      pao,
      { ...pao, observacao: 'Bem assado' },
      { ...pao, quantidade: 1 },
      { ...combo, quantidade: 2 },
      { ...combo, quantidade: 0 },
    ]) {
      itens.setItemCarrinho({ ...mudanca, tipo: 1 }, false);
      // Each change is answered before the next one starts, so every difference is measured from a
      // settled quantity.
      await ate(itens.tudoRespondido$, Boolean);
    }
    // Shortens each event to a text such as "1 Pão Francês", with the products of a combo joined
    // by a comma.
    const produtos = (nome: string) =>
      eventos(nome).map(({ items }) =>
        (items as ItemGa4[]).map(({ item_name, quantity }) => `${quantity} ${item_name}`).join(', '),
      );
    expect(produtos('add_to_cart')).toEqual(['1 Pão Francês', '1 Cesta Café da Manhã, 1 Pão Francês']);
    expect(produtos('remove_from_cart')).toEqual(['2 Pão Francês', '2 Cesta Café da Manhã, 2 Pão Francês']);
  });

  it('begins with the first page that is shown, and never learns the key that resets a password', async () => {
    history.replaceState(null, '', '/clientes/redefinirSenha/chave-valida?utm_source=jornal');
    await iniciar(criarLoja());
    const script = () => document.head.querySelector('script[src*="gtag"]');
    // The script element and the URL belong to the document that the tests share, so both are put
    // back even if the test fails.
    onTestFinished(() => {
      script()?.remove();
      history.replaceState(null, '', '/');
    });
    get(AnalyticsReporterService).start('G-1');
    // No navigation has ended yet, so the script must still be absent: it could read the key from
    // the URL.
    expect(script()).toBeNull();
    history.replaceState(null, '', '/clientes/redefinirSenha'); // in a browser, the router does this
    const pagina = await abrirPagina('/clientes/redefinirSenha/chave-valida');
    expect(script()).not.toBeNull();
    // The query comes from the URL the app was opened with, the path from the URL after the
    // navigation. That keeps the campaign and leaves out the key.
    expect(eventos('page_view')).toEqual([
      { page_location: `${location.origin}/clientes/redefinirSenha?utm_source=jornal` },
    ]);
    expect(get(Location).path()).toBe('/clientes/redefinirSenha');
    await vejo('Crie uma nova senha', pagina);
  });

  it('hears of a purchase what its products cost, and the freight apart', async () => {
    await comAna();
    const { data: compra } = await firstValueFrom(get(CompraApiService).getCompra(1, 8701));
    get(AnalyticsFacade).pagamento(compra);
    // 6 × 5.1 + 3 × 10.9 + 10.12 = 73.42. The freight of 7.9 is not part of `value`, and the id of
    // the purchase is sent as text.
    expect(eventos('purchase')).toEqual([
      {
        currency: 'BRL',
        value: 73.42,
        shipping: 7.9,
        transaction_id: '8701',
        items: [
          { item_id: PAO, item_name: 'Pão Francês', item_category: 'Padaria', price: 5.1, quantity: 6 },
          { item_id: 9103, item_name: 'Torrada Integral 140g', item_category: 'Padaria', price: 10.9, quantity: 3 },
          { item_id: 9104, item_name: 'Patê de Atum 150g', item_category: 'Mercearia', price: 10.12, quantity: 1 },
        ],
      },
    ]);
  });

  const produto = { produto_id: 1, descricao: 'Café', preco: 9.99 } as Produto;
  const oferta = { preco_antigo: 9.99, preco_oferta: 8.99 } as NonNullable<Produto['oferta']>;
  const item = { item_id: 1, item_name: 'Café', quantity: 1 };

  // Each row names an event, the action that causes it and the events expected. With an offer,
  // `value` stays at the regular 9.99 while the item has the offer's 8.99 and a discount of 1. A
  // price of 2.675 becomes 2.67, because the stored binary number lies slightly below 2.675. Of
  // the two searches, the blank one is not reported.
  it.each<[string, (analytics: AnalyticsFacade) => void, object[]]>([
    [
      'view_item',
      (analytics) => analytics.visualizarItem({ ...produto, oferta }),
      [{ currency: 'BRL', value: 9.99, items: [{ ...item, price: 8.99, discount: 1 }] }],
    ],
    [
      'add_to_wishlist',
      (analytics) => analytics.addMinhaLista({ ...produto, preco: 2.675 }),
      [{ currency: 'BRL', value: 2.67, items: [{ ...item, price: 2.67 }] }],
    ],
    [
      'search',
      (analytics) => ['  ', ' café '].forEach((termo) => analytics.buscarItem(termo)),
      [{ search_term: ' café ' }],
    ],
    [
      'add_payment_info',
      (analytics) => analytics.addPagamentoInfo(99, null),
      [{ currency: 'BRL', value: 0, payment_type: '', items: [] }],
    ],
    ['view_cart', (analytics) => analytics.visualizaCarrinho(), []],
  ])('hears "%s" as the customer saw it', (nome, agir, esperados) => {
    // Nothing is started and nobody logs in, so there is no cart: this is why `view_cart` expects
    // no event.
    TestBed.configureTestingModule({ providers: provideDemoStore() });
    agir(get(AnalyticsFacade));
    expect(eventos(nome)).toEqual(esperados);
  });
});
