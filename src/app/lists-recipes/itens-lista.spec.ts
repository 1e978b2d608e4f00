/*
 * Drives the pages that show and fill a list against a simulated store, and compares the screen
 * with what that store holds. Each test signs in through `visitar`, then uses `loja.ligar` to make
 * chosen requests slow, failing or lost just before the step that they should disturb. Quantities
 * are read from the store's own map of product to quantity, so a check can tell a wish shown on
 * the screen from a change that has arrived. Several tests depend on timing: their pauses are
 * chosen to fall before or after a delayed answer.
 */
import { Location } from '@angular/common';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { avisos } from '@app/testing/conta';
import { espero } from '@app/testing/espero';
import { abrirLoja, abrirPagina, ANA, apertar, entrar, get, naPagina, pausa, vejo } from '@app/testing/visit';

const [DO_MES, DA_TURMA] = [31, 33];
const [BANANA, MACA, ARROZ] = [11_100, 11_101, 15_100];
const itensDe = (listaId: number) => `/minhas-listas/detalhes/${listaId}/itens`;

const cartoes = (em: HTMLElement) => [...em.querySelectorAll<HTMLElement>('qor-card-produto')];
const chegam = (em: HTMLElement, quantos: number) => espero(() => expect(cartoes(em)).toHaveLength(quantos));
/**
 * Compares the whole array of marked pills, so a second marked pill fails the check just as a
 * missing one does.
 */
const vejoMarcada = (em: HTMLElement, pilula: string) =>
  espero(() => {
    const marcadas = [...em.querySelectorAll('qor-radio-pill')].filter((uma) => uma.querySelector('[aria-current]'));
    expect(marcadas.map(({ textContent }) => textContent.trim())).toEqual([expect.stringContaining(pilula)]);
  });

/**
 * The lowest scroll position with the measures that `rolar` sets: 500 high less 100 visible.
 */
const FIM = 400;
/**
 * Fixes the height of the scroll area, so that the positions mean the same whatever the test
 * environment lays out, and fires one scroll event for each position in turn.
 */
const rolar = (pagina: HTMLElement, ...lugares: number[]) => {
  const area = pagina.querySelector('.qor-page-content') ?? expect.fail('nothing scrolls');
  for (const [medida, value] of Object.entries({ scrollHeight: 500, clientHeight: 100 })) {
    Object.defineProperty(area, medida, { value, configurable: true });
  }
  for (const scrollTop of lugares) {
    area.scrollTop = scrollTop;
    area.dispatchEvent(new Event('scroll'));
  }
};

/** Finds a product's card. `mostra` waits for a quantity on the card, and `mais` presses "+". */
const produto = (em: HTMLElement, nome: string) => {
  // Looks the card up again on each call, so it also finds a card that was drawn anew. A missing
  // card throws, which lets `espero` try again but fails a direct call of `mais` at once.
  const spin = () =>
    cartoes(em)
      .find(({ textContent }) => textContent.includes(nome))
      ?.querySelector('qor-spin') ?? expect.fail(`no card of ${nome}`);
  const mostra = (quantidade: string) => espero(() => expect(spin().querySelector('input')?.value).toBe(quantidade));
  const mais = () => spin().querySelector<HTMLElement>('.step:last-child button')?.click();
  return { mostra, mais };
};

const visitar = async () => {
  const aberta = await abrirLoja();
  await entrar(aberta.loja);
  // Gives the store's own map, not a copy from the app: tests change it to prepare a list, and
  // read it to see what has really been saved.
  const naLista = (listaId: number) => aberta.loja.mundo.conteudo.lista(listaId, ANA).itens;
  return { ...aberta, naLista };
};

