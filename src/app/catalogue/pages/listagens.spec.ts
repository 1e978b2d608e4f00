/*
 * Tests the product lists through the whole app: each test opens a shop with a simulated server,
 * visits pages by URL, presses what a customer would press, and then compares the page's text with
 * the requests that were sent. Opened pages stay in the document while another covers them, so a
 * test can hold on to a page's element and look at it again after a step back. Many checks are
 * about requests that must not happen; these wait for a short pause first, since an absent request
 * can't be awaited. The server's failures and delays are switched on and off within a test.
 */
import { Location } from '@angular/common';
import { Router } from '@angular/router';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { IsApp } from '@app/core/environment/tokens';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  apertar,
  CENTRO,
  escolherCentro,
  get,
  naPagina,
  NORTE,
  pausa,
  vejo,
} from '@app/testing/visit';

const titulo = (pagina: HTMLElement) => pagina.querySelector('h1')?.textContent.trim();
/**
 * The names stay untrimmed, so compare them with another result of this function or by a part of
 * the text.
 */
const produtos = (pagina: HTMLElement) =>
  Array.from(pagina.querySelectorAll('article .descricao a'), ({ textContent }) => textContent);
const marcadas = (pagina: HTMLElement) =>
  Array.from(pagina.querySelectorAll('qor-header-filter button.selected'), ({ textContent }) => textContent.trim());

/**
 * Waits until no placeholder is left and at least one product is shown, then returns the names.
 * Without the second check an empty list would pass as loaded.
 */
const comProdutos = (pagina: HTMLElement) =>
  espero(() => {
    expect(pagina.querySelector('qor-card-produto-lista-skeleton, .coming')).toBeNull();
    expect(produtos(pagina).length).toBeGreaterThan(0);
    return produtos(pagina);
  });

const buscar = (pagina: HTMLElement, termo: string) => {
  // `expect.fail` throws, so the field is certain to exist from here on.
  const campo = pagina.querySelector<HTMLInputElement>('[role=searchbox]') ?? expect.fail('no search field');
  campo.value = termo;
  // A value set by script fires no event, so the input event has to be sent by hand before Enter.
  campo.dispatchEvent(new Event('input'));
  campo.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
};

const voltar = async (url: string) => {
  // `back()` returns before the navigation has ended, so the URL is awaited afterwards.
  get(Location).back();
  await naPagina(url);
};

