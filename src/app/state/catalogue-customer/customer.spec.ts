/*
 * Runs the app against a demo store and checks what customers see and send as they log in, log out
 * and follow one another on the same device. Tests act through the facades and guards, wait with
 * `ate` or `espero` until the state settles, and then look at the streams, the page,
 * `localStorage` and the recorded requests. What a start should find on the device must be stored
 * before `iniciarOuvindo`.
 */
import { importProvidersFrom } from '@angular/core';
import { type ActivatedRouteSnapshot, Router, type RouterStateSnapshot } from '@angular/router';
import { Capacitor } from '@capacitor/core';
import { type EditClienteRequest } from '@app/core/models/cliente';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { CadastroIncompletoGuard } from '@app/state/catalogue-customer/cliente-sms/cadastro-incompleto.guard';
import { TelefoneValidadoGuard } from '@app/state/catalogue-customer/cliente-sms/telefone-validado.guard';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';
import { ListaFacade } from '@app/state/catalogue-customer/lista/lista.facade';
import { ListaStateModule } from '@app/state/catalogue-customer/lista/lista.module';
import { NotificacaoFacade } from '@app/state/catalogue-customer/notificacao/notificacao.facade';
import { NotificacaoStateModule } from '@app/state/catalogue-customer/notificacao/notificacao.module';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';
import { ProdutosDepartamentoStore } from '@app/state/catalogue-customer/produtos/produtos-departamento.store';
import { criarLoja, type LojaDemo, tokenDoCliente } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  agora,
  ANA,
  ate,
  BRUNO,
  CENTRO,
  CLARA,
  dispositivoNovo,
  entrar,
  escolherCentro,
  get,
  iniciar,
  naPagina,
  NORTE,
  pausa,
} from '@app/testing/visit';

/**
 * In the demo store this customer has lists but no purchases, so any purchase seen after this
 * login would be left over from someone else.
 */
const GILDA = 1008;
const MERCEARIA = 50;

/**
 * Waits for the newest dialog to contain the given text, and returns it. Dialogs can lie on top of
 * each other, so only the last one counts. While none is open, the empty text fails the
 * expectation and `espero` tries again.
 */
const dialogo = async (titulo: string) =>
  espero(() => {
    const aberto = [...document.querySelectorAll<HTMLElement>('qor-dialog')].at(-1);
    expect(aberto?.textContent ?? '').toContain(titulo);
    return aberto as HTMLElement;
  });

/** Starts the app, and notes whose token each request has. Data that an earlier start has stored is kept. */
const iniciarOuvindo = async (loja: LojaDemo = criarLoja()) => {
  // The spy keeps writing to this same array, so tests clear it with `length = 0` to count only
  // what follows.
  const pedidos: { url: string; cliente: number | undefined }[] = [];
  const { http } = loja;
  // Taken before the spy is set, because the spy replaces `http.inject` and would otherwise call
  // itself without end.
  const inject = http.inject.bind(http) as (pedido: { url: string; headers: Record<string, string> }) => unknown;
  vi.spyOn(http, 'inject').mockImplementation(((pedido: { url: string; headers: Record<string, string> }) => {
    const cliente = [ANA, BRUNO, CLARA, GILDA].find((id) =>
      pedido.headers['Authorization']?.endsWith(tokenDoCliente(id)),
    );
    // Noted before the store answers, so requests that are delayed or refused are in the list too.
    // `cliente` is `undefined` if the request has none of the four tokens.
    pedidos.push({ url: pedido.url, cliente });
    return inject(pedido);
  }) as never);
  await iniciar(loja, [
    importProvidersFrom(CompraStateModule, FiltroStateModule, ListaStateModule, NotificacaoStateModule),
    ProdutosDepartamentoStore,
  ]);
  return { loja, pedidos };
};

