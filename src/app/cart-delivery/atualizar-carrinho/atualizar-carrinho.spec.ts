/*
 * Drives the real app against a simulated store and checks that quick, refused or delayed changes
 * of a quantity end with the right number. `setup` creates the cart in the store before the login,
 * opens a list of products and returns tools that press the card's buttons and read both sides. A
 * test then sets delays or failures with `loja.ligar`, presses, and calls `termina`, which
 * compares the card with the store's own cart. Delays must be set before the press that they are
 * meant for.
 */
import { AtualizarCarrinhoService } from '@app/cart-delivery/atualizar-carrinho/atualizar-carrinho.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar as apertarEm,
  CENTRO,
  entrar,
  get,
  NORTE,
  PAO,
  pausa,
  responder,
} from '@app/testing/visit';

const MORANGO = 11_108;
const NOTA = 'bem maduros';

// `noInicio` is the number that the card shows at first. It differs from `quantidade` if `demorar`
// holds the cart back while the page opens.
describe('presses on a product card', () => {
  /** Opens the best sellers as Ana, with a bread and `quantidade` strawberries in her cart. */
  const setup = async (quantidade: number, noInicio = quantidade, demorar = {}) => {
    const { loja, feitos, enviados } = await abrirLoja();
    loja.ligar({ demorar });
    const carrinho = loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [
      { mercadoria_id: PAO, quantidade: 1 },
      ...(quantidade ? [{ mercadoria_id: MORANGO, quantidade, observacao: NOTA }] : []),
    ]);
    await entrar(loja);
    const pagina = await abrirPagina('/mais-vendidos');
    const spin = await espero(
      () => pagina.querySelector(`article:has([href^="/produto/${MORANGO}/"]) qor-spin`) ?? expect.fail('no card'),
    );
    const noCartao = () => Number(spin.querySelector('input')?.value ?? 0);
    // Looked up at each call, because a line may be added or removed during the test. Without a
    // line, `naLoja` gives 0.
    const linha = () => carrinho.linhas.find(({ mercadoria_id }) => mercadoria_id === MORANGO);
    const naLoja = () => linha()?.quantidade ?? 0;
    await espero(() => expect(noCartao()).toBe(noInicio));
    const linhaDe = async (mercadoriaId: number) =>
      (await agora(get(CarrinhoItensFacade).produtosNoCarrinho$))[mercadoriaId]?.item_id ?? 0;
    return {
      loja,
      feitos,
      enviados,
      linhaDe,
      linha,
      noCartao,
      apertar: (botao: '+' | '-') =>
        spin.querySelector<HTMLElement>(botao === '+' ? '.step:last-child button' : '.slider button')?.click(),
      // Both numbers are checked again after a pause. Otherwise a late answer that sets the card
      // back to an older number would go unnoticed.
      termina: async (esperado: number) => {
        await espero(() => expect([noCartao(), naLoja()]).toEqual([esperado, esperado]));
        await pausa(700);
        expect([noCartao(), naLoja()]).toEqual([esperado, esperado]);
        // A test that starts without strawberries has no note to keep, and a removed line has none
        // either.
        if (quantidade && esperado) expect(linha()?.observacao).toBe(NOTA);
      },
    };
  };

  // In the second case the line goes from 1 to 0 and then up to 3. In the third, the second press
  // finds 0 already and must not go below it.
  it.each([
    { quantidade: 0, botoes: '++++++', fica: 6 },
    { quantidade: 1, botoes: '-+++', fica: 3 },
    { quantidade: 1, botoes: '--', fica: 0 },
  ] as const)('all count, however late the store answers: $quantidade, $botoes', async (caso) => {
    const { loja, apertar, termina, enviados } = await setup(caso.quantidade);
    // A delay of 600 is longer than the pause of 400 between two presses, so a press can fall
    // while an earlier change is unanswered.
    loja.ligar({ demorar: { '/atualizar_item': [150, 600, 0], '/remover_item': 600 } });
    for (const botao of caso.botoes) {
      apertar(botao as '+' | '-');
      await pausa(400);
    }
    await termina(caso.fica);
    expect(loja.recusas).toEqual([]);
    // A product that isn't in the cart has no line yet: the app must not send the product's id as the line's id.
    expect(enviados('/atualizar_item')).not.toContainEqual(expect.objectContaining({ item_id: MORANGO }));
  });

  it('are added to a line that has arrived since, though the card was not rendered again', async () => {
    const { termina } = await setup(2);
    // `item_id` equals `produto_id`, which the service takes as a card without a line. It then
    // finds the line in the cart and sends 2 + 1 = 3 instead of the card's `quantity` of 1. The
    // empty note is replaced by the one in the cart.
    get(AtualizarCarrinhoService).setItemCarrinho({
      ...{ event: new Event('click'), quantity: 1, difference: 1 },
      produto: { produto_id: MORANGO, item_id: MORANGO, observacao: '' },
    });
    await termina(3);
  });

  it('are added to lines that arrive between two presses', async () => {
    // The cart of 5 arrives late, so the card starts at 0. The first press must become 5 + 1 = 6
    // once the cart is there, and the second 7.
    const { apertar, noCartao, termina } = await setup(5, 0, {
      'GET /carrinhos': 1500,
      '/atualizar_item': 2000,
    });
    apertar('+');
    await espero(() => expect(noCartao()).toBe(6));
    apertar('+');
    await termina(7);
  });

  it.each([
    { quantidade: 0, botao: '+' },
    { quantidade: 2, botao: '+' },
    { quantidade: 1, botao: '-' },
  ] as const)('do not count when refused, nor together with the next press: $quantidade, $botao', async (caso) => {
    const { loja, apertar, termina } = await setup(caso.quantidade);
    // `_item` is part of both `/atualizar_item` and `/remover_item`, so a refusal can meet an
    // increase as well as a removal.
    loja.ligar({ falhar: { _item: 422 } });
    apertar(caso.botao);
    await espero(() => expect(loja.recusas).toHaveLength(1));
    await termina(caso.quantidade);
    loja.ligar({ falhar: {} });
    apertar('+');
    // A refused press must leave nothing behind: from 2, a refused and an accepted "+" give 3, not
    // 4.
    await termina(caso.quantidade + 1);
  });

  it('do not count when refused, though a change of another product is still on its way', async () => {
    const { loja, apertar, termina, feitos } = await setup(0);
    loja.ligar({ falhar: { '/atualizar_item': [422] }, demorar: { '/atualizar_item': [200, 1000] } });
    apertar('+');
    // The bread is changed after the request for the strawberries has gone out, so that the
    // refusal meets the strawberries.
    await espero(() => expect(feitos('/atualizar_item')).toHaveLength(1));
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 2, tipo: 1 }, true);
    await espero(() => expect(loja.recusas).toHaveLength(1));
    await pausa(100);
    loja.ligar({ falhar: {} });
    apertar('+');
    await termina(1);
  });

  it.each([
    ['', false],
    [', and bought again in between', true],
  ])('leave no line when the product is removed twice%s', async (_, deNovo) => {
    const { loja, termina, linhaDe } = await setup(1);
    const itens = get(CarrinhoItensFacade);
    // Read before the first removal, because `linhaDe` gives 0 for a product that the cart no
    // longer has.
    const item_id = await linhaDe(MORANGO);
    itens.removerItemCarrinho(item_id);
    if (deNovo) itens.setItemCarrinho({ mercadoria_id: MORANGO, quantidade: 1, tipo: 1, item_id }, true);
    itens.removerItemCarrinho(item_id);
    await termina(0);
    expect(loja.recusas).toEqual([]);
  });

  it("count on the product's page too, which opens before the store has answered", async () => {
    const { loja, apertar, feitos } = await setup(0);
    loja.ligar({ demorar: { '/atualizar_item': [4000] } });
    apertar('+');
    await espero(() => expect(feitos('/atualizar_item')).toHaveLength(1));
    await apertarEm(await abrirPagina(`/produto/${MORANGO}/morango`), 'Aumentar quantidade');
    const linha = { mercadoria_id: MORANGO, quantidade: 2 };
    // The bread is the first line of this cart, so the strawberries are at index 1. The quantity
    // of 2 proves that the unanswered press on the card was counted too.
    await espero(() => expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas[1]).toMatchObject(linha));
  });

  it("keep the customer's note, also on the product's page", async () => {
    const { linha } = await setup(1);
    await apertarEm(await abrirPagina(`/produto/${MORANGO}/morango`), 'Aumentar quantidade');
    await espero(() => expect(linha()).toMatchObject({ quantidade: 2, observacao: NOTA }));
  });

  it('count in the end, though a cart in another store blocks them at first', async () => {
    const { loja, apertar } = await setup(0);
    const { carrinhos } = loja.mundo.compras;
    const dela = `cliente ${ANA}`;
    // The customer now has a second cart, in another store, and the presses are refused until she
    // has chosen between the two.
    carrinhos.criar(dela, NORTE, [{ mercadoria_id: PAO, quantidade: 2 }]);
    for (const recusas of [1, 2]) {
      apertar('+');
      await espero(() => expect(loja.recusas.length).toBeGreaterThanOrEqual(recusas));
      await pausa(100);
    }
    await responder('Excluir carrinho');
    // `toMatchObject` compares the length of an array, so no bread may be left, while both refused
    // presses count.
    await espero(() => expect(carrinhos.do(dela)?.linhas).toMatchObject([{ mercadoria_id: MORANGO, quantidade: 2 }]));
  });

  it('change nothing while a purchase is in process', async () => {
    const { apertar, termina, feitos } = await setup(2);
    const emProcesso = vi.spyOn(get(CompraEmProcessoService), 'temCompraEmProcesso', 'get').mockReturnValue(true);
    apertar('+');
    // Reading this getter opens a dialog, so one press must read it just once.
    await espero(() => expect(emProcesso).toHaveBeenCalledOnce());
    await termina(2);
    expect(feitos('/atualizar_item')).toEqual([]);
  });
});
