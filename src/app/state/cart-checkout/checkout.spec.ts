/*
 * Drives the app's facades against a demo store, from an empty cart to a paid purchase, and checks
 * both sides: what the app shows and what the store has recorded. The helpers at the top do what a
 * customer does, such as adding a product, scheduling a delivery or choosing a payment method, and
 * each waits for the state that its next step needs. Most tests then disturb that path with
 * failures, slow answers, reloads or a logout. The order of the steps matters: a purchase needs a
 * saved cart and a chosen slot, and the payment needs the final discounts.
 */
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { combineLatest, take } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type CompraPagamento, type FinalizacaoCompra, type Portador } from '@app/core/models/finalizacao-compra';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { MudancaDeLojaFacade } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.facade';
import { MudancaDeLojaModule } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.module';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DesistirDaCompraFacade } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.facade';
import { PagarCompraFacade } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.facade';
import { PagarCompraModule } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.module';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { OpcaoFaturamentoFacade } from '@app/state/cart-checkout/faturamento/opcao-faturamento.facade';
import { OpcaoFaturamentoModule } from '@app/state/cart-checkout/faturamento/opcao-faturamento.module';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  agora,
  ANA,
  ate,
  CESTA,
  entrar,
  get,
  iniciar,
  naPagina,
  NORTE,
  PAO,
  pausa,
  prontaParaPagar,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * Ids of payment methods in the demo store. The card below also carries this one as its brand.
 */
const VISA = 21;
const PIX = 26;
/** Accepted in every store but NORTE. */
const VALE_NA_ENTREGA = 32;
/**
 * The id that the tests expect for the first payment made in them. A second payment would show up
 * as a different id.
 */
const PRIMEIRO_PAGAMENTO = 9801;

/**
 * Compares amounts as whole cents, because sums of decimals are not exact: 0.1 + 0.2 gives
 * 0.30000000000000004, but 30 cents after rounding.
 */
const centavos = (valor: number) => Math.round(valor * 100);
/** The demo store's loyalty discount: one real for a purchase with baskets, and half a real for each basket. */
const doClube = ({ produtos }: CompraEmProcesso) =>
  produtos.filter(({ id }) => id === CESTA).reduce((soma, { quantidade }) => soma + 1 + quantidade / 2, 0);

/**
 * Opens the store without a minimum order value, and returns readers for the store's side.
 * `linhas` and `compras` are functions so that each call sees the state at that moment.
 */
const abrirCompras = async () => {
  // In the app, the pages that need these modules import them.
  const { loja, feitos } = await abrirLoja([
    importProvidersFrom(MudancaDeLojaModule, PagarCompraModule, OpcaoFaturamentoModule),
  ]);
  loja.ligar({ valor_minimo: 0 });
  // The demo store may already have purchases. Their ids are noted here, so that `compras` returns
  // just those made during the test.
  const jaHavia = new Set(loja.mundo.compras.todas.map(({ id }) => id));
  return {
    loja,
    feitos,
    // The customer's cart as the store has it. It gives an empty object if there is no such cart,
    // so a cart that became a purchase compares equal to `{}`.
    linhas: () => quantidades(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas ?? []),
    compras: () => loja.mundo.compras.todas.filter(({ id }) => !jaHavia.has(id)),
  };
};

/**
 * Reduces lines to quantities by product, for example `{ [PAO]: 3, [CESTA]: 1 }`, so that the
 * app's lines and the store's can be compared in spite of their different shapes.
 */
const quantidades = (linhas: { mercadoria_id: number; quantidade: number }[]) =>
  Object.fromEntries(linhas.map(({ mercadoria_id, quantidade }) => [mercadoria_id, quantidade]));
const linhasNoApp = async () => quantidades(Object.values(await agora(get(CarrinhoItensFacade).itens$)));

/** Adds one unit, as a press of "+" on a product card does. */
const mais = async (mercadoria_id: number) => {
  // The new quantity is based on what the app holds, not on what the store has saved. That is why
  // presses in quick succession add up, from 1 to 2 to 3, before any answer.
  const linha = (await agora(get(CarrinhoItensFacade).produtosNoCarrinho$))[mercadoria_id];
  const mudanca = { mercadoria_id, quantidade: (linha?.quantidade ?? 0) + 1, tipo: 1 };
  // A product that is not in the cart yet has no line id, so the product's own id takes its place.
  get(CarrinhoItensFacade).setItemCarrinho({ ...mudanca, item_id: linha?.item_id ?? mercadoria_id }, true);
};
/**
 * Waits for the app's side only. The app shows a new quantity before the store has confirmed it,
 * so use `gravado` as well before reading `linhas`.
 */
const noCarrinho = (mercadoria_id: number, quantidade: number) =>
  ate(get(CarrinhoItensFacade).itens$, (linhas) => quantidades(Object.values(linhas))[mercadoria_id] === quantidade);
/**
 * Waits until no change to the cart is still without an answer.
 */
