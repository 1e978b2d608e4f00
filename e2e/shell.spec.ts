/*
 * Checks what surrounds the pages: how the app starts, which address leads where, the tabs, the
 * back button, links from outside, lost connections, framed pages and the scanner. Most tests go
 * through `abrir`, which loads an address, waits for the one it should end at and makes sure that
 * the page isn't blank. Faults come from two sides: `loja.ligar` changes how the store answers,
 * while `cortar` stops requests in the browser. `avisar` plays the part of the phone and sends
 * events such as `resume`, `backButton` and `appUrlOpen`.
 */
import { tokenDaLoja } from '../demo-store/chaves.ts';
import type { LojaDemo } from '../demo-store/loja.ts';
import { abrirCompra, avisar, cortar, encherCarrinho, entrar, expect, naFrente, type Page, test } from './test.ts';

const abas = (page: Page) => page.getByRole('navigation', { name: 'Navegação principal' });
const aba = (page: Page, name: string) => abas(page).getByRole('button', { name, exact: true });
/** Finds the page that the customer sees, without the app's top and bottom bars. */
const pagina = (page: Page) =>
  page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden), qor-manutencao, qor-sem-conexao').last();

/**
 * `chegada` is the address after redirects, by default the one that was opened. The address is
 * passed to `expect` as a message, so that a failure within a loop tells which one it was.
 */
const abrir = async (page: Page, endereco: string, chegada = endereco) => {
  await page.goto(endereco);
  await expect(page, endereco).toHaveURL(chegada);
  // `useInnerText` counts text that is really displayed, so a page with nothing but hidden text is
  // still blank.
  await expect(pagina(page), endereco).toHaveText(/\S/, { useInnerText: true });
};

