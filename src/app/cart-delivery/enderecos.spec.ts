/*
 * Tests the address form and the question about a CEP in the running app, with a simulated store
 * behind it. In the first group, `abrir` logs in, chooses an address through `EnderecoFacade` and
 * opens the form. The tests then type and press like a customer, and compare the messages, the
 * page and the addresses in the store. Where the moment of an answer matters, a `Subject` replaces
 * the API call and answers when the test says so. The second group subscribes to `validarCep` and
 * records what it emits.
 */
import { Location } from '@angular/common';
import { Router } from '@angular/router';
import { NEVER, Subject } from 'rxjs';
import { ValidarCepContainerService } from '@app/cart-delivery/validar-cep/validar-cep.container.service';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { type Endereco } from '@app/core/models/endereco';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ManterCarrinhoService } from '@app/state/cart-checkout/carrinho/manter-carrinho.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  digitar,
  entrar,
  get,
  naPagina,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

const corpo = document.body;

describe('the address page', () => {
  // `selecionado` is the id of the address to change, null for a new one, or 'para entrega' for a
  // new one that also becomes the delivery address.
  const abrir = async (
    selecionado: number | 'para entrega' | null,
    url = '/minha-conta/endereco',
    interruptores = {},
  ) => {
    const aberta = await abrirLoja();
    await entrar(aberta.loja, ANA);
    // Switched on after the login, so that the failures and delays don't disturb it.
    aberta.loja.ligar(interruptores);
    await abrirPagina('/minha-conta');
    // The choice is made before the form opens, because the URL doesn't contain the address.
    if (selecionado === 'para entrega') get(EnderecoFacade).novoEnderecoDeEntrega();
    else get(EnderecoFacade).selectEndereco(selecionado);
    const pagina = await abrirPagina(url);
    const trancado = async (rotulo: string) => (await campo(pagina, rotulo)).disabled;
    return { ...aberta, pagina, trancado, enderecos: () => aberta.loja.mundo.conta.cadastro(ANA).enderecos };
  };
  // The label must match exactly, including the asterisk of a required field. `expect.fail` throws
  // while the field isn't there, which makes `espero` try again.
  const campo = (pagina: HTMLElement, rotulo: string) =>
    espero(() => {
      const label = [...pagina.querySelectorAll('label')].find(({ textContent }) => textContent.trim() === rotulo);
      return (label?.control as HTMLInputElement | null | undefined) ?? expect.fail(`no field "${rotulo}"`);
    });

  it('fills in the data of the CEP, and saves it with what was typed', async () => {
    const { pagina, trancado, enderecos } = await abrir('para entrega');
    // The first CEP gets no deliveries. Typing another one afterwards must replace that result and
    // fill in the city.
    await digitar(pagina, 'CEP', '05005000');
    await vejo('O CEP informado não é atendido');
    await digitar(pagina, 'CEP', '01310200');
    await espero(async () => expect(await trancado('CIDADE*')).toBe(true));
    expect(await trancado('RUA*')).toBe(false); // the CEP of a whole district has no street
    await digitar(pagina, 'RUA', 'Alameda Santos');
    await digitar(pagina, 'NÚMERO', '12a');
    await digitar(pagina, 'APELIDO', 'Escritório');
    await apertar(pagina, 'Salvar');
    await vejo('Este campo deve possuir somente números');
    await digitar(pagina, 'NÚMERO', '12');
    // Open another page and come back: the address form must still have what was typed.
    await abrirPagina('/ofertas');
    get(Location).back();
    await naPagina('/minha-conta/endereco');
    // The same element means that the page was kept, not built again with the same values.
    expect(await abrirPagina('/minha-conta/endereco')).toBe(pagina);
    expect(await trancado('CIDADE*')).toBe(true);
    await apertar(pagina, 'Salvar');
    await vejo('Endereço cadastrado com sucesso');
    expect(enderecos().at(-1)).toMatchObject({
      ...{ cep: '01310200', logradouro: 'Alameda Santos', numero: '12', cidade: 'São Paulo', sigla: 'SP' },
      ...{ titulo: 'Escritório', principal: false },
    });
    // The form was opened with 'para entrega', so the saved address must also be the delivery
    // address.
    await ate(get(EnderecoFacade).enderecoEntrega$, (endereco) => endereco?.titulo === 'Escritório');
  });

  it('fills in the data of a CEP that was typed before the saved addresses are read', async () => {
    const { loja } = await abrirLoja();
    // The first reading of the addresses fails, so the form opens without any. The lookup of the
    // CEP then takes long enough for the second reading to finish first, and its result must not
    // push the late answer aside.
    loja.ligar({ falhar: { '/enderecos': 404 } });
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/minha-conta/endereco');
    loja.ligar({ falhar: {}, demorar: { '/consultar/cep': 800 } });
    await digitar(pagina, 'CEP', '02002000');
    get(EnderecoFacade).getEnderecos();
    await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
    await espero(async () => expect((await campo(pagina, 'RUA*')).value).toBe('Avenida Norte'));
  });

  it("saves no address whose CEP gets no deliveries, but one whose CEP can't be checked, and only once", async () => {
    const { pagina, loja, enderecos } = await abrir(null, undefined, { falhar: { 'GET /clientes/enderecos': 404 } });
    // Counted in the store, because the app itself couldn't read the addresses in this test.
    const antes = enderecos().length;
    await digitar(pagina, 'CEP', '05005000');
    await vejo('O CEP informado não é atendido');
    await digitar(pagina, 'NÚMERO', '12');
    await digitar(pagina, 'APELIDO', 'Barraca');
    // This press must save nothing. The comparison at the end proves it, since it allows a single
    // new address with the other CEP.
    await apertar(pagina, 'Salvar');
    // From here on the lookup fails. The customer fills in street, district, city and state by
    // hand, and the address can be saved without the check.
    loja.ligar({ falhar: { '/consultar/cep': 500 } });
    await digitar(pagina, 'CEP', '03003000');
    await vejo('Erro interno do servidor');
    await digitar(pagina, 'RUA', 'Rua da Praia');
    await digitar(pagina, 'BAIRRO', 'Mooca');
    await digitar(pagina, 'CIDADE', 'São Paulo');
    pagina.querySelector<HTMLElement>('[data-cy=select_options_SP] [role=option]')?.click();
    // Two presses in a row must still create one address.
    await apertar(pagina, 'Salvar', 2);
    await naPagina('/minha-conta');
    expect(enderecos().slice(antes)).toEqual([
      // `principal` is false, because the saved addresses couldn't be read: one of them may be the main address.
      expect.objectContaining({ cep: '03003000', logradouro: 'Rua da Praia', titulo: 'Barraca', principal: false }),
    ]);
  });

  it('empties the fields of the previous CEP, and locks only those that the new CEP has filled in', async () => {
    const demorar = { '/consultar/cep': 50 };
    const { pagina, loja } = await abrir(502, '/entrega-retirada/endereco/editar', { demorar });
    // Checks value and lock together: a field that the CEP has filled in is locked, and one that
    // it left empty stays open.
    const vem = (rotulo: string, value: string, disabled: boolean) =>
      espero(async () => expect(await campo(pagina, rotulo)).toMatchObject({ value, disabled }));
    await vem('RUA*', 'Avenida Norte', true);
    await digitar(pagina, 'NÚMERO', '77');
    await digitar(pagina, 'CEP', '01310100');
    await vem('RUA*', 'Avenida Paulista', true);
    await digitar(pagina, 'CEP', '07007000'); // the CEP of a whole town has no street
    await vem('RUA*', '', false);
    await vem('CIDADE*', 'São Paulo', true);
    // The store delivers to this CEP but sends no street or city. The city of the previous CEP
    // must disappear, and the field must open for typing.
    loja.ligar({ responder: { '/consultar/cep': { data: { cepAtendido: true, apenasRetirada: false } } } });
    await digitar(pagina, 'CEP', '01001000');
    await vem('CIDADE*', '', false);
    await vem('CEP*', '01001-000', false);
    // The number doesn't come from the CEP, so the 77 typed at the start outlives three changes of
    // CEP.
    await vem('NÚMERO*', '77', false);
  });

  it('saves an address once, and delivers there, though the answer is lost', async () => {
    const { pagina, trancado, loja, enderecos, feitos } = await abrir('para entrega');
    const antes = enderecos().length;
    // The store saves the address, but the app doesn't get the answer. It must notice that the
    // address exists and report success without sending it again: one new address, one request.
    loja.ligar({ perder: { '/enderecos/adicionar': 1 } });
    await digitar(pagina, 'CEP', '03003000');
    await espero(async () => expect(await trancado('CIDADE*')).toBe(true));
    await digitar(pagina, 'NÚMERO', '12');
    await digitar(pagina, 'APELIDO', 'Barraca');
    await apertar(pagina, 'Salvar');
    await vejo('Endereço cadastrado com sucesso');
    await naPagina('/minha-conta');
    expect([enderecos().length - antes, feitos('/enderecos/adicionar').length]).toEqual([1, 1]);
    expect(await agora(get(EnderecoFacade).enderecoEntrega$)).toMatchObject({ titulo: 'Barraca' });
  });

  // Leaving the address page must not close a dialog that something else has opened.
  it('leaves the question about two carts open', async () => {
    await abrir(null);
    get(ManterCarrinhoService).openDialogManterCarrinho(false);
    await abrirPagina('/minha-conta');
    expect(get(DialogService).isOpened()).toBe(true);
  });

  it('does not navigate if the customer has left it before the answer', async () => {
    const { pagina, trancado, enderecos } = await abrir(null);
    // Keeps the request open until the customer is on another page. The message still appears
    // then, but the page must stay.
    const resposta$ = new Subject<Endereco>();
    vi.spyOn(get(ClienteApiService), 'addEnderecoCliente').mockReturnValue(resposta$);
    await digitar(pagina, 'CEP', '03003000');
    await espero(async () => expect(await trancado('CIDADE*')).toBe(true));
    await digitar(pagina, 'NÚMERO', '12');
    await digitar(pagina, 'APELIDO', 'Barraca');
    await apertar(pagina, 'Salvar');
    await abrirPagina('/loja');
    resposta$.next(enderecos()[0] ?? expect.fail('no address'));
    resposta$.complete();
    await vejo('Endereço cadastrado com sucesso');
    // A wrong navigation would come a little later. Without the pause, the check of the page would
    // pass before it.
    await pausa(300);
    await naPagina('/loja');
  });

  it('saves a second address after the late answer to the first, and closes the second form only then', async () => {
    const { pagina, enderecos } = await abrir(null);
    const antes = enderecos().length;
    const resposta$ = new Subject<Endereco>();
    // Replaces the first call alone. The second address goes to the simulated store, so
    // `enderecos()` gains 'Cabana' but not 'Barraca'.
    vi.spyOn(get(ClienteApiService), 'addEnderecoCliente').mockReturnValueOnce(resposta$);
    const salvar = async (em: HTMLElement, apelido: string) => {
      await digitar(em, 'CEP', '03003000');
      await espero(async () => expect((await campo(em, 'CIDADE*')).disabled).toBe(true));
      await digitar(em, 'NÚMERO', '12');
      await digitar(em, 'APELIDO', apelido);
      await apertar(em, 'Salvar');
    };
    await salvar(pagina, 'Barraca');
    await abrirPagina('/minha-conta');
    // Clears the choice, so that the form opens for another new address.
    get(EnderecoFacade).selectEndereco(null);
    await salvar(await abrirPagina('/minha-conta/endereco'), 'Cabana');
    resposta$.next(enderecos()[0] ?? expect.fail('no address'));
    resposta$.complete();
    await naPagina('/minha-conta');
    // Checked without waiting: if the answer for 'Barraca' had closed the second form, 'Cabana'
    // might not be in the store yet.
    expect(enderecos().slice(antes)).toEqual([expect.objectContaining({ titulo: 'Cabana' })]);
  });

  it("does not close the form of another address after the first one's late answer", async () => {
    const { pagina, enderecos } = await abrir(503);
    const [primeiro, outro] = enderecos();
    const resposta$ = new Subject<Endereco>();
    vi.spyOn(get(ClienteApiService), 'editEnderecoCliente').mockReturnValue(resposta$);
    await apertar(pagina, 'Salvar');
    await abrirPagina('/minha-conta');
    get(EnderecoFacade).selectEndereco(outro?.id);
    await abrirPagina('/minha-conta/endereco');
    resposta$.next(primeiro ?? expect.fail('no address'));
    resposta$.complete();
    // The late answer is still reported to the customer, but it belongs to a form that is gone and
    // must leave the open one alone.
    await vejo('Endereço atualizado com sucesso');
    await pausa(300);
    await naPagina('/minha-conta/endereco');
  });

  it.each([
    { como: 'no answer', interruptores: { falhar: { '/consultar/cep': 500 } } },
    { como: 'an empty one', interruptores: { responder: { '/consultar/cep': { success: true } } } },
  ])('looks a CEP up again that got $como', async ({ interruptores }) => {
    const { pagina, trancado, loja } = await abrir(null, undefined, interruptores);
    await digitar(pagina, 'CEP', '01310100');
    await vejo('Erro');
    loja.ligar({ falhar: {}, responder: {} });
    // Removing a digit and adding it again gives the same CEP as before. The app must ask the
    // store once more, and not treat the CEP as already looked up.
    await digitar(pagina, 'CEP', '0131010');
    await digitar(pagina, 'CEP', '01310100');
    await espero(async () => expect(await trancado('CIDADE*')).toBe(true));
  });

  // In the second case the answers about address 502 are lost, and the customer must see the same
  // messages as in the first.
  it.each([
    { como: '', interruptores: {} },
    { como: ', though the answers are lost', interruptores: { perder: { '/enderecos/502': 2 } } },
  ])('changes a saved address, but not its CEP, and asks before it deletes it$como', async ({ interruptores }) => {
    const { pagina, trancado, enderecos, feitos } = await abrir(
      502,
      '/minha-conta/endereco?completar-cadastro=true',
      interruptores,
    );
    await espero(async () => expect(await trancado('CEP*')).toBe(true));
    await digitar(pagina, 'NÚMERO', '77');
    get(EnderecoFacade).getEnderecos(); // the addresses are read again while the customer types
    await apertar(pagina, 'Salvar');
    await vejo('Endereço atualizado com sucesso');
    expect(enderecos().find(({ id }) => id === 502)).toMatchObject({ numero: '77', logradouro: 'Avenida Norte' });

    const outraVez = await abrirPagina('/minha-conta/endereco');
    await apertar(outraVez, 'Excluir');
    await responder('Não', 'Tem certeza');
    // The dialog has to be closed before the requests are counted. Otherwise a deletion sent after
    // "Não" could be missed.
    await espero(() => expect(corpo.textContent).not.toContain('Tem certeza'));
    expect(feitos('DELETE')).toEqual([]);
    await apertar(outraVez, 'Excluir');
    await responder('Sim', 'Tem certeza');
    await vejo('Endereço removido');
  });

  it('locks the form while it is being saved, and unlocks it after a refusal', async () => {
    const { pagina, trancado, enderecos } = await abrir(502);
    await espero(async () => expect(await trancado('CEP*')).toBe(true));
    const numero = await digitar(pagina, 'NÚMERO', '78');
    // The form is locked by an `inert` attribute on an element around the fields. The browser then
    // ignores clicks and typing there, while each control keeps its own value and `disabled`
    // state.
    const aberto = () => !numero.closest('[inert]');
    const botao = () =>
      [...pagina.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === 'Salvar');
    const api = get(ClienteApiService);
    // This reading gets no answer, so the app stays in its loading state: the button is disabled,
    // but the fields remain open.
    vi.spyOn(api, 'getEnderecosCliente').mockReturnValueOnce(NEVER);
    get(EnderecoFacade).getEnderecos();
    await espero(() => expect(botao()?.disabled).toBe(true));
    expect(aberto()).toBe(true); // reading the addresses doesn't lock the form
    // The replacement was good for one call. This reading is answered, which enables the button
    // again for the press below.
    get(EnderecoFacade).getEnderecos();

    const resposta$ = new Subject<Endereco>();
    vi.spyOn(api, 'editEnderecoCliente').mockReturnValueOnce(resposta$);
    await apertar(pagina, 'Salvar');
    await espero(() => expect(aberto()).toBe(false));
    get(EnderecoFacade).getEnderecos(); // reading the addresses must not unlock the form while it is being saved
    // The enabled button shows that the reading has ended. The form must still be locked, because
    // the change itself is unanswered.
    await espero(() => expect(botao()?.disabled).toBe(false));
    expect(aberto()).toBe(false);
    resposta$.error({ status: 400, error: { error: 'Tente amanhã' } });
    await vejo('Tente amanhã');
    await espero(() => expect(aberto()).toBe(true));
    // After the refusal it is still the same input element with the typed 78, and the CEP is
    // locked as before.
    expect([numero.value, numero.isConnected, await trancado('CEP*')]).toEqual(['78', true, true]);
    await digitar(pagina, 'NÚMERO', '79');
    await apertar(pagina, 'Salvar');
    await naPagina('/minha-conta');
    expect(enderecos().find(({ id }) => id === 502)).toMatchObject({ numero: '79', logradouro: 'Avenida Norte' });
  });

  it('saves changes to the same address after a refusal, even another CEP, also from the delivery page', async () => {
    const { pagina, loja, enderecos } = await abrir(502, '/entrega-retirada/endereco/editar');
    const antes = enderecos().length;
    // Wait until the saved address is in the form. A number typed earlier could be overwritten by
    // it.
    await espero(async () => expect((await campo(pagina, 'CEP*')).value).not.toBe(''));
    await digitar(pagina, 'NÚMERO', '78');
    loja.ligar({ falhar: { '/clientes/enderecos/502': 400 } });
    await apertar(pagina, 'Salvar');
    await vejo('Falha encenada');
    loja.ligar({ falhar: {} });
    await digitar(pagina, 'CEP', '01310100');
    await espero(async () => expect((await campo(pagina, 'RUA*')).value).toBe('Avenida Paulista'));
    await apertar(pagina, 'Salvar');
    await naPagina('/entrega-retirada');
    expect(enderecos().find(({ id }) => id === 502)).toMatchObject({ cep: '01310100', numero: '78' });
    // The new CEP must change address 502 in place, not add a second address.
    expect(enderecos()).toHaveLength(antes);
  });
});

