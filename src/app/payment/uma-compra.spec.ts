/*
 * Runs the app against a simulated store and checks where the customer ends up when a purchase, a
 * payment or a cancellation fails, is answered late or is changed by another device. `abrir` opens
 * the store, and `noResumo` and `noPagamento` build on it to bring the customer to the summary or
 * to the payment. The tests then set faults with `loja.ligar`, press buttons and compare the URL
 * with the store's own records. Order matters: a fault is set just before the step that it is to
 * hit, and recovery is expected only after `falhar: {}` has lifted it.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { concat, delayWhen, ignoreElements, NEVER, Subject } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CartaoFacade } from '@app/state/cart-checkout/cartoes/cartao.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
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
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * The key under which the simulated store keeps Ana's cart. Carts made with it belong to her,
 * whichever device they are meant to come from.
 */
const DONO = `cliente ${ANA}`;
const CLIENTE = { clienteId: ANA, sessaoId: '' };
const EXPRESSA = 12;
const [PIX, DEBITO_NA_ENTREGA] = [26, 31];
/**
 * The answer is kept apart from the question, because the tests expect this same object, plus the
 * purchase's id, in the store's `respostas`.
 */
const RESPOSTA = { cliente_pergunta_id: 31, resposta: 'Portão azul' };
/** The store asks something, and the customer has answered. */
const RESPONDIDA = {
  'GET /clientes/perguntas': { data: [{ id: 31, insercao: 'pagamento', cliente_pergunta_resposta: RESPOSTA }] },
};
/**
 * Messages and dialogs are looked for in the whole body, because they need not lie inside the
 * element that `abrirPagina` returns.
 */
const corpo = document.body;

/**
 * Opens a store and adds helpers that change its data directly, without the app. The app therefore
 * learns of such a change only when it reads the store again, which is how the tests imitate
 * another device.
 */
const abrir = async (interruptores: object = {}) => {
  const aberta = await abrirLoja();
  const { compras } = aberta.loja.mundo;
  // The store may begin with purchases of its own. Their number is kept so that `novas` can leave
  // them out.
  const jaHavia = compras.todas.length;
  // The switches of the test come last, so that a test can override the two defaults.
  aberta.loja.ligar({ sem_perguntas: true, valor_minimo: 0, ...interruptores });
  // Two pieces with a note. The note lets a test tell a fully restored cart from one that merely
  // has the product again.
  const encher = (mercadoria_id = CESTA) =>
    compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id, quantidade: 2, observacao: 'Bem madura' }]).carrinho_id;
  return {
    ...aberta,
    encher,
    // New purchases stand at the front of the list. With 5 at the start and 6 now, `slice(0, 1)`
    // returns just the new one.
    novas: () => compras.todas.slice(0, compras.todas.length - jaHavia),
    // Counts lines, not pieces, so two pieces of one product give 1. Without a cart the result is
    // 0.
    carrinho: () => compras.carrinhos.do(DONO)?.linhas.length ?? 0,
    /** On another device. */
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

/** Ana is at the summary of her cart; only the purchase is missing. */
const noResumo = async (interruptores: object = {}) => {
  // The cart has to be filled here, because `escolherEntrega` waits for a quantity above 0 and
  // would otherwise wait in vain.
  const aberta = await abrir(interruptores);
  aberta.encher();
  await entrar(aberta.loja, ANA);
  return { ...aberta, pagina: await escolherEntrega() };
};

/**
 * Chooses address, delivery type and slot through the facades instead of the pages, and ends at
 * the summary. Each step waits for the state that the next one needs: delivery types are requested
 * only after an address is selected, and a slot is picked only once the selected type has slots.
 */
const escolherEntrega = async () => {
  const tipos = get(TipoEntregaFacade);
  get(CarrinhoFacade).getCarrinho();
  await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade > 0);
  get(EnderecoFacade).getEnderecosEntrega();
  await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
  get(EnderecoFacade).selectEnderecoEntrega(503);
  tipos.getTiposEntregasEndereco();
  await ate(tipos.tiposEntregas$, ({ length }) => length > 0);
  tipos.selectTipoEntrega(EXPRESSA);
  const tipo = await ate(tipos.tipoEntregaSelecionado$, (um) => Boolean(um?.horarios_formatados?.length));
  // Takes the second slot, the same position that `comprar` uses. `outroHorario` relies on this
  // when it takes the third one as a different choice.
  if (tipo?.horarios_formatados?.[1]) tipos.selectHorarioTipoEntrega(tipo.horarios_formatados[1]);
  return abrirPagina('/resumo-compra');
};

/** Ana is at the payment of an open purchase, with a method chosen. */
const noPagamento = async (forma: number, interruptores: object = {}) => {
  const aberta = await abrir(interruptores);
  // The purchase is made before the login, so that it is already open when the app reads Ana's
  // data. Waiting for its id makes sure that the payment page opens for this purchase.
  const compra = aberta.comprar();
  await entrar(aberta.loja, ANA);
  await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.id === compra.id);
  const pagina = await abrirPagina('/pagamento');
  await escolher(forma);
  return { ...aberta, compra, pagina };
};

/**
 * Selects a payment method without the page. The list is loaded first, so that the id refers to a
 * method the state already holds.
 */
const escolher = async (forma: number) => {
  const formas = get(FormaPagamentosFacade);
  formas.getFormaPagamentos();
  await ate(formas.formaPagamentos$, ({ length }) => length > 0);
  formas.selectFormaPagamento(forma);
};

/** The page takes no press while totals change. */
const pagar = async (pagina: HTMLElement) => {
  await ate(get(DescontoFacade).loading$, (loading) => !loading);
  TestBed.tick(); // what is pressed for is what the page shows
  await apertar(pagina, 'Finalizar Compra');
};

/** Whoever uses the good news has seen it. */
const verBoaNova = async (compraId: number) => {
  // The first wait proves that the app went to the good news by itself. Opening the page
  // afterwards only serves to get an element that can be clicked.
  await naPagina(`/compra-finalizada/${compraId}`);
  (await abrirPagina(`/compra-finalizada/${compraId}`)).click();
};