describe('customers', () => {
  beforeEach(dispositivoNovo);
  afterEach(() => vi.restoreAllMocks());

  // Follows one device through a change of centre, a logout with answers still on their way, a new
  // login, and a login on top of another. At each step, nothing of the earlier centre or customer
  // may come through.
  it('see nothing of each other, nor of the centre that they left', async () => {
    const { loja, pedidos } = await iniciarOuvindo();
    await entrar(loja, ANA);
    const produtos = get(ProdutosDepartamentoStore);
    produtos.getProdutosByDepartamento({ cmId: MERCEARIA, filtro: '' });
    // A page has 20 products and the list grows with each page, so the length tells which page has
    // arrived.
    await ate(produtos.produtos$, ({ length }) => length === 20);
    produtos.nextPage();
    await ate(produtos.produtos$, ({ length }) => length === 40);

    // From here on only requests made for the new centre should appear.
    pedidos.length = 0;
    await escolherCentro(NORTE);
    // The length falls from 40 back to 20: the new centre starts again at the first page instead
    // of adding to the old list.
    await ate(produtos.produtos$, ({ length }) => length === 20);
    produtos.nextPage();
    await ate(produtos.produtos$, ({ length }) => length === 40);
    produtos.nextPage();
    const doNorte = await ate(produtos.produtos$, ({ length }) => length > 40);
    // An id that occurred twice would make the set smaller than the list, so this shows that the
    // pages don't overlap.
    expect(new Set(doNorte.map(({ id }) => id)).size).toBe(doNorte.length);
    const paginas = pedidos.filter(({ url }) => url.includes('/produtos'));
    // One request for the reload after the change of centre, and one for each of the two calls of
    // `nextPage`.
    expect(paginas).toHaveLength(3);
    expect(paginas.every(({ url }) => url.includes(`/centro_distribuicao/${NORTE}/`))).toBe(true);

    // Ana's data is requested again, but she logs out before the answers arrive.
    const pedirTudo = () => {
      get(ListaFacade).getListas();
      get(CompraFacade).getCompras();
      get(NotificacaoFacade).getNotificacoes();
      get(FiltroFacade).getFiltroApiFavoritos();
    };
    pedirTudo();
    expect(await ate(get(ListaFacade).minhasListas$, ({ length }) => length > 0)).toHaveLength(3);
    expect(await ate(get(CompraFacade).compras$, ({ length }) => length > 0)).toHaveLength(8);
    // Delays the answers so that the logout below overtakes them.
    loja.ligar({ demorar: { '/listas/': 80, '/compras/': 80, '/clientes/edit': 80 } });
    pedirTudo();
    get(ListaFacade).criarLista({ nome: 'Tarde demais' });
    // Unlike the reads, this change must still take effect: the store is expected to have the new
    // name even though the customer has left.
    get(ClienteFacade).editCliente({ password: 'segredo1', nome: 'Aninha' } as EditClienteRequest);
    get(ClienteFacade).logout();
    await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
    // Requests sent before the logout rightly have a token. Clearing the list here leaves those
    // made as a visitor, which must have no customer's token and must not ask for lists,
    // favourites, notifications or purchases.
    pedidos.length = 0;
    await escolherCentro(CENTRO);
    await espero(() => expect(loja.mundo.conta.cadastro(ANA).cliente.nome).toBe('Aninha'));
    // Outlasts the delay of 80, so that a late answer would have reached the state by now if it
    // were let in.
    await pausa(150);
    expect(await agora(get(ListaFacade).minhasListasECompartilhadas$)).toEqual([]);
    expect(await agora(get(CompraFacade).compras$)).toEqual([]);
    expect(await agora(get(ClienteFacade).cliente$)).toBeNull();
    // The late answers must not move the visitor to another page either.
    expect(get(Router).url).toBe('/');
    expect(
      pedidos.filter(({ cliente, url }) => cliente ?? /listas|favoritos|notificacoes|\/compras/.test(url)),
    ).toEqual([]);

    loja.ligar({ demorar: {} });
    await entrar(loja, GILDA);
    pedirTudo();
    const listas = await ate(get(ListaFacade).minhasListas$, ({ length }) => length > 0);
    expect(listas.map(({ nome }) => nome)).toEqual(['Festa da Gilda', 'Vaquinha do escritório']);
    expect(await agora(get(CompraFacade).compras$)).toEqual([]);
    // The list was last cleared after the first logout, so this covers both the visit without a
    // login and the new customer's requests.
    expect(pedidos.some(({ cliente }) => cliente === ANA)).toBe(false);

    // Bruno logs in while Gilda is still logged in.
    await entrar(loja, BRUNO);
    // There was no logout in between, so the login itself has to clear the lists of the previous
    // customer.
    expect(await agora(get(ListaFacade).minhasListas$)).toEqual([]);
    expect(loja.recusas).toEqual([]);
  });

  it.each<[string, string, Record<string, number>, string, string]>([
    [
      'a wrong password',
      'ana@mercado-demo.example',
      {},
      'Login Inválido',
      'Verifique o usuário, a senha e tente novamente',
    ],
    ['another refusal', 'ana@mercado-demo.example', { '/logar': 200 }, 'Erro Desconhecido', 'Falha encenada'],
    [
      'an account of a partner',
      'elisa@mercado-demo.example',
      {},
      'Criar Senha',
      'parceiro Feira <img>. Para prosseguir',
    ],
  ])('stay outside after %s', async (_, usuario, falhar, titulo, texto) => {
    // Each case must end in a dialog with its own title and text, and leave the visitor logged out
    // with no token stored.
    const { loja } = await iniciarOuvindo();
    // The markup in the name shows how the dialog inserts it: as text, `<img>` stays readable,
    // whereas as HTML it would vanish from the text and create the element looked for below.
    loja.mundo.conta.cadastro(1006).marketplace = 'Feira <img>';
    loja.ligar({ falhar });
    get(ClienteFacade).login({ usuario, password: 'errada', captchaToken: '' });
    const aberto = await dialogo(titulo);
    expect(aberto.textContent).toContain(texto);
    expect(aberto.querySelector('img')).toBeNull();
    // The dialog must be the only notice, without a second message for the same failure.
    expect(document.querySelector('qor-message')).toBeNull();
    expect(localStorage.getItem('cliente-token')).toBeNull();
    expect(await agora(get(ClienteFacade).isLogged$)).toBe(false);
  });

  // Several requests refused at the same time must lead to a single logout, not to one for each
  // refusal.
  it('leave once, whatever else an expired token is refused for', async () => {
    const { loja, pedidos } = await iniciarOuvindo();
    await entrar(loja, ANA);
    // Lets the requests that follow the login finish, so that they are neither refused below nor
    // counted.
    await pausa(50);
    pedidos.length = 0;
    // The delayed logout leaves time for the second refusal to arrive while the first one's logout
    // is still running.
    loja.ligar({ tokens_expirados: true, demorar: { '/logout': 40 } });
    get(ListaFacade).getListas();
    get(CompraFacade).getCompras();
    await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
    // A repeated logout request would show up during this pause.
    await pausa(100);
    expect(pedidos.filter(({ url }) => url.includes('/clientes/logout'))).toHaveLength(1);
    expect(localStorage.getItem('cliente-token')).toBeNull();
  });

  it('get their push messages on this phone until they log out', async () => {
    const { loja, pedidos } = await iniciarOuvindo();
    // The test runs in a browser-like environment, so the app has to be told that it is on a
    // phone.
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    localStorage.setItem('notification_token', 'deste aparelho');
    // Reduces each device request to its last path segment and the customer whose token it had, in
    // the order of sending.
    const registros = () =>
      pedidos
        .filter(({ url }) => url.endsWith('-dispositivo'))
        .map(({ url, cliente }) => [url.split('/').at(-1), cliente]);
    await entrar(loja, ANA);
    await espero(() => expect(registros()).toEqual([['registrar-dispositivo', ANA]]));
    get(ClienteFacade).logout();
    // `slice(1)` skips the registration checked above. The removal is expected without the
    // customer's token, hence `undefined`.
    await espero(() => expect(registros().slice(1)).toEqual([['remover-dispositivo', undefined]]));
  });

  it('are not asked to log in anew where their record could not be read', async () => {
    const loja = criarLoja();
    // With a token stored before the start, the app opens with the customer logged in and no login
    // request is needed.
    localStorage.setItem('cliente-token', tokenDoCliente(ANA));
    // The token stays valid and only the record fails, so the guard has to tell a missing record
    // from a missing login.
    loja.ligar({ falhar: { '/cliente/index': 500 } });
    await iniciarOuvindo(loja);
    const alvo = { url: '/minhas-listas' } as RouterStateSnapshot;
    const entra = () => agora(get(CadastroIncompletoGuard).canActivate({} as ActivatedRouteSnapshot, alvo));
    expect(await entra()).toBe(true);
    expect(await agora(get(ClienteFacade).isLogged$)).toBe(true);
    get(ClienteFacade).logout();
    await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
    // After a real logout the same guard does redirect, and keeps the wanted page in `redirectTo`.
    // `String` turns the `UrlTree` into its URL.
    expect(String(await entra())).toBe('/login?redirectTo=%2Fminhas-listas');
  });

  it('find their delivery preferences again, however late their record comes', async () => {
    const loja = criarLoja();
    localStorage.setItem('cliente-token', tokenDoCliente(ANA));
    localStorage.setItem('preferencias', JSON.stringify({ clienteId: String(ANA), isEntrega: false }));
    // Makes the record arrive well after the start, so that there is a time when the token is
    // known but the customer is not.
    loja.ligar({ demorar: { '/cliente/index': 100 } });
    await iniciarOuvindo(loja);
    // Until the record is there, the stored preferences can't be matched to a customer and are not
    // handed out.
    expect(get(PreferenciasService).getPreferencias()).toBeNull();
    await ate(get(TipoEntregaFacade).isEntrega$, (isEntrega) => !isEntrega);
    // The id was stored as a string and must still count as the same customer's; otherwise the
    // preferences would be replaced.
    expect(get(PreferenciasService).getPreferencias()).toEqual({ clienteId: String(ANA), isEntrega: false });

    // Stored preferences are replaced if they belong to another customer or can't be read. For a visitor, they are
    // deleted.
    get(ClienteFacade).logout();
    await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
    await entrar(loja, GILDA);
    // The previous customer's `isEntrega: false` must not carry over to this one.
    expect(get(PreferenciasService).getPreferencias(true)).toEqual({ clienteId: GILDA, isEntrega: true });
    // A lone brace is not valid JSON. Reading it must not throw, but start again with just the
    // customer's id.
    localStorage.setItem('preferencias', '{');
    expect(get(PreferenciasService).getPreferencias()).toEqual({ clienteId: GILDA });
    get(ClienteFacade).logout();
    await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
    // A visitor has no id to store the choice under, so setting it must leave nothing in
    // `localStorage`.
    get(PreferenciasService).setIsEntrega(true);
    expect(localStorage.getItem('preferencias')).toBeNull();
  });

  describe('and their mobile number', () => {
    // Asks the guard as if the customer were opening `/pagamento`. The result is `true` if the
    // page may open, otherwise the `UrlTree` of a redirect, so tests compare with `true` and not
    // for truthiness.
    const temNumero = () =>
      agora(
        get(TelefoneValidadoGuard).canActivate(
          {} as ActivatedRouteSnapshot,
          { url: '/pagamento' } as RouterStateSnapshot,
        ),
      );

    // Only a number with different digits needs a new validation: a mask or a missing number
    // changes nothing. In the last case the target is encoded into `redirectTo`, so that its
    // `&b=2` is not taken for a parameter of the validation page.
    it.each<[string, string | undefined, string]>([
      ['the same with its mask', '(11) 98765-1001', '/minha-conta?aba=1&b=2'],
      ['none', undefined, '/minha-conta?aba=1&b=2'],
      ['a new one', '(11) 98888-7777', '/validar-telefone/minha-conta?redirectTo=minha-conta%3Faba%3D1%26b%3D2'],
    ])('are taken on from their data with %s', async (_, telefone_celular, destino) => {
      const { loja } = await iniciarOuvindo();
      await entrar(loja, ANA);
      // Spreading `undefined` adds nothing, so in the second case the request lacks the field
      // altogether.
      const dados = { password: 'segredo1', ...(telefone_celular && { telefone_celular }) } as EditClienteRequest;
      await get(Router).navigateByUrl('/minha-conta/dados-cadastrais');
      get(ClienteFacade).editCliente(dados, 'minha-conta?aba=1&b=2');
      await naPagina(destino);
      // Follows from the expected page: only the case that leads to the validation page has
      // changed the number.
      const mudou = destino.includes('validar');
      // The store and the guard must agree: a new number loses its validation in the store, and
      // the guard then holds the customer back.
      await espero(() => expect(loja.mundo.conta.cadastro(ANA).celularValidado).toBe(!mudou));
      expect((await temNumero()) === true).toBe(!mudou);
      expect(loja.recusas).toEqual([]);
    });

    it('are asked to validate it after the login, and then let through', async () => {
      const { loja } = await iniciarOuvindo();
      await entrar(loja, BRUNO);
      await naPagina('/validar-telefone?redirectTo=%2F');
      expect(await temNumero()).not.toBe(true);

      const cliente = get(ClienteFacade);
      cliente.solicitarEnvioSMS('11987651003');
      // The code can be checked only after the request for it has been answered, which `expire_at`
      // shows.
      await ate(cliente.solicitacaoSMSEfetuada$, ({ expire_at }) => Boolean(expire_at));
      cliente.validarOTP('000000', 'Validado!');
      // The success text is passed in along with the code, so a wrong code must not show it.
      expect((await dialogo('Tentar novamente')).textContent).not.toContain('Validado');
      // Contains a second `!`, so the dialog must show all the text after the first one and not
      // stop at the next.
      cliente.validarOTP('123456', 'Número validado! Tudo certo.! Nada mais.', '/minhas-listas?a=1');
      const aberto = await dialogo('Acessar a Loja');
      expect(aberto.textContent).toContain('Tudo certo.');
      expect(aberto.textContent).toContain('Nada mais.');
      // The page changes only through this button. If it were missing, the wait for the page below
      // would fail.
      [...aberto.querySelectorAll('button')].find(({ textContent }) => textContent.includes('Acessar'))?.click();
      await naPagina('/minhas-listas?a=1');
      expect(await temNumero()).toBe(true);
      // The validated number must also reach the record in the state, without a new login.
      expect(await agora(cliente.cliente$)).toMatchObject({ telefone_celular_formatado: '(11) 98765-1003' });
    });

    // The validation is remembered for the customer and not for the device: repeated checks share
    // one answer, but the next customer must not inherit it.
    it('is checked once for all pages, and anew for the next customer', async () => {
      const loja = criarLoja();
      localStorage.setItem('cliente-token', tokenDoCliente(ANA));
      loja.ligar({ demorar: { '/loja/omnichannel': 100 } }); // a start whose parameters come after the customer's record
      const { pedidos } = await iniciarOuvindo(loja);
      await ate(get(ClienteFacade).cliente$, Boolean);
      expect([await temNumero(), await temNumero()]).toEqual([true, true]);
      // Two checks, yet a single request: the second one uses the answer of the first.
      expect(pedidos.filter(({ url }) => url.endsWith('/clientes/otp'))).toHaveLength(1);
      get(ClienteFacade).logout();
      await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
      await entrar(loja, BRUNO);
      expect(await temNumero()).not.toBe(true);
    });

    it('give one first where there is none', async () => {
      const { loja } = await iniciarOuvindo();
      await entrar(loja, CLARA);
      const alvo = { url: '/minha-conta?aba=1&b=2' } as RouterStateSnapshot;
      const entra = () => agora(get(CadastroIncompletoGuard).canActivate({} as ActivatedRouteSnapshot, alvo));
      // Without a number there is nothing to check, but the customer is led to the same page as
      // one whose number is not validated.
      await naPagina('/validar-telefone?redirectTo=%2F');
      // Parsing the redirect shows that the whole target comes back as one parameter, with its own
      // `&b=2` inside.
      expect(get(Router).parseUrl(String(await entra())).queryParams).toEqual({ redirectTo: alvo.url });
    });

    it('lock no page while the store can’t say whether one is validated', async () => {
      const { loja } = await iniciarOuvindo();
      await entrar(loja, BRUNO);
      await ate(get(ClienteFacade).solicitacaoSMSEfetuada$, Boolean);
      // First shows that the guard does hold this customer back, so that the `true` below can only
      // come from the failure.
      expect(await temNumero()).not.toBe(true);
      loja.ligar({ falhar: { '/clientes/otp': 500 } });
      // An unknown result opens the page. It also shows that a negative answer is not remembered,
      // since the store is asked again.
      expect(await temNumero()).toBe(true);
    });

    it('log in with a code instead of a password', async () => {
      const { loja } = await iniciarOuvindo();
      const cliente = get(ClienteFacade);
      // An unregistered number is refused with a dialog, after which the same page can try another
      // number.
      cliente.solicitaEnvioSMSLogin('11900000000', '52998224725');
      await dialogo('Telefone celular não cadastrado!');
      cliente.solicitaEnvioSMSLogin('11987651001', '52998224725');
      await ate(cliente.solicitacaoSMSEfetuada$, Boolean);
      cliente.validarPin('11987651001', '52998224725', '123456');
      await ate(cliente.isLogged$, Boolean);
      // The code leads to the same stored token as a login with the password would.
      expect(localStorage.getItem('cliente-token')).toBe(tokenDoCliente(ANA));
      // The first number accounts for the one refusal; the second number and its code must be
      // accepted.
      expect(loja.recusas).toHaveLength(1);
    });
  });
});
