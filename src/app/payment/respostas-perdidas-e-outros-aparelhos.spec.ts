/*
 * Runs the app against a simulated store and checks where the customer ends up when answers get
 * lost, come late or are refused, or when another device changes the cart or the purchase. Helpers
 * bring a signed-in customer to the summary or to the payment page. A test then sets switches with
 * `loja.ligar`, or changes `loja.mundo` directly as another device would, and presses buttons or
 * calls facades. It compares the URL, the visible text, the requests that were sent and the
 * store's own records. Switches must be set before the step they affect. After `iniciar` has
 * started the app anew, pages and facades are fetched again.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationStart, Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { concat, delayWhen, filter, ignoreElements, NEVER, of, Subject, take } from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CartaoFacade } from '@app/state/cart-checkout/cartoes/cartao.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { avisos } from '@app/testing/conta';
import { agenda } from '@app/testing/demo-store';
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
  iniciar,
  naPagina,
  NORTE,
  pagar,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * The store files carts under this key. A cart created with it belongs to the same customer as
 * `CLIENTE` and as the login with `ANA`.
 */
const DONO = `cliente ${ANA}`;
const CLIENTE = { clienteId: ANA, sessaoId: '' };
const COMBO = 9500;
const EXPRESSA = 12;
/**
 * In these tests a payment with PIX leads to the page with a code, while one with
 * `DEBITO_NA_ENTREGA` goes straight to "Compra Finalizada".
 */
const [PIX, DEBITO_NA_ENTREGA] = [26, 31];
/**
 * This 31 is the id of the question in `PERGUNTA`. It has nothing to do with the payment method
 * that has the same number.
 */
const RESPOSTA = { cliente_pergunta_id: 31, resposta: 'Portão azul' };
const PERGUNTA = { 'GET /clientes/perguntas': { data: [{ id: 31, insercao: 'pagamento' }] } };
/**
 * Messages and questions are looked up in the whole body, because they can lie outside the element
 * that `abrirPagina` returns.
 */
const corpo = document.body;

/**
 * Prepares the store without logging in, so that a test can still add carts and purchases which
 * the app will then find at login. The returned helpers act on the store directly, without a
 * request from the app.
 */
const abrir = async (interruptores: object = {}) => {
  const aberta = await abrirLoja();
  const { compras } = aberta.loja.mundo;
  // Counted before the test adds anything, because `novas` subtracts this number later.
  const jaHavia = compras.todas.length;
  // The test's switches are spread last, so they win over the two defaults.
  aberta.loja.ligar({ sem_perguntas: true, valor_minimo: 0, ...interruptores });
  // Returns the id of the new cart, which `comprar` needs in order to buy it.
  const encher = (mercadoria_id = CESTA) =>
    compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id, quantidade: 2, observacao: 'Bem madura' }]).carrinho_id;
  return {
    ...aberta,
    encher,
    // The newest purchases come first in the list. With 5 purchases at the start and 6 now,
    // `slice(0, 1)` returns just the one that was added.
    novas: () => compras.todas.slice(0, compras.todas.length - jaHavia),
    // Counts lines, not units: a cart with two units of one product gives 1, and no cart gives 0.
    carrinho: () => compras.carrinhos.do(DONO)?.linhas.length ?? 0,
    /** Makes a purchase for the same customer on another device. */
    comprar: (carrinho_id = encher()) =>
      compras.criar(CLIENTE, CENTRO, {
        carrinho_id,
        endereco_id: 503,
        tipo_entrega_id: EXPRESSA,
        data_entrega: agenda(EXPRESSA)[1]?.key ?? null,
        taxa_de_servico: null,
      }),
  };
};

/**
 * The cart is filled before the login, so the app finds it in the store when `escolherEntrega`
 * reads it.
 */
const noResumo = async (interruptores: object = {}) => {
  const aberta = await abrir(interruptores);
  aberta.encher();
  await entrar(aberta.loja, ANA);
  return { ...aberta, pagina: await escolherEntrega() };
};

/**
 * Goes through the choices that the summary page needs: cart, address, delivery type and slot.
 * Each list is awaited before something is selected from it, because a selection made earlier
 * would have nothing to refer to.
 */
const escolherEntrega = async () => {
  const tipos = get(TipoEntregaFacade);
  get(CarrinhoFacade).getCarrinho();
  await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade > 0);
  get(EnderecoFacade).getEnderecosEntrega();
  await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
  // `comprar` uses the same address, so a purchase made with it from the same cart matches what
  // the customer has chosen here. One test changes the address to 501 to break that match.
  get(EnderecoFacade).selectEnderecoEntrega(503);
  tipos.getTiposEntregasEndereco();
  await ate(tipos.tiposEntregas$, ({ length }) => length > 0);
  tipos.selectTipoEntrega(EXPRESSA);
  const tipo = await ate(tipos.tipoEntregaSelecionado$, (um) => Boolean(um?.horarios_formatados?.length));
  // This is the second slot, the same position that `comprar` takes from `agenda`. `outroHorario`
  // therefore takes the third one to get a different slot.
  if (tipo?.horarios_formatados?.[1]) tipos.selectHorarioTipoEntrega(tipo.horarios_formatados[1]);
  return abrirPagina('/resumo-compra');
};

/**
 * The purchase is made in the store before the login, so this app has not made it itself and knows
 * nothing of the cart behind it. The returned `compra` is the store's own object: a test that
 * changes its status or price changes what the app reads next.
 */
const noPagamento = async (forma: number, interruptores: object = {}) => {
  const aberta = await abrir(interruptores);
  const compra = aberta.comprar();
  await entrar(aberta.loja, ANA);
  // Without this wait, the payment page could open before the app knows of the purchase.
  await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.id === compra.id);
  const pagina = await abrirPagina('/pagamento');
  await escolher(forma);
  return { ...aberta, compra, pagina };
};

/**
 * The payment methods must be loaded before one can be selected by its id.
 */
const escolher = async (forma: number) => {
  const formas = get(FormaPagamentosFacade);
  formas.getFormaPagamentos();
  await ate(formas.formaPagamentos$, ({ length }) => length > 0);
  formas.selectFormaPagamento(forma);
};

/**
 * Waits until the app has noted that the customer has seen "Compra Finalizada". Before that, every other page leads the
 * customer back to "Compra Finalizada".
 */
const verCompraFinalizada = async (compraId: number) => {
  await naPagina(`/compra-finalizada/${compraId}`);
  // Polled, because the note is written some time after the page has opened. Null means that no
  // paid purchase is left which the customer hasn't been told about.
  await espero(async () => expect(await agora(get(ConferirCompraService).acharPagaSemAviso())).toBeNull());
};

