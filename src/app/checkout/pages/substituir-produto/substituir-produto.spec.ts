/*
 * Tests the replacement of sold-out products at two levels. The first tests work through the page:
 * `abrirSubstituicao` brings it to the first of two products, and the presses and searches follow
 * as a customer would make them. The last tests leave the page out: `escolherPao` fills
 * `SubstituirProdutoFacade` directly, and the result is read from the cart. Delays and failures
 * are staged with `loja.ligar`, while `enviados` shows which cart updates were sent, so that a
 * test can tell a repeated update from a single one.
 */
import { importProvidersFrom } from '@angular/core';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type Produto } from '@app/core/models/produto';
import { type ItemNaoAtualizado, type ProdutoIndisponivel } from '@app/core/models/substituicao';
import { BackButtonService } from '@app/core/native/back-button.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { SubstituirProdutoFacade } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.facade';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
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
  entrar,
  get,
  naPagina,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * The ids of the two sold-out products. Their order counts: the toast becomes step "1 de 2" and
 * the pâté "2 de 2".
 */
const [TORRADA, PATE] = [9103, 9104];

/** Opens the page for two sold-out products, and goes on to the first product. */
const abrirSubstituicao = async () => {
  const aberta = await abrirLoja();
  const { mundo } = aberta.loja;
  // The cart is created before the login, so that Ana already has one with a product in it when
  // she enters.
  mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 1 }]);
  await entrar(aberta.loja);
  // If the page is opened by a link, there are no products to replace: the page leads to the shop.
  await abrirPagina('/substituir-produto');
  await naPagina('/loja');
  await abrirPagina('/loja');
  // Only the product and its quantity are filled in, hence the cast below. The quantity of 2 comes
  // back in the expected cart updates.
  const itens = [TORRADA, PATE].map((id) => ({ mercadoria: mundo.catalogo.existente(id, CENTRO), quantidade: 2 }));
  get(SubstituirProdutoService).openSubstituirProdutos(itens as unknown as ItemNaoAtualizado[]);
  await naPagina('/substituir-produto');
  await espero(() => expect(document.querySelector('qor-substituir-produto')).not.toBeNull());
  const pagina = await abrirPagina('/substituir-produto');
  await apertar(pagina, 'Sim, substituir produtos!');
  await vejo('1 de 2', pagina);
  // Looks the field up anew with each call, so that a test never holds on to a field that the page
  // has replaced on its way to the next product.
  const campo = () => pagina.querySelector<HTMLInputElement>('[role=searchbox]') ?? expect.fail('no search');
  const buscar = (termo: string) => {
    campo().value = termo;
    // Setting `value` from a script fires no event, so without this line the page would not notice
    // the new term.
    campo().dispatchEvent(new Event('input'));
  };
  return { ...aberta, pagina, campo, buscar };
};

/** Waits before the press, because the page ignores presses right after it has moved to another product. */
const passar = async (...botao: Parameters<typeof apertar>) => {
  await pausa(400);
  await apertar(...botao);
};

it('keeps what is still being typed from the next product, offers nothing that is missing, and adds nothing that was skipped', async () => {
  const { loja, pagina, campo, buscar, enviados, feitos } = await abrirSubstituicao();
  buscar('geleia');
  await vejo('Geleia de Morango', pagina);
  expect(pagina.textContent).not.toContain('Geleia de Amora'); // sold out

  // "Pular" is pressed right after typing, while the search for this term has yet to be sent.
  buscar('arroz');
  await apertar(pagina, 'Pular');
  await vejo('2 de 2', pagina);
  await espero(() => expect(campo().value).toBe(''));
  // Leaves time for a late search. Without the pause, the next check could pass simply because it
  // ran too early.
  await pausa(700);
  expect(feitos('/termo/arroz')).toEqual([]);

  await passar(pagina, 'Pular', 2);
  await naPagina('/loja');
  // Both lists are compared at once, so a failure shows the cart updates and the refusals
  // together.
  expect([enviados('atualizar_varios'), loja.recusas]).toEqual([[], []]);
});

