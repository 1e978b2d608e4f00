/*
 * Drives the purchase pages as a customer would, against a simulated store, and checks both the
 * text on the page and the requests sent. A test opens the store, signs in and opens a page by its
 * path. `loja.ligar` sets failures, delays and prepared answers, and must come before the action
 * whose request it should affect. Changes to `loja.mundo` play what happens at the store
 * meanwhile, so a page shows them only after reading again.
 */
import { subMinutes } from 'date-fns';
import { omit } from 'es-toolkit';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { RequestStatus } from '@app/state/base/request-status';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { avisos } from '@app/testing/conta';
import { agenda } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  ate,
  CENTRO,
  digitar,
  entrar,
  get,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

const COMPRA = '/minha-conta/detalhes-compra/8705';

describe('a purchase that could not be read', () => {
  // Each row has the end of the path and a text that appears only once the purchase has loaded:
  // first the purchase's page, then its products.
  it.each([
    ['', 'Rastrear Compra'],
    ['/itens', 'Bebidas'],
  ])('is reported, and can be requested again: "%s"', async (parte, conteudo) => {
    const { loja } = await abrirLoja();
    await entrar(loja);
    // In the list of purchases, the server may leave out the products and payments.
    const data = loja.mundo.compras.todas.map((compra) => omit(compra, ['produtos', 'compra_pagamentos']));
    // The history is opened first so that the state already holds purchase 8705 without products
    // and payments. The page must treat that one as absent, not show it half empty.
    loja.ligar({ responder: { '/loja/compras/N': { data } } });
    await vejo('Compra 8705', await abrirPagina('/minha-conta/historico-de-compras'));
    // The questions about the purchase load after the purchase itself has failed to load. They must not hide the error
    // message.
    loja.ligar({ falhar: { 'loja/compra/8705': 422 }, demorar: { 'compra-respostas': 100 } });
    const pagina = await abrirPagina(COMPRA + parte);
    await vejo('Não foi possível carregar a compra.', pagina);
    // The pause of 200 ms outlasts the 100 ms by which the questions are delayed, so the second
    // check runs after their arrival.
    await pausa(200);
    await vejo('Não foi possível carregar a compra.', pagina);
    // An empty `falhar` ends the failure, so the retry can succeed.
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    await vejo(conteudo, pagina);
  });
});

it('a purchase is cancelled once, though the button is pressed twice, and a failure keeps the reason', async () => {
  const { enviados, loja } = await abrirLoja();
  await entrar(loja);
  const pagina = await abrirPagina('/minha-conta/detalhes-compra/8704');
  await vejo('Aguardando atendimento', pagina);
  await apertar(pagina, 'Mais opções');
  await apertar(pagina, 'Cancelar compra');
  await digitar(pagina, 'Informe suas observações', 'Desisti');
  // Set before the confirmation, so the first attempt fails with a 500.
  loja.ligar({ falhar: { '/compras/delete/': 500 } });
  await apertar(pagina, 'Confirmar', 2);
  await vejo('Erro interno do servidor.');
  // The delay of three seconds keeps the second request open long enough for another attempt to
  // overlap with it.
  loja.ligar({ falhar: {}, demorar: { '/compras/delete/': 3000 } });
  await apertar(pagina, 'Mais opções');
  await apertar(pagina, 'Cancelar compra');
  // The reason isn't typed again. This confirmation works only if the text survived the failure.
  await apertar(pagina, 'Confirmar', 2);
  // Wait for the second request. Then try to cancel again before the server answers: no third request may be sent.
  await espero(() => expect(enviados('/compras/delete/8704')).toHaveLength(2));
  // Calls the facade directly, past the page's own controls, to show that the state itself holds
  // back a request while another is running.
  get(CompraFacade).cancelarCompra(8704, 0, 'Desisti');
  await vejo('Cancelada', pagina);
  // Four presses and one direct call give two requests: one that failed and one that succeeded.
  // The equal bodies show that the reason was kept.
  expect(enviados('/compras/delete/8704')).toEqual([{ observacao: 'Desisti' }, { observacao: 'Desisti' }]);
});