describe('after a lost answer, or a change on another device, the customer is led', () => {
  it('to the payment of the purchase that was made, once, though the network is gone for a moment', async () => {
    // `perder` drops the answer to one request, though the store has carried the request out.
    const { pagina, novas, feitos, loja } = await noResumo({ perder: { 'POST /compras/add': 1 } });
    // Set only now, because the reads during the login would otherwise use the failures up. A list
    // gives one status to each matching request in turn, while a single number applies until the
    // switch is changed.
    loja.ligar({ falhar: { '/compra-em-processo': [500, 500] } });
    await apertar(pagina, 'Realizar Pagamento');
    await naPagina('/pagamento');
    // One purchase and one request: the app has found the purchase by reading it, not by sending
    // the order again.
    expect([novas().length, feitos('/compras/add').length]).toEqual([1, 1]);
    expect(corpo.textContent).not.toMatch(/Não foi possível|Favor tentar novamente/);
  });

  it('to the payment of the purchase that was made, after 10 s with a notice, though no answer comes', async () => {
    // Only the interval functions are faked. RxJS timers run on them, so the test can make them
    // jump, while `setTimeout` and promises go on in real time. `shouldAdvanceTime` lets the faked
    // clock move along with the real one until the jump.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'], shouldAdvanceTime: true });
    onTestFinished(() => void vi.useRealTimers());
    const { pagina, novas, feitos } = await noResumo();
    const api = get(CompraApiService);
    // Bound before the spy takes the method's place. Otherwise the mock would call itself.
    const criar = api.criarCompra.bind(api);
    // The request goes out and the store makes the purchase, but the caller gets neither a value
    // nor a completion.
    vi.spyOn(api, 'criarCompra').mockImplementation((...pedido) =>
      concat(criar(...pedido), NEVER).pipe(ignoreElements()),
    );
    await apertar(pagina, 'Realizar Pagamento');
    // The purchase must exist in the store before its copy is made below.
    await espero(() => expect(novas()).toHaveLength(1));
    const { isLoading$ } = get(LoadingFacade);
    await ate(isLoading$, Boolean);
    const [feita] = novas();
    // A purchase with another id and another price, as if another device had made it. The app must
    // not take it for its own.
    const deOutroAparelho = { ...feita, id: 1, valor_inicial: 5 } as unknown as CompraEmProcesso;
    vi.spyOn(get(ConferirCompraService), 'lerAberta').mockReturnValueOnce(of(deOutroAparelho));
    // Subscribed before the clock jumps, so it catches the first purchase that the facade emits.
    // If the app accepted the wrong one, the id compared below would be 1.
    const achada = ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
    // 20 s is well beyond the 10 s after which the app starts to look for the purchase.
    vi.advanceTimersByTime(20_000);
    await naPagina('/pagamento');
    expect((await achada)?.id).toBe(feita?.id);
    // The last value shows that the loading notice is gone as well.
    expect([novas().length, feitos('/compras/add').length, await agora(isLoading$)]).toEqual([1, 1, false]);
  });

  /**
   * Presses "Realizar Pagamento", but the app gets no answer, and can't find out whether the store has made the
   * purchase. The customer is told that the purchase has failed.
   */
  const comprarSemSaber = async (falhas: number[] = []) => {
    // Without `falhas`, the store makes the purchase and its answer is dropped. With `falhas`,
    // nothing is dropped and the requests get those statuses instead.
    const aberta = await noResumo({
      perder: falhas.length ? {} : { 'POST /compras/add': 1 },
      responder: PERGUNTA,
    });
    // The question must be loaded before it is answered. The answer is given before the purchase
    // exists, so the app has to keep it until the purchase is found.
    await ate(get(PerguntasFacade).perguntas$, ({ length }) => length > 0);
    get(PerguntasFacade).responderPerguntas({ 31: RESPOSTA.resposta });
    // The steady 500 on `/compra-em-processo` keeps the app from finding out whether there is a
    // purchase.
    aberta.loja.ligar({ falhar: { 'POST /compras/add': falhas, '/compra-em-processo': 500 } });
    await apertar(aberta.pagina, 'Realizar Pagamento');
    // Each round signals that the customer is back in the app, which prompts another check, until
    // the app gives up and shows the message.
    await espero(() => {
      avisarDeVolta();
      expect(corpo.textContent).toContain('Não foi possível efetuar a compra');
    });
    return aberta;
  };

  const outroHorario = async () => {
    // `escolherEntrega` has chosen the slot at index 1, so index 2 is a real change. Without a
    // third slot the test fails here, instead of going on with the old choice.
    const tipo = await agora(get(TipoEntregaFacade).tipoEntregaSelecionado$);
    get(TipoEntregaFacade).selectHorarioTipoEntrega(tipo?.horarios_formatados?.[2] ?? expect.fail('no slot'));
  };

  // `antes` is what the customer does between the message and the moment the purchase is found.
  // `fim` is the page where the customer must still be afterwards, because the app may ask there
  // but not lead away unasked.
  it.each<{ quem: string; fim: string; antes?: () => Promise<unknown> }>([
    { quem: 'who still sees the message', fim: '/resumo-compra' },
    { quem: 'who has closed the message', antes: () => responder('Ok', 'Não foi'), fim: '/resumo-compra' },
    {
      quem: 'who has chosen another slot',
      // The message is closed first, then the slot is changed. The choice on the page now differs
      // from that of the purchase.
      antes: async () => {
        await responder('Fechar', 'Não foi');
        await outroHorario();
      },
      fim: '/resumo-compra',
    },
    {
      quem: 'who has left the page',
      // The question must also reach a customer who is on a page that has nothing to do with the
      // purchase.
      antes: async () => {
        await responder('Ok', 'Não foi');
        await abrirPagina('/loja');
      },
      fim: '/loja',
    },
  ])(
    'to a question, when the purchase is found long after the failure was told to a customer $quem',
    async ({ antes, fim }) => {
      const { novas, loja } = await comprarSemSaber();
      await antes?.();
      // Replaces the whole table of failures, so the open purchase can be read from here on.
      loja.ligar({ falhar: {} });
      await espero(async () => {
        avisarDeVolta();
        // Without the fallback, an empty list of new purchases would give undefined, which would
        // equal the id of a purchase the app hasn't found either.
        expect((await agora(get(CompraEmProcessoFacade).compraEmProcesso$))?.id).toBe(novas()[0]?.id ?? 'none');
      });
      // The URL alone would also match while a navigation is still under way, so there must be
      // none in progress.
      await espero(() => expect([get(Router).url, get(Router).currentNavigation()]).toEqual([fim, null]));
      await espero(() => expect(corpo.textContent).not.toContain('Não foi possível'));
      await responder('Agora não', 'Compra não finalizada');
      // The answer given before the failure reaches the store once, with the id of the purchase
      // that was found, though the customer has declined to go on now.
      await espero(() => expect(loja.mundo.compras.respostas).toEqual([{ ...RESPOSTA, compra_id: novas()[0]?.id }]));
    },
  );

  it('to its payment without a question, when the button is pressed again while that page is on its way', async () => {
    const { pagina } = await noResumo();
    const { compraEmProcesso$, criando$ } = get(CompraEmProcessoFacade);
    await apertar(pagina, 'Realizar Pagamento');
    await ate(compraEmProcesso$, Boolean);
    // Acts as the second press: the purchase is already known, but the payment page has not been
    // awaited yet.
    get(CompraEmProcessoFacade).criarCompra();
    await naPagina('/pagamento');
    // The second attempt must be over before the text is checked. Otherwise a question that it
    // raises could appear just after the check.
    await ate(criando$, (criando) => !criando);
    expect(corpo.textContent).not.toContain('Compra não finalizada');
  });

  it('to a question, when the customer has opened another page before the purchase is found', async () => {
    const { pagina, loja, novas } = await noResumo({ perder: { 'POST /compras/add': 1 } });
    loja.ligar({ falhar: { '/compra-em-processo': 500 } });
    await apertar(pagina, 'Realizar Pagamento');
    // The customer may leave only once the store holds the purchase. Otherwise the test wouldn't
    // show a purchase that is found later.
    await espero(() => expect(novas()).toHaveLength(1));
    await abrirPagina('/menu');
    loja.ligar({ falhar: {} });
    await espero(() => {
      avisarDeVolta();
      expect(corpo.textContent).toContain('Compra não finalizada');
    });
    // The question appears on the page the customer has opened, and no navigation is under way
    // before it is answered.
    expect([get(Router).url, get(Router).currentNavigation()]).toEqual(['/menu', null]);
    // The cart's products now belong to the purchase, so the app must show an empty cart even
    // before the question is answered.
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 0);
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
  });

  it('to a question, where another purchase is open, and to a message where none is', async () => {
    // The first order fails with a 500 and no purchase is open, so the customer just gets the
    // message.
    const { pagina, comprar, loja } = await noResumo({ falhar: { 'POST /compras/add': [500] } });
    await apertar(pagina, 'Realizar Pagamento');
    await responder('Fechar', 'Não foi possível efetuar a compra');
    loja.ligar({ falhar: {} });
    // This purchase holds one `PAO`, while the app tries to buy two `CESTA`. It can't be mistaken
    // for the purchase that the app wanted to make.
    const deOutroAparelho = comprar(
      loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]).carrinho_id,
    );
    await apertar(pagina, 'Realizar Pagamento');
    await vejo('Seu carrinho está vazio.', pagina);
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
    expect((await agora(get(CompraEmProcessoFacade).compraEmProcesso$))?.id).toBe(deOutroAparelho.id);
  });

  it('to a question, where another device has bought the cart', async () => {
    const { pagina, comprar, loja } = await noResumo();
    // Buys the very cart that the page still shows. If there were no cart, the id would be
    // undefined and `comprar` would fill a new one by its default.
    comprar(loja.mundo.compras.carrinhos.do(DONO)?.carrinho_id);
    await apertar(pagina, 'Realizar Pagamento');
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
  });

  it('to a question, where another device buys the cart that is shown', async () => {
    const { pagina, comprar, loja } = await noResumo();
    // Null means that the app has looked and found no open purchase. Only after that is the
    // purchase below something new to it.
    await ate(get(CompraEmProcessoFacade).compraConhecida$, (uma) => uma === null);
    comprar(loja.mundo.compras.carrinhos.do(DONO)?.carrinho_id);
    // Just the cart is read again. That it has become empty must be enough for the app to look for
    // a purchase.
    get(CarrinhoFacade).getAllCarrinho();
    await vejo('Seu carrinho está vazio.', pagina);
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
  });

  it('to a question, where the store makes the purchase only after a reload of the app', async () => {
    // The delay of 60 s keeps the store from handling the order before the reload.
    const { pagina, comprar, loja } = await noResumo({ demorar: { 'POST /compras/add': 60_000 } });
    await apertar(pagina, 'Realizar Pagamento');
    // The reload must come after the app has noted that the order was sent, because that note is
    // what the restarted app can go by.
    await ate(get(CompraEmProcessoFacade).enviada$, Boolean);
    await iniciar(loja);
    // The restarted app first sees no purchase and a full cart. The purchase made below then looks
    // like the old order being handled late.
    await ate(get(CompraEmProcessoFacade).compraConhecida$, (uma) => uma === null);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade > 0);
    comprar(loja.mundo.compras.carrinhos.do(DONO)?.carrinho_id);
    get(CarrinhoFacade).getAllCarrinho();
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
  });

  // The defaults let each case change one property: the first differs only in the address, the
  // second only in the price. Cart and delivery stay the same, so one difference must be enough
  // for the app to ask.
  it.each([
    { que: 'goes to another address', enderecoId: 501 },
    { que: 'has another price', aMais: 5 },
  ])('to a question, where the purchase that was made $que', async ({ enderecoId = 503, aMais = 0 }) => {
    const { pagina, comprar, loja, novas } = await noResumo({ falhar: { 'POST /compras/add': [500] } });
    const compra = comprar(loja.mundo.compras.carrinhos.do(DONO)?.carrinho_id);
    compra.endereco = { ...compra.endereco, id: enderecoId };
    compra.valor_inicial += aMais;
    await apertar(pagina, 'Realizar Pagamento');
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
    // The open purchase is still the only new one, so the app has not made a second purchase
    // beside it.
    expect(novas()).toEqual([compra]);
  });

  it('to a question, where an open purchase could be read only after the cart', async () => {
    const { pagina, comprar, loja, novas } = await noResumo();
    const aberta = comprar(
      loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]).carrinho_id,
    );
    // Fills the cart again with the same product and quantity that the app has already read, so
    // that nothing in the cart hints at the purchase.
    loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }]);
    // Now the app learns of the open purchase, after the cart. The press below must lead to a
    // question and not to another order.
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.id === aberta.id);
    await apertar(pagina, 'Realizar Pagamento');
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
    expect(novas()).toEqual([aberta]);
  });

  // `leituras` lists the outcomes of the next reads of the open purchase: 0 lets the first one
  // through, then two fail with 500.
  it.each([
    { caso: 'the answer is lost', perder: { '/continuar-comprando': 1 } },
    { caso: 'the network is gone for a moment', perder: { '/continuar-comprando': 1 }, leituras: [0, 500, 500] },
    { caso: 'another device was quicker', outro: true },
  ])(
    'to the cart, when the customer gives the purchase up and $caso',
    async ({ perder = {}, leituras = [], outro }) => {
      const { pagina, compra, carrinho, loja } = await noPagamento(DEBITO_NA_ENTREGA, { perder });
      // The purchase is already given up in the store before this customer presses the button, so
      // the request of this app comes too late.
      if (outro) loja.mundo.compras.devolver(compra);
      loja.ligar({ falhar: { '/compra-em-processo': leituras } });
      await apertar(pagina, 'Voltar');
      await responder('Sim, desejo voltar!');
      await naPagina('/resumo-compra');
      // One line: the cart was restored once, whoever gave the purchase up.
      expect(carrinho()).toBe(1);
    },
  );

  it('to the cart, with the reason, when another device has given the purchase up', async () => {
    const { compra, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    loja.mundo.compras.devolver(compra);
    // This read is how the app notices that the purchase is gone. It leads the customer away from
    // the payment page, which has nothing left to pay.
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await naPagina('/resumo-compra');
    await vejo('Esta compra não está mais aberta.');
  });

  it.each([
    { quando: '' },
    { quando: ' after a reload', deNovo: true },
    { quando: ' after a reload that came before the store had answered', deNovo: true, demora: 5000 },
    { quando: ' after a reload, and the cart comes late', deNovo: true, tarde: 1500 },
  ])('to the cart as it was, notes and all, when the purchase is given up$quando', async (caso) => {
    const { deNovo, demora, tarde } = caso;
    const { pagina, feitos, loja, novas } = await noResumo();
    if (demora) loja.ligar({ demorar: { 'POST /compras/add': demora } });
    // Kept before the press, because the purchase takes the products out of the cart.
    const cesta = loja.mundo.compras.carrinhos.do(DONO)?.linhas[0] ?? expect.fail('no cart');
    await apertar(pagina, 'Realizar Pagamento');
    // With a delayed answer the test can't wait for the payment page. It goes on as soon as the
    // store holds the purchase, so that the reload can come first.
    if (demora) await espero(() => expect(novas()).toHaveLength(1));
    else await naPagina('/pagamento');
    if (deNovo) {
      await iniciar(loja);
      // Makes the store cancel purchases without restoring the cart.
      loja.mundo.compras.devolver = (compra) => void (compra.compra_status_id = CompraStatus.CANCELADA);
    }
    const pagamento = await abrirPagina('/pagamento');
    // The app first reads the empty cart. Reads after that take 1.5 s, so the app must not decide
    // on the old, empty state when it restores the products.
    if (tarde) {
      await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 0);
      loja.ligar({ demorar: { 'GET /carrinhos': tarde } });
    }
    await apertar(pagamento, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    const { mercadoria_id, quantidade, observacao } = cesta;
    // The array must match in length too, so a second line for the same product would fail here.
    expect(loja.mundo.compras.carrinhos.do(DONO)?.linhas).toMatchObject([{ mercadoria_id, quantidade, observacao }]);
    // After the reload the store doesn't restore the cart, so the app has to ask for the products
    // of the purchase once. Without the reload the store puts them back itself, and a request
    // would add them twice.
    expect(feitos('incluir_compra_anterior')).toHaveLength(deNovo ? 1 : 0);
  });

  it.each([
    { caso: 'there is no cart' },
    { caso: 'there is another cart, which refuses changes for a moment', outro: true },
    { caso: 'the store only cancels it', fecha: true },
  ])('to a cart with its notes, when another device has made the purchase and $caso', async ({ outro, fecha }) => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { carrinhos } = loja.mundo.compras;
    if (fecha) loja.mundo.compras.devolver = (compra) => void (compra.compra_status_id = CompraStatus.CANCELADA);
    if (outro) carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    // The first two changes to a cart line are refused. Where the app has to write the notes
    // itself, they arrive only if it tries again.
    loja.ligar({ falhar: { '/atualizar_item': [503, 503] } });
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    // Looks for this one line, because in the second case the cart also holds the other product.
    expect(carrinhos.do(DONO)?.linhas).toContainEqual(
      expect.objectContaining({ mercadoria_id: CESTA, quantidade: 2, observacao: 'Bem madura' }),
    );
  });

  it("to a cart with a combo's notes, when another device has made the purchase", async () => {
    const { loja, comprar } = await abrir();
    const { carrinhos } = loja.mundo.compras;
    // A combo has one note for each of its products, keyed by the product's id, instead of a
    // single text.
    const combo = { mercadoria_id: COMBO, quantidade: 1, observacao: { [CESTA]: '', [PAO]: 'Bem assado' } };
    // `noPagamento` would buy the default cart, so the steps are done by hand here with a cart
    // that holds the combo.
    comprar(carrinhos.criar(DONO, CENTRO, [combo]).carrinho_id);
    await entrar(loja, ANA);
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
    await apertar(await abrirPagina('/pagamento'), 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    expect(carrinhos.do(DONO)?.linhas).toMatchObject([combo]);
  });

  it.each([
    { caso: 'there is no cart' },
    { caso: 'there is another cart', cd: CENTRO },
    { caso: 'there is another cart in another store', cd: NORTE },
  ])('to another product instead of one that was sold out meanwhile, when $caso', async ({ cd }) => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { catalogo, compras } = loja.mundo;
    if (cd) compras.carrinhos.criar(DONO, cd, [{ mercadoria_id: PAO, quantidade: 1 }]);
    // Availability is kept for each store. The product must be sold out in the store of the cart
    // that will receive it, which is `CENTRO` if there is no other cart.
    const cesta = catalogo.produto(CESTA, cd ?? CENTRO) ?? expect.fail('no product');
    // Changed after the purchase was made, so the purchase still contains a product that can't go
    // back into a cart.
    cesta.disponivel = false;
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await responder('Sim, desejo substituí-lo!', cesta.descricao);
    await naPagina('/substituir-produto');
  });

  it('to the cart, with the advice to check it, when the cart can not be read', async () => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { compras } = loja.mundo;
    const devolver = compras.devolver.bind(compras);
    // Gives the purchase up as usual and makes reads of the cart fail from that moment on. Set
    // earlier, the switch would already disturb the steps before.
    vi.spyOn(compras, 'devolver').mockImplementation((compra) => {
      devolver(compra);
      loja.ligar({ falhar: { 'GET /carrinhos': 503 } });
    });
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await espero(() => {
      avisarDeVolta();
      expect(corpo.textContent).toContain('Esta compra não está mais aberta. Confira o seu carrinho.');
    });
    await naPagina('/resumo-compra');
  });

  // The purchase holds two `CESTA` and the visitor's cart three units. A different product gives 2
  // and 3 side by side, the same product gives 2 + 3 = 5.
  it.each([
    { com: 'another product', mercadoria_id: PAO, juntos: { [CESTA]: 2, [PAO]: 3 } },
    { com: 'more of the same product', mercadoria_id: CESTA, juntos: { [CESTA]: 5 } },
  ])('to one cart, when a visitor had filled another with $com before the login', async ({ mercadoria_id, juntos }) => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { carrinhos } = loja.mundo.compras;
    carrinhos.criar(DONO, CENTRO, [{ mercadoria_id, quantidade: 3 }]);
    // The app must have read the other cart before the purchase is given up. Otherwise this would
    // be the case of a cart it doesn't know of.
    get(CarrinhoFacade).getAllCarrinho();
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade > 0);
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    const linhas = carrinhos.do(DONO)?.linhas ?? [];
    // Maps product ids to units. If one product had two lines, the later one would overwrite the
    // earlier, so the result would be 2 or 3 instead of 5.
    expect(Object.fromEntries(linhas.map((um) => [um.mercadoria_id, um.quantidade]))).toEqual(juntos);
  });

  it('to one cart with all products, when another device has begun a cart in another store', async () => {
    const { pagina, compra, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { carrinhos } = loja.mundo.compras;
    carrinhos.criar(DONO, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    // The store drops the purchase from its list when it is given up. The next test shows that
    // this doesn't happen before the products are in the other cart, so the cart can be read right
    // after this wait.
    await espero(() => expect(loja.mundo.compras.todas).not.toContain(compra));
    const linhas = carrinhos.do(DONO)?.linhas ?? [];
    expect(Object.fromEntries(linhas.map((um) => [um.mercadoria_id, um.quantidade]))).toEqual({ [CESTA]: 2, [PAO]: 1 });
  });

  it.each([CENTRO, NORTE])(
    'nowhere, when the products can not be added to the cart that another device has begun in store %i',
    async (cd) => {
      const { pagina, compra, loja } = await noPagamento(DEBITO_NA_ENTREGA, {
        falhar: { incluir_compra_anterior: 500 },
      });
      loja.mundo.compras.carrinhos.criar(DONO, cd, [{ mercadoria_id: PAO, quantidade: 1 }]);
      await apertar(pagina, 'Voltar');
      await responder('Sim, desejo voltar!');
      // The refused request proves that the app has tried to add the products. Without this wait,
      // the purchase would still be open simply because nothing had happened yet.
      await espero(() =>
        expect(loja.recusas.map(({ endereco }) => endereco)).toContainEqual(
          expect.stringContaining('incluir_compra_anterior'),
        ),
      );
      await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
      // The purchase stays open, because giving it up now would lose its products.
      expect(loja.mundo.compras.todas).toContain(compra);
    },
  );

  it.each([{ sabido: 'has not read' }, { sabido: 'has read', lido: true }])(
    'to one cart with all products, added once, when another device has begun a cart that this one $sabido',
    async ({ lido }) => {
      // The refusal applies to the first attempt to give the purchase up, the second one goes
      // through.
      const { pagina, loja } = await noResumo({ falhar: { '/continuar-comprando': [422] } });
      const { carrinhos } = loja.mundo.compras;
      await apertar(pagina, 'Realizar Pagamento');
      await naPagina('/pagamento');
      // The purchase has two units and this cart three. The first attempt already adds the two, so
      // the second one must not add them again: the total at the end is 5, not 7.
      carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: CESTA, quantidade: 3 }]);
      if (lido) {
        get(CarrinhoFacade).getAllCarrinho();
        await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 3);
      }
      const pagamento = await abrirPagina('/pagamento');
      await apertar(pagamento, 'Voltar');
      await responder('Sim, desejo voltar!');
      await vejo('Falha encenada');
      await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
      // The first question must have closed, or its button could be pressed again in place of the
      // second question's.
      await espero(() => expect(corpo.textContent).not.toContain('Sim, desejo voltar!'));
      await apertar(pagamento, 'Voltar');
      await responder('Sim, desejo voltar!');
      await naPagina('/resumo-compra');
      expect(carrinhos.do(DONO)?.linhas).toMatchObject([{ mercadoria_id: CESTA, quantidade: 5 }]);
    },
  );

  it('to "Compra Finalizada", when the purchase turns out to be paid after the message of a failure', async () => {
    const { compra, pagina } = await noPagamento(PIX, { falhar: { '/compras/processo': [500] } });
    await pagar(pagina);
    await espero(() => expect(avisos()).toHaveLength(1));
    // The store turns out to have accepted the payment, though the app was told of a failure. The
    // next check must correct that.
    compra.compra_status_id = CompraStatus.AGUARDANDO_SEPARACAO;
    await espero(() => {
      avisarDeVolta();
      expect(get(Router).url).toBe(`/compra-finalizada/${compra.id}`);
    });
  });

  // With `demora` the app is reloaded while the answer is still on its way. Without it, the app
  // has already decided to open "Compra Finalizada" but is held on the payment page.
  it.each([
    { caso: 'the answer', demora: 1000 },
    { caso: 'the answer, and opens at another page', demora: 1000, em: '/entrega-retirada' },
    { caso: 'that page was open' },
  ])('to "Compra Finalizada", when the app was reloaded before $caso', async ({ demora, em = '/pagamento' }) => {
    const { compra, loja, pagina } = await noPagamento(DEBITO_NA_ENTREGA, { perder: { '/compras/processo': 1 } });
    if (demora) loja.ligar({ demorar: { '/compras/processo': demora } });
    const ir = vi.spyOn(get(Router), 'navigateByUrl');
    // Resolves at the first attempt to navigate. The inner promise never settles, so the app stays
    // on the payment page, as if the next page were loading without end.
    const aCaminho = new Promise<void>((resolve) => {
      ir.mockImplementation(() => new Promise(() => resolve()));
    });
    await pagar(pagina);
    if (!demora) {
      await aCaminho;
      // Until "Compra Finalizada" opens, the payment page offers nothing to pay.
      await espero(() => expect(pagina.textContent).not.toMatch(/Total|Finalizar Compra/));
    }
    // The reload must not come before the store has handled the payment.
    await espero(() => expect(compra.compra_status_id).not.toBe(CompraStatus.EM_PROCESSO_DE_COMPRA));
    // `abrir` had switched the questions off. They are needed now, because the question asked at
    // the end shows that the page was really opened for the customer.
    loja.ligar({ sem_perguntas: false });
    await iniciar(loja);
    await abrirPagina(em);
    await naPagina(`/compra-finalizada/${compra.id}`);
    await vejo('Como ficou sabendo de nós?');
  });

  it('to "Compra Finalizada", when the phone ends the app while the customer pays with a code in another app', async () => {
    const { compra, loja, pagina } = await noPagamento(PIX, { nunca_paga: true });
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    await iniciar(loja);
    // The code is paid, but the store notices this only when the app asks.
    loja.ligar({ nunca_paga: false });
    // The store counts how often it was asked about the code, and at 3 or more it answers "paid"
    // if `nunca_paga` is off.
    compra.consultas = 3;
    await abrirPagina('/loja');
    await naPagina(`/compra-finalizada/${compra.id}`);
  });

  it('to a question, only once, when the payment was refused after the phone had ended the app', async () => {
    const { compra, loja, feitos } = await noPagamento(DEBITO_NA_ENTREGA);
    // Leaves the note of a payment that was begun, with a deadline that has already passed, while
    // the purchase is still unpaid in the store.
    get(ConferirCompraService).anotarPagamento({ filialId: 1, compraId: compra.id, prazo: Date.now() });
    // Opens a page and waits for a new read of the open purchase, counted against the number
    // before. The pause then leaves time for a question to appear, which matters at the end, where
    // none may come.
    const naLoja = async () => {
      const antes = feitos('/compra-em-processo').length;
      await abrirPagina('/loja');
      await espero(() => expect(feitos('/compra-em-processo').length).toBeGreaterThan(antes));
      await pausa(300);
    };
    await iniciar(loja);
    // Another question is open already and stays when the page changes. The app's own question
    // must not get lost behind it.
    get(DialogService).perguntar({ title: 'Outra pergunta', buttonConfirmText: 'Ok', outlivesPage: true }).subscribe();
    await naLoja();
    await responder('Ok', 'Outra pergunta');
    avisarDeVolta();
    await responder('Agora não', 'Compra não finalizada');
    // The answer must be remembered across a restart, so that the customer isn't asked again.
    await iniciar(loja);
    await naLoja();
    expect(corpo.textContent).not.toContain('Compra não finalizada');
  });

  // `antes` is the customer's cart before the attempt to give the purchase up. The attempt adds
  // the products and then fails, so once the purchase is paid, the app has to take out what it had
  // added and nothing else.
  it.each([
    { que: 'an empty cart', antes: [] },
    { que: 'an empty cart, via an older purchase,', antes: [], via: 8705 },
    {
      que: 'a cart with only what it had before',
      antes: [
        { mercadoria_id: PAO, quantidade: 1 },
        { mercadoria_id: CESTA, quantidade: 3 },
      ],
    },
    { que: 'an unchanged cart in another store', antes: [{ mercadoria_id: PAO, quantidade: 1 }], cd: NORTE },
  ])('to $que, when the customer pays after the store refused to give the purchase up', async ({ antes, cd, via }) => {
    const { pagina, compra, feitos, loja } = await noPagamento(DEBITO_NA_ENTREGA, {
      falhar: { '/continuar-comprando': [422] },
    });
    const { carrinhos } = loja.mundo.compras;
    // Counts units rather than lines, because a product that the cart already has gets a higher
    // quantity and no new line.
    const unidades = () => sumBy(carrinhos.do(DONO)?.linhas ?? [], ({ quantidade }) => quantidade);
    if (antes.length) carrinhos.criar(DONO, cd ?? CENTRO, antes);
    const unidadesAntes = unidades();
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await vejo('Falha encenada');
    // The two `CESTA` were added before the refusal. A cart with 1 `PAO` and 3 `CESTA` goes from 4
    // units to 6, and must be back at 4 after the payment.
    expect([feitos('incluir_compra_anterior').length, unidades()]).toEqual([1, unidadesAntes + 2]);
    // Seeing the page of an older purchase must not count as the payment of this one, or the app
    // would forget too early what it has to take out.
    if (via) {
      await abrirPagina(`/compra-finalizada/${via}`);
      await abrirPagina('/pagamento');
    }
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    // Compared with the exact list, so `CESTA` must be back at 3 and not removed altogether.
    // Without a cart the list is empty.
    await espero(() => expect(carrinhos.do(DONO)?.linhas ?? []).toMatchObject(antes));
  });

  it.each([
    { depois: 'gives it up again' },
    { depois: 'pays it instead', paga: true },
    { depois: 'has paid it before the reload', jaPaga: true },
  ])(
    'to a cart with nothing twice, when the app is reloaded while the purchase is given up, and the customer $depois',
    async ({ paga, jaPaga }) => {
      const { loja, comprar, carrinho } = await abrir({ falhar: { '/continuar-comprando': [422] } });
      const { catalogo, compras } = loja.mundo;
      const cesta = { mercadoria_id: CESTA, quantidade: 2, observacao: 'Bem madura' };
      // Two products are needed here, one of which will be sold out, so the purchase is made by
      // hand instead of in `noPagamento`.
      const { carrinho_id } = compras.carrinhos.criar(DONO, CENTRO, [cesta, { mercadoria_id: PAO, quantidade: 3 }]);
      const compra = comprar(carrinho_id);
      // With `PAO` sold out, the first attempt can add just the `CESTA`. After the reload the app
      // must still know that this part was already done.
      (catalogo.produto(PAO, CENTRO) ?? expect.fail('no product')).disponivel = false;
      await entrar(loja, ANA);
      await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
      await apertar(await abrirPagina('/pagamento'), 'Voltar');
      await responder('Sim, desejo voltar!');
      await vejo('Falha encenada');

      if (jaPaga) {
        // The payment was noted and went through before the reload, so the restarted app has to
        // find it on its own and then clear the cart.
        get(ConferirCompraService).anotarPagamento({ filialId: 1, compraId: compra.id });
        compra.compra_status_id = CompraStatus.FINALIZADA;
      }
      await iniciar(loja);
      if (jaPaga) {
        await abrirPagina('/loja');
        avisarDeVolta();
        await naPagina(`/compra-finalizada/${compra.id}`);
        // The added products were paid for, so none of them may stay in the cart.
        return espero(() => expect(carrinho()).toBe(0));
      }
      const pagina = await abrirPagina('/pagamento');
      if (paga) {
        await escolher(DEBITO_NA_ENTREGA);
        await pagar(pagina);
        await naPagina(`/compra-finalizada/${compra.id}`);
        await espero(() => expect(carrinho()).toBe(0));
      } else {
        await apertar(pagina, 'Voltar');
        await responder('Sim, desejo voltar!');
        // The sold-out `PAO` is offered for replacement in the second attempt.
        await responder('Sim, desejo substituí-lo!');
        // Two `CESTA` and no more: a second addition would have made it four.
        expect(compras.carrinhos.do(DONO)?.linhas).toMatchObject([cesta]);
      }
    },
  );

  it('to one cart with all products, also when the customer gives a second purchase up', async () => {
    const { pagina, loja, comprar } = await noPagamento(DEBITO_NA_ENTREGA);
    const { carrinhos } = loja.mundo.compras;
    // Another device begins a cart with some `PAO`, and then the purchase is given up, so that
    // both must end in one cart.
    const desistir = async (pagamento: HTMLElement, paes: number) => {
      carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: paes }]);
      await apertar(pagamento, 'Voltar');
      await responder('Sim, desejo voltar!');
      await naPagina('/resumo-compra');
    };
    await desistir(pagina, 1);
    // Buys the merged cart of 2 `CESTA` and 1 `PAO`. Giving up this second purchase beside a new
    // cart with 2 `PAO` must give 2 and 3. What the app remembers of the first purchase must not
    // affect the second.
    comprar(carrinhos.do(DONO)?.carrinho_id);
    await iniciar(loja);
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
    await desistir(await abrirPagina('/pagamento'), 2);
    const linhas = carrinhos.do(DONO)?.linhas ?? [];
    expect(Object.fromEntries(linhas.map((um) => [um.mercadoria_id, um.quantidade]))).toEqual({ [CESTA]: 2, [PAO]: 3 });
  });

  it('to a full cart, when a code for the payment was cancelled between two attempts to give the purchase up', async () => {
    // The first attempt to give the purchase up is refused, and the code stays unpaid until the
    // customer cancels it.
    const { pagina, loja } = await noPagamento(PIX, { nunca_paga: true, falhar: { '/continuar-comprando': [422] } });
    const { compras } = loja.mundo;
    // Makes the store cancel purchases without restoring the cart.
    compras.devolver = (compra) => void (compra.compra_status_id = CompraStatus.CANCELADA);
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await vejo('Falha encenada');
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    await apertar(await abrirPagina('/pagamento/carteira-digital'), 'Cancelar pagamento');
    await responder('Sim', 'Cancelar pagamento');
    await naPagina('/pagamento');
    await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
    // `responder` must not press the first question's button again, while that question is still closing.
    await espero(() => expect(document.body.textContent).not.toContain('Deseja realmente voltar?'));
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    // Two units: the payment begun in between must not leave the cart empty, and the second
    // attempt must not double what the first had added.
    expect(compras.carrinhos.do(DONO)?.linhas).toMatchObject([{ mercadoria_id: CESTA, quantidade: 2 }]);
  });

  it('to the new total, when the store has changed the purchase', async () => {
    const { pagina, compra } = await noPagamento(DEBITO_NA_ENTREGA);
    // Changed after the app has read the purchase, so the first payment is for 10 too little and
    // the store refuses it.
    compra.valor_final += 10;
    await pagar(pagina);
    await vejo('não cobre');
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    // The second payment must use the new price less the discounts. The comparison allows for
    // rounding below a cent.
    expect(compra.compra_pagamentos[0]?.valor).toBeCloseTo(compra.valor_final - compra.valor_descontos, 2);
  });

  // A refusal with a text shows that text. One that is just `true` has none, so a general message
  // is shown.
  it.each([
    { resposta: { error: true }, dito: 'A requisição não pode ser concluida.' },
    { resposta: { error: 'Cartão vencido.' }, dito: 'Cartão vencido.' },
  ])('to a message, when the payment is refused with $resposta', async ({ resposta, dito }) => {
    const { pagina } = await noPagamento(DEBITO_NA_ENTREGA, { responder: { '/compras/processo': resposta } });
    await pagar(pagina);
    await vejo(dito);
  });

  it('to a question, when another device has put another purchase in its place', async () => {
    const { pagina, compra, comprar, loja, feitos } = await noPagamento(DEBITO_NA_ENTREGA);
    // The purchase on the page is no longer open, and another one takes its place below. The app
    // must notice this before it sends a payment.
    Object.assign(compra, { compra_status_id: CompraStatus.CANCELADA });
    const outra = comprar(
      loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]).carrinho_id,
    );
    await pagar(pagina);
    await responder('Sim', 'Compra não finalizada');
    // No payment was sent: the customer agreed to pay for the first purchase, not for the one that
    // is open now.
    expect([get(Router).url, feitos('/compras/processo')]).toEqual(['/pagamento', []]);
    expect((await agora(get(CompraEmProcessoFacade).compraEmProcesso$))?.id).toBe(outra.id);
  });

  it('to "Compra Finalizada", when the purchase was paid in another window', async () => {
    const { compra, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    loja.mundo.compras.finalizar(compra);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await naPagina(`/compra-finalizada/${compra.id}`);
  });

  it('to "Compra Finalizada", when a purchase that is given up turns out to be paid, after a notice', async () => {
    const { pagina, compra, loja, feitos } = await noPagamento(DEBITO_NA_ENTREGA);
    get(ConferirCompraService).anotarPagamento({ filialId: 1, compraId: compra.id });
    loja.mundo.compras.finalizar(compra);
    // The slow read keeps the loading notice up long enough for the test to see it.
    loja.ligar({ demorar: { '/compra-em-processo': 1500 } });
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    const { isLoading$ } = get(LoadingFacade);
    await ate(isLoading$, Boolean);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(await agora(isLoading$)).toBe(false);
    // A purchase that turns out to be paid must not be given up, so that request is never sent.
    expect(feitos('/continuar-comprando')).toEqual([]);
  });

  it('to "Compra Finalizada", also after opening another page before that one was there', async () => {
    const { pagina, compra } = await noPagamento(DEBITO_NA_ENTREGA);
    const indo$ = get(Router).events.pipe(
      filter((event) => event instanceof NavigationStart && event.url === `/compra-finalizada/${compra.id}`),
      take(1),
    );
    // Starts another navigation as soon as the one to "Compra Finalizada" begins, and the router
    // drops the earlier one. `take(1)` leaves the app's next attempt undisturbed.
    indo$.subscribe(() => void get(Router).navigateByUrl('/loja'));
    await pagar(pagina);
    await verCompraFinalizada(compra.id);
    await abrirPagina('/loja');
    avisarDeVolta();
    // Leaves time for an unwanted navigation. Once the customer has seen the page, the app must
    // not lead back to it.
    await pausa(300);
    expect(get(Router).url).toBe('/loja');
  });

  it('to "Compra Finalizada", though the answer to the payment never comes', async () => {
    const { pagina, compra } = await noPagamento(DEBITO_NA_ENTREGA);
    const ws = get(CompraWSService);
    const finalizar = ws.finalizarCompra.bind(ws);
    // The payment reaches the store, but the app gets neither an answer nor an error and has to
    // learn of the result by asking.
    vi.spyOn(ws, 'finalizarCompra').mockImplementationOnce((...pedido) =>
      concat(finalizar(...pedido), NEVER).pipe(ignoreElements()),
    );
    await pagar(pagina);
    await espero(() => {
      avisarDeVolta();
      expect(get(Router).url).toBe(`/compra-finalizada/${compra.id}`);
    });
  });

  it('to no page twice, when the answer to a payment comes only after the next purchase was paid', async () => {
    const { pagina, compra, comprar, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const tarde = new Subject<void>();
    const ws = get(CompraWSService);
    const finalizar = ws.finalizarCompra.bind(ws);
    const aPrimeira = vi.spyOn(ws, 'finalizarCompra');
    // Holds back the answer to the first payment until `tarde` emits. The second payment goes
    // through the real method.
    aPrimeira.mockImplementationOnce((...pedido) => finalizar(...pedido).pipe(delayWhen(() => tarde)));
    await pagar(pagina);
    await espero(() => expect(compra.compra_status_id).not.toBe(CompraStatus.EM_PROCESSO_DE_COMPRA));
    avisarDeVolta();
    await verCompraFinalizada(compra.id);

    // Fills a new cart and buys it, so the next purchase is separate from the paid one.
    const outra = comprar();
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.id === outra.id);
    const pagamento = await abrirPagina('/pagamento');
    await escolher(DEBITO_NA_ENTREGA);
    await pagar(pagamento);
    await naPagina(`/compra-finalizada/${outra.id}`);
    // The old answer arrives while the page of the second purchase is open. It must not lead back
    // to the first purchase.
    tarde.next();
    await pausa(100);
    expect(get(Router).url).toBe(`/compra-finalizada/${outra.id}`);
    // One charge for each purchase, so the late answer hasn't caused another payment.
    expect(loja.mundo.compras.caixa.cobrancas).toHaveLength(2);
  });

  it('to the cart, when the purchase was cancelled from the list of purchases', async () => {
    const { compra, encher } = await noPagamento(DEBITO_NA_ENTREGA, { perder: { '/compras/delete': 1 } });
    const historico = await abrirPagina(`/minha-conta/detalhes-compra/${compra.id}`);
    await apertar(historico, 'Mais opções');
    // The store cancels the purchase but its answer is lost. The list must show it as cancelled
    // all the same.
    get(CompraFacade).cancelarCompra(compra.id, CompraStatus.EM_PROCESSO_DE_COMPRA, 'Desisti');
    await vejo('Cancelada');
    // With a new cart, a purchase wrongly held to be open would lead to a question on the cart
    // page.
    encher();
    expect((await abrirPagina('/carrinho')).textContent).not.toContain('Compra não finalizada');
    await naPagina('/carrinho');
  });

  it('to the cards that are left, when one was deleted', async () => {
    const { loja } = await noPagamento(DEBITO_NA_ENTREGA, { perder: { 'DELETE /clientes/cartoes': 1 } });
    const cartoes = get(CartaoFacade);
    cartoes.getCartoes();
    const [primeiro] = await ate(cartoes.cartoes$, ({ length }) => length === 4);
    cartoes.deletarCartaoSemDialog(primeiro?.id ?? 0);
    await ate(cartoes.cartoes$, ({ length }) => length === 3);
    // The lost answer causes no message, and the store has refused no request.
    expect([avisos(), loja.recusas]).toEqual([[], []]);
  });
});