test.describe('start', () => {
  test.use({ recusasEsperadas: ['/auth/loja/login', '/omnichannel/11', '/aplicativos/7'] });

  const fechada = 'No momento nossa loja está em manutenção';
  // The app record must name exactly one supermarket: none and two end with the same code. Where a
  // request fails, the code ends in the first digit of the status: 404 gives SE4, while 500 and
  // 503 give FI5.
  const casos: [nome: string, interruptores: Parameters<LojaDemo['ligar']>[0], texto: string][] = [
    ['in maintenance', { em_manutencao: true }, 'Estamos arrumando as prateleiras. Voltamos às 10h!'],
    ['without a supermarket in the app record', { filiais_do_aplicativo: [] }, `${fechada} (SESF)`],
    ['with several supermarkets', { filiais_do_aplicativo: [{ id: 11 }, { id: 12 }] }, `${fechada} (SESF)`],
    ['without the app record', { falhar: { '/aplicativos/7': 404 } }, `${fechada} (SE4)`],
    ['without the store login', { falhar: { '/auth/loja/login': 500 } }, `${fechada} (FI5)`],
    ['without the supermarket', { falhar: { '/omnichannel/11': 503 } }, `${fechada} (FI5)`],
  ];
  for (const [nome, interruptores, texto] of casos) {
    test(`${nome} says so`, async ({ page, loja }) => {
      loja.ligar(interruptores);
      await abrir(page, '/ofertas', '/manutencao');
      await expect(page.getByRole('heading', { name: texto, exact: true })).toBeVisible();
      await expect(abas(page)).toBeHidden();
    });
  }

  const produto = '/produto/9001/cesta-cafe-da-manha';
  const link = { url: `https://mercado-demo.example${produto}` };

  test('without a connection waits for the network, then starts again with the link that was opened last', async ({
    page,
  }) => {
    // Runs again in each document that the page loads. The flag is in `sessionStorage`, so the
    // browser counts as offline at first, and stays online through a reload once the flag is set.
    await page.addInitScript(() => {
      Object.defineProperty(navigator, 'onLine', { get: () => Boolean(sessionStorage.getItem('online')) });
    });
    const religar = await cortar(page, 'http://localhost:4400/**');
    await page.addInitScript((token) => localStorage.setItem('qor-token', token), tokenDaLoja);
    await abrir(page, '/ofertas', '/sem-conexao');
    await expect(page.getByRole('heading', { name: 'Algo deu errado' })).toBeVisible();
    // The link comes after `/ofertas` was asked for, and it is the link that has to win in the
    // end.
    await avisar(page, 'appUrlOpen', link);

    religar();
    await page.evaluate(() => {
      // The flag has to be set before the event: a listener that then asks `navigator.onLine` must
      // get true.
      sessionStorage.setItem('online', 'sim');
      dispatchEvent(new Event('online'));
    });
    await expect(naFrente(page).getByRole('heading', { level: 1 })).toBeVisible();
    await expect(page).toHaveURL(produto);
  });

  test('by a link, without a connection, says so, and goes on with the link', async ({ page }) => {
    const religar = await cortar(page, 'http://localhost:4400/**');
    await page.goto('/');
    // The app is still starting. As on a phone, it gets this event as soon as it listens for links.
    await avisar(page, 'appUrlOpen', link);
    await expect(page.getByRole('heading', { name: 'Algo deu errado' })).toBeVisible();
    religar();
    // Coming back to the app is what makes it try again here, without an `online` event.
    await avisar(page, 'resume');
    await expect(naFrente(page).getByRole('heading', { level: 1 })).toBeVisible();
    await expect(page).toHaveURL(produto);
  });

  test('goes on after a short loss of the network', async ({ page }) => {
    await cortar(page, '**/auth/loja/login', 2);
    await page.goto('/ofertas');
    // Nothing restores the network by hand in this test, so the app has to get over the loss by
    // itself.
    await expect(naFrente(page).getByRole('article').first()).toBeVisible();
  });

  test('that is refused says so, even if a link is opened at the same time', async ({ page, loja }) => {
    loja.ligar({ falhar: { '/omnichannel/11': 404 } });
    // The request for the code of the maintenance page shows that the app has decided to go there,
    // but hasn't drawn it yet. The link is sent in just this gap, and the request continues
    // afterwards, so the link could still lead away from the message.
    await page.route('**/manutencao.container*.js', async (route) => {
      await avisar(page, 'appUrlOpen', link);
      await route.continue();
    });
    await page.goto('/');
    await expect(page.getByRole('heading', { name: `${fechada} (FI4)` })).toBeVisible();
  });

  test('without an answer says so, and goes on when the customer returns to the app', async ({ page }) => {
    const religar = await cortar(page, 'http://localhost:4400/**');
    await page.goto('/ofertas');
    await expect(page.getByRole('button', { name: 'Tentar novamente' })).toBeVisible();
    religar();
    await avisar(page, 'resume');
    await expect(naFrente(page).getByRole('article').first()).toBeVisible();
    await expect(page).toHaveURL('/ofertas');
  });

  test('whose first page cannot be loaded says so', async ({ page }) => {
    // The store can be reached here; only the script of the page is cut.
    await cortar(page, '**/ofertas.container*.js');
    await abrir(page, '/ofertas', '/sem-conexao');
  });
});

