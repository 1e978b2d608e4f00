/*
 * Runs the app against a simulated store and checks which presses on a buy button lead to a
 * purchase, and which end in a message or nothing. `abrir` prepares a customer, a cart, an address
 * and a delivery slot. A test then opens a page, changes the store through `loja`, presses a
 * button and waits for the screen to follow. The result is judged on both sides: by the text on
 * the page, and by the requests (`feitos`) or purchases (`novas`) that reached the store.
 */
import { Location } from '@angular/common';
import { Router } from '@angular/router';
import { delayWhen, dematerialize, materialize, ReplaySubject } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { IsApp } from '@app/core/environment/tokens';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  CENTRO,
  CESTA,
  entrar,
  get,
  naPagina,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

const DONO = `cliente ${ANA}`;
const [PRAIA, EXPRESSA] = [503, 12];
const [FEIJAO, MACA] = [9204, 11_101];
const MUDOU = 'Seu carrinho mudou!';

/**
 * The width and the `IsApp` override have to be in place before `abrirLoja` starts the app. The
 * stubbed global is removed when the test finishes, because the phone cases rely on the width that
 * the environment has by default.
 */
const abrirLarga = (largo: boolean) => {
  if (!largo) return abrirLoja();
  vi.stubGlobal('innerWidth', 1280);
  onTestFinished(() => void vi.unstubAllGlobals());
  return abrirLoja([{ provide: IsApp, useValue: false }]);
};

/**
 * Chooses the second slot of the delivery type, once the selected type has its slots. With fewer
 * than two slots it leaves the slot unchosen and doesn't fail. Tests call it again after a change
 * of the cart has cost the customer the chosen delivery.
 */
const agendar = async () => {
  const tipos = get(TipoEntregaFacade);
  tipos.selectTipoEntrega(EXPRESSA);
  const tipo = await ate(tipos.tipoEntregaSelecionado$, (um) => Boolean(um?.horarios_formatados?.length));
  if (tipo?.horarios_formatados?.[1]) tipos.selectHorarioTipoEntrega(tipo.horarios_formatados[1]);
};

/** Starts the app with two breakfast hampers in the cart of the customer Ana. Delivery and slot are chosen. */
const abrir = async (largo = false) => {
  const aberta = await abrirLarga(largo);
  const { loja } = aberta;
  // A minimum of 0 keeps the cart of R$ 25,00 buyable. The tests about the minimum raise it again
  // after `abrir` has returned.
  loja.ligar({ sem_perguntas: true, valor_minimo: 0 });
  const { carrinhos, todas } = loja.mundo.compras;
  // The cart exists before the customer logs in, and the next steps wait until its lines have been
  // read.
  const carrinho = carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }]);
  await entrar(loja);
  await ate(get(CarrinhoItensFacade).lido$, Boolean);

  const tipos = get(TipoEntregaFacade);
  // Each step needs the answer of the one before: the addresses must be there before one is
  // selected, the delivery types are requested for that address, and a type can be selected only
  // once the types have arrived.
  get(EnderecoFacade).getEnderecosEntrega();
  await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
  get(EnderecoFacade).selectEnderecoEntrega(PRAIA);
  tipos.getTiposEntregasEndereco();
  await ate(tipos.tiposEntregas$, ({ length }) => length > 0);
  await agendar();

  // Purchases that the simulated store holds from the start don't count as new ones.
  const jaHavia = todas.length;
  return {
    ...aberta,
    carrinho,
    // Relies on new purchases being put at the front of `todas`. With 4 purchases at the start and
    // 5 now, `slice(0, 1)` returns just the newest.
    novas: () => todas.slice(0, todas.length - jaHavia),
    // Computed anew from the store's cart on each call, so after a change it gives the sum that
    // the page should show next, not the one it showed before.
    total: () => dinheiro(carrinhos.resumo(carrinho).preco),
    /** Adds bread to the same cart on another device. */
    maisPaes: (quantidade = 3) => void carrinhos.mudar(carrinho, { mercadoria_id: PAO, quantidade }),
    // `quantidade` is the new amount of the line, not a difference: the cart goes from two hampers
    // to one.
    menosUma: () => void carrinhos.mudar(carrinho, { mercadoria_id: CESTA, quantidade: 1 }),
    // Changes the catalogue and leaves the lines of the cart alone, so only the price differs and
    // not the products.
    subirPreco: () => void (loja.mundo.catalogo.existente(CESTA, CENTRO).preco += 10),
  };
};
type Aberta = Awaited<ReturnType<typeof abrir>>;