describe('coupons, discounts and payment method of a purchase', () => {
  it('are forgotten when it is cancelled on another device', async () => {
    const { compra, encher } = await noPagamento(DEBITO_NA_ENTREGA);
    get(CupomFacade).getCuponsDisponiveis();
    const [cupom] = (await ate(get(CupomFacade).meusCupons$, ({ length }) => length > 0)) ?? [];
    if (cupom) get(CupomFacade).setCuponsSelecionados([cupom]);
    await ate(get(FidelidadeFacade).totalDescontoFidelidade$, (total) => total > 0);
    // Cancelled without returning the products, unlike `devolver`. There is no cart to go back to,
    // so the customer is led to the store's page and not to the summary.
    Object.assign(compra, { compra_status_id: CompraStatus.CANCELADA });
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await naPagina('/loja');

    // A new purchase with another product shows whether anything of the old one is carried over.
    encher(PAO);
    const resumo = await escolherEntrega();
    await vejo('Realizar Pagamento', resumo);
    expect(resumo.textContent).not.toMatch(/Descontos|Fidelidade|Cupom/);
    await apertar(resumo, 'Realizar Pagamento');
    await naPagina('/pagamento');
    // The discounts of the new purchase must have been worked out before the selection is checked.
    await ate(get(DescontoFacade).loading$, (loading) => !loading);
    expect(await agora(get(CupomFacade).cuponsSelecionados$)).toEqual([]);
    expect(await agora(get(FormaPagamentosFacade).formaPagamentosSelecionadas$)).toBeNull();
  });
});

