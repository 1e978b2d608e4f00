/*
 * Plays whole visits to the delivery page against a simulated shop and checks which store, address
 * and way of receiving are in force at the end. Each test starts the app through `abrir`, presses
 * buttons by their visible text, and then reads the facades, the shop's data or the page. Delays,
 * failures and lost answers are switched on in the shop, often just before the step that they
 * should hit, so the order of these lines matters. Many tests run in two layouts, because the
 * phone app has a button "Confirmar", while the website confirms a marked choice by itself.
 */
import { Location } from '@angular/common';
import { NavigationSkipped, Router } from '@angular/router';
import { IsApp } from '@app/core/environment/tokens';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { agenda, tokenDoCliente, todasAsTentativas } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  agora,
  ANA,
  apertar,
  ate,
  AUTONOMA,
  CENTRO,
  CESTA,
  digitar,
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

const corpo = document.body;
/**
 * Ids that have to agree with the data of the demo shop: a third store, and a customer who has no
 * address.
 */
const [SUL, SEM_ENDERECO] = [3, 1007];
const BANANA = 11_100;
/**
 * The request that asks which products the new store doesn't sell. The path holds the id of Loja
 * Norte, so a switch for it concerns a move to that store.
 */
const AVISO = `/centro_distribuicao/${NORTE}/loja/carrinhos/verifica_itens_desativados`;

// `SeguirDecisaoService` scrolls to the list of stores after the answer "Selecionar loja". A
// simulated DOM such as jsdom has no `scrollIntoView`, and without this replacement the call would
// throw.
beforeEach(() => void Object.assign(HTMLElement.prototype, { scrollIntoView: () => undefined }));

/**
 * Opens the shop as the phone app or as the website on a wide screen, and returns it so that a
 * test can set switches and read its data.
 */
const abrir = async (isApp: boolean, interruptores = {}) => {
  // Has to come before the app starts: the services of this page read `isSite()` once, when they
  // are created, and wouldn't notice a later change of the layout.
  if (!isApp) vi.stubGlobal('innerWidth', 1280);
  onTestFinished(() => void vi.unstubAllGlobals());
  const providers = [{ provide: IsApp, useValue: isApp }];
  const aberta = await abrirLoja(providers);
  // Switches can be set only on a shop that exists already. Start the app again after setting
  // them, so that settings such as `selecao_cd_obrigatorio` hold from the start. The same
  // providers are passed, or the second start would lose the chosen `IsApp`.
  if (Object.keys(interruptores).length) {
    aberta.loja.ligar(interruptores);
    await iniciar(aberta.loja, providers);
  }
  return aberta.loja;
};

/**
 * Sends a CEP through the form, which must be open already, and returns once the form is gone.
 * `resposta` is the button to press if the app asks something about the CEP. Tests in which the
 * form stays open, as after a failed check, carry out the steps themselves.
 */
const informarCep = async (cep: string, resposta?: string) => {
  await digitar(corpo, 'Digite seu CEP', cep);
  await apertar(corpo, 'Verificar Disponibilidade');
  if (resposta) await apertar(corpo, resposta);
  await espero(() => expect(corpo.querySelector('qor-validar-cep')).toBeNull());
};
/** Closes the window that asks for delivery or pick-up, which opens after a CEP was typed. */
const fecharEscolha = async () => {
  // Wait for this window first: the CEP form has a button "Fechar" too, and the press should not
  // go there.
  await vejo('Como deseja receber a sua compra:');
  await apertar(corpo, 'Fechar');
};
/**
 * The store that is in force now. This can differ from the store whose card is marked on the page,
 * as long as the choice hasn't been applied.
 */
const cd = async () => (await agora(get(CdFacade).cd$)).id;
/** Waits until the cards whose texts begin with `nomes` are marked, and no other cards. */
const marcados = (pagina: HTMLElement, ...nomes: string[]) =>
  espero(() => {
    // The cards come in the order of the page, so `nomes` must have the same order: the address
    // first, then its store.
    const textos = [...pagina.querySelectorAll('qor-selectable-card [aria-pressed="true"]')].map(
      (um) => um.textContent,
    );
    // Comparing whole arrays also fails on an additional marked card. Each name need only begin
    // the card's text, so "Casa" fits a card that goes on with the street. Names are put into the
    // pattern unescaped.
    expect(textos).toEqual(nomes.map((nome) => expect.stringMatching(`^\\s*${nome}`)));
  });

/**
 * The texts of the messages on the screen at this moment. It doesn't wait, so call it after
 * something that shows that the page has settled.
 */
const avisos = () => [...corpo.querySelectorAll('qor-message')].map(({ textContent }) => textContent.trim());
/**
 * Expected when the customer leaves after marking another address in vain, while "Casa" is the
 * address in force.
 */
const CASA_FICA = 'O novo endereço não foi confirmado. Continua valendo: Casa.';