describe('the product lists of the phone app', () => {
  /**
   * Opens the shop. `listas` returns the URLs of all requests for products so far, shortened so that they begin with
   * the store's id.
   */
  const abrir = async () => {
    const { loja, feitos } = await abrirLoja();
    return {
      loja,
      // Cuts everything up to the store's id and the "/loja" behind it:
      // ".../centro_distribuicao/1/loja/produtos/em-oferta?page=1" becomes
      // "1/produtos/em-oferta?page=1". Decoding keeps spaces and accents readable in the expected
      // values.
      listas: () =>
        feitos('?page=').map((url) => decodeURIComponent(url.replace(/.*\/centro_distribuicao\/(\d+)\/loja/, '$1'))),
    };
  };

  it('a covered department keeps its products', async () => {
    const { listas } = await abrir();
    const bebidas = await abrirPagina('/departamentos/bebidas');
    const antes = await comProdutos(bebidas);
    expect(listas()).toEqual(['1/classificacoes_mercadologicas/departamentos/60/produtos?page=1&']);

    await comProdutos(await abrirPagina('/departamentos/padaria'));
    // Taken after the second department has loaded, so that any later request is one caused by the
    // return.
    const pedidos = listas();
    await voltar('/departamentos/bebidas');
    expect([titulo(bebidas), produtos(bebidas)]).toEqual(['Bebidas', antes]);
    // Choosing the store that is already active must not load the products again either.
    get(CdFacade).getCentroDistribuicaoById(CENTRO);
    await pausa(100);
    expect(listas()).toEqual(pedidos);
  });

  it('the list of offers keeps its filter while the page of one offer is open', async () => {
    const { listas } = await abrir();
    const ofertas = await abrirPagina('/ofertas');
    await comProdutos(ofertas);
    await apertar(ofertas, 'Leve e pague');
    // The pressed filter shows up in the request as `tipo=5`.
    await espero(() =>
      expect(listas().at(-1)).toBe('1/produtos/em-oferta?page=1&tipo=5&orderby=produto.descricao:asc'),
    );
    const antes = await comProdutos(ofertas);

    const detalhes = await abrirPagina('/ofertas-detalhes/9501');
    await comProdutos(detalhes);
    expect(listas().at(-1)).toMatch(/ofertas\/9501\/produtos\?page=1&orderby=produto.descricao:asc$/);
    expect(marcadas(detalhes)).toContain('Todos');
    const pedidos = listas();
    await voltar('/ofertas');
    await pausa(100);
    // The mark, the products and the requests are compared together: a filter that was kept by
    // loading again would fail on the last one.
    expect([marcadas(ofertas), produtos(ofertas), listas()]).toEqual([['Leve e pague'], antes, pedidos]);
  });

  it('a search sends one request, repeats it after a failure, and drops the filters for another term', async () => {
    const { loja, listas } = await abrir();
    const busca = await abrirPagina('/busca');
    // `falhar` maps a part of a URL to the status with which the server answers it.
    loja.ligar({ falhar: { '/termo/arroz': 400 } });
    buscar(busca, 'arroz');
    await vejo('Não foi possível carregar', busca);
    loja.ligar({ falhar: {} });
    // The same term again: it is sent only because the first attempt failed.
    buscar(busca, 'arroz');
    await comProdutos(busca);
    await pausa(1100); // after a pause in typing, the search field emits the term again
    const arroz = '1/buscas/produtos/termo/arroz?page=1&departamento=0';
    // One failed request and one repeat. A third entry would mean that the term emitted after the
    // pause was searched again.
    expect(listas()).toEqual([arroz, arroz]);
    expect(marcadas(busca)).toEqual([expect.stringMatching(/^Filtros\s*1$/)]);

    await apertar(busca, 'Menor Preço');
    await apertar(busca, /^Filtros/);
    await naPagina('/filtro');
    const filtro = await abrirPagina('/filtro');
    await apertar(filtro, 'Serra Verde');
    await apertar(filtro, 'Aplicar');
    await naPagina('/busca');
    // The brand and the order are added to the same search, which starts at page 1 again.
    await espero(() => expect(listas().at(-1)).toBe(`${arroz}&marca=Serra Verde&orderby=produto.preco:asc`));

    const pedidos = listas().length;
    // The delay keeps the old products on the page long enough to see the search message above
    // them.
    loja.ligar({ demorar: { '/termo/suco': 500 } });
    buscar(busca, 'suco');
    await vejo(/Buscando….*Arroz/, busca);
    await espero(() => expect(produtos(busca)[0]).toContain('Suco'));
    // A term of spaces only must not start a search; the pause gives a request the time to show
    // up.
    buscar(busca, '   ');
    await pausa(1100);
    // The brand belonged to the results for the former term and is gone, while the order by price
    // stays. The cut at `pedidos` leaves just the requests sent since then.
    expect(listas().slice(pedidos)).toEqual([
      '1/buscas/produtos/termo/suco?page=1&departamento=0&orderby=produto.preco:asc',
    ]);
    expect(get(Router).url).toBe('/busca');
  });

  it('a term that is typed while the search page still loads is searched', async () => {
    const { listas } = await abrir();
    const inicio = await abrirPagina('/loja');
    const campo = inicio.querySelector<HTMLInputElement>('[role=searchbox]');
    // The click opens the search page; the term is then typed into the field of the start page,
    // before the other one is there.
    campo?.click();
    buscar(inicio, 'arroz');
    await naPagina('/busca');
    await espero(() => expect(listas()).toContain('1/buscas/produtos/termo/arroz?page=1&departamento=0'));
    await voltar('/loja');
    // The start page's field must not keep the term after the return.
    await espero(() => expect(campo?.value).toBe(''));
  });

  it('a link opens its search, and a step back the typed one', async () => {
    const { listas } = await abrir();
    const busca = await abrirPagina('/busca');
    buscar(busca, 'suco');
    const sucos = await comProdutos(busca);
    // Tracking parameters that advertising links carry. None of them may end up in the request for
    // products.
    const daPropaganda = 'fbclid=a&gclid=b&gbraid=c&gad_source=1&utm_source=d&igsh=e&_ga=f';
    await abrirPagina(`/busca?termo=arroz&page=2&marca=Serra Verde&${daPropaganda}`);
    // The link's `page=2` is not followed in the app, whose list begins at page 1, but its brand
    // is.
    await espero(() => expect(listas().at(-1)).toBe('1/buscas/produtos/termo/arroz?page=1&marca=Serra Verde'));
    await espero(() => expect(produtos(busca)[0]).toContain('Arroz'));
    await voltar('/busca');
    // The search without a term in its URL has to come back with the typed term's products.
    await espero(() => expect(produtos(busca)).toEqual(sucos));
  });

  it('a press on a label of a product names the page of that label, but a link from anybody does not', async () => {
    await abrir();
    const url = '/tag/caf%C3%A9/1';
    await apertar(await abrirPagina('/produto/9001/x'), 'café');
    await naPagina(url);
    // The title comes from the press on the label. It has to survive a step back and forward,
    // which is checked next.
    expect(titulo(await abrirPagina(url))).toBe('café');
    await voltar('/produto/9001/x');
    get(Location).forward();
    await naPagina(url);
    expect(titulo(await abrirPagina(url))).toBe('café');
    // Opened by its URL alone, the page shows a general title and not the text in the path.
    expect(titulo(await abrirPagina('/tag/Você ganhou!/1'))).toBe('Produtos');
  });

  it('a choice of another section drops the chosen brands', async () => {
    const { listas } = await abrir();
    const bebidas = await abrirPagina('/departamentos/bebidas');
    await comProdutos(bebidas);
    await apertar(bebidas, /^Filtros/);
    await naPagina('/filtro');
    const filtro = await abrirPagina('/filtro');
    await apertar(filtro, 'Fruta Boa');
    await apertar(filtro, 'Aplicar', 2);
    await naPagina('/departamentos/bebidas');
    await espero(() => expect(listas().at(-1)).toContain('marca=Fruta Boa'));
    await apertar(bebidas, 'Cafés e Chás');
    // `secoes` is followed directly by `orderby`, so no brand is left between them.
    await espero(() => expect(listas().at(-1)).toContain('secoes=/bebidas/cafes-e-chas&orderby='));
    // The chosen section lives in the query for products and leaves the page's URL as it was.
    expect(get(Router).url).toBe('/departamentos/bebidas');
  });

  it('a chosen filter stays chosen when the server sends the other filters later', async () => {
    const { loja, listas } = await abrir();
    // Holds the filters back for a second, so that the first choice can be made before they
    // arrive.
    loja.ligar({ demorar: { '/produtos/filtro': 1000 } });
    const bebidas = await abrirPagina('/departamentos/bebidas');
    await apertar(bebidas, /^Filtros/);
    await naPagina('/filtro');
    const filtro = await abrirPagina('/filtro');
    await apertar(filtro, 'Menor Preço');
    await apertar(filtro, 'Fruta Boa');
    await apertar(filtro, 'Aplicar');
    await espero(() => expect(listas().at(-1)).toMatch(/marca=Fruta Boa&orderby=produto.preco:asc$/));
  });
});