// With `perder` the store carries a request out but its answer is lost, while `falhar` makes the
// request itself fail. A list of statuses is used up one request at a time, with 0 letting a
// request through, and a single status applies until it is lifted.
describe('after a write without a sure success, what the store has leads on', () => {
  it('to the payment of the purchase that was made, once, though the network is gone for a moment', async () => {
    const { pagina, novas, feitos, loja } = await noResumo({ perder: { 'POST /compras/add': 1 } });
    // The failing reads are set only now, because the reads during `noResumo` could have used them
    // up.
    loja.ligar({ falhar: { '/compra-em-processo': [500, 500] } });
    await apertar(pagina, 'Realizar Pagamento');
    await naPagina('/pagamento');
    // One new purchase and one request show that the app found the purchase by reading, and didn't
    // send the order a second time.
    expect([novas().length, feitos('/compras/add').length]).toEqual([1, 1]);
    expect(corpo.textContent).not.toMatch(/Não foi possível|Favor tentar novamente/);
  });

  /** The customer is told of a failure, and the store can't be asked. */
  const comprarSemSaber = async (falhas: number[] = []) => {
    // Without `falhas` the store makes the purchase and only the answer is lost. With `[500]` the
    // order fails and no purchase exists. Reading the open purchase fails in both cases, so the
    // app can't tell them apart and has to report a failure.
    const aberta = await noResumo({
      perder: falhas.length ? {} : { 'POST /compras/add': 1 },
      responder: RESPONDIDA,
    });
    aberta.loja.ligar({ falhar: { 'POST /compras/add': falhas, '/compra-em-processo': 500 } });
    await apertar(aberta.pagina, 'Realizar Pagamento');
    await espero(() => {
      // The return to the app is signalled on each attempt, so that the check doesn't depend on
      // one signal coming at the right moment.
      avisarDeVolta();
      expect(corpo.textContent).toContain('Não foi possível efetuar a compra');
    });
    return aberta;
  };

  const outroHorario = async () => {
    // Index 2 differs from the slot that `escolherEntrega` has chosen. If the store offers no such
    // slot the test fails here, instead of going on with an unchanged choice.
    const tipo = await agora(get(TipoEntregaFacade).tipoEntregaSelecionado$);
    get(TipoEntregaFacade).selectHorarioTipoEntrega(tipo?.horarios_formatados?.[2] ?? expect.fail('no slot'));
  };

  // `antes` is what the customer does between the message and the discovery of the purchase.
  // Without it the message is still open, and the app goes straight to the payment. With it the
  // customer has moved on, so the app stays at `fim` and asks first.
  it.each([
    { quem: 'whoever still reads of the failure', fim: '/pagamento' },
    { quem: 'whoever has gone on is asked', antes: () => responder('Fechar', 'Não foi'), fim: '/resumo-compra' },
    {
      quem: 'whoever has chosen another slot is asked',
      antes: async () => {
        await responder('Fechar', 'Não foi');
        await outroHorario();
      },
      fim: '/resumo-compra',
    },
    { quem: 'whoever has left is asked', antes: () => responder('Ir para a Home'), fim: '/loja' },
  ])('to the purchase that was found long after the failure was told: $quem', async ({ antes, fim }) => {
    const { novas, loja } = await comprarSemSaber();
    await antes?.();
    loja.ligar({ falhar: {} });
    await espero(async () => {
      avisarDeVolta();
      // Without `'none'` the check would pass if no purchase had been made and none had been read,
      // since both ids would be undefined.
      expect((await agora(get(CompraEmProcessoFacade).compraEmProcesso$))?.id).toBe(novas()[0]?.id ?? 'none');
    });
    // The URL alone isn't enough, because it stays the old one while a navigation is under way.
    // Hence no navigation may be pending either.
    await espero(() => expect([get(Router).url, get(Router).currentNavigation()]).toEqual([fim, null]));
    await espero(() => expect(corpo.textContent).not.toContain('Não foi possível'));
    if (antes) await responder('Agora não', 'Compra não finalizada');
    // The answer that the customer gave before ordering has to reach the purchase that was found
    // late. A single entry in the list also shows that it is sent only once.
    await espero(() => expect(loja.mundo.compras.respostas).toEqual([{ ...RESPOSTA, compra_id: novas()[0]?.id }]));
  });

  // The order failed, so no purchase exists. Once the app has been able to read that, a later
  // purchase must not be taken for the result of this order, even though it holds the same
  // products.
  it('nowhere, when none was made, and another device buys the same later', async () => {
    const { comprar, loja } = await comprarSemSaber([500]);
    loja.ligar({ falhar: {} });
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await agora(get(CompraEmProcessoFacade).compraConhecida$);
    const { id } = comprar();
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraConhecida$, (uma) => uma?.id === id);
    expect([get(Router).url, get(Router).currentNavigation()]).toEqual(['/resumo-compra', null]);
  });

  it('to its payment without a question, when the button is pressed again while that page is on its way', async () => {
    const { pagina } = await noResumo();
    const { compraEmProcesso$, criando$ } = get(CompraEmProcessoFacade);
    await apertar(pagina, 'Realizar Pagamento');
    await ate(compraEmProcesso$, Boolean);
    // Calls the facade directly, because the second press has to fall between two moments: the
    // purchase is already known, but its page hasn't opened yet.
    get(CompraEmProcessoFacade).criarCompra();
    await naPagina('/pagamento');
    // The second attempt has to be over before the check. Otherwise the question could still
    // appear after the test has looked for it.
    await ate(criando$, (criando) => !criando);
    expect(corpo.textContent).not.toContain('Compra não finalizada');
  });

  it('to a question, when the customer has gone on before the purchase is found', async () => {
    const { pagina, loja, novas } = await noResumo({ perder: { 'POST /compras/add': 1 } });
    loja.ligar({ falhar: { '/compra-em-processo': 500 } });
    await apertar(pagina, 'Realizar Pagamento');
    // The purchase has to exist in the store before the customer leaves. Only then does the test
    // cover a finished purchase that the app doesn't know of.
    await espero(() => expect(novas()).toHaveLength(1));
    await abrirPagina('/menu');
    loja.ligar({ falhar: {} });
    await espero(() => {
      avisarDeVolta();
      expect(corpo.textContent).toContain('Compra não finalizada');
    });
    // The question alone must not move the customer, who stays in the menu until it is answered.
    expect([get(Router).url, get(Router).currentNavigation()]).toEqual(['/menu', null]);
    // The purchase has taken the products, so the cart that the app shows has to become empty as
    // well.
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 0);
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
  });

  it('to a question, where another purchase is open, and to a message where none is', async () => {
    const { pagina, comprar, loja } = await noResumo({ falhar: { 'POST /compras/add': [500] } });
    await apertar(pagina, 'Realizar Pagamento');
    await responder('Fechar', 'Não foi possível efetuar a compra');
    loja.ligar({ falhar: {} });
    // The other device buys a different product, so the open purchase can't be the result of Ana's
    // failed order. The id is compared at the end for the same reason.
    const deOutroAparelho = comprar(
      loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]).carrinho_id,
    );
    await apertar(pagina, 'Realizar Pagamento');
    await vejo('Seu carrinho está vazio.', pagina);
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
    expect((await agora(get(CompraEmProcessoFacade).compraEmProcesso$))?.id).toBe(deOutroAparelho.id);
  });

  it('to a question, where another device has bought the cart, whose answers stay', async () => {
    const { pagina, comprar, loja } = await noResumo({ responder: RESPONDIDA });
    // The other device buys the very cart that Ana is looking at. Her press didn't make this
    // purchase, so she is asked about it, and her own answer must not be attached to it.
    comprar(loja.mundo.compras.carrinhos.do(DONO)?.carrinho_id);
    await apertar(pagina, 'Realizar Pagamento');
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
    expect(loja.mundo.compras.respostas).toEqual([]);
  });

  it('to a question, where another device buys the cart that is shown', async () => {
    const { pagina, comprar, loja } = await noResumo();
    // The app has to know that no purchase is open before the other device buys. The purchase is
    // then news to an app in which no button was pressed.
    await ate(get(CompraEmProcessoFacade).compraConhecida$, (uma) => uma === null);
    comprar(loja.mundo.compras.carrinhos.do(DONO)?.carrinho_id);
    get(CarrinhoFacade).getAllCarrinho();
    await vejo('Seu carrinho está vazio.', pagina);
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
  });

  it('to a question, where the store makes the purchase only after the app was loaded anew', async () => {
    // With a delay of a minute, the app is loaded anew while its order is still unanswered.
    const { pagina, comprar, loja } = await noResumo({ demorar: { 'POST /compras/add': 60_000 } });
    await apertar(pagina, 'Realizar Pagamento');
    await ate(get(CompraEmProcessoFacade).enviada$, Boolean);
    // Loading the app anew is imitated by replacing the whole body, with only this element put
    // back, and starting the app on the same store. What was on the page is gone, while the store
    // keeps its data.
    corpo.innerHTML = '<div id="component-injector-target"></div>';
    await iniciar(loja);
    await ate(get(CompraEmProcessoFacade).compraConhecida$, (uma) => uma === null);
    comprar(loja.mundo.compras.carrinhos.do(DONO)?.carrinho_id);
    await abrirPagina('/menu');
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
  });

  it('to a question, where the purchase that was made goes to another address', async () => {
    const { pagina, comprar, loja, novas } = await noResumo({ falhar: { 'POST /compras/add': [500] } });
    const compra = comprar(loja.mundo.compras.carrinhos.do(DONO)?.carrinho_id);
    // The purchase comes from Ana's own cart, but she has chosen address 503. A matching cart is
    // therefore not enough to treat a purchase as the result of her order.
    compra.endereco = { ...compra.endereco, id: 501 };
    await apertar(pagina, 'Realizar Pagamento');
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
    // The press must not have added a second purchase to the one that was already there.
    expect(novas()).toEqual([compra]);
  });

  it('to a question, where an open purchase could be read only after the cart', async () => {
    const { pagina, comprar, loja, novas } = await noResumo();
    const aberta = comprar(
      loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]).carrinho_id,
    );
    // A purchase empties the cart it is made from, so a new cart is needed for an open purchase
    // and a full cart to exist side by side.
    loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }]);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.id === aberta.id);
    await apertar(pagina, 'Realizar Pagamento');
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
    // Only the purchase of the other device is in the list. While one purchase is open, the button
    // must not make another.
    expect(novas()).toEqual([aberta]);
  });

  it.each([
    { caso: 'the answer is lost', perder: { '/continuar-comprando': 1 } },
    { caso: 'the network is gone for a moment', perder: { '/continuar-comprando': 1 }, leituras: [0, 500, 500] },
    { caso: 'another device was quicker', outro: true },
  ])(
    'to the cart, when the customer gives the purchase up and $caso',
    async ({ perder = {}, leituras = [], outro }) => {
      const { pagina, compra, carrinho, loja } = await noPagamento(DEBITO_NA_ENTREGA, { perder });
      // The purchase is given back in the store before the customer asks for it, so the request of
      // this app comes too late and must still end at the cart.
      if (outro) loja.mundo.compras.devolver(compra);
      // `leituras` says how the following reads end. In the second case the first read succeeds
      // and the next two fail, and in the others no read fails.
      loja.ligar({ falhar: { '/compra-em-processo': leituras } });
      await apertar(pagina, 'Voltar');
      await responder('Sim, desejo voltar!');
      await naPagina('/resumo-compra');
      expect(carrinho()).toBe(1);
    },
  );

  it('to the cart, and says why, when another device has given the purchase up', async () => {
    const { compra, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    loja.mundo.compras.devolver(compra);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await naPagina('/resumo-compra');
    await vejo('Esta compra não está mais aberta.');
  });

  it.each([
    { quando: '' },
    { quando: ' after the app was loaded anew', deNovo: true },
    { quando: ' after the app was loaded anew before it was known', deNovo: true, demora: 5000 },
    { quando: ' after the app was loaded anew, and the cart comes late', deNovo: true, tarde: 1500 },
  ])('to the cart as it was, notes and all, when the purchase is given up$quando', async (caso) => {
    // `demora` slows the answer to the order, so that the app is loaded anew before it knows of
    // the purchase. `tarde` slows the reading of the cart while the purchase is given up.
    const { deNovo, demora, tarde } = caso;
    const { pagina, loja, novas } = await noResumo();
    if (demora) loja.ligar({ demorar: { 'POST /compras/add': demora } });
    // The line is remembered before the order, because the purchase empties the cart and nothing
    // would be left to compare with.
    const cesta = loja.mundo.compras.carrinhos.do(DONO)?.linhas[0] ?? expect.fail('no cart');
    await apertar(pagina, 'Realizar Pagamento');
    // While the answer is delayed the app can't have reached the payment page. It is enough here
    // that the store has the purchase.
    if (demora) await espero(() => expect(novas()).toHaveLength(1));
    else await naPagina('/pagamento');
    if (deNovo) {
      corpo.innerHTML = '<div id="component-injector-target"></div>';
      await iniciar(loja);
    }
    const pagamento = await abrirPagina('/pagamento');
    if (tarde) {
      // The empty cart is read at normal speed first. Only the read that follows the giving up is
      // to come late.
      await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 0);
      loja.ligar({ demorar: { 'GET /carrinhos': tarde } });
    }
    await apertar(pagamento, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    const { mercadoria_id, quantidade, observacao } = cesta;
    expect(loja.mundo.compras.carrinhos.do(DONO)?.linhas).toMatchObject([{ mercadoria_id, quantidade, observacao }]);
  });

  it.each([
    { caso: 'there is no cart' },
    { caso: 'there is another cart, which a short gap keeps them from', outro: true },
    { caso: 'the store only closes it', fecha: true },
  ])('to a cart with its notes, when another device has made the purchase and $caso', async ({ outro, fecha }) => {
    // `noPagamento` makes the purchase outside the app, before the login. This app has therefore
    // never held the cart, and can't take the notes from a cart of its own.
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { carrinhos } = loja.mundo.compras;
    // This store sets the status to cancelled and puts nothing back into a cart, so the app has to
    // bring the products back itself.
    if (fecha) loja.mundo.compras.devolver = (compra) => void (compra.compra_status_id = CompraStatus.CANCELADA);
    if (outro) carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    // Updating a line fails twice and then works. The notes have to arrive all the same.
    loja.ligar({ falhar: { '/atualizar_item': [503, 503] } });
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    // A line of the other cart may be present as well, so only the returned line is looked for.
    expect(carrinhos.do(DONO)?.linhas).toContainEqual(
      expect.objectContaining({ mercadoria_id: CESTA, quantidade: 2, observacao: 'Bem madura' }),
    );
  });

  it.each([
    { caso: 'there is no cart' },
    { caso: 'there is another cart', cd: CENTRO },
    { caso: 'there is another cart in another store', cd: NORTE },
  ])('to another product instead of one that was sold out meanwhile, when $caso', async ({ cd }) => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { catalogo, compras } = loja.mundo;
    if (cd) compras.carrinhos.criar(DONO, cd, [{ mercadoria_id: PAO, quantidade: 1 }]);
    // A product is looked up per store, so it is made unavailable in the store of the other cart,
    // or in `CENTRO` if there is none.
    const cesta = catalogo.produto(CESTA, cd ?? CENTRO) ?? expect.fail('no product');
    cesta.disponivel = false;
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await responder('Sim, desejo substituí-lo!', cesta.descricao);
    await naPagina('/substituir-produto');
  });

  it('to another product, though the answer was lost and the network gone for long', async () => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA, { perder: { '/continuar-comprando': 1 } });
    const cesta = loja.mundo.catalogo.produto(CESTA, CENTRO) ?? expect.fail('no product');
    cesta.disponivel = false;
    // The first read succeeds and the next eight fail, which is longer than in the cases where the
    // network is gone for a moment.
    loja.ligar({ falhar: { '/compra-em-processo': [0, ...Array<number>(8).fill(503)] } });
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await espero(() => {
      avisarDeVolta();
      expect(corpo.querySelector('qor-dialog')?.textContent ?? '').toContain(cesta.descricao);
    });
    // The store knows the purchase no more, and that is no news.
    expect(avisos()).toEqual([]);
  });

  // Asks to give the purchase up, and expects that to fail. The notice has to be there, the
  // attempt has to be over and its dialog closed, because the next press would otherwise meet an
  // unfinished attempt or an open dialog.
  const desistirEmVao = async (pagina: HTMLElement) => {
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await espero(() => expect(avisos()).toHaveLength(1));
    await ate(get(CompraEmProcessoFacade).encerrando$, (encerrando) => !encerrando);
    await espero(() => expect(corpo.querySelector('qor-dialog')).toBeNull());
  };

  it.each([
    {
      quando: 'and the customer asks again',
      // `depois` is what follows the failure. In each case it has to be enough for the app to
      // notice that the purchase was given back.
      depois: async (pagina: HTMLElement) => {
        await apertar(pagina, 'Voltar');
        await responder('Sim, desejo voltar!');
      },
    },
    { quando: 'and the customer pays instead', depois: pagar },
    { quando: 'and the customer only waits', depois: () => Promise.resolve(avisarDeVolta()) },
    { quando: 'and the app was loaded anew', deNovo: true, depois: () => Promise.resolve(avisarDeVolta()) },
  ])(
    'to another product, though the store gave the purchase back after the failure was told, $quando',
    async (caso) => {
      const { pagina, compra, loja } = await noPagamento(DEBITO_NA_ENTREGA, {
        falhar: { '/continuar-comprando': [503] },
      });
      const cesta = loja.mundo.catalogo.produto(CESTA, CENTRO) ?? expect.fail('no product');
      await desistirEmVao(pagina);
      if (caso.deNovo) {
        corpo.innerHTML = '<div id="component-injector-target"></div>';
        await iniciar(loja);
        // A new start doesn't lead to the payment by itself in this test, so the page is opened
        // again.
        await abrirPagina('/pagamento');
      }
      // The product has to be unavailable before the purchase is given back, because the offer to
      // replace it depends on that.
      cesta.disponivel = false;
      // The store now does what the failed request had asked for. The app isn't told, and has to
      // find out through `depois`.
      loja.mundo.compras.devolver(compra);
      // After a new start `pagina` belongs to the old page. That does no harm, because the
      // `depois` of that case takes no element.
      await caso.depois(pagina);
      await responder('Não, obrigado!', cesta.descricao);
      await naPagina('/loja');
    },
  );

  it('to another product, though the app was loaded anew before that could be offered', async () => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const cesta = loja.mundo.catalogo.produto(CESTA, CENTRO) ?? expect.fail('no product');
    cesta.disponivel = false;
    // The wait begins before the press, because the signal could have passed already if the test
    // began to listen only afterwards. It marks the moment between the return of the purchase and
    // the offer of another product, and the app is loaded anew right then.
    const acabou = agora(get(CompraEmProcessoFacade).devolvida$);
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await acabou;
    corpo.innerHTML = '<div id="component-injector-target"></div>';
    await iniciar(loja);
    await abrirPagina('/pagamento');
    avisarDeVolta();
    await responder('Não, obrigado!', cesta.descricao);
  });

  it('to a cart without what the customer has taken out before all of it was there', async () => {
    const { pagina, compra, carrinho, loja } = await noPagamento(DEBITO_NA_ENTREGA, {
      falhar: { '/continuar-comprando': [503] },
    });
    await desistirEmVao(pagina);
    loja.mundo.compras.devolver(compra);
    // Only the reading of the purchase fails. The customer can therefore see and change the
    // returned cart, while the app can't yet learn that the purchase is gone.
    loja.ligar({ falhar: { '/compra-em-processo': 503 } });
    const itens = get(CarrinhoItensFacade);
    get(CarrinhoFacade).getAllCarrinho();
    const linhas = await ate(itens.itens$, (lidas) => Object.keys(lidas).length > 0);
    // The customer takes out every line. From here on an empty cart is a choice, and the app must
    // not fill it again once the purchase can be read.
    for (const { item_id } of Object.values(linhas)) itens.removerItemCarrinho(item_id);
    await espero(() => expect(carrinho()).toBe(0));
    loja.ligar({ falhar: {} });
    avisarDeVolta();
    await espero(() => expect(get(Router).url).not.toBe('/pagamento'));
    // No dialog may be open either, since products that were taken out on purpose are not to be
    // offered again or replaced.
    expect([carrinho(), corpo.querySelector('qor-dialog')]).toEqual([0, null]);
  });

  it('to no cart, when the purchase that could not be given up is cancelled', async () => {
    const { pagina, compra, carrinho } = await noPagamento(DEBITO_NA_ENTREGA, {
      falhar: { '/continuar-comprando': [503] },
    });
    await desistirEmVao(pagina);
    // Cancelling is not the same as giving up: the products must not return to the cart, even
    // though an attempt to bring them back had been made before.
    const historico = await abrirPagina(`/minha-conta/detalhes-compra/${compra.id}`);
    await apertar(historico, 'Mais opções');
    get(CompraFacade).cancelarCompra(compra.id, CompraStatus.EM_PROCESSO_DE_COMPRA, 'Desisti');
    await vejo('Cancelada');
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma === null);
    // Gives an unwanted return of the products time to happen. Right after the cancellation, the
    // cart would be empty in any case.
    await pausa(500);
    expect(carrinho()).toBe(0);
  });

  it('to another product, once the cart can be read again', async () => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { catalogo, compras } = loja.mundo;
    const cesta = catalogo.produto(CESTA, CENTRO) ?? expect.fail('no product');
    cesta.disponivel = false;
    // The real method is kept, and bound to its object, because the spy takes its place and still
    // has to call it.
    const devolver = compras.devolver.bind(compras);
    vi.spyOn(compras, 'devolver').mockImplementation((compra) => {
      devolver(compra);
      // The cart becomes unreadable at the very moment when the purchase has been given back. The
      // app thus knows that the purchase is gone, but not which products failed to return.
      loja.ligar({ falhar: { 'GET /carrinhos': 503 } });
    });
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await espero(() => expect(compras.devolver).toHaveBeenCalled());
    // The attempt has to end although the cart can't be read. Only then is the network restored,
    // so the offer has to come from a later look at the cart.
    await espero(async () => {
      avisarDeVolta();
      expect(await agora(get(CompraEmProcessoFacade).encerrando$)).toBe(false);
    });
    loja.ligar({ falhar: {} });
    avisarDeVolta();
    await responder('Não, obrigado!', cesta.descricao);
  });

  it('to all that was in it, though another device begins a cart just then', async () => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { compras } = loja.mundo;
    const devolver = compras.devolver.bind(compras);
    vi.spyOn(compras, 'devolver').mockImplementation((compra) => {
      // The cart of the other device appears after the customer has confirmed and just before the
      // products return. The app can't have known of it when it sent its request.
      compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
      devolver(compra);
    });
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    expect(compras.carrinhos.do(DONO)?.linhas).toMatchObject([
      { mercadoria_id: PAO, quantidade: 1 },
      { mercadoria_id: CESTA, quantidade: 2, observacao: 'Bem madura' },
    ]);
    // The returned products share a cart with others here. That must not be mistaken for a product
    // that could not be brought back.
    expect(corpo.textContent).not.toContain('Produto Indisponível');
  });

  it.each([{ fim: 'to no cart' }, { fim: 'to the next cart alone', proximo: PAO }])(
    '$fim, when another device has bought the first one before the network was back',
    async ({ proximo }) => {
      const { pagina, loja, encher, comprar } = await noPagamento(DEBITO_NA_ENTREGA);
      const { compras } = loja.mundo;
      const devolver = compras.devolver.bind(compras);
      // Several steps happen before the app hears anything: the products return, another device
      // buys and pays for the same ones, and with `proximo` it also begins a new cart. What the
      // app still remembers of its purchase is outdated by then.
      vi.spyOn(compras, 'devolver').mockImplementation((compra) => {
        devolver(compra);
        compras.carrinhos.remover(compras.carrinhos.do(DONO));
        compras.finalizar(comprar(encher()));
        if (proximo) encher(proximo);
      });
      loja.ligar({ falhar: { '/loja/compras/N/': [503] } });
      await apertar(pagina, 'Voltar');
      await responder('Sim, desejo voltar!');
      await espero(() => expect(get(Router).url).not.toBe('/pagamento'));
      // The bought products must not be added again, so the cart holds `proximo` alone, or doesn't
      // exist.
      expect(compras.carrinhos.do(DONO)?.linhas.map(({ mercadoria_id }) => mercadoria_id) ?? []).toEqual(
        proximo ? [proximo] : [],
      );
    },
  );

  it("to another device's cart with its notes, and with what that one has changed meanwhile", async () => {
    // Updates of cart lines fail until the test lifts the fault, so the note can't be added for
    // the time being.
    const { pagina, feitos, loja } = await noPagamento(DEBITO_NA_ENTREGA, { falhar: { '/atualizar_item': 503 } });
    const { carrinhos } = loja.mundo.compras;
    const doOutro = carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    // The app must have tried to add the note before the other device changes the line. Otherwise
    // the app would see the new quantity from the start.
    await espero(() => expect(feitos('/atualizar_item')).not.toEqual([]));
    // The other device raises the quantity from 2 to 3. The app may still add its note, but must
    // not set the quantity back to 2.
    carrinhos.mudar(doOutro, { mercadoria_id: CESTA, quantidade: 3 });
    // Nobody is led to a cart that still lacks something.
    window.dispatchEvent(new Event('online'));
    get(CompraEmProcessoFacade).getCompraEmProcesso(true);
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma === null);
    // The next check is that nothing has happened, so the app first gets some time in which it
    // could have left the page.
    await pausa(500);
    expect(get(Router).url).toBe('/pagamento');
    // Now the update can succeed, and the app has to finish the cart and move on without any
    // press.
    loja.ligar({ falhar: {} });
    await naPagina('/resumo-compra');
    expect(doOutro.linhas).toContainEqual(
      expect.objectContaining({ mercadoria_id: CESTA, quantidade: 3, observacao: 'Bem madura' }),
    );
  });

  it.each([
    { com: 'another product', mercadoria_id: PAO, juntos: { [CESTA]: 2, [PAO]: 3 } },
    { com: 'more of the same product', mercadoria_id: CESTA, juntos: { [CESTA]: 5 } },
  ])('to one cart, when a visitor had filled another with $com before the login', async ({ mercadoria_id, juntos }) => {
    const { pagina, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { carrinhos } = loja.mundo.compras;
    carrinhos.criar(DONO, CENTRO, [{ mercadoria_id, quantidade: 3 }]);
    // The app reads the other cart before the purchase is given up, so it knows that the products
    // have to be joined with it.
    get(CarrinhoFacade).getAllCarrinho();
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade > 0);
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    const linhas = carrinhos.do(DONO)?.linhas ?? [];
    // Quantities of the same product are added: 2 from the purchase and 3 from the other cart give
    // 5. Two separate lines would fail the check, because `fromEntries` keeps only the last
    // quantity for an id.
    expect(Object.fromEntries(linhas.map((um) => [um.mercadoria_id, um.quantidade]))).toEqual(juntos);
  });

  it('to one cart with all, when another device has begun one in another store', async () => {
    const { pagina, compra, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const { carrinhos } = loja.mundo.compras;
    carrinhos.criar(DONO, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    // The purchase leaves the store's list when it is given up. The cart is compared only after
    // that, since its content may still change before.
    await espero(() => expect(loja.mundo.compras.todas).not.toContain(compra));
    const linhas = carrinhos.do(DONO)?.linhas ?? [];
    expect(Object.fromEntries(linhas.map((um) => [um.mercadoria_id, um.quantidade]))).toEqual({ [CESTA]: 2, [PAO]: 1 });
  });

  it.each([CENTRO, NORTE])(
    'or stays open, when its products reach no cart that another device has begun in %i',
    async (cd) => {
      // The request that adds the products to an existing cart fails each time. The purchase must
      // then stay open, because giving it up would leave the products in neither place.
      const { pagina, compra, loja } = await noPagamento(DEBITO_NA_ENTREGA, {
        falhar: { incluir_compra_anterior: 500 },
      });
      loja.mundo.compras.carrinhos.criar(DONO, cd, [{ mercadoria_id: PAO, quantidade: 1 }]);
      await apertar(pagina, 'Voltar');
      await responder('Sim, desejo voltar!');
      // First makes sure that this request was made and refused. Without that, the purchase could
      // be open simply because nothing had been tried yet.
      await espero(() =>
        expect(loja.recusas.map(({ endereco }) => endereco)).toContainEqual(
          expect.stringContaining('incluir_compra_anterior'),
        ),
      );
      await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
      expect(loja.mundo.compras.todas).toContain(compra);
    },
  );

  it.each([{ sabido: 'and this one has not heard of it' }, { sabido: 'and this one holds it', lido: true }])(
    'to one cart with all, and once, when another device has filled one since, $sabido',
    async ({ lido }) => {
      // The first attempt to give the purchase up is refused, and the second one goes through. The
      // products may have been added to the other cart before the refusal.
      const { pagina, loja } = await noResumo({ falhar: { '/continuar-comprando': [422] } });
      const { carrinhos } = loja.mundo.compras;
      await apertar(pagina, 'Realizar Pagamento');
      await naPagina('/pagamento');
      carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: CESTA, quantidade: 3 }]);
      // With `lido` the app already holds the other cart when the customer goes back. Without it,
      // the app still believes that there is no cart.
      if (lido) {
        get(CarrinhoFacade).getAllCarrinho();
        await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 3);
      }
      const pagamento = await abrirPagina('/pagamento');
      await apertar(pagamento, 'Voltar');
      await responder('Sim, desejo voltar!');
      await vejo('Falha encenada');
      await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
      await espero(() => expect(corpo.querySelector('qor-dialog')).toBeNull());
      await apertar(pagamento, 'Voltar');
      await responder('Sim, desejo voltar!');
      await naPagina('/resumo-compra');
      // The 2 pieces of the purchase are added to the 3 of the other cart once, which gives 5.
      // Adding them again at the second attempt would give 7.
      expect(carrinhos.do(DONO)?.linhas).toMatchObject([{ mercadoria_id: CESTA, quantidade: 5 }]);
    },
  );

  it.each([
    { antes: 'the customer does anything' },
    { antes: 'the next payment, also of an app that was loaded anew', deNovo: true },
  ])(
    'to the good news, when the connection broke while the bank was being asked, before $antes',
    async ({ deNovo }) => {
      const { compra, feitos, loja, pagina } = await noPagamento(PIX, { falhar: { '/compras/processo': [503] } });
      await pagar(pagina);
      await espero(() => expect(feitos('/compras/processo')).toHaveLength(1));
      // Leaves time for a repeated request, which the count below would then show.
      await pausa(300);
      if (deNovo) {
        corpo.innerHTML = '<div id="component-injector-target"></div>';
        await iniciar(loja);
        const nova = await abrirPagina('/pagamento');
        await escolher(DEBITO_NA_ENTREGA);
        await pagar(nova);
        await pausa(300);
      }
      // Still one request, even after a press in the app that was loaded anew. The first payment
      // may yet turn out to be made, so a second one must not be sent before that is known.
      expect(feitos('/compras/processo')).toHaveLength(1);
      // Only now does the store show that the purchase was paid. The app has to notice it without
      // any press.
      compra.compra_status_id = CompraStatus.AGUARDANDO_SEPARACAO;
      await naPagina(`/compra-finalizada/${compra.id}`);
      // The broken connection must not have been reported as a failed payment.
      expect(avisos()).toEqual([]);
    },
  );

  it.each([
    { caso: 'the answer', demora: 1000 },
    { caso: 'the answer, and opens at another page', demora: 1000, em: '/entrega-retirada' },
    { caso: 'its page was there' },
  ])('to the good news, when the app was loaded anew before $caso', async ({ demora, em = '/pagamento' }) => {
    const { compra, loja, pagina } = await noPagamento(DEBITO_NA_ENTREGA, { perder: { '/compras/processo': 1 } });
    if (demora) loja.ligar({ demorar: { '/compras/processo': demora } });
    const ir = vi.spyOn(get(Router), 'navigateByUrl');
    // The replaced navigation never ends, which holds the app between the answer and the page of
    // the good news. `aCaminho` resolves as soon as the app asks for that navigation, so the app
    // can be loaded anew at exactly this point.
    const aCaminho = new Promise<void>((resolve) => {
      ir.mockImplementation(() => new Promise(() => resolve()));
    });
    await pagar(pagina);
    if (!demora) {
      await aCaminho;
      // Nor is there anything to pay while that page is on its way.
      await espero(() => expect(pagina.textContent).not.toMatch(/Total|Finalizar Compra/));
    }
    // The payment has to be recorded in the store before the app is loaded anew. Otherwise there
    // would be no good news to come back to.
    await espero(() => expect(compra.compra_status_id).not.toBe(CompraStatus.EM_PROCESSO_DE_COMPRA));
    corpo.innerHTML = '<div id="component-injector-target"></div>';
    // `abrir` had switched the questions off. With them on, the question at the end proves that
    // the page really opened, and not only that the URL changed.
    loja.ligar({ sem_perguntas: false });
    await iniciar(loja);
    await abrirPagina(em);
    await naPagina(`/compra-finalizada/${compra.id}`);
    await vejo('Como ficou sabendo de nós?');
  });

  it.each([
    { caso: 'after all' },
    { caso: 'once the app was loaded anew', deNovo: true },
    { caso: 'though nobody heard that they were there', semResposta: true },
    { caso: 'and the cart can not be read for long', ilegivel: true },
    { caso: 'and the cart can be read only after a new start', ilegivel: true, fecha: true },
    { caso: 'and taking them out fails at first', falhar: { '/remover_item/': [503] } },
  ])("to another device's cart without its products, when it is paid $caso", async (caso) => {
    const { deNovo, semResposta, ilegivel, fecha, falhar = {} } = caso;
    // Giving the purchase up fails after its products were sent to the other cart. They are then
    // in that cart and in the open purchase at once, and paying has to take them out of the cart.
    const { pagina, compra, carrinho, encher, feitos, loja } = await noPagamento(DEBITO_NA_ENTREGA, {
      falhar: { '/continuar-comprando': [500] },
    });
    encher(PAO);
    const incluir = 'incluir_compra_anterior';
    // The products reach the cart, but the answer is slow and gets lost, so the app never hears
    // that they are there.
    if (semResposta) loja.ligar({ perder: { [incluir]: 1 }, demorar: { [incluir]: 300 } });
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await espero(() => expect(feitos(incluir)).toHaveLength(1));
    // The cart can't be read either, so the app can't find out that way whether the products
    // arrived.
    if (semResposta) loja.ligar({ falhar: { 'GET /carrinhos': 500 } });
    await espero(() => {
      avisarDeVolta();
      expect(corpo.textContent).toMatch(/Erro interno|Falha encenada|Favor tentar novamente/);
    });
    loja.ligar({ falhar: {} });
    if (deNovo) {
      corpo.innerHTML = '<div id="component-injector-target"></div>';
      await iniciar(loja);
      await abrirPagina('/pagamento');
      await escolher(DEBITO_NA_ENTREGA);
    }
    // The refusals so far are subtracted later, so that only the attempts after the payment are
    // counted.
    const jaRecusados = loja.recusas.length;
    loja.ligar({ falhar: ilegivel ? { 'GET /carrinhos': 503 } : falhar });
    // After a new start the old element no longer belongs to the running app, so the button is
    // looked for in the whole body.
    await pagar(deNovo ? corpo : pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    if (ilegivel) {
      await espero(() => {
        avisarDeVolta();
        // More than 20 refused requests show that the app keeps trying for long. Only then can the
        // cart be read again, or is the app started anew.
        expect(loja.recusas.length - jaRecusados).toBeGreaterThan(20);
      });
      loja.ligar({ falhar: {} });
      if (fecha) {
        corpo.innerHTML = '<div id="component-injector-target"></div>';
        await iniciar(loja);
      }
      avisarDeVolta();
    }
    // The other device's product is one line. With the products of the paid purchase the cart
    // would have two.
    await espero(() => expect(carrinho()).toBe(1));
  });

  it('to the new total, when the store has changed the purchase', async () => {
    const { pagina, compra } = await noPagamento(DEBITO_NA_ENTREGA);
    // The price rises after the app has read it, so the first payment is too low and the store
    // refuses it. The second press has to send the new total.
    compra.valor_final += 10;
    await pagar(pagina);
    await vejo('não cobre');
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    // The discounts are taken off the new price. The amounts are fractions, so they are compared
    // to two decimals rather than exactly.
    expect(compra.compra_pagamentos[0]?.valor).toBeCloseTo(compra.valor_final - compra.valor_descontos, 2);
  });

  // A refusal may carry a text or merely `true`. The text is shown as it is, and `true` is
  // replaced by a general sentence.
  it.each([
    { resposta: { error: true }, dito: 'A requisição não pode ser concluida.' },
    { resposta: { error: 'Cartão vencido.' }, dito: 'Cartão vencido.' },
  ])('to a word, when the payment is refused with $resposta', async ({ resposta, dito }) => {
    const { pagina } = await noPagamento(DEBITO_NA_ENTREGA, { responder: { '/compras/processo': resposta } });
    await pagar(pagina);
    await vejo(dito);
  });

  it('to a question, when another device has put another purchase in its place', async () => {
    const { pagina, compra, comprar, loja, feitos } = await noPagamento(DEBITO_NA_ENTREGA);
    // Nothing tells the app that its purchase was cancelled and that another one is open. It has
    // to notice this when the customer presses the button.
    Object.assign(compra, { compra_status_id: CompraStatus.CANCELADA });
    const outra = comprar(
      loja.mundo.compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]).carrinho_id,
    );
    await pagar(pagina);
    await responder('Sim', 'Compra não finalizada');
    // No payment may have been sent, because the customer pressed for the purchase on the screen
    // and not for the one that took its place.
    expect([get(Router).url, feitos('/compras/processo')]).toEqual(['/pagamento', []]);
    expect((await agora(get(CompraEmProcessoFacade).compraEmProcesso$))?.id).toBe(outra.id);
  });

  it('to the good news, when it was paid in another window', async () => {
    const { compra, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    loja.mundo.compras.finalizar(compra);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await naPagina(`/compra-finalizada/${compra.id}`);
  });

  it('to the good news, once the network is back', async () => {
    const { compra, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    loja.mundo.compras.finalizar(compra);
    // The browser's event is the only trigger here. No facade is asked to read the purchase.
    window.dispatchEvent(new Event('online'));
    await naPagina(`/compra-finalizada/${compra.id}`);
  });

  it('to the good news again, until the customer has had the time to see it', async () => {
    const { pagina, compra } = await noPagamento(DEBITO_NA_ENTREGA);
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    // The customer may leave the page, but has hardly seen it, so the app leads back to it.
    expect(await get(Router).navigateByUrl('/loja')).toBe(true);
    await naPagina(`/compra-finalizada/${compra.id}`);
    const semAviso = () => agora(get(ConferirCompraService).pagaSemAviso());
    // Null means that no paid purchase is left of which the customer still has to be told. From
    // then on the app must not lead back any more.
    await espero(async () => expect(await semAviso()).toBeNull());
    await abrirPagina('/loja');
    expect([await semAviso(), get(Router).url]).toEqual([null, '/loja']);
  });

  it('to the good news once the first product of the next cart has its store', async () => {
    const { comprar, loja } = await abrir();
    const compra = comprar();
    await entrar(loja, ANA);
    const cesta = await abrirPagina(`/produto/${CESTA}/cesta`);
    loja.mundo.compras.finalizar(compra);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma === null);
    await apertar(cesta, 'Adicionar ao carrinho');
    await naPagina('/entrega-retirada');
    // An answer to the payment was lost.
    get(ConferirCompraService).anotarPagamento({ filialId: 1, compraId: compra.id });
    avisarDeVolta();
    await pausa(500);
    // The customer is still choosing where the first product comes from, and going elsewhere now
    // would interrupt that. The good news has to wait for the confirmation.
    expect(get(Router).url).toBe('/entrega-retirada');
    await apertar(await abrirPagina('/entrega-retirada'), 'Confirmar');
    await espero(() => {
      avisarDeVolta();
      expect(get(Router).url).toBe(`/compra-finalizada/${compra.id}`);
    });
    // The way to the good news must not have cost the customer the product that was just added.
    expect(loja.mundo.compras.carrinhos.do(DONO)?.linhas).toMatchObject([{ mercadoria_id: CESTA, quantidade: 1 }]);
  });

  it('to the good news, though nothing comes of the payment', async () => {
    const { pagina, compra } = await noPagamento(DEBITO_NA_ENTREGA);
    const ws = get(CompraWSService);
    // Bound before the spy is set, so that the replacement can still send the real request.
    const finalizar = ws.finalizarCompra.bind(ws);
    // The payment reaches the store, but the app hears nothing of it. `ignoreElements` drops the
    // answer and `NEVER` keeps the stream from completing, so the app sees neither success nor
    // failure nor an end.
    vi.spyOn(ws, 'finalizarCompra').mockImplementationOnce((...pedido) =>
      concat(finalizar(...pedido), NEVER).pipe(ignoreElements()),
    );
    await pagar(pagina);
    await espero(() => {
      avisarDeVolta();
      expect(get(Router).url).toBe(`/compra-finalizada/${compra.id}`);
    });
  });

  it('to no page twice, and to the next payment, when the answer comes after the good news', async () => {
    const { pagina, compra, comprar, loja } = await noPagamento(DEBITO_NA_ENTREGA);
    const tarde = new Subject<void>();
    const ws = get(CompraWSService);
    const finalizar = ws.finalizarCompra.bind(ws);
    const aPrimeira = vi.spyOn(ws, 'finalizarCompra');
    // The first payment is carried out, but its answer is held back until `tarde` emits. The
    // replacement works once, so the second payment is answered normally.
    aPrimeira.mockImplementationOnce((...pedido) => finalizar(...pedido).pipe(delayWhen(() => tarde)));
    await pagar(pagina);
    await espero(() => expect(compra.compra_status_id).not.toBe(CompraStatus.EM_PROCESSO_DE_COMPRA));
    // With the answer held back, this event makes the app look at the purchase and find out that
    // it was paid.
    window.dispatchEvent(new Event('online'));
    await verBoaNova(compra.id);

    const outra = comprar();
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.id === outra.id);
    const pagamento = await abrirPagina('/pagamento');
    await escolher(DEBITO_NA_ENTREGA);
    await pagar(pagamento);
    await naPagina(`/compra-finalizada/${outra.id}`);
    // The first answer arrives after the second purchase was paid. It must not lead back to the
    // good news of the first.
    tarde.next();
    await pausa(100);
    expect(get(Router).url).toBe(`/compra-finalizada/${outra.id}`);
    // One charge for each purchase: the late answer has neither blocked the second payment nor
    // repeated one.
    expect(loja.mundo.compras.caixa.cobrancas).toHaveLength(2);
  });

  it('to the open cart, when the history has cancelled the purchase', async () => {
    // The store cancels the purchase, but the answer to that request is lost. The history still
    // has to show it as cancelled.
    const { compra, encher } = await noPagamento(DEBITO_NA_ENTREGA, { perder: { '/compras/delete': 1 } });
    const historico = await abrirPagina(`/minha-conta/detalhes-compra/${compra.id}`);
    await apertar(historico, 'Mais opções');
    get(CompraFacade).cancelarCompra(compra.id, CompraStatus.EM_PROCESSO_DE_COMPRA, 'Desisti');
    await vejo('Cancelada');
    encher();
    // With a full cart and no open purchase, the cart has to open without a question about the
    // cancelled one.
    expect((await abrirPagina('/carrinho')).textContent).not.toContain('Compra não finalizada');
    await naPagina('/carrinho');
  });

  it('to the cards that are left, when one was deleted', async () => {
    const { loja } = await noPagamento(DEBITO_NA_ENTREGA, { perder: { 'DELETE /clientes/cartoes': 1 } });
    const cartoes = get(CartaoFacade);
    cartoes.getCartoes();
    // The full list is awaited first, so that the three cards afterwards are the result of the
    // deletion and not of a half-finished read.
    const [primeiro] = await ate(cartoes.cartoes$, ({ length }) => length === 4);
    cartoes.deletarCartaoSemDialog(primeiro?.id ?? 0);
    await ate(cartoes.cartoes$, ({ length }) => length === 3);
    // The card is gone from the list, so the lost answer is not reported as a failure, and no
    // request was refused on the way.
    expect([avisos(), loja.recusas]).toEqual([[], []]);
  });
});

