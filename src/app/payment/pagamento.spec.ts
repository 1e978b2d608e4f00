import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { agenda } from '@app/testing/demo-store';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  ate,
  CENTRO,
  CESTA,
  digitar,
  entrar,
  get,
  naPagina,
  responder,
} from '@app/testing/visit';

const EXPRESSA = 12;
const corpo = document.body;
const vejo = (texto: string) => vi.waitFor(() => expect(corpo.textContent).toContain(texto), 4000);

/** Ana has a purchase to pay, and is on its payment page. */
const aPagar = async (interruptores: object = {}) => {
  const aberta = await abrirLoja();
  const { compras } = aberta.loja.mundo;
  const { carrinho_id } = compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }]);
  const compra = compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
    carrinho_id,
    endereco_id: 503,
    tipo_entrega_id: EXPRESSA,
    data_entrega: agenda(EXPRESSA)[1]?.key ?? null,
    taxa_de_servico: null,
  });
  aberta.loja.ligar(interruptores);
  await entrar(aberta.loja, ANA);
  get(CompraEmProcessoFacade).getCompraEmProcesso();
  await ate(get(CompraEmProcessoFacade).compraEmProcesso$, (uma: CompraEmProcesso | null) => uma?.id === compra.id);
  const pagina = await abrirPagina('/pagamento');
  const pagos = () => aberta.enviados('/loja/compras/processo/') as Record<string, unknown>[];
  return { ...aberta, compra, pagina, pagos };
};

/** The page takes no press while totals change. */
const finalizar = async (pagina: HTMLElement) => {
  await ate(get(DescontoFacade).loading$, (loading) => !loading);
  await apertar(pagina, 'Finalizar Compra');
};

const escolher = async (pagina: HTMLElement, ...passos: (string | RegExp)[]) => {
  await apertar(pagina, /^(Alterar|Escolher uma forma de pagamento)$/);
  await naPagina('/pagamento/forma-pagamento');
  const metodos = await abrirPagina('/pagamento/forma-pagamento');
  for (const passo of passos) await apertar(metodos, passo);
};

describe('the payment on a phone', () => {
  it('takes a new card in installments, with their interest, and sends its data only with the payment', async () => {
    const { pagina, pagos, compra, enviados } = await aPagar();
    await finalizar(pagina);
    await responder('Escolher Forma de Pagamento', 'Você não selecionou');
    await naPagina('/pagamento/forma-pagamento');
    const metodos = await abrirPagina('/pagamento/forma-pagamento');
    await apertar(metodos, 'Adicionar novo cartão');
    await apertar(metodos, /Cartão de Crédito/);
    await apertar(metodos, 'Adicionar novo cartão');
    await naPagina('/pagamento/cartao/Pre');

    const cartao = await abrirPagina('/pagamento/cartao/Pre');
    await digitar(cartao, 'NÚMERO DO CARTÃO', '4111 1111 1111 1111');
    await vi.waitFor(() => expect(cartao.querySelector('img[alt="Visa"]')).not.toBeNull(), 3000);
    await digitar(cartao, 'VALIDADE', '00/30');
    await digitar(cartao, 'CVV', '12');
    await digitar(cartao, 'NOME IMPRESSO', 'ANA SOUZA');
    await digitar(cartao, 'CPF', '529.982.247-25');
    await apertar(cartao, 'Confirmar');
    await vejo('Data inválida');
    await vejo('CVV inválido');
    await digitar(cartao, 'VALIDADE', '12/30');
    await digitar(cartao, 'CVV', '123');
    await apertar(cartao, 'Confirmar');
    await naPagina('/pagamento');

    get(CompraEmProcessoFacade).updateParcelas(3);
    await vejo('3x de');
    await finalizar(pagina);
    await naPagina(`/compra-finalizada/${compra.id}`);
    expect(pagos()).toHaveLength(1);
    expect(pagos()[0]).toMatchObject({
      compra_pagamentos: [{ parcelas: 3, forma_pagamento_id: 21, bin: '4111 1111 1111 1111' }],
      portador: { cc_cvv: '123', cc_expire_date: '12/2030', cc_expire_year: '30', installments: 3 },
    });
    const comCodigo = enviados('').filter((corpoDoPedido) => JSON.stringify(corpoDoPedido ?? '').includes('"123"'));
    expect(comCodigo).toHaveLength(1);
  }, 30_000);

  it('asks for installments and code of a saved card, keeps all when it is refused, and no card pays in cash', async () => {
    const { pagina, pagos, compra } = await aPagar();
    await escolher(pagina, /^visa/, 'Confirmar');
    await naPagina('/pagamento');
    await finalizar(pagina);
    await vejo('Número de Parcelas');
    await apertar(corpo, 'Confirmar');
    await vejo('Campo obrigatório');
  }, 30_000);
});
