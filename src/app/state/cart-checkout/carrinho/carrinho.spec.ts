/*
 * Runs the app against a demo store and checks that both end up with the same cart, whatever order
 * taps, answers, failures, logins and reloads come in. A test sets up the store's data, starts the
 * app with `iniciar`, and acts through the facades or through `cartao`, which behaves like a
 * product card. `loja.ligar` makes requests slow, failing or unanswered, and counts only for what
 * is requested afterwards, so its place among the steps matters. The result is read from two
 * sides: `naLoja` looks into the store's own data and `naTela` into the app's state, and `termina`
 * waits until they agree. Calling `iniciar` a second time in a test acts as a reload: the login is
 * kept, the state begins again.
 */
import { HttpBackend, type HttpResponse } from '@angular/common/http';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { firstValueFrom, map, Subject } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type ComboCarrinho } from '@app/core/models/item-carrinho';
import { MessageService } from '@app/core/overlays/message.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CarrinhoGuard } from '@app/state/cart-checkout/carrinho/carrinho.guard';
import { ItensAdicionadosService } from '@app/state/cart-checkout/carrinho/itens-adicionados.service';
import { MudancaDeLojaFacade } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.facade';
import { MudancaDeLojaModule } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.module';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';
import { criarLoja, type LojaDemo } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  agora,
  ate,
  AUTONOMA,
  CENTRO,
  CESTA,
  dispositivoNovo,
  eventos,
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
 * Names the owner of a cart in the demo store. Purchases name the same customer by the bare number
 * 1001.
 */
const ANA = 'cliente 1001';
/**
 * A quantity that the demo store refuses, so a change to it has to be undone on the screen.
 */
const DEMAIS = 50;
const EM_PROCESSO = 16;
const CERVEJA = 9005;
/**
 * Ids of two earlier purchases. Repeating the first adds 10 loaves, and repeating the second adds
 * 12 beers.
 */
const [DEZ_PAES, DOZE_CERVEJAS] = [8704, 8705];

/**
 * Returns as soon as the token is stored. The customer's data and cart may still be on their way,
 * so a test that needs them waits for `logada` or `carrinho$` as well.
 */
const entrar = async () => {
  get(ClienteFacade).login({ usuario: 'ana@mercado-demo.example', password: 'segredo1', captchaToken: '' });
  await espero(() => expect(localStorage.getItem('cliente-token')).toBeTruthy());
};
const logada = () => ate(get(ClienteFacade).isLogged$, Boolean);
/**
 * The owner's name for a visitor's cart. The session id may not have arrived yet: `expect.fail`
 * throws, and `espero` then tries again until there is one.
 */
const anonima = () => espero(() => `sessao ${localStorage.getItem('sessao-id') ?? expect.fail('no session')}`);

type Quantidades = Record<number, number>;
/**
 * Two lines with the same product leave only the later one in the result. A test with such lines
 * has to look at the lines themselves.
 */
const quantidades = (linhas: { mercadoria_id: number; quantidade: number }[] = []): Quantidades =>
  Object.fromEntries(linhas.map(({ mercadoria_id, quantidade }) => [mercadoria_id, quantidade]));
/**
 * An owner without a cart gives `{}`, the same as an empty cart.
 */
const naLoja = (loja: LojaDemo, dono = ANA) => quantidades(loja.mundo.compras.carrinhos.do(dono)?.linhas);
const naTela = () =>
  firstValueFrom(get(CarrinhoItensFacade).itens$.pipe(map((itens) => quantidades(Object.values(itens)))));
/** Waits until the screen and the store both have exactly these products in the cart. */
const termina = async (loja: LojaDemo, esperado: Quantidades, dono = ANA) => {
  // Both sides are checked in one attempt, so they have to be right at the same time and not one
  // after the other.
  await espero(async () => {
    expect(naLoja(loja, dono)).toEqual(esperado);
    expect(await naTela()).toEqual(esperado);
  });
  // `espero` stops at the first match, which may be a passing one. An answer that comes late and
  // puts an old quantity back is caught by the second check.
  await pausa(100);
  expect(naLoja(loja, dono)).toEqual(esperado);
  expect(await naTela()).toEqual(esperado);
};

/** If the cart is empty, the page's guard opens the shop instead. */
const irAoResumo = () => {
  // The second route accepts any other address, so the guard's redirect to `/loja` succeeds and
  // the test can see where it ended.
  get(Router).resetConfig([
    { path: 'resumo-compra', canActivate: [CarrinhoGuard], children: [] },
    { path: '**', children: [] },
  ]);
  // Not awaited, since the guard answers only when the cart is known or has failed. The tests wait
  // for the resulting page instead.
  void get(Router).navigateByUrl('/resumo-compra');
};