const gravado = () => ate(get(CarrinhoItensFacade).tudoRespondido$, Boolean);

/** Puts the first product into an empty cart. For that the customer has to confirm a store. */
const comecarCarrinho = async (mercadoria_id: number) => {
  // The line appears only after the store is confirmed, so waiting for it before `confirmarCd`
  // would never end.
  await mais(mercadoria_id);
  await naPagina('/entrega-retirada');
  get(CdFacade).confirmarCd();
  await noCarrinho(mercadoria_id, 1);
};

/**
 * Chooses an address, a delivery type and a slot, and returns the key of the slot. With
 * `responder: false` it asks for the questions but neither waits for them nor answers them, which
 * lets a test decide when they arrive.
 */
const agendarEntrega = async ({ responder = true } = {}) => {
  await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade > 0);
  const enderecos = get(EnderecoFacade);
  const tipos = get(TipoEntregaFacade);
  enderecos.getEnderecosEntrega();
  // Each list has to be there before something in it is selected. The delivery types are asked for
  // after the address is selected, and the slots are awaited after the type is.
  await ate(enderecos.enderecoEntrega$, Boolean);
  enderecos.selectEnderecoEntrega(503);
  tipos.getTiposEntregasEndereco();
  await ate(tipos.tiposEntregas$, (todos) => todos.length > 0);
  tipos.selectTipoEntrega(12);
  const tipo = await ate(tipos.tipoEntregaSelecionado$, (um) => Boolean(um?.horarios_formatados?.length));
  // Takes the second slot. If there are fewer than two, no slot is chosen and the result is
  // undefined.
  const horario = tipo?.horarios_formatados?.[1];
  if (horario) tipos.selectHorarioTipoEntrega(horario);

  const perguntas = get(PerguntasFacade);
  perguntas.getPerguntas();
  if (!responder) return horario?.key;
  await ate(perguntas.perguntas$, (todas) => todas.length > 0);
  // Question 32 is left without an answer. A later test relies on this: it expects that only the
  // answer to question 31 reaches the store.
  perguntas.responderPerguntas({ 31: 'Sim', 32: null });
  return horario?.key;
};

/**
 * The wait ends only with a purchase that is not null, which the cast tells the type checker.
 */
const compraAberta = async () =>
  (await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (compra) => compra !== null)) as CompraEmProcesso;

/** What the customer has to pay, in reais: the purchase less all discounts. */
const aPagar = async () => {
  // `combineLatest` gives nothing until all five streams have a value. It does not wait for a
  // discount that is still being fetched, so a test has to await the discounts first.
  const [compra, ...descontos] = await agora(
    combineLatest([
      get(CompraEmProcessoFacade).compraEmProcesso$,
      get(DescontoFacade).totalDesconto$,
      get(CupomFacade).totalCuponsSelecionados$,
      get(FidelidadeFacade).totalDescontoFidelidade$,
      get(CompraEmProcessoFacade).cashbackUtilizado$,
    ]),
  );
  // Subtracts the four discounts in turn and rounds to cents. A purchase of 100 with discounts of
  // 5, 7.5, 1.5 and 0.33 leaves 85.67.
  return centavos(descontos.reduce((resto, desconto) => resto - desconto, compra?.valor_final ?? 0)) / 100;
};

/** Chooses a payment method with a discount of 5 %. */
const escolherPix = async () => {
  // The list of payment methods has to be loaded before one of them can be selected. The last step
  // waits until the purchase can be paid.
  get(FormaPagamentosFacade).getFormaPagamentos();
  await ate(get(FormaPagamentosFacade).formaPagamentos$, ({ length }) => length > 0);
  get(FormaPagamentosFacade).selectFormaPagamento(PIX);
  await prontaParaPagar();
};

/**
 * Builds the payload of a payment from the current state of the app. The fields in `pagamento`
 * come last and so replace the defaults, for example `carteira_digital`. The amount is fixed when
 * this is called, so call it after the discounts have settled.
 */
const finalizacao = async (pagamento: Partial<CompraPagamento>): Promise<FinalizacaoCompra> => {
  const compra = await compraAberta();
  const tipo = await agora(get(TipoEntregaFacade).tipoEntregaSelecionado$);
  const horario = await agora(get(TipoEntregaFacade).horarioSelecionado$);
  return {
    id: compra.id,
    tipo_fiscal: 'CF',
    compra_pagamentos: [
      {
        valor: await aPagar(),
        confirmado: false,
        parcelas: compra.portador?.installments ?? 1,
        carteira_digital: false,
        debito: false,
        online: true,
        ...pagamento,
      },
    ],
    portador: compra.portador ?? null,
    entrega: { ...tipo, horarios_formatados: horario ? [horario] : [], data_entrega: horario?.key ?? null },
    cupons: await agora(get(CupomFacade).cuponsSelecionados$),
    codigo: (await agora(get(DescontoFacade).codigoPromocional$)).codigo,
    televendas: null,
    valor_cashback: compra.valor_cashback ?? 0,
    loja_autonoma: false,
    tipo_dispositivo: 'A',
    taxa_de_servico: (await agora(get(CompraEmProcessoFacade).taxaServico$))?.valor_taxa ?? null,
  };
};