describe('a purchase that is being made', () => {
  it.each([
    { largura: 'a phone', largo: false, url: '/resumo-compra', pagar: 'Realizar Pagamento' },
    { largura: 'a wide screen', largo: true, url: '/entrega-retirada', pagar: 'Ir para pagamento' },
  ])('keeps its delivery, which can be chosen anew after a refusal, on $largura', async ({ largo, url, pagar }) => {
    const { loja } = await abrir(largo);
    const pagina = await abrirPagina(url);
    // On a phone the delivery card lies inside an inert element, while on a wide screen the tabs
    // themselves are inert. The selector covers both.
    const isFixa = () =>
      Boolean(pagina.querySelector('[inert] qor-card-entrega-retirada, qor-tabs-entrega-retirada[inert]'));
    // The delay keeps the purchase open long enough for the inert state to be seen before the
    // refusal arrives.
    loja.ligar({ demorar: { '/compras/add': 500 }, falhar: { '/compras/add': [422] } });
    await apertar(pagina, pagar);
    // This wait has to come first. Without it, the last expectation would also pass on a page that
    // never became inert.
    await espero(() => expect(isFixa()).toBe(true));
    await espero(() => expect(loja.recusas).toHaveLength(1));
    await espero(() => expect(isFixa()).toBe(false));
  });

  it.each([
    { fim: 'leads to its payment' },
    { fim: 'leads nowhere, with the cart as it was, when it is refused', falhar: { '/compras/add': [422] } },
  ])('ignores "+" on another page, and asks a question that $fim', async ({ falhar = {} }) => {
    const { loja, carrinho, feitos } = await abrir(true);
    const entrega = await abrirPagina('/entrega-retirada');
    loja.ligar({ falhar });
    const api = get(CompraApiService);
    // Takes hold of the real method before the spy replaces it. Calling `api.criarCompra` inside
    // the mock would run into the spy again.
    const criar = api.criarCompra.bind(api);
    // Holds back the store's answer until the test releases it. The subject replays its signal, so
    // a notification that arrives after the release passes too.
    const chega$ = new ReplaySubject<void>(1);
    // `delayWhen` delays values but lets an error through at once. `materialize` turns the error
    // and the completion into values, so a refusal is held back like a success, and
    // `dematerialize` turns them back afterwards.
    vi.spyOn(api, 'criarCompra').mockImplementationOnce((...pedido) =>
      criar(...pedido).pipe(
        materialize(),
        delayWhen(() => chega$),
        dematerialize(),
      ),
    );
    await apertar(entrega, 'Ir para pagamento');
    // The request must have reached the store before the customer moves on, otherwise the test
    // would leave a purchase that hasn't begun.
    await espero(() => expect(feitos('/compras/add')).toHaveLength(1));
    const produto = await abrirPagina(`/produto/${CESTA}/cesta`);
    if ('/compras/add' in falhar) {
      // While the purchase is being made, the store answers that there is no purchase. The app must not rely on that
      // answer.
      get(CompraEmProcessoFacade).getCompraEmProcesso();
      await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
    }
    await apertar(produto, 'Aumentar quantidade');
    await responder('Sim', 'Compra não finalizada');
    chega$.next();
    if ('/compras/add' in falhar) {
      await responder('Fechar', 'Não foi possível efetuar a compra');
      // A navigation that is still running could change the address after the check below, so the
      // test waits until there is none.
      await espero(() => expect(get(Router).currentNavigation()).toBeNull());
      expect(get(Router).url).toBe(`/produto/${CESTA}/cesta`);
      // `toBe` compares identity: the customer must still have the very same cart, not a new one
      // with equal lines.
      expect(loja.mundo.compras.carrinhos.do(DONO)).toBe(carrinho);
    } else await naPagina('/pagamento');
    // In both cases the press on "+" must not have sent a change of a cart line.
    expect(feitos('_item')).toEqual([]);
  });
});

describe('a purchase that still waits for data', () => {
  it.each([
    { largura: 'a phone', largo: false, url: '/resumo-compra', pagar: 'Realizar Pagamento' },
    { largura: 'a wide screen', largo: true, url: '/entrega-retirada', pagar: 'Ir para pagamento' },
  ])('is not made if the customer leaves, on $largura', async ({ largo, url, pagar }) => {
    const { loja, feitos } = await abrir(largo);
    const compra = get(CompraEmProcessoFacade);
    // Gives the history an entry to which `back()` can return.
    await abrirPagina('/menu');
    const pagina = await abrirPagina(url);
    // Waits for a fee request that the page may have started itself. The slow request below is
    // then the one that is pending when the button is pressed.
    await ate(compra.buscandoTaxa$, (buscando) => !buscando);
    loja.ligar({ demorar: { '/taxa_servico': 1000 } });
    compra.getTaxaServico();
    await apertar(pagina, pagar);
    get(Location).back();
    await naPagina('/menu');
    await ate(compra.buscandoTaxa$, (buscando) => !buscando);
    // The fee has arrived by now. The pause gives a purchase that was waiting for it time to reach
    // the store, as the check for no request would otherwise pass too early.
    await pausa(300);
    expect(feitos('/compras/add')).toEqual([]);
    expect(await agora(compra.loading$)).toBe(false);
  });
});

