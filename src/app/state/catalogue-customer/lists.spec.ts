/*
 * Tests shopping lists, recipes and purchases through their facades, against a demo store that
 * answers the requests. `abrirListas` comes first in each test: it opens the store and signs the
 * customer in. `loja.ligar` then makes chosen paths slow, failing or losing their answers. The
 * tests wait with `ate` or `espero` for a result, read the current value with `agora`, and count
 * requests with `feitos`. `loja.recusas` holds what the store refused, so an empty array there
 * shows that the app sent nothing wrong.
 */
import { importProvidersFrom } from '@angular/core';
import { Router } from '@angular/router';
import { map } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type Lista } from '@app/core/models/lista';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';
import { FiltroFacade } from '@app/state/catalogue-customer/filtro/filtro.facade';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';
import { IngredienteReceitaFacade } from '@app/state/catalogue-customer/ingredientes-receita/ingrediente-receita.facade';
import { IngredientesReceitaStateModule } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.module';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { ListaItensStateModule } from '@app/state/catalogue-customer/lista-itens/lista-itens.module';
import { ListaParticipantesFacade } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.facade';
import { ListaParticipantesStateModule } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.module';
import { ListaFacade } from '@app/state/catalogue-customer/lista/lista.facade';
import { ListaStateModule } from '@app/state/catalogue-customer/lista/lista.module';
import { ReceitasFacade } from '@app/state/catalogue-customer/receitas/receitas.facade';
import { ReceitasStateModule } from '@app/state/catalogue-customer/receitas/receitas.module';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  agora,
  ANA,
  ate,
  entrar,
  escolherCentro,
  get,
  naPagina,
  NORTE,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * Ids of lists in the demo store. The customer owns 31 and 33, while 34 is shared by someone else
 * and appears in `compartilhadas$`.
 */
const DO_MES = 31;
const CHURRASCO = 33;
const DA_GILDA = 34;

/**
 * Opens the shop with the state modules that the facades below depend on, and signs in, because
 * the lists belong to a customer.
 */
const abrirListas = async () => {
  const { loja, feitos } = await abrirLoja([
    importProvidersFrom(
      CompraStateModule,
      FiltroStateModule,
      IngredientesReceitaStateModule,
      ListaStateModule,
      ListaItensStateModule,
      ListaParticipantesStateModule,
      ReceitasStateModule,
    ),
  ]);
  await entrar(loja);
  // `linhas` is a function so that each call reads the store's cart afresh. It looks at the
  // store's own data and not at the app's state, and gives an empty object while there is no cart.
  return {
    loja,
    feitos,
    /** The customer's cart in the demo store: the id of each product, with its quantity. */
    linhas: () =>
      Object.fromEntries(
        (loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas ?? []).map((linha) => [
          linha.mercadoria_id,
          linha.quantidade,
        ]),
      ),
  };
};

const isNova = ({ nome }: Lista) => nome === 'Nova';

