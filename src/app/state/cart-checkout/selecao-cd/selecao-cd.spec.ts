/*
 * Runs the app against a demo store and checks what becomes of a product that is added before a
 * store is chosen or a login is done. `abrir` starts both, and the helpers then act as the
 * customer would. The results are read from the demo store's own cart through `noCarrinho`, or
 * from `origem`, which is null once nothing waits. The first group runs on a phone and on a wide
 * screen; the second covers reloads, slow or refused requests and leaving midway. Many cases
 * depend on acting before a delayed answer arrives, so the order of their steps matters.
 */
import { Location } from '@angular/common';
import { NavigationEnd, Router } from '@angular/router';
import { IsApp } from '@app/core/environment/tokens';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { tokenDoCliente } from '@app/testing/demo-store';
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
  NORTE,
  PAO,
  pausa,
  responder,
} from '@app/testing/visit';

const SEM_ENDERECO = 1007;
const MORANGO = 11_108;
const corpo = document.body;

const larguras = [
  { largura: 'a phone', isApp: true },
  { largura: 'a wide screen', isApp: false },
];

/**
 * Starts the demo store and then the app, with `interruptores` already in force when the app
 * starts. The window width is changed only for the wide screen, and is restored after the test so
 * that a later phone test doesn't inherit it.
 */
const abrir = async (isApp: boolean, interruptores = {}) => {
  if (!isApp) vi.stubGlobal('innerWidth', 1280);
  onTestFinished(() => void vi.unstubAllGlobals());
  const providers = [{ provide: IsApp, useValue: isApp }];
  const { loja } = await abrirLoja(providers);
  loja.ligar(interruptores);
  await iniciar(loja, providers);
  // Reads the cart in the demo store and not the app's state, so a match proves that the change
  // was really sent. One line with one piece of PAO gives `{ [PAO]: 1 }`; a customer without a
  // cart gives an empty object.
  const noCarrinho = (cliente: number) =>
    Object.fromEntries(
      (loja.mundo.compras.carrinhos.do(`cliente ${cliente}`)?.linhas ?? []).map((linha) => [
        linha.mercadoria_id,
        linha.quantidade,
      ]),
    );
  return { loja, noCarrinho };
};

const produto = (id: number) => `/produto/${id}/link`;
const adicionar = async (id: number) => apertar(await abrirPagina(produto(id)), 'Adicionar ao carrinho');

/**
 * Returns only after the CEP form has disappeared, so that the next press can't happen while it is
 * still open.
 */
const informarCep = async (cep: string) => {
  await digitar(corpo, 'Digite seu CEP', cep);
  await apertar(corpo, 'Verificar Disponibilidade');
  await espero(() => expect(corpo.querySelector('qor-validar-cep')).toBeNull());
};

