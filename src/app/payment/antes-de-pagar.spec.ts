/*
 * Follows a purchase from the choice of delivery and payment method to the finished page, and
 * checks above all when a payment must not be sent. `aPagar` puts an open purchase straight into
 * the simulated store, signs the customer in and opens the payment page; `abrir` is the smaller
 * start for a test without such a purchase. The tests then press the pay button while something
 * else changes: the balance, the slot, the page or the store's answers. They read the app's state
 * through its facades to hit the right moment, and compare the page with the payments the store
 * received. Most timing rests on the delays set with `ligar`, so these have to outlast the steps
 * in between.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationStart, Router } from '@angular/router';
import { Subject } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { TipoEntregaApiService } from '@app/core/api/clients/tipo-entrega-api.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { IsApp } from '@app/core/environment/tokens';
import { type FinalizacaoCompra } from '@app/core/models/finalizacao-compra';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { OpcaoFaturamentoFacade } from '@app/state/cart-checkout/faturamento/opcao-faturamento.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';
import { agenda, todasAsTentativas } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  AUTONOMA,
  CENTRO,
  CESTA,
  digitar,
  entrar,
  get,
  naPagina,
  pagar,
  responder,
  vejo,
} from '@app/testing/visit';

const [AGENDADA, EXPRESSA, RETIRADA] = [11, 12, 14];
const DEBITO_NA_ENTREGA = 31;
const PRAIA = 503;
const CLIENTE = { clienteId: ANA, sessaoId: '' };
const corpo = document.body;

type Largura = 'phone' | 'wide page';
/**
 * The same action has a different label in each layout. Tests that run in both layouts find the
 * button by this text.
 */
const botao = (largura: Largura) => (largura === 'phone' ? 'Finalizar Compra' : 'Concluir Compra');

/**
 * The wide layout needs both the window width and `IsApp` set to false, and both are in place
 * before the store opens. The width is a global, so it is restored when the test ends.
 */
const abrir = async (largura: Largura, interruptores: object) => {
  const larga = largura === 'wide page';
  if (larga) {
    vi.stubGlobal('innerWidth', 1280);
    onTestFinished(() => void vi.unstubAllGlobals());
  }
  const aberta = await abrirLoja(larga ? [{ provide: IsApp, useValue: false }] : []);
  // The defaults stand before the spread, so a test can override them; the one about the store's
  // questions passes `sem_perguntas: false`. Left as they are, neither questions nor a minimum
  // amount come between a test and its payment.
  aberta.loja.ligar({ sem_perguntas: true, valor_minimo: 0, ...interruptores });
  const { compras, conta } = aberta.loja.mundo;
  return {
    ...aberta,
    caixa: compras.caixa,
    enviadas: () => aberta.enviados('/loja/compras/processo/') as FinalizacaoCompra[],
    // Fills the cart directly in the simulated store, without the pages, and returns its id for
    // the purchase that is made from it.
    encher: (quantidade: number, centro = CENTRO) =>
      compras.carrinhos.criar(`cliente ${ANA}`, centro, [{ mercadoria_id: CESTA, quantidade }]).carrinho_id,
    /** Makes the store stop delivering to the customer's address, so that the customer can only pick up. */
    semEntrega: () => {
      const praia = conta.cadastro(ANA).enderecos.find(({ id }) => id === PRAIA) ?? expect.fail('no such address');
      // Changes the postal code only in the store's data. The app still holds the address it read
      // before, and learns of the change when the store is asked again.
      praia.cep = '08008000';
    },
  };
};

/**
 * Creates the purchase before the sign-in, so that the app finds it as the customer's open
 * purchase, just as after a reload. Options that are not named here pass on to `abrir` as switches
 * and are thus active during the first readings.
 */