describe('the question about the CEP', () => {
  // Collects the answers in order and adds 'fim' on completion. A test can thus tell an answer of
  // false from an end without an answer.
  const perguntar = async (redirect?: string) => {
    const aberta = await abrirLoja();
    const respostas: unknown[] = [];
    get(ValidarCepContainerService)
      .validarCep(redirect)
      .subscribe({ next: (resposta) => respostas.push(resposta), complete: () => respostas.push('fim') });
    return { ...aberta, respostas };
  };
  const informar = async (cep: string) => {
    await digitar(corpo, 'Digite seu CEP', cep);
    await apertar(corpo, 'Verificar Disponibilidade');
  };

  it('leads to the sign-up if the store delivers there', async () => {
    const { respostas } = await perguntar();
    await informar('0131');
    await vejo('CEP inválido');
    await informar('01310100');
    await naPagina('/cadastrar');
    // The answer is true if the store delivers to the CEP. Without `redirect`, the customer gets
    // to the sign-up.
    expect(respostas).toEqual([true, 'fim']);
  });

  it('offers a pick-up if the store does not deliver there', async () => {
    const { respostas } = await perguntar('entrega-retirada');
    await informar('04004000');
    await apertar(corpo, 'Ok, entendi');
    await naPagina('/entrega-retirada');
    // False is an answer too: the customer accepted a pick-up, and `redirect` decides which page
    // opens.
    expect(respostas).toEqual([false, 'fim']);
  });

  it('takes the e-mail address of a customer who wants to be told later', async () => {
    const { respostas, loja } = await perguntar();
    await informar('05005000');
    await digitar(corpo, 'Digite seu e-mail', 'eu@casa');
    await apertar(corpo, 'Confirmar');
    await vejo('E-mail inválido');
    // The store reports that the request exists already. The customer gets this as a message that
    // she can confirm, and the question then ends.
    loja.ligar({
      responder: { '/solicitacao_ceps': { success: false, error: 'Solicitação já cadastrada para este CEP.' } },
    });
    await digitar(corpo, 'Digite seu e-mail', 'eu@casa.example');
    await apertar(corpo, 'Confirmar');
    await vejo('Solicitacação já cadastrada');
    await apertar(corpo, 'Ok, entendi');
    // It completes without true or false, and the customer stays on the page where she was asked.
    await espero(() => expect(respostas).toEqual(['fim']));
    expect(get(Router).url).toBe('/');
  });
});
