/*
 * Opens account pages against a demo store that is told to refuse, garble or lose answers, and
 * checks what the customer then reads. A test opens the store, logs a customer in where one is
 * needed, switches faults on with loja.ligar and then acts on the page. The faults are state of
 * that store and last beyond a single step, so tests clear or replace them before trying again.
 * Waits come before checks that something is absent, because a late message or redirect would
 * otherwise go unnoticed.
 */
import { Router } from '@angular/router';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { TermosUsoFacade } from '@app/state/catalogue-customer/termos-de-uso/termos-uso.facade';
import { avisos, quaseCadastrado } from '@app/testing/conta';
import { tokenDoCliente, todasAsTentativas } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  CENTRO,
  digitar,
  entrar,
  get,
  iniciar,
  naPagina,
  PAO,
  pausa,
  vejo,
} from '@app/testing/visit';

const corpo = document.body;

/**
 * Logs in before the page opens, so the page starts with the customer already known. Without
 * clienteId the visitor stays a guest.
 */
const aberta = async (url: string, clienteId?: number) => {
  const { loja, feitos } = await abrirLoja();
  if (clienteId) await entrar(loja, clienteId);
  return { loja, feitos, pagina: await abrirPagina(url) };
};

/**
 * Looks for the password prompt in the whole body, because it need not be rendered inside the
 * page's own element.
 */
const salvar = async (pagina: HTMLElement) => {
  await apertar(pagina, 'Salvar');
  await digitar(corpo, 'Senha', 'segredo1');
  await apertar(corpo, 'Confirmar');
};

describe('a refusal is shown, and the page stays open', () => {
  // A row holds the title, the page, the endpoint that refuses, the customer (undefined for a
  // guest) and the presses that send the request.
  it.each<[string, string, string, number | undefined, (pagina: HTMLElement) => Promise<unknown>]>([
    ['a sign-up', '/cadastrar', '/clientes/add', undefined, (pagina) => apertar(pagina, 'Avançar')],
    ['personal data', '/minha-conta/dados-cadastrais', '/clientes/edit', ANA, salvar],
    ['a code by SMS', '/validar-telefone', '/solicitar_sms_pin', ANA, (pagina) => apertar(pagina, 'Confirmar')],
    [
      'the password of the cashback',
      '/cashback/alterar-senha',
      '/cashback/alterar-senha',
      ANA,
      async (pagina) => {
        await digitar(pagina, 'Nova senha', '123456');
        await digitar(pagina, 'Confirmar nova senha', '123456');
        await apertar(pagina, 'Alterar Senha');
      },
    ],
    [
      'an invitation to a list',
      '/compartilhar-lista/vaquinha-do-escritorio-35',
      '/aceitar_convite',
      ANA,
      (pagina) => apertar(pagina, 'Participar da Lista'),
    ],
  ])('%s', async (_, url, endereco, clienteId, pedir) => {
    const { loja, pagina } = await aberta(url, clienteId);
    // Only the sign-up row has no customer, and its form has to be prepared before "Avançar" can
    // send it.
    if (!clienteId) await quaseCadastrado(pagina);
    // A store can refuse with an error status or with a normal reply that says success: false.
    // Both run on the same open page, so the second round also proves that the page still works
    // after the first refusal.
    for (const [interruptores, texto] of [
      [{ falhar: { [endereco]: 400 } }, 'Falha encenada'],
      [{ responder: { [endereco]: { success: false, message: 'Hoje não' } } }, 'Hoje não'],
    ] as const) {
      // The empty objects come before the spread, so each round replaces one of them and clears
      // the other. In the second round falhar is {} again; otherwise the 400 would still hide the
      // reply "Hoje não".
      loja.ligar({ falhar: {}, responder: {}, ...interruptores });
      await pedir(pagina);
      // Accepts further messages, because the one from the first round may still be open in the
      // second.
      await espero(() => expect(avisos()).toEqual(expect.arrayContaining([texto])));
    }
    // Leaves time for an unwanted redirect or an extra message to appear before the final
    // comparison.
    await pausa(50);
    // The first of the two messages may have closed by now: compare only the messages that are still open.
    const ditos = ['Falha encenada', 'Hoje não'].slice(-avisos().length);
    // With two open messages slice(-2) keeps both texts, with one slice(-1) keeps "Hoje não". With
    // none, slice(-0) returns both texts, so the comparison with an empty list fails.
    expect([get(Router).url, avisos()]).toEqual([url, ditos]);
  });

  it.each<[string, string, string, string, (pagina: HTMLElement) => Promise<unknown>]>([
    [
      'personal data',
      '/minha-conta/dados-cadastrais',
      '/clientes/edit',
      'Dados salvos com sucesso',
      async (pagina) => {
        await digitar(pagina, 'CELULAR', '11987650000');
        // The save carries a cleared field as well as a changed one.
        await digitar(pagina, 'TELEFONE', '');
        await salvar(pagina);
      },
    ],
    [
      'an invitation to a list',
      '/compartilhar-lista/vaquinha-do-escritorio-35',
      '/aceitar_convite',
      'Convite aceito com sucesso!',
      (pagina) => apertar(pagina, 'Participar da Lista'),
    ],
  ])('but %s counts as done if only the answer was lost', async (_, url, endereco, feito, pedir) => {
    const { loja, pagina } = await aberta(url, ANA);
    // With 1 only the first answer is lost, unlike the value true in the tests without a
    // connection. The customer must read the success text and no connection error.
    loja.ligar({ perder: { [endereco]: 1 } });
    await pedir(pagina);
    await vejo(feito);
    expect(corpo.textContent).not.toContain('Erro de conexão');
  });

  it('a reply without its data counts as a refusal', async () => {
    const { loja, pagina } = await aberta('/validar-telefone', ANA);
    // An empty object has neither a success flag nor a message, so the app has to fall back on its
    // general error text.
    loja.ligar({ responder: { '/clientes/otp': {} } });
    await apertar(pagina, 'Confirmar');
    await espero(() => expect(avisos()).toEqual(['Erro desconhecido.']));
  });
});

