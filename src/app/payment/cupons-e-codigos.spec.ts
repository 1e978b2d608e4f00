/*
 * Runs the app against a demo store to check which coupons, promotion code and cashback reach the
 * store with a payment. `abrir` logs in and returns helpers that share that one store. Its
 * `comprar` puts a purchase straight into the store's data, has the facade load it, opens the
 * payment page and selects a payment method, in that order, because each step needs the one
 * before. The tests then act on the page as a customer would and compare the requests that the
 * store has received.
 */
import { type Provider } from '@angular/core';
import { IsApp } from '@app/core/environment/tokens';
import { type FinalizacaoCompra } from '@app/core/models/finalizacao-compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { avisos } from '@app/testing/conta';
import { agenda } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import { texto } from '@app/testing/texto';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  ate,
  CENTRO,
  CESTA,
  entrar,
  get,
  iniciar,
  naPagina,
  pagar,
  prontaParaPagar,
  responder,
} from '@app/testing/visit';

const RETIRADA = 14;
const DEBITO_NA_ENTREGA = 31;

/** Logs Ana in, who has coupons and cashback. `comprar` makes a purchase for pick-up, and opens its payment page. */
const abrir = async (providers: Provider[] = []) => {
  const { loja, enviados, feitos } = await abrirLoja(providers);
  const { compras } = loja.mundo;
  loja.ligar({ sem_perguntas: true, valor_minimo: 0 });
  await entrar(loja, ANA);
  const comprar = async () => {
    const { carrinho_id } = compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [
      { mercadoria_id: CESTA, quantidade: 2 },
    ]);
    const compra = compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
      ...{ carrinho_id, endereco_id: 503, tipo_entrega_id: RETIRADA, taxa_de_servico: null },
      data_entrega: agenda(RETIRADA)[0]?.key ?? null,
    });
    // The app knows nothing yet of a purchase made directly in the store's data, so it has to
    // fetch it. Waiting for this id, not for just some purchase, matters when a test buys twice
    // and the earlier one may still be in the state.
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.id === compra.id);
    const pagina = await abrirPagina('/pagamento');
    const formas = get(FormaPagamentosFacade);
    // The method is selected by its id from the loaded list, so the list must have arrived first.
    formas.getFormaPagamentos();
    await ate(formas.formaPagamentos$, ({ length }) => length > 0);
    formas.selectFormaPagamento(DEBITO_NA_ENTREGA);
    return { compra, pagina };
  };
  const enviadas = () => enviados('/loja/compras/processo/') as FinalizacaoCompra[];
  return { loja, comprar, enviadas, feitos, caixa: compras.caixa };
};

it('a wide payment page offers only coupons that can be used, also after a look at the profile', async () => {
  // The width is set before the page opens, and put back even if the test fails, so that later
  // tests don't inherit it.
  vi.stubGlobal('innerWidth', 1280);
  onTestFinished(() => void vi.unstubAllGlobals());
  const { comprar, feitos } = await abrir([{ provide: IsApp, useValue: false }]);
  const { pagina } = await comprar();
  const lidos = () => feitos('/cupom_credito/disponiveis').length;
  const cupons = async () => {
    await ate(get(CupomFacade).loaded$, Boolean);
    await prontaParaPagar();
    // The coupons are read inside the retried function, so a list that is still empty leads to
    // another try and not to a failure.
    return espero(() => {
      const todos = [...(pagina.querySelector('qor-pagamento-cupons')?.querySelectorAll('qor-cupom') ?? [])];
      expect(todos).not.toEqual([]);
      return todos.map(({ textContent }) => textContent.split('Este cupom')[0]); // leave out the time that is left
    });
  };
  const antes = await cupons();
  expect(lidos()).toBe(1);
  await abrirPagina('/minha-conta');
  // Only a used coupon in the state proves that the profile has loaded its own, longer list.
  // Without this wait, the comparison below could pass before anything was there to be filtered
  // out.
  await ate(get(CupomFacade).meusCupons$, (todos) => todos.some(({ utilizado }) => utilizado));
  await abrirPagina('/pagamento');
  expect(await cupons()).toEqual(antes);
});

