/*
 * Checks that account pages cope with answers that come late or not at all, with double presses
 * and with steps back in the history. The tests delay or lose answers through loja.ligar, act on
 * the page, and then compare the messages, the URL and the requests that the store received. Many
 * first open several pages on purpose, since the history they build decides where a step back
 * leads. Request counts show that nothing was sent twice.
 */
import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { avisos, colar, quaseCadastrado } from '@app/testing/conta';
import { tokenDoCliente } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  ate,
  BRUNO,
  digitar,
  entrar,
  get,
  iniciar,
  naPagina,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

const corpo = document.body;

/**
 * Opens no page itself, so a test can set faults or build a history first.
 */
const visitar = async (clienteId?: number) => {
  const aberta = await abrirLoja();
  if (clienteId) await entrar(aberta.loja, clienteId);
  return aberta;
};
/**
 * Fails the test at once if the field is missing, so callers get an element and never null.
 */
const campo = (pagina: HTMLElement, nome: string) =>
  pagina.querySelector<HTMLInputElement>(`[formcontrolname=${nome}]`) ?? expect.fail(`no "${nome}"`);

describe('a double press or a lost answer repeats nothing', () => {
  it('personal data confirmed with a double tap', async () => {
    const { loja, feitos } = await visitar(ANA);
    loja.ligar({ falhar: { 'GET /loja/clientes/enderecos': 500 } });
    const pagina = await abrirPagina('/minha-conta/dados-cadastrais');
    await apertar(pagina, 'Salvar');
    await digitar(corpo, 'Senha', 'segredo1');
    // The last argument is the number of presses. The second one must not send the data again.
    await apertar(corpo, 'Confirmar', 2);
    // The store couldn't send the addresses, so the app opens the profile instead of asking for an address.
    await naPagina('/minha-conta');
    expect(feitos('/clientes/edit')).toHaveLength(1);
  });

  it('the way back from the success message of a new password', async () => {
    const { loja } = await visitar(ANA);
    // Builds the history that the test relies on: one step back from the password page leads to
    // the profile, two steps lead to the favourites.
    for (const url of ['/favoritos', '/minha-conta', '/minha-conta/alterar-senha']) await abrirPagina(url);
    const pagina = await abrirPagina('/minha-conta/alterar-senha');
    await digitar(pagina, 'SENHA', 'segredo1');
    await apertar(pagina, 'Validar Senha');
    // Searches inside the form, so that the button of the form is pressed and not another "Voltar"
    // on the page.
    await apertar(pagina.querySelector('form') ?? pagina, 'Voltar');
    await apertar(pagina, 'Validar Senha'); // the password is still filled in
    await digitar(pagina, 'NOVA SENHA', 'segredo2');
    await digitar(pagina, 'Confirmar nova senha', 'segredo2');
    await apertar(pagina, 'Confirmar');
    await apertar(pagina, 'Fechar', 2);
    await naPagina('/minha-conta');
    // Closing twice must go back only once. The pause gives a delayed second step time to happen,
    // which would show as /favoritos.
    await pausa(1100);
    expect([get(Router).url, loja.mundo.conta.cadastro(ANA).senha]).toEqual(['/minha-conta', 'segredo2']);
  });

  it('the success message of a slow change closes by itself', async () => {
    const { loja } = await visitar(ANA);
    await abrirPagina('/minha-conta');
    const pagina = await abrirPagina('/minha-conta/alterar-senha');
    await digitar(pagina, 'SENHA', 'segredo1');
    await apertar(pagina, 'Validar Senha');
    await digitar(pagina, 'NOVA SENHA', 'segredo2');
    await digitar(pagina, 'Confirmar nova senha', 'segredo2');
    // The answer takes 1.5 seconds. Nobody presses "Fechar" below, so the message has to close and
    // lead back on its own.
    loja.ligar({ demorar: { '/clientes/alterar-senha': 1500 } });
    await apertar(pagina, 'Confirmar');
    await vejo('Senha alterada com sucesso!');
    await naPagina('/minha-conta');
  });

  it('a sign-up whose answer is lost, like the first answer to the check of the new account', async () => {
    const { loja, feitos } = await visitar();
    const pagina = await abrirPagina('/cadastrar');
    await quaseCadastrado(pagina);
    // Two answers are lost: the one to the sign-up and the first one to the login that checks
    // whether the account exists. The check may be repeated, the sign-up may not.
    loja.ligar({ perder: { '/clientes/add': 1, '/loja/logar': 1 } });
    await apertar(pagina, 'Avançar');
    await vejo('Dados salvos com sucesso');
    expect([feitos('/clientes/add').length, avisos()]).toEqual([1, ['Dados salvos com sucesso']]);
  });

  it('a new password whose answer is lost', async () => {
    const { loja, feitos } = await visitar(ANA);
    const pagina = await abrirPagina('/minha-conta/alterar-senha');
    await digitar(pagina, 'SENHA', 'segredo1');
    await apertar(pagina, 'Validar Senha');
    await digitar(pagina, 'NOVA SENHA', 'segredo2');
    await digitar(pagina, 'Confirmar nova senha', 'segredo2');
    loja.ligar({ perder: { '/clientes/alterar-senha': 1 } });
    await apertar(pagina, 'Confirmar', 2);
    await vejo('Senha alterada com sucesso!');
    // One request despite two presses and a lost answer. The success text is on the page itself,
    // so no separate message is expected.
    expect([feitos('/clientes/alterar-senha').length, avisos()]).toEqual([1, []]);
  });

  it('a forgotten password, replaced by a request whose answer is lost', async () => {
    const { loja, feitos } = await visitar();
    const pagina = await abrirPagina('/clientes/redefinirSenha/chave-valida');
    await digitar(pagina, 'Nova senha', 'segredo2');
    await digitar(pagina, 'Confirmar nova senha', 'segredo2');
    loja.ligar({ perder: { 'POST /clientes/redefinir-senha': 1 } });
    await apertar(pagina, 'Avançar');
    await vejo('Sua nova senha de acesso foi criada com sucesso.');
    // Counts only the POST requests to this path. Unlike the change of a known password, this one
    // also shows a message.
    expect([feitos('POST /loja/clientes/redefinir-senha').length, avisos()]).toEqual([
      1,
      ['Senha alterada com sucesso!'],
    ]);
    await apertar(pagina, 'Fazer login');
    await naPagina('/login');
  });

  it('a link sent again, to a number that was pasted', async () => {
    const { enviados } = await visitar();
    const pagina = await abrirPagina('/clientes/redefinirSenha');
    campo(pagina, 'contato').value = '+55 11 98765-1001';
    // Sets the whole value and fires a single input event, as a paste does. "+55 11 98765-1001"
    // must become 11987651001, without country code, spaces and hyphen.
    campo(pagina, 'contato').dispatchEvent(new Event('input', { bubbles: true }));
    await digitar(pagina, 'CPF ou CNPJ', '52998224725');
    await apertar(pagina, 'Avançar', 2);
    await vejo('Clique no link enviado para 11987651001');
    await apertar(pagina, 'Reenviar e-mail', 2);
    const pedido = expect.objectContaining({ contato: '11987651001' });
    await espero(() => expect(enviados('/recuperar-senha')).toHaveLength(2));
    // Four presses in two pairs may cause two requests. The pause would let a third one show up.
    await pausa(50);
    expect(enviados('/recuperar-senha')).toEqual([pedido, pedido]);
  });
});

