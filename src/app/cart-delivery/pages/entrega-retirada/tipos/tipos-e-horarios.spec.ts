/*
 * Runs the app against a demo store and follows the customer through address, type and slot of a
 * delivery. A test prepares carts and purchases directly in `loja.mundo`, logs in, then presses
 * buttons and waits for pages and dialogs. Delays, failures and fixed answers are switched on with
 * `loja.ligar`. The order matters: what the app should find at login has to exist before `entrar`.
 */
import { Location } from '@angular/common';
import { Router } from '@angular/router';
import { firstValueFrom, ReplaySubject } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { IsApp } from '@app/core/environment/tokens';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { agenda, criarLoja, type LojaDemo, todasAsTentativas } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  CENTRO,
  CESTA,
  dispositivoNovo,
  entrar,
  get,
  iniciar,
  naPagina,
  NORTE,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * Ids of addresses in the demo store. The tests rely on who delivers there: nobody delivers to
 * CHACARA, and CENTRO, but not NORTE, delivers to MAE.
 */
const [CASA, CHACARA, MAE] = [501, 505, 506];
const AGENDADA = 11;
const ARROZ = 15_100;
const SEM_ENDERECO = 1007;
const corpo = document.body;

/** Makes a purchase for Ana that isn't paid yet. */
const comprarAgendada = ({ mundo: { compras } }: LojaDemo, produtos = [PAO]) => {
  // One unit of each product. The purchase is written straight into the data of the store, and the
  // tests do this before `entrar`, so that the app meets an open purchase at login.
  const linhas = produtos.map((mercadoria_id) => ({ mercadoria_id, quantidade: 1 }));
  const { carrinho_id } = compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, linhas);
  const [horario] = agenda(AGENDADA);
  const pedido = { carrinho_id, endereco_id: CASA, tipo_entrega_id: AGENDADA, taxa_de_servico: null };
  return compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, { ...pedido, data_entrega: horario?.key ?? '' });
};

describe('the delivery page in a wide window', () => {
  it("subtracts the store's discount, even if a link opens this page first", async () => {
    vi.stubGlobal('innerWidth', 1280);
    // Runs even if an assertion fails, so the stubbed width can't leak into the next tests.
    onTestFinished(() => void vi.unstubAllGlobals());
    const { loja } = await abrirLoja([{ provide: IsApp, useValue: false }]);
    loja.ligar({ desconto_da_filial: true });
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 1 }]);
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/entrega-retirada');
    // Reads the first amount that follows the word in the text of the card, so "Descontos R$ 3,00"
    // gives 3. If the card or the line isn't there yet, the result is NaN, which equals no
    // expected number, and `espero` keeps trying.
    const valor = (linha: string) => {
      const texto = pagina.querySelector('qor-card-detalhes-cobranca')?.textContent ?? '';
      return Number(new RegExp(`${linha}[^\\d]*([\\d]+,\\d\\d)`).exec(texto)?.[1]?.replace(',', '.'));
    };
    await espero(() => expect(valor('Descontos')).toBe(3));
    expect(valor('Compra')).toBeGreaterThan(3);
    // The search is case-sensitive, so "Total" isn't found inside "Subtotal". `toBeCloseTo`
    // absorbs the rounding of decimal fractions.
    expect(valor('Total')).toBeCloseTo(valor('Subtotal') - 3);
  });
});

describe('the pages for address, type and slot', () => {
  it.each(['endereco/novo', 'alterar-entrega-retirada', 'alterar-horario'])(
    'ask a visitor to log in: %s',
    async (url) => {
      await abrirLoja();
      await abrirPagina('/loja');
      await abrirPagina(`/entrega-retirada/${url}`);
      // The slashes of the target are encoded in the query: "/entrega-retirada/alterar-horario"
      // becomes "%2Fentrega-retirada%2Falterar-horario".
      await naPagina(`/login?redirectTo=${encodeURIComponent(`/entrega-retirada/${url}`)}`);
    },
  );
});