it('takes what was pressed right before the button below, and a double press once', async () => {
  const { pagina, buscar, enviados } = await abrirSubstituicao();
  buscar('torrada');
  await vejo('Torrada Tradicional', pagina);
  const adicionar = pagina.querySelector<HTMLElement>('qor-spin button') ?? expect.fail('no button');
  // Two presses, 20 ms apart, and then the button below, with no wait for the page to settle in
  // between.
  adicionar.click();
  await pausa(20);
  adicionar.click();
  await pausa(20);
  // Either label will do, because the press may come before the button has changed from "Pular" to
  // "Confirmar".
  await apertar(pagina, /^(Pular|Confirmar)$/);
  await vejo('2 de 2', pagina);
  await passar(pagina, 'Pular');
  await naPagina('/loja');
  // `toMatchObject` also compares the lengths of arrays: there must be exactly one update with
  // exactly one line. Its quantity is the 2 of the sold-out toast, which the second press has not
  // changed.
  expect(enviados('atualizar_varios')).toMatchObject([[{ quantidade: 2 }]]);
});

it('takes no other quantity while the chosen one is on its way into the cart', async () => {
  const { loja, pagina, buscar } = await abrirSubstituicao();
  // Skips the first product, so that "Confirmar" on the second one is the last step and sends the
  // update of the cart.
  await passar(pagina, 'Pular');
  await vejo('2 de 2', pagina);
  buscar('torrada');
  await vejo('Torrada Tradicional', pagina);
  await apertar(pagina.querySelector('qor-spin') ?? pagina, /./);
  // The quantity counts as fixed while an ancestor of its control is `inert`, since the browser
  // then ignores presses on it.
  const isFixa = () => pagina.querySelector('qor-spin')?.closest('[inert]') !== null;
  // The delay keeps the update under way long enough to see the fixed state. The 422 then ends it
  // with a failure, after which the customer must be able to choose again.
  loja.ligar({ demorar: { atualizar_varios: 1000 }, falhar: { atualizar_varios: [422] } });
  await passar(pagina, 'Confirmar');
  await espero(() => expect(isFixa()).toBe(true));
  await vejo('Falha encenada');
  await espero(() => expect(isFixa()).toBe(false));
});

it('keeps what was chosen with each step back, and until the cart has it', async () => {
  const { loja, pagina, buscar, enviados } = await abrirSubstituicao();
  const escolher = async (produto: string) => {
    buscar(produto);
    // The search answers later, so this retries until a card with the product's name is there. The
    // click is the last step of the attempt, which means that failed attempts have pressed
    // nothing.
    await espero(() => {
      const cartoes = [...pagina.querySelectorAll<HTMLElement>('qor-card-produto-substituir')];
      const achado = cartoes.find(({ textContent }) => textContent.includes(produto)) ?? expect.fail(`no ${produto}`);
      (achado.querySelector('button') ?? expect.fail('no button')).click();
    });
  };
  await escolher('Torrada Tradicional');
  await passar(pagina, 'Confirmar');
  await vejo('2 de 2', pagina);
  // The back button of the device and the "Voltar" of the title are both tried, because each has
  // to keep the choice.
  get(BackButtonService).onBackButton();
  await vejo('1 de 2', pagina);
  // Finding "Confirmar" here, without choosing again, is what shows that the choice for the first
  // product was kept.
  await passar(pagina, 'Confirmar');
  await vejo('2 de 2', pagina);
  await apertar(pagina.querySelector('qor-screen-title') ?? pagina, 'Voltar');
  await vejo('1 de 2', pagina);
  get(BackButtonService).onBackButton();
  await vejo('Produtos Indisponíveis', pagina);
  await pausa(500); // a quick second press would be ignored
  get(BackButtonService).onBackButton();
  // Going back from the first screen asks a question. This answer stays on the page, and the
  // choice has to survive that too.
  await responder('Continuar substituindo');
  await apertar(pagina, 'Sim, substituir produtos!');
  await passar(pagina, 'Confirmar');

  await vejo('2 de 2', pagina);
  // The first update fails and the one after it succeeds, so the choice must outlive the failure
  // to be sent again.
  loja.ligar({ falhar: { atualizar_varios: [422] } });
  await passar(pagina, 'Pular', 2);
  await vejo('Falha encenada');
  await passar(pagina, 'Pular');
  await naPagina('/loja');
  // One failed update and its repetition. The last one still carries the toast's replacement with
  // its quantity of 2, and no line for the skipped pâté.
  expect(enviados('atualizar_varios')).toHaveLength(2);
  expect(enviados('atualizar_varios').at(-1)).toMatchObject([{ quantidade: 2 }]);
});

