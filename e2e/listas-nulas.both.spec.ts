/*
 * Walks through the app while the demo store sends null for optional values, and looks for traces
 * of it on each page. `estranhos` matches whole words in texts, attributes and input values, so a
 * picture URL ending in "/null" is found as well. For each row of the table the test opens the
 * path, waits for the texts, and then searches the page.
 */
import { abrirCompra, encherCarrinho, entrar, expect, ir, isLarga, naFrente, type Page, test } from './test.ts';

/** Finds "null", "undefined" and the like in texts, fields and picture URLs. */
const estranhos = (page: Page) =>
  naFrente(page).evaluate((pagina) =>
    [pagina, ...pagina.querySelectorAll('*')]
      .flatMap((um) => [
        ...[...um.childNodes].map((filho) => (filho.nodeType === Node.TEXT_NODE ? filho.textContent : '')),
        ...[...um.attributes].map(({ value }) => value),
        um instanceof HTMLInputElement ? um.value : '',
      ])
      .filter((texto) => /\b(null|undefined|NaN)\b/.test(texto ?? '')),
  );

test('all pages work if the store sends null instead of optional fields and lists', async ({ page, loja }) => {
  loja.ligar({ opcionais: 'nulos', exibe_home_omni: true });
  encherCarrinho(loja);
  await entrar(page);

  await page.goto('/home');
  // Each row holds a path followed by the texts that must appear there. The first row depends on
  // the width: a wide screen is checked on the shop, a narrow one on the home.
  const paginas: [endereco: string, ...textos: string[]][] = [
    isLarga(page) ? ['/loja', 'Lanche da escola'] : ['/home', 'R$ 30,00'],
    ['/loja', 'Destaques', 'Para quem cozinha', 'Lanche da escola', 'Favoritos', 'Mais Vendidos'],
    ['/departamentos/hortifruti', 'Abacaxi Pérola'],
    ['/ofertas', 'Abacaxi Pérola'],
    ['/colecoes', 'Produtos Veganos'],
    ['/produto/9001/cesta', 'Cesta Café da Manhã', 'Compare', 'Avaliar'],
    ['/receitas', 'Salada da Horta'],
    ['/minha-conta', 'Ana Souza', 'Rua das Laranjeiras, 120'],
    ['/minha-conta/historico-de-compras', 'Entregue'],
    ['/minha-conta/detalhes-compra/8700', 'Rua das Laranjeiras, 120', 'R$ 79,40', 'Repetir Compra'],
    ['/minha-conta/cupons-de-credito', 'R$ 7,50'],
    ['/minhas-listas', 'Compras do mês', 'Festa da Gilda'],
    ['/minhas-listas/detalhes/31/itens', 'Arroz Branco'],
    ['/favoritos', 'Pão Francês'],
    ['/cashback', 'Resgate na compra 8701'],
    ['/notifications', 'Cesta em promoção'],
    ['/convide-amigos', 'Indicação de Bruno'],
    ['/entrega-retirada', 'Rua das Laranjeiras, 120 - Centro'],
    ['/carrinho', 'Pão Francês', 'R$ 10,20'],
    ['/pagamento', 'Taxa de Serviço', 'R$ 30,80'],
  ];
  for (const [endereco, ...textos] of paginas) {
    // The purchase is opened in the store itself and not by a button, so it must exist before the
    // page loads.
    if (endereco === '/pagamento') {
      abrirCompra(loja);
      await page.goto(endereco);
    } else await ir(page, endereco);
    for (const texto of textos) await expect(naFrente(page), endereco).toContainText(texto);
    // Searches once, without retrying, so it has to come after the texts: a page that is still
    // empty would have nothing to find. The path is only the message that names the failing page.
    expect(await estranhos(page), endereco).toEqual([]);
  }
});
