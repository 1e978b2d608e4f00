/*
 * Runs the product page inside the whole application against a simulated store. `loja.ligar`
 * decides which paths answer, fail or take longer, and the tests change it midway to play through
 * a change of store or a failure that passes. What the customer sees is checked in the page, and
 * what was sent or refused in the records of the simulation. As requests end at their own time,
 * most checks are wrapped in `espero` or `vejo`.
 */
import { Location } from '@angular/common';
import { umProduto } from '@app/catalogue/presentation/produto.fixture';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  CENTRO,
  entrar,
  escolherCentro,
  get,
  iniciar,
  NORTE,
  vejo,
} from '@app/testing/visit';

describe('product page', () => {
  it('sells what `disponivel` or `produto_disponivel` calls available, and never shows another store’s price', async () => {
    const { loja } = await abrirLoja();
    // The price is a parameter, so that the answers of two stores can be told apart. The two
    // variations, 100 and 101, differ in `produto_disponivel`, and `disponivel` is false for both.
    const detalhes = (preco: number) => ({
      data: {
        produto: umProduto({ disponivel: false, produto_disponivel: true, em_oferta: false, preco }),
        familia: [true, false].map((produto_disponivel, n) =>
          umProduto({ id: n, produto_id: 100 + n, disponivel: false, produto_disponivel }),
        ),
      },
    });
    loja.ligar({
      responder: {
        '/detalhes': detalhes(7.5),
        '/avaliacoes': { data: { avaliacao_media: 4, porcentagem_indicacao: 90 } }, // without the list of reviews
      },
    });
    const pagina = await abrirPagina('/produto/9001/qualquer');
    const comPreco = (preco: string) =>
      espero(() => expect(pagina.querySelector('qor-produto-preco')?.textContent).toContain(preco));
    await comPreco('7,50');
    expect(pagina.textContent).toContain('Adicionar ao carrinho');
    const variacoes = [...pagina.querySelectorAll('qor-card-produto-mini')];
    // Variation 100 counts as available through `produto_disponivel` alone, while 101 has neither
    // flag set.
    expect(variacoes.map(({ textContent }) => textContent.includes('Indisponível'))).toEqual([false, true]);

    // The delay of the new details leaves time to observe the spinner. Without it, the new price
    // could appear before the check.
    loja.ligar({ responder: { '/detalhes': detalhes(8.25) }, demorar: { '/detalhes': 200 } });
    await escolherCentro(NORTE);
    await espero(() => expect(pagina.querySelector('qor-loading-spinner')).not.toBeNull());
    // The old product must be gone entirely, or its price of 7,50 would still be visible under the
    // new store.
    expect(pagina.querySelector('qor-produto')).toBeNull();
    await comPreco('8,25');

    // Loading the product's details fails while another page covers this page. They are loaded again on return.
    await abrirPagina('/ofertas');
    loja.ligar({ responder: {}, falhar: { '/detalhes': 500 } });
    await escolherCentro(CENTRO);
    // Waits until the failure has been recorded. Going back earlier could meet a request that is
    // still running, and the reload on return would go untested.
    await espero(() => expect(loja.recusas.map(({ endereco }) => endereco).join()).toContain('/detalhes'));
    // Answers work again before the return, so the price can only come from a request made after
    // this point.
    loja.ligar({ falhar: {}, responder: { '/detalhes': detalhes(7.5) } });
    get(Location).back();
    await comPreco('7,50');
  });

  it('has no section for reviews until they are read', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ falhar: { '/avaliacoes': 500 } });
    const pagina = await abrirPagina('/produto/9001/qualquer');
    await vejo('Adicionar ao carrinho', pagina);
    await espero(() => expect(loja.recusas.map(({ endereco }) => endereco).join()).toContain('/avaliacoes'));
    expect(pagina.textContent).not.toContain('Avaliações');
    loja.ligar({ falhar: {} });
    // The signal of coming back is repeated with every attempt, until the reviews have been read
    // and the section appears.
    await espero(() => {
      avisarDeVolta();
      expect(pagina.textContent).toContain('Avaliações');
    });
  });

  it('copies a link that shows a friend the same product', async () => {
    let link = '';
    // Replaces the browser's copy command and takes the text from the field that holds it at that
    // moment. Returning true reports the copy as successful.
    document.execCommand = () => {
      link = document.querySelector('textarea')?.value ?? '';
      return true;
    };
    await abrirLoja();
    await apertar(await abrirPagina('/produto/9001/qualquer'), 'Compartilhar');
    await vejo('Link copiado!');

    await abrirLoja(); // on the friend's phone
    // Only the path of the link is opened, so the test doesn't depend on the host of the store's
    // website.
    await vejo('Cesta Café da Manhã', await abrirPagina(new URL(link).pathname));
  });

  it('sends a review though the customer’s record could not be read before', async () => {
    const { loja, enviados } = await abrirLoja();
    await entrar(loja);
    // The customer is already logged in when the application starts again, but reading their
    // record now fails.
    loja.ligar({ falhar: { '/loja/cliente/index': 500 } });
    await iniciar(loja);
    const pagina = await abrirPagina('/produto/9001/qualquer');
    await apertar(pagina, 'Avaliar');
    await apertar(document.body, 'Nota 5');
    await espero(() => {
      const campo = document.querySelector<HTMLInputElement>('[aria-label=Comentário]') ?? expect.fail('no field');
      campo.value = 'Muito boa';
      campo.dispatchEvent(new Event('input'));
    });
    // The failure ends just before sending, so the page has to obtain the customer's id at that
    // moment instead of relying on what it read at the start.
    loja.ligar({ falhar: {} });
    await apertar(document.body, 'Enviar avaliação');
    await espero(() =>
      expect(enviados('/produto-comentarios/add')).toMatchObject([{ descricao: 'Muito boa', cliente_id: ANA }]),
    );
  });
});
