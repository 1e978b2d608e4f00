/*
 * Checks that a failure reaches the customer once: as a single message, as a dialog with no
 * message beside it, or in silence where nothing should be said. The tests run the app against a
 * demo store, whose `ligar` switches make chosen addresses fail or give a fixed answer.
 * `noCarrinho` and `noPagamento` bring Ana to the cart or to the payment. A case then sends its
 * request, waits for the expected text and pauses before it looks at the messages again, since a
 * second one could arrive a little later.
 */
import { importProvidersFrom } from '@angular/core';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoMostradoService } from '@app/state/cart-checkout/carrinho/carrinho-mostrado.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CartaoFacade } from '@app/state/cart-checkout/cartoes/cartao.facade';
import { MudancaDeLojaFacade } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.facade';
import { MudancaDeLojaModule } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.module';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';
import { avisos } from '@app/testing/conta';
import { agenda, type LojaDemo, tokenDoCliente } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  ate,
  CENTRO,
  entrar,
  get,
  iniciar,
  NORTE,
  pagar,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * The cart starts with 20 units, so a request for 21 in the cases below means one more.
 */
const LINHAS = [{ mercadoria_id: PAO, quantidade: 20 }];

/**
 * Opens the cart page for Ana. Her cart is put into the demo store before she logs in, and the
 * function returns only once `lido$` has turned true, so that no case acts on a cart that is still
 * being read.
 */
const noCarrinho = async () => {
  const { loja } = await abrirLoja([importProvidersFrom(CompraStateModule, MudancaDeLojaModule)]);
  loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, LINHAS);
  await entrar(loja);
  const pagina = await abrirPagina('/carrinho');
  await ate(get(CarrinhoItensFacade).lido$, Boolean);
  return { loja, pagina };
};

/** Opens the payment page for Ana, who has an unpaid purchase and has chosen to pay on delivery. */
const noPagamento = async () => {
  const { loja } = await abrirLoja();
  const { compras } = loja.mundo;
  // The purchase takes the second slot of delivery type 12, or null if the agenda has fewer than
  // two. It uses up a cart of its own, created in the same call.
  compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
    carrinho_id: compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, LINHAS).carrinho_id,
    endereco_id: 503,
    tipo_entrega_id: 12,
    data_entrega: agenda(12)[1]?.key ?? null,
    taxa_de_servico: null,
  });
  await entrar(loja);
  // The payment page is opened only after the app has learnt of the unpaid purchase.
  await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
  const pagina = await abrirPagina('/pagamento');
  const formas = get(FormaPagamentosFacade);
  formas.getFormaPagamentos();
  // A form of payment can be selected only from a loaded list, hence the wait before
  // `selectFormaPagamento`.
  await ate(formas.formaPagamentos$, ({ length }) => length > 0);
  formas.selectFormaPagamento(31);
  return { loja, pagina };
};

/**
 * One row of the table below. `endereco` is the part of the URL at which the demo store fails, and
 * `pedir` is awaited, so it may take several steps before it sends that request.
 */
type Caso = [
  caso: string,
  abrir: () => ReturnType<typeof noCarrinho>,
  endereco: string,
  pedir: (pagina: HTMLElement) => unknown,
  /** True if the app retries the request after status 500. The test then leaves out this status, to save time. */
  insiste?: boolean,
];

const pao = { mercadoria_id: PAO, quantidade: 21, tipo: 1, item_id: 1 };