describe('shopping lists', () => {
  it('are made, renamed, opened and deleted', async () => {
    const { loja } = await abrirListas();
    const listas = get(ListaFacade);
    listas.getListas();
    const todas = await ate(listas.minhasListasECompartilhadas$, ({ length }) => length > 0);
    expect(todas.map(({ lista_id }) => lista_id)).toEqual([DO_MES, 32, CHURRASCO, DA_GILDA]);
    expect(await agora(listas.compartilhadas$)).toMatchObject([{ lista_id: DA_GILDA, nome_criador: 'Gilda' }]);

    listas.criarLista({ nome: 'Nova' });
    // Three own lists and the new one make four. The reducer appends the new list behind the
    // shared list 34, but `minhasListas$` leaves that one out, so the new list is the last here.
    const nova = (await ate(listas.minhasListas$, ({ length }) => length === 4)).at(-1) ?? expect.fail('no list');
    listas.getLista(nova.lista_id);
    // The name is markup on purpose: the dialog for deleting the list must show it as text.
    // `excluirLista` escapes it for that.
    listas.editarLista({ ...nova, nome: '<img src="x">' });
    // The list is selected and in the state already, so the first value still has the name 'Nova',
    // and the wait lasts until the renamed list arrives.
    const renomeada = await ate(listas.listaSelecionada$, (lista) => lista?.nome !== 'Nova');
    listas.getLista(CHURRASCO);
    // Read without waiting: `getLista` selects at once, and list 33 is in the state since
    // `getListas`, so its data shows before the answer.
    expect(await agora(listas.listaSelecionada$)).toMatchObject({ nome: 'Churrasco da turma' });

    listas.getLista(nova.lista_id);
    // The page of the list has to be open, because the effect leaves it only if the fourth part of
    // the URL is the deleted id. For example, `/minhas-listas/detalhes/40` splits into '',
    // 'minhas-listas', 'detalhes' and '40'.
    await get(Router).navigateByUrl(`/minhas-listas/detalhes/${renomeada?.lista_id}`);
    if (renomeada) listas.excluirLista(renomeada);
    await responder('Excluir lista!', 'Tem certeza que deseja excluir a lista "<img src="x">"');
    // If the name had been inserted as markup, the dialog would contain an `img` element.
    expect(document.querySelector('qor-dialog img')).toBeNull();
    await ate(listas.minhasListas$, ({ length }) => length === 3);
    await naPagina('/minhas-listas');
    expect(loja.mundo.conteudo.listas.some(({ nome }) => nome.startsWith('<img'))).toBe(false);
    await escolherCentro(NORTE);
    // Gives requests that follow the change of centre time to be refused before `recusas` is
    // checked.
    await pausa(30);
    expect(loja.recusas).toEqual([]);
  });

  it('are all there when one is made or deleted while they load', async () => {
    const { loja, feitos } = await abrirListas();
    const listas = get(ListaFacade);
    // Slows the reading of the lists, so that the creation and the deletion below happen while a
    // reading is under way.
    loja.ligar({ demorar: { '/minhas_listas': 80 } });
    listas.getListas();
    await espero(() => expect(feitos('/minhas_listas')).toHaveLength(1));
    listas.criarLista({ nome: 'Nova' });
    // More than one list is required, because the answer to the creation alone puts just the new
    // list into the empty state. The others show that the lists were read again after it.
    const minhas = await ate(listas.minhasListas$, (lidas) => lidas.length > 1 && lidas.some(isNova));

    listas.getListas();
    listas.excluirLista(minhas[0] ?? expect.fail('no list'));
    await responder('Excluir lista!');
    await espero(() => expect(feitos('DELETE')).toHaveLength(1));
    // Outlasts the delay of 80, so a reading from before the deletion would have had time to bring
    // the deleted list back.
    await pausa(200);
    expect(await agora(listas.minhasListas$)).toHaveLength(minhas.length - 1);
  });

  it('stay open when another one is made meanwhile, and two presses make one', async () => {
    const { loja, feitos } = await abrirListas();
    const listas = get(ListaFacade);
    // Keeps the first creation unanswered while the second press and the opening of another list
    // take place.
    loja.ligar({ demorar: { '/listas/add': 500 } });
    listas.criarLista({ nome: 'Nova' });
    listas.criarLista({ nome: 'Nova' });
    listas.getLista(DO_MES);
    // `getListas` isn't called in this test, so the list gets into the state only with the answer
    // to `getLista`.
    await ate(listas.listaSelecionada$, (lista) => lista?.lista_id === DO_MES);
    await ate(listas.minhasListas$, (minhas) => minhas.some(isNova));
    // `criarListaSuccess` adds the new list but leaves `listaSelecionadaId` alone, so the open
    // list stays selected.
    expect(await agora(listas.listaSelecionada$)).toMatchObject({ lista_id: DO_MES });
    // `concatOnce` compares the names, so the second 'Nova' doesn't become a request while the
    // first is under way.
    expect(feitos('/listas/add')).toHaveLength(1);
  });

  it('stay when the store refuses to delete them', async () => {
    const { loja } = await abrirListas();
    const listas = get(ListaFacade);
    listas.getLista(DO_MES);
    const aberta = await ate(listas.listaSelecionada$, (lista) => lista !== null);
    loja.ligar({ falhar: { '/listas/delete': 500 } });
    if (aberta) listas.excluirLista(aberta);
    await responder('Excluir lista!');
    await ate(listas.hasError$, Boolean);
    // A failed deletion changes `status` and `error` but not the lists, so the open list must be
    // equal to what it was before.
    expect(await agora(listas.listaSelecionada$)).toEqual(aberta);
  });

  it('show each product once, in one centre, however often the end of the scroll reports itself', async () => {
    const { loja, feitos } = await abrirListas();
    const itens = get(ListaItensFacade);
    // Calls `nextPage` several times in a row without waiting, as repeated reports of the scroll's
    // end would.
    const rolar = (vezes: number) => {
      for (let vez = 0; vez < vezes; vez++) itens.nextPage(DO_MES);
    };
    itens.getItensMinhaLista(DO_MES);
    const [primeiro] = await ate(itens.itensDaLista$, ({ length }) => length === 20);
    expect(primeiro).toMatchObject({ quantidade: 1, imagem: expect.stringContaining('/files/produtos/') });
    rolar(5);
    await ate(itens.itensDaLista$, ({ length }) => length > 20);
    // Five calls have led to one request for page 2.
    expect(feitos('/itens?page=2')).toHaveLength(1);
    rolar(2);
    await pausa(20);
    expect(await agora(itens.loaded$)).toBe(true);
    expect(feitos('/itens?page=')).toHaveLength(2);

    // A late page of products is dropped if the customer has opened another list or chosen another `cd`.
    loja.ligar({ demorar: { 'page=2': 60 } });
    // Returns while page 2 is still on its way: the first 20 products are there, and the delay of
    // 60 has just begun.
    const deixarChegando = async () => {
      itens.getItensMinhaLista(DO_MES);
      await ate(itens.itensDaLista$, ({ length }) => length === 20);
      rolar(1);
    };
    await deixarChegando();
    itens.getItensMinhaLista(CHURRASCO);
    // Longer than the delay of 60, so the late page of list 31 would have arrived by now. It would
    // show as more than the 2 products of list 33.
    await pausa(80);
    expect(await agora(itens.itensDaLista$)).toHaveLength(2);
    await deixarChegando();
    await escolherCentro(NORTE);
    await pausa(100);
    // The expected products come from the demo store itself, for the newly chosen centre.
    // Comparing the ids in order reveals duplicates and products left over from the former centre
    // as well.
    const doNorte = loja.mundo.conteudo.itens(loja.mundo.conteudo.lista(DO_MES, ANA), NORTE);
    expect((await agora(itens.itensDaLista$)).map(({ id }) => id)).toEqual(doNorte.map(({ produto }) => produto.id));
    expect(loja.recusas).toEqual([]);
  });

  it('are shared with nobody until that is known of them', async () => {
    await abrirListas();
    const participantes = get(ListaParticipantesFacade);
    participantes.getParticipatesMinhaLista(CHURRASCO);
    await ate(participantes.participantesDaLista$, ({ length }) => length > 0);
    participantes.getParticipatesMinhaLista(DO_MES);
    // Read without waiting, before the answer for list 31 can arrive. The reducer empties the
    // participants as soon as the request names another list, so those of list 33 must be gone.
    expect(await agora(participantes.participantesDaLista$)).toEqual([]);
  });

  it('take quantities, and let go of what has none left', async () => {
    const { loja, feitos } = await abrirListas();
    const itens = get(ListaItensFacade);
    const quantidades = async () =>
      Object.values(await agora(itens.itensDaListaTipoCarrinho$)).map(({ item_id, quantidade }) => [
        item_id,
        quantidade,
      ]);
    itens.getItensMinhaLista(CHURRASCO);
    await ate(itens.itensDaLista$, ({ length }) => length === 2);
    // Reads the filter of the list once, so that the second reading after the changes can be
    // counted.
    get(FiltroFacade).getFiltroMinhasLista(CHURRASCO);
    await ate(get(FiltroFacade).filtroMinhasListas$, ({ length }) => length > 0);

    itens.editItemLista(9004, 3, CHURRASCO);
    // A quantity of 0 takes the product off the list, which is why one of the two products
    // remains.
    itens.editItemLista(9005, 0, CHURRASCO, false);
    await ate(itens.itensDaLista$, ({ length }) => length === 1);
    expect(await quantidades()).toEqual([[9004, 3]]);
    await espero(() => expect(feitos(`/listas/${CHURRASCO}/filtro`)).toHaveLength(2));
    expect(document.body.textContent).toContain('Item adicionado à lista!');

    // A refused change keeps the old quantity, and a change of another list doesn't show in this list.
    loja.ligar({ falhar: { '/atualizar-produto-lista': 422 } });
    itens.editItemLista(9004, 9, CHURRASCO);
    await ate(itens.error$, Boolean);
    loja.ligar({ falhar: {} });
    itens.editItemLista(9001, 1, DO_MES);
    // The accepted change of list 31 clears the error of the refused one, so this wait shows that
    // it has been answered.
    await ate(itens.error$, (error) => !error);
    // Neither the refused 9 nor product 9001 of the other list may appear. The selector adds
    // unanswered changes only if their `listaId` is that of the list on show.
    expect(await quantidades()).toEqual([[9004, 3]]);
  });

  it('keep a new quantity, though an earlier reading is answered after the change', async () => {
    const { loja } = await abrirListas();
    const itens = get(ListaItensFacade);
    itens.getItensMinhaLista(CHURRASCO);
    await ate(itens.itensDaLista$, ({ length }) => length === 2);
    // The next reading is answered after 1000 and the one after it without delay.
    loja.ligar({ demorar: { [`${CHURRASCO}/itens`]: [1000, 0] } });
    itens.getItensMinhaLista(CHURRASCO);
    await pausa(700); // the store has read the list, but its answer is still on the way
    // The change is sent about 300 before the answer to the earlier reading is due (1000 - 700).
    // That answer still has the old quantity, which must not replace the 3.
    itens.editItemLista(9004, 3, CHURRASCO);
    await ate(itens.loaded$, Boolean);
    expect((await agora(itens.itensDaListaTipoCarrinho$))[9004]).toMatchObject({ quantidade: 3 });
  });

  it('are changed once, though the answer to each change is lost', async () => {
    const { loja, feitos } = await abrirListas();
    const listas = get(ListaFacade);
    // Waits until the customer's own lists have exactly these names, in this order.
    const nomes = (...esperados: string[]) =>
      espero(async () => expect((await agora(listas.minhasListas$)).map(({ nome }) => nome)).toEqual(esperados));
    // Loses one answer on each of these paths. The store has carried out the change, but the app
    // doesn't learn of it from that answer.
    loja.ligar({ perder: { '/listas/add': 1, '/listas/edit': 1, '/listas/delete': 1 } });
    listas.criarLista({ nome: 'Feira' });
    await nomes('Compras do mês', '', 'Churrasco da turma', 'Feira');
    // The creation isn't sent again, because that could make a second list. The effect reads the
    // lists instead and finds 'Feira' under an id that it didn't know before.
    expect(feitos('/listas/add')).toHaveLength(1);
    const feira = (await agora(listas.minhasListas$)).at(-1) ?? expect.fail('no list');
    listas.editarLista({ ...feira, nome: 'Natal' });
    await nomes('Compras do mês', '', 'Churrasco da turma', 'Natal');
    // `feira` still has its old name, which appears only in the dialog. The request uses its
    // `lista_id`, so the list now named 'Natal' is deleted.
    listas.excluirLista(feira);
    await responder('Excluir lista!');
    await nomes('Compras do mês', '', 'Churrasco da turma');
    expect(loja.recusas).toEqual([]);
  });
});