it.each(['/busca?termo=arroz&page=2', '/departamentos/bebidas?page=2'])(
  'on the website, another order of the products begins at page 1: %s',
  async (url) => {
    // The wide window, together with `IsApp` set to false, gives the website's layout.
    vi.stubGlobal('innerWidth', 1280);
    // Registered at once, so that the width is restored even if the test fails.
    onTestFinished(() => void vi.unstubAllGlobals());
    const { feitos } = await abrirLoja([{ provide: IsApp, useValue: false }]);
    const pagina = await abrirPagina(url);
    await comProdutos(pagina);
    await apertar(pagina, 'Menor Preço');
    await espero(() => expect(feitos('?page=')).toHaveLength(2));
    // The first request follows the page in the URL; the new order starts over, since page 2 of
    // the old order means nothing in the new one.
    expect(feitos('?page=').map((pedido) => pedido.match(/page=\d+/)?.[0])).toEqual(['page=2', 'page=1']);
  },
);

describe('products after a change of the store, or after a failure', () => {
  // `pedido` is the part of the URL by which a page's requests are counted, and `lojas` lists the
  // store of each expected request. The usual 1, 2, 1 stands for the first visit, the change to
  // the other store and the change back; the last return adds nothing, except on the recipe page,
  // which adds another 1.
  it.each([
    { url: '/loja', pedido: '/mais_vendidos', soNoNorte: 'Feira do bairro' },
    { url: '/busca', pedido: '/mais_vendidos' },
    { url: '/destaques', pedido: '/vitrines/produtos/disponiveis' },
    { url: '/vitrines/402', pedido: '/vitrines/402/produtos' },
    { url: '/departamentos/bebidas', pedido: '/departamentos/60/produtos?page' },
    { url: '/ofertas', pedido: '/em-oferta?page' },
    // This page loads its products on each visit.
    { url: '/receita/502/ingredientes/1202', pedido: '/ingredientes/1202/itens', lojas: ['1', '2', '1', '1'] },
  ])(
    '$url shows the products of the chosen store, and loads them once',
    async ({ url, pedido, soNoNorte = '', lojas = ['1', '2', '1'] }) => {
      const { feitos } = await abrirLoja();
      const pagina = await abrirPagina(url);
      // Cards of unavailable products are left out.
      const cartoes = () =>
        Array.from(pagina.querySelectorAll('article:not(.indisponivel)'), ({ textContent }) => textContent);
      /** Each product has another price in another store, and so another text on its card. */
      const chegamOutros = async (antes: string[] = []) => {
        await espero(() => {
          expect(cartoes().length).toBeGreaterThan(0);
          // No card may still show a text from the former store, so a mix of old and new products
          // fails too.
          expect(cartoes().filter((texto) => antes.includes(texto))).toEqual([]);
        });
        return cartoes();
      };
      const doCentro = await chegamOutros();
      await escolherCentro(NORTE);
      const doNorte = await chegamOutros(doCentro);
      await vejo(soNoNorte, pagina);
      await abrirPagina('/menu');
      // The store changes back while the menu covers the page, which has to show the right
      // products on return.
      await escolherCentro(CENTRO);
      await voltar(url);
      await chegamOutros(doNorte);
      await abrirPagina('/menu');
      await voltar(url);
      // Leaves time for a surplus request to appear before they are counted.
      await pausa(50);
      expect(feitos(pedido).map((feito) => feito.match(/centro_distribuicao\/(\d)/)?.[1])).toEqual(lojas);
    },
  );

  it('the page of a collection closes with a message if another store lacks the collection', async () => {
    const { loja } = await abrirLoja();
    // Opened first so that there is a page to lead back to once the collection closes.
    await abrirPagina('/menu');
    const pagina = await abrirPagina('/colecoes/302/sem-gluten');
    await comProdutos(pagina);
    await abrirPagina('/ofertas');
    // Set before the store changes, so that the collection's next request meets the 404 while the
    // page is covered by the offers.
    loja.ligar({ falhar: { '/loja/colecoes/302': 404 } });
    await escolherCentro(NORTE);
    get(Location).back();
    await vejo('Coleção Indisponível');
    await naPagina('/menu');
  });

  // Covers a number without a product as well as ids that aren't numbers.
  it.each([
    ['/produto/0999/x', 'Produto Indisponível'],
    ['/produto/abc/x', 'Produto Indisponível'],
    ['/colecoes/abc/x', 'Coleção Indisponível'],
  ])('%s shows a message, and leads back', async (url, aviso) => {
    await abrirLoja();
    await abrirPagina('/menu');
    await get(Router).navigateByUrl(url);
    await vejo(aviso);
    await naPagina('/menu');
    expect(document.body.textContent).not.toContain('não encontrado'); // the server's own message isn't shown
  });

  it('placeholders stand above the offers until banners and filters can be read', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ falhar: { '/banner/': 503, '/em-oferta/filtro': 503 } });
    const pagina = await abrirPagina('/ofertas');
    await comProdutos(pagina);
    await espero(() => expect(pagina.querySelector('qor-carousel qor-banner-imagem-skeleton')).not.toBeNull());
    expect(marcadas(pagina)).toEqual(['Todos']);
    loja.ligar({ falhar: {} });
    await espero(() => {
      // Sent anew in every attempt, until both the banners and the filters have been read.
      avisarDeVolta();
      expect(pagina.querySelector('qor-carousel qor-banner-imagem')).not.toBeNull();
      expect(pagina.querySelectorAll('qor-header-filter button').length).toBeGreaterThan(1);
    });
  });

  it('departments and products that could not be read can be loaded again', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ falhar: { '/departamentos/arvore': 400 } });
    const bebidas = await abrirPagina('/departamentos/bebidas');
    await vejo('Não foi possível carregar os departamentos.', bebidas);
    // Replaces the former failures, so the departments can be read again and only the products
    // fail.
    loja.ligar({ falhar: { '/produtos?page': 400 } });
    const padaria = await abrirPagina('/departamentos/padaria');
    await vejo('Não foi possível carregar os produtos.', padaria);
    loja.ligar({ falhar: {} });
    await apertar(padaria, 'Tentar novamente');
    await comProdutos(padaria);
    await voltar('/departamentos/bebidas');
    // Only the second page had its retry pressed; the first one has to recover on its own after
    // the return.
    await comProdutos(bebidas);
  });
});