/**
 * The CVV is empty and there is one instalment, while the first test sets 123 and 2 through
 * separate calls. Its check of the payload therefore shows that those calls take effect.
 */
const cartao: Portador = {
  cc_number: '4111 1111 1111 1111',
  cc_brand: String(VISA),
  cc_expire_date: '12/2031',
  cc_expire_month: '12',
  cc_expire_year: '31',
  cc_cvv: '',
  cc_holder: 'ANA SOUZA',
  cpf_portador: '529.982.247-25',
  criar_token: false,
  installments: 1,
};

describe('from the cart to the purchase', () => {
  it('pays by card and by wallet, turns a purchase back into a cart, and keeps one of two carts', async () => {
    const { loja, linhas, compras, feitos } = await abrirCompras();
    const compraFacade = get(CompraEmProcessoFacade);
    await entrar(loja);

    // Press "+" three times. The first press is sent only after the customer has chosen a store. The other two change
    // the quantity on the screen at once.
    await mais(PAO);
    // Chooses another store here instead of confirming the proposed one, because the prices, fees
    // and payment methods checked below are those of NORTE.
    await naPagina('/entrega-retirada');
    get(CdFacade).getCentroDistribuicaoRetirada();
    const cds = await ate(get(CdFacade).todosCds$, ({ length }) => length > 0);
    const norte = cds.find(({ id }) => id === NORTE);
    if (norte) get(MudancaDeLojaFacade).moverPara(1, norte).subscribe();
    await noCarrinho(PAO, 1);
    await mais(PAO);
    await mais(PAO);
    expect(await linhasNoApp()).toEqual({ [PAO]: 3 });
    // Waits for the answers to the two later presses, so that the store's lines can be compared
    // below.
    await gravado();
    await mais(CESTA);
    await noCarrinho(CESTA, 1);
    expect(linhas()).toEqual({ [PAO]: 3, [CESTA]: 1 });

    // If a change fails, the old quantity comes back.
    loja.ligar({ falhar: { '/atualizar_item': 500 } });
    await mais(PAO);
    expect(await linhasNoApp()).toEqual({ [PAO]: 4, [CESTA]: 1 });
    // The quantity went up to 4 at once. The failed answer has to bring it back to 3 and leave the
    // other product alone.
    await noCarrinho(PAO, 3);
    // `splice(0)` also empties the list, so the check at the end of the test sees only refusals
    // that nobody expected.
    expect(loja.recusas.splice(0)).toHaveLength(1);
    loja.ligar({ falhar: {} });

    const horario = await agendarEntrega();
    // Three units of one product and one of the other make 4. Waiting for that total ensures that
    // `preco` is the price of the whole cart, on which the sums below depend.
    const { preco } = await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 4);
    compraFacade.criarCompra();
    const compra = await compraAberta();
    await naPagina('/pagamento');
    expect(compra).toMatchObject({ valor_inicial: preco, centro_distribuicao_id: NORTE, endereco: { id: 503 } });
    expect(compra.tipo_entrega.horario_selecionado?.key).toBe(horario);
    // The 2.5 is the service fee, which another test below also expects to be saved with the
    // purchase.
    expect(centavos(compra.valor_final)).toBe(centavos((preco ?? 0) + 19.9 + 2.5));
    // The service fee depends on the store and on the price of the cart.
    expect(feitos('/taxa_servico/').at(-1)).toContain(
      `/centro_distribuicao/${NORTE}/loja/taxa_servico/?valorCompra=${preco}`,
    );

    get(CupomFacade).getCuponsDisponiveis();
    const cupons = await ate(get(CupomFacade).meusCupons$, ({ length }) => length > 0);
    get(CupomFacade).setCuponsSelecionados(cupons.filter(({ valor }) => valor === 7.5));
    // Two codes are tried in a row. The first has to take effect, a discount of 5, before the
    // second replaces it. The expected amount further down counts only the second, so a sum of
    // both would fail.
    get(DescontoFacade).validarCodigo('vale5');
    await ate(get(DescontoFacade).totalDesconto$, (total) => total === 5);
    get(DescontoFacade).validarCodigo('dez');
    await ate(get(DescontoFacade).codigoPromocional$, ({ codigo }) => codigo === 'DEZ');
    // The loyalty discount arrives on its own. With one basket it is 1 + 1 / 2 = 1.5.
    await ate(get(FidelidadeFacade).totalDescontoFidelidade$, (total) => total === doClube(compra));
    compraFacade.setCashback(0.33);
    get(FormaPagamentosFacade).getFormaPagamentos();
    const formas = await ate(get(FormaPagamentosFacade).formaPagamentos$, ({ length }) => length > 0);
    // The list has to leave out the method that NORTE does not accept.
    expect(formas.map(({ id }) => id)).not.toContain(VALE_NA_ENTREGA);
    // The customer doesn't pick the method: the card number leads to it. The next line waits until
    // it is selected.
    get(FormaPagamentosFacade).buscarBandeiraCartao(NORTE, '4111111111111111', 'credito').subscribe();
    await ate(get(FormaPagamentosFacade).formaPagamentosSelecionadas$, (forma) => forma?.id === VISA);
    compraFacade.updateCvv('123');
    compraFacade.setPortador(cartao);
    compraFacade.updateParcelas(2);

    // Ten per cent of the cart's price, rounded to cents: 33.33 gives 3.333, and so 3.33.
    const desconto = centavos((preco ?? 0) * 0.1) / 100;
    const valor = await aPagar();
    expect(centavos(valor)).toBe(centavos(compra.valor_final - desconto - 7.5 - doClube(compra) - 0.33));
    const payload = await finalizacao({ forma_pagamento_id: VISA });
    expect(payload.portador).toMatchObject({ cc_cvv: '123', installments: 2 });
    get(PagarCompraFacade).finalizarCompra(1, payload);
    await naPagina(`/compra-finalizada/${compra.id}`);
    // The store has to record the same amount that the app computed, and the app's cart has to be
    // empty after the payment.
    expect(compras()).toMatchObject([{ compra_status_id: 9, compra_pagamentos: [{ valor }] }]);
    expect(await linhasNoApp()).toEqual({});

    // Pay the next purchase with a digital wallet. The discounts of the first purchase must not lower its price.
    await comecarCarrinho(CESTA);
    await agendarEntrega();
    compraFacade.criarCompra();
    const segunda = await compraAberta();
    // This cart has its own loyalty discount. Without this wait the amount could be read before
    // the discount arrives.
    await ate(get(FidelidadeFacade).totalDescontoFidelidade$, (total) => total === doClube(segunda));
    await escolherPix();
    const daCarteira = await aPagar();
    const semPix = segunda.valor_final - doClube(segunda);
    // The 5 % are taken from `valor_inicial`, not from the final value with the fees: an initial
    // value of 40 gives 2 off.
    expect(centavos(daCarteira)).toBe(centavos(semPix - segunda.valor_inicial * 0.05));
    get(PagarCompraFacade).finalizarCompra(1, await finalizacao({ forma_pagamento_id: PIX, carteira_digital: true }));
    await naPagina('/pagamento/carteira-digital');
    // Reads the purchase again, because the check of a wallet payment needs the payment's id, and
    // the purchase in hand was read before there was a payment.
    compraFacade.getCompraEmProcesso();
    const { compra_pagamentos } = (await ate(compraFacade.compraEmProcesso$, (uma) =>
      Boolean(uma?.compra_pagamentos.length),
    )) as CompraEmProcesso;
    // Starts three checks without waiting in between. The test goes on once the final page has
    // opened.
    for (let consulta = 0; consulta < 3; consulta++) {
      get(PagarCompraFacade).verificarPagamentoDigital(1, segunda.id, compra_pagamentos[0]?.id ?? 0);
    }
    await naPagina(`/compra-finalizada/${segunda.id}`);
    // The newest purchase comes first.
    expect(compras()).toMatchObject([
      { id: segunda.id, compra_status_id: 9, compra_pagamentos: [{ valor: daCarteira }] },
      { id: compra.id },
    ]);

    await comecarCarrinho(PAO);
    await mais(PAO);
    await gravado();
    await agendarEntrega();
    compraFacade.criarCompra();
    const terceira = await compraAberta();
    await naPagina('/pagamento');
    // Making the purchase empties the cart in the store, so the two units found later can only
    // come from the purchase that was turned back.
    expect(linhas()).toEqual({});
    get(DesistirDaCompraFacade).recriarCarrinhoContinuarComprando(terceira.id, 1, NORTE);
    await naPagina('/resumo-compra');
    await noCarrinho(PAO, 2);
    expect(linhas()).toEqual({ [PAO]: 2 });
    // Only the two paid purchases remain: the third is gone from the store's list, and the app no
    // longer knows it either.
    expect(compras()).toHaveLength(2);
    expect(await ate(compraFacade.compraConhecida$, () => true)).toBeNull();

    // Fill a second cart before the login: then the customer has to choose between the two carts.
    const sessao = localStorage.getItem('sessao-id');
    get(ClienteFacade).logout();
    await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
    await ate(get(CarrinhoItensFacade).itens$, (itens) => Object.keys(itens).length === 0);
    // The logout is complete only when the session id has changed. A product added earlier could
    // still go into the old session's cart.
    await espero(() => expect(localStorage.getItem('sessao-id')).not.toBe(sessao));
    await mais(CESTA);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);
    await entrar(loja);
    await responder('Ver itens do carrinho antigo');
    await naPagina('/carrinho-antigo');
    // The old cart is the one that was rebuilt from the third purchase, with two units.
    expect(await agora(get(CarrinhoFacade).itensCarrinhoAntigo$)).toMatchObject([
      { produtos: [{ mercadoria_id: PAO, quantidade: 2 }] },
    ]);
    // Keeping the customer's cart drops the one filled before the login, so its basket must be
    // missing on both sides.
    get(CarrinhoFacade).manterCarrinhoCliente();
    await noCarrinho(PAO, 2);
    expect(await linhasNoApp()).toEqual({ [PAO]: 2 });
    expect(linhas()).toEqual({ [PAO]: 2 });
    expect(loja.recusas).toEqual([]);
  });

  it('pays for the chosen slot after a reload too, though the store does not repeat the slot in its answers', async () => {
    const { loja, compras } = await abrirCompras();
    // Keeps the real method, bound to its object, before the spy replaces it. Calling `criar`
    // through the object inside the mock would call the mock again without end.
    const criar = loja.mundo.compras.criar.bind(loja.mundo.compras);
    vi.spyOn(loja.mundo.compras, 'criar').mockImplementation((...pedido) => {
      const compra = criar(...pedido);
      return Object.assign(compra, { tipo_entrega: { ...compra.tipo_entrega, horario_selecionado: null } });
    });
    await entrar(loja);
    await comecarCarrinho(PAO);
    const horario = await agendarEntrega();
    get(CompraEmProcessoFacade).criarCompra();
    await naPagina('/pagamento');
    expect((await agora(get(TipoEntregaFacade).horarioSelecionado$))?.key).toBe(horario);

    // Starts the app again with the same store. As the purchase came back without a slot, the slot
    // has to come from what the app itself has kept.
    await iniciar(loja, [importProvidersFrom(PagarCompraModule)]);
    // `finalizacao` reads the delivery type and the slot just once, so they must be restored
    // before it runs.
    await ate(get(TipoEntregaFacade).tipoEntregaSelecionado$, Boolean);
    get(PagarCompraFacade).finalizarCompra(1, await finalizacao({ forma_pagamento_id: VISA }));
    await espero(() => expect(compras()).toMatchObject([{ compra_status_id: 9 }]));
    // The slot was null when the purchase was made. Finding its key here shows that it arrived
    // with the payment.
    expect(compras()).toMatchObject([{ tipo_entrega: { horario_selecionado: { key: horario } } }]);
  });

  it('makes and pays one purchase, and loses no line, while answers are slow and overtake each other', async () => {
    const { loja, linhas, compras } = await abrirCompras();
    const compraFacade = get(CompraEmProcessoFacade);
    await entrar(loja);
    await comecarCarrinho(PAO);
    await gravado();
    // Make the answers slow enough for several taps on each button.
    const umaVez = { '/compras/add': 150, '/compras/processo': 150 };
    // The uneven delays let answers overtake each other: one with a delay of 4 can arrive before
    // an earlier one with a delay of 90.
    loja.ligar({ demorar: { ...umaVez, '/loja/': [90, 4, 50, 2, 70, 8, 30] } });
    // One product starts at 1 and gains one unit in each of four rounds, which makes 5. The other
    // is set to 1, 2, 3 and 4, so the last value must win. The whole cart is read in each round
    // too, and an old answer must not undo the newer changes.
    for (let vez = 0; vez < 4; vez++) {
      get(CarrinhoFacade).getAllCarrinho();
      await mais(PAO);
      get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: CESTA, quantidade: vez + 1, tipo: 1 }, true);
    }
    await espero(() => expect(linhas()).toEqual({ [PAO]: 5, [CESTA]: 4 }));
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 9);
    await gravado();
    expect(await linhasNoApp()).toEqual({ [PAO]: 5, [CESTA]: 4 });

    // The service fee is read between the taps: the answer with the fee must not make the app accept a second tap.
    await agendarEntrega();
    // Taps five times with pauses of 10, about 50 in all. That is well within the delay of 150
    // above, so the later taps come while the first is still waiting for its answer.
    const insistir = async (tocar: () => void) => {
      for (let toque = 0; toque < 5; toque++) {
        tocar();
        compraFacade.getTaxaServico();
        await pausa(10);
      }
    };
    await insistir(() => compraFacade.criarCompra());
    const compra = await compraAberta();
    const { id } = compra;
    // The payload built below is used for every tap, so its amount has to include this discount
    // from the start.
    await ate(get(FidelidadeFacade).totalDescontoFidelidade$, (total) => total === doClube(compra));
    await escolherPix();
    const pix = await finalizacao({ forma_pagamento_id: PIX, carteira_digital: true });
    // Tap once more between the store's answer and the change of the page.
    TestBed.inject(Actions)
      .pipe(ofType(CompraEmProcessoActions.finalizarCompraSuccess), take(1))
      .subscribe(() => queueMicrotask(() => get(PagarCompraFacade).finalizarCompra(1, pix)));
    // The subscription above has to exist before these taps, because `Actions` does not replay an
    // action that has already passed.
    await insistir(() => get(PagarCompraFacade).finalizarCompra(1, pix));
    await naPagina('/pagamento/carteira-digital');
    // Taps that were ignored must not leave the app in its loading state.
    expect(await agora(compraFacade.loading$)).toBe(false);

    // Late answers about the payment with the digital wallet must not change the next cart.
    await insistir(() => get(PagarCompraFacade).verificarPagamentoDigital(1, id, PRIMEIRO_PAGAMENTO));
    await naPagina(`/compra-finalizada/${id}`);
    await comecarCarrinho(PAO);
    // Repeats the checks for a purchase that is already finished, while a new cart is open. The
    // pause that follows gives the answers time to arrive before the cart is compared.
    await insistir(() => get(PagarCompraFacade).verificarPagamentoDigital(1, id, PRIMEIRO_PAGAMENTO));
    await pausa(200);
    expect(await linhasNoApp()).toEqual({ [PAO]: 1 });
    expect(linhas()).toEqual({ [PAO]: 1 });
    // The first payment's id shows that there was no second payment, which would have replaced the first.
    const pagamento = { id: PRIMEIRO_PAGAMENTO, valor: pix.compra_pagamentos[0]?.valor };
    expect(compras()).toMatchObject([{ id, compra_status_id: 9, compra_pagamentos: [pagamento] }]);
    expect(loja.recusas).toEqual([]);
  });

  it('leaves the next customer alone when the answer to a payment comes after the logout', async () => {
    const { loja, compras, feitos } = await abrirCompras();
    await entrar(loja);
    await comecarCarrinho(PAO);
    await gravado();
    await agendarEntrega();
    get(CompraEmProcessoFacade).criarCompra();
    await compraAberta();
    await escolherPix();
    const pix = await finalizacao({ forma_pagamento_id: PIX, carteira_digital: true });

    loja.ligar({ demorar: { '/compras/processo': 300 } });
    get(PagarCompraFacade).finalizarCompra(1, pix);
    // Logs out only after the payment has reached the store. Otherwise there might be no late
    // answer to test.
    await espero(() => expect(feitos('/compras/processo')).toHaveLength(1));
    get(ClienteFacade).logout();
    await naPagina('/');
    await mais(CESTA);
    await noCarrinho(CESTA, 1);
    // The payment itself goes through in the store, although the customer who made it has left.
    await espero(() => expect(compras()).toMatchObject([{ compra_pagamentos: [{ id: PRIMEIRO_PAGAMENTO }] }]));
    // Leaves time for the late answer to reach the app. It must neither empty the new cart nor
    // open another page.
    await pausa(200);
    expect(await linhasNoApp()).toEqual({ [CESTA]: 1 });
    await naPagina('/');
    expect(loja.recusas).toEqual([]);
  });

  it("asks a mandatory question that arrives after the customer's press", async () => {
    const { loja, compras } = await abrirCompras();
    await entrar(loja);
    await comecarCarrinho(PAO);
    await gravado();
    // The delay makes the press on the purchase button come before the questions.
    loja.ligar({ demorar: { '/clientes/perguntas': 200 } });
    await agendarEntrega({ responder: false });
    get(CompraEmProcessoFacade).criarCompra();
    await ate(get(PerguntasFacade).perguntas$, ({ length }) => length > 0);
    // The attempt has to end by itself, with no purchase made, since the question has no answer
    // yet.
    await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
    expect(compras()).toEqual([]);
    expect(loja.recusas).toEqual([]);
  });

  // The status decides the outcome. After a 500 the questions may still exist, so no purchase may
  // be made, while a 403 counts as having no questions to ask. `feitas` is the expected number of
  // purchases.
  it.each([
    { caso: 'waits for the questions of the store, and reports that they can not be read', status: 500, feitas: 0 },
    { caso: 'makes the purchase if the store refuses to give questions', status: 403, feitas: 1 },
  ])('$caso', async ({ status, feitas }) => {
    const { loja, compras } = await abrirCompras();
    await entrar(loja);
    await comecarCarrinho(PAO);
    await gravado();
    loja.ligar({ falhar: { '/clientes/perguntas': status } });
    await agendarEntrega({ responder: false });
    // The failed read has to be over before the purchase is tried. `loaded$` becomes true after a
    // failure too.
    await ate(get(PerguntasFacade).loaded$, Boolean);
    // Removes a message that the failed read may have left, so that the one awaited below comes
    // from the attempt to buy.
    document.querySelector('qor-message')?.remove();
    get(CompraEmProcessoFacade).criarCompra();
    if (feitas) await compraAberta();
    else await espero(() => expect(document.querySelector('qor-message')).not.toBeNull());
    expect(compras()).toHaveLength(feitas);
    if (feitas) return;

    // Once the questions can be read, the next attempt fetches them. It still makes no purchase,
    // because they have not been answered.
    loja.ligar({ falhar: {} });
    get(CompraEmProcessoFacade).criarCompra();
    await ate(get(PerguntasFacade).perguntas$, ({ length }) => length > 0);
    await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
    expect(compras()).toEqual([]);
  });

  // In the first case the fee keeps failing, so the app has to use the one it already knows. In
  // the second the list holds a single failure, and the next read succeeds.
  it.each([
    { caso: 'was known before', antes: true, falhar: 500 },
    { caso: 'can be read the second time', antes: false, falhar: [500] },
  ])("makes the purchase with the store's fee, which $caso", async ({ antes, falhar }) => {
    const { loja, compras } = await abrirCompras();
    const facade = get(CompraEmProcessoFacade);
    await entrar(loja);
    await comecarCarrinho(PAO);
    await gravado();
    await agendarEntrega();
    if (antes) {
      facade.getTaxaServico();
      await ate(facade.taxaServico$, (taxa) => Boolean(taxa?.valor_taxa));
    }
    loja.ligar({ falhar: { '/taxa_servico': falhar } });
    facade.getTaxaServico();
    // Waits until the failed read is over, so that the purchase starts without a request for the
    // fee under way.
    await ate(facade.buscandoTaxa$, (buscando) => !buscando);
    facade.criarCompra();
    await compraAberta();
    expect(compras()).toMatchObject([{ taxa_de_servico: 2.5 }]);
  });

  it('sends the customer back to the slots when the chosen one is taken', async () => {
    const { loja } = await abrirCompras();
    await entrar(loja);
    await comecarCarrinho(PAO);
    await agendarEntrega();
    // The slot expires only after it was chosen, as if someone else had taken it in the meantime.
    loja.ligar({ horario_expirado: true });
    get(ValidaEntregaService).validaEntrega();
    await responder('Ok');
    await naPagina('/entrega-retirada/alterar-horario');
  });

  it('keeps a line that reaches the store while the lines are being read', async () => {
    const { loja } = await abrirCompras();
    await entrar(loja);
    await comecarCarrinho(PAO);
    await gravado();

    // The read takes 200 and the product is added after 150, so the answer may not contain it. The
    // second pause ends at about 300, when that answer has arrived, and the new line must still be
    // there.
    loja.ligar({ demorar: { '/itens-completo': 200 } });
    get(CarrinhoFacade).getAllCarrinho();
    await pausa(150);
    await mais(CESTA);
    await noCarrinho(CESTA, 1);
    await pausa(150);
    expect(await linhasNoApp()).toEqual({ [PAO]: 1, [CESTA]: 1 });
  });

  it('asks for the delivery anew when the cart changes just before the purchase is made', async () => {
    const { loja, compras } = await abrirCompras();
    await entrar(loja);
    await comecarCarrinho(PAO);
    await gravado();
    await agendarEntrega();
    loja.ligar({ demorar: { '/atualizar_item': 100 } });
    // Does not wait for the change to be saved: the purchase is requested while the new quantity
    // is still on its way.
    await mais(PAO);
    get(CompraEmProcessoFacade).criarCompra();
    await responder('Escolher e agendar entrega');
    await naPagina('/entrega-retirada/alterar-entrega-retirada');
    expect(compras()).toEqual([]);

    // After the delivery is chosen anew, the purchase contains both units, which shows that the
    // late change was not lost.
    await agendarEntrega();
    get(CompraEmProcessoFacade).criarCompra();
    await naPagina('/pagamento');
    expect(compras()).toMatchObject([{ total_itens: 2 }]);
    expect(loja.recusas).toEqual([]);
  });

  it('sends the answers that belong to a purchase, though it was paid before the store accepted any', async () => {
    const { loja, feitos } = await abrirCompras();
    // This is the demo store's own list, so reading it later shows the answers that have arrived
    // since.
    const { respostas } = loja.mundo.compras;
    loja.ligar({ falhar: { '/respostas/adicionar': 500 } });
    await entrar(loja);
    await comecarCarrinho(PAO);
    await agendarEntrega();
    get(CompraEmProcessoFacade).criarCompra();
    const { id: compra_id } = await compraAberta();
    // Waits for the first attempt to send the answers, which fails. They have to outlive both this
    // failure and the payment.
    await espero(() => expect(feitos('/respostas/adicionar')).toHaveLength(1));
    await naPagina('/pagamento');
    get(PagarCompraFacade).finalizarCompra(1, await finalizacao({ forma_pagamento_id: VISA }));
    await naPagina(`/compra-finalizada/${compra_id}`);

    loja.ligar({ falhar: {} });
    const portao = { cliente_pergunta_id: 31, resposta: 'Sim', compra_id };
    // Tells the app that the customer is back until the answers have been sent. Comparing the
    // whole list also shows that repeated signals don't send an answer twice.
    await espero(() => {
      avisarDeVolta();
      expect(respostas).toEqual([portao]);
    });
    const perguntas = get(PerguntasFacade);
    // Nothing is kept for later once the store has accepted the answers.
    expect(await agora(perguntas.temRespostas$)).toBe(false);
    // Saving answers must not navigate if the customer has already left the page of the questions.
    const volta = vi.spyOn(get(GoBackService), 'goBack');
    perguntas.responderPerguntasResumo({ 41: 'Amigos' }, compra_id);
    await espero(() => expect(respostas).toEqual([portao, { cliente_pergunta_id: 41, resposta: 'Amigos', compra_id }]));
    await vejo('Respostas salvas');
    expect(volta).not.toHaveBeenCalled();
  });

  it('sends the answers that belong to a purchase, though the app was reloaded before and during its creation', async () => {
    const { loja, compras } = await abrirCompras();
    // Starts the app again with the same store, so just what the app has kept on the device can
    // carry over.
    const recarregar = () => iniciar(loja, [importProvidersFrom(PagarCompraModule, OpcaoFaturamentoModule)]);
    await entrar(loja);
    await comecarCarrinho(PAO);
    await agendarEntrega();
    await recarregar();
    await agendarEntrega({ responder: false });
    // The answers given before the reload have to be back, as they are not given again here.
    await ate(get(PerguntasFacade).temRespostas$, Boolean);
    // The long delay leaves a gap in which the store has made the purchase but the app does not
    // know its id yet. The second reload falls into that gap.
    loja.ligar({ demorar: { 'POST /compras/add': 4000 } });
    get(CompraEmProcessoFacade).criarCompra();
    await espero(() => expect(compras()).toHaveLength(1));
    await recarregar();
    // After the reload the app has to find the new purchase by itself and send the kept answer
    // with its id.
    await espero(() =>
      expect(loja.mundo.compras.respostas).toEqual([
        { cliente_pergunta_id: 31, resposta: 'Sim', compra_id: compras()[0]?.id },
      ]),
    );
  });

  it('takes billing and questions from the selected store, and keeps the answers to questions that it asks too', async () => {
    const { loja } = await abrirCompras();
    const pergunta = (id: number) => ({ id, pergunta: 'Portão?', insercao: 'pagamento', obrigatoria: true });
    // Question 2 is asked by both stores, question 1 only by the first and question 3 only by
    // NORTE.
    loja.ligar({
      responder: {
        '/perguntas/cd/1': { data: [pergunta(1), pergunta(2)] },
        [`/perguntas/cd/${NORTE}`]: { data: [pergunta(2), pergunta(3)] },
      },
    });
    const perguntas = get(PerguntasFacade);
    perguntas.getPerguntas();
    await ate(perguntas.perguntas$, ({ length }) => length > 0);
    perguntas.responderPerguntas({ 1: 'Azul', 2: 'Verde' });
    const faturamento = get(OpcaoFaturamentoFacade);
    faturamento.getOpcaoFaturamento();
    await ate(faturamento.opcaoFaturamentoSelecionada$, (opcao) => opcao === 'CF');
    // Changes the billing option before the store is switched, so the new value can only come from
    // a second read.
    loja.ligar({ faturamento: 'NF' });
    get(CdFacade).getCentroDistribuicaoById(NORTE);
    // Only NORTE asks question 3, so its presence shows that the new list has arrived. Nobody
    // calls `getPerguntas` again: changing the store is enough.
    const todas = await ate(perguntas.perguntas$, (umas) => umas.some(({ id }) => id === 3));
    // Question 1 disappears with its answer, question 2 keeps its answer, and question 3 starts
    // without one.
    expect(todas.map(({ id, cliente_pergunta_resposta }) => [id, cliente_pergunta_resposta?.resposta])).toEqual([
      [2, 'Verde'],
      [3, undefined],
    ]);
    await ate(faturamento.opcaoFaturamentoSelecionada$, (opcao) => opcao === 'NF');
  });

  it('goes on without a product when the customer declines a replacement, or closes the question', async () => {
    const { loja } = await abrirCompras();
    const servico = get(SubstituirProdutoService);
    const mercadoria = loja.mundo.catalogo.produto(PAO, 1);
    if (!mercadoria) return expect.fail('no such product');
    // Both ways out of the question must end alike: the replacement counts as finished, so the
    // customer can go on.
    for (const botao of ['Não, obrigado!', 'Fechar']) {
      servico.openSubstituirProdutos([{ mercadoria, quantidade: 1 }]);
      expect(await agora(servico.finalizouSubstituirProduto$)).toBe(false);
      await responder(botao);
      expect(await agora(servico.finalizouSubstituirProduto$)).toBe(true);
      // Waits until the dialog is gone. Otherwise the next round could press a button in the old
      // one.
      await get(DialogService).untilClosed();
    }
  });
});