describe('the types', () => {
  it('lead to the offer of another store if this one does not deliver, unless the customer has refused it', async () => {
    const { loja } = await abrirLoja();
    // Set before `iniciar`, so that the app starts with NORTE as its store.
    loja.ligar({ filial: { centro_distribuicao_padrao_id: NORTE } });
    await iniciar(loja);
    const carrinhos = loja.mundo.compras.carrinhos;
    carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, ANA);
    // Goes through two other pages first, so that the page of the types is entered anew. It looks
    // for a missing delivery in `ionViewWillEnter`, not while it stays open.
    const escolherEntrega = async () => {
      await abrirPagina('/loja');
      await abrirPagina('/resumo-compra');
      return abrirPagina('/entrega-retirada/alterar-entrega-retirada');
    };
    const confirmar = async () => {
      await naPagina('/entrega-retirada');
      await apertar(corpo, 'Confirmar');
    };
    await escolherEntrega();
    await confirmar();
    // Refuses the other store for this address. `outraLojaEntrega$` then emits false, and the next
    // visit shows the question instead of opening the delivery page.
    await responder('Cancelar', 'A confirmação desta alteração');
    await escolherEntrega();
    await responder('Adicionar Novo Endereço', 'Não realizamos entrega no endereço selecionado!');
    await naPagina('/minha-conta/endereco');

    get(EnderecoFacade).selectEnderecoEntrega(CHACARA); // no store delivers there
    await escolherEntrega();
    await responder('Adicionar Novo Endereço', 'Não realizamos entrega no endereço selecionado!');
    await naPagina('/minha-conta/endereco');

    // The refusal above belongs to a pair of address and store, so it doesn't count for this
    // address, and the other store is offered again.
    get(EnderecoFacade).selectEnderecoEntrega(MAE);
    await escolherEntrega();
    await confirmar();
    await responder('Sim', 'A confirmação desta alteração');
    await naPagina('/resumo-compra');
    expect(carrinhos.do(`cliente ${ANA}`)?.centro).toBe(CENTRO);
  });
});

