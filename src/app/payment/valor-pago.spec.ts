/*
 * Opens the real pages of the app against a simulated store and checks that the total on the
 * payment page, the amount in the request that pays, and the amount the store charges are the
 * same. `aPagar` creates the purchase, logs Ana in and opens the page; each test then changes
 * something, waits with `prontaParaPagar` and presses "Finalizar Compra". `valores` and `mostrado`
 * read amounts from the rendered text, while `enviadas` and `caixa` show what reached the store.
 * State lives in the app's facades and in the store's objects, so a test that alters the store
 * directly must also make the app read it again.
 */
import { Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type FinalizacaoCompra, type Portador } from '@app/core/models/finalizacao-compra';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ParametrosActions } from '@app/state/catalogue-customer/parametros/parametros.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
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
  digitar,
  entrar,
  get,
  naPagina,
  pagar,
  prontaParaPagar,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * Ids of delivery types, which have to exist in the simulated store. The tests expect a fee of 7.9
 * for the first, 19.9 for the second and none for the third.
 */
const [AGENDADA, EXPRESSA, RETIRADA] = [11, 12, 14];
/**
 * Ids of payment methods, passed to `selectFormaPagamento` and expected as `forma_pagamento_id` in
 * the request. The id of VISA is also the card's `cc_brand`, there as a string.
 */
const [DINHEIRO, VISA, PIX, DEBITO_NA_ENTREGA] = [1, 21, 26, 31];

/**
 * A card that the store accepts. Its three installments must agree with `parcelas: 3` in the table
 * further down, and the refusal tests copy it with another `cc_cvv`.
 */
const CARTAO: Portador = {
  cc_brand: String(VISA),
  cc_cvv: '123',
  cc_expire_date: '12/2030',
  cc_expire_month: '12',
  cc_expire_year: '30',
  cc_holder: 'ANA SOUZA',
  cc_number: '4111 1111 1111 1111',
  cpf_portador: '529.982.247-25',
  criar_token: false,
  installments: 3,
};

/**
 * Opens the payment page for a purchase of the customer Ana, with a scheduled delivery and a service fee. `aMais`: by
 * how much the purchase's delivery fee is above the current fee.
 */
const aPagar = async (forma = DEBITO_NA_ENTREGA, aMais = 0) => {
  const { loja, enviados } = await abrirLoja();
  const { compras } = loja.mundo;
  // Has to come before the purchase is created and the pages open, so that neither questions nor a
  // minimum amount get in the way of a test.
  loja.ligar({ sem_perguntas: true, valor_minimo: 0 });
  const compra = compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
    carrinho_id: compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 3 }])
      .carrinho_id,
    endereco_id: 503,
    tipo_entrega_id: AGENDADA,
    data_entrega: agenda(AGENDADA)[1]?.key ?? null,
    taxa_de_servico: 2.5,
  });
  // The fee and the final amount rise together, because the fee is part of the amount. With
  // `aMais` 3, the purchase has a fee of 7.9 + 3 = 10.9 while the current fee is still 7.9.
  compra.frete += aMais;
  compra.valor_final += aMais;
  await entrar(loja, ANA);
  // Wait for this very purchase before opening the payment page, whose route has a guard that
  // depends on a purchase in process.
  await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.id === compra.id);
  const pagina = await abrirPagina('/pagamento');
  await escolherForma(forma);
  await ate(get(TipoEntregaFacade).tipoEntregaSelecionado$, Boolean);
  return {
    ...{ loja, compra, pagina },
    caixa: compras.caixa,
    // A function and not a value, so that each call reads the requests sent up to that moment. A
    // test can then expect none before a press and one after it.
    enviadas: () => enviados('/loja/compras/processo/') as FinalizacaoCompra[],
  };
};

/**
 * Asks for the payment methods and selects one only after the list has arrived. Tests also call
 * this again later to switch methods on the open page.
 */
const escolherForma = async (forma: number) => {
  const formas = get(FormaPagamentosFacade);
  formas.getFormaPagamentos();
  await ate(formas.formaPagamentos$, ({ length }) => length > 0);
  formas.selectFormaPagamento(forma);
};

