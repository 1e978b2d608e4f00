/*
 * Tests how an anonymous customer gets, loses and regains a session. The first group mounts just
 * the session and parameter state and answers each HTTP request by hand, which shows exactly when
 * a request goes out. The last two tests run the app against a demo store, because they need the
 * cart as well. The session id outlives a start in localStorage under `sessao-id`, so the storage
 * is cleared before each test.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { Store, StoreModule } from '@ngrx/store';
import { firstValueFrom } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { type Parametros } from '@app/core/models/parametros';
import { StartupService } from '@app/shell/app/startup.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { ParametrosStateModule } from '@app/state/catalogue-customer/parametros/parametros.module';
import { SessaoFacade } from '@app/state/catalogue-customer/sessao/sessao.facade';
import { SessaoStateModule } from '@app/state/catalogue-customer/sessao/sessao.module';
import { apiUrl, provideBackEnds } from '@app/testing/back-ends';
import { criarLoja, provideDemoStore } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import { abrirLoja, ate, get, iniciar, PAO } from '@app/testing/visit';

describe('session', () => {
  beforeEach(() => localStorage.clear());

  describe('of an anonymous customer', () => {
    // `storeArrives` plays the arrival of the parameters. `answer` uses `expectOne`, so it fails
    // both if no session request is open and if there are two.
    const setup = () => {
      TestBed.configureTestingModule({
        imports: [StoreModule.forRoot({}), EffectsModule.forRoot(), SessaoStateModule, ParametrosStateModule],
        providers: provideBackEnds(),
      });
      const http = TestBed.inject(HttpTestingController);
      return {
        http,
        facade: TestBed.inject(SessaoFacade),
        sessaoId: () => TestBed.inject(SessaoService).getSessaoId(),
        storeArrives: (permitir_carrinho_anonimo: boolean) =>
          TestBed.inject(ParametrosFacade).setParametros({ permitir_carrinho_anonimo } as Parametros),
        answer: (sessao_id: string) => http.expectOne(apiUrl('/loja/sessao_cliente')).flush({ data: { sessao_id } }),
      };
    };

    it('starts where the store allows anonymous carts, ends with a login, and starts anew at the logout', async () => {
      const { http, facade, sessaoId, storeArrives, answer } = setup();
      const store = TestBed.inject(Store);

      // The parameters haven't arrived yet, so nobody knows whether anonymous carts are allowed,
      // and `verify` must find no request.
      facade.init();
      http.verify();
      storeArrives(true);
      answer('first');
      expect(sessaoId()).toBe('first');
      expect(await firstValueFrom(facade.sessaoId$)).toBe('first');

      // A logout asks for a session by itself, without another `init`.
      store.dispatch(ClienteActions.logoutSuccess({}));
      answer('second');
      expect(sessaoId()).toBe('second');
      // Here the anonymous cart has gone over to a customer, and the session id must be emptied
      // rather than kept for later requests.
      store.dispatch(CarrinhoActions.manterCarrinhoAnonimoSuccess({ pedidoCancelado: null }));
      expect(sessaoId()).toBe('');
    });

    it('is requested again once the network is back', () => {
      const { http, facade, sessaoId, storeArrives, answer } = setup();
      // The parameters arrive before `init` here, the other way round than in the first test.
      storeArrives(true);
      facade.init();
      http.expectOne(apiUrl('/loja/sessao_cliente')).error(new ProgressEvent('error'));
      // There is no second `init`: the notice that the network is back must be enough to repeat
      // the failed request.
      avisarDeVolta();
      answer('first');
      expect(sessaoId()).toBe('first');
    });

    it('is not requested if the store allows no anonymous carts, or if a customer is logged in', () => {
      const { http, facade, storeArrives } = setup();
      facade.init();
      storeArrives(false);
      http.verify();

      // The parameter now allows a session, so the token is the one thing left that holds the next
      // `init` back.
      storeArrives(true);
      TestBed.inject(ClienteTokenService).setToken('token');
      facade.init();
      http.verify();
    });
  });

  it('is requested again by the first change of the cart, if the first request has failed', async () => {
    const { loja } = await abrirLoja();
    // Without a stored id the next start has to ask for a session, and that request gets the 500
    // set up below.
    localStorage.removeItem('sessao-id');
    loja.ligar({ falhar: { '/sessao_cliente': [500] } });
    await iniciar(loja);
    // Waits until the session state has settled, so that the change of the cart doesn't race with
    // the request of the start.
    await ate(get(SessaoFacade).loaded$, Boolean);
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 1, tipo: 1 }, true);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);
  });

  it('brings its cart back at the next start', async () => {
    const loja = criarLoja();
    // Resetting the test module discards the services and the state, while `loja` and localStorage
    // stay, much as when a page is reloaded.
    const start = async () => {
      TestBed.resetTestingModule().configureTestingModule({ providers: provideDemoStore(loja) });
      await TestBed.inject(StartupService).asyncStartup();
    };
    await start();
    // `expect.fail` throws while the id is missing, so `sessaoId` is a string from here on.
    const sessaoId = await espero(() => localStorage.getItem('sessao-id') ?? expect.fail('no session'));
    // Adds the item on the side of the demo store, under this session and without a customer. The
    // app can learn of the quantity 2 only by asking for the cart of the same session.
    loja.mundo.compras.incluir({ clienteId: null, sessaoId }, 1, [{ mercadoria_id: PAO, quantidade: 2 }]);

    await start();
    const produtos = await ate(get(CarrinhoItensFacade).produtosNoCarrinho$, (todos) => PAO in todos);
    expect(produtos[PAO]?.quantidade).toBe(2);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 2);
    // An unchanged id shows that the second start has reused the session instead of replacing it.
    expect(localStorage.getItem('sessao-id')).toBe(sessaoId);
  });
});