it('a purchase can’t be cancelled while a wallet’s code may still pay it', async () => {
  const { enviados, loja } = await abrirLoja();
  const { compras } = loja.mundo;
  // The purchase is created straight in the store's data, without going through the checkout
  // pages.
  const { carrinho_id } = compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 2 }]);
  const entrega = { endereco_id: 503, tipo_entrega_id: 12, data_entrega: agenda(12)[1]?.key ?? null };
  const dono = { clienteId: ANA, sessaoId: '' };
  const compra = compras.criar(dono, CENTRO, { carrinho_id, ...entrega, taxa_de_servico: null });
  // A payment code created just now. The purchase will hold this same object, so changing
  // `created` later changes the payment too.
  const codigo = { id: 1, carteira_digital: true, created: new Date().toISOString(), forma_pagamento: { id: 26 } };
  Object.assign(compra, { compra_pagamentos: [codigo] });
  loja.ligar({ nunca_paga: true });
  await entrar(loja);
  const pagina = await abrirPagina(`/minha-conta/detalhes-compra/${compra.id}`);
  const cancelar = async () => {
    await apertar(pagina, 'Mais opções');
    await apertar(pagina, 'Cancelar compra');
    await digitar(pagina, 'Informe suas observações', 'Desisti');
    await apertar(pagina, 'Confirmar');
  };
  await cancelar();
  await vejo('O código desta compra ainda pode ser pago.');
  // The refusal comes before any request: the store must not be asked at all.
  expect(enviados('/compras/delete/')).toEqual([]);

  // Moves the code six minutes into the past. The same steps then succeed, so the code must count
  // as no longer payable by that age.
  codigo.created = subMinutes(new Date(), 6).toISOString();
  await cancelar();
  await vejo('Cancelada', pagina);
});

it('a purchase is repeated only if the customer confirms it', async () => {
  const { loja } = await abrirLoja();
  // The cart starts with one `PAO`, so the test can tell added items from those already there.
  const carrinho = loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [
    { mercadoria_id: PAO, quantidade: 1 },
  ]);
  await entrar(loja);
  // Opens a purchase, asks to repeat it and answers the dialog with the given button.
  const repetir = async (compra: number, resposta: string) => {
    await apertar(await abrirPagina(`/minha-conta/detalhes-compra/${compra}`), 'Repetir Compra');
    await responder(resposta, 'Deseja repetir a compra?');
  };
  await repetir(8705, 'Cancelar');
  await repetir(8704, 'Repetir a compra');
  await vejo('Itens adicionados ao carrinho!');
  // The declined 8705 adds nothing. The confirmed 8704 brings ten, and 1 + 10 = 11 in one line:
  // the repeat raises the quantity of the existing line. An extra line would fail the test,
  // because `toMatchObject` also compares the length of arrays.
  expect(carrinho.linhas).toMatchObject([{ mercadoria_id: PAO, quantidade: 11 }]);
});

it('after a refused cancellation the purchase is shown with its current status', async () => {
  const { loja } = await abrirLoja();
  await entrar(loja);
  const pagina = await abrirPagina('/minha-conta/detalhes-compra/8704');
  await vejo('Aguardando atendimento', pagina);
  // `expect.fail` throws, so `dela` is never undefined afterwards.
  const dela = loja.mundo.compras.todas.find(({ id }) => id === 8704) ?? expect.fail('no purchase');
  // Changed after the page has loaded, so the page still offers the cancellation that the store
  // will now refuse.
  Object.assign(dela, { status_cliente: 'Em entrega', efetuar_cancelamento: false });
  await apertar(pagina, 'Mais opções');
  await apertar(pagina, 'Cancelar compra');
  await digitar(pagina, 'Informe suas observações', 'Desisti');
  await apertar(pagina, 'Confirmar');
  await vejo('Esta compra não pode mais ser cancelada.');
  // The new status was set only in the store's data, so seeing it means the page read the purchase
  // again after the refusal.
  await vejo('Em entrega', pagina);
});