test.describe('every address opens after a reload', () => {
  // Pages that open without a login. Customers get the same list, so a login must not close any of
  // them.
  const abertas = [
    ...['/login', '/cadastrar', '/menu', '/termos-uso', '/entrega-retirada', '/institucional', '/sobre', '/busca'],
    ...['/departamentos', '/departamentos/mercearia', '/departamentos/mercearia/arroz', '/filtro', '/nao-encontrado'],
    ...['/receitas', '/receita/501', '/receita/501/ingredientes/1201', '/receita/501/ingredientes/1201/comprar/1'],
    ...['/clientes/redefinirSenha', '/fale-conosco', '/colecoes', '/colecoes/301/produtos-veganos', '/loja'],
    ...['/tag/preco-baixo/1', '/carrinho', '/produto/9001/cesta-cafe-da-manha', '/destaques', '/mais-vendidos'],
    ...['/oferta/festival-do-sabor', '/ofertas-detalhes/9501', '/ofertas', '/resumo-compra/perguntas/2'],
    ...['/iframe/71', '/validar-telefone/completar-cadastro', '/vitrines/401'],
  ];
  // Pages that need a login. `concat` and `map` run before the outer spread, so each part from
  // `endereco` to `completar-cadastro` gets the prefix: `endereco` becomes
  // `/minha-conta/endereco`.
  const daConta = [
    ...['/compartilhar-lista/churrasco-da-turma-33', '/validar-telefone', '/cashback', '/favoritos', '/notifications'],
    ...['/convide-amigos', '/minhas-listas', '/minhas-listas/detalhes', '/minhas-listas/detalhes/31', '/minha-conta'],
    ...['endereco', 'cupons-de-credito', 'dados-cadastrais', 'dados-comerciais', 'alterar-senha', 'excluir-conta']
      .concat('historico-de-compras', 'pedidos/solicitar-troca-ou-devolucao/8700', 'detalhes-compra/8700')
      .concat('completar-cadastro')
      .map((parte) => `/minha-conta/${parte}`),
  ];
  // The address that a visitor is sent to, with the wanted page encoded: `/cashback` gives
  // `/login?redirectTo=%2Fcashback`.
  const login = (endereco: string) => `/login?redirectTo=${encodeURIComponent(endereco)}`;

  test('for visitors', async ({ page }) => {
    for (const endereco of abertas) await abrir(page, endereco);
  });
  test('for customers', async ({ page }) => {
    await entrar(page);
    for (const endereco of [...abertas, '/compra-finalizada/8700']) await abrir(page, endereco);
  });
  test("visitors log in before the account's pages", async ({ page }) => {
    // `/resumo-compra` is added here and not to `daConta`, because a customer with an empty cart
    // is led from there to the shop.
    for (const endereco of [...daConta, '/resumo-compra']) await abrir(page, endereco, login(endereco));
  });
  test("customers reach the account's pages", async ({ page }) => {
    await entrar(page);
    for (const endereco of daConta) await abrir(page, endereco);
  });
});

test.describe('guards', () => {
  test('lead to the shop instead of a blank page', async ({ page }) => {
    // Besides unknown addresses, these are pages that need something to be going on: a payment, a
    // replacement, a maintenance or a lost connection. Opened without it, they have nothing to
    // show.
    for (const endereco of [
      '/',
      '/home',
      '/nenhuma-pagina',
      '/pagamento',
      '/pagamento/cartao/credito',
      '/substituir-produto',
      '/manutencao',
      '/sem-conexao',
    ]) {
      await abrir(page, endereco, '/loja');
    }
    await entrar(page);
    await abrir(page, '/resumo-compra', '/loja'); // the cart is empty
    await abrir(page, '/carrinho-antigo', '/carrinho'); // there is no old cart
  });

  test('know the old addresses of pages', async ({ page }) => {
    // `pagina` is the expected address here and hides the helper of that name inside the loop;
    // `abrir` still uses the helper. The last pair takes two steps: the old address leads to
    // `/cashback`, which sends a visitor on to the login.
    for (const [endereco, pagina] of [
      ['/produtos/detalhe/9003/pao-frances', '/produto/9003/pao-frances'],
      ['/promocoes', '/ofertas'],
      ['/politicas', '/institucional/pagina/politica-de-privacidade'],
      ['/fidelidade', '/login?redirectTo=%2Fcashback'],
    ] as const) {
      await abrir(page, endereco, pagina);
    }
  });

  test('ask for the login before the choice of a store', async ({ page, loja }) => {
    const umCentro = { multiplos_cds: true, selecao_cd_obrigatorio: true };
    loja.ligar({ parametros: umCentro });
    await abrir(page, '/carrinho', '/entrega-retirada?redirectTo=%2Fcarrinho');
    // Now both the login and the choice of a store are required, and the login has to come first.
    // `umCentro` is repeated so that the choice stays required.
    loja.ligar({ parametros: { ...umCentro, exige_autenticacao: true } });
    await abrir(page, '/carrinho', '/login?redirectTo=%2Fcarrinho');
  });

  test('ask for a validated mobile number', async ({ page, context }) => {
    await entrar(page, 1003);
    // The two customers are stopped at different pages, 1003 at the validation and 1004 at the
    // completion of the record. Both addresses keep the wanted page in `redirectTo`.
    await abrir(page, '/minha-conta', '/validar-telefone?redirectTo=%2Fminha-conta');
    await page.close();
    const outra = await context.newPage();
    await entrar(outra, 1004);
    await abrir(outra, '/minha-conta', '/validar-telefone/completar-cadastro?redirectTo=%2Fminha-conta');
  });

  test('open the home page where the store has one', async ({ page, loja }) => {
    loja.ligar({ exibe_home_omni: true });
    // Without this switch, `/home` itself leads to `/loja`, as the first test of this group shows.
    await abrir(page, '/', '/home');
    await expect(aba(page, 'Início')).toHaveAttribute('aria-current', 'page');
  });

  test('an open purchase closes the cart and leads to its payment', async ({ page, loja }) => {
    abrirCompra(loja);
    await entrar(page);
    await abrir(page, '/carrinho', '/loja');
    await expect(page.getByText('Compra não finalizada')).toBeVisible();
    await page.getByRole('button', { name: 'Sim' }).click();
    await expect(page).toHaveURL('/pagamento');
    // Without an open purchase, `/pagamento` leads to the shop. Staying there after a reload shows
    // that the app finds the purchase again.
    await page.reload();
    await expect(page).toHaveURL('/pagamento');
    await expect(pagina(page)).toHaveText(/\S/, { useInnerText: true });
  });
});