/**
 * Selects a delivery type and, if `horario` is given, the slot at that index, counted from 0.
 * Without `horario`, the type stays selected with no slot chosen, which one test needs. An index
 * past the end of the list also chooses no slot, and no error tells so.
 */
const escolherTipo = async (id: number, horario?: number) => {
  const tipos = get(TipoEntregaFacade);
  tipos.getTiposEntregasEndereco();
  await ate(tipos.tiposEntregas$, ({ length }) => length > 1);
  tipos.selectTipoEntrega(id);
  // The slots may arrive later than the type itself, so wait for a list that isn't empty before
  // reading an index from it.
  const tipo = await ate(tipos.tipoEntregaSelecionado$, (um) => Boolean(um?.horarios_formatados?.length));
  const escolhido = horario === undefined ? undefined : tipo?.horarios_formatados?.[horario];
  if (escolhido) tipos.selectHorarioTipoEntrega(escolhido);
};

/**
 * Selects the first `quantos` coupons of the customer. A test that needs a certain value must
 * change `caixa.cupons[0]` before this call, because the coupons are requested here.
 */
const usarCupons = async (quantos: number) => {
  get(CupomFacade).getCuponsDisponiveis();
  const cupons = await ate(get(CupomFacade).meusCupons$, (todos) => (todos?.length ?? 0) >= quantos);
  get(CupomFacade).setCuponsSelecionados((cupons ?? []).slice(0, quantos));
};

/**
 * Reads the amounts in reais from a text, in their order. "R$ 1.234,56" loses its point first and
 * then gets one for the comma, which gives 1234.56; the other way round, the decimal point would
 * be removed too. A minus sign in front of "R$" isn't part of the match, so amounts come out
 * positive.
 */
const valores = (texto: string) =>
  [...texto.matchAll(/R\$\s*([\d.]+,\d\d)/g)].map(([, valor = '']) =>
    Number(valor.replaceAll('.', '').replace(',', '.')),
  );

/** Returns the amount in the line `nome` of the card that shows what the purchase costs. */
const mostrado = (pagina: HTMLElement, nome: string) => {
  // Both the rows of the list and the total line are candidates, and the first that starts with
  // `nome` wins. If it holds several amounts, the last one counts. The result is undefined if
  // there is no such line or no amount in it.
  const linhas = [...pagina.querySelectorAll('qor-card-detalhes-cobranca :is(dl > div, .total)')];
  return valores(linhas.find((linha) => linha.textContent.trim().startsWith(nome))?.textContent ?? '').at(-1);
};

/** Returns the delivery fee in a request that pays. */
const freteEnviado = (pedido?: FinalizacaoCompra) => (pedido?.entrega?.frete ?? 0) - (pedido?.entrega?.desconto ?? 0);

/**
 * Follows whatever `aPagar` returns, so the callbacks in the tables can use a new property without
 * a second declaration.
 */
type Cenario = Awaited<ReturnType<typeof aPagar>>;

