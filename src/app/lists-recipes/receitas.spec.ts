import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { agenda } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  ate,
  CENTRO,
  entrar,
  get,
  iniciar,
  naPagina,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

const [TOMATE, ALFACE] = [11_200, 11_300];
const EXPRESSA = 12;
const dialogos = () =>
  [...document.querySelectorAll('qor-dialog')].map(({ textContent }) => textContent.trim()).join('\n');

/** Opens the shop as the customer Ana, with bread and the products of `linhas` in her cart. */
const visitar = async (linhas: { mercadoria_id: number; quantidade: number }[] = []) => {
  const aberta = await abrirLoja();
  const carrinho = aberta.loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [
    { mercadoria_id: PAO, quantidade: 1 },
    ...linhas,
  ]);
  await entrar(aberta.loja);
  const noCarrinho = (produto: number) =>
    carrinho.linhas.find(({ mercadoria_id }) => mercadoria_id === produto)?.quantidade ?? 0;
  return { ...aberta, carrinho, noCarrinho };
};

describe('recipes', () => {
  const cartoes = (pagina: HTMLElement) => [...pagina.querySelectorAll<HTMLElement>('qor-receita-card')];
  const chegam = (pagina: HTMLElement, quantas: number) => espero(() => expect(cartoes(pagina)).toHaveLength(quantas));

  it('add a page at the end, once, and keep their cards meanwhile and on the way back', async () => {
    const { loja, feitos } = await visitar();
    const pagina = await abrirPagina('/receitas');
    await chegam(pagina, 10);
    const [primeiro] = cartoes(pagina);
    loja.ligar({ demorar: { 'receitas?page=2': 300 } });
    for (const [medida, value] of Object.entries({ scrollHeight: 500, clientHeight: 500 })) {
      Object.defineProperty(pagina, medida, { value, configurable: true });
    }
    window.dispatchEvent(new Event('resize'));
    await espero(() => expect(pagina.querySelectorAll('.card')).toHaveLength(4));
    expect(cartoes(pagina)).toHaveLength(10);
    await chegam(pagina, 16);
    expect(feitos('receitas?page=2')).toHaveLength(1);

    primeiro?.click();
    await naPagina('/receita/501');
    const receita = await abrirPagina('/receita/501');
    await vejo('Refogue a cebola', receita);
    await apertar(receita, 'Voltar');
    await naPagina('/receitas');
    expect(cartoes(pagina)[0]).toBe(primeiro);
    expect(feitos('receitas?page=1')).toHaveLength(1);
  });

  it('load again after another recipe was opened by its address', async () => {
    await visitar();
    const pagina = await abrirPagina('/receitas');
    await chegam(pagina, 10);

    await vejo('Salada da Horta', await abrirPagina('/receita/502/salada-da-horta'));
    await abrirPagina('/receitas');
    await chegam(pagina, 10);
  });

  it('each keeps its own page', async () => {
    const { loja } = await visitar();
    const arroz = await abrirPagina('/receita/501');
    await vejo('Arroz de Domingo', arroz);
    await vejo('Salada da Horta', await abrirPagina('/receita/502'));
    loja.ligar({ demorar: { 'receitas/501': 500 } });
    await abrirPagina('/receita/501');
    await vejo('Arroz de Domingo', arroz);
    expect(arroz.textContent).not.toContain('Salada');
  });
});

describe('all ingredients', () => {
  it.each(['/receita/502', '/receita/502/ingredientes/1202/comprar/1'])(
    'reach the cart from %s, once the customer has answered for the missing one',
    async (url) => {
      const { feitos, noCarrinho } = await visitar();
      // The customer has replaced other, unavailable products before. That must not make this page put its ingredients
      // into the cart.
      get(SubstituirProdutoService).finalizarSubstituirProdutos();
      const pagina = await abrirPagina(url);
      await pausa(100);
      expect(feitos('incluir_lista_ingredientes')).toEqual([]);
      await apertar(pagina, 'Comprar todos ingredientes');
      await espero(() => expect(dialogos()).toContain('Produto Indisponível'));
      expect(dialogos()).not.toContain('Ingredientes adicionados');
      await responder('Não, obrigado!');
      await responder('Finalizar compra', 'Ingredientes adicionados ao carrinho!');
      await naPagina('/carrinho');
      expect([noCarrinho(ALFACE), noCarrinho(TOMATE)]).toEqual([2, 1]);
    },
  );

  it.each([
    { quando: '', recarrega: false },
    { quando: ', also after a reload', recarrega: true },
  ])('wait for the centre of an empty cart, and reach it once$quando', async ({ recarrega }) => {
    const { loja, feitos } = await abrirLoja();
    await entrar(loja);
    await apertar(await abrirPagina('/receita/501'), 'Comprar todos ingredientes');
    await naPagina('/entrega-retirada');
    if (recarrega) await iniciar(loja);
    const entrega = await abrirPagina('/entrega-retirada');
    await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
    await apertar(entrega, 'Voltar');
    await responder('Finalizar compra', 'Ingredientes adicionados ao carrinho!');
    await naPagina('/carrinho');
    expect(feitos('incluir_lista_ingredientes')).toHaveLength(1);
  });

  it('of several missing, the substitution page comes first', async () => {
    await visitar();
    const pagina = await abrirPagina('/receita/503');
    await apertar(pagina, 'Comprar todos ingredientes');
    await naPagina('/substituir-produto');
    await pausa(100);
    expect(dialogos()).not.toContain('Ingredientes adicionados');
    const faltam = await abrirPagina('/substituir-produto');
    const figuras = 'img[src^="http://localhost:4400/files/produtos/"]';
    await espero(() => expect(faltam.querySelectorAll(figuras)).toHaveLength(3));
    await apertar(faltam, 'Voltar');
    await naPagina('/receita/503');
    await responder('Finalizar compra', 'Ingredientes adicionados ao carrinho!');
    await naPagina('/carrinho');
  });

  it('are asked for again after a refusal', async () => {
    const { loja } = await visitar();
    const pagina = await abrirPagina('/receita/501');
    loja.ligar({ falhar: { incluir_lista_ingredientes: 422 } });
    await apertar(pagina, 'Comprar todos ingredientes');
    await espero(() => expect(loja.recusas).toHaveLength(1));
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Comprar todos ingredientes');
    await responder('Fechar', 'Ingredientes adicionados ao carrinho!');
  });

  it('are accounted for wherever the customer is when the store answers', async () => {
    const { loja, feitos } = await visitar();
    await abrirPagina('/receitas');
    const pagina = await abrirPagina('/receita/502');
    loja.ligar({ demorar: { incluir_lista_ingredientes: 2000 } });
    await apertar(pagina, 'Comprar todos ingredientes');
    await espero(() => expect(feitos('incluir_lista_ingredientes')).toHaveLength(1));
    await apertar(pagina, 'Voltar');
    await naPagina('/receitas');
    await responder('Não, obrigado!', 'Produto Indisponível');
    await responder('Finalizar compra', 'Ingredientes adicionados ao carrinho!');
    await naPagina('/carrinho');
  });
});

