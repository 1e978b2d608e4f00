/*
 * Tests the catalogue's state modules together against a simulated store: departments, filters,
 * products, collections, recipes and showcases. Each test opens the store with `abrirCatalogo` and
 * then works through the facades. `ate` waits until a stream's value meets a condition, `agora`
 * reads the present value, and `espero` repeats expectations until they hold. `loja.ligar` makes
 * chosen replies fail or come late, and `feitos` finds the requests whose address has a given
 * part.
 */
import { Location } from '@angular/common';
import { importProvidersFrom } from '@angular/core';
import { Router } from '@angular/router';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { type Filtro } from '@app/core/models/filtro';
import { ClassificacaoMercadologicaFacade } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.facade';
import { ColecaoFacade } from '@app/state/catalogue-customer/colecao/colecao.facade';
import { ColecaoStateModule } from '@app/state/catalogue-customer/colecao/colecao.module';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';
import { ReceitasFacade } from '@app/state/catalogue-customer/receitas/receitas.facade';
import { ReceitasStateModule } from '@app/state/catalogue-customer/receitas/receitas.module';
import { VitrineDedicadaFacade } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.facade';
import { VitrineDedicadaStateModule } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.module';
import { espero } from '@app/testing/espero';
import { abrirLoja, agora, ate, CENTRO, escolherCentro, get, NORTE } from '@app/testing/visit';

const MERCEARIA = 50;
const ARQUIVOS = 'http://localhost:4400';

const abrirCatalogo = () =>
  abrirLoja([
    importProvidersFrom(ColecaoStateModule, FiltroStateModule, ReceitasStateModule, VitrineDedicadaStateModule),
  ]);

/**
 * Builds a filter group with nothing checked. A `null` value is kept in spite of the declared type
 * and gets the label "null", so that tests can include an option without a value. `options` comes
 * after `resto`, which therefore can't replace it.
 */
const grupo = (name: string, values: (string | null)[], resto: Partial<Filtro> = {}): Filtro => ({
  label: name,
  name,
  type: 'INTERNAL',
  multiple: false,
  ...resto,
  options: values.map((value) => ({ label: String(value), value: value as string, checked: false })),
});
/**
 * Returns one array for each group, in order, and an empty one where nothing is checked. Thus
 * `[['12'], [], []]` means that only the first of three groups has a checked option.
 */
const marcados = (filtros: Filtro[]) =>
  filtros.map(({ options }) => options.filter(({ checked }) => checked).map(({ value }) => value));

