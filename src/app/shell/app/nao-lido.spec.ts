import { IsApp } from '@app/core/environment/tokens';
import { abrirLoja, abrirPagina, apertar, entrar, vejo } from '@app/testing/visit';

/** For each page: the request that fails at first, and a text that is shown only after that request has succeeded. */
it.each<[url: string, leitura: string, texto: string, isLarga?: boolean]>([
  ['/minha-conta', '/clientes/enderecos', 'Casa - Principal'],
  ['/entrega-retirada', 'getEnderecosEntrega', 'Rua das Laranjeiras'],
  ['/entrega-retirada', 'getEnderecosEntrega', 'Rua das Laranjeiras', true],
  ['/carrinho', '/carrinhos', 'Seu carrinho está vazio.'],
  ['/resumo-compra', '/carrinhos', 'Seu carrinho está vazio.', true],
  ['/institucional', '/loja/paginas/', 'Áreas & Horários'],
  ['/institucional/pagina/areas-&-horarios', '/loja/paginas/', 'Pedido mínimo'],
  ['/institucional/simulador-de-frete', '/loja/paginas/', 'Informe seu CEP'],
  ['/termos-uso', '/termos_uso/vigente', 'Versão dos termos de uso'],
  ['/resumo-compra/perguntas/pagamento', '/clientes/perguntas', 'Salvar Respostas'],
])('%s says that it could not be read, and can be read again', async (url, leitura, texto, isLarga = false) => {
  vi.stubGlobal('innerWidth', isLarga ? 1280 : 390);
  onTestFinished(() => void vi.unstubAllGlobals());
  const { loja } = await abrirLoja([{ provide: IsApp, useValue: !isLarga }]);
  loja.ligar({ falhar: { [`GET ${leitura}`]: 500 } });
  await entrar(loja);
  const pagina = await abrirPagina(url);
  await vejo('Não foi possível carregar', pagina);
  expect(pagina.textContent).not.toContain(texto);
  loja.ligar({ falhar: {} });
  await apertar(pagina, 'Tentar novamente');
  await vejo(texto, pagina);
  expect(pagina.textContent).not.toContain('Não foi possível');
});