describe('what was chosen for a purchase ends with it', () => {
  it('though it was cancelled elsewhere', async () => {
    const { compra, encher } = await noPagamento(DEBITO_NA_ENTREGA);
    get(CupomFacade).getCuponsDisponiveis();
    const [cupom] = (await ate(get(CupomFacade).meusCupons$, ({ length }) => length > 0)) ?? [];
    if (cupom) get(CupomFacade).setCuponsSelecionados([cupom]);
    // A discount has to be in effect before the purchase is cancelled. Otherwise its absence from
    // the next purchase would prove nothing.
    await ate(get(FidelidadeFacade).totalDescontoFidelidade$, (total) => total > 0);
    Object.assign(compra, { compra_status_id: CompraStatus.CANCELADA });
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await naPagina('/loja');

    // A second purchase is made with the same running app, because only there could the choices of
    // the first one still be in the state.
    encher(PAO);
    const resumo = await escolherEntrega();
    await vejo('Realizar Pagamento', resumo);
    expect(resumo.textContent).not.toMatch(/Descontos|Fidelidade|Cupom/);
    await apertar(resumo, 'Realizar Pagamento');
    await naPagina('/pagamento');
    // The check waits until the discounts are read, since an old coupon could still show its
    // effect while they are loading.
    await ate(get(DescontoFacade).loading$, (loading) => !loading);
    expect(await agora(get(CupomFacade).cuponsSelecionados$)).toEqual([]);
    expect(await agora(get(FormaPagamentosFacade).formaPagamentosSelecionadas$)).toBeNull();
  });
});

