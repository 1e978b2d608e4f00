/*
 * Makes one read request of a page fail, and checks that the page admits it, claims nothing about
 * the data it lacks, and recovers after a press on "Tentar novamente". The failure is set up
 * before the customer signs in and the page opens, and is lifted just before the press. The same
 * text from the table is checked twice: it must be absent after the failure and present after the
 * second attempt.
 */
import { IsApp } from '@app/core/environment/tokens';
import { abrirLoja, abrirPagina, ANA, apertar, CENTRO, CESTA, entrar, vejo } from '@app/testing/visit';

/**
 * For each page: the request that fails at first, and a text that is shown only after that request has succeeded. After
 * a refusal (422), the app doesn't try again on its own, so that only the press can load the page. Pages that close
 * after a refusal get status 500.
 */
it.each<[url: string, leitura: string, texto: string, opcoes?: { status?: number; isLarga?: boolean }]>([
  ['/minha-conta', '/clientes/enderecos', 'Casa - Principal'],
  ['/entrega-retirada', 'getEnderecosEntrega', 'Rua das Laranjeiras'],
  ['/entrega-retirada', 'getEnderecosEntrega', 'Rua das Laranjeiras', { isLarga: true }],
  ['/entrega-retirada', '/carrinhos', 'Ir para pagamento', { isLarga: true }],
  ['/carrinho', '/carrinhos', 'Cesta Café da Manhã'],
  ['/resumo-compra', '/carrinhos', 'Cesta Café da Manhã', { status: 500, isLarga: true }],
  ['/resumo-compra/perguntas/pagamento', '/clientes/perguntas', 'Salvar Respostas', { status: 500 }],
  ['/institucional', '/loja/paginas/', 'Áreas & Horários'],
  ['/institucional/pagina/areas-&-horarios', '/loja/paginas/', 'Pedido mínimo'],
  ['/institucional/simulador-de-frete', '/loja/paginas/', 'Informe seu CEP'],
  ['/termos-uso', '/termos_uso/vigente', 'Versão dos termos de uso'],
  ['/iframe/71', '/injecao_iframe/71', 'Sorteio de Verão', { status: 500 }],
  ['/produto/9001/x', '/produtos/9001/detalhes', 'Serve quatro pessoas', { status: 500 }],
  ['/departamentos/padaria', '/departamentos/arvore', 'Pão Francês'],
  ['/colecoes', '/colecoes/vigentes', 'Produtos Veganos', { status: 500 }],
  ['/colecoes/301/x', '/colecoes/301', 'Banana Prata', { status: 500 }],
  ['/vitrines/402', '/vitrines/dedicadas', 'Melancia Inteira'],
  ['/vitrines/402', '/vitrines/402/produtos', 'Melancia Inteira', { isLarga: true }],
  ['/ofertas', '/em-oferta?page', 'Abacaxi Pérola'],
  ['/ofertas', '/em-oferta?page', 'Abacaxi Pérola', { isLarga: true }],
  ['/ofertas-detalhes/9501', '/ofertas/9501', 'R$'],
  ['/destaques', '/vitrines/produtos', 'Maçã Verde'],
  ['/mais-vendidos', '/mais_vendidos', 'Morango Bandeja'],
  ['/mais-vendidos', '/mais_vendidos', 'Morango Bandeja', { isLarga: true }],
  ['/busca?termo=arroz', '/termo/arroz', 'Arroz Arbóreo'],
  ['/busca?termo=arroz', '/termo/arroz', 'Arroz Arbóreo', { isLarga: true }],
  ['/tag/vegano/1', '/tag', 'R$'],
  ['/favoritos', '/favoritos', 'Pão Francês'],
  ['/minhas-listas', 'listas/personalizadas', 'Compras do mês'],
  ['/minhas-listas/detalhes/33', 'listas/personalizadas', 'Picanha'],
  ['/minhas-listas/detalhes/33', '/33/itens', 'Picanha'],
  ['/minhas-listas/detalhes/33/itens', '/33/itens', 'Picanha'],
  ['/receitas', 'receitas?page', 'Salada da Horta'],
  ['/receita/501', 'receitas/501', 'Refogue a cebola'],
  ['/receita/502/ingredientes/1202', 'listas/ingredientes', 'Receita: 500g'],
])('%s says that %s could not be read, and loads it after a press', async (url, leitura, texto, opcoes = {}) => {
  // A row without options runs as the app on a narrow screen with status 422. With `isLarga`, the
  // width is 1280 and `IsApp` is false.
  const { status = 422, isLarga = false } = opcoes;
  vi.stubGlobal('innerWidth', isLarga ? 1280 : 390);
  onTestFinished(() => void vi.unstubAllGlobals());
  const { loja } = await abrirLoja([{ provide: IsApp, useValue: !isLarga }]);
  // The key starts with the method, as in `GET /carrinhos`, so the failure is meant for reading
  // and not for changes sent to a similar URL.
  loja.ligar({ falhar: { [`GET ${leitura}`]: status } });
  // The cart is put straight into the store's data, because the rows for the cart and the checkout
  // look for this product or for buttons that need a filled cart.
  loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }]);
  await entrar(loja);
  const pagina = await abrirPagina(url);
  await vejo('Não foi possível carregar', pagina);
  // If the text were already here, finding it after the press would prove nothing.
  expect(pagina.textContent).not.toContain(texto);
  // Data that could not be read must not be passed off as empty or zero. The `\b` lets "10 itens"
  // through but not "0 itens", and `\s` also matches the no-break space that often follows "R$" in
  // formatted prices.
  expect(pagina.textContent).not.toMatch(/vazi[ao]|nenhum|ainda não|\b0 itens|R\$\s0,00/i);
  // Must come before the press, or the second attempt would fail like the first.
  loja.ligar({ falhar: {} });
  await apertar(pagina, 'Tentar novamente');
  await vejo(texto, pagina);
  // The shorter text also catches other messages that begin this way, not just the one seen above.
  expect(pagina.textContent).not.toContain('Não foi possível');
});
