/*
 * Starts the app against a demo store that already holds an unpaid purchase, then drives it
 * through its facades, services and router as pages would. The `voltar` helper prepares the
 * device, the store and the purchase, and returns the store's own purchase object, so a test can
 * change the purchase behind the app's back. Switches passed to `loja.ligar` make chosen requests
 * slow, failing or differently answered, mostly to put two events in a critical order. Results are
 * read from the dialog, the URL, the facades' streams and the list of requests received. Purchase,
 * cart, delivery, discounts and payment share state, so most tests wait for one part to arrive
 * before they act on the next.
 */
import { importProvidersFrom } from '@angular/core';
import { Router } from '@angular/router';
import { subMinutes } from 'date-fns';
import { combineLatest, of, switchMap, throwError } from 'rxjs';
import { TipoEntregaApiService } from '@app/core/api/clients/tipo-entrega-api.service';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type FinalizacaoCompra } from '@app/core/models/finalizacao-compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraWSService } from '@app/core/ws/clients/compra-ws.service';
import { publicRoutes } from '@app/shell/app/app.routes';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { DesistirDaCompraFacade } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.facade';
import { PagarCompraFacade } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.facade';
import { PagarCompraModule } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.module';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';
import { avisos } from '@app/testing/conta';
import { agenda, criarLoja, todasAsTentativas, tokenDoCliente } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  agora,
  ANA,
  ate,
  CENTRO,
  CESTA,
  dispositivoNovo,
  escolherCentro,
  get,
  iniciar,
  naPagina,
  NORTE,
  PAO,
  pausa,
  responder,
} from '@app/testing/visit';

/**
 * The delivery type of the purchase that `voltar` creates. Delays and answers for a single
 * delivery type are keyed by a URL part built from this id.
 */
const EXPRESSA = 12;
/**
 * Ids of payment methods in the demo store. Their discounts matter below: DEBITO_NA_ENTREGA gives
 * 2, so together with the 5 of the code VALE5 the total is 7.
 */
const [VISA, PIX, DINHEIRO, DEBITO_NA_ENTREGA] = [21, 26, 1, 31];
/**
 * The owner under which the store keeps Ana's carts. Creating a cart and looking it up later must
 * use the same key.
 */
const DONO = `cliente ${ANA}`;

/** Starts the app for Ana, who has made a purchase and hasn't paid it yet. */
const voltar = async (interruptores: object = {}, { comCarrinho = false } = {}) => {
  dispositivoNovo();
  // Written before the app starts, so that it starts with Ana's token instead of without a
  // customer.
  localStorage.setItem('cliente-token', tokenDoCliente(ANA));
  const loja = criarLoja();
  const { compras } = loja.mundo;
  // This cart becomes the purchase. Its two units are what a test finds again when the purchase is
  // turned back into a cart.
  const { carrinho_id } = compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: PAO, quantidade: 2 }]);
  const compra = compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
    carrinho_id,
    endereco_id: 503,
    tipo_entrega_id: EXPRESSA,
    data_entrega: agenda(EXPRESSA)[1]?.key ?? null,
    taxa_de_servico: null,
  });
  // Comes after the purchase has been made from the first cart, so this one is a separate cart
  // beside the open purchase.
  if (comCarrinho) compras.carrinhos.criar(DONO, CENTRO, [{ mercadoria_id: CESTA, quantidade: 1 }]);
  const pedidos: string[] = [];
  // Registered before the app starts, so the requests of the start are counted too. `void` drops
  // the number that `push` returns, and the hook resolves to nothing.
  loja.http.addHook('onRequest', async ({ url }) => void pedidos.push(url));
  // The switches must be set before `iniciar`, because several tests are about how the very first
  // requests fail or lag.
  loja.ligar(interruptores);
  await iniciar(loja, [importProvidersFrom(PagarCompraModule)]);
  // `feitos` filters the live list at each call, so a later call also sees newer requests. It
  // matches any part of the URL, including the query: 'compra_id=' would work as well as a path.
  return { loja, compra, feitos: (parte: string) => pedidos.filter((pedido) => pedido.includes(parte)) };
};
type Compra = Awaited<ReturnType<typeof voltar>>['compra'];
/**
 * Builds the order to pay the whole `valor_final` with a single cash payment. The delivery is
 * copied from the purchase, and without a selected slot it has no formatted times and a null date.
 * Tests for cards overwrite fields of the one payment.
 */
const emDinheiro = ({
  id,
  valor_final,
  tipo_entrega,
  tipo_entrega: { horario_selecionado: horario },
}: Compra): FinalizacaoCompra => ({
  id,
  tipo_fiscal: 'CF',
  compra_pagamentos: [
    {
      forma_pagamento_id: DINHEIRO,
      valor: valor_final,
      confirmado: false,
      parcelas: 1,
      carteira_digital: false,
      debito: false,
      online: false,
    },
  ],
  portador: null,
  entrega: { ...tipo_entrega, horarios_formatados: horario ? [horario] : [], data_entrega: horario?.key ?? null },
  cupons: [],
  codigo: null,
  televendas: null,
  valor_cashback: 0,
  loja_autonoma: false,
  tipo_dispositivo: 'A',
  taxa_de_servico: null,
});