const aPagar = async (
  largura: Largura = 'phone',
  {
    quantidade = 2,
    centro = CENTRO,
    tipo = EXPRESSA,
    isEmpresa = false,
    showCaptcha = false,
    ...interruptores
  }: {
    showCaptcha?: boolean;
    isEmpresa?: boolean;
    quantidade?: number;
    centro?: number;
    tipo?: number;
    [interruptor: string]: unknown;
  } = {},
) => {
  const aberta = await abrir(largura, interruptores);
  const { compras, conta } = aberta.loja.mundo;
  // Has to happen before the sign-in, so that the app already reads the customer as a company.
  if (isEmpresa) conta.cadastro(ANA).cliente.tipo_cliente = 'PJ';
  // The purchase gets the second slot of its type, index 1, or null if there is none. The tests on
  // taken slots rely on this: they choose index 2 as the replacement and expect index 1 in the
  // first payment.
  const compra = compras.criar(CLIENTE, centro, {
    carrinho_id: aberta.encher(quantidade, centro),
    endereco_id: PRAIA,
    tipo_entrega_id: tipo,
    data_entrega: agenda(tipo)[1]?.key ?? null,
    taxa_de_servico: null,
  });
  await entrar(aberta.loja);
  Object.assign(TestBed.inject(ENVIRONMENT), { showCaptcha });
  // Waits for this very purchase in the state. The payment page must not open while the app still
  // has no purchase.
  await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.id === compra.id);
  const pagina = await abrirPagina('/pagamento');
  return { ...aberta, compra, pagina };
};

/**
 * Chooses the payment method through the state instead of the page. It waits for the list first,
 * because there is nothing to select before, and at the end until no discounts are loading, since
 * a total that changes after the press would stop the payment.
 */
const escolherForma = async (forma = DEBITO_NA_ENTREGA) => {
  const formas = get(FormaPagamentosFacade);
  formas.getFormaPagamentos();
  await ate(formas.formaPagamentos$, ({ length }) => length > 0);
  formas.selectFormaPagamento(forma);
  await ate(get(DescontoFacade).loading$, (loading) => !loading);
};

/**
 * Reads the new amount out of the message, such as "R$ 1.234,56", and then waits until the total
 * on the page shows the same one. `\s` also matches a non-breaking space between symbol and
 * number. The caller can compare the returned text with the amount charged.
 */
const novoTotal = async (pagina: HTMLElement) => {
  const dito = await espero(
    () => /mudou para (R\$\s[\d.]+,\d\d)/.exec(corpo.textContent)?.[1] ?? expect.fail('nothing is said'),
  );
  await espero(() => expect(pagina.querySelector('qor-card-detalhes-cobranca .total')?.textContent).toContain(dito));
  return dito;
};

