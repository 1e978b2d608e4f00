/*
 * Follows shopping lists through the app against a simulated store: making, naming, filling,
 * buying, sharing and deleting them, and accepting an invitation to one. Each test signs in
 * through `visitar`, which also gives the customer a cart that already holds something. Tests
 * alter the store directly to play another device, and slow or fail single requests to catch the
 * app between a press and its answer. Page elements are often kept in variables and checked again
 * after a return, because a page may live on beneath another.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { ShareService } from '@app/core/device/share.service';
import { MessageService } from '@app/core/overlays/message.service';
import { ListaItensFacade } from '@app/state/catalogue-customer/lista-itens/lista-itens.facade';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  CENTRO,
  entrar,
  get,
  naPagina,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

const [DO_MES, SEM_NOME, CHURRASCO, DA_GILDA, VAQUINHA] = [31, 32, 33, 34, 35];
const PICANHA = 9004;
/**
 * The path ends with the id of the list, 35, after a readable form of its name.
 */
const CONVITE = '/compartilhar-lista/vaquinha-do-escritorio-35';

/**
 * Waits for the form to appear, as a press on a button shows it only a little later.
 */
const campoDoNome = (pagina: HTMLElement) =>
  espero(
    () =>
      pagina.querySelector<HTMLInputElement>('input[aria-label="Nomear lista"]') ?? expect.fail('no name is asked for'),
  );

/** Types a new name for the list, and returns the old name. */
const nomear = async (pagina: HTMLElement, nome: string) => {
  const campo = await campoDoNome(pagina);
  const anterior = await espero(() => campo.value);
  campo.value = nome;
  // The form hears of the new text only through this event; setting `value` alone fires none.
  campo.dispatchEvent(new Event('input'));
  await apertar(pagina, 'Confirmar');
  return anterior;
};

const visitar = async () => {
  const aberta = await abrirLoja();
  // The cart exists before the sign-in and holds one product, so a purchase can be seen to add to
  // it and not replace it.
  const carrinho = aberta.loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [
    { mercadoria_id: PAO, quantidade: 1 },
  ]);
  await entrar(aberta.loja);
  return { ...aberta, carrinho };
};