/** The app's routes with their guards, but without the pages. */
const rotas = publicRoutes
  .filter(({ redirectTo }) => redirectTo === undefined)
  .map(({ loadChildren: _pagina, ...rota }) => ({ children: [], ...rota }));

/**
 * Waits until the app has read the open purchase; null doesn't pass `Boolean`. Paying or giving up
 * before this point would test an app that doesn't know the purchase yet.
 */
const conhecida = () => ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
/**
 * Waits for the end of a payment attempt. A false from before the attempt meets the condition as
 * well, so call this only after the payment was started.
 */
const encerrada = () => ate(get(CompraEmProcessoFacade).encerrando$, (encerrando) => !encerrando);
const comTipo = () => ate(get(TipoEntregaFacade).tipoEntregaSelecionado$, Boolean);
/**
 * Gives an empty string when no dialog is in the page, so comparing with '' checks that nothing is
 * being asked.
 */
const dialogo = () => document.querySelector('qor-dialog')?.textContent ?? '';

/**
 * Keeps the real clock under another name before any test replaces `Date.now`. If the mock called
 * `Date.now` itself, it would call itself without end.
 */
const horaCerta = Date.now.bind(Date);
/**
 * Puts the device's clock forward. Don't use `vi.useFakeTimers` for this: each fake date refers to the class `Date`.
 * NgRx freezes the dates in the state, and would freeze this class too. Later tests could then fake no time.
 */
const adiantarRelogio = (segundos: number) => {
  // The clock is shifted, not stopped: it goes on running from the new time. Timers keep their
  // real pace, and `new Date()` still gives the real time. A second call replaces the shift and
  // doesn't add to it, because both count from `horaCerta`.
  const relogio = vi.spyOn(Date, 'now').mockImplementation(() => horaCerta() + segundos * 1000);
  // Restores the clock even if the test fails, so the shift can't leak into the next one.
  onTestFinished(() => relogio.mockRestore());
};
const encherDispositivo = () => {
  // Replaces the method on the prototype, because assigning to `localStorage.setItem` would store
  // an item of that name instead. Every `setItem` on either web storage now throws, while reading
  // still works.
  const setItem = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('The storage is full');
  });
  onTestFinished(() => setItem.mockRestore());
};