test.describe('navigation', () => {
  test('the cart tab opens the cart, and closes it with the next press', async ({ page, loja }) => {
    encherCarrinho(loja);
    await entrar(page);
    await abrir(page, '/menu');
    await expect(aba(page, 'Carrinho')).toHaveText('02');
    await aba(page, 'Loja').click();
    await expect(page).toHaveURL('/loja?bottomNavigation=true');
    await aba(page, 'Carrinho').click();
    await expect(page).toHaveURL('/carrinho');
    // The badge shows two digits on other pages, but is empty while the cart itself is open.
    await expect(aba(page, 'Carrinho')).toHaveText('');
    await aba(page, 'Carrinho').click();
    // Closing returns to the page from which the cart was opened, including its query.
    await expect(page).toHaveURL('/loja?bottomNavigation=true');
    await expect(aba(page, 'Loja')).toHaveAttribute('aria-current', 'page');
  });

  test("the phone's back button goes back one page, and ends at the store", async ({ page }) => {
    await abrir(page, '/loja');
    await aba(page, 'Menu').click();
    await page.getByRole('button', { name: 'Coleções' }).click();
    await expect(page).toHaveURL('/colecoes');
    await avisar(page, 'backButton', { canGoBack: true });
    await expect(page).toHaveURL('/menu?bottomNavigation=true');
    await expect(page.getByRole('button', { name: 'Coleções' })).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL('/loja');
    // The event says that there is something to go back to, yet the app has to stay: `/loja` is
    // the end, whatever the browser's history holds.
    await avisar(page, 'backButton', { canGoBack: true });
    await expect(pagina(page)).toHaveText(/\S/, { useInnerText: true });
    await expect(page).toHaveURL('/loja');
  });

  test('links from outside open their page, while there is a connection', async ({ page, context }) => {
    await abrir(page, '/loja');
    // The order counts: `mercadodemo:/` names no page, and the expected address is the one that
    // the link before it opened. An unknown page falls back to the shop.
    for (const [url, chegada] of [
      ['https://mercado-demo.example/produto/9001/cesta?x=1', '/produto/9001/cesta?x=1'],
      ['mercadodemo://carrinho', '/carrinho'],
      ['mercadodemo:/', '/carrinho'],
      ['https://mercado-demo.example/nenhuma-pagina', '/loja'],
    ] as const) {
      await avisar(page, 'appUrlOpen', { url });
      await expect(page, url).toHaveURL(chegada);
    }
    await context.setOffline(true);
    await avisar(page, 'appUrlOpen', { url: 'mercadodemo://menu' });
    await expect(page.getByRole('heading', { name: 'Algo deu errado' })).toBeVisible();
    await context.setOffline(false);
    await expect(page.getByRole('heading', { name: 'Algo deu errado' })).toBeHidden();
    // The link to the menu came while offline and is not made up for later: the page from before
    // is still open.
    await expect(page).toHaveURL('/loja');
  });

  test('a connection lost in the background shows when the app returns', async ({ page, context }) => {
    const aviso = page.getByRole('heading', { name: 'Algo deu errado' });
    await abrir(page, '/menu');
    // Defined on the object itself, the value hides the browser's own `onLine` and fires no event,
    // so the app can't notice the loss until it returns. `configurable` is what allows the
    // property to be deleted again below.
    await page.evaluate(() => Object.defineProperty(navigator, 'onLine', { value: false, configurable: true }));
    await cortar(page, '**/aplicativos/*');
    await avisar(page, 'resume');
    await expect(aviso).toBeVisible();
    await page.evaluate(() => Reflect.deleteProperty(navigator, 'onLine'));
    await avisar(page, 'resume');
    await expect(aviso).toBeHidden();
    // This time the browser really goes offline and fires its event, so the message has to appear
    // without a `resume`.
    await context.setOffline(true);
    await expect(aviso).toBeVisible();
    await context.setOffline(false);
    await expect(aviso).toBeHidden();
    await expect(page.getByRole('button', { name: 'Ofertas' })).toBeVisible();
  });
});

