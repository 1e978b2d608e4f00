import { type TipoCupom } from '@app/core/models/tabelas/tipo-cupom';

/** A coupon of the customer, which can be used in one purchase. */
export interface Cupom {
  id: number;
  codigo?: string | null;
  observacoes?: string | null;
  valor: number;
  created?: Date | undefined;
  validade?: Date | undefined;
  cupom_motivo?: { descricao: string } | null;
  /** The id of the purchase in which the coupon was used. */
  compra_id?: number | null;
  utilizado: boolean;
  desconto?: TipoCupom;
  total?: number | null;
  tipo_desconto?: string | null;
}