describe('a customer who goes back before the answer is told the result', () => {
  const novaSenha = async (pagina: HTMLElement) => {
    // The label is "Nova senha" on one page and "NOVA SENHA" on the other, so only the letter that
    // both start with is given.
    await digitar(pagina, 'N', 'segredo2');
    await digitar(pagina, 'Confirmar nova senha', 'segredo2');
  };
  // A row holds the page, the endpoint, the customer if one is needed, the steps that fill in the
  // form and the success text.
  it.each<[string, string, number | undefined, (pagina: HTMLElement) => Promise<void>, string]>([
    ['/clientes/redefinirSenha/chave-valida', '/redefinir-senha', undefined, novaSenha, 'Senha alterada com sucesso!'],
    [
      '/minha-conta/alterar-senha',
      '/clientes/alterar-senha',
      ANA,
      async (pagina) => {
        await digitar(pagina, 'SENHA', 'segredo1');
        await apertar(pagina, 'Validar Senha');
        await novaSenha(pagina);
      },
      'Senha alterada com sucesso!',
    ],
    ['/minha-conta/excluir-conta', '/clientes/solicitacoes', ANA, async () => undefined, 'Solicitação enviada!'],
  ])('%s', async (url, chamada, clienteId, preencher, sucesso) => {
    const { loja, feitos } = await visitar(clienteId);
    let logins = 0;
    // The first round is refused with status 400. In the second, 0 is falsy, so falhar becomes {}
    // and the request succeeds.
    for (const falha of [400, 0]) {
      // Gives the step back a known target in each round.
      await abrirPagina('/ofertas');
      const pagina = await abrirPagina(url);
      await preencher(pagina);
      // Counted after filling in the form, because checking the current password is itself a
      // request to /loja/logar.
      logins = feitos('/loja/logar').length;
      // The delay of 400 ms keeps the answer away until the customer has left the page.
      loja.ligar({ demorar: { [`POST ${chamada}`]: 400 }, falhar: falha ? { [`POST ${chamada}`]: falha } : {} });
      await apertar(pagina, /^(Avançar|Confirmar|Enviar Solicitação)$/);
      get(Location).back();
      await naPagina('/ofertas');
      // Nothing may be announced yet, since the answer is still on its way.
      expect(avisos()).toEqual([]);
      await espero(() => expect(avisos()).toEqual([falha ? 'Falha encenada' : sucesso]));
      // The next round needs an empty list, or its check right after the step back would find this
      // message.
      await espero(() => expect(avisos()).toEqual([]));
    }
    // The late answer must neither move the customer away from /ofertas nor start a login.
    expect([get(Router).url, feitos('/loja/logar').length]).toEqual(['/ofertas', logins]);
  });
});

