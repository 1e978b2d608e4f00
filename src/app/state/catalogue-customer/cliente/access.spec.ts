/*
 * Runs the app against a demo store and checks who may enter: how logins end, how tokens are
 * renewed and how guards redirect. Each test builds its store with `prepararLoja`, adjusts it
 * through `loja.ligar`, and then starts the app with `iniciar`. The store keeps a list, `recusas`,
 * of the requests it refused, and the tests count its entries to prove that something was sent
 * once or twice. Several steps rely on short delays, so the order of the calls within a test
 * matters.
 */
import { Location } from '@angular/common';
import { type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type CanActivate, Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { AuthGuard } from '@app/core/http/auth.guard';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { LojaTokenService } from '@app/core/http/loja-token.service';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { StartupService } from '@app/shell/app/startup.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CadastroIncompletoGuard } from '@app/state/catalogue-customer/cliente-sms/cadastro-incompleto.guard';
import { TelefoneValidadoGuard } from '@app/state/catalogue-customer/cliente-sms/telefone-validado.guard';
import { AuthService } from '@app/state/catalogue-customer/cliente/auth.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ExigeAutenticacaoGuard } from '@app/state/catalogue-customer/parametros/exige-autenticacao.guard';
import { criarLoja, provideDemoStore, tokenDoCliente } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  ANA,
  ate,
  AUTONOMA,
  BRUNO,
  CLARA,
  dispositivoNovo,
  entrar,
  get,
  naPagina,
  PAO,
  pausa,
  responder,
} from '@app/testing/visit';

const dialogos = (titulo: string) =>
  [...document.querySelectorAll<HTMLElement>('qor-dialog')].filter(({ textContent }) => textContent.includes(titulo));