describe("while a wallet's code can be paid, no other payment is possible,", () => {
  // `nunca_paga` keeps the code open until a test changes that, so the app doesn't leave the page
  // on its own.
  const comCodigo = async (interruptores: object = {}) => {
    const aberta = await noPagamento(PIX, { nunca_paga: true, ...interruptores });
    await pagar(aberta.pagina);
    await naPagina('/pagamento/carteira-digital');
    const carteira = await abrirPagina('/pagamento/carteira-digital');
    return { ...aberta, carteira };
  };

  // `caso` serves just for the title. The other properties go to the store as switches.
  it.each([
    { caso: 'is refused', cancelamento_recusado: true },
    { caso: 'is slow', demorar: { '/cancelar-pagamento': 300 } },
  ])('even if its cancellation $caso', async ({ caso: _caso, ...interruptores }) => {
    const { carteira, compra } = await comCodigo(interruptores);
    await vejo('Termina em');
    await apertar(carteira, 'Cancelar pagamento');
    await responder('Sim', 'Cancelar pagamento');
    const isTravada = () => carteira.querySelector('[inert]') !== null;
    // The page is locked until the store answers: another press would open a question that stays over the next page.
    if (interruptores.demorar) await espero(() => expect(isTravada()).toBe(true));
    // The router returns false when a guard refuses to let the customer leave. Here the code is
    // still open and the customer is logged in.
    expect(await get(Router).navigateByUrl('/pagamento')).toBe(false);
    if (interruptores.cancelamento_recusado) {
      await vejo('O pagamento já foi feito.');
      await espero(() => expect(isTravada()).toBe(false));
      // After the refusal the page can be used again, but the customer still can't leave it,
      // because the code can still be paid.
      expect(await get(Router).navigateByUrl('/pagamento')).toBe(false);
      return expect(compra.compra_pagamentos).toHaveLength(1);
    }
    await naPagina('/pagamento');
    expect(compra.compra_pagamentos).toEqual([]);
  });

  it.each([
    { caso: 'the answer to that was lost', perder: { '/cancelar-pagamento': 1 } },
    { caso: 'a gateway gave up before the store had done so', falhar: { '/cancelar-pagamento': [504] } },
  ])('until the purchase shows that the code was cancelled, if $caso', async ({ caso: _caso, ...interruptores }) => {
    const { carteira, compra, pagina, feitos, loja } = await comCodigo(interruptores);
    // The number of reads before the cancellation shows later that the app has looked at the
    // purchase again.
    const lidas = feitos('/compra-em-processo').length;
    await apertar(carteira, 'Cancelar pagamento');
    await responder('Sim', 'Cancelar pagamento');
    if (interruptores.falhar) {
      await espero(() => expect(feitos('/compra-em-processo').length).toBeGreaterThan(lidas));
      await pausa(100); // the app has seen that the code is still open
      loja.mundo.compras.caixa.cancelar(compra, compra.compra_pagamentos[0]?.id ?? 0);
    }
    await naPagina('/pagamento');
    expect(avisos()).toEqual([]);
    await escolher(DEBITO_NA_ENTREGA);
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    // The cancelled code is gone from the purchase, and the new payment is the only one.
    expect(compra.compra_pagamentos).toMatchObject([{ forma_pagamento: { id: DEBITO_NA_ENTREGA } }]);
  });

  it('and a cancellation that is refused after the code was paid shows no message, and opens no page', async () => {
    const { compra, loja } = await comCodigo({ demorar: { '/cancelar-pagamento': 400 } });
    const codigo = { filialId: 1, compraId: compra.id, compraPagamentoId: compra.compra_pagamentos[0]?.id ?? 0 };
    const cancelar = vi.spyOn(loja.mundo.compras.caixa, 'cancelar');
    // Both actions are dispatched directly, so that the cancellation is still under way when the
    // check finds the code paid.
    get(Store).dispatch(CompraEmProcessoActions.cancelarPagamentoDigital(codigo));
    loja.ligar({ nunca_paga: false });
    compra.consultas = 3;
    get(Store).dispatch(CompraEmProcessoActions.verificarPagamentoDigital(codigo));
    await verCompraFinalizada(compra.id);
    await abrirPagina('/loja');
    await espero(() => expect(cancelar).toHaveReturnedWith(false));
    // The store has refused by now. The pause lets that late answer reach the app, which must
    // ignore it.
    await pausa(400);
    expect([get(Router).url, avisos()]).toEqual(['/loja', []]);
  });

  it('and a code that was replaced by another one is cancelled', async () => {
    const { compra, loja } = await comCodigo();
    // Keeps the first code's record, because a second one is added below and the store updates the
    // state in place.
    const [codigo] = loja.mundo.compras.caixa.cobrancas;
    // The customer chooses PIX on another device, which creates a new code.
    await pagarPorPixEmOutroAparelho(loja, compra);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await espero(() => expect(codigo?.estado).toBe('cancelada'));
  });

  it('and a press to pay opens the code that another device has asked for', async () => {
    const { pagina, compra, feitos, loja } = await noPagamento(DEBITO_NA_ENTREGA, { nunca_paga: true });
    await pagarPorPixEmOutroAparelho(loja, compra);
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    // The existing code is opened without a new payment request, which could leave two codes to
    // pay.
    expect(feitos('/compras/processo')).toEqual([]);
  });

  // Only the store knows whether the customer has paid with the code before it expired. The app asks the store before it
  // cancels the code, and again if the store refuses to cancel it. `pagoNaPergunta`: which of these questions the store
  // answers with "paid".
  it.each([
    { caso: 'is cancelled before another payment', fim: 'compra-finalizada', cobrancas: ['cancelada', 'paga'] },
    { caso: 'counts where it was paid after all', pagoNaPergunta: 1, fim: 'compra-finalizada', cobrancas: ['paga'] },
    {
      caso: 'counts where it is paid just before its cancellation',
      ...{ pagoNaPergunta: 2, recusado: true, fim: 'compra-finalizada', cobrancas: ['paga'] },
    },
    { caso: 'opens where the store keeps it', recusado: true, fim: 'carteira-digital', cobrancas: ['aberta'] },
  ])('and a code that seems to have expired $caso', async ({ pagoNaPergunta, recusado, fim, cobrancas }) => {
    const { pagina, compra, loja } = await noPagamento(DEBITO_NA_ENTREGA, {
      ...{ pagamento_vencido: true, nunca_paga: !pagoNaPergunta, cancelamento_recusado: recusado },
    });
    await pagarPorPixEmOutroAparelho(loja, compra);
    // The store answers "paid" once the count reaches 3. For question 1 the count starts at 2, and
    // for question 2 it starts at 1, so the first question still gets "not paid".
    if (pagoNaPergunta) compra.consultas = 3 - pagoNaPergunta;
    await pagar(pagina);
    // The press can end on one of two pages, so the test first waits until the payment page is
    // left.
    await espero(() => expect(get(Router).url).not.toBe('/pagamento'));
    expect(get(Router).url).toContain(fim);
    // The charges are listed in the order they were made: first the PIX code, then the new payment
    // where there is one.
    expect(loja.mundo.compras.caixa.cobrancas.map(({ estado }) => estado)).toEqual(cobrancas);
  });

  it('and a code that seems to have expired stays open, if the store can not tell whether it was paid', async () => {
    const { pagina, compra, loja } = await noPagamento(DEBITO_NA_ENTREGA, {
      ...{ pagamento_vencido: true, nunca_paga: true, falhar: { '/verificar-pagamento': 500 } },
    });
    await pagarPorPixEmOutroAparelho(loja, compra);
    await pagar(pagina);
    await vejo('Erro interno do servidor.');
    // Still a single open charge: without a clear answer, the app neither cancels the code nor
    // makes another payment.
    expect(loja.mundo.compras.caixa.cobrancas).toMatchObject([{ estado: 'aberta' }]);
  });

  it('and the purchase can not be given up on another device', async () => {
    const { pagina, compra, feitos, loja } = await noPagamento(DEBITO_NA_ENTREGA, { nunca_paga: true });
    await pagarPorPixEmOutroAparelho(loja, compra);
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    // Giving the purchase up could leave the customer with a code that can still be paid, so the
    // app opens the code instead.
    await naPagina('/pagamento/carteira-digital');
    expect(feitos('/continuar-comprando')).toEqual([]);
  });

  it('and a failed check whether the code was paid is shown only if the store refuses it', async () => {
    const { compra, loja } = await comCodigo();
    const falhas = TestBed.inject(Actions).pipe(ofType(CompraEmProcessoActions.verificarPagamentoDigitalFailure));
    const codigo = { filialId: 1, compraId: compra.id, compraPagamentoId: compra.compra_pagamentos[0]?.id ?? 0 };
    const perguntar = (status: number) => {
      loja.ligar({ falhar: { '/verificar-pagamento': [status] } });
      // Subscribed before the dispatch, so the failure can't be missed.
      const falha = agora(falhas);
      get(Store).dispatch(CompraEmProcessoActions.verificarPagamentoDigital(codigo));
      return falha;
    };
    // These two statuses don't say whether the code was paid, so they stay silent. With 422 the
    // store itself refuses, and its message is shown.
    for (const status of [500, 429]) await perguntar(status);
    expect(avisos()).toEqual([]);
    await perguntar(422);
    expect(avisos()).toEqual(['Falha encenada']);
  });

  it('and the code’s page opens from every payment page, as soon as the code can be read', async () => {
    const { pagina, loja } = await noPagamento(PIX, { nunca_paga: true });
    // Reading the purchase works before the payment, and fails once afterwards, on the page with the code.
    loja.ligar({ falhar: { '/compra-em-processo': [0, 500] }, demorar: { '/compra-em-processo': 200 } });
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    await vejo('Termina em');

    const compraId = loja.mundo.compras.todas[0]?.id ?? 0;
    // Cancels the code without the button and its question, so the next payment needs a new code.
    get(Store).dispatch(
      CompraEmProcessoActions.cancelarPagamentoDigital({ filialId: 1, compraId, compraPagamentoId: 9801 }),
    );
    await naPagina('/pagamento');
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    expect(await get(Router).navigateByUrl('/pagamento/forma-pagamento')).toBe(true);
    await naPagina('/pagamento/carteira-digital');
  });

  it.each([{ caso: 'was paid in time', paga: true }, { caso: 'was not paid' }])(
    'and when its time is up, the customer is told so only if the store says that it was not paid: a code that $caso',
    async ({ paga }) => {
      const { compra, loja } = await comCodigo();
      await vejo('Termina em');
      // Slow answers: the page notices first that the time is up.
      loja.ligar({ nunca_paga: !paga, demorar: { '/verificar-pagamento': 1500 } });
      if (paga) compra.consultas = 3;
      // Watched from before the time is up, to prove in the paid case that no question was opened
      // even briefly.
      const perguntar = vi.spyOn(get(DialogService), 'perguntar');
      const agoraMesmo = Date.now.bind(Date);
      // Moves the clock 6 minutes ahead while timers go on as usual. The original function was
      // bound before, so the mock doesn't call itself.
      const relogio = vi.spyOn(Date, 'now').mockImplementation(() => agoraMesmo() + 6 * 60_000);
      // The clock must be put back even if the test fails, or later tests would run with the wrong
      // time.
      onTestFinished(() => relogio.mockRestore());
      if (!paga) {
        await responder('Ok', 'Você excedeu o tempo limite');
        return naPagina('/pagamento');
      }
      await naPagina(`/compra-finalizada/${compra.id}`);
      expect(perguntar).not.toHaveBeenCalled();
    },
  );

  it('and an open question closes when the code is paid', async () => {
    const { carteira, compra, loja } = await comCodigo();
    await apertar(carteira, 'Cancelar pagamento');
    await vejo('Cancelar pagamento e retornar');
    // The payment comes while the question about cancelling is still open, and that question no
    // longer makes sense.
    compra.consultas = 3;
    loja.ligar({ nunca_paga: false });
    await espero(() => expect(get(Router).url).toBe(`/compra-finalizada/${compra.id}`));
    await espero(() => expect(corpo.textContent).not.toContain('Cancelar pagamento e retornar'));
  });
});