describe('an open purchase', () => {
  it('is asked about if the customer wants to choose another address, or to delete one', async () => {
    const { loja } = await abrirLoja();
    comprarAgendada(loja);
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/entrega-retirada');
    await apertar(pagina, /^Mãe/);
    await apertar(pagina, 'Confirmar');
    // Declining must leave everything as it was, so the address is still "Casa" and not the one
    // that was marked.
    await responder('Agora não', 'Compra não finalizada');
    expect((await agora(get(EnderecoFacade).enderecoEntrega$))?.titulo).toBe('Casa');

    get(EnderecoFacade).selectEndereco(MAE);
    await apertar(await abrirPagina('/minha-conta/endereco'), 'Excluir');
    await responder('Agora não', 'Compra não finalizada');
  });

  it.each([
    { quando: 'are there', demora: 0 },
    { quando: 'come late', demora: 1500 },
  ])('can go to another address if its own gets no more deliveries; the addresses $quando', async ({ demora }) => {
    const { loja } = await abrirLoja();
    comprarAgendada(loja);
    await entrar(loja, ANA);
    // An empty list of types is enough to raise the question, because `every` is true for it, and
    // an open purchase counts as a destination even without an address. The delay covers the case
    // in which the addresses arrive late.
    loja.ligar({
      demorar: { '/enderecos': demora },
      responder: { 'peso_itens=': { data: [] }, '/cep/01001000/entrega': { data: [] } },
    });
    await iniciar(loja); // a reload
    await abrirPagina('/entrega-retirada/alterar-entrega-retirada');
    await responder('Selecionar outro Endereço', 'Não realizamos entrega no endereço selecionado!');

    // The step from purchase to cart happens in `devolverCompra`, which opens this page only after
    // a navigation has ended on the summary or the shop.
    await naPagina('/entrega-retirada');
    const pagina = await abrirPagina('/entrega-retirada');
    // The delivery page asks the same question by itself, since the fixed answers above are still
    // in force.
    await responder('Selecionar outro Endereço', 'Não realizamos entrega no endereço selecionado!');
    await apertar(pagina, /^Mãe/);
    await apertar(pagina, 'Confirmar');
    await responder('Sim', 'troca do endereço');
    await naPagina('/resumo-compra');
    // The one product of the purchase has to survive the way back into a cart.
    expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.linhas).toHaveLength(1);
    expect((await agora(get(EnderecoFacade).enderecoEntrega$))?.titulo).toBe('Mãe');
  });

  it.each([
    { caso: 'something is sold out' },
    { caso: 'the first try fails', falhar: { '/incluir_compra_anterior': [500] } },
  ])('moves to another store with all its products, though another device has a cart and $caso', async ({ falhar }) => {
    const { loja } = await abrirLoja();
    const { catalogo, compras } = loja.mundo;
    comprarAgendada(loja, [PAO, ARROZ]);
    // Stands for the cart of the other device. Its line must be kept beside those of the purchase,
    // not replaced by them.
    compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 3 }]);
    // ARROZ is part of the purchase but can't be taken along. The app reports it under "Produto
    // Indisponível", and the merged cart has only CESTA and PAO.
    catalogo.existente(ARROZ, CENTRO).disponivel = false;
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/entrega-retirada');
    for (const passo of ['Retirada', /^Loja Norte/]) await apertar(pagina, passo);
    if (falhar) {
      // Each status in the list is used up by one request, so the first try gets the 500 and the
      // second press of "Confirmar" succeeds.
      loja.ligar({ falhar });
      await apertar(pagina, 'Confirmar');
      await responder('Sim', 'A confirmação desta alteração');
      await espero(() => expect(loja.recusas).toHaveLength(1));
      // The second press must not meet the first try while it is still running, so wait until the
      // purchase is no longer being ended and the dialog is gone.
      await ate(get(CompraEmProcessoFacade).encerrando$, (encerrando) => !encerrando);
      await espero(() => expect(corpo.querySelector('qor-dialog')).toBeNull());
      // A failed move must not cost the customer the purchase: it is still open and can be moved
      // again.
      expect(compras.aberta(ANA)).toBeDefined();
    }
    await apertar(pagina, 'Confirmar');
    await responder('Sim', 'A confirmação desta alteração');
    await responder('Não, obrigado!', 'Produto Indisponível');
    const carrinho = compras.carrinhos.do(`cliente ${ANA}`);
    expect(carrinho?.centro).toBe(NORTE);
    // `toMatchObject` also compares the length of an array, so an extra line for ARROZ would fail
    // here.
    expect(carrinho?.linhas).toMatchObject([
      { mercadoria_id: CESTA, quantidade: 3 },
      { mercadoria_id: PAO, quantidade: 1 },
    ]);
  });

  it('does not move to another store after the next login, if the login ended during the move', async () => {
    const { loja } = await abrirLoja();
    const { compras } = loja.mundo;
    comprarAgendada(loja);
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/entrega-retirada');
    for (const passo of ['Retirada', /^Loja Norte/, 'Confirmar']) await apertar(pagina, passo);
    // The 401 arrives in the middle of the move and ends the login, which leaves the move half
    // done.
    loja.ligar({ falhar: { '/compra-em-processo': [401] } });
    await responder('Sim', 'A confirmação desta alteração');
    await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
    await entrar(loja, ANA);
    // The purchase has to be read again after the new login, or the payment page would have
    // nothing to go back from.
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
    await apertar(await abrirPagina('/pagamento'), 'Voltar');
    await responder('Sim, desejo voltar!');
    await naPagina('/resumo-compra');
    // A move left over from the first login would start with some delay. There is no event to wait
    // for if nothing should happen, so give it a moment before looking at the cart.
    await pausa(300);
    expect(compras.carrinhos.do(`cliente ${ANA}`)?.centro).toBe(CENTRO);
  });
});