describe.each(larguras)('the first product of a cart, on $largura', ({ isApp }) => {
  it('goes into the cart once a delivery is confirmed, and the customer is back at the product', async () => {
    const { loja, noCarrinho } = await abrir(isApp);
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    // The spy starts after the shop page has opened, so it sees only the navigations that adding
    // the product causes.
    const abrirUrl = vi.spyOn(get(Router), 'navigateByUrl');
    await adicionar(PAO);
    if (isApp) {
      await naPagina('/entrega-retirada');
      await apertar(await abrirPagina('/entrega-retirada'), 'Confirmar');
    }
    await espero(() => expect(noCarrinho(ANA)).toEqual({ [PAO]: 1 }));
    await naPagina(produto(PAO));
    // The website opens no page if there is nothing to choose: a single store delivers to Ana.
    if (!isApp) expect(abrirUrl).not.toHaveBeenCalledWith('/entrega-retirada');
  });

  it('counts each press on its card until the choice is there', async () => {
    const { loja, noCarrinho } = await abrir(isApp);
    // Delay the list of stores: until it arrives, the customer can't choose one.
    loja.ligar({ demorar: { '/centros_distribuicoes/cep/': 4000 } });
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/mais-vendidos');
    const mais = await espero(
      () =>
        pagina.querySelector<HTMLElement>(`article:has([href^="/produto/${MORANGO}/"]) qor-spin .step button`) ??
        expect.fail('no card'),
    );
    mais.click();
    // A non-null origin shows that the first press is already held in the state. The second press
    // therefore has to join a waiting change, and a lost press would leave 1 in the cart and not
    // 2.
    await espero(() => expect(get(SelecaoCdFacade).origem()).not.toBeNull());
    await pausa(100);
    mais.click();
    // Gives the second press time to reach the state before the list of stores is no longer
    // delayed.
    await pausa(400);
    loja.ligar({ demorar: {} });
    if (isApp) await apertar(await abrirPagina('/entrega-retirada'), 'Confirmar');
    await espero(() => expect(noCarrinho(ANA)).toEqual({ [MORANGO]: 2 }));
  });

  it('goes to a store with other prices only if the customer agrees', async () => {
    const { loja, noCarrinho } = await abrir(isApp);
    // Rewrites the flag on all addresses, so that only an address with this CEP counts as the main
    // one. This leads the choice to the store NORTE, which the last assertion checks.
    for (const endereco of loja.mundo.conta.cadastro(ANA).enderecos) endereco.principal = endereco.cep === '02002000';
    // Delay the list of stores that deliver to Ana: she presses before it arrives.
    loja.ligar({ demorar: { '/centros_distribuicoes/cep/': 14_000 } });
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    await adicionar(PAO);
    // Waits until the product is held before the delay ends, because the case is about a press
    // that comes before the stores are known.
    await espero(() => expect(get(SelecaoCdFacade).origem()).not.toBeNull());
    loja.ligar({ demorar: {} });
    if (isApp) {
      await naPagina('/entrega-retirada');
      await apertar(await abrirPagina('/entrega-retirada'), 'Confirmar');
    }
    await responder('Sim', 'alterações nos preços');
    await espero(() => expect(noCarrinho(ANA)).toEqual({ [PAO]: 1 }));
    // The quantity alone would look the same in either store, so the store of the cart is checked
    // too.
    expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.centro).toBe(NORTE);
  });

  it('is dropped when the customer leaves the choice, and the next product asks again', async () => {
    const { loja, noCarrinho } = await abrir(isApp);
    await entrar(loja, SEM_ENDERECO);
    await abrirPagina('/loja');
    await adicionar(PAO);
    await naPagina('/entrega-retirada');
    const deixada = await abrirPagina('/entrega-retirada');
    // Wait for the addresses: until they arrive, the page may still confirm a store by itself on a wide screen.
    await espero(() => expect(deixada.querySelector('qor-selectable-card-skeleton')).toBeNull());
    // Nothing is being confirmed at this point, so leaving the page counts as giving up and drops
    // the waiting product.
    get(Location).back();
    await naPagina(produto(PAO));

    await adicionar(CESTA);
    await naPagina('/entrega-retirada');
    const escolha = await abrirPagina('/entrega-retirada');
    expect(escolha.textContent).not.toMatch(/Total|Ir para pagamento/); // nothing is in the cart yet
    await apertar(escolha, isApp ? 'Confirmar' : 'Continuar comprando');
    await naPagina(produto(CESTA));
    // Only the second product may arrive. If the first change had outlived the abandoned choice,
    // PAO would be sent along with it.
    await espero(() => expect(noCarrinho(SEM_ENDERECO)).toEqual({ [CESTA]: 1 }));
  });

  // The waiting piece is added to what the customer's cart already holds: 2 + 1 = 3, and 0 + 1 =
  // 1. Replacing the stored quantity would give 1 in both cases.
  it.each([
    { antes: 0, depois: 1 },
    { antes: 2, depois: 3 },
  ])(
    'is sent right after the login if visitors have no cart: $antes before, $depois then',
    async ({ antes, depois }) => {
      const { loja, noCarrinho } = await abrir(isApp, { parametros: { permitir_carrinho_anonimo: false } });
      // Creates the earlier cart directly in the demo store, while the customer is still a visitor
      // in the app.
      if (antes)
        loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: antes }]);
      await abrirPagina('/loja');
      await adicionar(PAO);
      await naPagina('/entrega-retirada');
      const escolha = await abrirPagina('/entrega-retirada');
      if (!isApp) await apertar(escolha, 'Novo endereço');
      await informarCep('01001000');
      await apertar(isApp ? escolha : corpo, isApp ? 'Confirmar' : 'Fechar');

      // The login is requested only after the return from the choice of a store, so `redirectTo`
      // names the product page and not `/entrega-retirada`.
      const login = `/login?redirectTo=${encodeURIComponent(produto(PAO))}`;
      await naPagina(login);
      // Add a product on the previous page, which stays on the screen until the login page has opened.
      get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: CESTA, quantidade: 1, tipo: 1 }, true);
      const pagina = await abrirPagina(login);
      await digitar(pagina, 'Email', 'ana@mercado-demo.example');
      await digitar(pagina, 'Senha', 'segredo1');
      await apertar(pagina, 'Entrar');
      await naPagina(produto(PAO));
      // CESTA was added while PAO was waiting for the login. The reducer keeps the existing
      // `falta`, so both wait for the same login and are sent together, without a second choice of
      // a store.
      await espero(() => expect(noCarrinho(ANA)).toEqual({ [PAO]: depois, [CESTA]: 1 }));
      expect((await agora(get(CdFacade).cd$)).id).toBe(CENTRO);
    },
  );
});