it('coupons that could not be read are not shown as none', async () => {
  const { loja, pagina } = await aberta('/minha-conta', ANA);
  // Set only after the profile has opened, so the failure hits the coupon page. Two endpoints
  // fail, but a single message is expected.
  loja.ligar({ falhar: { '/cupom_credito': 400, '/clientes/enderecos': 400 } });
  const cupons = await abrirPagina('/minha-conta/cupons-de-credito');
  await vejo('Não foi possível carregar os cupons.');
  expect([avisos(), cupons.textContent]).toEqual([['Falha encenada'], expect.not.stringContaining('Nenhum cupom')]);
  loja.ligar({ falhar: {} });
  await apertar(cupons, 'Tentar novamente');
  await espero(() => expect(cupons.querySelector('qor-cupom')).not.toBeNull());
  // The profile opened earlier must not claim that there are no coupons either.
  expect(pagina.textContent).not.toContain('Nenhum cupom');
});

it('terms and privacy policy that could not be read are requested again with the next press', async () => {
  const { loja } = await abrirLoja();
  // The faults are on before the page opens, so anything it loads in advance fails too.
  loja.ligar({ falhar: { '/termos_uso/vigente': 500, '/paginas/index': 500 } });
  const pagina = await abrirPagina('/cadastrar');
  await quaseCadastrado(pagina);
  for (const [botao, titulo] of [
    ['termos de uso', 'Termo De Uso'],
    ['Política de Privacidade', 'Políticas de Privacidade'],
  ] as const) {
    // Waits until older messages have closed; otherwise the check below could find the error of an
    // earlier request instead of the one from this press.
    await espero(() => expect(avisos()).toEqual([]));
    loja.ligar({ falhar: { '/termos_uso/vigente': 500, '/paginas/index': 500 } });
    await apertar(pagina, botao);
    await vejo('Erro interno do servidor.');
    expect(corpo.textContent).not.toContain(titulo);
    loja.ligar({ falhar: {} });
    // The same button on the same page must now send a new request instead of reusing the failure.
    await apertar(pagina, botao);
    await vejo(titulo);
    await apertar(corpo, 'Fechar');
  }
});

it('the page of the terms says that they could not be read, also once the approval is known', async () => {
  const { loja } = await abrirLoja();
  await entrar(loja, ANA);
  loja.ligar({ falhar: { '/termos_uso/vigente': 500 } });
  const pagina = await abrirPagina('/termos-uso');
  await vejo('Não foi possível carregar os termos de uso.', pagina);
  // Fetches the approval while the terms are still missing. The pause lets its answer arrive, and
  // the retry button must still be there afterwards.
  get(TermosUsoFacade).getAprovacaoPendente();
  await pausa(50);
  loja.ligar({ falhar: {} });
  await apertar(pagina, 'Tentar novamente');
  await vejo('Versão dos termos de uso', pagina);
});