describe('shopping lists', () => {
  it('are made and named', async () => {
    const { loja } = await visitar();
    // The refusal comes back before the slow lists do, so the form has to work while the page is
    // still loading.
    loja.ligar({ demorar: { '/listas/personalizadas': 900 }, falhar: { '/listas/add': 422 } });
    const listas = await abrirPagina('/minhas-listas');
    await apertar(listas, 'Nova Lista');
    expect(await nomear(listas, 'Festa')).toBe('');
    await vejo('Falha encenada');
    expect(listas.textContent).not.toContain('Compras do mês');
    await vejo('Compras do mês', listas);
    await vejo('26 itens', listas);
    loja.ligar({ demorar: {}, falhar: {} });
    await apertar(listas, 'Nova Lista');
    // The field still holds "Festa" from the refused attempt: the customer need not type it again.
    expect(await nomear(listas, 'Festa')).toBe('Festa');
    await espero(() => expect(listas.querySelector('qor-modal.show')?.textContent).toContain('Lista criada'));
    await apertar(listas, 'Acessar lista!');
    const nova = loja.mundo.conteudo.listas.at(-1) ?? expect.fail('no list');
    const url = `/minhas-listas/detalhes/${nova.lista_id}`;
    await naPagina(url);

    const pagina = await abrirPagina(url);
    // Label and value stand next to each other without a space in the page's text, hence
    // "NomeFesta".
    await vejo('NomeFesta', pagina);
    await vejo('Sem itens', pagina);
    await vejo('Adicionar produtos na lista', pagina);
    expect(pagina.textContent).not.toContain('Comprar Lista');
    // Each round expects the name that the round before has set. The tags must appear as plain
    // text: read as markup, they would vanish from the text sought here.
    for (const [antes, nome] of [
      ['Festa', 'Festa <b>junina</b>'],
      ['Festa <b>junina</b>', 'Natal'],
    ] as const) {
      await apertar(pagina, 'Editar');
      expect(await nomear(pagina, nome)).toBe(antes);
      await vejo(`Nome${nome}`, pagina);
    }
  });

  it('can be named while the one before is still being made', async () => {
    const { loja } = await visitar();
    loja.ligar({ demorar: { '/listas/add': 700 } });
    const listas = await abrirPagina('/minhas-listas');
    await apertar(listas, 'Nova Lista');
    await nomear(listas, 'Páscoa');
    await apertar(listas, 'Nova Lista');
    const campo = await campoDoNome(listas);
    campo.value = 'Natal';
    campo.dispatchEvent(new Event('input'));
    await vejo('Páscoa', listas);
    // The first list has arrived by now, and its success must not clear the name that is being
    // typed for the second.
    expect(campo.value).toBe('Natal');
    await apertar(listas, 'Fechar'); // closes "Lista criada", which lies over the form
    await apertar(listas, 'Confirmar');
    await vejo('Natal', listas);
    await apertar(listas, 'Fechar');
    await apertar(listas, 'Nova Lista');
    const vazio = await campoDoNome(listas);
    // After a success the form starts empty, unlike after a refusal, which keeps the name.
    await espero(() => expect(vazio.value).toBe(''));
  });

  it('are filled elsewhere, and bought', async () => {
    const { loja, carrinho } = await visitar();
    const url = `/minhas-listas/detalhes/${SEM_NOME}`;
    const pagina = await abrirPagina(url);
    await vejo('Sem itens', pagina);
    await abrirPagina('/menu');
    // Changes the store while the customer is on another page, so the product can only show if the
    // list is loaded again on return.
    loja.mundo.conteudo.lista(SEM_NOME, ANA).itens.set(9001, 2);
    await abrirPagina(url);
    await apertar(pagina, 'Comprar Lista (1 itens)');
    await responder('Finalizar compra', 'Itens adicionados ao carrinho!');
    await naPagina('/carrinho');
    expect(carrinho.linhas).toMatchObject([
      { mercadoria_id: PAO, quantidade: 1 },
      { mercadoria_id: 9001, quantidade: 2 },
    ]);
  });

  it('are bought as they were changed just before', async () => {
    const { loja, carrinho } = await visitar();
    const mudar = (...quantidades: number[]) => {
      for (const quantidade of quantidades) get(ListaItensFacade).editItemLista(PICANHA, quantidade, CHURRASCO);
    };
    const comprada = () => carrinho.linhas.find((linha) => linha.mercadoria_id === PICANHA)?.quantidade;
    const demorar = { 'atualizar-produto-lista': 1200 };
    const url = `/minhas-listas/detalhes/${CHURRASCO}`;
    await vejo('Picanha', await abrirPagina(url));
    loja.ligar({ demorar });
    // Neither change has been answered when the purchase is pressed. The cart must get the last
    // wish, 4, and neither the 3 nor the quantity from before.
    mudar(3, 4);
    await apertar(await abrirPagina(url), /^Comprar Lista/);
    await responder('Finalizar compra', 'Itens adicionados ao carrinho!');
    expect(comprada()).toBe(4);
    await naPagina('/carrinho');
  });

  it('tell what is the own, what is shared, and with whom', async () => {
    await visitar();
    // Replaces the device's sharing, so that nothing opens and the link can be examined.
    const shareLink = vi.spyOn(get(ShareService), 'shareLink').mockResolvedValue();
    const listas = await abrirPagina('/minhas-listas');
    await vejo('Churrasco da turma', listas);
    const abas = [...listas.querySelectorAll('qor-tab')].map(({ textContent }) => textContent);
    // The first tab has the customer's own lists, the second those shared by others, which also
    // name their owner.
    expect(abas[0]).toContain('2 participantes');
    expect(abas[0]).not.toContain('Gilda');
    expect(abas[1]).toMatch(/Festa da Gilda\s*Gilda\s*1 participante\s*2 itens/);

    await apertar(listas, 'Compartilhadas');
    await apertar(listas, /^Festa da Gilda/);
    await naPagina(`/minhas-listas/detalhes/${DA_GILDA}`);
    const daGilda = await abrirPagina(`/minhas-listas/detalhes/${DA_GILDA}`);
    await vejo('NomeFesta da Gilda', daGilda);
    await vejo('Comprar Lista (2 itens)', daGilda);
    expect(daGilda.textContent).not.toMatch(/Editar|Participantes/);
    (daGilda.querySelector<HTMLElement>('qor-card-lista-detalhes .nome') ?? expect.fail('no name')).click();
    // Draws the page at once, so that a form opened by the press would be there for the next check
    // to find.
    TestBed.tick();
    expect(daGilda.querySelector('input')).toBeNull(); // only a list without a name asks for one after any press

    const churrasco = await abrirPagina(`/minhas-listas/detalhes/${CHURRASCO}`);
    await vejo('2 pessoas', churrasco);
    await vejo('Bruno Lima', churrasco);
    const semNome = await abrirPagina(`/minhas-listas/detalhes/${SEM_NOME}`);
    await vejo('0 pessoas', semNome);
    await apertar(semNome, 'Definir nome para a lista');
    await campoDoNome(semNome);
    await apertar(semNome, 'Fechar');
    await apertar(semNome, 'Compartilhar lista');
    // The address must be absolute, with a single slash before the path. A list without a name is
    // called `lista-` and its id.
    expect(shareLink).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ url: expect.stringMatching(/^https?:.*[^/]\/compartilhar-lista\/lista-32$/) }),
    );
  });

  it('count what is on all their pages', async () => {
    const { loja } = await visitar();
    // 26 is more than the first page of products holds, so the number can't come from counting
    // what has been loaded.
    await vejo('Produtos26 itens', await abrirPagina(`/minhas-listas/detalhes/${DO_MES}`));
    loja.mundo.conteudo.lista(SEM_NOME, ANA).itens.set(9001, 2).set(PAO, 3);
    // Here the quantities are added up, 2 + 3 = 5, whereas the button "Comprar Lista" counts
    // different products: a quantity of 2 of one product is "1 itens" there.
    await vejo('Produtos5 itens', await abrirPagina(`/minhas-listas/detalhes/${SEM_NOME}`));
  });

  it('each keep their own page and products, also beneath another', async () => {
    const { loja } = await visitar();
    const doMes = await abrirPagina(`/minhas-listas/detalhes/${DO_MES}`);
    await vejo('Arroz Branco', doMes);
    // Keeps the second list without products for a moment, in which those of the list beneath it
    // would show if the two pages shared them.
    loja.ligar({ demorar: { [`${CHURRASCO}/itens`]: 150 } });
    const churrasco = await abrirPagina(`/minhas-listas/detalhes/${CHURRASCO}`);
    await vejo('Churrasco da turma', churrasco);
    expect(churrasco.textContent).not.toContain('Arroz Branco');
    await vejo('Picanha', churrasco);
    await apertar(churrasco, 'Voltar');
    await naPagina(`/minhas-listas/detalhes/${DO_MES}`);
    await pausa(300); // the page that was left is destroyed a little later
    await vejo('Compras do mês', doMes);
    await vejo('Arroz Branco', doMes);
  });

  it('leave with their page, unless the store or the customer keeps them', async () => {
    const { loja } = await visitar();
    loja.ligar({ falhar: { 'listas/delete': 422 } });
    const daFesta = await abrirPagina(`/minhas-listas/detalhes/${DA_GILDA}`);
    await vejo('Festa da Gilda', daFesta);
    await apertar(daFesta, 'Excluir');
    await responder('Excluir lista!', '"Festa da Gilda"');
    await vejo('Falha encenada');
    // A refused deletion leaves the customer on the page, and the list stays in the overview.
    expect(get(Router).url).toBe(`/minhas-listas/detalhes/${DA_GILDA}`);
    const listas = await abrirPagina('/minhas-listas');
    await espero(() => expect(listas.textContent).toContain('Festa da Gilda'));

    loja.ligar({ falhar: {} });
    const doMes = await abrirPagina(`/minhas-listas/detalhes/${DO_MES}`);
    await vejo('Compras do mês', doMes);
    await apertar(doMes, 'Excluir');
    // The customer says no here, so the list must still be there at the end, next to the one that
    // is really deleted.
    await responder('Manter lista!', '"Compras do mês"');
    const pagina = await abrirPagina(`/minhas-listas/detalhes/${CHURRASCO}`);
    await vejo('Churrasco da turma', pagina);
    await apertar(pagina, 'Excluir');
    await responder('Excluir lista!', '"Churrasco da turma"');
    await naPagina('/minhas-listas');
    const restantes = await abrirPagina('/minhas-listas');
    await vejo('Compras do mês', restantes);
    expect(restantes.textContent).not.toContain('Churrasco da turma');
  });

  it('lead nowhere when they are gone, if the customer has left them before', async () => {
    const { loja } = await visitar();
    const pagina = await abrirPagina(`/minhas-listas/detalhes/${CHURRASCO}`);
    await vejo('Churrasco da turma', pagina);
    // Watch the service instead of the screen: on a slow machine, the success message may disappear before the test
    // looks.
    const aviso = vi.spyOn(get(MessageService), 'openSuccessMessage');
    loja.ligar({ demorar: { 'listas/delete': 1000 } });
    await apertar(pagina, 'Excluir');
    await responder('Excluir lista!');
    // Leaves while the deletion is still waiting for its answer.
    await abrirPagina('/ofertas');
    await espero(() => expect(aviso).toHaveBeenCalledWith('Lista excluida com sucesso', 1.5));
    // Gives a late navigation time to happen before the address is checked.
    await pausa(50);
    expect(get(Router).url).toBe('/ofertas');
  });

  it('are missed when another device has deleted them', async () => {
    const { loja } = await visitar();
    const { conteudo } = loja.mundo;
    const pagina = await abrirPagina(`/minhas-listas/detalhes/${CHURRASCO}`);
    await vejo('Churrasco da turma', pagina);
    await abrirPagina('/menu');
    // Plays the other device: the store loses the list while the app still has it in its state.
    // The next visit must report the loss and not show the products it remembers.
    conteudo.listas = conteudo.listas.filter(({ lista_id }) => lista_id !== CHURRASCO);
    await abrirPagina(`/minhas-listas/detalhes/${CHURRASCO}`);
    await vejo('Não foi possível carregar a lista.', pagina);
    expect(pagina.textContent).not.toContain('Picanha');
  });
});

