/*
 * Drives the cart page inside the running app, with its real routes, facades and dialogs, against
 * a simulated store. Each test opens that store first, by `abrirLoja` or through `comCarrinho`,
 * and then prepares carts in `loja.mundo`. `loja.ligar` sets the minimum purchase, delays and
 * failures, so a test can hold an answer back and act in the meantime. Results are checked on
 * three sides: what the page shows, what the facades emit, and what the store has received or
 * holds. Since the app works asynchronously, the checks mostly wait with `espero`, `ate`, `vejo`
 * or `naPagina`.
 */
import { Location } from '@angular/common';
import { GuardsCheckStart, Router } from '@angular/router';
import { filter, take } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { AuthService } from '@app/state/catalogue-customer/cliente/auth.service';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  CESTA,
  apertar,
  ate,
  AUTONOMA,
  digitar,
  entrar,
  eventos,
  get,
  naPagina,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

const COMBO = 9500;

describe('cart page', () => {
  // Puts the cart into the store before the customer logs in, so the page opens on a cart that the
  // store already has. `observacao` is one text for a plain product, or texts keyed by product id
  // for a combo.
  const comCarrinho = async (
    quantidade: number,
    mercadoria_id = PAO,
    observacao: string | Record<number, string> = '',
  ) => {
    const aberta = await abrirLoja();
    aberta.loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, 1, [{ mercadoria_id, quantidade, observacao }]);
    await entrar(aberta.loja);
    return { ...aberta, pagina: await abrirPagina('/carrinho') };
  };

  it('leads on once the minimum is reached, and says what is missing until then', async () => {
    const { pagina, loja } = await comCarrinho(2);
    // Two pieces at R$ 5,10 make R$ 10,20, and 50,00 - 10,20 leaves the 39,80 in the message.
    await vejo(/Faltam R\$\s39,80 para a compra mínima de R\$\s50,00/, pagina);
    await apertar(pagina, /Continuar Comprando/);
    await naPagina('/loja');

    // The same R$ 10,20 is enough once the minimum is 5, so the reopened page must offer the
    // purchase.
    loja.ligar({ valor_minimo: 5 });
    const outraVez = await abrirPagina('/carrinho');
    await apertar(outraVez, /2 itens.*Finalizar Compra.*R\$\s10,20/);
    await naPagina('/resumo-compra');
  });

  it('leads on while a change is still unanswered: the purchase waits for the answer', async () => {
    const { pagina, loja, feitos } = await comCarrinho(2);
    loja.ligar({ valor_minimo: 5, demorar: { '/atualizar_item': 5000 } });
    // The open page has read its cart under the old minimum. Without this second reading the
    // button would not change to "Finalizar Compra".
    get(CarrinhoFacade).getCarrinho();
    await vejo('Finalizar Compra', pagina);
    await apertar(pagina, 'Aumentar quantidade');
    // Waits until the change is on its way. Pressing earlier could test a cart with no open change
    // at all.
    await espero(() => expect(feitos('/atualizar_item')).toHaveLength(1));
    await apertar(pagina, /Finalizar Compra/);
    await naPagina('/resumo-compra');
    // The answer takes 5 seconds, so a false here proves that the page change did not wait for it.
    expect(await agora(get(CarrinhoItensFacade).tudoRespondido$)).toBe(false);
  });

  it.each([
    { de: 'a product', mercadoria: PAO, notas: (doPao: string) => doPao },
    {
      de: 'one in a combo',
      mercadoria: COMBO,
      // A combo has one note for each product in it. The basket's note is there to show that
      // editing the bread's note leaves the others alone.
      notas: (doPao: string) => ({ [CESTA]: 'Sem laço', [PAO]: doPao }),
    },
  ])('keeps the note for $de until the store has it', async ({ mercadoria, notas }) => {
    const { pagina, loja } = await comCarrinho(1, mercadoria, notas(''));
    const naLoja = () => loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas[0];
    // `expect.fail` throws while the field is missing, which makes `espero` try again; the result
    // is therefore the field itself and not null.
    const campo = () => espero(() => pagina.querySelector('textarea') ?? expect.fail('no field'));
    await apertar(pagina, 'Adicionar Observação');
    const nota = await campo();
    nota.value = 'Bem assado';
    // Setting `value` from code fires no event, so the form learns of the text only through this
    // one.
    nota.dispatchEvent(new Event('input'));
    loja.ligar({ falhar: { atualizar_item: 500 } });
    await apertar(pagina, 'Confirmar');
    await vejo('Erro interno do servidor.');
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Adicionar Observação');
    // The store has refused the note, so the field must open again with the customer's text
    // instead of an empty one.
    expect((await campo()).value).toBe('Bem assado');
    // With an answer that takes 300 ms, the press on the quantity can overlap with the saving of
    // the note. The store must end up with both: quantity 2 and the new text.
    loja.ligar({ demorar: { atualizar_item: 300 } });
    await apertar(pagina, 'Confirmar');
    await vejo('Bem assado', pagina);
    await apertar(pagina, 'Aumentar quantidade');
    await espero(() => expect(naLoja()).toMatchObject({ quantidade: 2, observacao: notas('Bem assado') }));
    await apertar(pagina, 'Opções da observação');
    // Looks in the whole document, not just in `pagina`, for the option that the previous press
    // has brought up.
    await apertar(document.body, 'Remover observação');
    await espero(() => expect(pagina.textContent).not.toContain('Bem assado'));
    await espero(() => expect(naLoja()).toMatchObject({ observacao: notas('') }));
    await apertar(pagina, 'Adicionar Observação');
    const desistida = await campo();
    desistida.value = 'Torrado';
    desistida.dispatchEvent(new Event('input'));
    // Escape gives the draft up. Unlike the text of a failed save, "Torrado" must not come back
    // when the field opens again.
    desistida.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }));
    await espero(() => expect(pagina.querySelector('textarea')).toBeNull());
    await apertar(pagina, 'Adicionar Observação');
    await espero(() => expect(pagina.querySelector('textarea')?.value).toBe(''));
  });

  it('makes the browser ask before a reload while the store has yet to answer a change', async () => {
    const { pagina, loja } = await comCarrinho(1);
    // `dispatchEvent` returns false if a listener has called `preventDefault`, which is how a page
    // makes the browser ask. The event must be cancelable, or the result would be true in either
    // case.
    const saiSemPergunta = () => window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
    expect(saiSemPergunta()).toBe(true);
    loja.ligar({ demorar: { atualizar_item: 3000 } });
    await apertar(pagina, 'Aumentar quantidade');
    await espero(() => expect(saiSemPergunta()).toBe(false));
    // After the delayed answer nothing is left to lose, so the question must go away again.
    await espero(() => expect(saiSemPergunta()).toBe(true));
  });

  it.each([
    ['come back to the cart before', ['/carrinho', '/menu']],
    ['gone to another page before', ['/menu']],
  ])('does not go on with the purchase after a login if the visitor has %s', async (_, paginas) => {
    const { loja, feitos } = await abrirLoja();
    loja.ligar({ valor_minimo: 5 });
    await abrirPagina('/mais-vendidos');
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 3, tipo: 1, item_id: PAO }, true);
    // Waits for the cart's new total: 3 pieces make R$ 15,30, above the minimum of 5, so the page
    // offers the purchase.
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 3);
    const pagina = await abrirPagina('/carrinho');
    await apertar(pagina, /Finalizar Compra/);
    await responder('Fazer login');
    await naPagina('/login?redirectTo=%2Fresumo-compra');

    // Both cases end on the menu. The first passes through the cart again, where the abandoned
    // purchase could be taken up by mistake.
    for (const url of paginas) await abrirPagina(url);
    await entrar(loja);
    // A page change that must not happen can't be waited for, so the test gives it 300 ms to show
    // up.
    await pausa(300);
    expect([get(Router).url, feitos('/cadastro_incompleto')]).toEqual(['/menu', []]);
  });

  it('keeps a cart in another store, though that store can not be read at first', async () => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, AUTONOMA, [{ mercadoria_id: PAO, quantidade: 2 }]);
    await entrar(loja);
    await responder('Ver itens do carrinho', 'em outra loja');
    loja.ligar({ falhar: { [`/centros_distribuicoes/${AUTONOMA}`]: 503 } });
    // Counts the refusals so far, so that the wait below sees a new one. Only then is the failure
    // lifted; otherwise the first attempt could succeed and the test would prove nothing.
    const recusas = loja.recusas.length;
    await apertar(await abrirPagina('/carrinho-antigo'), 'Manter Carrinho');
    await espero(() => expect(loja.recusas.length).toBeGreaterThan(recusas));
    loja.ligar({ falhar: {} });
    // Calls `avisarDeVolta` again and again, so that the test doesn't depend on the moment at
    // which the app is ready for another attempt. The timer is cleared even if the test fails.
    const chances = setInterval(avisarDeVolta, 50);
    onTestFinished(() => clearInterval(chances));
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 2);
  });

  it('loses no change that was pressed right before a login or a logout', async () => {
    const { loja } = await abrirLoja();
    const mudar = (mercadoria_id: number) =>
      get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id, quantidade: 1, tipo: 1 }, true);
    mudar(PAO);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);
    loja.ligar({ demorar: { atualizar_item: 1500 } });
    // This change is still unanswered when the login begins, because the answer takes 1.5 seconds.
    // The customer's cart must then hold two lines: the bread from before and this basket.
    mudar(CESTA);
    await entrar(loja);
    const linhas = () => loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas;
    await espero(() => expect(linhas()).toHaveLength(2));
    // The app sends the second change only after the store has answered the first. The logout must wait for both
    // changes.
    for (const quantidade of [2, 3])
      get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade, tipo: 1 }, true);
    get(AuthService).logout();
    await responder('Sim', 'Deseja mesmo sair?');
    // Reads the store's own data, which can still be checked after the logout. Quantity 3 shows
    // that the second change arrived too, and that it came last.
    await espero(() => expect(linhas()?.find((linha) => linha.mercadoria_id === PAO)?.quantidade).toBe(3));
  });

  it('is one step back from the summary after a login on the way there', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ valor_minimo: 5 });
    await abrirPagina('/mais-vendidos');
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 3, tipo: 1, item_id: PAO }, true);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 3);
    const pagina = await abrirPagina('/carrinho');
    await apertar(pagina, /Finalizar Compra/);
    // Press again during the page change: that must not open a second dialog.
    const aCaminho = get(Router).events.pipe(filter((evento) => evento instanceof GuardsCheckStart));
    // `GuardsCheckStart` comes after the navigation has begun but before the guards have decided,
    // so the cart is still there to be pressed. `take(1)` keeps later navigations from pressing
    // again.
    aCaminho.pipe(take(1)).subscribe(() => void apertar(pagina, /Finalizar Compra/));
    await responder('Fazer login');
    await naPagina('/login?redirectTo=%2Fresumo-compra');
    await espero(() => expect(document.querySelector('qor-dialog')).toBeNull());
    const login = await abrirPagina(get(Router).url);
    await digitar(login, 'Email', 'ana@mercado-demo.example');
    await digitar(login, 'Senha', 'segredo1');
    await apertar(login, 'Entrar');
    await naPagina('/resumo-compra');
    // One step back must lead to the cart. If the login page had stayed in the history, the
    // customer would land there instead.
    get(Location).back();
    await naPagina('/carrinho');
  });

  it('leads on with the first answer, however often the customer presses before it', async () => {
    const { pagina, loja, feitos } = await comCarrinho(2);
    loja.ligar({ valor_minimo: 5, demorar: { '/cadastro_incompleto': 2000 } });
    get(CarrinhoFacade).getCarrinho();
    await apertar(pagina, /Finalizar Compra/);
    await espero(() => expect(feitos('/cadastro_incompleto')).toHaveLength(1));
    // Presses twice more while the first request waits for its answer of 2 seconds. The count must
    // stay at one request.
    await apertar(pagina, /Finalizar Compra/, 2);
    await naPagina('/resumo-compra');
    expect(feitos('/cadastro_incompleto')).toHaveLength(1);
  });

  it('does not lead the customer on who has gone to another page meanwhile', async () => {
    const { loja, feitos } = await comCarrinho(2);
    await abrirPagina('/colecoes'); // loads the page's code, so that the page opens without delay later on
    const pagina = await abrirPagina('/carrinho');
    loja.ligar({ valor_minimo: 5, demorar: { '/cadastro_incompleto': 400 } });
    get(CarrinhoFacade).getCarrinho();
    await apertar(pagina, /Finalizar Compra/);
    await espero(() => expect(feitos('/cadastro_incompleto')).toHaveLength(1));
    await abrirPagina('/colecoes');
    // Longer than the delay of 400 ms, so the answer has come by the time the address is checked.
    await pausa(600);
    expect(get(Router).url).toBe('/colecoes');
  });

  it('draws the first lines of a full cart at once, then all others, and no line a second time', async () => {
    const { loja } = await abrirLoja();
    const produtos = loja.mundo.catalogo.doCentro(1).filter(({ disponivel }) => disponivel);
    // Sixty different products with one piece each give 60 lines and a total of 60 pieces.
    const mudancas = produtos.slice(0, 60).map(({ produto_id }) => ({ mercadoria_id: produto_id, quantidade: 1 }));
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, 1, mudancas);
    await entrar(loja);
    const linhas = () => [...document.querySelectorAll('qor-carrinho qor-card-produto-lista')];
    // A set keeps its values in the order in which they were first added, so it records the steps
    // in which the list grows. The observer must start before the page opens, or it would miss the
    // first step.
    const quantas = new Set<number>();
    const observer = new MutationObserver(() => quantas.add(linhas().length));
    observer.observe(document.body, { childList: true, subtree: true });
    onTestFinished(() => observer.disconnect());

    const pagina = await abrirPagina('/carrinho');
    await espero(() => expect(linhas()).toHaveLength(60));
    // Zero is dropped because the page changes before any line is there. The lines come in steps
    // of 8, 40 and 12.
    expect([...quantas].filter(Boolean)).toEqual([8, 48, 60]);
    const antes = linhas();
    await apertar(pagina, 'Aumentar quantidade');
    await vejo('61 itens', pagina);
    // Compares the elements themselves, not their text: a line that was drawn anew would be
    // another element, even with equal content.
    expect(linhas().every((linha, n) => linha === antes[n])).toBe(true);
  });

  it('keeps a new product while the total of the cart can not be read', async () => {
    const { loja } = await abrirLoja();
    await vejo('está vazio', await abrirPagina('/carrinho'));
    await abrirPagina('/menu');
    // Only the reading of the cart fails. The change itself still reaches the store, so the
    // product must stay although no new total arrives.
    loja.ligar({ falhar: { 'GET /loja/carrinhos': 500 } });
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 1, tipo: 1, item_id: PAO }, true);
    const temPao = (itens: object) => Object.keys(itens).length === 1;
    await ate(get(CarrinhoItensFacade).itens$, temPao);
    await abrirPagina('/carrinho');
    // The total still says 0, from the reading of the empty cart, while the list of items already
    // has its one entry.
    expect(await agora(get(CarrinhoFacade).qtdItensCarrinho$)).toBe(0);
    expect(await agora(get(CarrinhoItensFacade).itens$)).toSatisfy(temPao);
  });

  it('offers something to begin with whenever it is empty', async () => {
    await abrirLoja();
    // The second round covers the return to the page, which must offer the products just like the
    // first visit.
    for (const _ of [1, 2]) {
      const pagina = await abrirPagina('/carrinho');
      await vejo('Mais Vendidos', pagina);
      await abrirPagina('/menu');
    }
  });

  it('reads the cart again on each return, and reports no view while another page covers it', async () => {
    const { pedidos, feitos, pagina } = await comCarrinho(2);
    // Listens before the page is left, since the event fires just once on leaving and a later
    // listener would miss it.
    const coberta = new Promise((resolve) => pagina.addEventListener('ionViewDidLeave', resolve));
    const vistos = () => eventos('view_cart').map(({ value }) => value);
    await espero(() => expect(vistos()).toContain(10.2));
    await abrirPagina('/menu');
    await coberta;
    // Empties the list in place, because `pedidos` is a constant reference to it; the requests
    // counted below then start from here.
    pedidos.length = 0;
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 5, tipo: 1, item_id: PAO }, true);
    await espero(() => expect(feitos('/atualizar_item')).toHaveLength(1));
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 5);
    // Five pieces make 25.50. The covered page must not report that value, but has to once the
    // customer is back.
    expect(vistos()).not.toContain(25.5);
    const antes = feitos('/carrinhos').length;
    await abrirPagina('/carrinho');
    await espero(() => expect(feitos('/carrinhos').length).toBeGreaterThan(antes));
    await espero(() => expect(vistos()).toContain(25.5));
  });
});