// Runs one test against two features. Each case opens its first page and returns the same three
// things: what has been read, whether loading has stopped, and how to ask for more. The cases are
// functions because the facades can be fetched only after `abrirListas` has run.
it.each([
  [
    'a list',
    () => {
      const itens = get(ListaItensFacade);
      itens.getItensMinhaLista(DO_MES);
      const parou$ = itens.loaded$;
      return { lidos$: itens.itensDaLista$, parou$, seguir: () => itens.nextPage(DO_MES) };
    },
  ],
  [
    'the recipes',
    () => {
      const receitas = get(ReceitasFacade);
      receitas.getReceitas();
      // Recipes report that they are loading, while a list reports that it has loaded, so the
      // value is inverted to mean the same in both cases.
      const parou$ = receitas.loadingLista$.pipe(map((loading) => !loading));
      return { lidos$: receitas.receitas$, parou$, seguir: () => receitas.buscarMais() };
    },
  ],
])('the next page of %s that couldn’t be read comes by itself, and each try ends', async (_, abrir) => {
  const { loja } = await abrirListas();
  const { lidos$, parou$, seguir } = abrir();
  const { length: antes } = await ate<unknown[]>(lidos$, ({ length }) => length > 0);
  loja.ligar({ falhar: { 'page=2': 503 } });
  // The second round shows that a failed page can be asked for again, and that this try ends too.
  for (const _vez of [1, 2]) {
    seguir();
    // Loading must have begun as soon as `seguir` returns. Otherwise the wait below could succeed
    // on the state from before the request.
    expect(await agora(parou$)).toBe(false);
    await espero(async () => {
      // Repeated at each attempt of `espero`, so the test doesn't depend on the moment at which
      // the app starts to listen for it.
      avisarDeVolta();
      expect(await agora(parou$)).toBe(true);
    });
  }
  loja.ligar({ falhar: {} });
  // `seguir` isn't called again here: `avisarDeVolta` alone has to bring the missing page once the
  // store answers normally.
  await espero(async () => {
    avisarDeVolta();
    expect((await agora<unknown[]>(lidos$)).length).toBeGreaterThan(antes);
  });
});

