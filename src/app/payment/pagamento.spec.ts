/*
 * Plays whole payments against a demo store, from choosing a method to the page of the finished
 * purchase, first in the phone layout and then in the wide one. `aPagar` makes a purchase, logs
 * the customer in and opens the payment page; the other helpers fill in cards or walk through the
 * choice of a method. Tests change the store's behaviour through `ligar`, before the request that
 * it should affect. The proof is usually in `pagos`, the payment requests received so far, because
 * the page alone cannot show what was charged. Where a test sets state through a facade, it skips
 * screens that other tests cover.
 */
import { type Provider } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { format } from 'date-fns';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { IsApp } from '@app/core/environment/tokens';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type Portador } from '@app/core/models/finalizacao-compra';
import { ModalService } from '@app/core/overlays/modal.service';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { agenda } from '@app/testing/demo-store';
import { enviarVazio } from '@app/testing/enviar-vazio';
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
  iniciar,
  naPagina,
  pagar,
  responder,
  vejo,
} from '@app/testing/visit';

const EXPRESSA = 12;
/**
 * Ids of payment methods. In the tests below MASTERCARD and DA_LOJA can be charged, while DEBITO
 * and DE_OUTRA_ENTREGA stand for methods that the card form has to turn down.
 */
const [MASTERCARD, DEBITO, DA_LOJA, DE_OUTRA_ENTREGA] = [22, 23, 24, 99];
const corpo = document.body;

/**
 * The switches are set before the login and before the page opens, so a staged failure already
 * hits the first requests. `comprar` and `abrirPagamento` are returned as well, for a test that
 * needs a second purchase in the same session.
 */
const aPagar = async (interruptores: object = {}, providers: Provider[] = []) => {
  const aberta = await abrirLoja(providers);
  const { compras } = aberta.loja.mundo;
  const comprar = () => {
    const { carrinho_id } = compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [
      { mercadoria_id: CESTA, quantidade: 2 },
    ]);
    return compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
      carrinho_id,
      endereco_id: 503,
      tipo_entrega_id: EXPRESSA,
      data_entrega: agenda(EXPRESSA)[1]?.key ?? null,
      taxa_de_servico: null,
    });
  };
  const abrirPagamento = async ({ id }: { id: number }) => {
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    // Waits for the id and not for just any purchase, since the state may still hold the previous
    // one when a test buys again.
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma: CompraEmProcesso | null) => uma?.id === id);
    return abrirPagina('/pagamento');
  };
  const compra = comprar();
  aberta.loja.ligar(interruptores);
  await entrar(aberta.loja, ANA);
  const pagina = await abrirPagamento(compra);
  // A function, so that each call sees the payments sent up to that moment, in the order of
  // sending.
  const pagos = () => aberta.enviados('/loja/compras/processo/') as Record<string, unknown>[];
  return { ...aberta, compra, pagina, pagos, comprar, abrirPagamento };
};

/**
 * The whole trimmed text must match. The result is false both for a disabled button and for one
 * that is not there, so a test that expects false cannot tell the two apart.
 */
const apertavel = (pagina: HTMLElement, nome: string) =>
  [...pagina.querySelectorAll('button')].some((um) => um.textContent.trim() === nome && !um.disabled);

/**
 * The button's text depends on whether a method is already chosen, hence the two alternatives. The
 * steps are pressed one after another, as one may reveal the next. The function does not wait for
 * the way back to the payment page; callers whose last step is Confirmar do that themselves.
 */
const escolher = async (pagina: HTMLElement, ...passos: (string | RegExp)[]) => {
  await apertar(pagina, /^(Alterar|Escolher uma forma de pagamento)$/);
  await naPagina('/pagamento/forma-pagamento');
  const metodos = await abrirPagina('/pagamento/forma-pagamento');
  for (const passo of passos) await apertar(metodos, passo);
};

/** Makes the store find this payment method for every card number. */
const achada = (id: number) => ({
  responder: { '/tipo_pagamento/': { success: true, data: { formaPagamento: { id }, permite_selecao_manual: false } } },
});

/**
 * The defaults form a valid card, so a test names only what differs. The number has to come first:
 * a number of another brand clears the other fields, which would undo values typed before it.
 */
const preencher = async (
  em: HTMLElement,
  numero: string,
  { validade = '12/30', cvv = '123', nome = 'ANA SOUZA', cpf = '529.982.247-25' } = {},
) => {
  await digitar(em, 'NÚMERO DO CARTÃO', numero);
  await digitar(em, 'VALIDADE', validade);
  await digitar(em, 'CVV', cvv);
  await digitar(em, 'NOME IMPRESSO', nome);
  await digitar(em, 'CPF', cpf);
};

/**
 * A typed card as the form would leave it, for tests that put it into the state directly. The
 * expiry date appears as a whole and in parts, 12/2030 next to 12 and 30, and the brand is the id
 * 21 that those tests also select as payment method.
 */