it('a purchase and the order of the history are read again with each visit', async () => {
  const { loja } = await abrirLoja();
  await entrar(loja);
  const historico = await abrirPagina('/minha-conta/historico-de-compras');
  await vejo('Compra 8704', historico);
  const compras = loja.mundo.compras.todas;
  const antiga = compras.find(({ id }) => id === 8704) ?? expect.fail('no purchase');
  // The copy is made before `antiga` changes, so 8999 keeps the old status. It goes to the front
  // of the store's list, where the history should show it.
  compras.unshift({ ...antiga, id: 8999 });
  Object.assign(antiga, { status_cliente: 'Em entrega', efetuar_cancelamento: false });

  const pagina = await abrirPagina('/minha-conta/detalhes-compra/8704');
  await vejo('Em entrega', pagina);
  await apertar(pagina, 'Mais opções');
  // Wait for an entry of the open menu first. Without it, the missing "Cancelar compra" would
  // prove nothing.
  await vejo('Criar lista', pagina);
  expect(pagina.textContent).not.toContain('Cancelar compra');

  // The new result is ignored and `historico` is used again: the test relies on the history page
  // being kept while the purchase was open.
  await abrirPagina('/minha-conta/historico-de-compras');
  await vejo('Compra 8999', historico);
  // A function, so the page is read at the moment of the check. Only the first tab counts, since
  // the second can list the same purchases.
  const numeros = () =>
    [...historico.querySelectorAll('qor-tab:first-child qor-compra-card b:first-child')].map(
      ({ textContent }) => textContent,
    );
  expect(numeros().indexOf('Compra 8999')).toBeLessThan(numeros().indexOf('Compra 8704'));
});

it('the purchase in front is read again, without a trace, when the customer returns to the app', async () => {
  const { feitos, loja } = await abrirLoja();
  await entrar(loja);
  const historico = await abrirPagina('/minha-conta/historico-de-compras');
  await vejo('Aguardando atendimento', historico);
  const pagina = await abrirPagina('/minha-conta/detalhes-compra/8704');
  await vejo('Aguardando atendimento', pagina);
  // The requests for the list so far, compared later to show that the history behind the purchase
  // isn't read again.
  const lidas = feitos('/loja/compras/N');
  const voltar = () => document.dispatchEvent(new Event('visibilitychange'));
  const voltarDepoisDe = async (status_cliente: string) => {
    // The customer returns during an outage: the app tries four times, then again at the next chance.
    loja.recusas.length = 0;
    // The failure covers every path with `/compra`, so the read started by the return can't
    // succeed yet.
    loja.ligar({ falhar: { '/compra': 503 } });
    voltar();
    // More than three refusals means that the first try and its three repeats have all failed.
    await espero(() => expect(loja.recusas.length).toBeGreaterThan(3));
    // Leaves time for a message to appear before the test checks that none did.
    await pausa(100);
    expect(avisos()).toEqual([]);
    expect(document.body.textContent).not.toContain('Tentar novamente');
    loja.ligar({ falhar: {} });
    // The failure ends and the status changes before `avisarDeVolta`, so that the read it triggers
    // finds the new status.
    Object.assign(loja.mundo.compras.todas.find(({ id }) => id === 8704) ?? {}, { status_cliente });
    avisarDeVolta();
  };
  await voltarDepoisDe('Saiu para entrega');
  await vejo('Saiu para entrega', pagina);
  expect(feitos('/loja/compras/N')).toEqual(lidas);

  await abrirPagina('/minha-conta/historico-de-compras');
  // The history skips its refresh while a list is loading, so the test waits for the purchases
  // before it plays the return.
  await ate(get(CompraFacade).listas$, ({ compras }) => compras === RequestStatus.SUCCESS);
  await voltarDepoisDe('Na portaria');
  await vejo('Na portaria', historico);
});