it('a customer whose record can not be read stays logged in', async () => {
  const { loja } = await aberta('/loja', ANA);
  loja.ligar({ falhar: { '/cliente/index': 500 } });
  // Starts the app again with the fault on, so the record is missing from the beginning although
  // the login remains.
  await iniciar(loja);
  const dados = await abrirPagina('/minha-conta/dados-cadastrais');
  await vejo('Não foi possível carregar os seus dados.', dados);
  await vejo('Compra 8700', await abrirPagina('/minha-conta/historico-de-compras'));
  await vejo('Deslogar', await abrirPagina('/menu'));
  // Puts the goods straight into the store's data, so that the cart can be checked out without the
  // customer's record.
  loja.mundo.compras.incluir({ clienteId: ANA, sessaoId: '' }, CENTRO, [{ mercadoria_id: PAO, quantidade: 20 }]);
  await apertar(await abrirPagina('/carrinho'), /Finalizar Compra/);
  await naPagina('/resumo-compra');
  const perfil = await abrirPagina('/minha-conta');
  await vejo('Não foi possível carregar os seus dados.', perfil);
  loja.ligar({ falhar: {} });
  await apertar(perfil, 'Tentar novamente');
  await vejo('Ana Souza', perfil);
});

it('a customer’s record that could not be read is known from the next page on', async () => {
  const { loja } = await abrirLoja();
  const profile = async () => (await abrirPagina('/minha-conta')).textContent;
  loja.ligar({ falhar: { '/cliente/index': todasAsTentativas(500) } });
  get(ClienteFacade).login({ usuario: 'ana@mercado-demo.example', password: 'segredo1', captchaToken: '' });
  await vejo('Erro interno do servidor.');
  // The fault is not cleared here: opening the next page must be enough to get the record.
  expect(await profile()).toContain('Ana Souza');
});

describe('a status 401 for a password', () => {
  it('says that the current one was mistyped', async () => {
    const { loja, pagina } = await aberta('/minha-conta/alterar-senha', ANA);
    loja.ligar({ falhar: { '/loja/logar': 401 } });
    await digitar(pagina, 'SENHA', 'errada');
    await apertar(pagina, 'Validar Senha');
    await vejo('Senha atual incorreta');
    // A wrong password must not be taken for an expired login, so this leaves time for a logout
    // that should not come.
    await pausa(100);
    expect(get(ClienteTokenService).getToken()).toBe(tokenDoCliente(ANA));
  });

  it('ends the login only if it has expired', async () => {
    const { loja, feitos, pagina } = await aberta('/minha-conta/dados-cadastrais', ANA);
    // Opening the page has already read the record, so the later check counts from here.
    const lidos = feitos('/cliente/index').length;
    loja.ligar({ falhar: { '/clientes/edit': 401 } });
    await salvar(pagina);
    // After the 401 the app reads the record once more. That read succeeds, which shows that the
    // login is still valid, and the token stays.
    await espero(() => expect(feitos('/cliente/index')).toHaveLength(lidos + 1));
    await pausa(50);
    expect(get(ClienteTokenService).getToken()).toBe(tokenDoCliente(ANA));

    // Now the login itself has expired, so the same save must end with an empty token.
    loja.ligar({ tokens_expirados: true });
    await salvar(pagina);
    await espero(() => expect(get(ClienteTokenService).getToken()).toBe(''));
  });
});

describe('a login by phone that is refused', () => {
  // The first text has a dialog of its own; the other one is quoted inside a general dialog.
  it.each([
    ['Telefone celular não cadastrado para este CPF', /Telefone celular não cadastrado!/],
    ['Muitas tentativas', /Número de celular não validado!.*Muitas tentativas/],
  ])('for “%s” is told once', async (error, dialogo) => {
    const { loja, pagina } = await aberta('/validar-telefone/login');
    loja.ligar({ responder: { solicitar_pin: { success: false, error } } });
    await digitar(pagina, 'CPF', '52998224725');
    await digitar(pagina, 'Número de Celular', '11987651001');
    await apertar(pagina, 'Confirmar');
    await vejo(dialogo);
    await pausa(50);
    // The dialog already tells the reason, so no message may repeat it.
    expect(avisos()).toEqual([]);
  });
});

describe('without a connection', () => {
  it.each([
    [
      'a login by phone',
      '/validar-telefone/login',
      'solicitar_pin',
      undefined,
      async (pagina: HTMLElement) => {
        await digitar(pagina, 'CPF', '52998224725');
        await digitar(pagina, 'Número de Celular', '11987651001');
        await apertar(pagina, 'Confirmar');
      },
    ],
    [
      'the current password',
      '/minha-conta/alterar-senha',
      '/loja/logar',
      ANA,
      async (pagina: HTMLElement) => {
        await digitar(pagina, 'SENHA', 'segredo1');
        await apertar(pagina, 'Validar Senha');
      },
    ],
  ])('%s shows only the connection error', async (_, url, endereco, clienteId, pedir) => {
    const { loja, pagina } = await aberta(url, clienteId);
    loja.ligar({ perder: { [endereco]: true } });
    await pedir(pagina);
    await vejo('Erro de conexão à Internet.');
    await pausa(50);
    // A lost connection says nothing about the number or the password, so neither may be called
    // wrong.
    expect(corpo.textContent).not.toMatch(/não validado|Senha atual incorreta/);
  });
});