describe('an open purchase', () => {
  // Each case changes the order or the success of the requests at the start: one answer comes 150
  // ms late, or one request gets a 500. The result must be the same in all four, so the decision
  // can't depend on which answer comes first.
  it.each([
    { caso: 'while the customer is read', interruptores: { demorar: { '/cliente/index': 150 } } },
    { caso: 'though the fee arrives first', interruptores: { demorar: { '/compra-em-processo': 150 } } },
    { caso: 'where the cart can not be read', interruptores: { falhar: { '/carrinhos': 500 } } },
    { caso: 'where the customer can not be read', interruptores: { falhar: { '/cliente/index': 500 } } },
  ])('opens the payment, and no cart, after a reload: $caso', async ({ interruptores }) => {
    await voltar(interruptores);
    // Swapped in after the start and before the navigation, so the real guards decide, but no page
    // has to be loaded.
    get(Router).resetConfig(rotas);
    get(CarrinhoFacade).getCarrinho();
    // The guard refuses the summary while a purchase is open. The navigation ends with false, and
    // the dialog takes over: answering "Sim" leads to the payment.
    expect(await get(Router).navigateByUrl('/resumo-compra')).toBe(false);
    await responder('Sim', 'Compra não finalizada');
    await naPagina('/pagamento');
  });

  it('causes one question, not two, when the app starts at the summary after a refused payment', async () => {
    const { loja, compra } = await voltar();
    // The deadline is now, so by the restart below it has passed and no charge can be pending. One
    // question is then enough.
    get(ConferirCompraService).anotarPagamento({ filialId: 1, compraId: compra.id, prazo: Date.now() });
    // Starts the app a second time on the same device. The noted payment survives because it is in
    // `localStorage`, as it would after a reload.
    await iniciar(loja);
    get(Router).resetConfig(rotas);
    void get(Router).navigateByUrl('/resumo-compra');
    await responder('Agora não', 'Compra não finalizada');
    await espero(() => expect(dialogo()).toBe(''));
    // The signal that the customer has come back is repeated until the note says that the question
    // was asked. Only then does an empty dialog prove that coming back doesn't ask again, and not
    // merely that the app hadn't got round to it.
    await espero(() => {
      avisarDeVolta();
      expect(localStorage.getItem('pagamento-anotado')).toContain('perguntada');
    });
    expect(dialogo()).toBe('');
  });

  it('causes a second question, when the first one came while the store might still charge a card', async () => {
    const { loja, compra } = await voltar();
    // The deadline lies 60 seconds ahead, so the first question is asked while the outcome is
    // still uncertain and doesn't settle the matter.
    get(ConferirCompraService).anotarPagamento({ filialId: 1, compraId: compra.id, prazo: Date.now() + 60_000 });
    await iniciar(loja);
    await conhecida();
    expect(get(CompraEmProcessoService).temCompraEmProcesso).toBe(true);
    await responder('Agora não', 'Compra não finalizada');
    await espero(() => expect(dialogo()).toBe(''));
    // 60 seconds are added to a clock that has also moved on by itself, so the deadline has
    // passed. The next return to the app must ask again.
    adiantarRelogio(60);
    await espero(() => {
      avisarDeVolta();
      expect(dialogo()).toContain('Compra não finalizada');
    });
  });

  it('leaves no blank page when it can not be read', async () => {
    await voltar({ falhar: { '/compra-em-processo': 500 } }, { comCarrinho: true });
    get(Router).resetConfig(rotas);
    void get(Router).navigateByUrl('/resumo-compra');
    await naPagina('/resumo-compra');
  });

  it('that could not be read at the start can be paid as soon as it can be read, and until then says why not', async () => {
    const { loja, feitos } = await voltar({ falhar: { '/compra-em-processo': 500 } });
    get(Router).resetConfig(rotas);
    // Makes sure the app has already tried to read the purchase at its start. Otherwise the
    // refusal below could come from a read that hasn't begun.
    await espero(() => expect(feitos('/compra-em-processo')).not.toEqual([]));
    await get(Router).navigateByUrl('/loja');
    expect(await get(Router).navigateByUrl('/pagamento')).toBe(false);
    await espero(() => expect(document.querySelector('qor-message')).not.toBeNull());

    // An empty `falhar` ends the failures. The next navigation has to read the purchase again by
    // itself; nothing else in the test triggers it.
    loja.ligar({ falhar: {} });
    await get(Router).navigateByUrl('/pagamento');
    expect([get(Router).url, get(DialogService).isOpened()]).toEqual(['/pagamento', false]);
  });

  it.each([{ caso: 'open' }, { caso: 'just paid', paga: true }])(
    'is waited for when the app starts at the payment, and it can not be read yet: $caso',
    async ({ paga }) => {
      const { loja, compra, feitos } = await voltar({ falhar: { '/compra-em-processo': 500 } });
      if (paga) {
        get(ConferirCompraService).anotarPagamento({ filialId: 1, compraId: compra.id });
        // This is the store's own object, so the next successful read finds the purchase paid,
        // without any request from the app having changed it.
        compra.compra_status_id = CompraStatus.FINALIZADA;
      }
      get(Router).resetConfig(rotas);
      // Not awaited, because the navigation stays pending until the purchase can be read, and that
      // happens only after the failures are switched off further down. Awaiting it here would
      // block the test.
      void get(Router).navigateByUrl('/pagamento');
      // Each signal gives the app a chance to try again, so more than 20 reads come about quickly
      // instead of at the app's own pace.
      const chances = setInterval(avisarDeVolta, 20);
      onTestFinished(() => clearInterval(chances));
      // Fail so often that a small, fixed number of retries would be used up.
      await espero(() => expect(feitos('/compra-em-processo').length).toBeGreaterThan(20));
      loja.ligar({ falhar: {} });
      await naPagina(paga ? `/compra-finalizada/${compra.id}` : '/pagamento');
    },
  );

  it('waits for its type of delivery before it checks the slot', async () => {
    await voltar({ demorar: { [`/tipo_entrega/${EXPRESSA}`]: 300 } });
    await conhecida();
    get(EnderecoFacade).getEnderecos();
    await ate(get(EnderecoFacade).enderecoEntrega$, Boolean);
    // Proves that the check really starts too early: the address is there, but the delivery type
    // is still on its way for 300 ms.
    expect(await agora(get(TipoEntregaFacade).tipoEntregaSelecionado$)).toBeNull();
    get(ValidaEntregaService).validaEntrega();
    await comTipo();
    // Longer than the delay of 300 ms, so a wrong dialog or a wrong navigation would have shown by
    // now.
    await pausa(350);
    expect([dialogo(), get(Router).url]).toEqual(['', '/']);
  });

  it('keeps its slot when a check gets no answer, and loses it when the store says so', async () => {
    const { loja } = await voltar();
    await comTipo();
    const lookup = vi.spyOn(get(TipoEntregaApiService), 'getTipoEntrega');
    // Status 0 stands for a request without any answer. Only the next lookup fails like this; the
    // one after it goes to the store again. The spy is set after `comTipo`, so the lookup of the
    // start can't use up the failure.
    lookup.mockReturnValueOnce(throwError(() => ({ status: 0, error: null })));
    get(ValidaEntregaService).validaEntrega();
    await pausa(50);
    expect([dialogo(), get(Router).url]).toEqual(['', '/']);

    loja.ligar({ horario_expirado: true });
    get(ValidaEntregaService).validaEntrega();
    await responder('Ok', 'Você excedeu o tempo');
  });

  // The store calls the slot expired in all three cases; what differs is the age of the newest
  // code. At 2 minutes it still protects the slot, at 6 it no longer does. In the middle case the
  // check is already under way for 100 ms when the code appears, so the answer must be judged by
  // the purchase as it is then.
  it.each([
    { caso: 'can be paid', minutos: 2 },
    { caso: 'comes while the slot is checked', minutos: 0, demora: 100 },
    { caso: 'has expired', minutos: 6, conferido: true },
  ])("keeps its slot as long as a wallet's code is open: one that $caso", async ({ minutos, demora, conferido }) => {
    const { loja, compra } = await voltar({ horario_expirado: true });
    await comTipo();
    const conferir = () => get(ValidaEntregaService).validaEntrega();
    if (demora) {
      loja.ligar({ demorar: { [`/tipo_entrega/${EXPRESSA}`]: demora } });
      conferir();
    }
    const codigo = (id: number, minutosAtras: number) => ({
      id,
      valor: 1,
      carteira_digital: true,
      created: subMinutes(new Date(), minutosAtras).toISOString(),
    });
    // The purchase also has an older code, which expired long ago.
    Object.assign(compra, { compra_pagamentos: [codigo(1, 20), codigo(2, minutos)] });
    // The codes were put into the store's purchase directly, so the app knows nothing of them
    // until it reads the purchase again. The next line waits until both have arrived.
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma?.compra_pagamentos.length === 2);
    if (!demora) conferir();
    if (conferido) return responder('Ok', 'Você excedeu o tempo');
    // Outlasts the 100 ms of the slow check, so its answer has been handled before the dialog is
    // examined.
    await pausa(150);
    expect(dialogo()).toBe('');
  });

  it('waits a minute at most for a card that is being charged, though the clock was ahead then', async () => {
    const { compra } = await voltar();
    const conferirCompraService = get(ConferirCompraService);
    // The note looks as if the clock had been three hours ahead when it was written. Taken
    // literally, it would keep the customer waiting for three hours.
    conferirCompraService.anotarPagamento({ filialId: 1, compraId: compra.id, prazo: Date.now() + 3 * 60 * 60 * 1000 });
    // Started before the clock moves and awaited afterwards, so the waiting itself must notice
    // that a minute is over. `nenhum` is the result once there is nothing left to wait for.
    const desfecho = agora(conferirCompraService.desfechoFinal(1, compra.id));
    adiantarRelogio(60);
    expect((await desfecho).fim).toBe('nenhum');
  });

  it('reports no expired slot once it has ended', async () => {
    const { loja, compra } = await voltar();
    await comTipo();
    get(ValidaEntregaService).startTimer();
    loja.ligar({ horario_expirado: true, demorar: { [`/tipo_entrega/${EXPRESSA}`]: 100 } });
    // The answer that the slot has expired takes 100 ms. Meanwhile the purchase is finished and
    // read as null, so the late answer concerns a purchase that is no longer open and must not
    // raise the dialog.
    get(ValidaEntregaService).validaEntrega();
    compra.compra_status_id = CompraStatus.FINALIZADA;
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma === null);
    await pausa(150);
    expect(dialogo()).toBe('');
  });

  it('offers its types of delivery though the cart is empty, with the slots of its own store', async () => {
    const { feitos } = await voltar();
    await comTipo();
    // The customer now looks at another store than the one the purchase was made in. The purchase
    // must go on using CENTRO.
    await escolherCentro(NORTE);
    get(TipoEntregaFacade).getTiposEntregasEndereco();
    await ate(get(TipoEntregaFacade).tiposEntregas$, ({ length }) => length > 1);
    get(TipoEntregaFacade).selectTipoEntrega(EXPRESSA);
    await espero(() => expect(feitos('/agenda')).not.toEqual([]));
    // Compares all requests for slots with all requests below CENTRO's delivery types. A single
    // one sent to NORTE would be in the first list only, and the lists would differ.
    expect(feitos('/agenda')).toEqual(feitos(`/centro_distribuicao/${CENTRO}/loja/tipo_entregas/`));
  });

  it.each([{ fim: 'paid', lerCarrinho: true }, { fim: 'a cart again' }])(
    'is $fim when both buttons are pressed, and the second press does nothing',
    async ({ fim, lerCarrinho }) => {
      // Each request about purchases takes 60 ms, so the second button is pressed while the first
      // action is still under way.
      const { loja, compra } = await voltar({ demorar: { '/compras/': 60 } });
      await conhecida();
      if (lerCarrinho) {
        get(CarrinhoFacade).getCarrinho();
        await ate(get(CarrinhoFacade).carrinho$, Boolean);
      }
      const pagar = () => get(PagarCompraFacade).finalizarCompra(1, emDinheiro(compra));
      const continuar = () => get(DesistirDaCompraFacade).recriarCarrinhoContinuarComprando(compra.id, 1, CENTRO);
      // Both presses happen in the same turn, without waiting between them. The two cases run them
      // in opposite order, and the first press must win in both.
      for (const apertar of fim === 'paid' ? [pagar, continuar] : [continuar, pagar]) apertar();

      await naPagina(fim === 'paid' ? `/compra-finalizada/${compra.id}` : '/resumo-compra');
      await pausa(150);
      const { todas, carrinhos } = loja.mundo.compras;
      // Paid means that the purchase still exists and no cart line is left. Given back means that
      // the purchase is gone and its single cart line is there again.
      expect([todas.includes(compra), carrinhos.do(DONO)?.linhas.length ?? 0]).toEqual(
        fim === 'paid' ? [true, 0] : [false, 1],
      );
      // The second press must not even reach the store as a request that it has to refuse.
      expect(loja.recusas).toEqual([]);
    },
  );

  it('is a cart again on the same page, when that goes on to another store', async () => {
    const { compra } = await voltar();
    await conhecida();
    // Subscribed before the action starts, so the result can't pass unnoticed in between.
    const devolvida = agora(get(DesistirDaCompraFacade).devolvida$);
    get(DesistirDaCompraFacade).recriarCarrinhoContinuarComprando(compra.id, 1, CENTRO, true);
    expect(await devolvida).toBe(true);
    // Two is the quantity the purchase was made with, so its contents have returned to the cart.
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 2);
    expect(get(Router).url).toBe('/');
  });
});