it('the products of a recipe or a list are not added while a purchase is open: it would be paid without them', async () => {
  const { loja, carrinho, feitos } = await visitar();
  loja.mundo.compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
    carrinho_id: carrinho.carrinho_id,
    endereco_id: 503,
    tipo_entrega_id: EXPRESSA,
    data_entrega: agenda(EXPRESSA)[1]?.key ?? null,
    taxa_de_servico: null,
  });
  // Without a cart, the app would ask for a delivery first, and send nothing either.
  loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
  get(CompraEmProcessoFacade).getCompraEmProcesso();
  await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
  for (const url of ['/receita/501', '/receita/501/ingredientes/1201', '/minhas-listas/detalhes/33']) {
    await apertar(await abrirPagina(url), /^Comprar/);
    await responder('Agora não', 'Compra não finalizada');
  }
  expect(feitos('/carrinhos/incluir_')).toEqual([]);
});

describe('an ingredient', () => {
  const abrirAlface = async (quantidade: number) => {
    const aberta = await visitar(quantidade ? [{ mercadoria_id: ALFACE, quantidade }] : []);
    const pagina = await abrirPagina('/receita/502/ingredientes/1202');
    const spin = await espero(() => {
      const cartoes = [...pagina.querySelectorAll('qor-card-produto')];
      const alface = cartoes.find(({ textContent }) => textContent.includes('Alface'));
      return alface?.querySelector('qor-spin') ?? expect.fail('no card');
    });
    await vejo('Receita: 2 unidades', pagina);
    await espero(() => expect(Number(spin.querySelector('input')?.value ?? 0)).toBe(quantidade));
    const mudar = (botao: '+' | '-') =>
      spin.querySelector<HTMLElement>(botao === '+' ? '.step:last-child button' : '.slider button')?.click();
    return { ...aberta, mudar };
  };

  it('counts on from what the recipe brings, while that is on its way', async () => {
    const { loja, feitos, noCarrinho, mudar } = await abrirAlface(0);
    loja.ligar({ demorar: { incluir_lista_ingredientes: 2000 } });
    await apertar(document.body, 'Comprar todos ingredientes');
    await espero(() => expect(feitos('incluir_lista_ingredientes')).toHaveLength(1));
    mudar('+');
    await espero(() => expect(feitos('atualizar_item')).toHaveLength(1));
    await espero(() => expect(noCarrinho(ALFACE)).toBe(3));
  });

  it.each([
    { noCarrinho: 0, botoes: '+', fica: 1, retiradas: 0 },
    { noCarrinho: 5, botoes: '+', fica: 6, retiradas: 0 },
    { noCarrinho: 2, botoes: '--', fica: 0, retiradas: 1 },
    { noCarrinho: 2, botoes: '- -', fica: 0, retiradas: 1 },
    { noCarrinho: 1, botoes: '-', fica: 0, retiradas: 1 },
  ])('$noCarrinho in the cart, $botoes: $fica', async ({ noCarrinho: antes, botoes, fica, retiradas }) => {
    const { loja, feitos, noCarrinho, mudar } = await abrirAlface(antes);
    loja.ligar({ demorar: { _item: 600 } });
    for (const botao of botoes) {
      if (botao === ' ') await pausa(400);
      else mudar(botao as '+' | '-');
    }
    await pausa(400);
    await espero(() => {
      expect(feitos('/remover_item')).toHaveLength(retiradas);
      expect(noCarrinho(ALFACE)).toBe(fica);
    });
    expect(loja.recusas).toEqual([]);
  });
});
