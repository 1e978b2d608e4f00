/*
 * Builds purchase records. `montarCompra` prices a cart's lines and returns a purchase in process;
 * `Compras` uses it for new purchases, and `criarHistorico` uses it for the samples and then
 * overwrites state, dates and payment. The samples are computed relative to the current time, so
 * their age stays the same whenever the store starts. Prices come from the catalogue at the moment
 * of building and aren't updated afterwards.
 */
import type { Compra } from '@app/core/models/compra';
import { addHours, format, subDays } from 'date-fns';
import type { Cadastro } from '../conta/clientes.ts';
import { centavos } from '../catalogo/produtos.ts';
import type { Mundo } from '../mundo.ts';
import { type CarrinhoGuardado, type Mudanca, pesoDe } from './carrinhos.ts';
import { centros, tiposEntrega } from './locais.ts';
import { formas } from './pagamentos.ts';

/**
 * `dono` is the customer's id, not the text key of a cart. `linhas` keeps the raw lines beside the
 * priced `produtos`, so that a purchase can become a cart again or be exchanged.
 */
export type CompraGuardada = Compra & {
  dono: number;
  linhas: Mudanca[];
  loja_autonoma: boolean;
  /** How often the app has asked whether the customer has paid in the wallet's app. */
  consultas: number;
};

/**
 * The state that `aberta` looks for and that `devolver` requires.
 */
export const EM_PROCESSO = 16;
/**
 * The state after `finalizar`, and the first state of an exchange or return.
 */
export const AGUARDANDO = 9;

const linha = (mercadoria_id: number, quantidade: number): Mudanca => ({ mercadoria_id, quantidade });

/**
 * What differs between the samples; everything else comes from `montarCompra`.
 */
interface Modelo {
  id: number;
  status: number;
  texto: string;
  diasAtras: number;
  linhas: Mudanca[];
  /**
   * The payment method's id; 21 if missing.
   */
  forma?: number;
  /**
   * Applied last, so it can replace any computed field, such as the kind of purchase or the
   * permission to return it.
   */
  resto?: Partial<CompraGuardada>;
}

/** Ana's earlier purchases. Together they show each state, payment method and kind of purchase. */
const modelos: Modelo[] = [
  {
    id: 8700,
    status: 15,
    texto: 'Finalizada',
    diasAtras: 5,
    linhas: [linha(9001, 2), linha(9101, 3), linha(9102, 2)],
    resto: { efetuar_troca: true, efetuar_devolucao: true },
  },
  {
    id: 8701,
    status: 35,
    texto: 'Entregue',
    diasAtras: 3,
    linhas: [linha(9003, 6), linha(9103, 3), linha(9104, 1)],
    forma: 1,
    resto: { efetuar_troca: true, efetuar_devolucao: true },
  },
  { id: 8702, status: 15, texto: 'Finalizada', diasAtras: 30, linhas: [linha(9002, 1), linha(9105, 1)] },
  {
    id: 8703,
    status: 15,
    texto: 'Finalizada',
    diasAtras: 12,
    linhas: [linha(9001, 1), linha(9003, 4), linha(9500, 1), linha(9002, 3)],
    resto: { efetuar_devolucao: true },
  },
  {
    id: 8704,
    status: AGUARDANDO,
    texto: 'Aguardando atendimento',
    diasAtras: 0,
    linhas: [linha(9003, 10)],
    resto: { efetuar_cancelamento: true },
  },
  {
    id: 8705,
    status: 27,
    texto: 'Em entrega',
    diasAtras: 1,
    linhas: [linha(9005, 12)],
    resto: { track: 'https://mercado-demo.example/rastreio/8705' },
  },
  { id: 8706, status: 30, texto: 'Aguardando check-out', diasAtras: 1, linhas: [linha(9006, 12)] },
  { id: 8707, status: 17, texto: 'Cancelada', diasAtras: 60, linhas: [linha(9001, 1)], resto: { valor_descontos: 5 } },
  {
    id: 8708,
    status: AGUARDANDO,
    texto: 'Aguardando atendimento',
    diasAtras: 2,
    linhas: [linha(9003, 2)],
    resto: { tipo_compra: 'D' },
  },
];

/**
 * Callers replace the defaults that don't fit, such as the first address, the delivery in 20 hours
 * and the permissions set to false. `linhas` is the caller's array, not a copy, so a cart must not
 * be changed once it has become a purchase. Because of the cast at the end, the compiler doesn't
 * report a missing field.
 */