describe('the summary of a wide screen', () => {
  it('shows what a unit costs with the offer', async () => {
    const { loja } = await abrirLarga(true);
    loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [
      { mercadoria_id: MACA, quantidade: 3 },
      { mercadoria_id: FEIJAO, quantidade: 6 },
    ]);
    await entrar(loja);
    const pagina = await abrirPagina('/resumo-compra');
    // The unit price and the line total must agree: 3 × 8,48 = 25,44 here, and 6 × 7,22 = 43,32
    // below. The `s` flag lets `.*` run across line breaks in the page's text.
    await vejo(/Maçã Gala.*R\$\s8,48\s+500g.*R\$\s25,44/s, pagina);
    await vejo(/Feijão Carioca.*R\$\s7,22\s+un.*R\$\s43,32/s, pagina);
  });
});

describe('a cart below the minimum', () => {
  const MINIMO = 30;
  const FALTA = 'Faltam R$ 5,00 para a compra mínima de R$ 30,00';

  it('buys nothing on a wide screen, neither where it is lowered nor a page later', async () => {
    const { loja, carrinho, feitos } = await abrir(true);
    loja.ligar({ valor_minimo: MINIMO });
    // Three hampers at R$ 12,50 make R$ 37,50, which is above the minimum. One fewer makes R$
    // 25,00, so R$ 5,00 are lacking, as `FALTA` says.
    loja.mundo.compras.carrinhos.mudar(carrinho, { mercadoria_id: CESTA, quantidade: 3 });
    const resumo = await abrirPagina('/resumo-compra');
    await vejo('Compra R$ 37,50', resumo);
    await vejo('Finalizar Compra', resumo);
    await apertar(resumo, 'Diminuir quantidade');
    await vejo(FALTA, resumo);
    expect(resumo.textContent).not.toContain('Finalizar Compra');

    // The delivery page can be opened without passing the summary, so it has to refuse the small
    // cart as well.
    await apertar(await abrirPagina('/entrega-retirada'), 'Ir para pagamento');
    await responder('Continuar Comprando', 'para a compra mínima');
    await naPagina('/loja');
    expect(feitos('/compras/add')).toEqual([]);
  });

  it('buys nothing on a phone that was led past the cart', async () => {
    const { loja, feitos } = await abrir();
    loja.ligar({ valor_minimo: MINIMO });
    await apertar(await abrirPagina('/resumo-compra'), 'Realizar Pagamento');
    await responder('Continuar Comprando', 'para a compra mínima');
    await naPagina('/loja');
    expect(feitos('/compras/add')).toEqual([]);
  });
});

