import AxeBuilder from '@axe-core/playwright';
import { abrirCompra, encherCarrinho, entrar, expect, naFrente, parado, test } from './test.ts';

/** Texts that keep the colours of the supermarket's theme, even if these are too pale. */
const COLOURS_OF_THE_THEME = [
  '.economia',
  '.qor-badge',
  'qor-message .text',
  'qor-tab-item button:not(.selected) > span',
  'qor-tag .label',
];

/** The pages' addresses, each with a text that its page shows late. */
const PARA_TODOS = {
  '/loja': 'Morango Bandeja 250g',
  '/ofertas': '15% OFF',
  '/produto/9001/cesta': 'Leve Também',
  '/busca': 'Arroz Integral Serra Verde',
  '/login': 'Criar uma conta',
  '/cadastrar': 'Avançar',
};
const PARA_CLIENTES = {
  '/menu': 'Deslogar',
  '/carrinho': 'Pão Francês',
  '/entrega-retirada': 'Rua das Laranjeiras',
  '/resumo-compra': 'Pão Francês',
  '/minha-conta/historico-de-compras': 'Trocas e Devoluções',
  '/minha-conta/dados-cadastrais': 'Salvar',
  '/minhas-listas': 'Churrasco da turma',
  '/pagamento': 'Subtotal',
};

for (const [address, text] of Object.entries({ ...PARA_TODOS, ...PARA_CLIENTES })) {
  test(`an accessibility check of ${address} finds nothing serious`, async ({ page, loja }) => {
    if (address in PARA_CLIENTES) {
      if (address === '/pagamento') abrirCompra(loja);
      else encherCarrinho(loja);
      await entrar(page);
    }
    await page.goto(address);
    await expect(naFrente(page).getByText(text).first()).toBeVisible();
    await parado(naFrente(page));
    // Without a height, `body` would hide all texts from the check of contrasts, because it cuts off what overflows.
    await page.addStyleTag({ content: 'body { height: 100vh }' });

    const axe = new AxeBuilder({ page }).options({ resultTypes: ['violations'] });
    for (const texts of COLOURS_OF_THE_THEME) axe.exclude(texts);
    const { violations } = await axe.analyze();
    const serious = violations.filter(({ impact }) => impact === 'serious' || impact === 'critical');
    expect(serious.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`))).toEqual([]);
  });
}