describe('the payment', () => {
  // An error without status or body, as the HTTP client reports it when the connection breaks.
  const PERDIDA = throwError(() => ({ status: 0, error: null }));

  it.each([
    { caso: 'its answer was lost', resposta: PERDIDA },
    {
      caso: 'its answer was lost, and the purchase can not be read at first',
      resposta: PERDIDA,
      falhar: { '/loja/compra/': todasAsTentativas(503) },
    },
    { caso: 'a second attempt is refused', resposta: of({ error: true, message: 'Compra já finalizada' }) },
  ])('ends when the purchase turns out to be paid, though $caso', async ({ resposta, falhar = {} }) => {
    const { compra } = await voltar({ falhar });
    await conhecida();
    const ws = get(CompraWSService);
    const pagar = ws.finalizarCompra.bind(ws);
    // The real request goes through first, so the store does record the payment. Only then is its
    // answer replaced by the lost or refusing one. The app can learn the truth only by reading the
    // purchase.
    vi.spyOn(ws, 'finalizarCompra').mockImplementation((...pedido) => pagar(...pedido).pipe(switchMap(() => resposta)));
    get(PagarCompraFacade).finalizarCompra(1, emDinheiro(compra));
    await encerrada();
    expect(get(CompraEmProcessoService).pagina).toBe(`/compra-finalizada/${compra.id}`);
    expect(await agora(get(CompraEmProcessoFacade).compraEmProcesso$)).toBeNull();
  });

  it('leaves the purchase open if the store answers that it is not paid yet', async () => {
    const { loja, compra } = await voltar();
    await conhecida();
    const pedido = { id: compra.id, efetuar_pagamento: false, compra_status_id: CompraStatus.EM_PROCESSO_DE_COMPRA };
    // The store answers without an error, but the status is unchanged. The app must go by the
    // status and not by the mere success of the request, so the purchase stays open and the page
    // stays the same.
    loja.ligar({ responder: { '/compras/processo/': { pedido } } });
    get(PagarCompraFacade).finalizarCompra(1, emDinheiro(compra));
    await encerrada();
    expect(get(CompraEmProcessoService).pagina).toBe('/');
    expect((await agora(get(CompraEmProcessoFacade).compraEmProcesso$))?.id).toBe(compra.id);
  });

  // Fields laid over the cash payment of `emDinheiro`. A wallet is an online payment too;
  // `carteira_digital` alone sets it apart from a card.
  const [CARTAO, CARTEIRA] = [{ online: true }, { online: true, carteira_digital: true }];
  interface SemResposta {
    pagamento: object;
    status: number;
    error?: object;
    /** How many seconds pass between the failed payment and the store's next answer. */
    segundos?: number;
    /** True if the device has no room left to note the payment. */
    cheio?: boolean;
  }
  // Makes a payment fail without anything reaching the store, so the purchase stays unpaid until a
  // test changes its status. `antes` is taken at the moment of paying, so `lidasDepois` counts
  // only the reads that the failure caused.
  const pagarSemResposta = async ({ pagamento, status, error, segundos = 0, cheio = false }: SemResposta) => {
    const { compra, feitos } = await voltar();
    await conhecida();
    let antes = 0;
    vi.spyOn(get(CompraWSService), 'finalizarCompra').mockImplementation(() => {
      antes = feitos('/compra-em-processo').length;
      queueMicrotask(() => adiantarRelogio(segundos)); // after the app has noted when the payment failed
      return throwError(() => ({ status, error: error ?? null }));
    });
    // Filled only now, so the start could still write to the device and just the note of this
    // payment has no room.
    if (cheio) encherDispositivo();
    const pedido = emDinheiro(compra);
    Object.assign(pedido.compra_pagamentos[0] ?? {}, pagamento);
    get(PagarCompraFacade).finalizarCompra(1, pedido);
    return { compra, lidasDepois: () => feitos('/compra-em-processo').length - antes };
  };

  // In these cases the outcome is clear enough to end at once. A card needs a failure with a
  // reason; a wallet may even lose the connection, and cash may fail without a reason.
  it.each([
    {
      caso: 'a card, when the store has answered with a failure and says why',
      ...{ pagamento: CARTAO, status: 500, error: { message: 'Cartão vencido.' } },
    },
    { caso: 'a wallet, when the connection has broken', pagamento: CARTEIRA, status: 0 },
    {
      caso: 'a wallet, when the store has answered with a failure and gives no reason',
      pagamento: CARTEIRA,
      status: 500,
    },
    { caso: 'cash, when the store has answered with a failure and gives no reason', pagamento: {}, status: 500 },
  ])('can be tried again at once with $caso', async (caso) => {
    const { lidasDepois } = await pagarSemResposta(caso);
    await encerrada();
    expect(lidasDepois()).toBe(1); // no waiting for the payment
    await espero(() => expect(document.querySelector('qor-message')).not.toBeNull());
  });

  // The counterpart of the cases above: a card without a stated reason, or any answer from a
  // gateway, leaves open whether the payment goes through. The body with only `error` counts as
  // giving no reason, because it has no `message`.
  it.each([
    { caso: 'a card, when no answer has come', pagamento: CARTAO, status: 0, segundos: 30 },
    { caso: 'a card, when no answer has come, and the device is full', pagamento: CARTAO, status: 0, cheio: true },
    { caso: 'a card, when a gateway has given up waiting', pagamento: CARTAO, status: 504, segundos: 30 },
    { caso: 'a card, when a gateway has reported a failure', pagamento: CARTAO, status: 503 },
    {
      caso: 'a card, when the store has answered with a failure and gives no reason',
      ...{ pagamento: CARTAO, status: 500, error: { error: 'Internal Server Error' } },
    },
    { caso: 'a payment on delivery, when no answer has come', pagamento: {}, status: 0, segundos: 30 },
  ])('is waited for, and says so, while the store may still be working on $caso', async (caso) => {
    const { compra } = await pagarSemResposta(caso);
    const { isLoading$ } = get(LoadingFacade);
    const { encerrando$ } = get(CompraEmProcessoFacade);
    // If the payment ends too early, the message never comes: don't wait for it then.
    await ate(combineLatest([isLoading$, encerrando$]), ([isLoading, encerrando]) => isLoading || !encerrando);
    // The attempt must still be running here. If it had ended, the wait above would have finished
    // for that reason and not because of the loading message.
    expect(await agora(encerrando$)).toBe(true);
    // The payment now succeeds on the store's side alone. The app has to discover this by reading
    // again and then open the finished purchase.
    compra.compra_status_id = CompraStatus.AGUARDANDO_SEPARACAO;
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(await agora(isLoading$)).toBe(false);
  });

  it('that is refused after too many attempts is explained by a dialog alone, and only "Ok" logs the customer out', async () => {
    const { compra } = await voltar({ tentativas_esgotadas: true });
    await conhecida();
    // The order matters: after "Fechar" the token must still be there for the second round, and
    // "Ok" removes it.
    for (const botao of ['Fechar', 'Ok']) {
      expect(get(ClienteTokenService).getToken()).not.toBe('');
      get(PagarCompraFacade).finalizarCompra(1, emDinheiro(compra));
      await responder(botao, 'Você excedeu o limite de tentativas para pagamento online');
      expect(avisos()).toEqual([]);
      // Lets the attempt end before the next round, which would otherwise start a payment while
      // one is still running.
      await encerrada();
    }
    await naPagina('/login');
    expect(get(ClienteTokenService).getToken()).toBe('');
  });

  it('asks for its methods once for each purchase and type of delivery', async () => {
    const { compra, feitos } = await voltar();
    await comTipo();
    const formas = get(FormaPagamentosFacade);
    formas.getFormaPagamentos();
    await ate(formas.formaPagamentos$, ({ length }) => length > 0);
    // Cashback and a fresh read change the purchase's state, but neither its id nor its delivery
    // type. The count of requests must therefore stay at one.
    get(CompraEmProcessoFacade).setCashback(1);
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await pausa(100);
    expect(feitos('/forma_pagamentos')).toHaveLength(1);
    get(TipoEntregaFacade).selectTipoEntrega(11);
    await espero(() => expect(feitos('/forma_pagamentos')).toHaveLength(2));

    // Without an open purchase, the choice of a delivery type must not request the payment methods again.
    compra.compra_status_id = CompraStatus.FINALIZADA;
    get(CompraEmProcessoFacade).getCompraEmProcesso();
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma) => uma === null);
    // Nothing is expected to happen, so the test can only wait a moment and check that the count
    // is still two.
    get(TipoEntregaFacade).selectTipoEntrega(14);
    await pausa(50);
    expect(feitos('/forma_pagamentos')).toHaveLength(2);
  });

  it('takes the method of a card that is recognised, unless another was chosen since', async () => {
    const { loja } = await voltar({ demorar: { '/tipo_pagamento/': 60 } });
    await comTipo();
    const formas = get(FormaPagamentosFacade);
    formas.getFormaPagamentos();
    await ate(formas.formaPagamentos$, ({ length }) => length > 0);
    const escolhida = async () => (await agora(formas.formaPagamentosSelecionadas$))?.id;

    formas.buscarBandeiraCartao(CENTRO, '4111111111111111', 'credito').subscribe();
    await ate(formas.formaPagamentosSelecionadas$, (forma) => forma?.id === VISA);
    // This lookup takes 60 ms, and PIX is chosen before it is answered. The late answer must not
    // replace the customer's choice; 120 ms are enough for it to arrive.
    formas.buscarBandeiraCartao(CENTRO, '5555444433332222', 'credito').subscribe();
    formas.selectFormaPagamento(PIX);
    await pausa(120);
    expect(await escolhida()).toBe(PIX);
    expect(loja.recusas).toEqual([]);
  });

  it.each<{ caso: string; antes: string; depois: string; total: number; interruptores?: object }>([
    { caso: 'accepted', antes: '', depois: 'VALE5', total: 5 },
    { caso: 'removed', antes: 'VALE5', depois: '', total: 0 },
    {
      caso: "accepted for the purchase's freight, though its delivery is free by now,",
      ...{ antes: '', depois: 'FRETEZERO', total: 0 },
      interruptores: { responder: { '/tipo_entrega/': { data: [{ id: EXPRESSA, frete: 9, desconto: 9 }] } } },
    },
    {
      caso: "accepted for the freight beside the branch's own discount",
      ...{ antes: '', depois: 'FRETEZERO', total: 3 },
      interruptores: { desconto_da_filial: true },
    },
  ])('has the discounts of a code that is $caso while they are read', async (caso) => {
    const { antes, depois, total, interruptores } = caso;
    const { loja, compra } = await voltar(interruptores);
    await comTipo();
    const descontos = get(DescontoFacade);
    // Choose a payment method that the store doesn't offer.
    get(FormaPagamentosFacade).selectFormaPagamento(999);
    // Enters or removes a code and waits until the state shows it. A removed code may be null,
    // which is treated like the empty string.
    const codigo = async (novo: string) => {
      if (novo) descontos.validarCodigo(novo);
      else descontos.removerCodigo();
      await ate(descontos.codigoPromocional$, (atual) => (atual.codigo ?? '') === novo);
    };
    if (antes) await codigo(antes);
    loja.ligar({ demorar: { 'compra_id=': 100 } });
    // This read starts with the old code and takes 100 ms, and the code changes meanwhile. From ''
    // to VALE5 the total must end at 5, and from VALE5 to '' at 0, so the answer to the old
    // question may not decide it.
    descontos.getDescontosCompra(compra.id);
    await codigo(depois);
    // The change of code must not end the loading early, since no total shown at this point would
    // be reliable.
    expect(await agora(descontos.loading$)).toBe(true);
    await ate(descontos.loading$, (loading) => !loading);
    expect(await agora(descontos.totalDesconto$)).toBe(total);
  });

  it("gives up one method's discount when those of the next can't be read, and reads them after a refusal", async () => {
    const { loja, compra } = await voltar();
    await comTipo();
    const [descontos, formas] = [get(DescontoFacade), get(FormaPagamentosFacade)];
    formas.getFormaPagamentos();
    await ate(formas.formaPagamentos$, ({ length }) => length > 0);
    descontos.validarCodigo('VALE5');
    await ate(descontos.totalDesconto$, (total) => total === 5);
    formas.selectFormaPagamento(PIX);
    await ate(descontos.totalDesconto$, (total) => total > 5);

    // Only requests with the promotion code fail. The app must not take the code for expired, and read without it.
    loja.ligar({ falhar: { 'codigo=VALE5': 500 } });
    formas.selectFormaPagamento(DEBITO_NA_ENTREGA);
    await ate(descontos.loading$, (loading) => !loading);
    // The 5 of the code remain, but the discount of PIX is gone: it belongs to a method that is no
    // longer chosen, even though the discount of the new one is still unknown.
    expect(await agora(descontos.totalDesconto$)).toBe(5);
    loja.ligar({ falhar: {}, responder: { '/compras/processo/': { error: true, message: 'Valor incorreto' } } });
    // The store refuses this payment, and the refusal makes the app read the discounts again. Now
    // the read works and gives 5 for the code plus 2 for the method.
    get(PagarCompraFacade).finalizarCompra(1, emDinheiro(compra));
    await ate(descontos.totalDesconto$, (total) => total === 7);
  });

  it.each([
    { codigo: 'VALE5', doCodigo: 5, digitado: 'last' },
    { codigo: 'FRETEZERO', doCodigo: 0, digitado: 'last' },
    { codigo: 'ERRADO', doCodigo: 0, digitado: 'last' },
    { codigo: 'VALE5', doCodigo: 5, digitado: 'first' },
  ])("has the method's discount too, before it can be made with the code $codigo, typed $digitado", async (caso) => {
    const { codigo, doCodigo } = caso;
    const antes = caso.digitado === 'first';
    const { loja } = await voltar();
    await comTipo();
    const [descontos, formas] = [get(DescontoFacade), get(FormaPagamentosFacade)];
    formas.getFormaPagamentos();
    await ate(formas.formaPagamentos$, ({ length }) => length > 0);
    // The delays apply to the requests in the order they arrive. Whichever way round the test
    // acts, the request for the code gets 1000 ms and the one for the method 40 ms.
    loja.ligar({ demorar: { '/loja/descontos/index': antes ? [1000, 40] : [40, 1000] } });
    if (antes) descontos.validarCodigo(codigo);
    formas.selectFormaPagamento(DEBITO_NA_ENTREGA);
    if (!antes) descontos.validarCodigo(codigo);
    await pausa(120); // the payment method's discount has arrived, the promotion code's hasn't
    expect(await agora(descontos.loading$)).toBe(true);
    // With VALE5 the total ends at 2 + 5 = 7. A freight code and a wrong code add nothing, so 2
    // remains.
    await ate(descontos.totalDesconto$, (total) => total === 2 + doCodigo);
  });

  // An answer without any product discount. FRETE is added to it to show that a freight code can
  // still be valid although this list is empty.
  const NADA = { descontos: { descontos: [] } };
  const FRETE = { total: 3, descontos: [{ id: 9, nome: 'Frete', codigo: 'FRETEZERO' }] };

  it.each([
    { codigo: 'VALE5', resposta: NADA, depois: null },
    // The promotion code FRETEZERO lowers the delivery fee, not the price of the products.
    { codigo: 'FRETEZERO', resposta: { ...NADA, frete_descontos: FRETE }, depois: 'FRETEZERO' },
    { codigo: 'FRETEZERO', resposta: NADA, depois: null },
    // Some stores refuse an expired promotion code, others answer without a discount.
    { codigo: 'VALE5', recusa: 422, depois: null },
    { codigo: 'FRETEZERO', recusa: 422, depois: null },
  ])('has the code $depois where $codigo is answered with $resposta $recusa', async (caso) => {
    const { codigo, resposta, recusa, depois } = caso;
    const { loja, compra } = await voltar();
    await comTipo();
    const descontos = get(DescontoFacade);
    descontos.validarCodigo(codigo);
    // The code is first accepted under normal conditions. Only afterwards does the store change
    // its answer, so the test covers a code that was valid and then expired.
    await ate(descontos.codigoPromocional$, (atual) => atual.codigo === codigo);
    await ate(descontos.loading$, (loading) => !loading);
    if (resposta) loja.ligar({ responder: { '/loja/descontos/index': resposta } });
    else loja.ligar({ falhar: { [`codigo=${codigo}`]: recusa } });
    descontos.getDescontosCompra(compra.id);
    await ate(descontos.loading$, (loading) => !loading);
    expect((await agora(descontos.codigoPromocional$)).codigo).toBe(depois);
    // A refused code counts as an answer. The discounts are read without the code, so they must
    // not be marked as unread.
    expect(await agora(descontos.naoLidos$)).toBe(false);
    // The customer is told about the expiry exactly when the code was dropped; a freight code that
    // is kept must cause no message.
    expect(document.body.textContent.includes('fora de validade')).toBe(depois === null);
  });

  it('drops the chosen method if another type of delivery does not offer it', async () => {
    const { loja } = await voltar();
    await comTipo();
    const formas = get(FormaPagamentosFacade);
    formas.getFormaPagamentos();
    await ate(formas.formaPagamentos$, ({ length }) => length > 0);
    formas.selectFormaPagamento(DINHEIRO);
    // Confirms that the choice was made. Otherwise the null awaited at the end could be the one
    // from before any choice.
    expect((await agora(formas.formaPagamentosSelecionadas$))?.id).toBe(DINHEIRO);
    const nenhuma = { ativo: false, tipos: [] };
    const data = {
      formas_pagamento: [],
      remover_prepagos: false,
      pagamentos_online: nenhuma,
      pagamentos_na_entrega: nenhuma,
    };
    loja.ligar({ responder: { '/forma_pagamentos': { data } } });
    // Changing the delivery type requests the methods again, and this time the list is empty, so
    // the chosen method can't be kept.
    get(TipoEntregaFacade).selectTipoEntrega(11);
    await ate(formas.formaPagamentosSelecionadas$, (forma) => forma === null);
  });

  it('offers the coupons of the last request, though an earlier one is answered later', async () => {
    // The first request is answered after 100 ms and the second after 10 ms, so the older answer
    // comes last.
    await voltar({ demorar: { '/cupom_credito': [100, 10] } });
    get(CupomFacade).getCupons();
    get(CupomFacade).getCuponsDisponiveis();
    // Long enough for both answers. Checked earlier, the list would look right even if the late
    // answer were about to overwrite it.
    await pausa(200);
    expect((await agora(get(CupomFacade).meusCupons$)).filter(({ utilizado }) => utilizado)).toEqual([]);
  });
});