/**
 * Returns the total for a payment with PIX: the price less 2 reais of other discounts, and less 5 % of the products'
 * price.
 */
const valorComPix = async (compraId: number) => {
  const compra = await agora(get(CompraEmProcessoFacade).compraEmProcesso$);
  // Fails early if the app knows another purchase or none, because the amount would then be wrong.
  expect(compra?.id).toBe(compraId);
  // Rounds to whole cents at the end. With a final price of 52.35 and products for 41.25, it is
  // 52.35 - 2 - 2.0625 = 48.2875, which gives 48.29.
  return Math.round(((compra?.valor_final ?? 0) - 2 - (compra?.valor_inicial ?? 0) * 0.05) * 100) / 100;
};

type Aberta = Awaited<ReturnType<typeof noPagamento>>;

/**
 * Pays in the store directly, so this app sends no payment request and first knows nothing of the
 * code. The amount comes from the app's own copy of the purchase, so the app must have read that
 * purchase before.
 */
const pagarPorPixEmOutroAparelho = async (loja: Aberta['loja'], compra: Aberta['compra']) =>
  loja.mundo.compras.caixa.pagar(compra, {
    ...{ id: compra.id, cupons: [], codigo: null, entrega: { data_entrega: agenda(EXPRESSA)[1]?.key ?? null } },
    compra_pagamentos: [{ valor: await valorComPix(compra.id), forma_pagamento_id: PIX, carteira_digital: true }],
  });