describe('the products of a list', () => {
  it('are all there once a department was chosen and products were added', async () => {
    const { loja } = await visitar();
    const pagina = await abrirPagina(itensDe(DO_MES));
    await chegam(pagina, 20);
    await apertar(pagina, /Hortifrúti/);
    await chegam(pagina, 6);
    await vejoMarcada(pagina, 'Hortifrúti');

    await apertar(pagina, 'Adicionar produtos');
    await naPagina(`${itensDe(DO_MES)}/add`);
    const adicionar = await abrirPagina(`${itensDe(DO_MES)}/add`);
    await vejo('Mais Vendidos', adicionar);
    await apertar(adicionar, 'Voltar');
    await naPagina(itensDe(DO_MES));
    // The same page element must now show the whole list, 26 products, and neither the 6 of the
    // department nor only the first 20.
    await chegam(pagina, 26);
    await vejoMarcada(pagina, 'Todos');
    expect(loja.recusas).toEqual([]);
  });

  it('are asked for once, however often the customer scrolls meanwhile', async () => {
    const { loja, feitos } = await visitar();
    // Holds the first page back for a second, so that all four scroll events fall before any
    // product has come. The last position is the end, so the rest must follow without another
    // scroll.
    loja.ligar({ demorar: { 'itens?page=1': 1000 } });
    const pagina = await abrirPagina(itensDe(DO_MES));
    rolar(pagina, 0, FIM, 0, FIM);
    await chegam(pagina, 26);
    expect(feitos('itens?page=1')).toHaveLength(1);
  });

  it('all come by one scroll, though some were taken out before', async () => {
    const { loja, naLista } = await visitar();
    // Counts by size rather than by rounds, because setting an id that the list already has adds
    // nothing.
    for (let id = 16_100; naLista(DO_MES).size < 45; id++) naLista(DO_MES).set(id, 1);
    const pagina = await abrirPagina(itensDe(DO_MES));
    await chegam(pagina, 20);
    rolar(pagina, FIM, 0);
    await chegam(pagina, 40);
    for (const restam of [39, 38]) {
      await apertar(pagina, 'Adicionar à lista');
      await apertar(document.body, 'Remover Produto da Lista');
      await chegam(pagina, restam);
    }
    // 38 cards are shown and the store holds 43. The two removals moved the later products up by
    // two places, so asking only for what follows place 40 would bring 3 and miss 2. One scroll
    // must bring all 5.
    rolar(pagina, FIM);
    await chegam(pagina, 43);
    expect(loja.recusas).toEqual([]);
  });

  it('of one department, taken out, make room for the rest of the list', async () => {
    const { naLista } = await visitar();
    naLista(DA_TURMA).clear();
    naLista(DA_TURMA).set(MACA, 1).set(ARROZ, 2);
    const pagina = await abrirPagina(itensDe(DA_TURMA));
    await apertar(pagina, /Hortifrúti/);
    await chegam(pagina, 1);
    await apertar(pagina, 'Adicionar à lista');
    // Waits until the window names the product, so that the removal is pressed for the apples.
    await espero(() => expect(document.querySelector('qor-minha-lista-options h2')?.textContent).toBe('Maçã Gala'));
    await apertar(document.body, 'Remover Produto da Lista');
    await vejo('Arroz', pagina);
    await vejoMarcada(pagina, 'Todos');
    expect([...naLista(DA_TURMA)]).toEqual([[ARROZ, 2]]);
  });

  it('keep the last wish while earlier answers come, and what the list holds after a refusal', async () => {
    const { loja, naLista } = await visitar();
    const pagina = await abrirPagina(itensDe(DO_MES));
    await chegam(pagina, 20);
    const { mostra, mais } = produto(pagina, 'Arroz Branco Tipo 1 Serra Verde 1kg');
    await mostra('1');
    // With 700 ms for each answer, the presses come at about 0, 400 and 900 ms. The first answer
    // arrives at 700 with a quantity of 2, when the customer already wants 3, and must not set the
    // card back. Three presses on 1 make 4.
    loja.ligar({ demorar: { 'atualizar-produto-lista': 700 } });
    mais();
    await pausa(400);
    mais();
    await pausa(500); // the server has answered the first press, but not the second
    mais();
    await mostra('4');
    await espero(() => expect(naLista(DO_MES).get(ARROZ)).toBe(4));
    // Gives late answers time to arrive; none of them may change the 4.
    await pausa(500);
    await mostra('4');

    loja.ligar({ demorar: {}, falhar: { 'atualizar-produto-lista': 422 } });
    mais();
    // The 5 shows before the store has answered, and the refusal then brings back the 4 that the
    // list still holds.
    await mostra('5');
    await mostra('4');
    expect(naLista(DO_MES).get(ARROZ)).toBe(4);
  });

  it('count on from what another page has just asked for', async () => {
    const { loja, naLista } = await visitar();
    const pagina = await abrirPagina(itensDe(DO_MES));
    await chegam(pagina, 20);
    const { mostra, mais } = produto(pagina, 'Arroz Branco Tipo 1 Serra Verde 1kg');
    loja.ligar({ demorar: { 'atualizar-produto-lista': 3000 } });
    // Stands for a change made on another page: it goes through the shared state and not through
    // this card.
    get(ListaItensFacade).editItemLista(ARROZ, 4, DO_MES);
    await mostra('4');
    // The store still has 1 while the card shows 4, so the next press tells the two apart: 4 + 1
    // is 5, whereas counting from the store would give 2.
    expect(naLista(DO_MES).get(ARROZ)).toBe(1);
    mais();
    await mostra('5');
    await espero(() => expect(naLista(DO_MES).get(ARROZ)).toBe(5));
    await mostra('5');
  });

  it('change in silence, though an answer is lost', async () => {
    const { loja, naLista, feitos } = await visitar();
    const pagina = await abrirPagina(itensDe(DO_MES));
    await chegam(pagina, 20);
    loja.ligar({ perder: { 'atualizar-produto-lista': 1 } });
    produto(pagina, 'Arroz Branco Tipo 1 Serra Verde 1kg').mais();
    await espero(() => expect(avisos()).toEqual(['Item adicionado à lista!']));
    // The request went out twice because the first answer was lost, yet the list holds 2 and not
    // 3, and the customer saw a single message.
    expect(naLista(DO_MES).get(ARROZ)).toBe(2);
    expect(feitos('atualizar-produto-lista')).toHaveLength(2);
  });

  it.each([1, 2])('of page %i are missed only once, however often the app requests them again', async (page) => {
    const { loja, feitos } = await visitar();
    loja.ligar({ falhar: { [`itens?page=${page}`]: 500 } });
    const pagina = await abrirPagina(itensDe(DO_MES));
    // The second page is requested only after a scroll, so the first one has to be there before.
    if (page === 2) {
      await chegam(pagina, 20);
      rolar(pagina, FIM);
    }
    await vejo('Erro interno do servidor.');
    // Takes the first message away by hand, so that the final check sees only messages that came
    // later.
    document.querySelector('qor-message')?.remove();
    // A new request would be reported after its fourth failure.
    for (let vez = 1; vez <= 5; vez += 1) {
      // Noted before the app is told that it is back, so the wait proves that this round really
      // sent a new request.
      const { length } = feitos('itens?page');
      avisarDeVolta();
      await espero(() => expect(feitos('itens?page').length).toBeGreaterThan(length));
      await pausa(50); // the app receives the answer
    }
    expect(avisos()).toEqual([]);
  });

  it('that could not be loaded are no empty list, and come with the next visit', async () => {
    const { loja, naLista } = await visitar();
    naLista(DA_TURMA).clear();
    // The list is truly empty and its request fails as well: the page may claim emptiness only
    // after an answer has said so.
    loja.ligar({ falhar: { [`${DA_TURMA}/itens`]: 500 } });
    const pagina = await abrirPagina(itensDe(DA_TURMA));
    await vejo('Não foi possível carregar', pagina);
    expect(pagina.textContent).not.toContain('Sua lista está vazia.');
    loja.ligar({ falhar: {} });
    // Leaving and coming back is what makes the page ask again; nothing is pressed to retry.
    await abrirPagina('/menu');
    await abrirPagina(itensDe(DA_TURMA));
    await vejo('Sua lista está vazia.', pagina);
  });
});

