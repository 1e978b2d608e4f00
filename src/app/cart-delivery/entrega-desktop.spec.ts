/*
 * Drives the delivery page in a 1280-pixel window with `IsApp` false, from choosing an address, a
 * delivery type and a slot to the press on "Ir para pagamento". Each test starts with `abrir`,
 * which sets up the simulated store, a cart and a login, and returns the open page. A test then
 * presses what a customer would press and waits for texts, questions or URLs. Meanwhile
 * `loja.ligar` changes how the store answers, by parts of request paths, and `feitos` shows which
 * requests were made. The order of steps matters: a switch must be set before the press whose
 * request it should affect.
 */
import { Location } from '@angular/common';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { IsApp } from '@app/core/environment/tokens';
import { DialogService } from '@app/core/overlays/dialog.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { todasAsTentativas } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  CENTRO,
  entrar,
  get,
  naPagina,
  PAO,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * The id of a customer with no saved address, so the page has nothing to deliver to.
 */
const SEM_ENDERECO = 1007;

// Gives every HTML element a `scrollIntoView` that does nothing, because a DOM without layout,
// such as jsdom, lacks the method and code that scrolls would throw.
beforeEach(() => void Object.assign(HTMLElement.prototype, { scrollIntoView: () => undefined }));

describe('the delivery page in a wide window', () => {
  const abrir = async (cliente: number, interruptores = {}, endereco = '/entrega-retirada') => {
    vi.stubGlobal('innerWidth', 1280);
    // Registered before the first `await`, so the real width comes back even if a later step
    // fails. It also means that `abrir` can only be called while a test is running.
    onTestFinished(() => void vi.unstubAllGlobals());
    const { loja, feitos } = await abrirLoja([{ provide: IsApp, useValue: false }]);
    // The test's own switches are spread last, so they win over these two defaults.
    loja.ligar({ valor_minimo: 0, sem_perguntas: true, ...interruptores });
    loja.mundo.compras.carrinhos.criar(`cliente ${cliente}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, cliente);
    await abrirPagina('/loja');
    return { loja, feitos, pagina: await abrirPagina(endereco) };
  };
  // Changes the delivery address through the list of saved ones. The change has to be confirmed,
  // so this only works for an address other than the current one.
  const escolher = async (pagina: HTMLElement, endereco: RegExp) => {
    await apertar(pagina, 'Ver mais endereços salvos');
    await apertar(pagina, endereco);
    await responder('Sim', 'troca do endereço');
  };

  // Two ways of getting no types: an error status, and a successful answer without any data. Both
  // must lead to the same message. The first element of each case only fills the `%s` in the
  // title.
  it.each([
    ['refuses', { falhar: { '/endereco/501/': 422 } }],
    ['leaves out', { responder: { '/endereco/501/': { success: true } } }],
  ])(
    'if the store %s the types for an address, the customer is told, and can choose another address',
    async (_, interruptores) => {
      const { pagina } = await abrir(ANA, interruptores);
      await vejo('Não foi possível carregar as informações do tipo de entrega');
      await escolher(pagina, /^Mãe/);
      await vejo('Entrega agendada', pagina);
      await naPagina('/entrega-retirada');
    },
  );

  it('types that could not be read are read again with the next press', async () => {
    const { pagina } = await abrir(ANA, { falhar: { '/endereco/501/': todasAsTentativas(500) } });
    await vejo('Não foi possível carregar as informações do tipo de entrega');
    // Proves that the types are absent now, so that the last wait can only be met by the second
    // reading.
    expect(pagina.textContent).not.toContain('Entrega agendada');
    await apertar(pagina, 'Ir para pagamento');
    await responder('Escolher e agendar entrega', 'Você não escolheu e nem agendou sua entrega!');
    await vejo('Entrega agendada', pagina);
  });

  it('a late answer about the types leaves the loading overlay of another request alone', async () => {
    const { loja, pagina } = await abrir(ANA, { falhar: { '/endereco/501/': todasAsTentativas(500) } });
    await vejo('Não foi possível carregar as informações do tipo de entrega');
    // The failures end before the app is told of the return; otherwise the reading that this
    // starts would fail again.
    loja.ligar({ falhar: {} });
    get(LoadingFacade).setLoading('Estamos conferindo o seu pagamento');
    avisarDeVolta();
    // Waits for the late answer first. Checked any earlier, the overlay would still be there
    // whatever the answer does to it.
    await vejo('Entrega agendada', pagina);
    expect(await agora(get(LoadingFacade).isLoading$)).toBe(true);
  });

  it('after a step back from the payment, "Ir para pagamento" asks only for the slot of another type', async () => {
    const { pagina } = await abrir(ANA);
    await apertar(pagina, 'Ver mais entregas');
    await apertar(pagina, /^Entrega expressa/);
    await vejo('14:00 às 16:00', pagina);
    pagina.querySelector<HTMLElement>('qor-select [role=option]')?.click();
    // The first round changes nothing after the step back, so the second press reaching the
    // payment proves that the slot was kept. The second round then switches to a type without a
    // chosen slot, and the press after the loop must bring up the question.
    for (const outroTipo of [false, true]) {
      await apertar(pagina, 'Ir para pagamento');
      await naPagina('/pagamento');
      get(Location).back();
      await naPagina('/entrega-retirada');
      await abrirPagina('/entrega-retirada'); // waits until the page can be pressed
      if (outroTipo) await apertar(pagina, /^Entrega agendada/);
    }
    await apertar(pagina, 'Ir para pagamento');
    await responder('Escolher e agendar entrega', 'Você não escolheu e nem agendou sua entrega!');
  });

  it('closing the questions makes no purchase; with an answer typed and erased, the payment opens without answers', async () => {
    const pergunta = { id: 41, pergunta: 'Alguma orientação?', tipo: 'texto', insercao: 'pagamento' };
    const { pagina, feitos } = await abrir(ANA, { responder: { '/clientes/perguntas/cd': { data: [pergunta] } } });
    await apertar(pagina, /^Entrega agendada/);
    await vejo('08:00 às 10:00', pagina);
    pagina.querySelector<HTMLElement>('qor-select [role=option]')?.click();
    // A function, not a stored element: the dialog is gone after "Fechar", and the next press on
    // "Ir para pagamento" has to find the new one.
    const perguntas = () => document.querySelector('qor-modal-perguntas');
    await apertar(pagina, 'Ir para pagamento');
    await vejo('Alguma orientação?');
    await apertar(document.body, 'Fechar');
    await espero(() => expect(perguntas()).toBeNull());
    expect(feitos('/compras/add')).toEqual([]);

    await apertar(pagina, 'Ir para pagamento');
    // `expect.fail` throws while the field is missing, which makes `espero` try again.
    const resposta = await espero(() => perguntas()?.querySelector('input') ?? expect.fail('no field'));
    // Typing and then erasing leaves a field that was touched but is empty. Setting `value` from a
    // script fires no event, so each `input` event is sent by hand.
    for (const texto of ['Portão', '']) {
      resposta.value = texto;
      resposta.dispatchEvent(new Event('input'));
    }
    await apertar(document.body, 'Responder');
    await naPagina('/pagamento');
    expect(feitos('/respostas')).toEqual([]);
  });

  it('types and slots that could not be read look neither like none nor like those of the previous address', async () => {
    const { loja, pagina } = await abrir(ANA);
    await vejo('Entrega agendada', pagina);
    // Address 506 is the one labelled "Mãe". Its types and the slots both fail, so each of the two
    // errors can be seen in turn.
    loja.ligar({ falhar: { '/endereco/506/': 500, '/agenda': 500 } });
    await escolher(pagina, /^Mãe/);
    await vejo('Não foi possível carregar os tipos de entrega.', pagina);
    expect(pagina.textContent).not.toContain('Entrega agendada');
    // This `falhar` replaces the earlier one: the types can be read again, while the slots go on
    // failing.
    loja.ligar({ falhar: { '/agenda': 500 } });
    await apertar(pagina, 'Tentar novamente');
    await apertar(pagina, 'Ver mais entregas');
    await apertar(pagina, /^Entrega expressa/);
    await vejo('Não foi possível carregar os horários.', pagina);
    expect(pagina.textContent).not.toContain('não há horários disponíveis');
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Tentar novamente');
    await vejo('Dias e horários disponíveis', pagina);
  });

  it('a type keeps its slots and the chosen one after a visit to another page; a press on the type reads them again', async () => {
    const { pagina, feitos } = await abrir(ANA);
    // Takes the element as a parameter because the test reads the slot from two openings of the
    // page.
    const horario = (em: Element) => em.querySelector<HTMLInputElement>('qor-select input')?.value;
    await apertar(pagina, 'Ver mais entregas');
    await apertar(pagina, /^Entrega expressa/);
    await vejo('14:00 às 16:00', pagina);
    pagina.querySelector<HTMLElement>('qor-select [role=option]')?.click();
    await espero(() => expect(horario(pagina)).toContain('14:00 às 16:00'));

    await abrirPagina('/loja');
    // The wait begins before the page opens and ends after it, so a list that arrives during the
    // opening isn't missed.
    const lista = agora(get(TipoEntregaFacade).tiposDoEndereco$);
    const outraVez = await abrirPagina('/entrega-retirada');
    await lista;
    await espero(() => expect(horario(outraVez)).toContain('14:00 às 16:00'));
    // Still the one request from the first press: the slot shown on the second visit was kept, not
    // read again.
    expect(feitos('/agenda')).toHaveLength(1);
    await apertar(outraVez, /^Entrega expressa/);
    await espero(() => expect(feitos('/agenda')).toHaveLength(2));
  });

  it('if nothing is delivered to the address, a question waits for other questions, and comes again before the payment', async () => {
    const { loja, pagina } = await abrir(ANA);
    const pergunta = 'Não realizamos entrega no endereço selecionado!';
    await vejo('Entrega agendada', pagina);
    // The delay leaves time to open the other question before the types of "Ilha" arrive.
    loja.ligar({ demorar: { '/endereco/507/': 300 } });
    await escolher(pagina, /^Ilha/);
    get(DialogService).perguntar({ title: 'Outra pergunta', buttonConfirmText: 'Ok' }).subscribe();
    // Once the list has shrunk to one type, the answer is in, and the page's own question has to
    // wait behind the open one.
    await ate(get(TipoEntregaFacade).tiposEntregas$, ({ length }) => length === 1);
    await responder('Ok', 'Outra pergunta');
    await vejo(pergunta);
    get(OverlaysService).dismissUppermost(); // simulates the phone's back button, which closes the question

    await apertar(pagina, 'Ir para pagamento');
    await responder('Escolher e agendar entrega', 'Você não escolheu e nem agendou sua entrega!');
    await responder('Fazer Retirada na Loja', pergunta);
    await vejo('Selecione uma loja que deseja retirar sua compra:', pagina);
    await apertar(pagina, /^Loja Centro/);
    await vejo('Retirada Sem frete Grátis', pagina);
  });

  it('an empty cart costs nothing, and a press on "Ir para pagamento" says that it is empty', async () => {
    const { loja, pagina } = await abrir(ANA);
    const { carrinhos } = loja.mundo.compras;
    const carrinho = carrinhos.do(`cliente ${ANA}`);
    if (carrinho) carrinhos.remover(carrinho); // another device empties the cart
    // The cart was removed only in the store's data, so the app must read it again to notice.
    get(CarrinhoFacade).getCarrinho();
    await ate(get(CarrinhoFacade).qtdItensCarrinho$, (quantidade) => !quantidade);
    await vejo('Total R$ 0,00', pagina);
    await apertar(pagina, 'Ir para pagamento');
    await responder('Ir para a Home', 'O carrinho está vazio.');
  });

  it('a customer without an address is led to the form, which still belongs to the purchase', async () => {
    // The query parameter must still be in the form's URL at the end, as it marks the visit as
    // part of a purchase.
    const { pagina } = await abrir(SEM_ENDERECO, {}, '/entrega-retirada?isFromResumoCompra=true');
    await apertar(pagina, 'Ir para pagamento');
    await naPagina('/entrega-retirada/endereco/novo?isFromResumoCompra=true');
  });
});