describe("while a wallet's code can be paid, nothing else can", () => {
  // Pays with PIX in a store where the code is never paid. The code therefore stays open, and the
  // test decides how it ends.
  const comCodigo = async (interruptores: object = {}) => {
    const aberta = await noPagamento(PIX, { nunca_paga: true, ...interruptores });
    await pagar(aberta.pagina);
    await naPagina('/pagamento/carteira-digital');
    const carteira = await abrirPagina('/pagamento/carteira-digital');
    return { ...aberta, carteira };
  };

  it.each([
    { caso: 'is refused', cancelamento_recusado: true },
    { caso: 'is slow', demorar: { '/cancelar-pagamento': 300 } },
  ])('also when its cancellation $caso', async ({ caso: _caso, ...interruptores }) => {
    // The countdown shows that the code has been read. The cancel button is pressed only after
    // that.
    const { carteira, compra } = await comCodigo(interruptores);
    await vejo('Termina em');
    await apertar(carteira, 'Cancelar pagamento');
    await responder('Sim', 'Cancelar pagamento');
    // The router gives false when a navigation is refused. The customer can't get back to the
    // payment page while the code could still be paid.
    expect(await get(Router).navigateByUrl('/pagamento')).toBe(false);
    if (interruptores.cancelamento_recusado) {
      await vejo('O pagamento já foi feito.');
      expect(await get(Router).navigateByUrl('/pagamento')).toBe(false);
      // The store has refused the cancellation, so the payment has to stay in the purchase.
      return expect(compra.compra_pagamentos).toHaveLength(1);
    }
    await naPagina('/pagamento');
    expect(compra.compra_pagamentos).toEqual([]);
  });

  it('until the purchase says that it was cancelled, though no answer did', async () => {
    const { carteira, compra, pagina } = await comCodigo({ perder: { '/cancelar-pagamento': 1 } });
    await apertar(carteira, 'Cancelar pagamento');
    await responder('Sim', 'Cancelar pagamento');
    await naPagina('/pagamento');
    // The lost answer must not block the purchase: once the app has read that the code is
    // cancelled, another method can be chosen and paid.
    await escolher(DEBITO_NA_ENTREGA);
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(compra.compra_pagamentos).toMatchObject([{ forma_pagamento: { id: DEBITO_NA_ENTREGA } }]);
  });

  it('or until another device has cancelled it', async () => {
    const { compra, loja } = await comCodigo();
    loja.mundo.compras.caixa.cancelar(compra, compra.compra_pagamentos[0]?.id ?? 0);
    await naPagina('/pagamento');
  });

  it('and a cancellation that is refused after the good news says nothing, nor does it lead back', async () => {
    // The cancellation takes longer than the check whether the code was paid, so its refusal
    // arrives after the good news.
    const { compra, loja } = await comCodigo({ demorar: { '/cancelar-pagamento': 400 } });
    const codigo = [compra.filial_id, compra.id, compra.compra_pagamentos[0]?.id ?? 0] as const;
    const cancelar = vi.spyOn(loja.mundo.compras.caixa, 'cancelar');
    get(CompraEmProcessoFacade).cancelarPagamentoDigital(...codigo);
    loja.ligar({ nunca_paga: false });
    compra.consultas = 3;
    get(CompraEmProcessoFacade).verificarPagamentoDigital(...codigo);
    await verBoaNova(compra.id);
    await abrirPagina('/loja');
    // Waits until the store has really refused. Without this, the lack of a notice would only mean
    // that nothing had been answered yet.
    await espero(() => expect(cancelar).toHaveReturnedWith(false));
    await pausa(400);
    expect([get(Router).url, avisos()]).toEqual(['/loja', []]);
  });

  it('and one whose place another has taken is cancelled', async () => {
    const { compra, loja } = await comCodigo();
    // The charge is kept here because another payment is about to take its place in the purchase,
    // after which it could no longer be found there.
    const [codigo] = loja.mundo.compras.caixa.cobrancas;
    // The store has carried out a payment that the app had given up.
    await pagarPorPixEmOutroAparelho(loja, compra);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await espero(() => expect(codigo?.estado).toBe('cancelada'));
  });

  it('and a payment by another window opens it instead', async () => {
    const { pagina, compra, feitos, loja } = await noPagamento(DEBITO_NA_ENTREGA, { nunca_paga: true });
    // The app isn't told of this payment. It has to read the purchase when the button is pressed,
    // and open the existing code instead of sending a payment.
    await pagarPorPixEmOutroAparelho(loja, compra);
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    expect(feitos('/compras/processo')).toEqual([]);
  });

  // Its money may still come, and the store alone knows whether it has.
  it.each([
    { caso: 'is cancelled before another payment', fim: 'compra-finalizada', cobrancas: ['cancelada', 'paga'] },
    { caso: 'counts where it was paid after all', paga: true, fim: 'compra-finalizada', cobrancas: ['paga'] },
    { caso: 'opens where the store keeps it', recusado: true, fim: 'carteira-digital', cobrancas: ['aberta'] },
  ])('and one that seems to have expired $caso', async ({ paga, recusado, fim, cobrancas }) => {
    const { pagina, compra, loja } = await noPagamento(DEBITO_NA_ENTREGA, {
      ...{ pagamento_vencido: true, nunca_paga: !paga, cancelamento_recusado: recusado },
    });
    await pagarPorPixEmOutroAparelho(loja, compra);
    if (paga) compra.consultas = 3;
    await pagar(pagina);
    await espero(() => expect(get(Router).url).toContain(fim));
    // Two charges mean that the old code was cancelled before the new payment. A single one means
    // that no second payment was charged, either because the old code was paid or because the
    // store keeps it open.
    expect(loja.mundo.compras.caixa.cobrancas.map(({ estado }) => estado)).toEqual(cobrancas);
  });

  it('and the purchase stays, though another window gives it up', async () => {
    const { pagina, compra, feitos, loja } = await noPagamento(DEBITO_NA_ENTREGA, { nunca_paga: true });
    await pagarPorPixEmOutroAparelho(loja, compra);
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/pagamento/carteira-digital');
    // The store must not even be asked to give the purchase up, because the code of the other
    // window can still be paid.
    expect(feitos('/continuar-comprando')).toEqual([]);
  });

  it('and a lost answer to the question whether it was paid is no news, a refusal is', async () => {
    const { compra, loja } = await comCodigo();
    const falhas = TestBed.inject(Actions).pipe(ofType(CompraEmProcessoActions.verificarPagamentoDigitalFailure));
    const perguntar = (status: number) => {
      loja.ligar({ falhar: { '/verificar-pagamento': [status] } });
      // Begins to listen before the question is sent, so that a quick failure isn't missed.
      const falha = agora(falhas);
      get(CompraEmProcessoFacade).verificarPagamentoDigital(1, compra.id, compra.compra_pagamentos[0]?.id ?? 0);
      return falha;
    };
    // Neither status says whether the code was paid, so the customer isn't bothered. The 422 below
    // is a refusal by the store, and is shown.
    for (const status of [500, 429]) await perguntar(status);
    expect(avisos()).toEqual([]);
    await perguntar(422);
    expect(avisos()).toEqual(['Falha encenada']);
  });

  it('as soon as it can be read, wherever the customer is in the payment', async () => {
    const { pagina, loja } = await noPagamento(PIX, { nunca_paga: true });
    // Read before the payment, when the code's page opens, and again until that succeeds.
    loja.ligar({ falhar: { '/compra-em-processo': [0, 500] }, demorar: { '/compra-em-processo': 200 } });
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    await vejo('Termina em');

    get(CompraEmProcessoFacade).cancelarPagamentoDigital(1, loja.mundo.compras.todas[0]?.id ?? 0, 9801);
    await naPagina('/pagamento');
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    // The navigation itself is allowed, but the code can still be paid, so the app leads back to
    // it.
    expect(await get(Router).navigateByUrl('/pagamento/forma-pagamento')).toBe(true);
    await naPagina('/pagamento/carteira-digital');
  });

  it('and only the good news stays when it is paid', async () => {
    const { carteira, compra, loja } = await comCodigo();
    await apertar(carteira, 'Cancelar pagamento');
    // The dialog has to be open when the payment comes in. The test then checks that it closes by
    // itself and doesn't stay above the good news.
    await vejo('Cancelar pagamento e retornar');
    compra.consultas = 3;
    loja.ligar({ nunca_paga: false });
    await espero(() => expect(get(Router).url).toBe(`/compra-finalizada/${compra.id}`));
    await espero(() => expect(corpo.querySelector('qor-dialog')).toBeNull());
  });
});