describe('the way back and forward', () => {
  it('leads to the products again', async () => {
    await visitar();
    await abrirPagina('/minhas-listas');
    const lista = await abrirPagina(`/minhas-listas/detalhes/${DO_MES}`);
    await apertar(lista, 'Ver itens');
    await naPagina(itensDe(DO_MES));
    await chegam(await abrirPagina(itensDe(DO_MES)), 20);
    // Uses the browser's history instead of a button, so the router has to follow a change of
    // address that it did not start.
    get(Location).back();
    await naPagina(`/minhas-listas/detalhes/${DO_MES}`);
    await pausa(100);
    get(Location).forward();
    await naPagina(itensDe(DO_MES));
    await pausa(300); // the pages that were left are destroyed a little later
    // Asks for the page again after the pause, so the check can't pass on an element that is about
    // to go.
    await chegam(await abrirPagina(itensDe(DO_MES)), 20);
  });

  it('shows what was added just before, though the store is slow', async () => {
    const { loja, naLista, feitos } = await visitar();
    naLista(DA_TURMA).clear();
    const detalhes = `/minhas-listas/detalhes/${DA_TURMA}`;
    const lista = await abrirPagina(detalhes);
    await vejo('Sem itens', lista);
    const adicionar = await abrirPagina(`${itensDe(DA_TURMA)}/add`);
    await espero(() => expect(cartoes(adicionar).length).toBeGreaterThan(0));
    loja.ligar({ demorar: { 'atualizar-produto-lista': 700 } });
    adicionar.querySelector<HTMLElement>('qor-spin .step:last-child button')?.click();
    // The request is on its way but its answer takes 700 ms, so the details page opens before the
    // store has confirmed anything.
    await espero(() => expect(feitos('atualizar-produto-lista')).toHaveLength(1));
    await abrirPagina(detalhes);
    await vejo('Comprar Lista (1 itens)', lista);
    expect(lista.textContent).toContain('1 item');
    expect(lista.textContent).not.toContain('Sem itens');
  });
});