it('a new password without a token for the login leads to the login page', async () => {
  const { loja, feitos } = await visitar();
  const pagina = await abrirPagina('/clientes/redefinirSenha/chave-valida');
  await digitar(pagina, 'Nova senha', 'segredo2');
  await digitar(pagina, 'Confirmar nova senha', 'segredo2');
  // Reports success, but the empty cliente carries no token, so the app can't log the customer in
  // directly.
  loja.ligar({ responder: { '/redefinir-senha': { success: true, cliente: {}, message: 'Pronto' } } });
  await apertar(pagina, 'Avançar');
  await apertar(pagina, 'Fazer login');
  await naPagina('/login');
  expect(feitos('/loja/logar')).toEqual([]);
});

it('the profile opens with an invalid birth date, which can be corrected', async () => {
  const { loja } = await abrirLoja();
  // Changed before the login, so that the app never sees a valid date.
  Object.assign(loja.mundo.conta.cadastro(ANA).cliente, {
    data_nascimento: '0000-00-00',
    data_nascimento_formatada: '00/00/0000',
  });
  await entrar(loja, ANA);
  await abrirPagina('/minha-conta');
  // The two labels follow each other directly, which means that no date is shown between them.
  await vejo('Data de NascimentoTelefone');
  const nascimento = campo(await abrirPagina('/minha-conta/dados-cadastrais'), 'data_nascimento');
  // The invalid date must not fill or lock the field, or the customer couldn't enter the right
  // one.
  expect([nascimento.value, nascimento.disabled]).toEqual(['', false]);
});

describe('the code for a mobile number', () => {
  it.each(['before', 'after'])('goes to the typed number if the record arrives %s the first press', async (quando) => {
    const { loja, enviados } = await abrirLoja();
    // Stores the token before the app starts, so the customer is logged in while the record still
    // needs two seconds.
    localStorage.setItem('cliente-token', tokenDoCliente(BRUNO));
    loja.ligar({ demorar: { '/cliente/index': 2000 } });
    await iniciar(loja);
    const pagina = await abrirPagina('/validar-telefone');
    const chegarCadastro = async () => {
      await ate(get(ClienteFacade).cliente$, Boolean);
      TestBed.tick(); // updates the page
    };
    const pedirCodigo = async () => {
      await apertar(pagina, 'Confirmar');
      await vejo('Reenviar código', pagina);
    };
    await digitar(pagina, 'Número de Celular', '11911112222');
    // In the "before" case the record arrives after the number was typed and must not overwrite
    // it. In the other case the code is requested first, and the record arrives while the boxes
    // are shown.
    if (quando === 'before') await chegarCadastro();
    await pedirCodigo();
    await chegarCadastro();
    await apertar(pagina, 'Voltar');
    await pedirCodigo(); // the typed number is still filled in
    await apertar(pagina, 'Voltar');
    await digitar(pagina, 'Número de Celular', '11933334444');
    await pedirCodigo();
    // Bruno's recorded number must not appear: the first two requests carry the typed number, the
    // third its replacement.
    expect(enviados('/solicitar_sms_pin')).toEqual([
      { telefone_celular: '11911112222' },
      { telefone_celular: '11911112222' },
      { telefone_celular: '11933334444' },
    ]);
  });

  it('is sent automatically after a change of the number, but not when a link opens the page', async () => {
    const { loja, feitos } = await abrirLoja();
    // Set before the app starts, so that it runs with the validation by SMS code switched on from
    // the beginning.
    loja.ligar({ parametros: { pin_ativo: true } });
    await iniciar(loja);
    await entrar(loja, ANA);
    const link = await abrirPagina('/validar-telefone/minha-conta');
    await vejo('Reenviar código');
    await pausa(50);
    // Opening the link shows the boxes for the code but must not send an SMS.
    expect(feitos('/solicitar_sms_pin')).toEqual([]);
    await apertar(link, 'Reenviar código');
    // Matches any time from 4:50 to 4:59, so the check doesn't depend on the exact second; 299
    // seconds, for example, are shown as 4:59.
    await vejo('Seu código é válido por 4:5');

    const pagina = await abrirPagina('/minha-conta/dados-cadastrais');
    await digitar(pagina, 'CELULAR', '11911112222');
    await apertar(pagina, 'Salvar');
    await digitar(corpo, 'Senha', 'segredo1');
    await apertar(corpo, 'Confirmar');
    await naPagina('/validar-telefone/minha-conta?redirectTo=%2Fminha-conta');
    // One request came from the button above, the second must come by itself after the change of
    // the number.
    await espero(() => expect(feitos('/solicitar_sms_pin')).toHaveLength(2));
    await colar(await abrirPagina(get(Router).url), '123456');
    await apertar(corpo, 'Validar');
    await responder('Acessar a Loja');
    await naPagina('/minha-conta');
    // The page that asked for the SMS code is no longer in the history, so a step back skips it.
    get(Location).back();
    await pausa(100);
    expect(get(Router).url).not.toContain('/validar-telefone/minha-conta?');
    // Going back must not send a third code.
    expect(feitos('/solicitar_sms_pin')).toHaveLength(2);
  });
});