describe('the store of a purchase', () => {
  it.each([
    { largura: 'a phone', isApp: true },
    { largura: 'a wide screen', isApp: false },
  ])('stays the one that a visitor with a CEP has chosen for a pick-up, on $largura', async ({ isApp }) => {
    const loja = await abrir(isApp);
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    if (!isApp) await apertar(pagina, 'Novo endereço');
    // Only Loja Norte delivers to this CEP, but the visitor will pick up at Loja Centro.
    await informarCep('02002000');
    if (!isApp) await fecharEscolha();
    await apertar(pagina, isApp ? 'Retirada' : /^Retirar na loja/);
    // From here on a change of store is answered late, so the press that leaves the page can come
    // before the change is complete. The shop page must still open with Loja Centro in force.
    loja.ligar({ demorar: { '/alterar_centro_distribuicao': 2000 } });
    await apertar(pagina, /^Loja Centro/);
    await apertar(pagina, isApp ? 'Confirmar' : 'Continuar comprando');
    await naPagina('/loja');
    expect([await cd(), await agora(get(TipoEntregaFacade).isEntrega$)]).toEqual([CENTRO, false]);

    // A second visit shows that the choice has lasted: the store is marked again, and leaving
    // without a new choice changes nothing.
    const outraVez = await abrirPagina('/entrega-retirada');
    await marcados(outraVez, 'Loja Centro');
    await apertar(outraVez, isApp ? 'Voltar' : 'Continuar comprando');
    await naPagina('/loja');
    expect(await cd()).toBe(CENTRO);
  });

  it('has to be chosen before a visitor goes on shopping on a wide screen, if the shop wants that', async () => {
    await abrir(false, { parametros: { multiplos_cds: true, selecao_cd_obrigatorio: true } });
    const pagina = await abrirPagina('/loja');
    // The test asked for "/loja" but lands here, because the shop requires a chosen store.
    // `pagina` can still be used, though it was returned for the other URL.
    await naPagina('/entrega-retirada');
    await apertar(pagina, 'Continuar comprando');
    await responder('Ok, entendi!', 'Selecione um endereço de entrega');
    await apertar(pagina, 'Novo endereço');
    await informarCep('02002000');
    await fecharEscolha();
    await apertar(pagina, 'Continuar comprando');
    await naPagina('/loja');
    // No card of a store was pressed. Loja Norte is in force because no other store delivers to
    // this CEP.
    expect(await cd()).toBe(NORTE);
  });

  it('is found by a CEP, which can be sent again after a failure; then the page that was asked for opens', async () => {
    const loja = await abrir(true, { parametros: { multiplos_cds: true, selecao_cd_obrigatorio: true } });
    const pagina = await abrirPagina('/ofertas');
    await naPagina('/entrega-retirada?redirectTo=%2Fofertas');
    // The list holds one failure for each attempt at the request, repeats included. After the
    // first press it is used up, so the second press succeeds.
    loja.ligar({ falhar: { '/consultar/cep/': todasAsTentativas(500) } });
    await digitar(corpo, 'Digite seu CEP', '02002000');
    await apertar(corpo, 'Verificar Disponibilidade');
    await espero(() => expect(loja.recusas).toHaveLength(todasAsTentativas(500).length));
    // The last refusal is counted before the app has dealt with it. Wait for the end of loading,
    // or the missing error below would prove nothing. A failed check must not mark the CEP itself
    // as wrong.
    await ate(get(CepFacade).loading$, (loading) => !loading);
    expect(corpo.querySelector('qor-validar-cep .error')).toBeNull();

    await apertar(corpo, 'Verificar Disponibilidade');
    await espero(() => expect(corpo.querySelector('qor-validar-cep')).toBeNull());
    // The page that was asked for is still in the URL after the failure and the repeated check,
    // and "Confirmar" leads there.
    await naPagina('/entrega-retirada?redirectTo=%2Fofertas');
    await apertar(pagina, 'Confirmar');
    await naPagina('/ofertas');
    expect(await cd()).toBe(NORTE);
  });

  it.each([
    { largura: 'a phone', isApp: true },
    { largura: 'a wide screen', isApp: false },
  ])('is chosen first; then the page opens that was asked for last, on $largura', async ({ isApp }) => {
    await abrir(isApp, { parametros: { multiplos_cds: true, selecao_cd_obrigatorio: true } });
    const pagina = await abrirPagina('/ofertas');
    await naPagina('/entrega-retirada?redirectTo=%2Fofertas');
    // Ask for another page while the choice is still open: the new target has to replace the old
    // one in `redirectTo`, not be added to it or ignored.
    await get(Router).navigateByUrl('/departamentos');
    await naPagina('/entrega-retirada?redirectTo=%2Fdepartamentos');
    // On the phone the CEP form has opened by itself and must be closed before the page can be
    // used. On the website nothing is pressed after the store: the page goes on to the target by
    // itself.
    if (isApp) await apertar(corpo, 'Fechar');
    for (const passo of [/^Retira/, /^Loja Centro/]) await apertar(pagina, passo);
    if (isApp) await apertar(pagina, 'Confirmar');
    await naPagina('/departamentos');
  });

  it("can be chosen for a pick-up by a visitor whose CEP can't be checked", async () => {
    const loja = await abrir(true, { parametros: { multiplos_cds: true, selecao_cd_obrigatorio: true } });
    await abrirPagina('/loja');
    await naPagina('/entrega-retirada');
    loja.ligar({ falhar: { '/consultar/cep/': 500 } });
    await digitar(corpo, 'Digite seu CEP', '02002000');
    await apertar(corpo, 'Verificar Disponibilidade');
    // Here the helper only supplies the number of attempts to wait for. The form is closed after
    // the last one, so that the check has really failed before the visitor turns to a pick-up.
    await espero(() => expect(loja.recusas).toHaveLength(todasAsTentativas(500).length));
    await apertar(corpo, 'Fechar');
    const pagina = await abrirPagina('/entrega-retirada');
    await apertar(pagina, /^Loja Norte/);
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    expect(await cd()).toBe(NORTE);
  });

  it("can be changed from the home page, even if it doesn't show its address", async () => {
    // Loja Sul is the default store here because it shows no address. The home page must still
    // offer its name as a button that opens the delivery page.
    await abrir(true, { filial: { centro_distribuicao_padrao_id: SUL } });
    await apertar(await abrirPagina('/loja'), /^Loja Sul/);
    await naPagina('/entrega-retirada');
  });

  it('is the one that was chosen last on a wide screen, where the page is locked while the cart moves', async () => {
    const loja = await abrir(false);
    // The delay keeps the page locked long enough for the test to see it.
    loja.ligar({ demorar: { '/alterar_centro_distribuicao': 300 } });
    const pagina = await abrirPagina('/entrega-retirada');
    await apertar(pagina, /^Retirar na loja/);
    await apertar(pagina, 'Ver mais lojas');
    // Of the stores in the list, only Loja Centro shows its address.
    await vejo(/Loja Centro ?Avenida Central, 100, Centro - São Paulo - SP Compre .*Loja Sul Compre/, pagina);
    // The website locks the page by the attribute `inert`, which blocks presses and focus in
    // everything inside it.
    const travada = () => Boolean(pagina.querySelector('qor-entrega-retirada-desktop[inert]'));
    await apertar(pagina, /^Loja Norte/);
    // Wait for the lock first and for its end second. Waiting for the end alone would succeed at
    // once, before the move to Loja Norte has begun, and the press on Loja Sul would come too
    // early.
    await espero(() => expect(travada()).toBe(true));
    await espero(() => expect(travada()).toBe(false));
    await apertar(pagina, /^Loja Sul/);
    await ate(get(CdFacade).cd$, ({ id }) => id === SUL);
    await apertar(pagina, 'Continuar comprando');
    await naPagina('/loja');
    expect(await cd()).toBe(SUL);
  });

  it('is the one that delivers to the address that was pressed last, even if the check of its CEP is slow', async () => {
    const loja = await abrir(false);
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/entrega-retirada');
    await marcados(pagina, 'Casa', 'Loja Centro');
    await apertar(pagina, 'Ver mais endereços salvos');
    // Slow down the check only after "Casa" and its store are marked, so that the delay hits
    // "Trabalho". "Continuar comprando" is then pressed while the check is running, and the page
    // may leave only with the new address and its store.
    loja.ligar({ demorar: { '/consultar/cep/': 2000 } });
    await apertar(pagina, /^Trabalho/);
    await apertar(pagina, 'Continuar comprando');
    await naPagina('/loja');
    expect(await cd()).toBe(NORTE);
    expect(await agora(get(EnderecoFacade).enderecoEntrega$)).toMatchObject({ titulo: 'Trabalho' });
  });

  // `falta` is the product under test and `outro` is the rest of the cart. `texto` is what the
  // message must contain: a row without it expects the product's name, "Banana Prata", and ''
  // expects no message. The last row puts bread in the place of the bananas, which Loja Norte does
  // sell, so nothing is lost in the move.
  it.each([
    { quando: 'once', interruptores: {}, texto: 'Alguns produtos não são vendidos na nova loja.' },
    {
      quando: 'even if the answer about them is lost, and the new cart comes late',
      interruptores: { perder: { [AVISO]: 1 }, demorar: { '/itens-completo': 800 } },
    },
    {
      quando: 'even if the cart is read again first',
      interruptores: { demorar: { [AVISO]: 800 } },
      texto: 'Alguns produtos não são vendidos na nova loja.',
    },
    {
      quando: 'even if the answer about them is lost, and the cart had nothing else',
      interruptores: { perder: { [AVISO]: 1 } },
      outro: [],
    },
    { quando: 'but only if any are missing', interruptores: { perder: { [AVISO]: 1 } }, falta: PAO, texto: '' },
  ])(
    'says which products the cart has lost in a move, $quando',
    async ({ interruptores, falta = BANANA, outro = [CESTA], texto = 'Banana Prata' }) => {
      const loja = await abrir(true);
      const { carrinhos } = loja.mundo.compras;
      const linhas = [falta, ...outro].map((mercadoria_id) => ({ mercadoria_id, quantidade: 1 }));
      // Create the cart before the login, so that the app finds it when it reads the customer's
      // data.
      carrinhos.criar(`cliente ${ANA}`, CENTRO, linhas);
      await entrar(loja, ANA);
      await abrirPagina('/resumo-compra');
      const pagina = await abrirPagina('/entrega-retirada?isFromResumoCompra=true');
      loja.ligar(interruptores);
      for (const passo of ['Retirada', /^Loja Norte/, 'Confirmar']) await apertar(pagina, passo);
      await responder('Sim', 'A confirmação desta alteração');
      if (texto) await responder('Ok', texto);
      // The counter of lost answers falls to 0 when the answer has really been lost. Without this
      // wait, a row could pass although its special case never happened.
      await espero(() => expect(loja.mundo.interruptores.perder[AVISO] ?? 0).toBe(0));
      // A message that must not come can't be waited for, so give it some time to appear. The loss
      // has been reported above, and a second message about removed products would repeat it.
      await pausa(400);
      expect(corpo.textContent).not.toContain('foram removidos do carrinho!');
    },
  );

  it('stays selected on the wide page if the cart could not move to another one', async () => {
    const loja = await abrir(false);
    const { carrinhos } = loja.mundo.compras;
    carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/entrega-retirada');
    await marcados(pagina, 'Casa', 'Loja Centro');
    // One failure only, so the same choice succeeds at the second try. After the failed move the
    // website drops the marked address, because it has no "Confirmar" to try again with, and the
    // cards return to the address and store in force.
    loja.ligar({ falhar: { '/alterar_centro_distribuicao': [500] } });
    await apertar(pagina, 'Ver mais endereços salvos');
    await apertar(pagina, /^Trabalho/);
    await responder('Sim', 'A confirmação desta alteração');
    await espero(() => expect(loja.recusas).not.toEqual([]));
    await marcados(pagina, 'Casa', 'Loja Centro');
    await espero(() => expect(corpo.querySelector('qor-dialog')).toBeNull());

    await apertar(pagina, /^Trabalho/);
    await responder('Sim', 'A confirmação desta alteração');
    // Read the cart in the shop, not on the page: a marked card alone wouldn't show that the cart
    // has moved.
    await espero(() => expect(carrinhos.do(`cliente ${ANA}`)?.centro).toBe(NORTE));
    await marcados(pagina, 'Trabalho', 'Loja Norte');
  });

  it.each([
    { largura: 'a phone', isApp: true, confirmar: 'Confirmar' },
    { largura: 'a wide screen', isApp: false, confirmar: 'Ir para pagamento' },
  ])(
    'has to be chosen if several others deliver to the address, but not the selected one, on $largura',
    async ({ isApp, confirmar }) => {
      const loja = await abrir(isApp, { filial: { centro_distribuicao_padrao_id: SUL } });
      loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, SUL, [{ mercadoria_id: PAO, quantidade: 1 }]);
      // Make "Praia" the main address before the login reads the addresses. Several stores deliver
      // there, but Loja Sul, which holds the cart, doesn't.
      for (const endereco of loja.mundo.conta.cadastro(ANA).enderecos) endereco.principal = endereco.titulo === 'Praia';
      await entrar(loja, ANA);
      await abrirPagina('/loja');
      const pagina = await abrirPagina('/entrega-retirada');
      // Wait for the list of stores: the question below depends on how many stores deliver to the
      // address.
      await vejo(/Loja Norte|Ver mais lojas/, pagina);

      // Don't use `apertar`: on a wide screen, a dialog about the address lies over the button.
      const botao = await espero(() => {
        // Take only enabled buttons. `expect.fail` throws, so `espero` repeats the search until
        // the button can be pressed.
        const botoes = [...pagina.querySelectorAll('button:enabled')] as HTMLElement[];
        return botoes.find(({ textContent }) => textContent.trim() === confirmar) ?? expect.fail('no button');
      });
      botao.click();
      await responder('Selecionar loja', 'Selecione a loja para fazer a compra');
      // Refuse one store and then accept another: after "Cancelar" the choice must still be open,
      // and the cart must end at Loja Centro.
      for (const [nome, resposta] of [
        [/^Loja Norte/, 'Cancelar'],
        [/^Loja Centro/, 'Sim'],
      ] as const) {
        // The wide screen lists only some of the stores at first. One press shows the rest, so it
        // isn't repeated in the second round.
        if (!isApp && resposta === 'Cancelar') await apertar(pagina, 'Ver mais lojas');
        await apertar(pagina, nome);
        if (isApp) await apertar(pagina, confirmar);
        await responder(resposta, 'A confirmação desta alteração');
        // The dialog must be gone before the next round, which asks the same question. Otherwise
        // `responder` could meet the old dialog.
        await espero(() => expect(corpo.querySelector('qor-dialog')).toBeNull());
      }
      await espero(() => expect(loja.mundo.compras.carrinhos.do(`cliente ${ANA}`)?.centro).toBe(CENTRO));
    },
  );
});

