import { taxaEntrega } from '@app/core/shared/taxa-entrega';
import { type CompraEmProcesso, type TaxaServico } from '@app/core/models/compra-em-processo';
import { type Cupom } from '@app/core/models/cupom';
import { type CodigoPromocional } from '@app/core/models/desconto';
import { type CompraPagamento, type FinalizacaoCompra, type Portador } from '@app/core/models/finalizacao-compra';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { DINHEIRO, FormaPagamentoEnum } from '@app/core/models/tabelas/forma-pagamento-enum';
import { TipoDispositivo } from '@app/core/models/tabelas/tipo-dispositivo';
import { type TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';
import { isCartaoOnline } from '@app/payment/totais/cartao-online';

export const ONLINE_BLOQUEADO =
  'O pagamento online foi bloqueado devido à várias tentativas falhas no pagamento. Selecione um método para realizar o pagamento na entrega';

interface Escolhas {
  compra: CompraEmProcesso;
  /**
   * Null if nothing is left to pay. If the total is 0 only because of the payment method's own discount, the method is
   * still sent.
   */
  forma: FormaPagamento | null;
  /**
   * The amount to pay, with interest. A promotion code's discount on the delivery fee isn't subtracted, because the
   * store subtracts that discount itself.
   */
  total: number;
  /** The number of installments; 1 if the customer doesn't pay by card. */
  parcelas: number;
  opcaoFaturamento: TipoFiscal;
  cupons: Cupom[];
  codigoPromocional: CodigoPromocional | null;
  tipoEntrega: TipoEntrega;
  /**
   * The delivery fee of this purchase. The store may have changed the price in `tipoEntrega` since the purchase was
   * made.
   */
  frete: number;
  horario: Horario | null;
  /** The cashback that this payment uses. May be less than the amount that the customer has typed. */
  cashback: number;
  troco: number;
  taxaServico: TaxaServico | null;
}

/** Contains card data only if the customer pays by card. */
export const criarFinalizacao = (escolhas: Escolhas): FinalizacaoCompra => {
  const { compra, forma, total, parcelas, tipoEntrega, frete, horario, codigoPromocional } = escolhas;
  const { portador } = compra;
  const [codigoDesconto] = codigoPromocional?.descontoFrete ? codigoPromocional.descontosCodigoPromocional : [];
  return {
    id: compra.id,
    tipo_fiscal: escolhas.opcaoFaturamento,
    compra_pagamentos: forma ? [criarPagamento(forma, escolhas)] : [],
    ...(portador && total !== 0 && isCartaoOnline(forma) && { portador: { ...portador, installments: parcelas } }),
    entrega: {
      ...tipoEntrega,
      ...(taxaEntrega(tipoEntrega) !== frete && { frete, desconto: 0 }),
      horarios_formatados: horario ? [horario] : [],
      data_entrega: horario?.key ?? tipoEntrega.data_entrega ?? null,
      intervalo: horario?.intervalo ?? tipoEntrega.intervalo ?? null,
    },
    cupons: escolhas.cupons,
    codigo: codigoPromocional?.codigo ?? null,
    televendas: null,
    valor_cashback: typeof compra.valor_cashback === 'number' ? escolhas.cashback : null,
    loja_autonoma: compra.loja_autonoma ?? false,
    tipo_dispositivo: TipoDispositivo.APLICATIVO,
    taxa_de_servico: escolhas.taxaServico?.valor_taxa ?? null,
    ...(codigoDesconto && { codigo_desconto: { ...codigoDesconto, tipo_codigo: 'FRETE' } }),
  };
};

const criarPagamento = (forma: FormaPagamento, { compra, total, parcelas, troco }: Escolhas): CompraPagamento => {
  const { id: forma_pagamento_id, bandeira, descricao } = forma;
  const comum = { valor: total, forma_pagamento_id, confirmado: total <= 0 };
  if (forma.pagamento === FormaPagamentoEnum.POS_PAGO) {
    const isDinheiro = forma_pagamento_id === DINHEIRO;
    return {
      ...comum,
      valor_declarado: isDinheiro ? troco : 0,
      parcelas: 1,
      carteira_digital: false,
      debito: !isDinheiro,
    };
  }
  const online = { ...comum, validar: total > 0 ? 1 : 0, online: true, bandeira, descricao, debito: false } as const;
  if (forma.carteira_digital) return { ...online, parcelas: 1, carteira_digital: true };
  return {
    ...online,
    parcelas,
    carteira_digital: false,
    ...doPortador(total > 0 ? compra.portador : null, forma, total),
  };
};

const doPortador = (portador: Portador | null | undefined, forma: FormaPagamento, total: number) => ({
  adicionado: total <= 0,
  bin: portador?.cc_number ?? '',
  cpf_portador: portador?.cpf_portador ?? '',
  nome_portador: portador?.cc_holder ?? '',
  intervalo_pagamento: forma.intervalo_pagamento ?? null,
  validade_cartao: `${portador?.cc_expire_month ?? ''}/${portador?.cc_expire_year ?? ''}`,
  desativado: false,
});
