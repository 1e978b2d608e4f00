/*
 * Types a coupon record in which only `id`, `valor` and `utilizado` are sure to be present; check
 * the rest before use.
 */
import { type TipoCupom } from '@app/core/models/tabelas/tipo-cupom';

export interface Cupom {
  id: number;
  codigo?: string | null;
  observacoes?: string | null;
  valor: number;
  created?: Date | undefined;
  validade?: Date | undefined;
  cupom_motivo?: { descricao: string } | null;
  compra_id?: number | null;
  utilizado: boolean;
  desconto?: TipoCupom;
  total?: number | null;
  tipo_desconto?: string | null;
}
