/*
 * Lists sample calls to the purchase endpoints as plain data. Three address lists become GET
 * examples, without a customer, with a customer, and with the prefix `WS`; the calls with a body
 * follow one by one. Calls that need a cart or an open purchase name `comCarrinho` or `comCompra`
 * in `antes`. The ids in addresses and bodies must match what these functions create in a fresh
 * store, or what the sample history contains.
 */
import type { Exemplo } from '../exemplo.ts';
import type { LojaDemo } from '../loja.ts';
import { agenda } from './locais.ts';

/**
 * The customer to whom `criarHistorico` gives the purchases 8700 to 8708, so the calls on those
 * ids need this customer.
 */
const cliente = 1001;
const dono = { clienteId: cliente, sessaoId: '' };
const FL = '/filial/1/loja';
const FC = '/filial/1/centro_distribuicao/1/loja';

/**
 * Serves both as the content of the prepared cart and as a request body.
 */
const linha = { mercadoria_id: 9003, quantidade: 2, tipo: 1 };
/**
 * `void` drops the result of `incluir`, so the function returns nothing. The cart gets one line,
 * which the examples address as 6001 in cart 7001.
 */
const comCarrinho = ({ mundo }: LojaDemo) => void mundo.compras.incluir(dono, 1, [linha]);
/**
 * Computed once, when the module loads. It is the second slot, which `Entregas.horarios` cuts off
 * while the switch `horario_expirado` is on; the purchase is then refused.
 */
const horario = agenda(11)[1]?.key ?? '';
/**
 * `carrinho_id` is the first cart of a fresh store, so `comCarrinho` must have run and no other
 * cart may have been created before. `Compras.criar` doesn't read `data_original_entrega`.
 */
const criacao = {
  carrinho_id: 7001,
  data_entrega: horario,
  data_original_entrega: horario,
  endereco_id: 501,
  tipo_entrega_id: 11,
  taxa_de_servico: 2.5,
};
/**
 * The cart must come first, because `criar` refuses an empty one. Afterwards the cart is gone and
 * the purchase is in process, with the id 8801 that the examples below use.
 */
const comCompra = (loja: LojaDemo) => {
  comCarrinho(loja);
  loja.mundo.compras.criar(dono, 1, criacao);
};
/**
 * Method 1 is the one that the tests call `DINHEIRO`.
 */
const pagamento = {
  valor: 22.4,
  confirmado: false,
  parcelas: 1,
  forma_pagamento_id: 1,
  carteira_digital: false,
  debito: false,
  valor_declarado: 50,
};

/**
 * Has no slash at the end, because the examples append either a query or further path segments.
 */
const frete = `${FC}/compras/checkout/calcular_frete/endereco/501/total_itens/6`;
/**
 * These calls carry no `cliente`, so an address that needs a login belongs in the next list.
 */
const doVisitante = [
  `${FC}/carrinhos`,
  `${FC}/carrinhos/itens-completo`,
  `${FL}/centros_distribuicoes/retiradas?cep=01001000`,
  `${FL}/centros_distribuicoes/cep/03003000/entrega`,
  '/loja/centros_distribuicoes/2',
  '/filial/1/centro_distribuicao/4/loja/validar_loja_autonoma',
  `${FL}/consultar/cep/01001000`,
  `${FL}/tipo_entregas/realiza_entrega`,
  `${FL}/tipo_entregas/calcular_frete_cep/cep/01001000`,
  `${FC}/tipo_entregas/120/agenda`,
  `${FC}/taxa_servico/?valorCompra=62`,
  `${FL}/clientes/perguntas`,
  `${FL}/clientes/perguntas/cd/1`,
  `${FC}/compras/checkout/forma_pagamentos/tipo_entrega/11`,
  `${FC}/compras/checkout/forma_faturamento`,
];
/**
 * In the purchase lists, the letters are the kinds of purchase: N normal, T exchange, D return.
 * The numbers are states from the sample history: 17 cancelled, 15 finished, 35 delivered.
 */
const doCliente = [
  `${FC}/carrinhos/situacao_carrinho_sessao_cliente`,
  `${frete}?peso_itens=6&tipo_cliente=PF`,
  `${frete}/tipo_entrega/11`,
  `${frete}/compra/8700/tipo_entrega_padrao`,
  '/loja/compras/prazo-troca-devolucao',
  `${FL}/compras/N`,
  `${FL}/compras/N/17,15,35`,
  `${FL}/compras/T,D/17,15,35`,
  `${FL}/compras/N,T,D/17,15,35`,
  `${FL}/compra/8700`,
  `${FL}/compra-em-processo`,
  `${FL}/clientes/perguntas/compra-respostas/8700`,
  '/loja/clientes/cupom_credito',
  '/loja/clientes/cupom_credito/disponiveis',
];
/**
 * The same customer, but the call gets the prefix `WS GET`. The purchase 8700 is finished and
 * allows both exchange and return.
 */