/** Stands in for a product card, which counts the presses itself until the quantity in the cart is known. */
const cartao = (mercadoria_id: number) => {
  const itens = get(CarrinhoItensFacade);
  let linha: { item_id: number; quantidade: number } | undefined;
  let conta = 0;
  itens.produtosNoCarrinho$.subscribe((produtos) => {
    const nova = produtos[mercadoria_id];
    // The count follows the cart only if the cart's quantity differs from the one seen before. Two
    // taps on an unknown cart make the count 2; an emission still without the line leaves it at 2,
    // and a line with 7 then makes it 7.
    if (nova?.quantidade !== linha?.quantidade) conta = nova?.quantidade ?? 0;
    linha = nova;
  });
  const mudar = (quantidade: number) => {
    // Has to come before `conta` is overwritten: afterwards the two would be equal and no change
    // would count as an increase.
    const isMais = quantidade > conta;
    conta = quantidade;
    // The quantity sent is the new total, not the difference. Until the product has a line, its
    // own id serves as the line's id.
    itens.setItemCarrinho({ mercadoria_id, quantidade, tipo: 1, item_id: linha?.item_id ?? mercadoria_id }, isMais);
  };
  return { mudar, tocar: (diferenca: number) => mudar(conta + diferenca), conta: () => conta };
};

