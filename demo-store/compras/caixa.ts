import { subMinutes } from 'date-fns';
import { centavos } from '../catalogo/produtos.ts';
import { contador } from '../fio.ts';
import { Recusa } from '../http/recusa.ts';
import type { Mundo } from '../mundo.ts';
import { type CompraGuardada, EM_PROCESSO } from './historico.ts';
import { cartoesSalvos, codigo, comJuros, criarCupons, descontosDaForma, formas } from './pagamentos.ts';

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
  cupons: { id: number }[];
  codigo: string | null;
  valor_cashback?: number | null;
  portador?: { cc_cvv?: string } | null;
  entrega?: { data_entrega?: string | null } | null;
}

/** Where purchases are paid. */
export class Caixa {
  readonly cupons = criarCupons();
  cartoes = cartoesSalvos();
  private readonly mundo: Mundo;
  private readonly novoPagamento = contador(9800);
  /** Of purchases that wait for a wallet: used once those are paid. */
  private readonly reservados = new Map<number, number[]>();

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }

  /** What the customer has to pay. */
  aPagar(compra: CompraGuardada, pedido: Finalizacao): number {
    const [pagamento] = pedido.compra_pagamentos;
    const total = this.semJuros(compra, pedido);
    return pagamento ? comJuros(pagamento.forma_pagamento_id, pagamento.parcelas ?? 1, total) : total;
  }

  private semJuros(compra: CompraGuardada, pedido: Finalizacao): number {
    const devido = this.abatimentos(compra, pedido).reduce((resto, { valor }) => resto - valor, compra.valor_final);
    return Math.max(0, centavos(devido));
  }

  /** All that lowers a purchase: the discounts that its payment names are checked, not believed. */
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

  /** Without a code: of the branch, where the switch says so, and of the way to pay. */
  descontos(compra: CompraGuardada | undefined, formaId: number) {
    if (this.falha('/loja/descontos/index')) return [];
    const daFilial = { id: 913, motivo: 1, desconto: 'V', string: 'Desconto da semana', valor: 3, total: 3 };
    return [
      ...(this.mundo.interruptores['desconto_da_filial'] === true ? [daFilial] : []),
      ...descontosDaForma(formaId, compra?.valor_inicial ?? 0),
    ];
  }

  fidelidade(compra: CompraGuardada): { valor: number }[] {
    if (this.falha('/loja/compras/verificarOfertas')) return [];
    const cestas = compra.linhas.filter(({ mercadoria_id }) => mercadoria_id === 9001);
    return cestas.flatMap(({ quantidade }) => [{ valor: 1 }, { valor: 0.5 * quantidade }]);
  }

  /** What the customer can't be told isn't taken off. */
  private falha(endereco: string): boolean {
    return Object.keys(this.mundo.interruptores.falhar).some((parte) => endereco.includes(parte));
  }

  /** One real for the purchase, and half a real for each basket in it. */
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

  pagar(compra: CompraGuardada, pedido: Finalizacao) {
    if (compra.compra_status_id !== EM_PROCESSO) throw new Recusa(422, 'Esta compra já foi finalizada.');
    if (!compra.loja_autonoma)
      this.mundo.compras.entregas.horario(compra.tipo_entrega.id, pedido.entrega?.data_entrega ?? null);
    const pago = centavos(pedido.compra_pagamentos.reduce((soma, { valor }) => soma + valor, 0));
    const devido = this.aPagar(compra, pedido);
    if (Math.abs(pago - devido) > 0.01) {
      return { error: true, message: `O pagamento de ${pago} não cobre o valor de ${devido}.` };
    }
    const cvv = pedido.portador?.cc_cvv;
    if (cvv === '000') return { error: true, message: 'Pagamento não autorizado pela operadora do cartão.' };
    if (cvv === '999') throw new Recusa(500, 'Falha na operadora.');

    const pagamentos = pedido.compra_pagamentos.map((pagamento) => this.pagamento(pagamento));
    compra.compra_pagamentos = pagamentos as unknown as CompraGuardada['compra_pagamentos'];
    compra.compra_descontos = this.abatimentos(compra, pedido);
    compra.valor_descontos = centavos(compra.compra_descontos.reduce((soma, { valor }) => soma + valor, 0));
    compra.valor_acrescimos = centavos(devido - this.semJuros(compra, pedido));
    const carteira = pagamentos.some(({ carteira_digital }) => carteira_digital);
    this.reservados.set(
      compra.id,
      pedido.cupons.map(({ id }) => id),
    );
    if (!carteira) this.mundo.compras.finalizar(compra);
    return {
      success: true,
      pedido: { id: compra.id, efetuar_pagamento: carteira, compra_status_id: compra.compra_status_id },
      current_date: new Date().toISOString(),
    };
  }

  usarCupons(compraId: number): void {
    for (const cupom of this.cupons) {
      if (this.reservados.get(compraId)?.includes(cupom.id)) {
        Object.assign(cupom, { utilizado: true, compra_id: compraId });
      }
    }
  }

  private pagamento({ valor, forma_pagamento_id, carteira_digital, online }: Pagamento) {
    const forma = formas.find(({ id }) => id === forma_pagamento_id);
    if (!forma) throw new Recusa(422, 'Forma de pagamento desconhecida.');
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