describe('many products at once', () => {
  // Each row has a name, the action that asks for the products, and the quantity expected in the
  // cart for each product id.
  it.each<[string, () => void, Record<number, number>]>([
    ['a list', () => get(ListaItensFacade).addItensListaCarrinho(CHURRASCO), { 9004: 2, 9005: 12 }],
    ['a former purchase', () => get(CompraFacade).repetirCompra(8704), { 9003: 10 }],
    [
      "a recipe's ingredients",
      () => get(IngredienteReceitaFacade).comprarIngredientes(1201),
      { 11208: 2, 15100: 1, 15304: 1 },
    ],
  ])('of %s reach the cart, and a double press counts once', async (_, pedir, esperadas) => {
    const { loja, linhas } = await abrirListas();
    // The sum of the quantities, such as 2 + 12 = 14 for the list.
    const quantos = Object.values(esperadas).reduce((soma, quantidade) => soma + quantidade, 0);
    // Waits until the app's cart holds the products that many times over: for the list, 14 after
    // `noApp(1)` and 28 after `noApp(2)`.
    const noApp = (vezes: number) =>
      ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === vezes * quantos);

    // Products for an empty cart aren't sent until the customer has chosen a `cd`.
    pedir();
    await naPagina('/entrega-retirada');
    expect(linhas()).toEqual({});
    // The products asked for earlier go into the cart after this, without another call of `pedir`.
    get(CdFacade).confirmarCd();
    await noApp(1);
    expect(linhas()).toEqual(esperadas);

    await get(Router).navigateByUrl('/loja');
    await pausa(TIME_TO_SEE + 100); // until then, another press belongs to the first one
    // Keeps the first request open while the second press follows.
    loja.ligar({ demorar: { '/carrinhos/incluir': 40 } });
    pedir();
    pedir();
    await noApp(2);
    // Longer than the delay of 40, so a second inclusion caused by the double press would show in
    // the cart by now.
    await pausa(60);
    // Twice the quantities: once from before the centre was confirmed, and once for the two
    // presses together. For the list that is 4 of 9004 and 24 of 9005.
    const todas = Object.fromEntries(Object.entries(esperadas).map(([id, quantidade]) => [id, 2 * quantidade]));
    expect(linhas()).toEqual(todas);
    const itens = Object.values(await agora(get(CarrinhoItensFacade).itens$));
    // The app's own view of the cart has to agree with what the store holds.
    expect(Object.fromEntries(itens.map((item) => [item.mercadoria_id, item.quantidade]))).toEqual(todas);
    expect(loja.recusas).toEqual([]);
  });

  it('that are missing are offered others instead, and a refusal changes nothing', async () => {
    const { loja, linhas } = await abrirListas();
    // The id of this store (`cd`) isn't the supermarket's too, so a request with swapped ids is refused.
    await escolherCentro(NORTE);
    get(ListaItensFacade).addItensListaCarrinho(CHURRASCO);
    await naPagina('/entrega-retirada');
    get(CdFacade).confirmarCd();
    await responder('Finalizar compra', 'Itens adicionados ao carrinho!');
    await naPagina('/carrinho');

    get(ListaItensFacade).addItensListaCarrinho(DA_GILDA);
    // A product of this list is missing, and the customer agrees to replace it, which leads to the
    // page of substitutes.
    await responder('Sim, desejo substituí-lo!', 'Geleia de Amora');
    await naPagina('/substituir-produto');
    await get(Router).navigateByUrl('/loja');
    get(CompraFacade).repetirCompra(8701);
    await naPagina('/substituir-produto');
    // 9004 and 9005 have the quantities of list 33, as in the table above. 9001 and 9003 were
    // added by the two later requests, so the available products reach the cart although others
    // are missing.
    expect(linhas()).toEqual({ 9001: 1, 9003: 6, 9004: 2, 9005: 12 });

    loja.ligar({ falhar: { '/carrinhos/incluir': 422 } });
    get(IngredienteReceitaFacade).comprarIngredientes(1201);
    expect(await ate(get(IngredienteReceitaFacade).error$, Boolean)).toEqual({ error: 'Falha encenada' });
    // The same cart as before the refusal: no part of the recipe's ingredients was added.
    expect(linhas()).toEqual({ 9001: 1, 9003: 6, 9004: 2, 9005: 12 });
  });
});