describe('access', () => {
  beforeEach(dispositivoNovo);

  // Returns the store and the start separately, so that a test can change settings, stored tokens
  // or routes before the app first reads them.
  const prepararLoja = () => {
    const loja = criarLoja();
    TestBed.configureTestingModule({ providers: provideDemoStore(loja) });
    const iniciar = async () => {
      await get(StartupService).asyncStartup();
      await ate(get(CdFacade).filialECdSelecionado$, Boolean);
    };
    return { loja, iniciar };
  };
  const saiu = () => ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);

  it('ends an expired login once, though several requests are refused, and the next login too', async () => {
    const { loja, iniciar } = prepararLoja();
    await iniciar();
    await entrar(loja, ANA);
    get(CdFacade).getCentroDistribuicaoById(AUTONOMA);
    await ate(get(CdFacade).isLojaAutonoma$, Boolean);
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 1, tipo: 1, item_id: PAO }, true);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);

    const compras = get(CompraApiService);
    for (let login = 1; login <= 2; login++) {
      // Without this, the second round would also count the refusals of the first one.
      loja.recusas.length = 0;
      // The logout takes 100 ms, so that the other refusals can arrive while it is still under
      // way. The second round shows that whatever prevents a repeated logout doesn't also block
      // the logout of the next login.
      loja.ligar({ tokens_expirados: true, demorar: { '/clientes/logout': 100 } });
      const pedidos = [compras.getCompras(1), compras.getComprasEmAberto(1), compras.getTrocaDevolucao(1)];
      await Promise.allSettled(pedidos.map((pedido) => firstValueFrom(pedido)));
      await saiu();
      // Leaves time for a surplus logout request to reach the store before the list is read.
      await pausa(100);
      expect(get(ClienteTokenService).getToken()).toBe('');
      // The store has refused three requests, but the customer must be logged out only once.
      const chamadas = loja.recusas.map(({ metodo, endereco }) => `${metodo} ${endereco}`);
      // Takes any DELETE, and any address that ends in "logout", whatever its method.
      const saidas = chamadas.filter((chamada) => /^DELETE|logout$/.test(chamada));
      expect(saidas).toContain('POST /loja/clientes/logout');
      // A Set drops duplicates, so two equal entries would leave one on the right and two on the
      // left, and the comparison would fail.
      expect(saidas).toEqual([...new Set(saidas)]);

      // The store must accept tokens again before the next login, and must answer without delay.
      loja.ligar({ tokens_expirados: false, demorar: {} });
      await entrar(loja, ANA);
    }
  });

  it('keeps the new login when a request of the former one is refused late', async () => {
    const { loja, iniciar } = prepararLoja();
    await iniciar();
    await entrar(loja, ANA);
    loja.ligar({ falhar: { '/loja/compras/N': 401 }, demorar: { '/loja/compras/N': 300 } });
    // The `catch` is attached at once, because the request fails while nobody awaits it yet. It
    // turns the error into its status.
    const recusa = firstValueFrom(get(CompraApiService).getCompras(1)).catch(({ status }) => status);
    await entrar(loja, BRUNO);
    // The caller sees status 0 and not the store's 401, so it can't take the old refusal for one
    // that concerns Bruno.
    expect(await recusa).toBe(0);
    await pausa(50);
    expect(get(ClienteTokenService).getToken()).toBe(tokenDoCliente(BRUNO));
    expect(await firstValueFrom(get(ClienteFacade).isLogged$)).toBe(true);
  });

  it.each([
    { quando: 'a logout', antes: tokenDoCliente(ANA), depois: '' },
    { quando: 'a login', antes: '', depois: tokenDoCliente(ANA) },
  ])('hides a page that was frozen during $quando, and loads the app anew', async ({ antes, depois }) => {
    const { iniciar } = prepararLoja();
    localStorage.setItem('cliente-token', antes);
    await iniciar();
    // Replaces the reload, which would otherwise take the test page away.
    const recarregar = vi.spyOn(get(FreshStartService), 'open').mockReturnValue();
    const sairEVoltar = (mudar?: () => void) => {
      // `persisted: true` is how the browser marks a page that it keeps in memory and later shows
      // again, without running its scripts anew.
      dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true }));
      mudar?.();
      get(ClienteTokenService).getToken(); // other listeners may send requests first
      dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }));
    };
    // The round without a change comes first, because the spy remembers its calls.
    sairEVoltar();
    expect(recarregar).not.toHaveBeenCalled();
    sairEVoltar(() => localStorage.setItem('cliente-token', depois));
    expect(recarregar).toHaveBeenCalledWith('/');
    expect(document.body.hidden).toBe(true);
  });

  it("renews a visitor's expired token, and sends no password twice with the same token", async () => {
    const { loja, iniciar } = prepararLoja();
    await iniciar();
    const expirar = () => get(LojaTokenService).setToken('de ontem');
    /** Logs in with a wrong password. Returns how often the password was sent, and what the customer is told. */
    const errarSenha = async () => {
      loja.recusas.length = 0;
      const credenciais = { usuario: 'ana@mercado-demo.example', password: 'errada', captchaToken: '' };
      const erro = await firstValueFrom(get(ClienteApiService).login(1, credenciais, true)).catch(mensagemDoServidor);
      return [loja.recusas.filter(({ endereco }) => endereco.endsWith('/logar')).length, erro];
    };
    const senhaErrada = 'Autorização negada. Credenciais inválidas.';

    expirar();
    // Two, because the first login is refused for the token. The interceptor's GET to `pin_ativo`
    // gets 401 too, so it renews the token and sends the login again, which is now refused for the
    // password.
    expect(await errarSenha()).toEqual([2, senhaErrada]);
    // From here on, the store would give another token. The app must not ask for it because of a wrong password.
    loja.ligar({ responder: { '/auth/loja/login': { data: 'outro' } } });
    // The token is valid now, so the GET to `pin_ativo` succeeds, nothing is renewed and the first
    // error is passed on.
    expect(await errarSenha()).toEqual([1, senhaErrada]);
    expirar();
    loja.ligar({ responder: {}, falhar: { '/auth/loja/login': 404 } });
    // The renewal itself fails with 404, so the login isn't repeated and the customer gets the
    // error of the first attempt.
    expect(await errarSenha()).toEqual([1, 'Token inválido ou expirado.']);
    loja.ligar({ falhar: {} });
    // Not a login, so the token is renewed without the GET beforehand. `firstValueFrom` rejects if
    // the request still fails, which is why no `expect` is needed.
    await firstValueFrom(get(ProdutoApiService).aviseMeProdutoIndisponivel(1, 1, 9101));
    expirar();
    await entrar(loja, ANA);
  });

  it('logs out on "Sim", not on "Não"', async () => {
    const { loja, iniciar } = prepararLoja();
    await iniciar();
    await entrar(loja, ANA);
    const titulo = 'Deseja mesmo sair?';
    get(AuthService).logout();
    await responder('Não', titulo);
    // The first dialog must be gone, or the next answer could go to it instead of the new one.
    await espero(() => expect(dialogos(titulo)).toHaveLength(0));
    expect(get(ClienteTokenService).getToken()).not.toBe('');
    get(AuthService).logout();
    await responder('Sim', titulo);
    await saiu();
  });

  it.each([
    { exige_autenticacao: true, pagina: '/login?redirectTo=%2Floja' },
    { exige_autenticacao: false, pagina: '/loja' },
  ])(
    'opens no page until the store says whether visitors may enter: $pagina',
    async ({ exige_autenticacao, pagina }) => {
      const { loja, iniciar } = prepararLoja();
      loja.ligar({ parametros: { exige_autenticacao } });
      get(Router).resetConfig([
        { path: 'loja', canActivate: [ExigeAutenticacaoGuard], children: [] },
        { path: '**', children: [] },
      ]);
      // Not awaited: the guard holds this navigation until the app has started, which happens only
      // further down, so awaiting it would block the test.
      void get(Router).navigateByUrl('/loja');
      await pausa(20);
      expect(get(Router).url).toBe('/');
      await iniciar();
      await naPagina(pagina);
    },
  );

  it('asks a visitor to log in first, and remembers the whole address', async () => {
    const { loja, iniciar } = prepararLoja();
    await iniciar();
    const router = get(Router);
    router.resetConfig([
      { path: 'lista/:slug', canActivate: [AuthGuard], children: [] },
      { path: '**', children: [] },
    ]);
    // The address has an `&` of its own. Unless it is encoded as a whole, `dia=1` would become a
    // parameter of the login page and be lost from `redirectTo`.
    await router.navigateByUrl('/lista/festa?de=ana&dia=1');
    await espero(() => expect(router.url).toMatch(/^\/login/));
    const { redirectTo } = router.parseUrl(router.url).queryParams;
    expect(redirectTo).toBe('/lista/festa?de=ana&dia=1');

    await entrar(loja, ANA);
    await router.navigateByUrl(redirectTo);
    expect(router.url).toBe(redirectTo);
  });

  // The number is the customer to log in, and 0 stands for a visitor.
  it.each<[string, Type<CanActivate>, number, string]>([
    ['a login', AuthGuard, 0, '/login?redirectTo=%2Ffechada'],
    ['a login, as all do', ExigeAutenticacaoGuard, 0, '/login?redirectTo=%2Ffechada'],
    ['a number', CadastroIncompletoGuard, CLARA, '/validar-telefone/completar-cadastro?redirectTo=%2Ffechada'],
    ['a code', TelefoneValidadoGuard, BRUNO, '/validar-telefone?redirectTo=%2Ffechada'],
  ])('lets the way back past a page that asks for %s', async (_, guard, clienteId, pergunta) => {
    const { loja, iniciar } = prepararLoja();
    loja.ligar({ parametros: { exige_autenticacao: true } });
    await iniciar();
    if (clienteId) {
      await entrar(loja, clienteId);
      // The login leads to this page by itself. Waiting for it keeps that navigation from mixing
      // with the ones below.
      await naPagina('/validar-telefone?redirectTo=%2F');
    }
    const router = get(Router);
    // Makes the router follow the browser's history. Without it, `back()` would change the address
    // but open no page.
    router.setUpLocationChangeListener();
    // Visited before the guard is in place, because a redirect would keep `/fechada` out of the
    // history.
    for (const url of ['/antes', '/fechada', '/depois']) await router.navigateByUrl(url);
    router.resetConfig([
      { path: 'fechada', canActivate: [guard], children: [] },
      { path: '**', children: [] },
    ]);
    get(Location).back();
    await naPagina(pergunta);
    // The question must have taken the place of `/fechada` in the history. If it were added as a
    // new entry, going back would reach `/fechada`, and the guard would ask again.
    get(Location).back();
    await naPagina('/antes');
  });
});