export const montarCompra = (
  mundo: Mundo,
  cadastro: Cadastro,
  id: number,
  carrinho: Pick<CarrinhoGuardado, 'centro' | 'linhas'>,
  tipoEntregaId: number | null,
): CompraGuardada => {
  // `itens` reads only the lines and the store, so the id and the owner are mere fillers.
  const itens = mundo.compras.carrinhos.itens({ ...carrinho, carrinho_id: 0, dono: '' });
  // A null or unknown type finds nothing; the freight is then 0 and `tipo_entrega` an empty
  // object. The freight can depend on the weight: two units count as 1 kg.
  const tipo = tiposEntrega(carrinho.centro, pesoDe(carrinho.linhas)).find((um) => um.id === tipoEntregaId);
  const frete = centavos((tipo?.frete ?? 0) - (tipo?.desconto ?? 0));
  const valor_inicial = mundo.compras.carrinhos.total(itens);
  return {
    id,
    dono: cadastro.cliente.id,
    linhas: carrinho.linhas,
    consultas: 0,
    loja_autonoma: false,
    tipo_compra: 'N',
    compra_status_id: EM_PROCESSO,
    status_cliente: 'Em processo de compra',
    filial_id: 1,
    centro_distribuicao_id: carrinho.centro,
    created: new Date(),
    ...entrega(addHours(new Date(), 20)),
    endereco: cadastro.enderecos[0],
    tipo_entrega: tipo ?? {},
    centro_distribuicao: centros.find((um) => um.id === carrinho.centro),
    produtos: itens.map((item) => ({
      ...item,
      id: item.produto_id,
      imagem: item.combo?.produtos[0]?.imagem ?? item.imagem,
      preco_venda: item.preco,
      preco_total: centavos(item.preco * item.quantidade),
    })),
    total_itens: itens.reduce((soma, { quantidade }) => soma + quantidade, 0),
    compra_pagamentos: [],
    compra_descontos: [],
    valor_inicial,
    valor_final: centavos(valor_inicial + frete),
    valor_descontos: 0,
    valor_acrescimos: 0,
    valor_alteracoes: 0,
    frete,
    taxa_de_servico: null,
    track: null,
    efetuar_cancelamento: false,
    efetuar_troca: false,
    efetuar_devolucao: false,
    concluir_compra: false,
  } as unknown as CompraGuardada;
};

/**
 * The hours are fixed text, whatever the time in `dia`: the parts in single quotes are printed as
 * they are. `Compras.criar` replaces both fields with the chosen slot.
 */
const entrega = (dia: Date) => ({
  data_entrega: dia,
  data_entrega_formatada: format(dia, "dd/MM/yyyy 'das' 08:00 'às' 10:00"),
});

export const criarHistorico = (mundo: Mundo): CompraGuardada[] =>
  modelos.map(({ id, status, texto, diasAtras, linhas, forma = 21, resto }) => {
    // The index serves as the line's id, so ids are unique only within one purchase. `uma` is
    // spread last, so values given in the sample win over the defaults.
    const carrinho = { centro: 1, linhas: linhas.map((uma, n) => ({ item_id: n, observacao: '', tipo: 1, ...uma })) };
    // The cast is needed because the sample lines have the looser type `Mudanca`. Only 8703 uses
    // delivery type 14.
    const compra = montarCompra(mundo, mundo.conta.cadastro(1001), id, carrinho as never, id === 8703 ? 14 : 11);
    const { descricao, logomarca, pagamento, parcelas_sem_juros, juros } = formas.find((uma) => uma.id === forma) ?? {};
    // `compra` comes first and `resto` last, or the defaults would hide the sample's values. A
    // purchase from 5 days ago was due 20 hours after its creation. One with state 35 from 3 days
    // ago was delivered 2 days ago.
    return {
      ...compra,
      compra_status_id: status,
      status_cliente: texto,
      created: subDays(new Date(), diasAtras),
      ...entrega(addHours(subDays(new Date(), diasAtras), 20)),
      ...(status === 35 && { data_entregue: subDays(new Date(), diasAtras - 1) }),
      compra_pagamentos: [
        {
          id: id + 1000,
          valor: compra.valor_final,
          parcelas: forma === 21 ? 3 : 1,
          cc_number: forma === 21 ? '4111 **** **** 1111' : null,
          forma_pagamento: {
            id: forma,
            descricao,
            logo: logomarca,
            pagamento,
            carteira_digital: false,
            parcelas_sem_juros,
            juros,
          },
        },
      ],
      ...resto,
    } as unknown as CompraGuardada;
  });