/** What a PIX costs: all that the page takes off, and five percent of the products. */
const semDesconto = async (compraId: number) => {
  const compra = await agora(get(CompraEmProcessoFacade).compraEmProcesso$);
  // Makes sure that the price is taken from the purchase that is to be paid, and not from another
  // one still in the state.
  expect(compra?.id).toBe(compraId);
  // Works in reais and rounds to whole cents. With a final value of 59.95 and an initial one of
  // 49.95, 59.95 - 2 - 2.4975 is 55.4525, which gives 55.45.
  return Math.round(((compra?.valor_final ?? 0) - 2 - (compra?.valor_inicial ?? 0) * 0.05) * 100) / 100;
};

/**
 * Derived from `noPagamento`, so that the helper below accepts just what that function returns.
 */
type Aberta = Awaited<ReturnType<typeof noPagamento>>;

/**
 * Charges the purchase directly in the store, so the app learns of the code only by reading. The
 * amount is computed from the state of the app, which must therefore have read this purchase
 * already.
 */
const pagarPorPixEmOutroAparelho = async (loja: Aberta['loja'], compra: Aberta['compra']) =>
  loja.mundo.compras.caixa.pagar(compra, {
    ...{ id: compra.id, cupons: [], codigo: null, entrega: { data_entrega: agenda(EXPRESSA)[1]?.key ?? null } },
    compra_pagamentos: [{ valor: await semDesconto(compra.id), forma_pagamento_id: PIX, carteira_digital: true }],
  });