describe('purchases', () => {
  it('keep their pictures whichever list brings them, and leave the open ones when cancelled', async () => {
    const { loja } = await abrirListas();
    const compras = get(CompraFacade);
    compras.getCompra(8704);
    compras.selectCompra(8704);
    const compra = await ate(compras.compra$, Boolean);
    // Reads the picture of the first product and the logo of the first payment from the selected
    // purchase as it is now.
    const figuras = async () => {
      const atual = await agora(compras.compra$);
      return [atual?.produtos[0]?.imagem, atual?.compra_pagamentos[0]?.forma_pagamento?.logo];
    };
    // Both addresses must be complete, starting with `http`, and not just file names.
    const inteiras = [
      expect.stringMatching(/^http.*\/files\/produtos\/bread/),
      expect.stringMatching(/^http.*\/files\/forma_pagamentos\/./),
    ];
    expect(await figuras()).toEqual(inteiras);
    // These readings bring lists of purchases, and the open ones include 8704. The selected
    // purchase must keep its complete addresses afterwards.
    compras.getComprasEmAberto();
    await ate(compras.comprasEmAberto$, ({ length }) => length > 1);
    compras.getComprasTrocasDevolucao();
    await ate(compras.loading$, (loading) => !loading);
    expect(await figuras()).toEqual(inteiras);
    // The products are grouped by department, and the price shown is the `preco_venda` of the
    // purchase.
    expect(await agora(compras.produtosCompraSelecionada$)).toMatchObject([
      {
        departamento: 'Padaria',
        produtos: [{ item_id: 9003, preco: compra?.produtos[0]?.preco_venda, quantidade: 10 }],
      },
    ]);

    const abertas = async () => (await agora(compras.comprasEmAberto$)).map(({ id }) => id);
    expect(await abertas()).toContain(8704);
    // The store refuses to cancel this purchase. It must therefore stay among the open ones, which
    // is checked at the end.
    compras.cancelarCompra(8705, 27, '');
    expect(await ate(compras.error$, Boolean)).toBe('Esta compra não pode mais ser cancelada.');
    // Slows the reading of purchases, so that the cancelled one is still being read when another
    // is opened.
    loja.ligar({ demorar: { '/compras/': 40 } });
    compras.cancelarCompra(8704, 9, 'Desisti');
    await vejo('Compra cancelada com sucesso!');
    compras.getCompra(8701); // opens another purchase while the cancelled one is being read again
    await espero(async () => expect(await abertas()).not.toContain(8704));
    expect(await abertas()).toContain(8705);
    // The one refusal is that of purchase 8705.
    expect(loja.recusas).toHaveLength(1);
  });
});