describe('an invitation to a list', () => {
  it('is shown, accepted and followed, each as soon as the store lets it', async () => {
    const { loja, feitos } = await visitar();
    loja.ligar({ falhar: { 'minha-listas/view': 500, aceitar_convite: 500 } });
    const convite = await abrirPagina(CONVITE);
    await vejo('Não foi possível carregar o convite.', convite);
    // Counted before the press, so that the wait below proves a new request and doesn't pass on an
    // old one.
    const antes = feitos('minha-listas/view').length;
    await apertar(convite, 'Tentar novamente');
    await espero(() => expect(feitos('minha-listas/view').length).toBeGreaterThan(antes));
    // Only accepting still fails from here on; the invitation itself can load.
    loja.ligar({ falhar: { aceitar_convite: 500 } });
    await espero(() => {
      // Repeated with each attempt of `espero`, so the app is prompted to load again until the
      // invitation shows.
      avisarDeVolta();
      expect(convite.textContent).toContain('Você recebeu um convite de Gilda para participar de uma lista!');
    });
    await apertar(convite, 'Participar da Lista');
    // Waits for the failing request to go out before the store is repaired; otherwise the first
    // press might succeed and the second would prove nothing.
    await espero(() => expect(feitos('aceitar_convite')).toHaveLength(1));
    loja.ligar({ falhar: {} });
    await apertar(convite, 'Participar da Lista');
    await vejo('Você já está participando da lista Vaquinha do escritório de Gilda.', convite);
    await apertar(convite, 'Acessar Lista');
    await naPagina(`/minhas-listas/detalhes/${VAQUINHA}`);
    const listas = await abrirPagina('/minhas-listas');
    // The accepted list belongs to someone else, so it has to turn up in the second tab.
    await espero(() => expect(listas.querySelectorAll('qor-tab')[1]?.textContent).toContain('Vaquinha'));
  });
});