describe('the code of an autonomous store', () => {
  it.each(['Promoção 4', 'https://loja.example/ofertas'])('is called invalid if it holds "%s"', async (texto) => {
    // Replaces the camera by a fixed text. One row holds no URL, and the other holds a URL that
    // doesn't end in a store's id, unlike the code in the next test.
    vi.spyOn(CodeScannerService.prototype, 'scanQRCode').mockResolvedValue(texto);
    onTestFinished(() => void vi.restoreAllMocks());
    await entrar(await abrir(true), ANA);
    const pagina = await abrirPagina('/entrega-retirada');
    await apertar(pagina, 'Loja Autônoma');
    await apertar(pagina, 'Ler QrCode');
    await vejo('QR Code inválido');
  });

  // `lento` is the request that is held up, which fixes how far the change has come when the
  // customer leaves. `fica` is what must remain: the open purchase, the cart of a purchase that
  // was given up, or neither of them, with the autonomous store in force.
  it.each([
    { caso: 'the customer leaves while the purchase is read', lento: 'GET /compra-em-processo', fica: 'compra' },
    { caso: 'the customer leaves while the purchase is given up', lento: '/continuar-comprando/', fica: 'carrinho' },
    { caso: 'the customer stays, but the answer to the move is lost', lento: '/continuar-comprando/', fica: 'nada' },
  ])(
    'locks the page until the cart has moved, and changes nothing more for a customer who leaves: $caso',
    async ({ lento, fica }) => {
      vi.spyOn(CodeScannerService.prototype, 'scanQRCode').mockResolvedValue(`https://loja.example/${AUTONOMA}`);
      onTestFinished(() => void vi.restoreAllMocks());
      const loja = await abrir(true);
      const { compras } = loja.mundo;
      const { carrinho_id } = compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [
        { mercadoria_id: PAO, quantidade: 2 },
      ]);
      // The purchase refers to the cart made above. Its time slot is the first one in the agenda
      // of type 11, or null if that agenda is empty.
      compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
        ...{ carrinho_id, endereco_id: 501, tipo_entrega_id: 11, taxa_de_servico: 0 },
        data_entrega: agenda(11)[0]?.key ?? null,
      });
      await entrar(loja, ANA);
      // The app must know about the purchase before the code is read, because the question whether
      // to cancel it depends on that.
      await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
      await abrirPagina('/loja');
      const pagina = await abrirPagina('/entrega-retirada');
      await apertar(pagina, 'Loja Autônoma');
      await apertar(pagina, 'Ler QrCode');
      await vejo('Deseja cancelar a compra e prosseguir?');
      // Set the switches only now, with the question on the screen, so that earlier reads of the
      // purchase aren't held up. The answer to the move is lost after the shop has carried it out,
      // which is why the last row ends in the autonomous store.
      loja.ligar({ demorar: { [lento]: 4000 }, perder: { '/alterar_centro_distribuicao': 1 } });
      await responder('Sim', 'Compra não finalizada');

      // Collects the labels of the buttons that can still be pressed, that is, those outside a
      // locked part. During the change only "Voltar" may be left.
      const livres = () =>
        [...pagina.querySelectorAll('button')].filter((um) => !um.closest('[inert]')).map((um) => um.ariaLabel);
      await espero(() => expect(livres()).toEqual(['Voltar']));
      await vejo('Carregando', pagina);
      // Begin waiting before the press and finish after it. The requests can outlast the page, and
      // what remains can be judged only when they have been answered.
      const respondido = ate(get(CdFacade).loading$, (loading) => !loading);
      if (fica !== 'nada') await apertar(pagina, 'Voltar');
      await respondido;
      await naPagina('/loja');
      // Look for an open purchase first: a cart counts as "carrinho" only if the purchase has been
      // given up.
      const ficou = compras.aberta(ANA) ? 'compra' : compras.carrinhos.do(`cliente ${ANA}`) ? 'carrinho' : 'nada';
      expect([ficou, await cd()]).toEqual([fica, fica === 'nada' ? AUTONOMA : CENTRO]);
      expect(corpo.querySelector('qor-message')).toBeNull();
    },
  );
});

