import { isPast, subMinutes } from 'date-fns';
import { centavos } from '../catalogo/produtos.ts';
import { falharia } from '../encenar.ts';
import { contador } from '../fio.ts';
import { Recusa } from '../http/recusa.ts';
import type { Mundo } from '../mundo.ts';
import { pesoDe } from './carrinhos.ts';
import { quandoChega } from './entregas.ts';
import { type CompraGuardada, EM_PROCESSO } from './historico.ts';
import { cartoesSalvos, codigo, comJuros, criarCupons, descontosDaForma, formasDoCentro } from './pagamentos.ts';

interface Pagamento {
  valor: number;
  forma_pagamento_id: number;
  parcelas?: number;
  carteira_digital: boolean;
  online?: boolean;
}

export interface Finalizacao {
  id: number;
  compra_pagamentos: Pagamento[];
  cupons: { id: number; valor: number }[];
  codigo: string | null;
  /**
   * Tells what the promotion code lowers. If `tipo_codigo` is "FRETE", the store subtracts the code's freight discount.
   */
  codigo_desconto?: { tipo_codigo?: string } | null;
  valor_cashback?: number | null;
  taxa_de_servico?: number | null;
  portador?: { cc_cvv?: string; installments?: number } | null;
  /** `data_entrega`: the slot. `id`: the type of delivery, if it has changed since the purchase was made. */
  entrega?: { id?: number; data_entrega?: string | null } | null;
}

export interface Cobranca {
  id: number;
  compra_id: number;
  forma_pagamento_id: number;
  valor: number;
  /** `aberta`: the customer hasn't paid in the wallet's app yet. */
  estado: 'aberta' | 'paga' | 'cancelada';
}