describe('the form for an address that is missing', () => {
  it.each(['Voltar', 'the browser'])('can be left by %s', async (saida) => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(`cliente ${SEM_ENDERECO}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, SEM_ENDERECO);
    await abrirPagina('/loja');
    await abrirPagina('/resumo-compra');
    await get(Router).navigateByUrl('/entrega-retirada/alterar-entrega-retirada');
    await naPagina('/minha-conta/endereco');
    const formulario = await abrirPagina('/minha-conta/endereco');
    if (saida === 'Voltar') await apertar(formulario, saida);
    else get(Location).back();
    // Going back from the form passes the page of the types. That page sees that it was reached by
    // a step in the history and goes back once more, instead of opening the form again.
    await naPagina('/resumo-compra');
    // The address could still change after the first match, so look again a little later to see
    // that the form doesn't return.
    await pausa(300);
    await naPagina('/resumo-compra');
  });

  it('opens each time, whatever page the customer comes from', async () => {
    const { loja } = await abrirLoja();
    await entrar(loja, SEM_ENDERECO);
    // These are steps forward, not back, so the form has to open both times. The second round
    // shows that the first visit doesn't suppress it.
    for (const pagina of ['/loja', '/ofertas']) {
      await abrirPagina(pagina);
      await get(Router).navigateByUrl('/entrega-retirada/alterar-entrega-retirada');
      await naPagina('/minha-conta/endereco');
    }
  });
});

describe('the slots', () => {
  it('can be left by "Confirmar" again after a step back, with the slot that was chosen before', async () => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, ANA);
    await abrirPagina('/resumo-compra');
    await apertar(await abrirPagina('/entrega-retirada/alterar-entrega-retirada'), /^Entrega expressa/);
    await naPagina('/entrega-retirada/alterar-horario');
    const horarios = await abrirPagina('/entrega-retirada/alterar-horario');
    await apertar(horarios, /^14:00/);
    await apertar(horarios, 'Confirmar');
    await naPagina('/resumo-compra');
    get(Location).back();
    await naPagina('/entrega-retirada/alterar-horario');
    // No slot is pressed this time: "Confirmar" has to work with the 14:00 that was chosen before
    // the step back.
    await apertar(await abrirPagina('/entrega-retirada/alterar-horario'), 'Confirmar');
    await naPagina('/resumo-compra');
  });

  it('send one request, however often the customer presses "Confirmar" before its answer', async () => {
    const { loja, feitos } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, ANA);
    loja.ligar({ parametros: { pin_ativo: true } });
    await iniciar(loja); // a reload: the app forgets that Ana's phone number is validated
    await apertar(await abrirPagina('/entrega-retirada/alterar-entrega-retirada'), /^Entrega expressa/);
    await naPagina('/entrega-retirada/alterar-horario');
    const horarios = await abrirPagina('/entrega-retirada/alterar-horario');
    await apertar(horarios, /^14:00/);
    // Holds the answer back long enough for the next press to fall before it.
    loja.ligar({ demorar: { '/clientes/otp': 2000 } });
    // Earlier steps may have sent such requests too, so count from here.
    const antes = feitos('/clientes/otp').length;
    await apertar(horarios, 'Confirmar');
    await espero(() => expect(feitos('/clientes/otp')).toHaveLength(antes + 1));
    await apertar(horarios, 'Confirmar', 2);
    await naPagina('/resumo-compra');
    expect(feitos('/clientes/otp')).toHaveLength(antes + 1);
  });

  it('and their types are read again after a failure, or with a press; a failure never looks like an empty list', async () => {
    const { loja } = await abrirLoja();
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, ANA);
    // `todasAsTentativas` gives one failure for each automatic try, so a read fails for good. The
    // types get one failure more, which is used up by the read after the first `avisarDeVolta`;
    // the second one succeeds.
    loja.ligar({ falhar: { 'peso_itens=': [...todasAsTentativas(503), 503], '/agenda': todasAsTentativas(503) } });
    const tipos = await abrirPagina('/entrega-retirada/alterar-entrega-retirada');
    await vejo('Não foi possível carregar os tipos de entrega.', tipos);
    avisarDeVolta();
    await espero(() => expect(loja.recusas).toHaveLength(todasAsTentativas(503).length + 1));
    avisarDeVolta();
    await apertar(tipos, /^Entrega expressa/);
    const horarios = await abrirPagina('/entrega-retirada/alterar-horario');
    await vejo('Não foi possível carregar os horários.', horarios);
    // An empty agenda has its own text. Showing it after a failure would tell the customer that
    // there are no slots, although nobody knows.
    expect(horarios.textContent).not.toContain('não há horários disponíveis');
    await apertar(horarios, 'Tentar novamente');
    await apertar(horarios, /^14:00/);
    await apertar(horarios, 'Confirmar');
    await naPagina('/resumo-compra');
  });

  it('lead back to the types if a "+" that was pressed in the cart is answered only here', async () => {
    dispositivoNovo();
    // Built by hand instead of with `abrirLoja`, because the hook has to be in place before the
    // app starts.
    const loja = criarLoja();
    // Replays its value, so a change of the cart that is sent after the release passes at once
    // instead of hanging.
    const resposta$ = new ReplaySubject<void>(1);
    loja.http.addHook('preHandler', async ({ url }) => {
      if (url.includes('/atualizar_item')) await firstValueFrom(resposta$);
    });
    await iniciar(loja);
    loja.ligar({ valor_minimo: 5 });
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 2 }]);
    await entrar(loja, ANA);
    const carrinho = await abrirPagina('/carrinho');
    // The request for this "+" hangs in the hook until `resposta$` emits, while the customer goes
    // on to the slots.
    await apertar(carrinho, 'Aumentar quantidade');
    await apertar(carrinho, /Finalizar Compra/);
    await naPagina('/resumo-compra');
    await apertar(await abrirPagina('/entrega-retirada/alterar-entrega-retirada'), /^Entrega expressa/);
    await naPagina('/entrega-retirada/alterar-horario');
    await apertar(await abrirPagina('/entrega-retirada/alterar-horario'), /^14:00/);
    // The cart changes only now, after type and slot were chosen for the old one. The customer has
    // to choose a type again for the new contents.
    resposta$.next();
    await naPagina('/entrega-retirada/alterar-entrega-retirada');
    await apertar(await abrirPagina('/entrega-retirada/alterar-entrega-retirada'), /^Entrega expressa/);
    await apertar(await abrirPagina('/entrega-retirada/alterar-horario'), /^14:00/);
  });

  it('lead to the shop if another tab has paid the purchase', async () => {
    const { loja } = await abrirLoja();
    const compra = comprarAgendada(loja);
    await entrar(loja, ANA);
    await apertar(await abrirPagina('/entrega-retirada/alterar-horario'), /^08:00/);
    // Changes the purchase in the data of the store, behind the app's back. A browser sends a
    // `storage` event only to the other tabs, so the test dispatches it by hand to play the part
    // of the second tab.
    compra.compra_status_id = CompraStatus.AGUARDANDO_SEPARACAO;
    window.dispatchEvent(new StorageEvent('storage', { key: 'compra-mudou' }));
    await naPagina('/loja');
  });

  it('lead to the types after a reload, which forgets the chosen type', async () => {
    const { loja } = await abrirLoja();
    await entrar(loja, ANA);
    // No type has been chosen since the login, which is the same state as after a reload.
    await abrirPagina('/entrega-retirada/alterar-horario');
    await naPagina('/entrega-retirada/alterar-entrega-retirada');
  });
});
