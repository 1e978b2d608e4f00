/*
 * Walks through the request for an exchange or return and through the purchase history on rendered
 * pages, against a simulated store, and compares what the customer reads with what the store
 * received. `visitar` opens the store, signs a customer in, turns on the switches that make the
 * store fail, delay or refuse, and only then opens the page. `quaseDevolvida` goes on from there
 * to the last step of a return, so that a test adds just the ending it is about. Within a test,
 * `loja.ligar` changes the store's behaviour between two actions, so the order of these calls and
 * of the presses matters.
 */
import { Location } from '@angular/common';
import { format } from 'date-fns';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type SolicitacaoTrocaDevolucao } from '@app/core/models/compra';
import { BackButtonService } from '@app/core/native/back-button.service';
import { avisos } from '@app/testing/conta';
import { enviarVazio } from '@app/testing/enviar-vazio';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  digitar,
  entrar,
  get,
  naPagina,
  PAO,
  pausa,
  vejo,
} from '@app/testing/visit';

const HISTORICO = '/minha-conta/historico-de-compras';
const solicitar = (compra: number) => `/minha-conta/pedidos/solicitar-troca-ou-devolucao/${compra}`;
const SEM_COMPRAS = 1007;

const corpo = document.body;

/**
 * Searches the whole body, so that the sheet is found even if it is rendered outside the page
 * element. The result is null while no sheet is open.
 */
const folha = () => corpo.querySelector<HTMLElement>('qor-selecionar-motivo');
/**
 * Waits first until the sheet of the previous product is gone. Otherwise the last line could
 * return that old sheet, and the reason would be chosen for the wrong product.
 */
const abrirFolha = async (pagina: HTMLElement, produto: string) => {
  await espero(() => expect(folha()).toBeNull());
  await apertar(pagina, produto);
  return espero(() => folha() ?? expect.fail('no sheet'));
};
/**
 * A missing option throws, which makes `espero` try again until the list has loaded. The click is
 * part of the successful attempt, so it happens once.
 */
const escolher = (em: HTMLElement, texto: string) =>
  espero(() => {
    const opcoes = [...em.querySelectorAll<HTMLElement>('[role=option]')];
    (opcoes.find(({ textContent }) => textContent.trim() === texto) ?? expect.fail(`no option "${texto}"`)).click();
  });
/**
 * `aMenos` is the number of presses on the minus button, not the quantity to send. With 1 for the
 * granola, the request carries a quantity of 2; with the default 0 the quantity stays as the sheet
 * offers it.
 */
const selecionar = async (pagina: HTMLElement, produto: string, motivo: string, aMenos = 0) => {
  const aberta = await abrirFolha(pagina, produto);
  await escolher(aberta, motivo);
  for (let n = 0; n < aMenos; n++) await apertar(aberta, 'Diminuir quantidade');
  await pausa(10);
  await apertar(aberta, 'Continuar');
};

const visitar = async (url: string, clienteId = ANA, interruptores: object = {}) => {
  const aberta = await abrirLoja();
  await entrar(aberta.loja, clienteId);
  // The switches come after the sign-in, so that a failure can't hit the sign-in, but before the
  // page opens, so that it does hit the page's first requests.
  aberta.loja.ligar(interruptores);
  const pagina = await abrirPagina(url);
  // This is a function because the list has to be read anew after each press. It holds the bodies
  // sent to the address that takes requests.
  const enviadas = () => aberta.enviados('/loja/compras/add/') as SolicitacaoTrocaDevolucao[];
  return { ...aberta, pagina, enviadas };
};

/** Fills in a return of two products. Only the explanation and the kind of refund are still missing. */
const quaseDevolvida = async (interruptores = {}, previsao = 'Previsão de recolhimento Hoje, de 08:00 às 10:00') => {
  const visita = await visitar(solicitar(8703), ANA, interruptores);
  const { pagina } = visita;
  await apertar(pagina, /^Devolução/);
  await apertar(pagina, 'Avançar');
  await selecionar(pagina, 'Pão Francês', 'Produto com defeito');
  await selecionar(pagina, 'Granola Artesanal a Granel', 'Desisti da compra', 1);
  await apertar(pagina, 'Avançar');
  // The last step counts as reached only when the collection forecast is on the page. A test in
  // which the forecast fails passes the error text as `previsao`, because the normal text would
  // not appear.
  await vejo(previsao, pagina);
  return visita;
};