describe('a payment is stopped if the total has changed since the press', () => {
  /** Spends the customer's cashback on another device, then reads the new balance on this device. */
  const gastarSaldo = async ({ caixa }: Awaited<ReturnType<typeof aPagar>>) => {
    caixa['cashbackGasto'].set(ANA, 30);
    get(CashbackFacade).getSaldoCashback();
    // The new balance has to be in the state before the test goes on. Otherwise the payment would
    // continue with the old total and nothing would have changed.
    await ate(get(CashbackFacade).saldoCashback$, (saldo) => saldo === 0);
  };
  const comCashback = async (pagina: HTMLElement) => {
    // Cashback can be applied only after the balance is known. The wait at the end makes sure that
    // the 20 are part of the total before the pay button is pressed.
    await ate(get(CashbackFacade).saldoCashback$, (saldo) => saldo > 0);
    get(CompraEmProcessoFacade).setCashback(20);
    await vejo('Saldo Cashback - R$ 20,00', pagina);
  };

  it('while the modal for the security code was open', async () => {
    const aberta = await aPagar();
    const { pagina, compra, enviadas, caixa } = aberta;
    await comCashback(pagina);
    await apertar(pagina, 'Escolher uma forma de pagamento');
    const metodos = await abrirPagina('/pagamento/forma-pagamento');
    await apertar(metodos, /^visa/);
    await apertar(metodos, 'Confirmar');
    await naPagina('/pagamento');
    // Runs one attempt with the saved card. With `meio`, it is the first attempt: the number of
    // instalments is asked too, and `meio` runs while the modal for the code is open, after the
    // press and before the confirmation. The second attempt has no `meio` and goes straight from
    // the press to the code.
    const comCodigo = async (meio?: () => Promise<unknown>) => {
      await pagar(pagina);
      if (meio) {
        await vejo('2 x de');
        const parcelas = corpo.querySelector<HTMLElement>('qor-modal-numero-parcelas') ?? expect.fail();
        parcelas.querySelector('input')?.dispatchEvent(new KeyboardEvent('keydown', { key: '1', bubbles: true }));
        await apertar(parcelas, 'Confirmar');
      }
      const cvv = await espero(() => corpo.querySelector<HTMLInputElement>('qor-modal-cvv input') ?? expect.fail());
      await meio?.();
      cvv.value = '123';
      // Setting `value` from code fires no event, so the form would still take the field as empty
      // without this one.
      cvv.dispatchEvent(new Event('input', { bubbles: true }));
      await apertar(corpo, 'Confirmar pagamento');
    };
    await comCodigo(() => gastarSaldo(aberta));
    const novo = await novoTotal(pagina);
    expect(enviadas()).toEqual([]);

    await comCodigo();
    await naPagina(`/compra-finalizada/${compra.id}`);
    // Two presses may lead to only one charge, and its amount has to be the one announced to the
    // customer after the change.
    expect(caixa.cobrancas).toHaveLength(1);
    expect(dinheiro(caixa.cobrancas[0]?.valor ?? 0)).toBe(novo);
  });

  it('while the captcha was open', async () => {
    const captchas: ((token: string) => void)[] = [];
    // Stands in for the captcha library. `render` draws nothing and keeps the callback, so that
    // the test decides when the captcha counts as solved by calling it with a token.
    vi.stubGlobal('grecaptcha', {
      ready: (then: () => void) => then(),
      render: (_frame: HTMLElement, { callback }: { callback: (token: string) => void }) =>
        void captchas.push(callback),
    });
    const aberta = await aPagar('phone', { showCaptcha: true });
    const { pagina, compra, enviadas } = aberta;
    await comCashback(pagina);
    await escolherForma();
    const pagarComCaptcha = async (meio?: () => Promise<unknown>) => {
      const antes = captchas.length;
      await pagar(pagina);
      // The test announces the loading of the captcha script itself, on the newest script element,
      // and repeats this until the app has rendered the captcha. The count must be exactly one
      // more than before the press, so an old captcha isn't mistaken for the new one.
      await espero(() => {
        [...document.head.querySelectorAll('script[src*=captcha]')].at(-1)?.dispatchEvent(new Event('load'));
        expect(captchas).toHaveLength(antes + 1);
      });
      // Here the captcha is shown but not solved, which is the moment at which the first attempt
      // changes the balance.
      await meio?.();
      captchas.at(-1)?.('token');
    };
    await pagarComCaptcha(() => gastarSaldo(aberta));
    await novoTotal(pagina);
    // The first captcha has to be closed before the second press, although its payment was
    // stopped.
    await espero(() => expect(corpo.querySelector('qor-modal-captcha')).toBeNull());
    expect(enviadas()).toEqual([]);
    await pagarComCaptcha();
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(enviadas()).toMatchObject([{ captchaToken: 'token' }]);
  });

  it('while the store’s questions were open, on a wide page', async () => {
    const aberta = await aPagar('wide page', { sem_perguntas: false });
    const { pagina, compra, enviadas, loja } = aberta;
    await comCashback(pagina);
    await escolherForma();
    await pagar(pagina, 'Concluir Compra');
    const resposta = await espero(
      () => corpo.querySelector<HTMLInputElement>('qor-modal-perguntas input') ?? expect.fail('no field'),
    );
    await gastarSaldo(aberta);
    resposta.value = 'Amigos';
    resposta.dispatchEvent(new Event('input', { bubbles: true }));
    await apertar(corpo, 'Responder');
    await novoTotal(pagina);
    expect(enviadas()).toEqual([]);
    await pagar(pagina, 'Concluir Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    // The customer presses twice but answers once. The answer must be stored a single time, and
    // the second press must not ask again.
    expect(loja.mundo.compras.respostas).toMatchObject([{ compra_id: compra.id, resposta: 'Amigos' }]);
  });
});

it.each<{ largura: Largura; escolhas: string }>([
  { largura: 'phone', escolhas: 'qor-card-pagamento, qor-card-cashback, qor-card-cupons-compra' },
  { largura: 'wide page', escolhas: 'qor-opcoes-pagamento, qor-card-cashback-desktop' },
])('the customer can change nothing while the payment is being sent ($largura)', async ({ largura, escolhas }) => {
  const { pagina, loja, compra } = await aPagar(largura);
  await ate(get(CashbackFacade).saldoCashback$, (saldo) => saldo > 0);
  await escolherForma();
  // Tells for each choice whether it or an element around it is `inert`, which takes it out of
  // reach of pointer and keyboard.
  const fixas = () => [...pagina.querySelectorAll(escolhas)].map((uma) => uma.closest('[inert]') !== null);
  // Serves only as a count of the expected cards: the phone has three selectors, so `fixas` has to
  // give [true, true, true]. A card missing from the page makes the lists differ in length and
  // fails the test as well.
  const todas = escolhas.split(',');
  const finalizar = () => [...pagina.querySelectorAll('button')].find((um) => um.textContent.trim() === botao(largura));
  // A status in a list is used up by one request: [422] fails the first payment, and later ones go
  // through. The delay keeps that payment under way while the purchase is read again.
  loja.ligar({ demorar: { '/loja/compras/processo/': 1000 }, falhar: { '/loja/compras/processo/': [422] } });
  await pagar(pagina, botao(largura));
  await ate(get(CompraEmProcessoFacade).loading$, Boolean);
  await espero(() => expect(fixas()).toEqual(todas.map(() => true)));
  // Reading the purchase again during the payment, as after a network failure, must not unlock the choices.
  get(CompraEmProcessoFacade).getCompraEmProcesso(true);
  // From here on `loading$` is false although the payment is still running. The lock must
  // therefore not depend on this flag alone.
  await ate(get(CompraEmProcessoFacade).loading$, (loading) => !loading);
  expect(fixas()).toEqual(todas.map(() => true));
  await vejo('Falha encenada');
  // The failure has to give the choices back, so that the customer can try something else.
  await espero(() => expect(fixas()).toEqual(todas.map(() => false)));

  // Before a payment, reading the purchase disables only the button. The choices stay enabled.
  loja.ligar({ demorar: { '/compra-em-processo': 1000 } });
  get(CompraEmProcessoFacade).getCompraEmProcesso(true);
  await espero(() => expect(finalizar()?.disabled).toBe(true));
  expect(fixas()).toEqual(todas.map(() => false));
  await pagar(pagina, botao(largura));
  await naPagina(`/compra-finalizada/${compra.id}`);
});

it.each([{ inicio: 'during the payment' }, { inicio: 'before it', antes: true }])(
  'a check of the slot says nothing while the purchase is being paid, if it began $inicio',
  async ({ antes }) => {
    const { pagina, loja, compra } = await aPagar('phone');
    await escolherForma();
    loja.ligar({ demorar: { '/loja/compras/processo/': 1500 } });
    // Replaces the answer with the list of delivery types by a subject, so that it arrives exactly
    // when the test calls `next` and not when the store would reply.
    const nenhum = new Subject<TipoEntrega[]>();
    vi.spyOn(get(TipoEntregaApiService), 'getTipoEntrega').mockReturnValue(nenhum);
    const voltarAoApp = () => document.dispatchEvent(new Event('visibilitychange'));
    // The check starts when the app becomes visible again. It is triggered either here, before the
    // press, or below, once `encerrando$` shows that the payment is under way.
    if (antes) voltarAoApp();
    await pagar(pagina);
    await ate(get(CompraEmProcessoFacade).encerrando$, Boolean);
    if (!antes) voltarAoApp();
    // An empty list means that no slot is left, which would normally lead to the message about the
    // time limit. During a payment it must stay silent, because the slot is already being used.
    nenhum.next([]);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(document.body.textContent).not.toContain('Você excedeu o tempo');
  },
);

it('a customer who looks at the slots during the payment is led only to "Compra Finalizada"', async () => {
  const { pagina, loja, compra } = await aPagar('phone');
  await escolherForma();
  // The long delay leaves time to open the page with the slots and to read the purchase again
  // before the answer to the payment arrives.
  loja.ligar({ demorar: { '/loja/compras/processo/': 4000 } });
  await pagar(pagina);
  const { encerrando$, compraEmProcesso$ } = get(CompraEmProcessoFacade);
  await ate(encerrando$, Boolean);
  await abrirPagina('/entrega-retirada/alterar-horario');
  // At this point the store has closed the purchase, but the app doesn't know it yet. The reading
  // below therefore returns null, which could look like a purchase that has lost its delivery.
  await espero(() => expect(loja.mundo.compras.aberta(ANA)).toBeUndefined());
  const visitadas: string[] = [];
  // Records navigations from their start, so that one that is cancelled or replaced a moment later
  // is noticed too.
  get(Router).events.subscribe((event) => event instanceof NavigationStart && visitadas.push(event.url));
  get(CompraEmProcessoFacade).getCompraEmProcesso(true);
  await ate(compraEmProcesso$, (uma) => uma === null);
  await naPagina(`/compra-finalizada/${compra.id}`);
  expect(visitadas).not.toContain('/entrega-retirada/alterar-entrega-retirada');
});

it('a customer who leaves the page while the payment still waits for data isn’t charged', async () => {
  // The billing option fails from the beginning, so it is missing at the press. The payment then
  // has to wait for it, and the delay set below gives the customer time to leave.
  const { pagina, loja, enviadas } = await aPagar('wide page', { falhar: { forma_faturamento: 500 } });
  await escolherForma();
  loja.ligar({ falhar: {}, demorar: { forma_faturamento: 1000 } });
  await pagar(pagina, botao('wide page'));
  await abrirPagina('/fale-conosco');
  // Don't use `ate` here: it would return before the app could go on with the payment.
  await espero(async () => expect(await agora(get(OpcaoFaturamentoFacade).opcaoFaturamentoSelecionada$)).toBeTruthy());
  // Waits until the app has given up the payment. Checking for no request any earlier could pass
  // simply because the request had not gone out yet.
  await ate(get(CompraEmProcessoFacade).encerrando$, (encerrando) => !encerrando);
  expect(enviadas()).toEqual([]);
});

it('products that the customer takes along from an autonomous store are paid without a slot', async () => {
  const { pagina, compra, enviadas } = await aPagar('phone', { centro: AUTONOMA });
  await escolherForma();
  await pagar(pagina);
  await naPagina(`/compra-finalizada/${compra.id}`);
  // `aPagar` names a slot when it creates the purchase here too, yet the payment has to go out
  // with `data_entrega: null`.
  expect(enviadas()).toMatchObject([{ loja_autonoma: true, entrega: { data_entrega: null } }]);
});

it('a company gets the invoice that it has chosen instead of a receipt', async () => {
  const { pagina, compra, enviadas } = await aPagar('phone', { isEmpresa: true, faturamento: 'AM' });
  await escolherForma();
  // The click is in the same attempt as the check of both labels, so it happens only when the list
  // is complete and in this order. Index 1 is then the invoice, which the payment reports as 'NF'.
  await espero(() => {
    const opcoes = [...pagina.querySelectorAll<HTMLElement>('qor-card-opcao-faturamento qor-radio-button')];
    expect(opcoes.map(({ textContent }) => textContent.trim())).toEqual(['Cupom Fiscal', 'Nota Fiscal']);
    opcoes[1]?.click();
  });
  await pagar(pagina);
  await naPagina(`/compra-finalizada/${compra.id}`);
  expect(enviadas()).toMatchObject([{ tipo_fiscal: 'NF' }]);
});

describe('the chosen delivery', () => {
  it.each<{ largura: Largura; caso: string; sem: 'slot' | 'delivery' }>([
    { largura: 'phone', caso: 'the slot is taken', sem: 'slot' },
    { largura: 'wide page', caso: 'the slot is taken', sem: 'slot' },
    { largura: 'phone', caso: 'the store no longer delivers to the address', sem: 'delivery' },
    { largura: 'wide page', caso: 'the store no longer delivers to the address', sem: 'delivery' },
  ])('has to be replaced before the payment, when $caso ($largura)', async ({ largura, sem }) => {
    const { pagina, compra, loja, semEntrega, enviadas } = await aPagar(largura);
    await escolherForma();
    // Both changes happen after the payment page has loaded, so the app still believes in its old
    // choice when the button is pressed.
    if (sem === 'slot') loja.ligar({ horario_expirado: true });
    else semEntrega();
    await pagar(pagina, botao(largura));
    await responder('Ok', 'Você excedeu o tempo');
    // Without delivery to the address, another slot is of no use. The customer first comes to the
    // page with the types, is offered to pick up, and goes on to the slots from there.
    if (sem === 'delivery') {
      await naPagina('/entrega-retirada/alterar-entrega-retirada');
      await responder('Fazer Retirada na Loja');
      await apertar(await abrirPagina('/entrega-retirada/alterar-entrega-retirada'), /^Retirada/);
    }
    await naPagina('/entrega-retirada/alterar-horario');
    const horarios = await abrirPagina('/entrega-retirada/alterar-horario');
    await apertar(horarios, sem === 'slot' ? /^14:00/ : /^às 18/);
    await apertar(horarios, 'Confirmar');
    await naPagina('/pagamento');
    await pagar(pagina, botao(largura));
    await naPagina(`/compra-finalizada/${compra.id}`);
    // The express slot with index 1 was taken, so 14:00 is index 2 of the same type. For the
    // pick-up it is the first slot, index 0.
    const escolhido = sem === 'slot' ? agenda(EXPRESSA)[2] : agenda(RETIRADA)[0];
    // Expects two payments in this order: the first with the old slot, which the store refuses,
    // and the second with the new one.
    expect(enviadas().map(({ entrega }) => entrega?.data_entrega)).toEqual([agenda(EXPRESSA)[1]?.key, escolhido?.key]);
  });

  it('is replaced by another type, when all slots of its type are taken', async () => {
    const { pagina, compra, loja, enviadas } = await aPagar();
    await escolherForma();
    // A copy of the chosen type without slots. As an answer it says that the type still exists but
    // has no time left, so the app has to offer other types instead of other slots.
    const semHorarios = { ...compra.tipo_entrega, horarios_formatados: [] };
    // The address contains the number of items, 2, which is the default quantity of `aPagar`. With
    // another quantity it would no longer match and the store would answer with its real slots.
    loja.ligar({
      falhar: { '/loja/compras/processo/': [422] },
      responder: { [`/total_itens/2/tipo_entrega/${EXPRESSA}`]: { data: [semHorarios] } },
    });
    await pagar(pagina);
    await responder('Ok', 'Você excedeu o tempo');
    await naPagina('/entrega-retirada/alterar-entrega-retirada');
    await apertar(await abrirPagina('/entrega-retirada/alterar-entrega-retirada'), /^Entrega agendada/);
    const horarios = await abrirPagina('/entrega-retirada/alterar-horario');
    await apertar(horarios, /^08:00/);
    await apertar(horarios, 'Confirmar');
    await naPagina('/pagamento');
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    // The refused payment with the express type also counts as sent, so only the last one is
    // compared.
    expect(enviadas().at(-1)?.entrega?.id).toBe(AGENDADA);
  });

  it('is not paid without a slot, though the store has none left', async () => {
    const { pagina, loja, enviadas } = await aPagar();
    await escolherForma();
    // Removes the slots in the store itself. The app has to read them again, and the wait for zero
    // slots makes sure it has done so before the type is selected anew.
    loja.mundo.compras.entregas.horarios = () => [];
    const tipos = get(TipoEntregaFacade);
    tipos.getTipoEntregaPagamento();
    await ate(tipos.tipoEntregaSelecionado$, (tipo) => tipo?.horarios_formatados?.length === 0);
    tipos.selectTipoEntrega(EXPRESSA); // drops the slot
    await pagar(pagina);
    await vejo('Você excedeu o tempo');
    // Unlike the cases above, no request may reach the store at all: the app has to notice the
    // missing slot by itself.
    expect(enviadas()).toEqual([]);
  });

  it('stops a payment that still waits for other data, when its slot is taken', async () => {
    const { pagina, loja, enviadas } = await aPagar('phone', { falhar: { forma_faturamento: 500 } });
    await escolherForma();
    loja.ligar({ falhar: {}, demorar: { forma_faturamento: 1000 }, horario_expirado: true });
    await pagar(pagina);
    // Starts the check of the slot while the payment is still waiting for the billing option,
    // which takes 1000 ms.
    get(ValidaEntregaService).validaEntrega();
    await vejo('Você excedeu o tempo');
    // Now the payment has what it was waiting for and could go on. Only after this moment does the
    // absence of a request mean anything.
    await ate(get(OpcaoFaturamentoFacade).opcaoFaturamentoSelecionada$, Boolean);
    // The button is enabled again only after the app has finished handling the first press.
    const finalizar = [...pagina.querySelectorAll('button')].find((um) => um.textContent.trim() === botao('phone'));
    await espero(() => expect(finalizar?.disabled).toBe(false));
    expect(enviadas()).toEqual([]);
  });

  // Starts with a cart and no purchase, because the purchase would be made only by the press on
  // the summary. Address, types, type and slot are chosen in this order, with a wait after each
  // reading, since each choice needs the result of the one before.
  it('loses a slot that is taken, and the summary leads to the other slots', async () => {
    const { loja, encher } = await abrir('phone', {});
    encher(2);
    await entrar(loja);
    const tipos = get(TipoEntregaFacade);
    get(EnderecoFacade).getEnderecosEntrega();
    await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
    get(EnderecoFacade).selectEnderecoEntrega(PRAIA);
    tipos.getTiposEntregasEndereco();
    await ate(tipos.tiposEntregas$, ({ length }) => length > 0);
    tipos.selectTipoEntrega(EXPRESSA);
    const tipo = await ate(tipos.tipoEntregaSelecionado$, (um) => Boolean(um?.horarios_formatados?.length));
    if (tipo?.horarios_formatados?.[1]) tipos.selectHorarioTipoEntrega(tipo.horarios_formatados[1]);
    const resumo = await abrirPagina('/resumo-compra');
    loja.ligar({ horario_expirado: true });
    await apertar(resumo, 'Realizar Pagamento');
    await responder('Ok', 'Você excedeu o tempo');
    await naPagina('/entrega-retirada/alterar-horario');
    // The message about the slot has to be the only explanation. The general error about the
    // purchase would contradict the way to the other slots.
    expect(corpo.textContent).not.toContain('Não foi possível efetuar a compra');
    // The taken slot must also leave the state, or the customer could confirm it again.
    expect(await agora(tipos.horarioSelecionado$)).toBeNull();
  });

  it('says "today" instead of "tomorrow" after midnight', async () => {
    const { compra } = await aPagar('phone', { tipo: AGENDADA });
    const horario = () => agora(get(TipoEntregaFacade).horarioSelecionado$);
    expect((await horario())?.labelMobile).toContain('Amanhã');
    // Wait for the last dates that the page loads: NgRx freezes the class of each date in the state, also a fake one.
    await ate(get(CashbackFacade).saldoCashback$, (saldo) => saldo > 0);
    // Fakes only `Date` and moves it ahead by 24 hours. The timers stay real, because the waits
    // below would otherwise never end.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 24 * 60 * 60 * 1000 });
    onTestFinished(() => void vi.useRealTimers());
    // Plays the return to the app on the next day, which makes it work out the labels again.
    document.dispatchEvent(new Event('visibilitychange'));
    const hoje = await ate(get(TipoEntregaFacade).horarioSelecionado$, (um) =>
      Boolean(um?.labelMobile.includes('Hoje')),
    );
    // The same key shows that only the label has changed from "Amanhã" to "Hoje" and that the
    // customer's slot is still the one chosen.
    expect(hoje?.key).toBe(compra.tipo_entrega.horario_selecionado?.key);
  });
});

describe('after a failed reading', () => {
  it.each<{ largura: Largura }>([{ largura: 'phone' }, { largura: 'wide page' }])(
    'the payment methods can be loaded again, and are not shown as unavailable ($largura)',
    async ({ largura }) => {
      const { pagina, loja, compra } = await aPagar(largura, { falhar: { '/forma_pagamentos/tipo_entrega': 500 } });
      if (largura === 'phone') await apertar(pagina, 'Escolher uma forma de pagamento');
      // On a phone the methods have a page of their own; on a wide page they are part of the
      // payment page. This is also why only the phone needs "Confirmar" further down.
      const metodos = largura === 'phone' ? await abrirPagina('/pagamento/forma-pagamento') : pagina;
      await vejo('Não foi possível carregar as formas de pagamento.', metodos);
      expect(metodos.textContent).not.toContain('Indisponível');
      loja.ligar({ falhar: {} });
      await apertar(metodos, 'Tentar novamente');
      await apertar(metodos, /^Pagar na Entrega$/i);
      await apertar(metodos, /^Débito na entrega/);
      if (largura === 'phone') await apertar(metodos, 'Confirmar');
      await naPagina('/pagamento');
      await pagar(pagina, botao(largura));
      await naPagina(`/compra-finalizada/${compra.id}`);
    },
  );

  // With `muda`, the value that is read late changes the total. The first press then only
  // announces the new amount, and a second one pays. Without it, a single press is enough.
  it.each([
    { que: 'the billing option', endereco: 'forma_faturamento' },
    { que: 'the delivery', endereco: `/total_itens/2/tipo_entrega/${EXPRESSA}` },
    { que: 'the discounts', endereco: '/loja/descontos/index', muda: true },
    { que: 'the loyalty programme', endereco: '/loja/compras/verificarOfertas', muda: true },
  ])('$que: read again before the payment is sent', async ({ endereco, muda }) => {
    const { pagina, loja, compra, enviadas } = await aPagar('phone', { falhar: { [endereco]: 500 } });
    await escolherForma();
    // Keeps signalling the return to the app until the store has refused more requests than one
    // full series of attempts contains. One reading has then failed for good, and the data is
    // still missing when the failure is lifted.
    await espero(() => {
      avisarDeVolta();
      const tentativas = loja.recusas.filter((recusa) => recusa.endereco.includes(endereco));
      expect(tentativas.length).toBeGreaterThan(todasAsTentativas(500).length);
    });
    loja.ligar({ falhar: {} });
    await pagar(pagina);
    if (muda) {
      await novoTotal(pagina);
      expect(enviadas()).toEqual([]);
      await pagar(pagina);
    }
    await naPagina(`/compra-finalizada/${compra.id}`);
    // However many presses were needed, the store gets one payment.
    expect(enviadas()).toHaveLength(1);
  });
});

describe('the way to the payment', () => {
  // The two cases lie on both sides of the limit. Five items are still allowed, so the express
  // type 12 is selected and the slots open; with six the customer stays on the page and the
  // scheduled type 11 remains selected.
  it.each([
    { quantidade: 5, pagina: 'alterar-horario', escolhido: EXPRESSA },
    { quantidade: 6, pagina: 'alterar-entrega-retirada', escolhido: AGENDADA },
  ])('with $quantidade items, the choice of a delivery for at most 5 leads to $pagina', async (caso) => {
    await aPagar('phone', { quantidade: caso.quantidade, tipo: AGENDADA });
    const tipos = await abrirPagina('/entrega-retirada/alterar-entrega-retirada');
    await apertar(tipos, /^Entrega expressa/);
    // Either text ends the wait, whichever case is running. The address and the selected type
    // below decide whether it was the right one.
    await vejo(/14:00 às 16:00|Você excedeu o limite de itens permitidos para esse tipo de entrega\./);
    expect(get(Router).url).toBe(`/entrega-retirada/${caso.pagina}`);
    expect(await agora(get(TipoEntregaFacade).tipoEntregaIdSelecionado$)).toBe(caso.escolhido);
  });

  it('lists only saved cards that can pay, and shows them again when the customer wants no new card', async () => {
    const { caixa } = await aPagar();
    const deOutroAdquirente = { id: 60, numero_cartao: '4222 **** **** 2222', bandeira: 'visa', adquirente_id: 9 };
    // Put at the front of the list, so that it would be the first card shown if it weren't left
    // out. Its `adquirente_id` is what sets it apart.
    caixa.cartoes.unshift(deOutroAdquirente);
    const metodos = await abrirPagina('/pagamento/forma-pagamento');
    await vejo('**** 1111', metodos);
    // Compares all card endings on the page in their order, so both an extra card and a missing
    // one are noticed.
    expect(metodos.textContent.match(/\*{4} \d{4}/g)).toEqual(['**** 1111', '**** 4444']);
    // Opens the form for a new card and then chooses another method, once for credit card and once
    // for PIX. The saved cards have to come back each time.
    for (const outra of [/^Cartão de Crédito/, /^PIX/]) {
      await apertar(metodos, 'Adicionar novo cartão');
      await apertar(metodos, outra, 2);
      await vejo('**** 1111', metodos);
    }
    await apertar(metodos, /^visa/);
    await apertar(metodos, 'Confirmar');
    await naPagina('/pagamento');
    await abrirPagina('/pagamento/forma-pagamento');
    // After the return to this page, the card confirmed before has to be the one marked as
    // pressed.
    await espero(() =>
      expect(metodos.querySelector('qor-selectable-card [aria-pressed=true]')?.textContent).toContain('**** 1111'),
    );
  });

  it('accepts the store’s own card without a search for its brand', async () => {
    const { compra, pagina } = await aPagar();
    const cartao = await abrirPagina('/pagamento/cartao/privateLabel');
    // The payment methods have to be loaded before the form is filled in, because the card is paid
    // with one of them.
    await ate(get(FormaPagamentosFacade).formaPagamentos$, ({ length }) => length > 0);
    await digitar(cartao, 'NÚMERO DO CARTÃO', '3611 1111 1111 1111');
    await digitar(cartao, 'VALIDADE', '12/30');
    await digitar(cartao, 'CVV', '123');
    await digitar(cartao, 'NOME IMPRESSO', 'ANA SOUZA');
    await digitar(cartao, 'CPF', '529.982.247-25');
    await apertar(cartao, 'Confirmar');
    await naPagina('/pagamento');
    // The search for a brand would fail for the store's own card, so its error text must not show
    // up on the way.
    expect(cartao.textContent).not.toContain('Erro ao tentar identificar');
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
  });
});