describe('a press on "Ir para pagamento"', () => {
  it('is carried out, though the check of the CEP takes longer than the list of stores', async () => {
    const loja = await abrir(false);
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, ANA);
    // The list of stores arrives first and the check of the CEP later. In between the page has
    // stores to show but can't decide yet, so the press has to be remembered.
    loja.ligar({ demorar: { '/consultar/cep/': 4000, '/cep/01001000/entrega': 2000 } });
    await apertar(await abrirPagina('/entrega-retirada'), 'Ir para pagamento');
    // This message shows that the press was carried out: the cart, with a single bread, is below
    // the minimum purchase.
    await vejo('Faltam R$ 44,90 para a compra mínima');
  });
});

describe('an address', () => {
  it('can be given by another CEP if nothing is delivered to the first one', async () => {
    await abrir(true);
    const pagina = await abrirPagina('/entrega-retirada');
    // Type the same CEP twice: the screen for a CEP without delivery must open both times, though the answers are
    // equal.
    for (const cep of ['05005000', '05005000']) {
      // `informarCep` doesn't fit here, because it waits until the form has gone, while "Informar
      // outro CEP" is meant to lead back to it.
      await digitar(corpo, 'Digite seu CEP', cep);
      await apertar(corpo, 'Verificar Disponibilidade');
      await apertar(corpo, 'Informar outro CEP');
    }
    await informarCep('02002000');
    await marcados(pagina, '02002000');
  });

  // In the first row the purchase begins as a pick-up and delivery is marked without an address.
  // In the other rows "Praia" is marked, but none of the stores that deliver there is chosen.
  // `sair` also decides the layout: "Voltar" means the phone app, "Continuar comprando" the
  // website.
  it.each([
    { falta: 'it', passos: ['Entrega'], sair: 'Voltar', resposta: 'Ok, entendi!' },
    { falta: 'its store', passos: [/^Praia/], sair: 'Voltar', resposta: 'Selecionar loja' },
    {
      falta: 'its store',
      passos: ['Ver mais endereços salvos', /^Praia/],
      sair: 'Continuar comprando',
      resposta: 'Selecionar loja',
    },
  ])(
    'is asked about once on the way out by "$sair" if $falta is missing',
    async ({ falta, passos, sair, resposta }) => {
      const isEntrega = falta !== 'it';
      const loja = await abrir(sair === 'Voltar');
      await entrar(loja, ANA);
      get(TipoEntregaFacade).setFormaEntrega(isEntrega);
      await abrirPagina('/loja');
      const pagina = await abrirPagina('/entrega-retirada');
      await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
      for (const passo of [...passos, sair]) await apertar(pagina, passo);
      await responder(resposta);
      // Another press on the way out counts only once the customer has had time to read the
      // question. After this pause the same button leads out without asking again.
      await pausa(TIME_TO_SEE);
      await naPagina('/entrega-retirada');
      await apertar(pagina, sair);
      await naPagina('/loja');
      // Nothing that was only marked has been applied: the first row is still a pick-up, and
      // "Casa" is still the address in force. The message appears only where another address was
      // marked.
      expect(await agora(get(TipoEntregaFacade).isEntrega$)).toBe(isEntrega);
      expect((await agora(get(EnderecoFacade).enderecoEntrega$))?.titulo).toBe('Casa');
      expect(avisos()).toEqual(isEntrega ? [CASA_FICA] : []);
    },
  );

  it.each([
    { caso: 'the one in use was pressed', endereco: 'Casa', fica: 'Casa', avisado: [] },
    { caso: 'another one still lacks its store', endereco: 'Praia', fica: 'Casa', avisado: [CASA_FICA] },
    { caso: 'another one is being applied', endereco: 'Trabalho', fica: 'Trabalho', avisado: [] },
  ])(
    'in use is named to a customer who leaves by a link only if another one was marked in vain: $caso',
    async ({ endereco, fica, avisado }) => {
      const loja = await abrir(false);
      await entrar(loja, ANA);
      const pagina = await abrirPagina('/entrega-retirada');
      await marcados(pagina, 'Casa', 'Loja Centro');
      loja.ligar({ demorar: { '/alterar_centro_distribuicao': 300 } });
      await apertar(pagina, 'Ver mais endereços salvos');
      await apertar(pagina, new RegExp(`^${endereco}`));
      // The page is locked while the cart moves to the only store that delivers to "Trabalho".
      const travada = () => Boolean(pagina.querySelector('qor-entrega-retirada-desktop[inert]'));
      await espero(() => expect(travada()).toBe(endereco === 'Trabalho'));
      // Leaving doesn't stop a move that has begun, so "Trabalho" still comes into force and no
      // message is due. For "Praia" there is no move, because its store was never chosen, and the
      // message names the address that stays.
      await abrirPagina('/loja');
      await ate(get(EnderecoFacade).enderecoEntrega$, (emVigor) => emVigor?.titulo === fica);
      expect(avisos()).toEqual(avisado);
    },
  );

  it("is dropped by the browser's back button once the question could be read, which leads back one page", async () => {
    const loja = await abrir(false);
    await entrar(loja, ANA);
    // Build a history of several pages, so that a step back too many would be noticed: it would
    // end at the search instead of "/loja".
    for (const url of ['/ofertas', '/busca?termo=pão', '/loja']) await abrirPagina(url);
    const pagina = await abrirPagina('/entrega-retirada');
    await apertar(pagina, 'Ver mais endereços salvos');
    await apertar(pagina, /^Praia/);
    /** Presses the browser's back button, and waits until the browser's history has returned to this page. */
    const voltarEmVao = async () => {
      // Listen before going back, or the event could pass unseen. The page refuses to be left, and
      // the router skips the navigation that restores its URL.
      const devolvida = ate(get(Router).events, (event) => event instanceof NavigationSkipped);
      get(Location).back();
      await devolvida;
    };
    await voltarEmVao();
    await vejo('Selecione a loja para fazer a compra');
    // With the clock stopped, the second step back comes before the customer has had time to read the question.
    const relogio = vi.spyOn(performance, 'now').mockReturnValue(0);
    onTestFinished(() => void relogio.mockRestore());
    await voltarEmVao();
    // Let the clock run again, or the third step back would count as too early as well.
    relogio.mockRestore();
    await naPagina('/entrega-retirada');
    await marcados(pagina, 'Praia');
    get(Location).back();
    await naPagina('/loja');
    // A further step back would come a little later. Wait and check the URL again to rule it out.
    await pausa(100);
    await naPagina('/loja');
  });

  it('is asked for on a wide screen if a customer marks delivery instead of pick-up and goes on shopping', async () => {
    const loja = await abrir(false);
    await entrar(loja, ANA);
    get(TipoEntregaFacade).setFormaEntrega(false);
    const pagina = await abrirPagina('/entrega-retirada');
    await marcados(pagina, 'Loja Centro');
    // This card marks the way of receiving but no address. Although "Casa" is among the saved
    // addresses, the customer has to press it before shopping can go on.
    await apertar(pagina, /^Receber em casa/);
    await apertar(pagina, 'Continuar comprando');
    await responder('Ok, entendi!', 'Selecione um endereço de entrega');
    await apertar(pagina, /^Casa/);
    await apertar(pagina, 'Continuar comprando');
    await naPagina('/loja');
    expect(await agora(get(TipoEntregaFacade).isEntrega$)).toBe(true);
  });

  it("made of a visitor's CEP stays until the next CEP is given, and is dropped if that one gets no deliveries", async () => {
    await abrir(false);
    const pagina = await abrirPagina('/entrega-retirada');
    await apertar(pagina, 'Novo endereço');
    // Only Loja Norte delivers to the first CEP. Because the visitor corrects the CEP at once, that store isn't
    // selected.
    await informarCep('02002000');
    await apertar(corpo, /^Informe seu cep/i);
    // Two stores deliver to this CEP: the address is marked, but not applied until the visitor chooses one of the
    // stores.
    await informarCep('03003000');
    await fecharEscolha();
    await marcados(pagina, '03003000');
    expect(await cd()).toBe(CENTRO);
    // Opening the form and closing it without a new CEP must keep the address made of the previous
    // one.
    await apertar(pagina, 'Novo endereço');
    await apertar(corpo, 'Fechar');
    await espero(() => expect(corpo.querySelector('qor-validar-cep')).toBeNull());
    await marcados(pagina, '03003000');
    await apertar(pagina, 'Novo endereço');
    // Nothing is delivered to this CEP. The page must then offer a pick-up, and must not fall back
    // to the address of the previous CEP.
    await informarCep('04004000', 'Ok, entendi');
    await vejo('Selecione a loja que deseja efetuar sua compra:');
    await apertar(corpo, 'Fechar');
    await marcados(pagina, 'Loja Centro');
    expect(pagina.textContent).not.toContain('03003000');
  });

  it("isn't chosen if its CEP can't be checked", async () => {
    const loja = await abrir(true);
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    await marcados(pagina, 'Casa');
    loja.ligar({ falhar: { '/consultar/cep/': 500 } });
    await apertar(pagina, /^Trabalho/);
    await apertar(pagina, 'Confirmar');
    await espero(() => expect(loja.recusas).toHaveLength(todasAsTentativas(500).length));
    // The failed check drops "Trabalho" and marks the address in force again. The first
    // "Confirmar" therefore leads nowhere, and the second one leaves with "Casa".
    await marcados(pagina, 'Casa');
    await apertar(pagina, 'Confirmar');
    await naPagina('/loja');
    expect((await agora(get(EnderecoFacade).enderecoEntrega$))?.titulo).toBe('Casa');
  });

  it('that gets no deliveries has to be replaced, on a phone as soon as the page opens', async () => {
    const loja = await abrir(true);
    // Make "Chácara", where nothing is delivered, the main address before the login. The question
    // then comes by itself when the page opens, and again at "Confirmar".
    for (const endereco of loja.mundo.conta.cadastro(ANA).enderecos) endereco.principal = endereco.titulo === 'Chácara';
    await entrar(loja, ANA);
    await abrirPagina('/ofertas');
    const pagina = await abrirPagina('/entrega-retirada');
    await responder('Selecionar outro Endereço', 'Não realizamos entrega no endereço selecionado!');
    await apertar(pagina, 'Confirmar');
    await responder('Selecionar outro Endereço', 'Não realizamos entrega no endereço selecionado!');

    // The look-up of this CEP says that the store delivers there, but the list of stores for this CEP is empty.
    loja.ligar({ responder: { '/cep/02002000/entrega': { data: [] } } });
    await apertar(pagina, /^Trabalho/);
    await responder('Selecionar outro Endereço', 'Não realizamos entrega no endereço selecionado!');
    // "Trabalho" has been refused too, so the mark returns to the address in force, even though
    // that one gets no deliveries either. "Mãe" is the first choice that can be confirmed.
    await marcados(pagina, 'Chácara');
    await apertar(pagina, /^Mãe/);
    await apertar(pagina, 'Confirmar');
    await responder('Sim', 'troca do endereço');
    await naPagina('/ofertas');
    expect((await agora(get(EnderecoFacade).enderecoEntrega$))?.titulo).toBe('Mãe');
  });

  it("can't be confirmed on a phone if no store delivers there, though its CEP is covered", async () => {
    const loja = await abrir(true);
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    // Only the list of stores is emptied. The check of the CEP still says that it is covered, so
    // the page must not rely on that answer alone.
    loja.ligar({ responder: { '/cep/01001000/entrega': { data: [] } } });
    const pagina = await abrirPagina('/entrega-retirada');
    const pergunta = 'Não realizamos entrega no endereço selecionado!';
    await responder('Selecionar outro Endereço', pergunta);
    await apertar(pagina, 'Confirmar');
    await responder('Selecionar outro Endereço', pergunta);
    await apertar(pagina, 'Voltar');
    await naPagina('/loja');
  });

  it('that replaces a deleted delivery address is named in a message; one that is merely added replaces none', async () => {
    const loja = await abrir(true);
    await entrar(loja, ANA);
    const enderecos = get(EnderecoFacade);
    enderecos.getEnderecosEntrega();
    const todos = await ate(enderecos.enderecosEntregaArray$, ({ length }) => length > 0);
    const mae = todos.find(({ titulo }) => titulo === 'Mãe');
    if (!mae) return expect.fail('no such address');
    // Without its id the address is saved further down as a new one, not as a change of the
    // deleted one.
    const { id, ...semId } = mae;
    // The address must be in use before it is deleted in the shop. The app learns of the loss when
    // it opens the delivery page, and then names the replacement.
    enderecos.selectEnderecoEntrega(id);
    const cadastro = loja.mundo.conta.cadastro(ANA);
    cadastro.enderecos = cadastro.enderecos.filter((um) => um.id !== id); // another device deletes the address
    await abrirPagina('/loja');
    await abrirPagina('/entrega-retirada');
    await vejo('Sua compra vai agora para: Casa');

    // Announces that the next saved address will be used for delivery. Leaving the form without
    // saving has to cancel this: the address "Tia", saved afterwards from elsewhere, is added, but
    // "Casa" stays in use.
    enderecos.novoEnderecoDeEntrega();
    await abrirPagina('/minha-conta/endereco');
    await abrirPagina('/loja');
    enderecos.saveEndereco({ ...semId, titulo: 'Tia' }).subscribe();
    await vejo('Endereço cadastrado com sucesso');
    expect((await agora(enderecos.enderecoEntrega$))?.titulo).toBe('Casa');
  });

  it.each([
    { largura: 'a phone', isApp: true },
    { largura: 'a wide screen', isApp: false },
  ])('leads out of an autonomous store, even if it was the delivery address before, on $largura', async ({ isApp }) => {
    const loja = await abrir(isApp, { filial: { centro_distribuicao_padrao_id: AUTONOMA } });
    await entrar(loja, ANA);
    await abrirPagina('/loja');
    const pagina = await abrirPagina('/entrega-retirada');
    await apertar(pagina, isApp ? 'Entrega' : 'Receber em casa');
    await apertar(pagina, /^Casa/);
    if (isApp) await apertar(pagina, 'Confirmar');
    // The store changes only after this answer. On the website the question follows the press on
    // the address directly, as there is no "Confirmar".
    await responder('Sim', 'Deseja realmente sair da loja autônoma?');
    await ate(get(CdFacade).cd$, ({ id }) => id === CENTRO);
  });

  it("isn't needed for a purchase in an autonomous store, on a wide screen", async () => {
    // Take away other reasons to stop before the payment: there are no questions for the customer,
    // and the minimum purchase is low. What could still hold the purchase up is a missing address
    // or time slot.
    const loja = await abrir(false, {
      filial: { centro_distribuicao_padrao_id: AUTONOMA },
      responder: { '/clientes/perguntas': { data: [] } },
      valor_minimo: 5,
    });
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, AUTONOMA, [{ mercadoria_id: PAO, quantidade: 2 }]);
    await entrar(loja, ANA);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 2);
    const pagina = await abrirPagina('/entrega-retirada?isFromResumoCompra=true');
    // Give an unwanted message about deliveries time to appear, since its absence can't be waited
    // for.
    await pausa(600);
    expect(corpo.textContent).not.toContain('Não realizamos entrega');
    // Changing to delivery and back must leave no demand for an address behind.
    await apertar(pagina, /^Receber em casa/);
    await apertar(pagina, /^Retirar na loja/);
    await apertar(pagina, 'Ir para pagamento');
    await naPagina('/pagamento');

    // There are no time slots to choose either, also after a step back from the payment.
    await apertar(await abrirPagina('/entrega-retirada?isFromResumoCompra=true'), 'Ir para pagamento');
    await naPagina('/pagamento');
  });

  it.each([
    { largura: 'a phone', isApp: true, botao: 'Adicionar novo endereço', destino: '/minha-conta/endereco' },
    { largura: 'a wide screen', isApp: false, botao: 'Novo endereço', destino: '/entrega-retirada/endereco/novo' },
  ])(
    'is asked for by the form, not by a CEP, while a login is still being read, on $largura',
    async ({ isApp, botao, destino }) => {
      const loja = await abrir(isApp);
      // Start the app again with a stored login whose customer data arrives late. For a while the
      // app has a token but no customer, and it must not treat this customer as a visitor, who
      // would be asked for a CEP.
      localStorage.setItem('cliente-token', tokenDoCliente(ANA));
      loja.ligar({ demorar: { '/cliente/index': 2500 } });
      await iniciar(loja, [{ provide: IsApp, useValue: isApp }]);
      const pagina = await abrirPagina('/entrega-retirada');
      await vejo(isApp ? 'Em qual endereço deseja receber?' : 'Novo endereço', pagina);
      expect(pagina.textContent).not.toContain('Informar um CEP');
      await apertar(pagina, botao);
      await naPagina(destino);
    },
  );

  it('is asked for if the customer has none, without a message about deliveries', async () => {
    const loja = await abrir(true);
    loja.mundo.compras.carrinhos.criar(`cliente ${SEM_ENDERECO}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, SEM_ENDERECO);
    // With delivery chosen and no address saved, the page for the delivery types can't show
    // anything yet, so the form for a new address opens instead.
    get(TipoEntregaFacade).setFormaEntrega(true);
    await abrirPagina('/entrega-retirada/alterar-entrega-retirada');
    await naPagina('/minha-conta/endereco');
    // The message would come late, if at all, so wait a little before checking that it is missing.
    await pausa(300);
    expect(corpo.textContent).not.toContain('Não realizamos entrega');
  });
});

describe('a type without free slots', () => {
  it.each([
    { largura: 'a phone', isApp: true },
    { largura: 'a wide screen', isApp: false },
  ])('says so, on $largura', async ({ isApp }) => {
    const loja = await abrir(isApp);
    // Empties the agenda but not the list of types, so that "Entrega expressa" can still be chosen
    // and only its slots are missing.
    loja.ligar({
      responder: { '/agenda': { data: { horarios_formatados: [], horarios_formatados_calendario: [] } } },
    });
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja, ANA);
    // The phone app has a page of its own for the delivery types. The wide screen shows them on
    // the delivery page, with the rest behind "Ver mais entregas".
    const pagina = await abrirPagina(`/entrega-retirada${isApp ? '/alterar-entrega-retirada' : ''}`);
    if (!isApp) await apertar(pagina, 'Ver mais entregas');
    await apertar(pagina, /^Entrega expressa/);
    await vejo('No momento não há horários disponíveis.');
  });
});