// `avisos` is how often the message about added items may be shown: not at all when the basket is
// sold out, and once when it is available.
it.each([
  { disponivel: false, avisos: 0 },
  { disponivel: true, avisos: 1 },
])('claims to have added only what the cart has got: $disponivel', async ({ disponivel, avisos }) => {
  const { loja } = await abrirLoja();
  loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
  loja.mundo.catalogo.existente(CESTA, CENTRO).disponivel = disponivel;
  await entrar(loja);
  await abrirPagina('/loja');
  const compra = await abrirPagina('/minha-conta/detalhes-compra/8700');
  await apertar(compra, 'Repetir Compra');
  await responder('Repetir a compra');
  await naPagina('/substituir-produto');
  // Declines the replacements, so whatever the message claims can only come from repeating the
  // purchase itself.
  await apertar(await abrirPagina('/substituir-produto'), 'Não, obrigado!');
  await naPagina('/minha-conta/detalhes-compra/8700');
  // Gives a message time to appear. The case that expects none would otherwise pass too early.
  await pausa(300);
  // Splitting a text at a phrase gives one part more than the phrase occurs: no message leaves 1
  // part, one message 2.
  expect(document.body.textContent.split('Itens adicionados ao carrinho!')).toHaveLength(1 + avisos);
});

/**
 * Starts the app with three sold-out products: two packs of toast and one pâté. Chooses bread as the replacement for
 * all.
 */
const escolherPao = async (havia: number) => {
  // The page is never opened here, so the providers of its state module are handed to the app
  // directly.
  const { loja } = await abrirLoja([importProvidersFrom(SubstituirProdutoModule)]);
  // With 0, no cart is created at all, which is a different start from a cart with one line.
  if (havia) {
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: havia }]);
  }
  await entrar(loja);
  // Waits for the total and then for the lines of the cart, so that the replacements are added to
  // contents the app already knows.
  await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === havia);
  get(CarrinhoFacade).getAllCarrinho();
  await ate(get(CarrinhoItensFacade).lido$, Boolean);
  const [torrada, pate, pao] = [TORRADA, PATE, PAO].map((id) => loja.mundo.catalogo.existente(id, CENTRO));
  const substituicao = get(SubstituirProdutoFacade);
  substituicao.inserirProdutosIndisponiveis([
    { ...torrada, quantidade: 2 },
    { ...pate, quantidade: 1 },
  ] as ProdutoIndisponivel[]);
  // Both products get the same replacement: 2 + 1 makes 3 packs of bread to add.
  substituicao.definirProdutoSubstituto(TORRADA, 2, pao as Produto);
  substituicao.definirProdutoSubstituto(PATE, 1, pao as Produto);
  return { loja, substituicao };
};

// The expected total is what the cart held plus the 3 replacements: 0 + 3 = 3 and 5 + 3 = 8.
it.each([
  // Usually, the app asks for a `cd` before it adds products to an empty cart. Here it must not ask, because the
  // customer has already chosen a `cd` for the unavailable products.
  { havia: 0, ficam: 3 },
  { havia: 5, ficam: 8 },
])('adds the replacements to the $havia that the cart holds already', async ({ havia, ficam }) => {
  const { substituicao } = await escolherPao(havia);
  substituicao.adicionarItensAoCarrinho();
  await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === ficam);
});

// In the first case the store carries out the update but its answer is lost. In the second it
// refuses with a 500. The app sees a failure both times.
it.each([
  { caso: 'got them', perder: 1 },
  { caso: 'never got them', perder: 0 },
])('adds them once, though a failure was told at first: the store $caso', async ({ perder }) => {
  const { loja, substituicao } = await escolherPao(5);
  // Reads the store's own cart, not the app's copy. The first line is enough, because the cart
  // holds nothing but bread.
  const noCarrinho = () => loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas[0] ?? expect.fail('no line');
  // Reading the cart fails as well, so the app cannot find out at once whether the update arrived.
  loja.ligar({
    perder: { atualizar_varios: perder },
    falhar: { atualizar_varios: perder ? [] : [500], 'GET /carrinhos': 500 },
  });
  substituicao.adicionarItensAoCarrinho();
  await espero(async () => {
    avisarDeVolta();
    expect(await agora(substituicao.loading$)).toBe(false);
  });
  // Now the cart can be read again. The wait below ends when the app's quantity equals the
  // store's: 8 if the update arrived, 5 if it did not.
  loja.ligar({ falhar: {} });
  avisarDeVolta();
  await ate(
    get(CarrinhoItensFacade).produtosNoCarrinho$,
    (itens) => itens[PAO]?.quantidade === noCarrinho().quantidade,
  );

  // Asked for before the second attempt, so that its completion cannot slip by unnoticed.
  const concluida = agora(substituicao.concluida$);
  substituicao.adicionarItensAoCarrinho();
  await concluida;
  // Both cases end at 5 + 3 = 8. Adding the replacements twice would give 11.
  expect(noCarrinho().quantidade).toBe(8);
});