/** Computes what a purchase costs, and takes the payment. */
export class Caixa {
  readonly cupons = criarCupons();
  cartoes = cartoesSalvos();
  private readonly mundo: Mundo;
  private readonly novoPagamento = contador(9800);
  /** The coupons and the cashback in each purchase's payment request. They are used up once the purchase is paid. */
  private readonly reservados = new Map<number, { cupons: number[]; cashback: number }>();
  /** Every payment ever accepted, even if another payment has replaced it. Tests look here for double payments. */
  readonly cobrancas: Cobranca[] = [];
  private readonly cashbackGasto = new Map<number, number>();

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }

  saldoCashback(clienteId: number): number {
    return centavos(30 - (this.cashbackGasto.get(clienteId) ?? 0));
  }

  private aPagar(compra: CompraGuardada, pedido: Finalizacao): number {
    const [pagamento] = pedido.compra_pagamentos;
    const total = this.semJuros(compra, pedido);
    return pagamento ? comJuros(pagamento.forma_pagamento_id, pagamento.parcelas ?? 1, total) : total;
  }

  private semJuros(compra: CompraGuardada, pedido: Finalizacao): number {
    const devido = this.abatimentos(compra, pedido).reduce((resto, { valor }) => resto - valor, compra.valor_final);
    return Math.max(0, centavos(devido));
  }

  /**
   * Returns a purchase's discounts, except on the freight. The store takes only the amount of the cashback from the
   * request, and computes all other discounts itself.
   */
  private abatimentos(compra: CompraGuardada, pedido: Finalizacao): { motivo: 1 | 4 | 5 | 6; valor: number }[] {
    const daLoja = pedido.codigo ? (codigo(pedido.codigo, compra.valor_inicial, compra.frete).descontos ?? []) : [];
    const semCodigo = this.descontos(compra, pedido.compra_pagamentos[0]?.forma_pagamento_id ?? 0);
    const cupons = this.cupons.filter(({ id }) => pedido.cupons.some((cupom) => cupom.id === id));
    const fidelidade = this.fidelidade(compra).reduce((soma, { valor }) => soma + valor, 0);
    return [
      ...[...daLoja, ...semCodigo].map(({ total }) => ({ motivo: 1 as const, valor: total })),
      ...cupons.map(({ valor }) => ({ motivo: 6 as const, valor })),
      { motivo: 4 as const, valor: pedido.valor_cashback ?? 0 },
      { motivo: 5 as const, valor: fidelidade },
    ].filter(({ valor }) => valor > 0);
  }

  /**
   * Returns the discount on the freight. The store computes this discount from the promotion code, and doesn't trust
   * the sum in the request.
   */
  private descontoDoFrete(compra: CompraGuardada, pedido: Finalizacao): number {
    if (pedido.codigo_desconto?.tipo_codigo !== 'FRETE' || !pedido.codigo) return 0;
    return codigo(pedido.codigo, compra.valor_inicial, compra.frete).frete?.total ?? 0;
  }

  /**
   * Returns the discounts that need no promotion code: one from the supermarket (switch `desconto_da_filial`), and one
   * for the payment method.
   */
  descontos(compra: CompraGuardada | undefined, formaId: number) {
    if (this.falha('/loja/descontos/index')) return [];
    const daFilial = { id: 913, motivo: 1, desconto: 'V', string: 'Desconto da semana', valor: 3, total: 3 };
    return [
      ...(this.mundo.interruptores['desconto_da_filial'] === true ? [daFilial] : []),
      ...(compra ? descontosDaForma(formaId, compra.valor_inicial) : []),
    ];
  }

  fidelidade(compra: CompraGuardada): { valor: number }[] {
    if (this.falha('/loja/compras/verificarOfertas')) return [];
    const cestas = compra.linhas.filter(({ mercadoria_id }) => mercadoria_id === 9001);
    return cestas.flatMap(({ quantidade }) => [{ valor: 1 }, { valor: 0.5 * quantidade }]);
  }

  /**
   * Returns true if a test makes the app's request to `endereco` fail. The app then doesn't know the discounts from
   * this URL, so the store mustn't subtract them from the payment.
   */
  private falha(endereco: string): boolean {
    return falharia(this.mundo.interruptores, 'GET', endereco);
  }

  respostaFidelidade(compra: CompraGuardada) {
    const cestas = compra.produtos.filter(({ id }) => id === 9001);
    return {
      descontos: cestas.map(() => ({ valor: 1 })),
      produtos: cestas.map(({ id, descricao, preco_venda, quantidade, imagem }) => ({
        ...{ id, descricao, preco: preco_venda, quantidade, imagem },
        descontos: [{ descontoUnitario: 0.5, quantidade }],
      })),
    };
  }

  /**
   * Returns what the payment request changes in the purchase: the slot and, with another type of delivery, the freight.
   */
  private entrega(compra: CompraGuardada, { entrega }: Finalizacao): Partial<CompraGuardada> {
    if (compra.loja_autonoma) return {};
    const tipoId = entrega?.id ?? compra.tipo_entrega.id;
    const { tipo, horario, frete } = this.mundo.compras.entregas.escolher(tipoId, entrega?.data_entrega ?? null, {
      centro: compra.centro_distribuicao_id,
      cep: compra.endereco.cep,
      peso: pesoDe(compra.linhas),
    });
    const mesma = tipo.id === compra.tipo_entrega.id;
    return {
      ...quandoChega(horario),
      tipo_entrega: { ...(mesma ? compra.tipo_entrega : tipo), horario_selecionado: horario },
      ...(!mesma && { frete, valor_final: centavos(compra.valor_final - compra.frete + frete) }),
    } as Partial<CompraGuardada>;
  }

  private conferirDescontos(compra: CompraGuardada, { cupons, valor_cashback }: Finalizacao): void {
    for (const { id, valor } of cupons) {
      const cupom = this.cupons.find((um) => um.id === id);
      if (cupom?.valor !== valor) throw new Recusa(422, 'Este cupom não é da cliente.');
      if (cupom.utilizado) throw new Recusa(422, 'Este cupom já foi utilizado.');
      if (cupom.validade && isPast(cupom.validade)) throw new Recusa(422, 'Este cupom venceu.');
    }
    if ((valor_cashback ?? 0) > this.saldoCashback(compra.dono)) throw new Recusa(422, 'Seu saldo não é suficiente.');
  }

  pagar(guardada: CompraGuardada, pedido: Finalizacao) {
    if (guardada.compra_status_id !== EM_PROCESSO) throw new Recusa(422, 'Esta compra já foi finalizada.');
    this.conferirDescontos(guardada, pedido);
    if ((pedido.taxa_de_servico ?? 0) !== (guardada.taxa_de_servico ?? 0))
      throw new Recusa(422, 'A taxa de serviço não é a da compra.');
    if (pedido.portador && pedido.portador.installments !== pedido.compra_pagamentos[0]?.parcelas)
      throw new Recusa(422, 'O cartão tem outro número de parcelas do que o pagamento.');
    const entrega = this.entrega(guardada, pedido);
    const compra = { ...guardada, ...entrega };
    const doFrete = Math.min(compra.frete, this.descontoDoFrete(guardada, pedido));
    const semDoFrete = (valor: number) => centavos(Math.max(0, valor - doFrete));
    const pago = semDoFrete(pedido.compra_pagamentos.reduce((soma, { valor }) => soma + valor, 0));
    const inteiro = this.aPagar(compra, pedido);
    const devido = semDoFrete(inteiro);
    if (pago !== devido) {
      return { error: true, message: `O pagamento de ${pago} não cobre o valor de ${devido}.` };
    }
    const cvv = pedido.portador?.cc_cvv;
    if (cvv === '000') return { error: true, message: 'Pagamento não autorizado pela operadora do cartão.' };
    if (cvv === '999') throw new Recusa(500, 'Falha na operadora.');

    const pagamentos = pedido.compra_pagamentos.map((pagamento) => {
      const valor = semDoFrete(pagamento.valor);
      // If nothing is left to pay, don't wait for a payment in a wallet's app.
      return this.pagamento(compra, { ...pagamento, valor, carteira_digital: pagamento.carteira_digital && valor > 0 });
    });
    const compra_descontos = [
      ...this.abatimentos(compra, pedido),
      ...(doFrete ? [{ motivo: 1 as const, valor: doFrete }] : []),
    ];
    Object.assign(guardada, entrega, {
      compra_pagamentos: pagamentos,
      compra_descontos,
      valor_descontos: centavos(compra_descontos.reduce((soma, { valor }) => soma + valor, 0)),
      valor_acrescimos: centavos(inteiro - this.semJuros(compra, pedido)),
    });
    for (const { id, valor, carteira_digital, forma_pagamento } of pagamentos) {
      const estado = carteira_digital ? 'aberta' : 'paga';
      this.cobrancas.push({ id, compra_id: compra.id, forma_pagamento_id: forma_pagamento.id, valor, estado });
    }
    const carteira = pagamentos.some(({ carteira_digital }) => carteira_digital);
    const cupons = pedido.cupons.map(({ id }) => id);
    this.reservados.set(compra.id, { cupons, cashback: pedido.valor_cashback ?? 0 });
    if (!carteira) this.mundo.compras.finalizar(guardada);
    return {
      success: true,
      pedido: { id: compra.id, efetuar_pagamento: carteira, compra_status_id: guardada.compra_status_id },
      current_date: new Date().toISOString(),
    };
  }

  /**
   * Returns true once the customer has paid in the wallet's app. The first two calls return false, so that the app must
   * ask again.
   */
  verificar(compra: CompraGuardada, pagamentoId: number): boolean {
    compra.consultas++;
    const cobranca = this.cobrancas.find(({ id }) => id === pagamentoId);
    const pago =
      cobranca?.estado === 'paga' ||
      (cobranca?.estado !== 'cancelada' && compra.consultas >= 3 && this.mundo.interruptores['nunca_paga'] !== true);
    if (!pago) return false;
    if (cobranca) cobranca.estado = 'paga';
    if (compra.compra_status_id === EM_PROCESSO) this.mundo.compras.finalizar(compra);
    return true;
  }

  cancelar(compra: CompraGuardada, pagamentoId: number): boolean {
    const cobranca = this.cobrancas.find(({ id }) => id === pagamentoId);
    if (cobranca?.estado === 'paga' || this.mundo.interruptores['cancelamento_recusado'] === true) return false;
    if (cobranca) cobranca.estado = 'cancelada';
    compra.compra_pagamentos = compra.compra_pagamentos.filter(({ id }) => id !== pagamentoId);
    compra.consultas = 0;
    return true;
  }

  usarDescontos({ id: compra_id, dono }: CompraGuardada): void {
    const { cupons = [], cashback = 0 } = this.reservados.get(compra_id) ?? {};
    for (const cupom of this.cupons) {
      if (cupons.includes(cupom.id)) Object.assign(cupom, { utilizado: true, compra_id });
    }
    this.cashbackGasto.set(dono, (this.cashbackGasto.get(dono) ?? 0) + cashback);
  }

  private pagamento(compra: CompraGuardada, { valor, forma_pagamento_id, carteira_digital, online }: Pagamento) {
    const forma = formasDoCentro(compra.centro_distribuicao_id).find(({ id }) => id === forma_pagamento_id);
    if (!forma) throw new Recusa(422, 'Esta loja não aceita a forma de pagamento.');
    const atraso = this.mundo.interruptores['pagamento_vencido'] === true ? 6 : 0;
    return {
      id: this.novoPagamento(),
      created: subMinutes(new Date(), atraso).toISOString(),
      valor,
      online: online ?? false,
      carteira_digital,
      ...(carteira_digital && {
        qr_code: 'http://localhost:4400/files/qr/pagamento.svg',
        qr_code_text: '00020126580014br.gov.bcb.pix0136mercado-demo5204000053039865802BR',
        deep_link: forma.bandeira === 'pix' ? '' : 'https://carteira.example/pagar',
      }),
      forma_pagamento: { id: forma.id, descricao: forma.descricao, logo: forma.logomarca, bandeira: forma.bandeira },
    };
  }
}
