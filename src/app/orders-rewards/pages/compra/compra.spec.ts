import { abrirLoja, abrirPagina, entrar, pausa } from '@app/testing/visit';

const COMPRA = '/minha-conta/detalhes-compra/8705';
const vejo = (em: Element, texto: string) => vi.waitFor(() => expect(em.textContent).toContain(texto), 3000);

describe('a purchase that does not come', () => {
  it.each([
    ['', 'Rastrear Compra'],
    ['/itens', 'Bebidas'],
  ])(
    'is said to be missing, and is there on the next visit: "%s"',
    async (parte, conteudo) => {
      const { loja } = await abrirLoja();
      await entrar(loja);
      // The questions, which come after it, don't hide the failure.
      loja.ligar({ falhar: { 'loja/compra/8705': 422 }, demorar: { 'compra-respostas': 100 } });
      const pagina = await abrirPagina(COMPRA + parte);
      await vejo(pagina, 'Não foi possível carregar a compra.');
      await pausa(200);
      await vejo(pagina, 'Não foi possível carregar a compra.');
      loja.ligar({ falhar: {} });
      await abrirPagina('/menu');
      await vejo(await abrirPagina(COMPRA + parte), conteudo);
    },
    30_000,
  );
});
