import { subMinutes } from 'date-fns';
import { centavos } from '../catalogo/produtos.ts';
import { contador } from '../fio.ts';
import { Recusa } from '../http/recusa.ts';
import type { Mundo } from '../mundo.ts';
import { type CompraGuardada, EM_PROCESSO } from './historico.ts';
import { cartoesSalvos, codigo, criarCupons, formas } from './pagamentos.ts';

interface Pagamento {
  valor: number;
  forma_pagamento_id: number;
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

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }

  /** What the customer has to pay: the discounts that the payment names are checked, not believed. */
  aPagar(compra: CompraGuardada, pedido: Finalizacao): number {
    const daLoja = pedido.codigo ? (codigo(pedido.codigo, compra.valor_inicial, compra.frete).descontos ?? []) : [];
    const cupons = this.cupons.filter(({ id }) => pedido.cupons.some((cupom) => cupom.id === id));
    const descontos = [
      ...daLoja.map(({ total }) => total),
      ...cupons.map(({ valor }) => valor),
      pedido.valor_cashback ?? 0,
    ];
    const fidelidade = this.fidelidade(compra).reduce((soma, { valor }) => soma + valor, 0);
    return Math.max(0, centavos(descontos.reduce((resto, valor) => resto - valor, compra.valor_final - fidelidade)));
  }

  fidelidade(compra: CompraGuardada): { valor: number }[] {
    return compra.linhas.some(({ mercadoria_id }) => mercadoria_id === 9001) ? [{ valor: 1 }] : [];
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
    const carteira = pagamentos.some(({ carteira_digital }) => carteira_digital);
    if (!carteira) this.mundo.compras.finalizar(compra);
    for (const cupom of this.cupons) {
      if (pedido.cupons.some(({ id }) => id === cupom.id))
        Object.assign(cupom, { utilizado: true, compra_id: compra.id });
    }
    return {
      success: true,
      pedido: { id: compra.id, efetuar_pagamento: carteira, compra_status_id: compra.compra_status_id },
      current_date: new Date().toISOString(),
    };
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