describe('a refusal that only has a text', () => {
  it.each<Caso>([
    ['going on from the cart', noCarrinho, '/cadastro_incompleto', (pagina) => apertar(pagina, /Finalizar Compra/)],
    ['one more in the cart', noCarrinho, '/atualizar_item', () => get(CarrinhoItensFacade).setItemCarrinho(pao, true)],
    [
      'several in the cart',
      noCarrinho,
      '/atualizar_varios',
      () => get(CarrinhoItensFacade).setListaItensCarrinho([{ mercadoria_id: PAO, quantidade: 21, tipo: 1 }]),
    ],
    [
      'one less in the cart',
      noCarrinho,
      '/remover_item',
      async () => {
        // The demo store assigns the line's id, so it has to be read from the cart. The wait
        // guarantees a first line; the fallback to 0 only satisfies the compiler.
        const { itens } = await ate(get(CarrinhoFacade).carrinho$, (carrinho) => carrinho.itens.length > 0);
        get(CarrinhoItensFacade).removerItemCarrinho(itens[0]?.item_id ?? 0);
      },
    ],
    [
      'moving the cart',
      noCarrinho,
      '/alterar_centro_distribuicao',
      () =>
        get(MudancaDeLojaFacade)
          .moverPara(CENTRO, { id: NORTE } as CentroDistribuicao)
          .subscribe(),
    ],
    ['the check of a CEP', noCarrinho, '/consultar/cep', () => get(CepFacade).validarCepAtendidoPelaFilial('01310100')],
    [
      'answers of a purchase',
      noCarrinho,
      '/respostas/adicionar',
      async () => {
        const perguntas = get(PerguntasFacade);
        // Answers are keyed by the question's id, so the questions must be loaded before one can
        // be answered.
        perguntas.getPerguntas();
        const [primeira] = await ate(perguntas.perguntas$, ({ length }) => length > 0);
        perguntas.responderPerguntasResumo({ [primeira?.id ?? 0]: 'Sim' }, 8704);
      },
      true,
    ],
    ['paying', noPagamento, '/compras/processo', (pagina) => pagar(pagina)],
    [
      'giving a purchase up',
      noPagamento,
      '/continuar-comprando',
      async (pagina) => {
        await apertar(pagina, 'Voltar');
        // Leaving the payment asks for confirmation, so the case has to answer the dialog as well.
        await responder('Sim, desejo voltar!');
      },
    ],
  ])(
    '%s shows one message, and one more for a server error at the next press',
    async (_, abrir, endereco, pedir, insiste = false) => {
      const { loja, pagina } = await abrir();
      // Plays one round: stages the failure, sends the request and expects `texto` as the only
      // message. The first expectation polls until the message appears; the second, after the
      // pause, fails if a duplicate has joined it. Messages are removed at the end so that the
      // next round starts with an empty list.
      const conferir = async (status: number, texto: string) => {
        await espero(() => expect(document.querySelector('qor-dialog')).toBeNull());
        loja.ligar({ falhar: { [endereco]: status } });
        await pedir(pagina);
        await espero(() => expect(avisos()).toContain(texto));
        await pausa(100);
        expect(avisos()).toEqual([texto]);
        for (const aviso of document.querySelectorAll('qor-message')) aviso.remove();
      };
      // Both rounds use the same page. Status 400 must show the store's own text, and status 500 a
      // general one, which also proves that the first message doesn't silence a later failure.
      await conferir(400, 'Falha encenada');
      if (!insiste) await conferir(500, 'Erro interno do servidor.');
    },
  );
});

it('the failed check of unavailable products shows its message only the first time', async () => {
  const { loja } = await noCarrinho();
  loja.ligar({ falhar: { verifica_itens_desativados: 422 } });
  get(CarrinhoFacade).getCarrinho();
  await vejo('Falha encenada');
  for (const aviso of document.querySelectorAll('qor-message')) aviso.remove();
  // The switch is still on, so the check fails again. An absent message can't be waited for, hence
  // the fixed pause before the list is compared.
  get(CarrinhoFacade).getCarrinho();
  await pausa(300);
  expect(avisos()).toEqual([]);
});

describe('a refusal that opens a dialog', () => {
  // Gives Ana a cart in NORTE directly in the demo store. The app isn't told, so it finds out only
  // when its next request is refused.
  const noutraLoja = ({ mundo }: LojaDemo) =>
    void mundo.compras.carrinhos.criar(`cliente ${ANA}`, NORTE, [{ mercadoria_id: PAO, quantidade: 1 }]);

  it.each<[caso: string, mudar: (loja: LojaDemo) => void, pedir: () => unknown, pergunta: string]>([
    [
      'one more, with the cart in another store',
      noutraLoja,
      () => get(CarrinhoItensFacade).setItemCarrinho(pao, true),
      'Você possui carrinho ativo em outra loja.',
    ],
    [
      'a former purchase, with the cart in another store',
      noutraLoja,
      () => get(CompraFacade).repetirCompra(8704),
      'Você possui carrinho ativo em outra loja.',
    ],
    [
      'the purchase of a cart that is empty by now',
      ({ mundo }) => mundo.compras.carrinhos.remover(mundo.compras.carrinhos.do(`cliente ${ANA}`)),
      async () => {
        // Each choice depends on the one before: the address determines the delivery types, and
        // the selected type brings the slots. The purchase is created last, when address, slot and
        // questions are settled.
        get(EnderecoFacade).getEnderecosEntrega();
        get(EnderecoFacade).selectEnderecoEntrega(503);
        const tipos = get(TipoEntregaFacade);
        tipos.getTiposEntregasEndereco();
        await ate(tipos.tiposEntregas$, ({ length }) => length > 0);
        tipos.selectTipoEntrega(12);
        const tipo = await ate(tipos.tipoEntregaSelecionado$, (um) => Boolean(um?.horarios_formatados?.length));
        tipos.selectHorarioTipoEntrega(tipo?.horarios_formatados?.[1] ?? expect.fail('no slot'));
        get(PerguntasFacade).pularPerguntas(true);
        get(CompraEmProcessoFacade).criarCompra();
      },
      'O carrinho está vazio.',
    ],
  ])('%s: no toast beside the dialog', async (_, mudar, pedir, pergunta) => {
    const { loja } = await noCarrinho();
    mudar(loja);
    await pedir();
    await vejo(pergunta);
    await pausa(100);
    expect(document.querySelector('#component-injector-target qor-message')).toBeNull();
  });
});