// The simulated browser of these tests has no `scrollIntoView`.
beforeEach(() => void Object.assign(HTMLElement.prototype, { scrollIntoView: () => undefined }));

describe('a request to exchange or return', () => {
  it('is sent once it is complete, with reason and quantity of each product, and stands in the history', async () => {
    const { pagina, enviadas } = await quaseDevolvida();
    // Explanation and kind of refund are still missing here. The single request expected below
    // shows that this attempt sent nothing.
    await enviarVazio(pagina, 'Confirmar');
    await digitar(pagina, 'Observação', 'Veio aberto');
    await escolher(pagina, 'Estorno do valor pago');
    await apertar(pagina, 'Confirmar', 2);
    await vejo('Solicitação enviada com sucesso!', pagina);
    await naPagina(HISTORICO);
    // `toMatchObject` also compares the length of arrays, so exactly one request is allowed. 'D'
    // in `tipo_compra` stands for a return and in `tipo_reposicao` for the refund of the amount
    // paid; other tests here get 'T' for an exchange and 'C' for a coupon. The date is the start
    // of the forecast: "Hoje, de 08:00 às 10:00" becomes today's date with 08:00:00.
    expect(enviadas()).toMatchObject([
      {
        tipo_compra: 'D',
        tipo_reposicao: 'D',
        observacoes_do_cliente: 'Veio aberto',
        parent_id: 8703,
        data_entrega: `${format(new Date(), 'yyyy-MM-dd')} 08:00:00`,
        produtos_formatados: [
          { descricao: 'Pão Francês', quantidade_informada: 4, compra_reposicao_motivo_id: '4' },
          { descricao: 'Granola Artesanal a Granel', quantidade_informada: 2, compra_reposicao_motivo_id: '3' },
        ],
      },
    ]);
    const historico = await abrirPagina(HISTORICO);
    await apertar(historico, 'Trocas e Devoluções');
    // The pattern also checks the order: the new request 8801 has to stand under the requests in
    // progress, before the heading of the purchases still available.
    await vejo(/Em andamento.*Compra 8801.*Compras disponíveis/, historico);
  });

  it('exchanges only what is still ticked, and asks for no kind of refund', async () => {
    const { pagina, enviadas } = await visitar(solicitar(8700));
    await apertar(pagina, /^Troca/);
    await apertar(pagina, 'Avançar');
    await selecionar(pagina, 'Cesta Café da Manhã', 'Produto errado');
    await selecionar(pagina, 'Geleia de Amora 230g', 'Produto vencido');
    // Unticks the first ticked product. If no box were ticked, nothing would be clicked, and the
    // expectation below would fail because the request would carry two products instead of one.
    pagina.querySelector<HTMLElement>('[role=checkbox][aria-checked=true]')?.click();
    await apertar(pagina, 'Avançar');
    await digitar(pagina, 'Observação', 'Veio aberto');
    await apertar(pagina, 'Confirmar');
    await naPagina(HISTORICO);
    // No kind of refund was chosen before the confirmation, so reaching the history shows that an
    // exchange doesn't need one. The quantity 3 is the one the sheet offered.
    expect(enviadas()).toMatchObject([
      { tipo_compra: 'T', produtos_formatados: [{ descricao: 'Geleia de Amora 230g', quantidade_informada: 3 }] },
    ]);
  });

  // The three cases differ in where the message comes from: the store's refusal, an answer with
  // `success: false` that carries no text, and a status 500. The form has to survive each of them.
  it.each([
    ['refused', { solicitacao_recusada: true }, 'O prazo para esta solicitação terminou.'],
    [
      'refused without an error',
      { responder: { '/compras/add/': { success: false } } },
      'A requisição não pode ser concluida.',
    ],
    ['failed', { falhar: { '/compras/add/': 500 } }, 'Erro interno do servidor.'],
  ])('keeps all that was typed when it is %s, and can be sent again', async (_, recusa, mensagem) => {
    const { pagina, enviadas, feitos, loja } = await quaseDevolvida();
    await digitar(pagina, 'Observação', 'Veio aberto');
    await escolher(pagina, 'Cupom de Desconto');
    loja.ligar(recusa);
    await apertar(pagina, 'Confirmar');
    await vejo(mensagem);
    // Gives a wrong, delayed redirect to the history the time to happen, since the next line
    // checks that the page has not changed.
    await pausa(1100);
    expect(get(Location).path()).toBe(solicitar(8703));
    expect(pagina.querySelector('textarea')?.value).toBe('Veio aberto');

    // Resets the switches of all three cases, because this body runs for each of them and each
    // case sets a different one.
    loja.ligar({ solicitacao_recusada: false, responder: {}, falhar: {} });
    await apertar(pagina, 'Confirmar');
    await naPagina(HISTORICO);
    // One failed request and one repeated by the customer make two. A third would mean that the
    // app had sent the request again on its own.
    expect(feitos('/loja/compras/add/')).toHaveLength(2);
    expect(enviadas().at(-1)).toMatchObject({
      tipo_reposicao: 'C',
      observacoes_do_cliente: 'Veio aberto',
      produtos_formatados: [{ produto_id: PAO }, { quantidade_informada: 2 }],
    });
  });

  it('is sent once, though the answer is lost', async () => {
    const { pagina, enviadas, loja } = await quaseDevolvida();
    await digitar(pagina, 'Observação', 'Veio aberto');
    await escolher(pagina, 'Cupom de Desconto');
    // Here the store gets the request but its answer doesn't arrive. The app has to end on the
    // history all the same, and sending blindly again would make the list below two entries long.
    loja.ligar({ perder: { '/compras/add/': 1 } });
    await apertar(pagina, 'Confirmar');
    await naPagina(HISTORICO);
    expect(enviadas()).toHaveLength(1);
  });

  it('can be confirmed only once its collection date could be read', async () => {
    const naoLida = 'Não foi possível carregar a previsão de recolhimento.';
    const { pagina, loja } = await quaseDevolvida({ falhar: { tipo_entrega_padrao: 500 } }, naoLida);
    await digitar(pagina, 'Observação', 'Veio aberto');
    await escolher(pagina, 'Cupom de Desconto');
    // The failed forecast may have raised a notice. It has to be gone first, or the check after
    // the confirmation could find this old notice instead of a new one.
    await espero(() => expect(avisos()).toEqual([]));
    // The forecast now succeeds, but takes 500 ms, so the customer goes for the confirmation while
    // the date is still being read. That must end in the history and not in an error notice.
    loja.ligar({ falhar: {}, demorar: { tipo_entrega_padrao: 500 } });
    await apertar(pagina, 'Tentar novamente');
    await apertar(pagina, 'Confirmar');
    expect(avisos()).toEqual([]);
    await naPagina(HISTORICO);
  });

  it('makes the browser ask before a reload while it is being sent', async () => {
    const { pagina, loja } = await quaseDevolvida();
    // `dispatchEvent` returns false when a listener has called `preventDefault`, hence the
    // negation: true means that the browser would ask. Without `cancelable`, `preventDefault`
    // would have no effect and the result would be false each time.
    const perguntaAoSair = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
    await digitar(pagina, 'Observação', 'Veio aberto');
    await escolher(pagina, 'Cupom de Desconto');
    expect(perguntaAoSair()).toBe(false);
    // The delay keeps the request under way while the next check runs. Without it, the answer
    // could arrive first and the guard would already be off.
    loja.ligar({ demorar: { '/compras/add/': 1100 } });
    await apertar(pagina, 'Confirmar');
    expect(perguntaAoSair()).toBe(true);
    await vejo('Solicitação enviada com sucesso!', pagina);
    await naPagina(HISTORICO);
    expect(perguntaAoSair()).toBe(false);
  });

  it('reports its success on another page if the customer has left', async () => {
    const { pagina, loja } = await quaseDevolvida();
    await digitar(pagina, 'Observação', 'Veio aberto');
    await escolher(pagina, 'Cupom de Desconto');
    // 1500 ms leave time to open the menu before the answer arrives. The success then has to
    // appear as a notice, because the request page is no longer the current one.
    loja.ligar({ demorar: { '/compras/add/': 1500 } });
    await apertar(pagina, 'Confirmar');
    await abrirPagina('/menu');
    await espero(() => expect(avisos()).toEqual(['Solicitação enviada com sucesso!']));
  });

  it('keeps all that was typed and chosen with each step back', async () => {
    const { pagina } = await quaseDevolvida();
    const campo = await digitar(pagina, 'Observação', 'Veio aberto');
    await vejo('Deixe uma observação sobre a devolução', pagina);
    // The two steps back use different ways, first the device's back button and then the one in
    // the title. Both have to go back one step within the request instead of leaving it.
    get(BackButtonService).onBackButton();
    await vejo('Selecione os produtos que serão devolvidos', pagina);
    await apertar(pagina.querySelector('qor-screen-title') ?? pagina, 'Voltar');
    await vejo('Selecione uma das opções abaixo', pagina);
    await apertar(pagina, 'Avançar');
    await apertar(pagina, 'Avançar');
    await vejo(/3 de 3 .*Granola Artesanal a Granel500gDesisti da compra/, pagina);
    expect(campo.value).toBe('Veio aberto');
  });

  it('asks for the reasons again when a return becomes an exchange', async () => {
    const { pagina } = await quaseDevolvida();
    const passos = pagina.querySelector<HTMLElement>('qor-stepper-page') ?? expect.fail('no steps');
    await apertar(passos, 'Voltar');
    await apertar(passos, 'Voltar');
    await apertar(pagina, /^Troca/);
    await apertar(pagina, 'Avançar');
    await vejo('efetuar a troca', pagina);
    // The button is looked up within the steps by its exact text. If it were missing, `disabled`
    // would be undefined and the expectation would fail, so a missing button can't pass as a
    // disabled one.
    const avancar = [...passos.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === 'Avançar');
    await espero(() => expect(avancar?.disabled).toBe(true));
  });

  it('can go on once options, products and reasons could be read', async () => {
    const { loja, pagina } = await visitar(solicitar(8700), ANA, {
      falhar: { 'textos/slug': 500, 'detalhe-troca-devolucao': 500, 'motivos/index': 500 },
    });
    await vejo('Não foi possível carregar todas as opções.', pagina);
    // The new `falhar` no longer names the texts, so the options can be read while products and
    // reasons still fail. This lets the test check each recovery separately.
    loja.ligar({ falhar: { 'detalhe-troca-devolucao': 500, 'motivos/index': 500 } });
    // The options are read again on this signal alone, without a press on a button. The products
    // further down need "Tentar novamente".
    avisarDeVolta();
    await apertar(pagina, /^Troca/);
    await apertar(pagina, 'Avançar');
    await vejo('Não foi possível carregar os produtos.', pagina);
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    await vejo('Produto errado', await abrirFolha(pagina, 'Cesta Café da Manhã'));
  });

  it("doesn't show the products of the purchase that was open before", async () => {
    const { loja, pagina: primeira } = await visitar(solicitar(8703));
    // The first purchase has to be on screen before the second is opened. Otherwise its products
    // could not linger, and the last check would prove nothing.
    await espero(() => expect(primeira.textContent).toContain('Pão Francês'));
    loja.ligar({ falhar: { '/detalhe-troca-devolucao/': 500 } });
    const segunda = await abrirPagina(solicitar(8700));
    await vejo('Erro interno do servidor.');
    expect(segunda.textContent).not.toContain('Pão Francês');
  });

  // The answers arrive in the reverse order of the choices. The reasons for an exchange are asked
  // first and take 900 ms, those for a return take 600 ms, so the outdated answer comes roughly
  // 300 ms after the right one. The pause of 500 ms outlasts this gap, and the late answer must
  // not replace the list in the open sheet.
  it('offers the reasons of the kind chosen last, also in a sheet that is already open', async () => {
    const { pagina } = await visitar(solicitar(8700), ANA, {
      demorar: { '/motivos/index/T': 900, '/motivos/index/D': 600 },
    });
    await apertar(pagina, /^Troca/);
    await apertar(pagina, /^Devolução/);
    await apertar(pagina, 'Avançar');
    const aberta = await abrirFolha(pagina, 'Cesta Café da Manhã');
    await vejo('Desisti da compra', aberta);
    await pausa(500);
    expect(aberta.textContent).not.toContain('Produto errado');
    await enviarVazio(aberta, 'Continuar');
  });
});