const CARTAO: Portador = {
  cc_brand: '21',
  cc_cvv: '123',
  cc_expire_date: '12/2030',
  cc_expire_month: '12',
  cc_expire_year: '30',
  cc_holder: 'ANA SOUZA',
  cc_number: '4111 1111 1111 1111',
  cpf_portador: '529.982.247-25',
  criar_token: false,
  installments: 1,
};

describe('the payment on a phone', () => {
  it('takes a new card in installments, with their interest, and sends its data only with the payment', async () => {
    // With the lookup of the card's type failing, the brand cannot be found from the number, so
    // the customer must choose it by hand.
    const { pagina, pagos, compra, enviados } = await aPagar({ falhar: { '/tipo_pagamento/': 500 } });
    // Paying without a chosen method sends nothing; it explains what is missing and leads to the
    // choice.
    await pagar(pagina);
    await responder('Escolher Forma de Pagamento', 'Você não selecionou');
    await naPagina('/pagamento/forma-pagamento');
    const metodos = await abrirPagina('/pagamento/forma-pagamento');
    await apertar(metodos, 'Adicionar novo cartão');
    await apertar(metodos, /Cartão de Crédito/);
    await apertar(metodos, 'Adicionar novo cartão');
    await naPagina('/pagamento/cartao/Pre');

    const cartao = await abrirPagina('/pagamento/cartao/Pre');
    await enviarVazio(cartao, 'Confirmar');
    await digitar(cartao, 'NÚMERO DO CARTÃO', '4111 1111 1111 1111');
    await vejo('selecione-a manualmente', cartao);
    const bandeiras = cartao.querySelector('input[aria-label^="BANDEIRA"]') ?? expect.fail('no brands');
    // The brand field reacts to keys like a select box: V picks Visa.
    bandeiras.dispatchEvent(new KeyboardEvent('keydown', { key: 'V', bubbles: true }));
    await espero(() => expect(cartao.querySelector('.com-logo img[alt="Visa"]')).not.toBeNull());
    // Month 00 and a code of two digits are both wrong, and both messages must show after one
    // press. Correcting the two fields is then enough, because the rest of the form is kept.
    await digitar(cartao, 'VALIDADE', '00/30');
    await digitar(cartao, 'CVV', '12');
    await digitar(cartao, 'NOME IMPRESSO', 'ANA SOUZA');
    await digitar(cartao, 'CPF', '529.982.247-25');
    await apertar(cartao, 'Confirmar');
    await vejo('Data inválida');
    await vejo('CVV inválido');
    await digitar(cartao, 'VALIDADE', '12/30');
    await digitar(cartao, 'CVV', '123');
    await apertar(cartao, 'Confirmar');
    await naPagina('/pagamento');

    // The number of installments changes after the card was confirmed, so the 3 has to reach both
    // the payment and the card's data in the request.
    get(CompraEmProcessoFacade).updateParcelas(3);
    await vejo('3x de');
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toHaveLength(1);
    expect(pagos()[0]).toMatchObject({
      compra_pagamentos: [
        { parcelas: 3, forma_pagamento_id: 21, bin: '4111 1111 1111 1111', validade_cartao: '12/30' },
      ],
      portador: { cc_cvv: '123', cc_expire_date: '12/2030', cc_expire_year: '30', installments: 3 },
    });
    // The empty path matches requests to every address. With its quotes, the search finds 123 only
    // as a complete value, not inside a longer number. Exactly one hit means that the code went
    // out with the payment and with nothing else.
    const comCodigo = enviados('').filter((corpoDoPedido) => JSON.stringify(corpoDoPedido ?? '').includes('"123"'));
    expect(comCodigo).toHaveLength(1);
  });

  it('asks for installments and code of a saved card, keeps all after a refusal, and asks for change in each purchase', async () => {
    const { pagina, pagos, compra, comprar, abrirPagamento } = await aPagar();
    await escolher(pagina, /^visa/, 'Confirmar');
    await naPagina('/pagamento');
    await pagar(pagina);
    await vejo('2 x de'); // the modal opens before it shows the installments
    const parcelas = corpo.querySelector<HTMLElement>('qor-modal-numero-parcelas') ?? expect.fail('no installments');
    await enviarVazio(parcelas, 'Confirmar');
    parcelas.querySelector('input')?.dispatchEvent(new KeyboardEvent('keydown', { key: '2', bubbles: true }));
    await apertar(parcelas, 'Confirmar');
    // The field for the code exists only once the installments are confirmed, so the lookup fails
    // on purpose until then and `espero` repeats it.
    const cvv = () =>
      corpo.querySelector<HTMLInputElement>('qor-modal-cvv input') ?? expect.fail('no code is asked for');
    const codigo = await espero(cvv);
    await enviarVazio(corpo, 'Confirmar pagamento');
    // The demo store refuses a payment with the code 000, which lets a test stage a refusal
    // without a switch.
    codigo.value = '000';
    codigo.dispatchEvent(new Event('input', { bubbles: true }));
    await apertar(corpo, 'Confirmar pagamento');
    await vejo('Pagamento não autorizado');
    expect(pagos()).toMatchObject([{ portador: { card_id: 61, cc_cvv: '000', installments: 2 } }]);

    // After the refusal the same page must still work, here with a change from card to cash.
    await escolher(pagina, 'Pagar na Entrega', /^Dinheiro/, 'Confirmar');
    await naPagina('/pagamento');
    await pagar(pagina);
    await enviarVazio(corpo, 'Confirmar');
    await apertar(corpo, 'Não quero troco');
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    // Data of the refused card must not travel along with a cash payment, so the key has to be
    // absent altogether, not merely empty.
    expect(pagos()[1]).not.toHaveProperty('portador');
    expect(pagos()[1]).toMatchObject({ compra_pagamentos: [{ forma_pagamento_id: 1, debito: false }] });

    await abrirPagina(`/compra-finalizada/${compra.id}`);
    // The answer about change belongs to one purchase. Choosing cash again in the next one has to
    // bring the question back, although the session and the customer are the same.
    const proxima = await abrirPagamento(comprar());
    await escolher(proxima, 'Pagar na Entrega', /^Dinheiro/, 'Confirmar');
    await naPagina('/pagamento');
    await pagar(proxima);
    await vejo('Vai precisar de troco?');
  });

  it('clears the data of a new card only if another number belongs to another brand', async () => {
    const { enviados } = await aPagar();
    const cartao = await abrirPagina('/pagamento/cartao/Pre');
    // Waits for the brand after each number, because the lookup is asynchronous: the next number
    // would otherwise arrive before the answer to this one, and the list of lookups below could
    // differ.
    const numerar = async (numero: string, bandeira: string) => {
      await digitar(cartao, 'NÚMERO DO CARTÃO', numero);
      await espero(() => expect(cartao.querySelector(`.com-logo img[alt="${bandeira}"]`)).not.toBeNull());
    };
    const validade = () => cartao.querySelector<HTMLInputElement>('[formControlName="cc_expire_date"]')?.value;
    await numerar('4112 1111 1111 11', 'Visa');
    await numerar('4112 1111 1111 1111', 'Visa');
    await digitar(cartao, 'VALIDADE', '12/30');
    // A different number of the same brand keeps the expiry date, while the Mastercard number
    // after it empties the field.
    await numerar('4111 1111 1111 1111', 'Visa');
    expect(validade()).toBe('12/30');
    await numerar('5555 4444 3333 2222', 'Mastercard');
    await espero(() => expect(validade()).toBe(''));
    // Four numbers give four lookups, in order and without spaces. The first has only 14 digits,
    // so a lookup does not wait for all 16, and the longer number after it is looked up anew.
    expect(enviados('/tipo_pagamento/')).toEqual(
      ['41121111111111', '4112111111111111', '4111111111111111', '5555444433332222'].map((bin) => ({ bin })),
    );
  });

  it('accepts a pasted number whose brand has a mask of its own', async () => {
    await aPagar();
    const cartao = await abrirPagina('/pagamento/cartao/Pre');
    // The 15 digits come at once and without spaces, before the brand, and with it the mask, is
    // known. The number must still count as valid once the mask changes.
    await digitar(cartao, 'NÚMERO DO CARTÃO', '378282246310005');
    await espero(() => expect(cartao.querySelector('img[alt="Amex"]')).not.toBeNull());
    await apertar(cartao, 'Confirmar');
    // The message about the empty fields shows that the form has been checked. Only after that
    // does a missing error at the number mean anything.
    await vejo('Campo obrigatório', cartao);
    expect(cartao.querySelector('.com-logo .error')).toBeNull();
  });

  it('pays with the method that the store finds for a card, and refuses a card that it has no form for', async () => {
    const { pagina, pagos, compra, loja } = await aPagar();
    const cartao = await abrirPagina('/pagamento/cartao/Pre');
    for (const semFormulario of [DEBITO, DE_OUTRA_ENTREGA]) {
      loja.ligar(achada(semFormulario));
      await digitar(cartao, 'NÚMERO DO CARTÃO', '6062 1111 1111 1111');
      await responder('Fechar', 'Bandeira não aceita!');
      // Waiting for the empty field keeps the next round from typing its number too early, when
      // the clearing that belongs to this refusal would delete it.
      await espero(() => expect(cartao.querySelector<HTMLInputElement>('.com-logo input')?.value).toBe(''));
    }
    // Neither of the two refused methods may remain selected, or the customer could pay with it.
    expect(await agora(get(FormaPagamentosFacade).formaPagamentosSelecionadas$)).toBeNull();

    loja.ligar(achada(DA_LOJA));
    const esteMes = new Date(); // a card can be used until the end of the month printed on it
    // The year is typed with four digits here, unlike the default 12/30, and must still arrive in
    // the request as two.
    await preencher(cartao, '6062 8888 8888 8888', { validade: format(esteMes, 'MM/yyyy') });
    await espero(() => expect(cartao.querySelector('.com-logo img')).not.toBeNull());
    await apertar(cartao, 'Confirmar');
    await naPagina('/pagamento');
    await vejo('Cartão Mercado Demo', pagina);
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([
      {
        compra_pagamentos: [{ forma_pagamento_id: DA_LOJA, bin: '6062 8888 8888 8888' }],
        portador: { cc_expire_month: format(esteMes, 'MM'), cc_expire_year: format(esteMes, 'yy') },
      },
    ]);
  });

  it('offers the saved cards and a new one after a typed card was refused', async () => {
    const { pagina } = await aPagar();
    // The list must be loaded before a method can be selected from it. The card then goes straight
    // into the state, with the code that the store refuses.
    get(FormaPagamentosFacade).getFormaPagamentos();
    await ate(get(FormaPagamentosFacade).formaPagamentos$, ({ length }) => length > 0);
    get(FormaPagamentosFacade).selectFormaPagamento(21);
    get(CompraEmProcessoFacade).setPortador({ ...CARTAO, cc_cvv: '000' });
    await pagar(pagina);
    await vejo('Pagamento não autorizado');
    await escolher(pagina, 'Adicionar novo cartão', /^Cartão de Crédito/, /^Cartão de Crédito/, /^visa/, 'Confirmar');
    await naPagina('/pagamento');
    // Ending up on the payment page is not enough: the saved card's id in the state shows that it
    // has replaced the typed card.
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.portador?.card_id === 61);
  });

  it('loads balance and saved cards again after a failure, and accepts other payments meanwhile', async () => {
    // Both requests fail from the start, so each part has to show its own message and its own
    // button to try again, while paying on delivery remains possible.
    const { loja, pagina } = await aPagar({ falhar: { '/cashback/saldo': 500, '/clientes/cartoes/': 500 } });
    await vejo('Não foi possível carregar o saldo de cashback.', pagina);
    await escolher(pagina, 'Pagar na Entrega', /^Dinheiro/, 'Confirmar');
    await naPagina('/pagamento');
    // These steps stop before Confirmar, so the choice stays open and its page can be examined for
    // the message about the cards.
    await escolher(pagina, 'Pagar Online');
    const metodos = await abrirPagina('/pagamento/forma-pagamento');
    await vejo('Não foi possível carregar os cartões salvos.', metodos);
    // The new value replaces the earlier one: cards load again while the balance still fails. That
    // way each button is shown to repeat its own request.
    loja.ligar({ falhar: { '/cashback/saldo': 500 } });
    await apertar(metodos, 'Tentar novamente');
    await apertar(metodos, /^visa/);
    await apertar(metodos, 'Confirmar');
    await naPagina('/pagamento');
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    await vejo('Pagar com cashback', pagina);
  });

  it('pays in no more installments than a lower total allows', async () => {
    const { pagina, pagos, compra } = await aPagar();
    get(FormaPagamentosFacade).getFormaPagamentos();
    await ate(get(FormaPagamentosFacade).formaPagamentos$, ({ length }) => length > 0);
    get(FormaPagamentosFacade).selectFormaPagamento(21);
    get(CompraEmProcessoFacade).setPortador({ ...CARTAO, installments: 4 });
    await vejo('4x de');
    // Cashback lowers the amount to pay, and fewer installments are allowed for it: the 4 chosen
    // before become 2. The request must contain the reduced number in both places, not the one
    // stored with the card.
    get(CompraEmProcessoFacade).setCashback(15);
    await vejo('2x de');
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([{ compra_pagamentos: [{ parcelas: 2 }], portador: { installments: 2 } }]);
  });

  it('shows no number of installments if the payment method has none, and pays all at once', async () => {
    // A method with 0 installments. The page must not show that number, and the request has to say
    // 1, since the whole amount is paid at once.
    const forma = { id: 25, descricao: 'Vale', pagamento: 'Pre', tipo_pagamento: 'voucher', parcelas: 0 };
    const nenhuma = { ativo: false, tipos: [] };
    const data = { formas_pagamento: [forma], pagamentos_online: nenhuma, pagamentos_na_entrega: nenhuma };
    const { pagina, pagos } = await aPagar({ responder: { '/checkout/forma_pagamentos/': { data } } });
    get(FormaPagamentosFacade).getFormaPagamentos();
    await ate(get(FormaPagamentosFacade).formaPagamentos$, ({ length }) => length > 0);
    get(FormaPagamentosFacade).selectFormaPagamento(forma.id);
    get(CompraEmProcessoFacade).setPortador(CARTAO);
    // The masked number proves that the card's details are on the page. Without this wait, the
    // next check would also pass on a page that has not drawn them yet.
    await vejo('**** 1111', pagina);
    expect(pagina.textContent).not.toContain('Número de parcelas');
    await pagar(pagina);
    await espero(() => expect(pagos()).toMatchObject([{ compra_pagamentos: [{ parcelas: 1 }] }]));
  });

  it('asks again for installments that a lower total no longer allows, and for those of another card', async () => {
    const { pagina, pagos, compra } = await aPagar();
    await escolher(pagina, /^visa/, 'Confirmar');
    await naPagina('/pagamento');
    // Presses pay, picks the installments by key and returns the field for the code, without
    // paying yet. The wait for the text of the first option also proves that the question was
    // asked again.
    const parcelar = async (parcelas: string) => {
      await pagar(pagina);
      await vejo('1 x de');
      const modal = corpo.querySelector<HTMLElement>('qor-modal-numero-parcelas') ?? expect.fail('no installments');
      modal.querySelector('input')?.dispatchEvent(new KeyboardEvent('keydown', { key: parcelas, bubbles: true }));
      await apertar(modal, 'Confirmar');
      return espero(() => corpo.querySelector<HTMLInputElement>('qor-modal-cvv input') ?? expect.fail('no code'));
    };
    const confirmar = async (parcelas: string, cvv: string) => {
      const codigo = await parcelar(parcelas);
      codigo.value = cvv;
      codigo.dispatchEvent(new Event('input', { bubbles: true }));
      await apertar(corpo, 'Confirmar pagamento');
    };
    // Leaves 4 installments chosen and closes the question about the code, so no payment is sent.
    // The cashback then lowers the limit to 2, and the old choice may not be used silently.
    await parcelar('4');
    await get(ModalService).clearModal();
    get(CompraEmProcessoFacade).setCashback(15);
    await vejo('2x de');
    await confirmar('1', '000');
    await vejo('Pagamento não autorizado');
    // One installment was chosen for the first card. The second card must be asked about anew, and
    // gets 2.
    await escolher(pagina, /^mastercard/, 'Confirmar');
    await naPagina('/pagamento');
    await confirmar('2', '123');
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([
      { compra_pagamentos: [{ parcelas: 1 }], portador: { card_id: 61 } },
      { compra_pagamentos: [{ parcelas: 2 }], portador: { card_id: 62 } },
    ]);
  });

  it('keeps cashback, promotion code and coupons after a reload, except a coupon that was used meanwhile', async () => {
    const { loja, pagos, compra } = await aPagar();
    get(CupomFacade).getCuponsDisponiveis();
    // At least two coupons are needed: the first will be used up behind the app's back, the second
    // must survive the reload.
    const cupons = await ate(get(CupomFacade).meusCupons$, ({ length }) => length > 1);
    const [usado, valido] = cupons;
    get(CupomFacade).setCuponsSelecionados(cupons.slice(0, 2));
    get(CompraEmProcessoFacade).setCashback(20);
    get(DescontoFacade).validarCodigo('DEZ');
    await ate(get(DescontoFacade).codigoPromocional$, ({ codigo }) => codigo === 'DEZ');
    // Changes the store's data directly, so the app still believes that the coupon is valid. If
    // the coupon were not found, the change would land in a throwaway object and the last
    // expectation would fail.
    Object.assign(loja.mundo.compras.caixa.cupons.find(({ id }) => id === usado?.id) ?? {}, { utilizado: true });

    // Starts the app again on the same store. What was chosen before must come back from what the
    // app has kept, and the used coupon must be dropped on the way.
    await iniciar(loja);
    const pagina = await abrirPagina('/pagamento');
    await vejo('Código DEZ Ativado', pagina);
    await escolher(pagina, 'Pagar na Entrega', /^Débito/, 'Confirmar');
    await naPagina('/pagamento');
    await pagar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([{ codigo: 'DEZ', cupons: [{ id: valido?.id }], valor_cashback: 20 }]);
  });

  it('stays on the page of a wallet’s code until the code is paid', async () => {
    // Makes the browser refuse to copy, to reach the case where the code is shown for copying by
    // hand. Further down it succeeds, and only then may the success message appear.
    document.execCommand = () => false;
    const { pagina, pagos, compra, loja } = await aPagar({ nunca_paga: true });
    await escolher(pagina, /^PIX/, 'Confirmar');
    await naPagina('/pagamento');
    await pagar(pagina);
    await naPagina('/pagamento/carteira-digital');
    const carteira = await abrirPagina('/pagamento/carteira-digital');
    await vejo('Termina em');
    // The router answers false when a guard stops the navigation. Neither the payment page nor the
    // shop can be reached while the code is unpaid.
    expect(await get(Router).navigateByUrl('/pagamento')).toBe(false);
    // Matches 4min 50 to 4min 59 as well, so the test does not depend on the exact second, but
    // does show that the countdown is running.
    await vejo('Termina em 4min 5');
    await apertar(carteira, 'Copiar código PIX');
    // The browser has refused: the customer can copy the code by hand.
    await responder('Ok', compra.compra_pagamentos[0]?.qr_code_text ?? 'no code');
    expect(corpo.textContent).not.toContain('Código copiado!');
    document.execCommand = () => true;
    await apertar(carteira, 'Copiar código PIX');
    await vejo('Código copiado!');
    expect(await get(Router).navigateByUrl('/loja')).toBe(false);
    await apertar(carteira, 'Voltar');
    await responder('Agora não', 'Cancelar pagamento');
    // From here on the store lets the payment go through, and the page must move on by itself,
    // without another press.
    loja.ligar({ nunca_paga: false });
    compra.consultas = 3;
    await espero(() => expect(get(Router).url).toBe(`/compra-finalizada/${compra.id}`));
    // Waiting, copying and the declined cancellation must not have sent the payment a second time.
    expect(pagos()).toHaveLength(1);
  });

  it('gives the purchase up only after a question, and then restores the cart', async () => {
    const { pagina, loja } = await aPagar();
    await apertar(pagina, 'Voltar');
    await responder('Permanecer e fazer o pagamento');
    // The first question must be gone before the button is pressed again, or the next answer could
    // hit the old dialog.
    await espero(() => expect(corpo.textContent).not.toContain('Sim, desejo voltar!'));
    expect(get(Router).url).toBe('/pagamento');
    await apertar(pagina, 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    // The purchase was made from one product in a quantity of 2, which is one line in the restored
    // cart.
    expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas).toHaveLength(1);
  });
});