/**
 * A function rather than a value, because the service can be fetched only after a test has opened
 * the app.
 */
const conferir = () => get(ValidaEntregaService).validaEntrega();

describe('what is read at the payment', () => {
  const SEM_TIPOS =
    'Não foi possível carregar as informações do tipo de entrega. Por favor, selecione outro tipo de entrega';
  // A refusal in the body of the answer, as opposed to `falhar`, which sets an HTTP status.
  const naoHoje = { success: false, message: 'Hoje não' };
  const frete = '/calcular_frete/endereco';

  // `texto` may stand in a message or in a dialog, while `toasts` is the complete list of messages
  // expected. A dialog case therefore has a text but an empty list.
  it.each<[caso: string, interruptores: object, pedir: () => void, texto: string, toasts: string[]]>([
    [
      'types of delivery that the store fails to send show one message',
      { falhar: { [frete]: 500 } },
      () => get(TipoEntregaFacade).getTiposEntregasEndereco(),
      SEM_TIPOS,
      [SEM_TIPOS],
    ],
    ['a slot that the app couldn’t check is checked later', { falhar: { [frete]: 500 } }, conferir, '', []],
    ['a slot that is gone opens a dialog', { responder: { [frete]: naoHoje } }, conferir, 'Você excedeu o tempo', []],
    [
      'refused saved cards show one message',
      { responder: { '/clientes/cartoes': naoHoje } },
      () => get(CartaoFacade).getCartoes(),
      'Hoje não',
      ['Hoje não'],
    ],
  ])('%s', async (_, interruptores, pedir, texto, toasts) => {
    const { loja } = await noPagamento();
    // Messages left over from opening the page would otherwise be counted as the case's own.
    for (const aviso of document.querySelectorAll('qor-message')) aviso.remove();
    loja.ligar(interruptores);
    pedir();
    await vejo(texto);
    await pausa(300); // a toast would appear within this time
    expect(avisos()).toEqual(toasts);
  });

  it('a type of delivery that is gone by the next visit opens a dialog, without a toast', async () => {
    const { loja } = await noPagamento();
    loja.ligar({ responder: { [frete]: naoHoje } });
    // Starts the app again on the same demo store, so that the stored purchase meets a delivery
    // type that is now refused.
    await iniciar(loja);
    await abrirPagina('/pagamento');
    await vejo('Você excedeu o tempo limitado');
    await pausa(100);
    expect(avisos()).toEqual([]);
  });
});

describe('a login that has expired', () => {
  const EXPIRADO = 'Token inválido ou expirado.';
  const saiu = () => ate(get(ClienteFacade).isLogged$, (isLogged) => !isLogged);

  // The requests differ in how they treat their own failures: some are silent, one has its own
  // text. The exact comparison at the end proves that neither habit hides the message about the
  // login or adds another to it.
  it.each<[caso: string, pedir: () => void]>([
    [
      'the cart, read in silence before the purchase',
      () => get(CarrinhoMostradoService).anotar()(1, CENTRO).subscribe(),
    ],
    ['the slot, checked in silence', conferir],
    ['types of delivery, which have words of their own', () => get(TipoEntregaFacade).getTiposEntregasEndereco()],
    ['a change of the cart', () => get(CarrinhoItensFacade).setItemCarrinho(pao, true)],
  ])('shows one message, whichever request meets it: %s', async (_, pedir) => {
    const { loja } = await noPagamento();
    for (const aviso of document.querySelectorAll('qor-message')) aviso.remove();
    loja.ligar({ tokens_expirados: true });
    pedir();
    await saiu();
    await vejo(EXPIRADO);
    await pausa(100);
    expect(avisos()).toEqual([EXPIRADO]);
  });

  it('shows no message at a start, unless the customer has pressed something', async () => {
    const { loja } = await noCarrinho();
    // The test puts its own property on `navigator`, which hides the browser's. Deleting it
    // afterwards uncovers the real one for later tests.
    onTestFinished(() => void Reflect.deleteProperty(navigator, 'userActivation'));
    loja.ligar({ tokens_expirados: true });
    for (const hasBeenActive of [false, true]) {
      // Each round ends logged out, so the token must be stored again before the next start.
      localStorage.setItem('cliente-token', tokenDoCliente(ANA));
      // Without `configurable`, the second round couldn't redefine the property, nor could it be
      // deleted at the end.
      Object.defineProperty(navigator, 'userActivation', { value: { hasBeenActive }, configurable: true });
      await iniciar(loja);
      await saiu();
      await pausa(50);
      expect(avisos()).toEqual(hasBeenActive ? [EXPIRADO] : []);
    }
  });
});