test.describe('pages of the store in a frame', () => {
  test('open', async ({ page }) => {
    await abrir(page, '/menu');
    await page.getByRole('button', { name: 'Sorteio de Verão' }).click();
    await expect(page).toHaveURL('/iframe/71');
    await expect(page.getByRole('heading', { name: 'Sorteio de Verão' })).toBeVisible();
    await expect(page.frameLocator('iframe').locator('body')).toHaveText(/\S/);
  });

  // `null` stands for a frame that the store no longer has. The other answer has an address that
  // is a script: if it ran, it would set `invadido` on the top window.
  for (const data of [null, { id: 71, url: 'javascript:top.invadido=true', descricao_botao: 'Sorteio' }]) {
    test(`${data ? 'with an address that is no web page' : 'that are gone'} lead home`, async ({ page }) => {
      await page.route('**/injecao_iframe/71', (route) => route.fulfill({ json: { data } }));
      await page.goto('/iframe/71');
      await expect(page.getByText('Falha ao carregar iframe')).toBeVisible();
      await expect(page).toHaveURL('/loja');
      // Asked after the redirect to the shop, when the frame has had its chance to load.
      expect(await page.evaluate(() => 'invadido' in window)).toBe(false);
    });
  }
});

test("a scan shows the camera's picture, and its button stands below an iPhone's status bar", async ({ page }) => {
  await page.addInitScript(() => {
    Object.assign(window, { BarcodeDetector: class {} });
    navigator.mediaDevices.getUserMedia = async () => new MediaStream();
  });
  // Safe areas can't be set through the page itself, so this speaks the DevTools protocol, which
  // ties the test to Chromium.
  const depurador = await page.context().newCDPSession(page);
  await depurador.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 47, bottom: 34 } });
  await abrir(page, '/busca');
  await pagina(page).getByRole('button', { name: 'Ler código de barras' }).click();

  const area = page.locator('qor-code-scanner-area');
  const voltar = area.getByRole('button', { name: 'Voltar' });
  expect((await voltar.boundingBox())?.y).toBeGreaterThan(47);
  // The area must end above the lower inset: 844 - 34 = 810.
  expect(await area.evaluate((element) => element.getBoundingClientRect().bottom)).toBe(844 - 34);
  // Takes the whole stack of elements at one point of the area, down to the document itself, and
  // keeps those with a background colour that isn't fully transparent. A single one would cover
  // the camera's picture, so the list has to be empty.
  const pintados = await page.evaluate(() =>
    document
      .elementsFromPoint(195, 400)
      .filter((um) => getComputedStyle(um).backgroundColor !== 'rgba(0, 0, 0, 0)')
      .map(({ tagName }) => tagName),
  );
  expect(pintados).toEqual([]);
  await voltar.click();
  await expect(area).toBeHidden();
});