describe('a product that waits for the choice of a store', () => {
  it.each([
    { quem: 'the same customer', cliente: ANA, origem: produto(PAO) },
    { quem: 'another customer, who has logged in in another tab', cliente: SEM_ENDERECO, origem: null },
  ])('is kept after a reload only for its own customer: $quem', async ({ cliente, origem }) => {
    const { loja } = await abrir(true);
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    await adicionar(PAO);
    await naPagina('/entrega-retirada');
    // Swaps the token before the app starts again, because `lerRetidas` compares the saved owner
    // with the login found at that moment. For the other customer the two differ, so nothing is
    // restored and the origin is null.
    localStorage.setItem('cliente-token', tokenDoCliente(cliente));
    await iniciar(loja);
    expect(get(SelecaoCdFacade).origem()).toBe(origem);
  });

  it.each([
    { quando: 'before its CEP is known', passos: [/^Trabalho/], falha: '' },
    {
      quando: 'before the store has refused it',
      passos: ['Retirada', /^Loja Norte/],
      falha: '/alterar_centro_distribuicao',
    },
  ])('asks again when the customer leaves a confirmed choice $quando', async ({ passos, falha }) => {
    const { loja, noCarrinho } = await abrir(true);
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    await adicionar(PAO);
    await naPagina('/entrega-retirada');
    const escolha = await abrirPagina('/entrega-retirada');
    // In the second case the same request is both delayed by 1500 ms and refused with 422, so the
    // customer has left the page before the refusal arrives.
    loja.ligar({ demorar: { [falha || '/consultar/cep/']: 1500 }, ...(falha && { falhar: { [falha]: [422] } }) });
    for (const passo of [...passos, 'Confirmar']) await apertar(escolha, passo);
    // Leaves only once the change of store is under way; leaving earlier would test a different
    // moment.
    if (falha) await ate(get(CdFacade).loading$, Boolean);
    await get(Router).navigateByUrl('/ofertas');
    await naPagina('/entrega-retirada');
    await apertar(await abrirPagina('/entrega-retirada'), 'Confirmar');
    await espero(() => expect(noCarrinho(ANA)).toEqual({ [PAO]: 1 }));
    // The choice was opened a second time from `/ofertas`, which replaced the product page as the
    // origin, so the customer ends up there.
    await naPagina('/ofertas');
  });

  it('is kept when the customer presses an address on a wide screen, and leaves before its stores are known', async () => {
    const { loja, noCarrinho } = await abrir(false);
    loja.ligar({ demorar: { '/centros_distribuicoes/cep/': 14_000 } });
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    await adicionar(PAO);
    await naPagina('/entrega-retirada');
    const escolha = await abrirPagina('/entrega-retirada');
    for (const passo of ['Ver mais endereços salvos', /Trabalho/]) await apertar(escolha, passo);
    // Makes sure that the press on the address has taken effect before the customer leaves.
    await espero(() => expect(escolha.querySelector('[aria-pressed=true]')?.textContent).toContain('Trabalho'));
    loja.ligar({ demorar: {} });
    await get(Router).navigateByUrl('/ofertas');
    await espero(() => expect(noCarrinho(ANA)).toEqual({ [PAO]: 1 }));
    // The customer has already moved on, so the confirmation must not pull them back: `voltar`
    // acts only while `/entrega-retirada` is the current URL.
    await naPagina('/ofertas');
  });

  it.each([
    { quando: 'its addresses are known', rota: '/enderecos' },
    { quando: 'their stores are known', rota: '/centros_distribuicoes/cep/' },
  ])('is kept when the customer leaves a wide page, which confirms by itself, before $quando', async ({ rota }) => {
    const { loja, noCarrinho } = await abrir(false);
    loja.ligar({ demorar: { [rota]: 14_000 } });
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    await adicionar(PAO);
    await naPagina('/entrega-retirada');
    await abrirPagina('/entrega-retirada');
    loja.ligar({ demorar: {} });
    // This is the first opening and the page is still confirming, so leaving it keeps the product.
    get(Location).back();
    await espero(() => expect(noCarrinho(ANA)).toEqual({ [PAO]: 1 }));
    await naPagina(produto(PAO));
  });

  it('is dropped when the customer is led back to such a page, and leaves it again', async () => {
    const { loja, noCarrinho } = await abrir(false);
    loja.ligar({ demorar: { '/centros_distribuicoes/cep/': 20_000 } });
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    await adicionar(PAO);
    // On the first pass `aberturas` is 1, so leaving during the confirmation keeps the product and
    // the choice opens again. On the second pass it is 2, and leaving drops the product although
    // the confirmation is still running.
    for (const _ of [1, 2]) {
      await naPagina('/entrega-retirada');
      await abrirPagina('/entrega-retirada');
      // Starts to wait before going back, so that the end of this navigation can't be missed.
      const deVolta = ate(get(Router).events, (event) => event instanceof NavigationEnd);
      get(Location).back();
      await deVolta;
    }
    await espero(() => expect(get(SelecaoCdFacade).origem()).toBeNull());
    expect([get(Router).url, noCarrinho(ANA)]).toEqual([produto(PAO), {}]);
  });

  it.each([
    { quando: 'outlives a reload of', recarrega: true, depois: { [PAO]: 1 } },
    { quando: 'is sent after another tab has completed', outraAba: true, recarrega: true, depois: { [PAO]: 1 } },
    { quando: 'is sent though the customer leaves during', entrando: true, sai: true, depois: { [PAO]: 1 } },
    { quando: 'is forgotten when the customer leaves', sai: true, recarrega: false, depois: {} },
    { quando: 'stays forgotten after a reload when the customer has left', sai: true, recarrega: true, depois: {} },
  ])('$quando the login that it needs', async ({ entrando, sai, outraAba, recarrega, depois }) => {
    const { loja, noCarrinho } = await abrir(true, { parametros: { permitir_carrinho_anonimo: false } });
    await abrirPagina('/loja');
    await adicionar(PAO);
    await naPagina('/entrega-retirada');
    const escolha = await abrirPagina('/entrega-retirada');
    await informarCep('01001000');
    await apertar(escolha, 'Confirmar');
    const login = `/login?redirectTo=${encodeURIComponent(produto(PAO))}`;
    await naPagina(login);
    // Slows the login down so that the customer leaves while it is being checked.
    // `desistirDoLogin$` keeps the changes in that time.
    if (entrando) loja.ligar({ demorar: { '/logar': 2000 } });
    // The login isn't awaited here, because the next steps have to happen while it is running.
    const entrada = entrando ? entrar(loja, ANA) : null;
    if (sai) {
      get(Location).back();
      await naPagina(produto(PAO));
    }
    if (outraAba) {
      localStorage.setItem('cliente-token', tokenDoCliente(ANA));
      // A browser sends `storage` events only to the other tabs, so the test dispatches the event
      // itself after writing the token.
      window.dispatchEvent(new StorageEvent('storage', { key: 'cliente-token' }));
    }
    if (recarrega) {
      await iniciar(loja, [{ provide: IsApp, useValue: true }]);
      await abrirPagina(outraAba ? '/' : login);
    }
    if (!outraAba) await (entrada ?? entrar(loja, ANA));
    await ate(get(CarrinhoFacade).carrinho$, () => true);
    // An empty cart would match the expected `{}` at once. The pause gives a change that was
    // wrongly kept the time to show up.
    await pausa(100);
    await espero(() => expect(noCarrinho(ANA)).toEqual(depois));
  });

  it('makes the browser ask before a reload, until it is known whether the product has to wait', async () => {
    const { loja } = await abrir(true);
    // `dispatchEvent` returns false if a listener has cancelled the event, which is how a page
    // makes the browser ask. True therefore means that the tab closes without a question.
    const saiSemPergunta = () => window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
    // While the cart is still being read, the gate can't decide whether the product has to wait,
    // and nothing has been saved for a reload yet.
    loja.ligar({ demorar: { '/carrinho': 3000 } });
    await entrar(loja, ANA);
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 1, tipo: 1 }, true);
    expect(saiSemPergunta()).toBe(false);
    await espero(() => expect(get(SelecaoCdFacade).origem()).not.toBeNull());
    // The product is now held and saved in the tab, so a reload no longer loses it and the
    // question isn't needed.
    expect(saiSemPergunta()).toBe(true);
  });

  it.each([
    { quando: '', recarrega: false },
    { quando: ', also after a reload', recarrega: true },
  ])('can be a whole list, which goes to the chosen store$quando', async ({ recarrega }) => {
    const { loja, noCarrinho } = await abrir(true);
    await entrar(loja, ANA);
    await abrirPagina('/minhas-listas');
    await apertar(await abrirPagina('/minhas-listas/detalhes/33'), /^Comprar Lista/);
    await naPagina('/entrega-retirada');
    // The restart leaves only the copy saved in the tab, so the list has to be rebuilt from there
    // before it can be sent.
    if (recarrega) await iniciar(loja, [{ provide: IsApp, useValue: true }]);
    const escolha = await abrirPagina('/entrega-retirada');
    for (const passo of ['Retirada', /^Loja Norte/, 'Confirmar']) await apertar(escolha, passo);
    // Both products of the list have to arrive, which shows that releasing sends all waiting
    // changes and not just the latest.
    await espero(() => expect(Object.keys(noCarrinho(ANA))).toHaveLength(2));
    expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.centro).toBe(NORTE);
  });
});