describe('the payment on a wide page', () => {
  // Both the width and the flag that this is not the app are set before anything opens. The
  // caller's switches are spread last and so win over the default. The width is restored even
  // after a failure.
  const aPagarNaLarga = (interruptores: object = {}) => {
    vi.stubGlobal('innerWidth', 1280);
    onTestFinished(() => void vi.unstubAllGlobals());
    return aPagar({ sem_perguntas: true, ...interruptores }, [{ provide: IsApp, useValue: false }]);
  };

  // Returns the field for the code, so that a test can check later whether its content was
  // cleared.
  const usarCartaoSalvo = async (pagina: HTMLElement, cartao: RegExp, cvv: string) => {
    await apertar(pagina, cartao);
    await vejo('Parcelar compra');
    return digitar(pagina, 'CVV', cvv);
  };

  it('charges a saved card by its own brand and code, and deletes one only if the customer confirms', async () => {
    // The list has a single status, so only the first deletion fails. The card must remain after
    // that, and the later attempt goes through.
    const { pagina, pagos, compra } = await aPagarNaLarga({ falhar: { 'DELETE /clientes/cartoes/': [503] } });
    const excluirVisa = async (resposta: string) => {
      await apertar(pagina, 'Excluir cartão');
      await responder(resposta, 'O cartão com final 1111');
    };
    await excluirVisa('Excluir');
    await vejo('Falha encenada');

    const cvv = await usarCartaoSalvo(pagina, /^mastercard/, '321');
    await apertar(pagina, /^visa/);
    // The code 321 belongs to the other card. If it stayed in the field after the change of card,
    // it would be sent with the wrong one.
    await espero(() => expect(cvv.value).toBe(''));
    await digitar(pagina, 'CVV', '123');
    await excluirVisa('Não Excluir');
    // Declining the deletion keeps the card selected together with its typed code, so the purchase
    // can still be completed.
    await espero(() => expect(apertavel(pagina, 'Concluir Compra')).toBe(true));
    await excluirVisa('Excluir');
    await espero(() => expect(pagina.textContent).not.toContain('**** 1111'));
    // With the selected card deleted there is nothing left to pay with, although another saved
    // card exists; it is not chosen automatically.
    expect(apertavel(pagina, 'Concluir Compra')).toBe(false);

    await usarCartaoSalvo(pagina, /^mastercard/, '');
    await enviarVazio(pagina, 'Concluir Compra');
    await digitar(pagina, 'CVV', '321');
    await apertar(pagina, 'Concluir Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([
      { compra_pagamentos: [{ forma_pagamento_id: MASTERCARD }], portador: { card_id: 62, cc_cvv: '321' } },
    ]);
  });

  it('tells the store for how much cash the courier must bring change', async () => {
    const { pagina, pagos, compra } = await aPagarNaLarga();
    await apertar(pagina, /^Pagar na entrega/);
    await apertar(pagina, /^Dinheiro/);
    // Cash needs an amount first. The 100 typed next must arrive as a number, not as text.
    await enviarVazio(pagina, 'Concluir Compra');
    await digitar(pagina, 'TROCO PARA', '100');
    await apertar(pagina, 'Concluir Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([{ compra_pagamentos: [{ valor_declarado: 100 }] }]);
  });

  it('keeps as many installments as a lower total allows, and charges the total that it shows', async () => {
    const { pagina, pagos, compra, loja } = await aPagarNaLarga();
    await apertar(pagina, /^visa/);
    const parcelas = () =>
      pagina.querySelector<HTMLInputElement>('input[aria-label^="Parcelar"]') ?? expect.fail('no installments');
    (await espero(parcelas)).dispatchEvent(new KeyboardEvent('keydown', { key: '4', bubbles: true }));
    await espero(() => expect(parcelas().value).toMatch(/^4 x de/));
    // Cashback of 12 leaves room for 3 installments, so 4 becomes 3, the highest number still
    // allowed, and not 1. The text must also keep mentioning the interest.
    get(CompraEmProcessoFacade).setCashback(12);
    await espero(() => expect(parcelas().value).toMatch(/^3 x de .* com juros/));
    // The total is read before paying, while the page still shows this purchase, and is compared
    // afterwards with the amount that the store has really charged.
    const total = pagina.querySelector('qor-card-detalhes-cobranca .total')?.textContent;
    await digitar(pagina, 'CVV', '123');
    await apertar(pagina, 'Concluir Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([{ compra_pagamentos: [{ parcelas: 3 }], portador: { installments: 3 } }]);
    expect(total).toContain(dinheiro(loja.mundo.compras.caixa.cobrancas[0]?.valor ?? 0));
  });

  // The same card is typed into two different forms. In both, the store's own method must be
  // charged, and a brand chosen on the voucher tab in between must not replace it.
  it.each([
    { caso: 'the store’s own card, typed as a credit card', formulario: /novo cartão/, aba: /^Crédito/ },
    { caso: 'the store’s own card', formulario: /^Cartão da loja/, aba: /^Cartão da loja/ },
  ])('pays with $caso, after a look at another tab', async ({ formulario, aba }) => {
    const { pagina, pagos, compra } = await aPagarNaLarga(achada(DA_LOJA));
    const reconhecido = (cartao: string) =>
      espero(() => expect(pagina.querySelector(`.com-logo img[alt="${cartao}"]`)).not.toBeNull());
    await apertar(pagina, formulario);
    // Tabs that are not open stay in the document but are inert. Waiting for the form outside them
    // keeps the card from being typed into a hidden one.
    await espero(() => expect(pagina.querySelector('qor-tab:not([inert]) .com-logo')).not.toBeNull());
    await preencher(pagina, '6062 8888 8888 8888');
    await reconhecido('Cartão Mercado Demo');
    await apertar(pagina, /^Voucher/);
    const bandeiras = pagina.querySelector('input[aria-label^="BANDEIRA"]') ?? expect.fail('no brands');
    bandeiras.dispatchEvent(new KeyboardEvent('keydown', { key: 'V', bubbles: true }));
    await reconhecido('Vale-alimentação');
    await apertar(pagina, aba);
    await reconhecido('Cartão Mercado Demo');
    await apertar(pagina, 'Concluir Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([{ compra_pagamentos: [{ forma_pagamento_id: DA_LOJA }] }]);
  });

  it('disables a tab without payment methods, or of an unknown type', async () => {
    const disponiveis = [{ id: 26, descricao: 'PIX' }];
    // Covers three reasons for a disabled tab: Crédito has no methods, Boleto has one but an
    // unknown type, and payment on delivery has one but is switched off. Carteira digital must be
    // missing from the list of disabled tabs, because it has a known type and a method.
    const data = {
      formas_pagamento: disponiveis,
      remover_prepagos: false,
      pagamentos_online: {
        ativo: true,
        tipos: [
          { titulo: 'credito', label: 'Crédito', disponiveis: [] },
          { titulo: 'carteira_digital', label: 'Carteira digital', disponiveis },
          { titulo: 'unknown to the app', label: 'Boleto', disponiveis },
        ],
      },
      pagamentos_na_entrega: { ativo: false, tipos: [{ titulo: 'debito', disponiveis }] },
    };
    const { pagina } = await aPagarNaLarga({ responder: { '/checkout/forma_pagamentos/': { data } } });
    await vejo('Carteira digital', pagina);
    const fechadas = [...pagina.querySelectorAll('.headers [aria-disabled="true"]')];
    expect(fechadas.map(({ textContent }) => textContent.trim())).toEqual([
      expect.stringMatching(/^Crédito/),
      expect.stringMatching(/^Boleto/),
      expect.stringMatching(/^Pagar na entrega/),
    ]);
  });

  it('pays with the card that is shown, without the number or the installments of a card typed before', async () => {
    // Without saved cards the page shows the form for a new card directly, so the number can be
    // typed at once.
    const { pagina, pagos, compra, loja } = await aPagarNaLarga({ falhar: { '/clientes/cartoes/': 500 } });
    await vejo('Não foi possível carregar os cartões salvos.');
    await digitar(pagina, 'NÚMERO DO CARTÃO', '4111 1111 1111 1111');
    loja.ligar({ falhar: {} });
    // Coming back to the app loads the failed cards again, at a moment when the customer has
    // already begun to type.
    avisarDeVolta();
    await vejo('Cancelar'); // the saved cards are loaded now, and must not replace the form
    await espero(() => expect(pagina.querySelector('.com-logo img')).not.toBeNull());
    await digitar(pagina, 'VALIDADE', '12/30');
    await digitar(pagina, 'CVV', '000');
    await digitar(pagina, 'NOME IMPRESSO', 'ANA SOUZA');
    await digitar(pagina, 'CPF', '529.982.247-25');
    const parcelas = pagina.querySelector('input[aria-label="NÚMERO DE PARCELAS"]') ?? expect.fail('no installments');
    parcelas.dispatchEvent(new KeyboardEvent('keydown', { key: '3', bubbles: true }));
    await vejo('Acréscimos');
    await apertar(pagina, 'Concluir Compra');
    await vejo('Pagamento não autorizado');

    // The refused card had 3 installments. A number of another brand has to start at 1 again, with
    // the old choice dropped.
    await digitar(pagina, 'NÚMERO DO CARTÃO', '5555 4444 3333 2222');
    await espero(() => {
      const deOutroCartao = pagina.querySelector<HTMLInputElement>('input[aria-label="NÚMERO DE PARCELAS"]');
      expect(deOutroCartao?.value).toMatch(/^1 x de/);
    });
    await apertar(pagina, 'Cancelar');
    // Cancelling removes the typed card without choosing a saved one, so for the moment nothing
    // can be paid.
    await espero(() => expect(apertavel(pagina, 'Concluir Compra')).toBe(false));
    await usarCartaoSalvo(pagina, /^visa/, '123');
    await apertar(pagina, 'Concluir Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([
      { compra_pagamentos: [{ parcelas: 3 }], portador: { cc_number: '4111 1111 1111 1111' } },
      { compra_pagamentos: [{ parcelas: 1 }], portador: { card_id: 61 } },
    ]);
  });

  it('takes no installments over from a card on another tab', async () => {
    const { pagina, pagos, compra } = await aPagarNaLarga();
    await apertar(pagina, /^Cartão da loja/i);
    await digitar(pagina, 'NÚMERO DO CARTÃO', '4111 1111 1111 1111');
    const parcelas = await espero(() => {
      const campo = pagina.querySelector<HTMLInputElement>('input[aria-label="NÚMERO DE PARCELAS"]');
      expect(campo?.value).toMatch(/^1 x de/);
      return campo ?? expect.fail('no installments');
    });
    // Sets 4 installments for a card typed on the store card's tab. The saved card on the credit
    // tab has its own choice, so the payment at the end must have 1.
    parcelas.dispatchEvent(new KeyboardEvent('keydown', { key: '4', bubbles: true }));
    await espero(() => expect(parcelas.value).toMatch(/^4 x de/));
    await apertar(pagina, /^Crédito/);
    await usarCartaoSalvo(pagina, /^visa/, '123');
    await apertar(pagina, 'Concluir Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([{ compra_pagamentos: [{ parcelas: 1 }], portador: { card_id: 61 } }]);
  });

  it('waits for the brand of a replaced card, and keeps none of its data once the purchase has ended', async () => {
    const { pagina, pagos, compra, loja } = await aPagarNaLarga();
    await apertar(pagina, /novo cartão/);
    await vejo('Cancelar');
    await preencher(pagina, '5555 4444 3333 2222');
    await espero(() => expect(apertavel(pagina, 'Concluir Compra')).toBe(true));
    // This number's brand is not recognised. The brand of the number before it must not remain in
    // force, so the button stays disabled until a known number is typed.
    await digitar(pagina, 'NÚMERO DO CARTÃO', '3611 1111 1111 1111');
    await vejo('selecione-a manualmente');
    expect(apertavel(pagina, 'Concluir Compra')).toBe(false);
    await digitar(pagina, 'NÚMERO DO CARTÃO', '5555 4444 3333 2222');
    await espero(() => expect(apertavel(pagina, 'Concluir Compra')).toBe(true));
    // The slower lookup opens a gap in which the new number is complete but its brand unknown.
    // Paying then would charge the new card under the old brand.
    loja.ligar({ demorar: { '/tipo_pagamento/': 300 } });
    const outro = { validade: '11/31', cvv: '321', nome: 'JOSE LIMA', cpf: '111.444.777-35' };
    await preencher(pagina, '4111 1111 1111 1111', outro);
    // Brings the page up to date at once, so that the check sees the button while the lookup is
    // still under way.
    TestBed.tick();
    expect(apertavel(pagina, 'Concluir Compra')).toBe(false);
    await apertar(pagina, 'Concluir Compra', 2);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toMatchObject([
      { compra_pagamentos: [{ forma_pagamento_id: 21 }], portador: { cc_brand: '21', cc_holder: 'JOSE LIMA' } },
    ]);
    // The element is still at hand after the app has moved on. None of its fields may contain the
    // number, the code or the holder's name any longer.
    expect([...pagina.querySelectorAll('input')].map(({ value }) => value).join()).not.toMatch(/4111|321|JOSE/);
  });
});