describe('the payment page shows the amount that is sent, and that the store charges', () => {
  // `frete` is the fee expected on the page, in the request and in the store's purchase. `antes`
  // runs on the open page, before the total is read.
  it.each<{ caso: string; forma?: number; aMais?: number; frete: number; antes?: (aberta: Cenario) => unknown }>([
    { caso: 'as the purchase was made', frete: 7.9 },
    { caso: 'another type of delivery', frete: 19.9, antes: () => escolherTipo(EXPRESSA, 1) },
    { caso: 'a type of delivery that has become cheaper since', aMais: 3, frete: 10.9 },
    {
      caso: 'another type of delivery, left again before a slot was chosen',
      frete: 7.9,
      // Chooses the other type on the delivery page without a slot, then goes back to the payment.
      // The last line waits until the purchase's own type is selected again; reading the fee
      // earlier could still find that of the abandoned type.
      antes: async () => {
        await abrirPagina('/entrega-retirada/alterar-entrega-retirada');
        await escolherTipo(EXPRESSA);
        await abrirPagina('/pagamento');
        await ate(get(TipoEntregaFacade).tipoEntregaSelecionado$, (tipo) => tipo?.id === AGENDADA);
      },
    },
    {
      caso: 'a coupon after cash without change',
      forma: DINHEIRO,
      frete: 7.9,
      // The customer first says that no change is needed, and only then does the coupon lower the
      // total. The declared cash must follow the new total instead of keeping the amount from the
      // time of the answer. The question is looked up in `document.body`, as it isn't inside the
      // page's element.
      antes: async ({ pagina }) => {
        await pagar(pagina);
        await apertar(document.body, 'Não quero troco');
        await usarCupons(1);
      },
    },
    {
      caso: 'a coupon after cashback',
      frete: 7.9,
      // Here the order is reversed on purpose: cashback is set against the full amount, and the
      // coupon changes what is left afterwards.
      antes: async () => {
        get(CompraEmProcessoFacade).setCashback(25);
        await usarCupons(1);
      },
    },
  ])('$caso', async ({ forma, aMais, frete, antes }) => {
    const aberta = await aPagar(forma, aMais);
    await antes?.(aberta);
    const { pagina, caixa, compra, enviadas } = aberta;
    await prontaParaPagar();
    expect(mostrado(pagina, 'Taxa de Frete')).toBe(frete);
    const total = mostrado(pagina, 'Total') ?? 0;
    // Catches a total line that wasn't found, which the fallback above turns into 0.
    expect(total).toBeGreaterThan(0);
    const doPagamento = valores(pagina.querySelector('qor-card-pagamento')?.textContent ?? '');
    // The payment card may repeat the amount, and the sets ignore how often. A single differing
    // amount in the card makes this fail.
    expect(new Set(doPagamento)).toEqual(new Set([total]));
    await apertar(pagina, 'Finalizar Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);

    // Cash without change means that the customer hands over exactly the total. The other methods
    // declare 0.
    const valor_declarado = forma === DINHEIRO ? total : 0;
    // `toMatchObject` also compares the length of an array, so a second request would fail here,
    // as would a second charge two lines below.
    expect(enviadas()).toMatchObject([{ compra_pagamentos: [{ valor: total, valor_declarado }] }]);
    // The fee is the result of a subtraction, which can leave a tiny binary remainder, so compare
    // to the cent and not exactly.
    expect(freteEnviado(enviadas()[0])).toBeCloseTo(frete, 2);
    expect(caixa.cobrancas).toMatchObject([{ compra_id: compra.id, valor: total, estado: 'paga' }]);
    expect(compra.frete).toBe(frete);
  });

  /**
   * Adds a coupon that lowers the total to `valor`. The payment method may then lower the total further. Works only if
   * a promotion code has made the delivery free.
   */
  const deixar = async ({ compra, caixa }: Cenario, valor: number) => {
    // This amount comes off the purchase as well, so the coupon must leave room for it. For a
    // final amount of 100 with a fee of 7.9 and a `valor` of 12, the coupon becomes 100 - 7.9 -
    // 2.5 - 12 = 77.6.
    const doClube = 2.5;
    Object.assign(caixa.cupons[0] ?? {}, { valor: compra.valor_final - compra.frete - doClube - valor });
    await usarCupons(1);
  };

  // These cases run with the promotion code already applied. `antes` prepares the page, `aoPagar`
  // continues after the first press with the total seen before it, and `enviada` replaces the
  // usual expectation for the request.
  it.each<{
    caso: string;
    forma: number;
    parcelas?: number;
    /** By how much the promotion code lowers the delivery fee. */
    descontoFrete?: number;
    antes?: (aberta: Cenario) => unknown;
    aoPagar?: (aberta: Cenario, total: number) => unknown;
    enviada?: object;
  }>([
    {
      caso: 'a card in installments, with interest',
      forma: VISA,
      parcelas: 3,
      antes: () => get(CompraEmProcessoFacade).setPortador(CARTAO),
    },
    { caso: 'another type of delivery', forma: DEBITO_NA_ENTREGA, antes: () => escolherTipo(EXPRESSA, 1) },
    {
      caso: 'a pick-up instead, which is free anyway',
      forma: DEBITO_NA_ENTREGA,
      descontoFrete: 0,
      // A pick-up has no fee that the code could lower, so `descontoFrete` is 0 and the request
      // contains the same amount as the screen.
      antes: () => escolherTipo(RETIRADA, 0),
    },
    {
      caso: 'cash with change',
      forma: DINHEIRO,
      // The first press only brings up the question about change. A total of 57.35 is paid with
      // 58, the page must then show "R$ 58,00", and the second press pays.
      aoPagar: async ({ pagina }, total) => {
        const nota = Math.ceil(total);
        await digitar(document.body, 'TROCO PARA', String(nota));
        await apertar(document.body, 'Confirmar');
        await vejo(new RegExp(`Troco para\\s*R\\$\\s*${nota},00`), pagina);
        await apertar(pagina, 'Finalizar Compra');
      },
    },
    {
      caso: 'a wallet, after the store has changed the purchase',
      forma: PIX,
      // Changes the purchase in the store alone, amount and final value by the same 3, and then
      // makes the app fetch it again. The total may be read only after the line for the change has
      // appeared.
      antes: async ({ compra, pagina }) => {
        Object.assign(compra, { valor_alteracoes: -3, valor_final: compra.valor_final - 3 });
        get(CompraEmProcessoFacade).getCompraEmProcesso();
        await espero(() => expect(mostrado(pagina, 'Alterações')).toBe(3));
      },
      // The wallet has its own page, which must ask for the same total. The store is told never to
      // pay before the test starts to pay; allowing it here, after the checks, keeps the page from
      // moving on too early.
      aoPagar: async ({ loja, compra }, total) => {
        await naPagina('/pagamento/carteira-digital');
        const carteira = await abrirPagina('/pagamento/carteira-digital');
        await espero(() => expect(mostrado(carteira, 'Total')).toBe(total));
        expect(valores(carteira.textContent)[0]).toBe(total);
        compra.consultas = 3;
        loja.ligar({ nunca_paga: false });
      },
    },
    {
      caso: 'cashback for the rest',
      forma: DINHEIRO,
      // The coupon leaves 12, so just 12 of the offered 25 are spent. Nothing remains for cash,
      // which is why the request has no payment at all and no question about change is answered.
      antes: async (aberta) => {
        await deixar(aberta, 12);
        get(CompraEmProcessoFacade).setCashback(25);
      },
      enviada: { valor_cashback: 12, compra_pagamentos: [] },
    },
    {
      caso: 'a method that takes off more than is due',
      forma: DEBITO_NA_ENTREGA,
      // With 0.5 left, the method's own reduction would take the amount below zero. It has to stop
      // at 0, and unlike with full cashback the payment entry stays in the request.
      antes: (aberta) => deixar(aberta, 0.5),
      enviada: { compra_pagamentos: [{ forma_pagamento_id: DEBITO_NA_ENTREGA, valor: 0, confirmado: true }] },
    },
  ])('a freight code, and $caso', async ({ forma, parcelas = 1, descontoFrete = 7.9, antes, aoPagar, enviada }) => {
    const aberta = await aPagar(forma);
    const { pagina, compra, caixa, loja, enviadas } = aberta;
    loja.ligar({ nunca_paga: true });
    get(DescontoFacade).validarCodigo('FRETEZERO');
    await ate(get(DescontoFacade).codigoPromocional$, ({ codigo }) => codigo !== null);
    await antes?.(aberta);
    await prontaParaPagar();
    // Failing right here gives a clear message and leaves `total` as a number for the calculations
    // below.
    const total = mostrado(pagina, 'Total') ?? expect.fail('no total');
    // Leave out "Troco para R$ 0,00". The page shows that text until the customer has entered an amount of cash.
    for (const valor of valores(pagina.querySelector('qor-card-pagamento')?.textContent ?? '').filter(Boolean)) {
      // For a card, the amount shown is one installment, rounded to the cent. A total of 100 in
      // three gives 33.33, and 3 × 33.33 = 99.99 is 0.01 off, which the tolerance allows.
      expect(Math.abs(valor * parcelas - total)).toBeLessThan(0.015);
    }
    await apertar(pagina, 'Finalizar Compra');
    await aoPagar?.(aberta, total);
    await naPagina(`/compra-finalizada/${compra.id}`);

    // The store itself subtracts the promotion code's discount on the delivery fee, so the request contains the amount
    // and the fee before that discount.
    const enviado = total && Number((total + descontoFrete).toFixed(2));
    // The cases that pay with cashback alone or send an amount of 0 have their own expectation,
    // since the general formula doesn't describe them.
    expect(enviadas()).toMatchObject([enviada ?? { codigo: 'FRETEZERO', compra_pagamentos: [{ valor: enviado }] }]);
    expect(freteEnviado(enviadas()[0])).toBeCloseTo(compra.frete, 2);
    // A charge in any state but "paga" turns the sum into NaN, which never equals the total.
    // Without charges the sum is 0, as it must be if nothing was due.
    expect(sumBy(caixa.cobrancas, ({ valor, estado }) => (estado === 'paga' ? valor : NaN))).toBe(total);
    const concluida = await abrirPagina(`/compra-finalizada/${compra.id}`);
    await espero(() => expect(mostrado(concluida, 'Total')).toBe(total));
  });

  it('an expired freight code lowers nothing: the payment stops, and the page shows the full fee first', async () => {
    const { pagina, compra, caixa, loja, enviadas } = await aPagar();
    get(DescontoFacade).validarCodigo('FRETEZERO');
    await ate(get(DescontoFacade).codigoPromocional$, ({ descontoFrete }) => descontoFrete > 0);
    await prontaParaPagar();
    // From now on the store answers the code with success but without a discount, while the page
    // still shows the fee lowered by the earlier answer.
    loja.ligar({ responder: { '?/&codigo=FRETEZERO': { success: true, descontos: { descontos: [] } } } });
    await apertar(pagina, 'Finalizar Compra');
    await espero(() => expect(mostrado(pagina, 'Taxa de Frete')).toBe(compra.frete));
    // The first press must send nothing, because the customer agreed to a lower total. Only the
    // second press, made with the full fee on the screen, may pay.
    expect(enviadas()).toEqual([]);
    await prontaParaPagar();
    const total = mostrado(pagina, 'Total');
    await apertar(pagina, 'Finalizar Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(enviadas()).toMatchObject([{ codigo: null }]);
    expect(caixa.cobrancas).toMatchObject([{ valor: total, estado: 'paga' }]);
  });

  it('a discount that could be read only after the press doesn’t change the total on the screen', async () => {
    const { pagina, compra, caixa, loja } = await aPagar();
    // The failure keeps the loyalty discount from being read before the press. The delay of the
    // payment's answer leaves time for a later reading while the customer is still on the page.
    loja.ligar({ falhar: { '/verificarOfertas': 500 }, demorar: { '/compras/processo': 1500 } });
    get(FidelidadeFacade).resetDescontosFidelidadeCompra();
    get(FidelidadeFacade).getDescontosFidelidadeCompra(compra.id);
    await pagar(pagina);
    await espero(() => expect(caixa.cobrancas).toHaveLength(1));
    // The charge exists by now, so the discount becomes readable at the very moment when it may no
    // longer change the total.
    loja.ligar({ falhar: {} });
    avisarDeVolta();
    const vistos = new Set<number | undefined>();
    // `espero` repeats this callback until it passes, and each attempt records the total before
    // checking the address. The set thus collects the different totals seen while leaving the
    // page.
    await espero(() => {
      vistos.add(mostrado(pagina, 'Total'));
      expect(get(Router).url).toBe(`/compra-finalizada/${compra.id}`);
    });
    vistos.delete(undefined); // the payment page shows no total while the customer is leaving
    expect([...vistos]).toEqual([caixa.cobrancas[0]?.valor]);
  });

  it('if coupons pay for everything, no cashback is spent, and earlier refused cards don’t stop the payment', async () => {
    const { pagina, compra, caixa, enviadas } = await aPagar(PIX);
    get(Store).dispatch(ParametrosActions.setTentativasRealizadas({ tentativas: 9 }));
    get(CompraEmProcessoFacade).setCashback(25);
    await espero(() => expect(mostrado(pagina, 'Saldo Cashback')).toBe(25));
    // Worth more than the whole purchase, so the total stops at 0 and the cashback set before has
    // nothing left to pay.
    Object.assign(caixa.cupons[0] ?? {}, { id: 81, valor: 500 });
    await usarCupons(1);
    await espero(() => expect(mostrado(pagina, 'Total')).toBe(0));
    expect(pagina.querySelector('qor-card-cashback')?.textContent).not.toContain('Utilizando');
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(enviadas()).toMatchObject([{ valor_cashback: 0, compra_pagamentos: [] }]);
    // The balance is still the full 30, and the store has charged nothing.
    expect([caixa.saldoCashback(ANA), caixa.cobrancas]).toEqual([30, []]);
  });

  it('coupons and cashback that were spent elsewhere are taken off no more after the refusal', async () => {
    const { pagina, compra, caixa, enviadas } = await aPagar();
    get(CompraEmProcessoFacade).setCashback(25);
    await espero(() => expect(mostrado(pagina, 'Saldo Cashback')).toBe(25));
    await usarCupons(1);
    await prontaParaPagar();
    const [cupom] = caixa.cupons;
    if (cupom) cupom.utilizado = true;
    // Spends 20 of Ana's 30 behind the app's back, so 10 remain of the 25 that the page still
    // plans to use. The coupon above is used up in the same way.
    caixa['cashbackGasto'].set(ANA, 20);
    await apertar(pagina, 'Finalizar Compra');
    await espero(() => expect(mostrado(pagina, 'Saldo Cashback')).toBe(10));
    await espero(() => expect(mostrado(pagina, 'Descontos')).toBe(2));
    await prontaParaPagar();
    const total = mostrado(pagina, 'Total');
    await apertar(pagina, 'Finalizar Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    // One request that the store refused and one with the corrected amounts; only the latter led
    // to a charge.
    expect(enviadas()).toHaveLength(2);
    expect(caixa.cobrancas).toMatchObject([{ valor: total, estado: 'paga' }]);
  });

  it('the chosen slot stays after a PIX that was cancelled', async () => {
    const { pagina, compra, enviadas, loja } = await aPagar(PIX);
    loja.ligar({ nunca_paga: true });
    // The purchase was created with the slot at index 1. Choosing index 2 makes it possible to
    // tell a kept choice from a return to the original slot.
    await escolherTipo(AGENDADA, 2);
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    await apertar(await abrirPagina('/pagamento/carteira-digital'), 'Cancelar pagamento');
    await responder('Sim', 'Cancelar pagamento');
    await naPagina('/pagamento');
    await escolherForma(DEBITO_NA_ENTREGA);
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    const escolhido = agenda(AGENDADA)[2]?.key;
    // Both the cancelled payment and the later one must carry the chosen slot.
    expect(enviadas().map(({ entrega }) => entrega?.data_entrega)).toEqual([escolhido, escolhido]);
  });
});

// `limite` 0 means no limit, so the first customer tries a card again. In the second row, two
// refusals exceed the limit of 1, and only a payment on delivery is left.
it.each([
  { caso: 'with another card, if the store sets no limit', limite: 0, recusas: 1, forma: VISA },
  { caso: 'on delivery, if the store allows no more cards', limite: 1, recusas: 2, forma: DEBITO_NA_ENTREGA },
])('a customer whose card was refused can still pay $caso', async ({ limite, recusas, forma }) => {
  const { pagina, compra, enviadas } = await aPagar(VISA);
  const { encerrando$ } = get(CompraEmProcessoFacade);
  const isBloqueado = () => pagina.textContent.includes('O pagamento online foi bloqueado');
  const parametros = await agora(get(ParametrosFacade).parametros$);
  // Copies the current parameters and replaces just the limit, since the other settings must stay
  // as the store sent them.
  get(ParametrosFacade).setParametros({ ...parametros, limite_tentativas_pre_pago: limite });
  get(CompraEmProcessoFacade).setPortador({ ...CARTAO, cc_cvv: '000' });
  for (let vez = 1; vez <= recusas; vez += 1) {
    await pagar(pagina);
    // Count the request first and then wait for the end of the attempt. Looking at `encerrando$`
    // alone could pass before the attempt has even begun.
    await espero(() => expect(enviadas()).toHaveLength(vez));
    await ate(encerrando$, (encerrando) => !encerrando);
  }
  await prontaParaPagar();
  // The block is expected only in the row that switches to payment on delivery, and it must be
  // gone once that method is selected.
  expect(isBloqueado()).toBe(forma !== VISA);

  await escolherForma(forma);
  get(CompraEmProcessoFacade).setPortador(CARTAO);
  await prontaParaPagar();
  expect(isBloqueado()).toBe(false);
  await apertar(pagina, 'Finalizar Compra');
  await naPagina(`/compra-finalizada/${compra.id}`);
});