describe('the history', () => {
  it('says so when there are no purchases, and how long they may go back', async () => {
    const { pagina, loja } = await visitar(HISTORICO, SEM_COMPRAS);
    await vejo('Você ainda não fez nenhuma compra.', pagina);
    await apertar(pagina, 'Trocas e Devoluções');
    await vejo('Não existem compras disponíveis para fazer troca ou devolução.', pagina);
    await vejo(
      'trocas para compras feitas nos últimos 7 dias e devoluções para compras feitas nos últimos 30 dias.',
      pagina,
    );
    // With equal deadlines the two clauses merge into one, "trocas/devoluções". The detour through
    // the menu makes the history open anew under the changed switch.
    loja.ligar({ prazos_iguais: true });
    await abrirPagina('/menu');
    await vejo('trocas/devoluções para compras feitas nos últimos 7 dias.', await abrirPagina(HISTORICO));
  });

  it('mentions no deadline if the deadlines could not be read', async () => {
    const { pagina } = await visitar(HISTORICO, SEM_COMPRAS, { falhar: { 'prazo-troca-devolucao': 500 } });
    await apertar(pagina, 'Trocas e Devoluções');
    // Waits for the finished text first, because a page that is still loading would mention no
    // deadline either.
    await vejo('Não existem compras', pagina);
    expect(pagina.textContent).not.toContain('nos últimos');
  });

  it('reports exchanges and returns that could not be read, instead of showing none', async () => {
    const { pagina, loja } = await visitar(HISTORICO, ANA, { falhar: { '/compras/T,D/': 500 } });
    // Takes the tabs in document order: purchases first, exchanges and returns second. The error
    // belongs to the second only.
    const [compras, trocas] = [...pagina.querySelectorAll('qor-tab')];
    await apertar(pagina, 'Trocas e Devoluções');
    await vejo('Não foi possível carregar todas as trocas e devoluções.', trocas);
    await vejo('Compra 8701', trocas);
    expect(compras?.textContent).not.toContain('Não foi possível');
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    // The anchor at the start makes sure that no error text stands before the list any more.
    await vejo(/^Em andamento ?Compra 8708/, trocas);
    expect(trocas?.textContent).not.toContain('Não foi possível');
  });

  it.each([
    ['Compra 8705', 'a purchase', 'Compras', '/minha-conta/detalhes-compra/8705'],
    ['Compra 8703', 'a purchase that may only be returned', 'Trocas e Devoluções', solicitar(8703)],
    ['Compra 8708', 'a request', 'Trocas e Devoluções', '/minha-conta/detalhes-compra/8708'],
  ])('leads from "%s" to %s', async (titulo, _, aba, url) => {
    const { pagina } = await visitar(HISTORICO);
    await apertar(pagina, aba);
    // The press is confined to the tab with this label, so that an entry with the same title in
    // another tab can't be hit by mistake.
    await apertar(
      pagina.querySelector<HTMLElement>(`qor-tab[aria-label="${aba}"]`) ?? pagina,
      new RegExp(`^${titulo}`),
    );
    await naPagina(url);
  });

  it('names date, items, status and tracking of a purchase', async () => {
    const { pagina, loja } = await visitar(HISTORICO);
    // Fixed values make the text predictable: 2026-02-08 is shown as "08 Fev 2026", and a count of
    // 1 asks for the singular "1 item".
    Object.assign(loja.mundo.compras.todas.find(({ id }) => id === 8705) ?? {}, {
      created: '2026-02-08T12:00:00',
      total_itens: 1,
    });
    // Opens both tabs, so that both have had the chance to render their entries before the count
    // below, which allows the tracking note only once on the whole page.
    for (const aba of ['Trocas e Devoluções', 'Compras']) await apertar(pagina, aba);
    await vejo(/Compra 8705 ?08 Fev 2026 ?1 item ?Em entrega ?Compra Rastreável/, pagina);
    expect(pagina.textContent.match(/Compra Rastreável/g)).toHaveLength(1);
  });
});