it('new terms of use are accepted before a number is validated', async () => {
  const { loja } = await abrirLoja();
  // The slow answer about the code arrives after the page of the terms has opened. The pause of
  // 400 ms below outlasts its 300 ms, so it has had its chance to lead the customer away.
  loja.ligar({ parametros: { pin_ativo: true }, demorar: { '/clientes/otp': 300 } });
  await iniciar(loja);
  loja.mundo.conta.cadastro(BRUNO).termosPendentes = true;
  await abrirPagina('/ofertas');
  await entrar(loja, BRUNO);
  await naPagina('/termos-uso?page=atualizacao');
  await pausa(400);
  const termos = await abrirPagina('/termos-uso?page=atualizacao');
  termos.querySelector<HTMLElement>('[role=checkbox]')?.click();
  // The approval reaches the store but its first answer is lost. It must still count as accepted,
  // and the login must survive.
  loja.ligar({ perder: { '/aprovar': 1 } });
  await apertar(termos, 'Confirmar');
  await naPagina('/validar-telefone?redirectTo=%2Fofertas');
  expect(get(ClienteTokenService).getToken()).toBe(tokenDoCliente(BRUNO));
});

it('a login leads to the page that was asked for, after new terms of use were accepted', async () => {
  const { loja } = await abrirLoja();
  loja.mundo.conta.cadastro(ANA).termosPendentes = true;
  await abrirPagina('/ofertas');
  // The target has to outlast the detour: the URL of the terms doesn't name /favoritos, yet the
  // customer must end there and not at /ofertas.
  const login = await abrirPagina('/login?redirectTo=%2Ffavoritos');
  await digitar(login, 'Email', 'ana@mercado-demo.example');
  await digitar(login, 'Senha', 'segredo1');
  await apertar(login, 'Entrar');
  await naPagina('/termos-uso?page=atualizacao');
  const termos = await abrirPagina('/termos-uso?page=atualizacao');
  termos.querySelector<HTMLElement>('[role=checkbox]')?.click();
  await apertar(termos, 'Confirmar');
  await naPagina('/favoritos');
});

it('"back" leads past the login page that opens in place of a customer’s page', async () => {
  await visitar(ANA);
  for (const url of ['/ofertas', '/minha-conta', '/menu']) await abrirPagina(url);
  // After the logout /menu can still be opened, but /minha-conta can't, so the login page takes
  // its place in the history.
  get(ClienteFacade).logout();
  await naPagina('/loja');
  get(Location).back();
  await naPagina('/menu');
  get(Location).back();
  await naPagina('/login?redirectTo=%2Fminha-conta');
  // This step must reach /ofertas. If it led to /minha-conta again, the login page would reopen
  // and the customer could not get past it.
  get(Location).back();
  await naPagina('/ofertas');
});