it('a payment uses the promotion code and the coupons that the customer has kept, and no others', async () => {
  const { comprar, enviadas } = await abrir();
  const { compra, pagina } = await comprar();
  await apertar(pagina, 'Selecionar cupom de desconto');
  await naPagina('/pagamento/cupons');
  const cupons = await abrirPagina('/pagamento/cupons');

  // A value set from code goes unnoticed by a form control until an input event follows, hence the
  // event before the button is pressed.
  const ativar = async (codigo: string) => {
    const campo = cupons.querySelector('input') ?? expect.fail('no field');
    campo.value = codigo;
    campo.dispatchEvent(new Event('input', { bubbles: true }));
    await apertar(cupons, 'Ativar');
    await prontaParaPagar();
  };
  await ativar('FRETEZERO');
  expect(avisos().join()).toContain('o frete já é gratuito');
  // Spaces and small letters are accepted: ' dez ' becomes DEZ. The code before it brought only a
  // notice, so DEZ is the one that goes into the payment.
  await ativar(' dez ');
  expect(cupons.textContent).toContain('DEZ');
  // Declining the question has to keep the code; the request at the end still contains it.
  await apertar(cupons, 'Excluir código promocional');
  await responder('Não excluir');

  const marcar = (motivo: string) =>
    espero(() => {
      const todos = [...cupons.querySelectorAll<HTMLElement>('[role=checkbox]')];
      (todos.find(({ textContent }) => textContent.includes(motivo)) ?? expect.fail(motivo)).click();
    });
  await marcar('Produto em falta');
  await marcar('Atraso na entrega');
  await marcar('Indicação de amigos');
  // Four clicks leave two coupons marked, those of R$ 10,00 and R$ 5,00 in the summary below.
  await marcar('Indicação de amigos'); // unmarks the coupon again
  await apertar(cupons, 'Voltar');
  await naPagina('/pagamento');
  await prontaParaPagar();
  expect(texto(pagina.querySelector('qor-card-cupons-compra') ?? expect.fail('no coupons'))).toMatch(
    /Desconto Cupom Ativado R\$ 10,00 Remover Cupom Ativado R\$ 5,00 Remover Código DEZ Ativado/,
  );

  // Removing one of the two coupons on the payment page itself must also reach the request, which
  // then has a single coupon next to the code.
  await apertar(pagina, 'Remover');
  await pagar(pagina);
  await naPagina(`/compra-finalizada/${compra.id}`);
  expect(enviadas()).toMatchObject([{ codigo: 'DEZ', cupons: [{ codigo: 'CUPOM82' }] }]);
});

it('a purchase begins without the code and the cashback of an earlier one, whose payment a reload has interrupted', async () => {
  const { loja, comprar, enviadas, caixa } = await abrir();
  const { compra, pagina } = await comprar();
  get(CompraEmProcessoFacade).setCashback(10);
  get(DescontoFacade).validarCodigo('DEZ');
  await ate(get(DescontoFacade).codigoPromocional$, ({ codigo }) => codigo === 'DEZ');
  // The store's answer is held back so that the app restarts between the payment and its answer.
  // The wait for the new status makes sure that the store has already taken the payment by then.
  loja.ligar({ demorar: { '/loja/compras/processo/': 1000 } });
  await pagar(pagina);
  await espero(() => expect(compra.compra_status_id).not.toBe(CompraStatus.EM_PROCESSO_DE_COMPRA));
  await iniciar(loja);
  await abrirPagina('/loja');
  await naPagina(`/compra-finalizada/${compra.id}`);
  await abrirPagina(`/compra-finalizada/${compra.id}`);

  loja.ligar({ demorar: {} });
  const outra = await comprar();
  await pagar(outra.pagina);
  await naPagina(`/compra-finalizada/${outra.compra.id}`);
  expect(enviadas()).toMatchObject([{ codigo: 'DEZ', valor_cashback: 10 }, { codigo: null }]);
  // The second request is compared by its code only. The balance covers the cashback: had the 10
  // been used again, less than 20 would be left.
  expect(caixa.saldoCashback(ANA)).toBe(20);
});
