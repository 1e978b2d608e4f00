import { Location } from '@angular/common';
import { umProduto } from '@app/catalogue/presentation/produto.fixture';
import { espero } from '@app/testing/espero';
import { abrirLoja, abrirPagina, apertar, CENTRO, escolherCentro, get, NORTE, vejo } from '@app/testing/visit';

describe('product page', () => {
  it('has price and "+" for what either record calls available, and shows no other centre’s price', async () => {
    const { loja } = await abrirLoja();
    const detalhes = (preco: number) => ({
      data: { produto: umProduto({ disponivel: false, produto_disponivel: true, em_oferta: false, preco }) },
    });
    loja.ligar({
      responder: {
        '/detalhes': detalhes(7.5),
        '/avaliacoes': { data: { avaliacao_media: 4, porcentagem_indicacao: 90 } }, // no list of reviews
      },
    });
    const pagina = await abrirPagina('/produto/9001/qualquer');
    const comPreco = (preco: string) =>
      espero(() => expect(pagina.querySelector('qor-produto-preco')?.textContent).toContain(preco));
    await comPreco('7,50');
    expect(pagina.textContent).toContain('Adicionar ao carrinho');

    loja.ligar({ responder: { '/detalhes': detalhes(8.25) }, demorar: { '/detalhes': 200 } });
    await escolherCentro(NORTE);
    await espero(() => expect(pagina.querySelector('qor-loading-spinner')).not.toBeNull());
    expect(pagina.querySelector('qor-produto')).toBeNull();
    await comPreco('8,25');

    // Covered, it could not read them; back on it, it can.
    await abrirPagina('/ofertas');
    loja.ligar({ responder: {}, falhar: { '/detalhes': 500 } });
    await escolherCentro(CENTRO);
    await espero(() => expect(loja.recusas.map(({ endereco }) => endereco).join()).toContain('/detalhes'));
    loja.ligar({ falhar: {}, responder: { '/detalhes': detalhes(7.5) } });
    get(Location).back();
    await comPreco('7,50');
  });

  it('has reviews that could not be read once', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ falhar: { '/avaliacoes': 500 } });
    const pagina = await abrirPagina('/produto/9001/qualquer');
    await vejo('Não foi possível carregar as avaliações.', pagina);
    expect(pagina.textContent).not.toContain('ainda não possui');
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    await vejo('das pessoas recomendam esse produto', pagina);
  });
});