describe('adding to a list', () => {
  it('from a product’s card leaves what the list has of it, on whatever page', async () => {
    const { loja, naLista, enviados } = await visitar();
    // A quantity that differs from 1 shows whether adding overwrites it: the list must keep 12.
    naLista(DO_MES).set(MACA, 12);
    const pagina = await abrirPagina('/departamentos/hortifruti');
    const cartao = await espero(
      () => cartoes(pagina).find(({ textContent }) => textContent.includes('Maçã Gala')) ?? expect.fail('no card'),
    );
    await apertar(cartao, 'Adicionar à lista');
    const janela = () => document.querySelector<HTMLElement>('qor-add-to-list');
    await vejo('Adicionar à Lista');
    await apertar(janela() ?? expect.fail('no window'), 'Compras do mês');
    await vejo('Item adicionado à lista!');
    await espero(() => expect(janela()).toBeNull());
    expect(naLista(DO_MES).get(MACA)).toBe(12);
    expect(enviados('atualizar-produto-lista')).toHaveLength(1);
    expect(loja.recusas).toEqual([]);
  });

  it('keeps its window open until a list is chosen there, though another list gets the product meanwhile', async () => {
    const { loja, naLista } = await visitar();
    naLista(DA_TURMA).clear();
    const pagina = await abrirPagina(`${itensDe(DA_TURMA)}/add`);
    const cartao = await espero(() => cartoes(pagina)[0] ?? expect.fail('no card'));
    // The "+" adds the product to the list of this page, and its success message arrives while the
    // window for the same product is open. That message must not close the window.
    loja.ligar({ demorar: { 'atualizar-produto-lista': 1500 } });
    cartao.querySelector<HTMLElement>('qor-spin .step:last-child button')?.click();
    await apertar(cartao, 'Adicionar à lista');
    await vejo('Adicionar à Lista');
    await vejo('Item adicionado à lista!');
    await pausa(500); // a window that closes stays in the document for a moment
    const janela = () => document.querySelector<HTMLElement>('qor-add-to-list');
    await apertar(janela() ?? expect.fail('no window'), 'Compras do mês');
    await espero(() => expect(janela()).toBeNull());
    // The list was emptied at the start, so its first key is the product just added, and the
    // chosen list must hold the same one.
    expect([...naLista(DO_MES).keys()]).toContain([...naLista(DA_TURMA).keys()][0]);
  });

  it('that is new needs no window once that is asked for, and each list gets its own, once', async () => {
    const { loja, enviados } = await visitar();
    const pagina = await abrirPagina('/departamentos/hortifruti');
    const janela = () => document.querySelector<HTMLElement>('qor-modal:has(qor-add-to-list)');
    // Opens the window from a product's card, asks there for a new list and confirms its name. It
    // returns the window, so that the caller can close it while the list is still being made.
    const criarPara = async (nome: string, lista: string) => {
      const cartao = await espero(
        () => cartoes(pagina).find(({ textContent }) => textContent.includes(nome)) ?? expect.fail('no card'),
      );
      await apertar(cartao, 'Adicionar à lista');
      const aberta = await espero(() => janela() ?? expect.fail('no window'));
      await apertar(aberta, 'Criar nova lista');
      const campo = await espero(() => aberta.querySelector('input') ?? expect.fail('no field'));
      campo.value = lista;
      // Setting `value` from code fires no event, so the form would not learn of the name without
      // this.
      campo.dispatchEvent(new Event('input', { bubbles: true }));
      await apertar(aberta, 'Confirmar');
      return aberta;
    };
    // Reads `antes` only when called, which is after the next line has set it. A list comes out as
    // its name followed by pairs, such as `['Feira', [MACA, 1]]`.
    const novas = () => loja.mundo.conteudo.listas.slice(antes).map(({ nome, itens }) => [nome, ...itens]);
    const { length: antes } = loja.mundo.conteudo.listas;

    // The first answer is lost, so the app has to ask again, and this must not make a second
    // "Feira". The delay leaves time to close the window before the list exists.
    loja.ligar({ perder: { '/listas/add': 1 }, demorar: { '/listas/add': 300 } });
    await apertar(await criarPara('Maçã Gala', 'Feira'), 'Fechar');
    await espero(() => expect(janela()).toBeNull());
    await criarPara('Banana Prata', 'Festa');
    await espero(() => expect(janela()).toBeNull());
    // If the store can't make another "Feira", the older one must not get the product.
    loja.ligar({ falhar: { '/listas/add': 500 } });
    await criarPara('Banana Prata', 'Feira');
    await vejo('Erro interno do servidor.');
    expect(novas()).toEqual([
      ['Feira', [MACA, 1]],
      ['Festa', [BANANA, 1]],
    ]);
    // One request for each list that was made; the failed third attempt sent no product anywhere.
    expect(enviados('atualizar-produto-lista')).toHaveLength(2);
  });

  it('counts on from what this list holds, however slow the store is', async () => {
    const { loja, naLista, feitos } = await visitar();
    naLista(DO_MES).set(MACA, 5);
    // The first "+" is answered only after the customer has pressed "+" for another list.
    loja.ligar({ demorar: { 'itens?page': 500, 'atualizar-produto-lista': [2500, 0] } });
    // The index is the number of changes already sent: 0 for the first list and 1 for the second,
    // so the waits below are for 1 and then 2 requests.
    for (const [antes, listaId] of [DO_MES, DA_TURMA].entries()) {
      const pagina = await abrirPagina(`${itensDe(listaId)}/add`);
      await espero(produto(pagina, 'Maçã Gala').mais); // press "+" as soon as the card appears
      await espero(() => expect(feitos('atualizar-produto-lista')).toHaveLength(antes + 1));
    }
    // 5 + 1 is 6 in the first list, while the second starts from nothing and gets 1. Neither may
    // count from the other's quantity.
    await espero(() => expect([DO_MES, DA_TURMA].map((id) => naLista(id).get(MACA))).toEqual([6, 1]));
  });

  it('counts on from what its next page holds, though a product is being taken out', async () => {
    const { loja, naLista } = await visitar();
    naLista(DO_MES).delete(BANANA); // now the apples are the first product of the next page
    naLista(DO_MES).set(MACA, 5);
    const pagina = await abrirPagina(itensDe(DO_MES));
    await chegam(pagina, 20);
    const { size: antes } = naLista(DO_MES);
    // The first request, the removal, is answered after 1500 ms, and the one after it at once.
    loja.ligar({ demorar: { 'atualizar-produto-lista': [1500, 0] } });
    await apertar(pagina, 'Adicionar à lista');
    await apertar(document.body, 'Remover Produto da Lista');
    await espero(() => expect(naLista(DO_MES).size).toBe(antes - 1)); // removed, but not answered yet
    // The removal has moved the apples from the first place of the second page to the last of the
    // first. The app, holding the old first page, could miss them when it asks for the second, and
    // would then save 1 instead of 6.
    await espero(produto(await abrirPagina(`${itensDe(DO_MES)}/add`), 'Maçã Gala').mais);
    await espero(() => expect(naLista(DO_MES).get(MACA)).toBe(6));
  });

  it('counts on from what its later pages hold, once they are known', async () => {
    const { loja, naLista, enviados } = await visitar();
    naLista(DO_MES).set(MACA, 5);
    loja.ligar({ falhar: { 'itens?page=2': 500 } });
    const pagina = await abrirPagina(`${itensDe(DO_MES)}/add`);
    await vejo('Não foi possível carregar os produtos da lista.', pagina);
    // No card is offered while part of the list is unknown, since a "+" could not tell which
    // quantity to count from.
    expect(cartoes(pagina)).toEqual([]);

    // Replaces the former failure: the list's pages can now load, and the search for products
    // fails instead.
    loja.ligar({ falhar: { '/buscas/produtos': 500 } });
    const campo = pagina.querySelector('input') ?? expect.fail('no field');
    campo.value = 'maçã gala';
    campo.dispatchEvent(new Event('input', { bubbles: true }));
    await vejo('Não foi possível carregar os produtos.', pagina);
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    const { mostra, mais } = produto(pagina, 'Maçã Gala');
    // The card shows weight, at half a kilo for each unit: the 5 in the list appear as 2,5kg.
    await mostra('2,5kg');
    mais();
    await espero(() => expect(naLista(DO_MES).get(MACA)).toBe(6));
    expect(enviados('atualizar-produto-lista')).toHaveLength(1);
  });
});