describe('what the summary shows is what is bought', () => {
  it.each<{ muda: string; mudar: (aberta: Aberta) => void; entregaFica: boolean }>([
    { muda: 'a price rises', mudar: ({ subirPreco }) => subirPreco(), entregaFica: true },
    { muda: 'another device adds a product', mudar: ({ maisPaes }) => maisPaes(), entregaFica: false },
    { muda: 'another device takes one away', mudar: ({ menosUma }) => menosUma(), entregaFica: false },
  ])('after a message and a second press, when $muda meanwhile', async ({ mudar, entregaFica }) => {
    const aberta = await abrir();
    const { novas, total, feitos } = aberta;
    const pagina = await abrirPagina('/resumo-compra');
    // The old total must be on the screen before the cart changes. If the page first read the cart
    // afterwards, there would be no difference to report.
    await vejo(`Compra ${total()}`, pagina);
    mudar(aberta);
    await apertar(pagina, 'Realizar Pagamento');
    await responder('Conferir', MUDOU);
    await vejo(`Compra ${total()}`, pagina);
    expect(feitos('/compras/add')).toEqual([]);

    // The chosen delivery may be impossible for the changed products. The customer then has to choose a delivery again.
    expect((await agora(get(TipoEntregaFacade).tipoEntregaIdSelecionado$)) !== null).toBe(entregaFica);
    if (!entregaFica) await agendar();
    await apertar(pagina, 'Realizar Pagamento');
    await naPagina('/pagamento');
    // Comparing the whole list proves two things: the two presses made exactly one purchase, and
    // its value is the total that was shown last.
    expect(novas().map(({ valor_inicial }) => dinheiro(valor_inicial))).toEqual([total()]);
  });

  it('on a wide screen too, where the purchase begins one page later', async () => {
    const { novas, total, maisPaes, subirPreco } = await abrir(true);
    // The bread is added before the summary opens, so it belongs to what the customer has seen.
    // Only the later rise in price counts as a change.
    maisPaes();
    const resumo = await abrirPagina('/resumo-compra');
    await vejo('Pão Francês', resumo);
    await vejo(`Compra ${total()}`, resumo);
    await agendar();
    await apertar(resumo, 'Finalizar Compra');
    await naPagina('/entrega-retirada?isFromResumoCompra=true');
    const entrega = await abrirPagina('/entrega-retirada?isFromResumoCompra=true');
    subirPreco();
    await apertar(entrega, 'Ir para pagamento');
    await responder('Conferir', MUDOU);
    await naPagina('/resumo-compra');
    await vejo(`Compra ${total()}`, resumo);
    expect(novas()).toEqual([]);
  });

  it('also after a refusal: the cart is read again', async () => {
    const { loja, total, maisPaes, feitos } = await abrir();
    const pagina = await abrirPagina('/resumo-compra');
    // The delay leaves a gap between the arrival of the request and its refusal, in which the
    // other device changes the cart.
    loja.ligar({ falhar: { '/compras/add': [422] }, demorar: { '/compras/add': 200 } });
    await apertar(pagina, 'Realizar Pagamento');
    await espero(() => expect(feitos('/compras/add')).toHaveLength(1));
    maisPaes();
    await responder('Fechar', 'Não foi possível efetuar a compra');
    await vejo(`Compra ${total()}`, pagina);
  });

  describe.each([
    { taxa: 'can not be read', interruptores: { falhar: { '/taxa_servico': 422 } } },
    { taxa: 'is null', interruptores: { responder: { '/taxa_servico': { data: null } } } },
  ])('though the service fee $taxa', ({ interruptores }) => {
    it.each([
      { largo: false, url: '/resumo-compra', comprar: 'Realizar Pagamento' },
      { largo: true, url: '/resumo-compra', comprar: 'Finalizar Compra' },
      { largo: true, url: '/entrega-retirada', comprar: 'Ir para pagamento' },
    ])('on $url (wide: $largo)', async ({ largo, url, comprar }) => {
      const { loja } = await abrirLarga(largo);
      loja.ligar({ valor_minimo: 0, ...interruptores });
      loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }]);
      await entrar(loja);
      const pagina = await abrirPagina(url);
      // Waiting for the button first makes the next check meaningful, since a page that is still
      // empty wouldn't contain the fee either.
      await vejo(comprar, pagina);
      expect(pagina.textContent).not.toContain('Taxa de Serviço');
    });
  });

  it('but a cart that was not on the screen is not said to have changed', async () => {
    const { loja, novas } = await abrir();
    const { lido$, naoLido$ } = get(CarrinhoItensFacade);
    // The failed read leaves the app without a cart that the customer could have seen. The
    // purchase is then started through the facade, with no summary page open.
    loja.ligar({ falhar: { 'GET /carrinhos': 422 } });
    get(CarrinhoFacade).getAllCarrinho();
    await ate(naoLido$, Boolean);
    loja.ligar({ falhar: {} });
    get(CompraEmProcessoFacade).criarCompra();
    await ate(lido$, Boolean);
    await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
    // Leaves time for a late message or purchase, since both of the following checks expect that
    // something did not happen.
    await pausa(100);
    expect(document.body.textContent).not.toContain(MUDOU);
    expect(novas()).toEqual([]);
  });

  it('and while the cart can not be read, the page says so and offers no purchase', async () => {
    const { loja } = await abrir();
    loja.ligar({ falhar: { 'GET /carrinhos': 500 } });
    const pagina = await abrirPagina('/resumo-compra');
    await vejo('Não foi possível carregar o carrinho.', pagina);
    expect(pagina.textContent).not.toContain('Realizar Pagamento');
    loja.ligar({ falhar: {} });
    // Nothing is pressed here: the page must recover by itself once the app is told that the
    // device is back.
    avisarDeVolta();
    await vejo('Realizar Pagamento', pagina);
  });

  it.each([{ largo: false }, { largo: true }])(
    'and a cart whose lines can not be read is not called empty (wide: $largo)',
    async ({ largo }) => {
      const { loja } = await abrirLarga(largo);
      // Set before the login, so that the first read of the lines already fails.
      loja.ligar({ falhar: { 'GET /carrinhos/itens-completo': 500 } });
      loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }]);
      await entrar(loja);
      const pagina = await abrirPagina('/resumo-compra');
      await vejo('Não foi possível carregar o carrinho.', pagina);
      expect(pagina.textContent).not.toMatch(/0 itens|vazio/);
      loja.ligar({ falhar: {} });
      avisarDeVolta();
      await vejo('Cesta Café da Manhã', pagina);
      // Two hampers at R$ 12,50 each, so the recovered page shows the lines and also their sum.
      await vejo('Compra R$ 25,00', pagina);
    },
  );
});