describe('cart', () => {
  beforeEach(dispositivoNovo);

  // The cart is put into the store before the login, so that the app finds it when it reads Ana's
  // cart. Waiting for the line matters: the tests that follow count from a known quantity of 1.
  const comPao = async () => {
    const loja = criarLoja();
    await iniciar(loja, [importProvidersFrom(CompraStateModule, MudancaDeLojaModule)]);
    loja.mundo.compras.carrinhos.criar(ANA, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar();
    await ate(get(CarrinhoItensFacade).produtosNoCarrinho$, (produtos) => PAO in produtos);
    return loja;
  };

  it('counts every tap, and never steps back, while the store answers late', async () => {
    const loja = await comPao();
    // The answers take unequal times, so old quantities arrive while newer taps are still waiting
    // to be sent.
    loja.ligar({ demorar: { '/atualizar_item': [70, 20, 45], '/itens-completo': [90, 30] } });
    const [pao, cesta] = [cartao(PAO), cartao(CESTA)];
    const toques = [
      [pao, 1],
      [cesta, 1],
      [cesta, 1],
      [pao, 1],
      [pao, -1],
      [cesta, 1],
      [pao, 1],
      [cesta, 1],
      [cesta, -1],
      [pao, 1],
    ] as const;
    // The cards' own starting counts: one loaf in the cart, no basket yet.
    const esperado = new Map([
      [pao, 1],
      [cesta, 0],
    ]);
    for (const [vez, [card, diferenca]] of toques.entries()) {
      // Reads the cart again just before the second, sixth and tenth taps, so that the lines read
      // may be older than the taps.
      if (vez % 4 === 1) get(CarrinhoFacade).getAllCarrinho();
      card.tocar(diferenca);
      esperado.set(card, (esperado.get(card) ?? 0) + diferenca);
      await pausa(25);
      // Both cards are checked after a tap on either, because an answer about one product could
      // also set the other one back.
      for (const [um, conta] of esperado) expect(um.conta(), `after tap ${vez + 1}`).toBe(conta);
    }
    // The loaves go 1 + 1 + 1 - 1 + 1 + 1 = 4, and the baskets 0 + 1 + 1 + 1 + 1 - 1 = 3.
    await termina(loja, { [PAO]: 4, [CESTA]: 3 });
    expect(loja.recusas).toEqual([]);
  });

  it('counts the first product once, though the cart is read while that product is on its way', async () => {
    const loja = criarLoja();
    await iniciar(loja);
    const dono = await anonima();
    loja.ligar({ demorar: { '/atualizar_item': [400] } });
    const pao = cartao(PAO);
    pao.tocar(1);
    // The store already has the loaf, while its answer is held back for 400 ms. A read that starts
    // now finds the loaf and the app still has the same change open: adding both up would show 2.
    await espero(() => expect(naLoja(loja, dono)).toEqual({ [PAO]: 1 }));
    get(CarrinhoFacade).getAllCarrinho();
    await ate(get(CarrinhoItensFacade).itens$, (itens) => Object.keys(itens).length > 0);
    expect(await naTela()).toEqual({ [PAO]: 1 });
    pao.tocar(1);
    await termina(loja, { [PAO]: 2 }, dono);
    // Checks once more after the last answer, which must not count the loaf again either.
    await ate(get(CarrinhoItensFacade).tudoRespondido$, Boolean);
    await termina(loja, { [PAO]: 2 }, dono);
  });

  // `fica` is the last quantity that the store accepts. For 3, 50, 3, 50 that is 3, and for a lone
  // 50 it is the 1 that the cart began with.
  it.each([
    { mudancas: [DEMAIS], fica: 1 },
    { mudancas: [DEMAIS, DEMAIS + 1], fica: 1 },
    { mudancas: [2, DEMAIS], fica: 2 },
    { mudancas: [DEMAIS, 3], fica: 3 },
    { mudancas: [3, DEMAIS, 3, DEMAIS], fica: 3 },
  ])('shows $fica after the changes $mudancas, of which the store refuses some', async ({ mudancas, fica }) => {
    const loja = await comPao();
    const pao = cartao(PAO);
    for (const quantidade of mudancas) pao.mudar(quantidade);
    // Before the store has answered, the screen shows the latest wish, even one that will be
    // refused.
    expect(await naTela()).toEqual({ [PAO]: mudancas.at(-1) });
    // Without this wait, a case such as 50 and then 3 could pass before the refusal has had its
    // effect.
    await espero(() => expect(loja.recusas.length).toBeGreaterThan(0));
    await termina(loja, { [PAO]: fica });
  });

  it('sends the next change when one hangs, and shows the hanging one too once it is answered', async () => {
    const loja = await comPao();
    const { carrinhos } = loja.mundo.compras;
    // Nothing is emitted on this subject, so the next request, which is the change to the loaves,
    // hangs and doesn't reach the demo store.
    const resposta$ = new Subject<HttpResponse<unknown>>();
    vi.spyOn(TestBed.inject(HttpBackend), 'handle').mockReturnValueOnce(resposta$);
    // The fake clock also moves on with real time, because `espero` and `pausa` would otherwise
    // stand still. The jump of 25 seconds below then costs no real waiting.
    vi.useFakeTimers({ shouldAdvanceTime: true });
    onTestFinished(() => void vi.useRealTimers());
    cartao(PAO).tocar(1);
    cartao(CESTA).tocar(1);
    await vi.advanceTimersByTimeAsync(25_000);
    await termina(loja, { [PAO]: 1, [CESTA]: 1 });
    // Plays the store that carried out the hanging change after all. The request then ends without
    // a body, so the quantity 2 can't come from the answer and has to be read from the store.
    carrinhos.mudar(carrinhos.do(ANA) ?? expect.fail('no cart'), { mercadoria_id: PAO, quantidade: 2 });
    resposta$.complete();
    await termina(loja, { [PAO]: 2, [CESTA]: 1 });
  });

  // Neither reply says what is in the cart now. The tap is therefore taken back, from 2 to 1, with
  // one error message and no success message.
  it.each([{ success: true }, { data: [] }])('reports nothing as added when the reply is only %o', async (resposta) => {
    const loja = await comPao();
    const sucesso = vi.spyOn(get(MessageService), 'openSuccessMessage');
    const recusa = vi.spyOn(get(MessageService), 'openErrorMessage');
    loja.ligar({ responder: { '/atualizar_item': resposta } });
    cartao(PAO).tocar(1);
    await ate(get(CarrinhoItensFacade).tudoRespondido$, Boolean);
    expect(await naTela()).toEqual({ [PAO]: 1 });
    expect(sucesso).not.toHaveBeenCalled();
    expect(recusa).toHaveBeenCalledTimes(1);
  });

  it('counts what is tapped on top of what is bought, not of a gift of the same product', async () => {
    const loja = await comPao();
    const linhas = [
      { mercadoria_id: PAO, quantidade: 3 },
      { mercadoria_id: PAO, quantidade: 1, brinde: true },
    ];
    // Gives Ana a cart with a bought line and a gift line of the same product. The new start makes
    // the lines unknown again when the first tap comes.
    loja.mundo.compras.carrinhos.criar(ANA, CENTRO, linhas);
    await iniciar(loja);
    const pao = cartao(PAO);
    const tem = (quantidade: number) =>
      espero(() => {
        // Compares the lines in their order, as `quantidades` would keep only the gift's line.
        const comprados = loja.mundo.compras.carrinhos.do(ANA)?.linhas.map((linha) => linha.quantidade);
        expect(comprados).toEqual([quantidade, 1]);
      });
    pao.tocar(1); // the cart's lines aren't known yet
    await tem(4);
    await ate(get(CarrinhoItensFacade).tudoRespondido$, Boolean);
    // The card had counted 1 on its own. Once the lines are known it has to show 3 + 1 = 4,
    // without the gift.
    expect(pao.conta()).toBe(4);
    pao.tocar(-1);
    await tem(3);
  });

  it('counts a product apart from a combo whose offer has the same id', async () => {
    const loja = await comPao();
    const itens = get(CarrinhoItensFacade);
    const [pao] = Object.values(await agora(itens.itens$));
    const combo = { produtos: [] } as Partial<ComboCarrinho> as ComboCarrinho;
    // The combo is put into the app's state only. The store knows nothing of it, so it is gone
    // from the lines at the end, once they follow the store again.
    itens.setItens([{ ...(pao ?? expect.fail('no line')), item_id: 1, mercadoria_id: CESTA, quantidade: 5, combo }]);
    cartao(CESTA).tocar(1);
    expect(await agora(itens.combosNoCarrinho$)).toMatchObject({ [CESTA]: { quantidade: 5 } });
    expect(await agora(itens.produtosNoCarrinho$)).toMatchObject({ [CESTA]: { quantidade: 1 } });
    await termina(loja, { [PAO]: 1, [CESTA]: 1 });
  });

  it('brings the lines back when the cart can not be removed, and puts no refused change into the next', async () => {
    const loja = await comPao();
    cartao(CESTA).mudar(DEMAIS);
    await espero(() => expect(loja.recusas).toHaveLength(1));
    // Waits for the total to be 1, which is the cart after the refused 50. The id is needed for
    // the removal and for the address that is to fail.
    const { carrinho_id = 0 } = await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);

    loja.ligar({ falhar: { [`/carrinhos/${carrinho_id}`]: 500 } });
    // Asks twice, like a double press. The second request must not make the app forget the lines
    // that it has to bring back.
    get(CarrinhoFacade).removerCarrinho(carrinho_id);
    get(CarrinhoFacade).removerCarrinho(carrinho_id);
    // The lines disappear at once, before the store has answered, and return when the removal
    // fails.
    expect(await naTela()).toEqual({});
    await termina(loja, { [PAO]: 1 });

    loja.ligar({ falhar: {} });
    // Clears the refusals so far, so that the last check shows only what the second removal
    // causes. A leftover change to 50 would appear here.
    loja.recusas.length = 0;
    get(CarrinhoFacade).removerCarrinho(carrinho_id);
    await termina(loja, {});
    expect(loja.recusas).toEqual([]);
  });

  it('is read again after a gap, whatever page is open', async () => {
    const loja = await comPao();
    const { carrinhos } = loja.mundo.compras;
    // Changes the cart behind the app's back. The screen can show 3 only after a new read.
    carrinhos.mudar(carrinhos.do(ANA) ?? expect.fail('no cart'), { mercadoria_id: PAO, quantidade: 3 });
    loja.ligar({ falhar: { 'GET /carrinhos': 503 } });
    get(CarrinhoFacade).getAllCarrinho();
    await ate(get(CarrinhoItensFacade).naoLido$, Boolean);
    loja.ligar({ falhar: {} });
    avisarDeVolta();
    await termina(loja, { [PAO]: 3 });
    // The total is kept apart from the lines, so this proves that the cart itself was read again
    // too.
    expect(await agora(get(CarrinhoFacade).qtdItensCarrinho$)).toBe(3);
  });

  // A browser sends `storage` only to other tabs, and `pageshow` with `persisted` when it brings
  // back a page from its cache. The test therefore dispatches both itself.
  it.each([
    { quem: 'another tab', evento: new StorageEvent('storage', { key: 'compra-mudou' }) },
    { quem: 'a newer start in this tab', evento: new PageTransitionEvent('pageshow', { persisted: true }) },
  ])('shows what $quem has changed, notes included', async ({ evento }) => {
    const loja = await comPao();
    const linha = loja.mundo.compras.carrinhos.do(ANA)?.linhas[0] ?? expect.fail('no line');
    Object.assign(linha, { quantidade: 3, observacao: 'Bem assado' });
    window.dispatchEvent(evento);
    await ate(
      get(CarrinhoItensFacade).produtosNoCarrinho$,
      ({ [PAO]: pao }) => pao?.quantidade === 3 && pao.observacao === 'Bem assado',
    );
  });

  it('holds both taps of a double tap when the customer confirms the store before the store has answered', async () => {
    const loja = criarLoja();
    await iniciar(loja);
    await entrar();
    // Waits until the app knows that Ana has no products in a cart. The tap then leads to the
    // choice of a store.
    await ate(get(CarrinhoFacade).carrinho$, () => true);
    loja.ligar({ demorar: { '/atualizar_item': 150 } });
    const pao = cartao(PAO);
    pao.tocar(1);
    pao.tocar(1);
    await naPagina('/entrega-retirada');
    get(CdFacade).confirmarCd();
    // The taps ask for totals of 1 and then 2. One lost tap would leave 1, and counting both
    // totals would give 3.
    await termina(loja, { [PAO]: 2 });
  });

  it('gets the product that the customer has confirmed a store for, not one from a choice that was left', async () => {
    const loja = criarLoja();
    await iniciar(loja);
    await entrar();
    await ate(get(CarrinhoFacade).carrinho$, () => true);
    cartao(PAO).tocar(1);
    await naPagina('/entrega-retirada');
    // Tells the app that the page has been entered, as Ionic does, so that leaving it afterwards
    // counts as giving up the choice.
    dispatchEvent(new Event('ionViewDidEnter'));
    await get(Router).navigateByUrl('/loja');

    await get(Router).navigateByUrl('/entrega-retirada');
    // Confirms a store on a visit that no product has led to. The loaf from the abandoned visit
    // must not be added now.
    get(CdFacade).confirmarCd();
    await get(Router).navigateByUrl('/loja');
    cartao(CESTA).tocar(1);
    await naPagina('/entrega-retirada');
    get(CdFacade).confirmarCd();
    await termina(loja, { [CESTA]: 1 });
  });

  it('forgets a purchase that could not be repeated', async () => {
    const loja = criarLoja();
    await iniciar(loja, [importProvidersFrom(CompraStateModule)]);
    await entrar();
    await ate(get(CarrinhoFacade).carrinho$, () => true);
    loja.ligar({ falhar: { '/carrinhos/incluir': 422 } });
    get(CompraFacade).repetirCompra(8704);
    await naPagina('/entrega-retirada');
    get(CdFacade).confirmarCd();
    await espero(() => expect(loja.recusas).toHaveLength(1));
    loja.ligar({ falhar: {} });

    cartao(CESTA).tocar(1);
    await pausa(100);
    // If the refused purchase were still remembered, this confirmation would add its 10 loaves
    // next to the basket.
    get(CdFacade).confirmarCd();
    await termina(loja, { [CESTA]: 1 });
  });

  it('gets a repeated purchase once, though the customer presses again before the dialog can be seen', async () => {
    const loja = await comPao();
    const repetir = (compraId: number) => get(CompraFacade).repetirCompra(compraId);
    const dialogo = vi.spyOn(get(ItensAdicionadosService), 'oferecerFinalizarCompra');
    // The first time the dialog is due, both purchases are repeated instead of showing it. The
    // beers are the same purchase again and are ignored, while the loaves are a different one and
    // are added: 1 + 10 = 11 loaves, and still 12 beers.
    dialogo.mockImplementationOnce(() => void setTimeout(() => [DOZE_CERVEJAS, DEZ_PAES].forEach(repetir)));
    repetir(DOZE_CERVEJAS);
    await espero(() => expect(dialogo).toHaveBeenCalledTimes(2));
    expect(naLoja(loja)).toEqual({ [PAO]: 11, [CERVEJA]: 12 });
    // Presses again on each attempt until a press is accepted. The total of 24 shows that the
    // purchase can be repeated later, and that the extra presses add nothing.
    await espero(() => {
      repetir(DOZE_CERVEJAS);
      expect(naLoja(loja)).toEqual({ [PAO]: 11, [CERVEJA]: 24 });
    });
  });

  it('gets a repeated purchase though the answer is lost, and offers no substitute for a gift', async () => {
    const loja = await comPao();
    const compra = loja.mundo.compras.todas.find(({ id }) => id === DOZE_CERVEJAS) ?? expect.fail('no purchase');
    // Adds a gift of another product to the purchase. The message of success has to appear
    // although that gift is part of what was bought.
    compra.produtos.push(...compra.produtos.map((cerveja) => ({ ...cerveja, produto_id: CESTA, brinde: true })));
    loja.ligar({ perder: { '/incluir_compra_anterior': 1 } });
    get(CompraFacade).repetirCompra(DOZE_CERVEJAS);
    await vejo('Itens adicionados ao carrinho!');
  });

  it('reports the products of a repeated purchase once, though it is read again meanwhile', async () => {
    const loja = await comPao();
    const ler = vi.spyOn(get(CarrinhoFacade), 'getCarrinho');
    loja.ligar({ demorar: { 'GET /carrinhos': 200 } });
    get(CompraFacade).repetirCompra(DEZ_PAES);
    await espero(() => expect(ler).toHaveBeenCalledWith(true));
    // This read doesn't ask for a report and starts while the first is still under way. The
    // reducer keeps `enviaGa4` true until the report is made, so the request isn't lost.
    get(CarrinhoFacade).getAllCarrinho();
    // The event has the cart's whole line, 1 + 10 = 11 loaves, and not only the 10 that were
    // added.
    await espero(() => expect(eventos('add_to_cart')).toMatchObject([{ items: [{ item_id: PAO, quantity: 11 }] }]));
    get(CarrinhoFacade).getAllCarrinho();
    // Longer than the 200 ms that a read takes, so a second report would have arrived by now.
    await pausa(400);
    expect(eventos('add_to_cart')).toHaveLength(1);
  });

  it.each([
    { ate: 'removes it', centro: CENTRO, linhas: { [PAO]: 1, [CESTA]: 1 } },
    { ate: 'keeps it, with the changes', centro: NORTE, linhas: { [PAO]: 1, [CESTA]: 3 } },
  ])('in another store blocks every change until the customer $ate', async ({ centro, linhas }) => {
    const loja = criarLoja();
    await iniciar(loja);
    await entrar();
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 0);
    // The cart appears in the other store after the app has read that there is none, so the app
    // learns of it only from the refusals.
    loja.mundo.compras.carrinhos.criar(ANA, NORTE, [{ mercadoria_id: CESTA, quantidade: 2 }]);

    cartao(PAO).tocar(1);
    await naPagina('/entrega-retirada');
    cartao(CESTA).tocar(1);
    get(CdFacade).confirmarCd();
    // Both taps are refused, as the confirmed store isn't the one that the cart belongs to.
    await espero(() => expect(loja.recusas).toHaveLength(2));
    await pausa(50); // until the app has handled the second refusal
    // After the removal, both taps start a new cart with one of each. If the cart is kept, its 2
    // baskets and the tap make 3, and the loaf joins them.
    if (centro === CENTRO) await responder('Excluir carrinho');
    else get(CdFacade).setCentroDistribuicaoDoCarrinho(centro);
    await termina(loja, linhas);
    expect(loja.mundo.compras.carrinhos.do(ANA)?.centro).toBe(centro);
  });

  it('can be deleted, though the store that it belongs to has closed', async () => {
    const loja = criarLoja();
    loja.mundo.compras.carrinhos.criar(ANA, NORTE, [{ mercadoria_id: CESTA, quantidade: 2 }]);
    // The app can't get the details of the cart's store, yet the question with the button to
    // delete the cart has to appear.
    loja.ligar({ falhar: { [`/centros_distribuicoes/${NORTE}`]: 404 } });
    await iniciar(loja);
    await entrar();
    await responder('Excluir carrinho');
    await termina(loja, {});
  });

  it('keeps changes that wait their turn when it moves to another store', async () => {
    const loja = await comPao();
    get(CdFacade).getCentroDistribuicaoRetirada();
    const norte = (await ate(get(CdFacade).todosCds$, ({ length }) => length > 0)).find(({ id }) => id === NORTE);
    loja.ligar({ demorar: { '/atualizar_item': 100 } });
    const pao = cartao(PAO);
    pao.tocar(1);
    pao.tocar(1);
    get(MudancaDeLojaFacade)
      .moverPara(CENTRO, norte ?? expect.fail('no such store'))
      .subscribe();
    await pausa(10);
    // A tap after the move has begun, while earlier changes may still be waiting for their turn.
    // The one loaf and three taps make 4, and none of the changes may be refused for naming the
    // old store.
    pao.tocar(1);
    await espero(() => expect(loja.mundo.compras.carrinhos.do(ANA)?.centro).toBe(NORTE));
    await termina(loja, { [PAO]: 4 });
    expect(loja.recusas).toEqual([]);
  });

  it.each(['', ', though its lines are being read'])('begins anew once it is emptied%s', async (lendo) => {
    const loja = await comPao();
    const { carrinho_id = 0 } = await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);
    loja.ligar({ demorar: { '/itens-completo': 150, [`/carrinhos/${carrinho_id}`]: 60 } });
    if (lendo) {
      get(CarrinhoItensFacade).getItensCarrinho();
      // The lines take 150 ms and the removal 60. The removal starts after 70 ms and ends at about
      // 130, so the lines of the removed cart arrive after it and must not bring the loaf back.
      await pausa(70);
    }
    get(CarrinhoFacade).removerCarrinho(carrinho_id);
    cartao(CESTA).tocar(1);
    await naPagina('/entrega-retirada');
    get(CdFacade).confirmarCd();
    await termina(loja, { [CESTA]: 1 });
    expect(loja.recusas).toEqual([]);
  });

  describe('that is not known yet', () => {
    /** Starts the app for Ana, who has five loaves in her cart. */
    const comCinco = async (interruptores: Parameters<LojaDemo['ligar']>[0]) => {
      // The first start is there to log Ana in. The switches are set before the second one, so
      // that they apply while the app reads her cart of five.
      const loja = await comPao();
      loja.mundo.compras.carrinhos.criar(ANA, CENTRO, [{ mercadoria_id: PAO, quantidade: 5 }]);
      loja.ligar(interruptores);
      await iniciar(loja);
      return loja;
    };
    const devagar = { '/loja/cliente/index': 60, '/carrinhos': 40 };

    it('counts what is tapped on top of what it holds', async () => {
      const loja = await comCinco({ demorar: devagar });
      const [pao, cesta] = [cartao(PAO), cartao(CESTA)];
      pao.tocar(1);
      cesta.tocar(1);
      pao.tocar(1);
      // The taps are waiting for the cart to be read, and count as unanswered until then.
      expect(await agora(get(CarrinhoItensFacade).tudoRespondido$)).toBe(false);
      await termina(loja, { [PAO]: 7, [CESTA]: 1 });
      expect(await agora(get(CarrinhoItensFacade).tudoRespondido$)).toBe(true);
      // The cart exists already, so the taps must not open the page for choosing a store.
      expect(get(Router).url).toBe('/');
      expect(loja.recusas).toEqual([]);
    });

    it('refuses what is tapped when it can not be read, and takes the next tap', async () => {
      const loja = await comCinco({ falhar: { '/itens-completo': 500 } });
      cartao(PAO).tocar(1);
      await ate(get(CarrinhoItensFacade).tudoRespondido$, Boolean);
      loja.ligar({ falhar: {} });
      // The refused tap has sent nothing: a quantity of 1, counted from an unknown cart, would
      // have overwritten the five loaves.
      expect(naLoja(loja)).toEqual({ [PAO]: 5 });
      cartao(PAO).tocar(1);
      await termina(loja, { [PAO]: 6 });
    });

    // A 500 leaves open whether there is a cart, so the guard lets the page open. A 404 is a clear
    // answer that counts as 0 products, and the guard turns to the shop.
    it.each([
      ['comes late', { demorar: devagar }, '/resumo-compra'],
      ['belongs to a customer who can not be read', { falhar: { '/loja/cliente/index': 500 } }, '/resumo-compra'],
      ['can not be read', { falhar: { '/carrinhos': 500 } }, '/resumo-compra'],
      ['is unknown to the store', { falhar: { '/carrinhos': 404 } }, '/loja'],
    ])('opens the summary unless there is no cart: it %s', async (_, interruptores, pagina) => {
      await comCinco(interruptores);
      irAoResumo();
      await naPagina(pagina);
    });
  });

  describe('begins', () => {
    // `escolhe` marks the cases in which the customer has to choose a store before the cart can
    // begin. `depois` is the page that follows the choice if the visitor must log in first.
    it.each([
      { quem: 'Ana', onde: 'a normal store', escolhe: true },
      { quem: 'Ana', onde: 'an autonomous store', autonoma: true },
      { quem: 'a visitor', onde: 'a normal store' },
      {
        quem: 'a visitor',
        onde: 'a store for customers only',
        soClientes: true,
        escolhe: true,
        depois: '/login?redirectTo=%2Fentrega-retirada',
      },
    ])('for $quem in $onde', async ({ quem, autonoma, soClientes, escolhe, depois }) => {
      const loja = criarLoja();
      if (soClientes) loja.ligar({ parametros: { permitir_carrinho_anonimo: false } });
      await iniciar(loja);
      if (quem === 'Ana') {
        await entrar();
        await ate(get(CarrinhoFacade).carrinho$, () => true);
      }
      if (autonoma) {
        get(CdFacade).getCentroDistribuicaoById(AUTONOMA);
        await ate(get(CdFacade).isLojaAutonoma$, Boolean);
      }
      // The visitor who is sent to the login gets no cart. In that case the check is that Ana's
      // stays empty too.
      const dono = quem === 'Ana' || soClientes ? ANA : await anonima();

      const pao = cartao(PAO);
      pao.tocar(1);
      if (escolhe) {
        await naPagina('/entrega-retirada');
        // Until a store is confirmed, nothing may be sent.
        expect(naLoja(loja, dono)).toEqual({});
        get(CdFacade).confirmarCd();
      }
      if (depois) await naPagina(depois);
      await termina(loja, depois ? {} : { [PAO]: 1 }, dono);
      if (!escolhe) expect(get(Router).url).toBe('/');
      expect(loja.recusas).toEqual([]);
    });
  });

  describe('belongs to its customer', () => {
    /** Makes the customer's data arrive later than the data that the page requests. */
    const devagar = { demorar: { '/loja/cliente/index': 150 } };

    it('after a login, though it is read and changed while the login is under way', async () => {
      const loja = criarLoja();
      await iniciar(loja);
      const dono = await anonima();
      const cesta = cartao(CESTA);
      cesta.tocar(1);
      await termina(loja, { [CESTA]: 1 }, dono);

      loja.ligar(devagar);
      await entrar();
      // The token is stored but the customer's data is still 150 ms away. The read, the tap and
      // the guard all fall into this gap, where the cart could be taken for the visitor's or for
      // Ana's.
      get(CarrinhoFacade).getCarrinho();
      cesta.tocar(1);
      irAoResumo();
      await logada();
      // The basket from before the login and the one tapped during it both end up in Ana's cart.
      await termina(loja, { [CESTA]: 2 });
      expect(get(Router).url).toBe('/resumo-compra');
      expect(loja.recusas).toEqual([]);
    });

    it.each([
      { como: 'is taken along', dela: [], antes: CESTA },
      { como: 'did not exist', dela: [{ mercadoria_id: PAO, quantidade: 1 }], antes: null },
    ])('after a login, though the cart from before it could not be read, and $como', async ({ dela, antes }) => {
      const loja = criarLoja();
      if (dela.length) loja.mundo.compras.carrinhos.criar(ANA, CENTRO, dela);
      await iniciar(loja);
      const dono = await anonima();
      if (antes) {
        cartao(antes).tocar(1);
        await termina(loja, { [antes]: 1 }, dono);
      }

      loja.ligar({ falhar: { 'GET /carrinhos': 503 } });
      // Starts again with failing reads, so the visitor's cart is unknown at the login and the
      // reducer sets `anonimo` to null. The comparison has to wait until the store can be reached.
      await iniciar(loja);
      await entrar();
      await logada();
      loja.ligar({ falhar: {} });
      avisarDeVolta();
      await termina(loja, { [antes ?? PAO]: 1 });
      // Only one of the two carts has products, so there is nothing for the customer to choose.
      expect(document.body.textContent).not.toContain('carrinho antigo');
    });

    it('though the app is reloaded before it knows who has logged in', async () => {
      const loja = criarLoja();
      await iniciar(loja);
      const dono = await anonima();
      cartao(CESTA).tocar(1);
      await termina(loja, { [CESTA]: 1 }, dono);
      loja.ligar({ demorar: { '/loja/cliente/index': 1000 } });
      await entrar();
      // The reload comes while the customer's data is still 1000 ms away. `comparacao` is then
      // 'feita' again, and the visitor's basket must reach Ana's cart all the same.
      await iniciar(loja);
      await termina(loja, { [CESTA]: 1 });
    });

    it('though the session from before the login arrives after it', async () => {
      const loja = criarLoja();
      loja.mundo.compras.carrinhos.criar(ANA, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
      // The visitor's session is answered only after the login. It must not replace Ana's cart
      // with the one of the new session.
      loja.ligar({ demorar: { '/sessao_cliente': 400, '/carrinhos': 600 } });
      await iniciar(loja);
      await entrar();
      await ate(get(CarrinhoItensFacade).lido$, Boolean);
      expect(await naTela()).toEqual({ [PAO]: 1 });
    });

    it('after a new start, with the purchase that is still open', async () => {
      const loja = await comPao();
      const [aberta] = loja.mundo.compras.todas.filter(({ dono }) => dono === 1001);
      // Makes one of Ana's purchases an open one. A start with a login that is already stored must
      // not end it, as a fresh login might.
      if (aberta) aberta.compra_status_id = EM_PROCESSO;

      loja.ligar(devagar);
      await iniciar(loja);
      get(CarrinhoFacade).getAllCarrinho();
      await logada();
      await termina(loja, { [PAO]: 1 });
      expect(aberta?.compra_status_id).toBe(EM_PROCESSO);
      expect(loja.recusas).toEqual([]);
    });

    it.each([
      { fim: 'ends, though the answer to that is lost', falha: { perder: { '/compras/delete': 1 } } },
      { fim: 'goes on if the store refuses', falha: { falhar: { '/compras/delete': 400 } }, continua: true },
      { fim: 'goes on if a wallet may still pay it', codigoAberto: true, continua: true },
    ])('after a login that ends with her older cart: the purchase that she cancels $fim', async (caso) => {
      const { falha = {}, codigoAberto = false, continua = false } = caso;
      const loja = criarLoja();
      const { compras } = loja.mundo;
      const compra = compras.todas.find(({ id }) => id === DEZ_PAES) ?? expect.fail('no purchase');
      const codigo = { id: 1, carteira_digital: true, created: new Date().toISOString() };
      // A wallet code created just now may still be paid, so that purchase can't simply be
      // cancelled.
      Object.assign(compra, { compra_status_id: EM_PROCESSO, compra_pagamentos: codigoAberto ? [codigo] : [] });
      compras.carrinhos.criar(ANA, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }]);
      await iniciar(loja);
      cartao(PAO).tocar(1);
      await termina(loja, { [PAO]: 1 }, await anonima());
      await entrar();
      // Set after the login, so that the failure meets the cancelling. With `perder` the store
      // deletes the purchase but its answer is lost; with `falhar` it refuses.
      loja.ligar(falha);
      await responder('Cancelar compra em processo');
      // With an open code the app asks whether to go on with the purchase. Otherwise it tells of
      // the older cart, and the test keeps that one.
      await vejo(codigoAberto ? 'Deseja continuar o processo?' : 'já havia um carrinho');
      if (!codigoAberto) get(CarrinhoFacade).manterCarrinhoCliente();
      await termina(loja, { [CESTA]: 2 });
      expect(Boolean(compras.aberta(1001))).toBe(continua);
      // The app's stored copy of the purchase has to agree with the store: gone if it was
      // cancelled, kept if it goes on.
      await ate(get(CompraEmProcessoProviderFacade).compraGuardada$, (uma) => Boolean(uma) === continua);
    });

    it('until the logout: the next tap begins a cart for the new session', async () => {
      const loja = await comPao();
      loja.ligar({ demorar: { '/sessao_cliente': 100 } });
      get(ClienteFacade).logout();
      await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
      // The tap comes while the new session is still 100 ms away, so it has to wait for that
      // session and must not go into Ana's cart.
      cartao(CESTA).tocar(1);
      await pausa(300);
      get(CarrinhoItensFacade).getItensCarrinho();
      await termina(loja, { [CESTA]: 1 }, await anonima());
    });

    it('after the logout too: the new session gets none of the changes that were still being sent', async () => {
      const loja = await comPao();
      loja.ligar({ demorar: { '/carrinhos': 60 } });
      const [pao, cesta] = [cartao(PAO), cartao(CESTA)];
      // Ten changes in a row, more than can be answered before the logout below, so some are still
      // waiting when the session changes.
      for (let vez = 0; vez < 5; vez++) {
        pao.tocar(1);
        cesta.tocar(1);
      }
      get(CarrinhoFacade).getAllCarrinho();
      get(ClienteFacade).logout();
      await ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);
      await pausa(400);
      const dono = await anonima();
      expect(naLoja(loja, dono)).toEqual({});
      expect(await naTela()).toEqual({});

      cartao(CESTA).tocar(1);
      await termina(loja, { [CESTA]: 1 }, dono);
      // How many of the changes reached Ana's cart before the logout depends on the timing. Only
      // the loaf that she began with is certain.
      expect(naLoja(loja)[PAO]).toBeGreaterThanOrEqual(1);
      expect(loja.recusas).toEqual([]);
    });
  });
});