const nosServicos = [
  '/loja/descontos/index?/&compra_id=8700&forma_pagamento_ids[]=21&codigo=DEZ&filial_id=1',
  '/loja/compras/verificarOfertas/1/8700',
  '/loja/clientes/cartoes/filial/1/centro_distribuicao/1/tipo_entrega/11',
  '/loja/compras/detalhe-troca-devolucao/1/8700',
  '/loja/compra-reposicao-motivos/index/T',
];

/**
 * Some entries depend on rules in `Compras`. The return at the end works on 8700 because that
 * purchase allows returns and contains 9001, and because reason '3' belongs to returns; its
 * `endereco_id` must be the address of that purchase. The calls on 8801 need `comCompra`, while
 * 8704 comes from the history and can still be cancelled.
 */
export const exemplosDeCompras: Exemplo[] = [
  ...doVisitante.map((endereco) => ({ chamada: `GET ${endereco}` })),
  ...doCliente.map((endereco) => ({ chamada: `GET ${endereco}`, cliente })),
  ...nosServicos.map((endereco) => ({ chamada: `WS GET ${endereco}`, cliente })),
  {
    chamada: `POST ${FC}/carrinhos/atualizar_item/omnichannel`,
    corpo: { ...linha, observacao: 'Bem assado', item_id: 9003 },
    opcionais: ['observacao', 'item_id'],
  },
  { chamada: `POST ${FC}/carrinhos/atualizar_varios/omnichannel`, corpo: [linha] },
  { chamada: `DELETE ${FC}/carrinhos/remover_item/6001`, cliente, antes: comCarrinho },
  { chamada: 'DELETE /loja/carrinhos/7001', cliente, antes: comCarrinho },
  { chamada: `POST ${FC}/carrinhos/alterar_centro_distribuicao/omnichannel`, corpo: { novo_cd_id: 2 } },
  { chamada: `POST ${FC}/carrinhos/verifica_itens_desativados`, corpo: {} },
  { chamada: `POST ${FL}/carrinhos/mantem_apenas_carrinho_cliente_logado`, cliente },
  { chamada: `POST ${FC}/carrinhos/sincroniza_carrinho_sessao_cliente`, cliente },
  {
    chamada: 'POST /loja/solicitacao_ceps',
    corpo: { cep: '05005000', email: 'ana@mercado-demo.example', filial_id: 1 },
  },
  { chamada: `POST ${FC}/compras/add`, cliente, corpo: criacao, antes: comCarrinho },
  { chamada: `POST ${FL}/compras/delete/8704`, cliente, corpo: { observacao: 'Errei o endereço' } },
  { chamada: `POST ${FL}/compras/continuar-comprando/8801`, cliente, corpo: {}, antes: comCompra },
  { chamada: `POST ${FC}/carrinhos/incluir_compra_anterior`, cliente, corpo: { compra_id: 8700 } },
  {
    chamada: `POST ${FL}/clientes/perguntas/respostas/adicionar`,
    cliente,
    corpo: [{ cliente_pergunta_id: 31, resposta: 'Sim', compra_id: 8700 }],
  },
  {
    chamada: 'WS POST /loja/compras/processo/1',
    cliente,
    filialID: true,
    antes: comCompra,
    corpo: {
      id: 8801,
      tipo_fiscal: 'CF',
      compra_pagamentos: [pagamento],
      entrega: { id: 11, frete: 7.9, data_entrega: horario, horarios_formatados: [{ key: horario }] },
      cupons: [],
      codigo: null,
      loja_autonoma: false,
      tipo_dispositivo: 'A',
      taxa_de_servico: 2.5,
    },
  },
  {
    chamada: 'WS POST /loja/compras/verificar-pagamento/1/8801',
    cliente,
    filialID: true,
    antes: comCompra,
    corpo: { compra_id: 8801, id: 9801 },
  },
  {
    chamada: 'WS POST /loja/compras/cancelar-pagamento/1/8801',
    cliente,
    filialID: true,
    antes: comCompra,
    corpo: { compra_id: 8801, id: 9801 },
  },
  { chamada: 'WS POST /loja/forma_pagamentos/cd/1/tipo_pagamento/credito', cliente, corpo: { bin: '411111' } },
  { chamada: 'WS DELETE /loja/clientes/cartoes/61', cliente },
  {
    chamada: 'WS POST /loja/compras/add/1/1',
    cliente,
    corpo: {
      tipo_compra: 'D',
      tipo_reposicao: 'C',
      observacoes_do_cliente: '',
      compra_status_id: 9,
      frete: 0,
      tipo_fiscal: 'CF',
      prevenda: false,
      endereco_id: 501,
      parent_id: 8700,
      tipo_entrega_id: 11,
      data_entrega: horario,
      data_original_entrega: horario,
      intervalo: 120,
      produtos_formatados: [{ id: 9001, produto_id: 9001, quantidade_informada: 1, compra_reposicao_motivo_id: '3' }],
    },
  },
];