describe('the catalogue', () => {
  it('follows the customer to another centre with its departments and filters', async () => {
    const { loja, pedidos, feitos } = await abrirCatalogo();
    const filtros = get(FiltroFacade);
    get(ClassificacaoMercadologicaFacade).loadArvore();
    const [hortifruti] = await ate(get(ClassificacaoMercadologicaFacade).arvore$, ({ length }) => length > 0);
    expect(hortifruti).toMatchObject({
      imagem: `${ARQUIVOS}/files/categorias/broccoli.svg`,
      children: [{ imagem: '' }, {}, {}],
    });

    filtros.getFiltroApiDepartamento(MERCEARIA, [grupo('secoes', ['/a']), filtros.filtroOrdenacao]);
    // The two groups passed in come first and those of the server follow, so a length above 2
    // shows that the reply has arrived.
    const grupos = await ate(filtros.filtroClassificacaoMercadologica$, ({ length }) => length > 2);
    expect(grupos.slice(0, 2).map(({ name }) => name)).toEqual(['secoes', 'orderby']);
    filtros.getFiltrosOfertas();
    await ate(filtros.filtrosOfertas$, ({ length }) => length > 0);

    // Forgets the requests made so far. Otherwise those for the first centre would be counted
    // below.
    pedidos.length = 0;
    await escolherCentro(NORTE);
    // Comparing with a list of one item rejects a missing request, a repeated one, and one that
    // still names the old centre.
    await espero(() => {
      for (const parte of [
        '/departamentos/arvore',
        `/departamentos/${MERCEARIA}/produtos/filtro`,
        '/em-oferta/filtro',
      ]) {
        expect(feitos(parte)).toEqual([expect.stringContaining(`/centro_distribuicao/${NORTE}/`)]);
      }
    });

    // After a failed request the loaded data is still there, and later requests succeed.
    loja.ligar({ falhar: { '/arvore': 422, '/em-oferta/filtro': 422 } });
    get(ClassificacaoMercadologicaFacade).loadArvore();
    filtros.getFiltrosOfertas();
    expect(await ate(filtros.error$, Boolean)).toBe('Falha encenada');
    expect(await ate(get(ClassificacaoMercadologicaFacade).error$, Boolean)).toBe('Falha encenada');
    expect(await agora(get(ClassificacaoMercadologicaFacade).arvore$)).not.toEqual([]);
    loja.ligar({ falhar: {} });
    // Nothing calls `loadArvore` here. The change of centre itself must load the departments
    // again, and this clears the error.
    await escolherCentro(CENTRO);
    await ate(get(ClassificacaoMercadologicaFacade).error$, (error) => !error);
  });

  it('turns checked options into a query, and a query into checked options', async () => {
    await abrirCatalogo();
    const filtros = get(FiltroFacade);
    const grupos = [
      grupo('marca', ['1', '12', '3'], { multiple: true }),
      grupo('secoes', ['/bebidas/sucos', null]),
      { ...filtros.filtroOrdenacao },
    ];
    // Values must match as a whole: `marca=12` may not check '1', and `marca=1,3` checks two
    // options but not '12'. The option with the value `null` must stay unchecked in every row.
    // Without `orderby`, the default order stays checked.
    for (const [query, esperados] of [
      ['', [[], [], ['produto.descricao:asc']]],
      ['marca=12', [['12'], [], ['produto.descricao:asc']]],
      ['marca=1,3&orderby=produto.preco:asc', [['1', '3'], [], ['produto.preco:asc']]],
      ['secoes=/bebidas/sucos&orderby=produto.preco:desc', [[], ['/bebidas/sucos'], ['produto.preco:desc']]],
    ] as const) {
      filtros.getFiltroBusca(7, query, grupos);
      const feitos = await agora(filtros.filtrosBusca$);
      expect(marcados(feitos)).toEqual(esperados);
      // The order is always part of the query that comes back, so 'marca=12' becomes
      // 'marca=12&orderby=produto.descricao:asc'. For an empty query, `filter(Boolean)` drops the
      // empty part, which would otherwise leave a leading '&'.
      const inteira = query.includes('orderby')
        ? query
        : [query, 'orderby=produto.descricao:asc'].filter(Boolean).join('&');
      expect(filtros.getQueryParams(feitos)).toBe(inteira);
    }
  });

  // These brands contain characters with a meaning in URLs or in the query itself, such as '&',
  // '+', '#', '%' and the comma that separates values. `it.each` spreads each row into arguments,
  // so each list of brands needs a second pair of brackets to arrive as one argument.
  it.each([[['Silva & Filhos']], [['A+B', 'Mel, Canela']], [['100% #1 = Bom', 'Serra Verde']]])(
    'finds the products of the brands %j, in the chosen order',
    async (marcas) => {
      await abrirCatalogo();
      const filtros = get(FiltroFacade);
      filtros.getFiltroApiDepartamento(MERCEARIA, []);
      const grupos = await ate(filtros.filtroClassificacaoMercadologica$, ({ length }) => length > 0);
      // One list serves both groups: it checks the chosen brands in `marca` and the descending
      // price in the order, and unchecks the default order.
      const escolhidos = [...grupos.filter(({ name }) => name === 'marca'), filtros.filtroOrdenacao].map((filtro) => ({
        ...filtro,
        options: filtro.options.map((option) => ({
          ...option,
          checked: [...marcas, 'produto.preco:desc'].includes(option.value),
        })),
      }));
      const query = filtros.getQueryParams(escolhidos);
      // Reading the query back must check the same brands. The options may be in another order
      // than `marcas`, which is written in sorted order, hence `toSorted`.
      expect(marcados(filtros.marcarOpcoes(grupos, query))[0]?.toSorted()).toEqual(marcas);
      const { data } = await agora(get(ProdutoApiService).getProdutosByDepartamento(1, CENTRO, MERCEARIA, query, 1));
      // The two checks belong together: each brand must have at least one product, and no product
      // of another brand may appear.
      const achadas = marcas.filter((marca) => data.some(({ descricao }) => descricao.includes(marca)));
      expect(achadas).toEqual(marcas);
      expect(data.every(({ descricao }) => marcas.some((marca) => descricao.includes(marca)))).toBe(true);
      // Products are sorted by the price in effect, so one that costs 10 but is on offer for 7
      // must be placed as 7.
      const precos = data.map(({ oferta, preco }) => oferta?.menor_preco ?? preco);
      expect(precos).toEqual(precos.toSorted((um, outro) => outro - um));
    },
  );

  // Plain text gets escaped, but text that is already escaped must not be escaped twice, or '%2B'
  // would become '%252B'. A bare comma separates two values and stays, while '%2C' is a comma
  // within one value and stays escaped. Slashes and spaces are left alone.
  it.each([
    ['/bebidas/sucos', 'marca=/bebidas/sucos'],
    ['1,12', 'marca=1,12'],
    ['A+B & 100% #1', 'marca=A%2BB %26 100%25 %231'],
    ['A%2BB %26 100%25 %231,Mel%2C Canela', 'marca=A%2BB %26 100%25 %231,Mel%2C Canela'],
  ])('reads the filter "%s" from a URL, whether or not it is escaped', async (valor, esperado) => {
    await abrirCatalogo();
    expect(get(FiltroFacade).filtroDaUrl('marca', valor)).toBe(esperado);
  });

  it('shows a collection by the id in its address, and says when it is gone', async () => {
    const { loja } = await abrirCatalogo();
    const colecoes = get(ColecaoFacade);
    colecoes.getColecoes();
    const todas = await ate(colecoes.colecoes$, ({ length }) => length > 1);
    const uma = todas[1];
    expect(uma?.produtos[0]?.imagem).toContain(`${ARQUIVOS}/files/produtos/`);
    // The id is text here, as it is in an address, and must still find the collection. The result
    // is the very object of the list, so no request is needed to show it.
    colecoes.selectColecao(String(uma?.id));
    expect(await agora(colecoes.colecaoSelecionada$)).toBe(uma);
    colecoes.getColecao(uma?.id ?? 0);
    // `getColecao` replaces the selected object with one that has more products than the list's
    // version. The list must keep the same collections in the same order.
    const inteira = await ate(colecoes.colecaoSelecionada$, (selecionada) => selecionada !== uma);
    expect(inteira?.produtos.length).toBeGreaterThan(uma?.produtos.length ?? 0);
    expect((await agora(colecoes.colecoes$)).map(({ id }) => id)).toEqual(todas.map(({ id }) => id));

    const dialogos = () => document.querySelectorAll('qor-dialog').length;
    // Away from the collection's page, a missing collection only sets `error$`. On its page, the
    // same failure also opens a dialog and leads to '/home'.
    await get(Router).navigateByUrl('/home');
    colecoes.getColecao(999);
    expect(await ate(colecoes.error$, Boolean)).toBe('Coleção não encontrada.');
    expect(dialogos()).toBe(0);
    await get(Router).navigateByUrl('/colecoes/999/nada');
    colecoes.getColecao(999);
    await espero(() => expect(document.querySelector('qor-dialog')?.textContent).toContain('Coleção Indisponível'));
    await espero(() => expect(get(Location).path()).toBe('/home'));
    // One refusal for each of the two calls with 999, so nothing else that the test requested was
    // refused.
    expect(loja.recusas).toHaveLength(2);
  });

  it('reads on in the recipes, page by page', async () => {
    const { loja, feitos } = await abrirCatalogo();
    const receitas = get(ReceitasFacade);
    receitas.getReceitas();
    const [primeira] = await ate(receitas.receitas$, ({ length }) => length === 10);
    expect(primeira).toMatchObject({ imagem: `${ARQUIVOS}/files/receitas/curry-rice.svg`, icone: '' });

    // At the end of the list, the page calls `buscarMais` many times. This must load the next recipes only once.
    for (let vez = 0; vez < 4; vez++) receitas.buscarMais();
    // The 16 different recipes are the 10 of the first page and 6 of the second. The Set would
    // hide recipes that were added twice, so the requests are counted as well.
    expect(new Set((await ate(receitas.receitas$, ({ length }) => length > 10)).map(({ id }) => id)).size).toBe(16);
    // Counting must wait until loading has ended, so that a second request for the page would be
    // seen.
    await ate(receitas.loading$, (loading) => !loading);
    expect(feitos('/receitas?page=2')).toHaveLength(1);
    expect(loja.recusas).toEqual([]);
  });

  it('loads a list of recipes, whatever becomes of a single one meanwhile', async () => {
    const { loja } = await abrirCatalogo();
    const receitas = get(ReceitasFacade);
    // Delays the list, so that the single recipe arrives while the list is still loading.
    loja.ligar({ demorar: { '/receitas?': 60 } });
    receitas.getReceita(503);
    receitas.getReceitas();
    await ate(receitas.receita$, ({ id }) => id === 503);
    // The recipe's arrival must not end the loading state of the list, or the page would take the
    // list as finished while it is still empty.
    expect(await agora(receitas.loadingLista$)).toBe(true);
    await ate(receitas.loadingLista$, (loading) => !loading);
    expect(await agora(receitas.receitas$)).toHaveLength(10);
  });

  it('opens a recipe of the list at once, and keeps the list', async () => {
    await abrirCatalogo();
    const receitas = get(ReceitasFacade);
    receitas.getReceitas();
    const [, segunda] = await ate(receitas.receitas$, ({ length }) => length === 10);
    if (segunda) receitas.visualizarReceita(segunda);
    // `toBe` proves that the recipe is the list's own object, shown without waiting for a request.
    expect(await agora(receitas.receita$)).toBe(segunda);
    await espero(() => expect(get(Router).url).toBe('/receita/502'));
    // The id is passed as text in spite of the declared number, as a route parameter would be.
    // Loading the single recipe must leave the 10 in the list.
    receitas.getReceita('502' as unknown as number);
    expect(await agora(receitas.receitas$)).toHaveLength(10);
  });

  // Each showcase belongs to just one of the two streams: 401 and 402 have no profile, 403 has
  // one. `getVitrineById` must accept the id as text.
  it('parts the showcases for everybody from those for some', async () => {
    const { loja } = await abrirCatalogo();
    const vitrines = get(VitrineDedicadaFacade);
    vitrines.getVitrines();
    expect(await ate(vitrines.vitrinesSemPerfil$, ({ length }) => length > 0)).toMatchObject([
      { id: 401 },
      { id: 402 },
    ]);
    expect(await agora(vitrines.vitrinesComPerfil$)).toMatchObject([{ id: 403 }]);
    expect(await agora(vitrines.getVitrineById('402'))).toMatchObject({ descricao: 'Lanche da escola' });
    loja.ligar({ falhar: { '/vitrines/dedicadas': 422 } });
    vitrines.getVitrines();
    // This facade gives the whole error object, whereas the filters and departments give only its
    // message. A failure also empties the showcases, whereas the departments loaded before are
    // kept.
    expect(await ate(vitrines.error$, Boolean)).toEqual({ error: 'Falha encenada' });
    expect(await agora(vitrines.vitrines$)).toEqual([]);
  });
});
