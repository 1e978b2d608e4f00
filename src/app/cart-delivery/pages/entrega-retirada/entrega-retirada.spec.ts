/*
 * Runs the delivery page against a simulated shop and checks what reaches the cart, the store in
 * use and the delivery address. A shared helper logs a customer in and puts a product into an
 * empty cart, which leads to the page; the visitor tests and the test with the late cart set up
 * their own start. Each test then presses buttons and answers dialogs by their visible text, and
 * compares the app's facades with the carts and requests that the shop has recorded. Delays and
 * failures are switched on per path, in milliseconds and status codes, and have to be set before
 * the step they should affect.
 */
import { Router } from '@angular/router';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { SessaoFacade } from '@app/state/catalogue-customer/sessao/sessao.facade';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  CENTRO,
  digitar,
  entrar,
  get,
  iniciar,
  naPagina,
  NORTE,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

const corpo = document.body;
/**
 * Reads the address in use anew at each call, so `espero` can poll it until it changes.
 */
const entrega = () => agora(get(EnderecoFacade).enderecoEntrega$);

// A test DOM without layout, such as jsdom, has no `scrollIntoView`, so code that calls it would
// throw. `void` keeps the hook from returning the prototype.
beforeEach(() => void Object.assign(HTMLElement.prototype, { scrollIntoView: () => undefined }));

/** Presses "+" on a product as a customer with an empty cart, which opens the delivery page. */
const comProdutoRetido = async (demorar?: Record<string, number>) => {
  const aberta = await abrirLoja();
  await entrar(aberta.loja, ANA);
  // Set after the login, so that only the requests from here on are slowed.
  if (demorar) aberta.loja.ligar({ demorar });
  await abrirPagina('/loja');
  get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 1, tipo: 1 }, true);
  // Wait for the page: in the first test its code still has to load.
  await espero(() => expect(get(Router).url).toBe('/entrega-retirada'));
  const pagina = await abrirPagina('/entrega-retirada');
  // With a delay the caller gets the page while requests may still be open, which is what those
  // tests are about. Without one, the address in use is known before the first press.
  if (!demorar) await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
  // A function, because the cart may not exist yet: it is looked up at each call and is undefined
  // until the shop has one.
  const carrinho = () => aberta.loja.mundo.compras.carrinhos.do(`cliente ${ANA}`);
  return { ...aberta, pagina, carrinho };
};

describe('the first "+" of a customer', () => {
  // In `passos`, a string or pattern is something to press on the page, and a leading "?" marks an
  // answer to a dialog. `titulo` is null for a pick-up, which has no delivery address.
  it.each([
    { escolha: 'nothing else', passos: ['Voltar'], centro: CENTRO, titulo: 'Casa' },
    { escolha: 'another address', passos: [/^Mãe/, 'Confirmar', '?Sim'], centro: CENTRO, titulo: 'Mãe' },
    { escolha: "another centre's address", passos: [/^Trabalho/, 'Confirmar'], centro: NORTE, titulo: 'Trabalho' },
    { escolha: 'one of two stores', passos: [/^Praia/, /^Loja Norte/, 'Confirmar'], centro: NORTE, titulo: 'Praia' },
    { escolha: 'a pick-up', passos: ['Retirada', /^Loja Norte/, 'Confirmar'], centro: NORTE, titulo: null },
  ])('reaches the cart once after $escolha was chosen', async ({ passos, centro, titulo }) => {
    const { pagina, carrinho, feitos } = await comProdutoRetido();
    for (const passo of passos) {
      // '?Sim' becomes the answer 'Sim' to the dialog about 'troca do endereço'; 'Confirmar' has
      // no "?" and is pressed on the page.
      if (typeof passo === 'string' && passo.startsWith('?')) await responder(passo.slice(1), 'troca do endereço');
      else await apertar(pagina, passo);
    }
    await naPagina('/loja');
    // Comparing the whole list of ids also fails if the product was added as a second line.
    await espero(() => expect(carrinho()?.linhas.map(({ mercadoria_id }) => mercadoria_id)).toEqual([PAO]));
    expect(carrinho()?.centro).toBe(centro);
    expect(feitos('/atualizar_item')).toHaveLength(1);
    const lugar = titulo ? `Entregar em ${titulo}` : 'Retirar em Balcão 3';
    await vejo(lugar, await abrirPagina('/resumo-compra'));
  });
});

describe('the delivery page', () => {
  it('has the address that was chosen before the app was closed, unless it is gone', async () => {
    const { pagina, loja } = await comProdutoRetido();
    await apertar(pagina, /^Trabalho/);
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    // Starts the app again on the same shop, so the address can't come from the memory of the
    // first run.
    await iniciar(loja);
    expect((await ate(get(EnderecoFacade).enderecoEntrega$, Boolean))?.titulo).toBe('Trabalho');

    const { enderecos } = loja.mundo.conta.cadastro(ANA);
    // Removes the address at the shop itself. The title has to exist there: for an index of -1,
    // `splice` would remove the last address instead.
    enderecos.splice(
      enderecos.findIndex(({ titulo }) => titulo === 'Trabalho'),
      1,
    );
    await iniciar(loja);
    expect((await ate(get(EnderecoFacade).enderecoEntrega$, Boolean))?.titulo).toBe('Casa');
  });

  it('offers a pick-up while its stores are still being read', async () => {
    const { pagina } = await comProdutoRetido({ '/retiradas': 1500 });
    expect(pagina.querySelector('qor-switch [aria-disabled=true]')).toBeNull();
    for (const passo of ['Retirada', /^Loja Norte/]) await apertar(pagina, passo);
  });

  it('can be left at once, though the addresses are still being read', async () => {
    const { pagina, carrinho } = await comProdutoRetido({ '/getEnderecosEntrega': 800 });
    await apertar(pagina, 'Voltar');
    await naPagina('/loja');
    await espero(() => expect(carrinho()?.linhas).toHaveLength(1));
  });

  it('says why an address or a store can not be confirmed, and applies nothing of it', async () => {
    const { pagina, loja, carrinho, feitos } = await comProdutoRetido();
    await apertar(pagina, /^Sítio/);
    await responder('Ok, entendi', 'CEP não atendido');
    const marcado = () => pagina.querySelector('qor-selectable-card [aria-pressed="true"]')?.textContent;
    // The refused address must not stay marked; the mark goes back to the address in use.
    await espero(() => expect(marcado()).toContain('Casa'));
    await apertar(pagina, /^Chácara/);
    await responder('Fazer Retirada na Loja', 'Não realizamos entrega no endereço selecionado!');
    await apertar(pagina, 'Confirmar');
    await responder('Selecionar loja', 'Selecione uma loja para fazer a retirada');

    loja.ligar({ falhar: { '/alterar_centro_distribuicao': 500 } });
    await apertar(pagina, /^Loja Norte/);
    await apertar(pagina, 'Confirmar');
    // Wait for the refusal first. Checked earlier, the next line would pass merely because the
    // request had not been answered.
    await espero(() => expect(loja.recusas).not.toEqual([]));
    // Still a delivery to 'Casa': `mover` applies the pick-up only after the cart has moved.
    expect([await agora(get(TipoEntregaFacade).isEntrega$), (await entrega())?.titulo]).toEqual([true, 'Casa']);
    loja.ligar({ falhar: {} });
    get(CarrinhoFacade).getCarrinho(); // a cart that is read again doesn't repeat the press on "Confirmar"
    await ate(get(CarrinhoFacade).loading$, (loading) => !loading);
    // A repeated request can't be waited for if it should not come, so give it time to show up
    // before counting.
    await pausa(100);
    expect(feitos('/alterar_centro_distribuicao')).toHaveLength(1);
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    await espero(() => expect(carrinho()?.centro).toBe(NORTE));
  });

  it('offers only the stores of the address that was pressed last, and asks for them again after a failure', async () => {
    const { pagina, loja, carrinho } = await comProdutoRetido();
    const escolher = async (endereco: RegExp) => {
      await apertar(pagina, endereco);
    };
    // One reply comes 500 ms late and another look-up fails. The pause of 700 ms below outlasts
    // the late reply, which by then belongs to an address that is no longer the marked one and
    // must not bring up its store.
    loja.ligar({ demorar: { '/cep/03003000/entrega': 500 }, falhar: { '/cep/02002000/entrega': 500 } });
    await escolher(/^Praia/);
    await escolher(/^Mãe/);
    await pausa(700);
    expect(pagina.textContent).not.toContain('Loja Norte');

    await escolher(/^Trabalho/);
    await espero(() => expect(loja.recusas).not.toEqual([]));
    // The failure is lifted only after it was recorded, so "Confirmar" can succeed only by asking
    // for the stores again.
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    await espero(() => expect(carrinho()?.centro).toBe(NORTE));
  });

  it('does not navigate after the customer has left it, but still applies the address once the cart has moved', async () => {
    const { pagina, loja, carrinho, feitos } = await comProdutoRetido();
    await apertar(pagina, /^Trabalho/);
    // Keeps the move open long enough to press "Voltar" in the middle of it.
    loja.ligar({ demorar: { '/alterar_centro_distribuicao': 4000 } });
    await apertar(pagina, 'Confirmar');
    await espero(() => expect(feitos('/alterar_centro_distribuicao')).toHaveLength(1));
    await apertar(pagina, 'Voltar');
    await naPagina('/loja');
    // No cart yet, which shows that the page was left before the move had ended.
    expect(carrinho()).toBeUndefined();
    await espero(async () => expect((await entrega())?.titulo).toBe('Trabalho'));
    expect((await agora(get(CdFacade).cd$)).id).toBe(NORTE);
    // The address has been applied by now, so a late navigation would happen within this pause.
    await pausa(300);
    await naPagina('/loja');
  });

  it('asks only once whether the cart shall move to the store that delivers, though the cart is read late', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ filial: { centro_distribuicao_padrao_id: NORTE }, demorar: { 'GET /loja/carrinhos': 10_000 } });
    await iniciar(loja);
    const carrinhos = loja.mundo.compras.carrinhos;
    // Put straight into the shop, so the app learns of this cart only by reading it.
    carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await agora(get(SessaoFacade).pronta$);
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
    // Makes sure of the starting point: the shop has a cart with one product, but the app has not
    // read it yet.
    expect(await agora(get(CarrinhoFacade).qtdItensCarrinho$)).toBe(0);
    loja.ligar({ demorar: {} });
    await apertar(pagina, 'Voltar');
    await responder('Cancelar', 'A confirmação desta alteração');
    // After 'Cancelar' the customer is still on the page. The second press has to leave without
    // the question coming back, and so does the later visit.
    await apertar(pagina, 'Voltar');
    await naPagina('/loja');

    const outraVez = await abrirPagina('/entrega-retirada');
    await apertar(outraVez, 'Voltar');
    await naPagina('/loja');
    expect(carrinhos.do(`cliente ${ANA}`)?.centro).toBe(NORTE);
  });

  it('lets a visitor go back who has chosen nothing', async () => {
    await abrirLoja();
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    await vejo('Qual o seu CEP?');
    // Closing the dialog without a CEP leaves no address to deliver to, so "Confirmar" asks for a
    // store.
    await apertar(corpo, 'Fechar');
    await apertar(pagina, 'Confirmar');
    await responder('Selecionar loja', 'Selecione uma loja para fazer a retirada');
    await apertar(pagina, 'Voltar');
    await naPagina('/loja');
  });

  it("takes a visitor's CEP for an address, and after the login the customer's saved address with that CEP", async () => {
    const { loja, feitos } = await abrirLoja();
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    await digitar(corpo, 'Digite seu CEP', '02002000');
    await apertar(corpo, 'Verificar Disponibilidade');
    await apertar(pagina, /^02002000/);
    await apertar(pagina, 'Entrega'); // delivery is already chosen: this press must not drop the address
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    expect((await agora(get(CdFacade).cd$)).id).toBe(NORTE);
    expect((await entrega())?.cep).toBe('02002000');

    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 1, tipo: 1 }, true);
    // The login must find a visitor's cart that already has the product.
    await ate(get(CarrinhoFacade).qtdItensCarrinho$, Boolean);
    await entrar(loja, ANA);
    await abrirPagina('/entrega-retirada/alterar-entrega-retirada');
    await ate(get(TipoEntregaFacade).tiposEntregas$, ({ length }) => length > 0);
    expect((await entrega())?.titulo).toBe('Trabalho');
    // Comparing the whole list proves that just one such request was made, and none for the
    // visitor's own address.
    expect(feitos('/endereco/')).toEqual([expect.stringContaining('/endereco/502/')]);
  });
});
