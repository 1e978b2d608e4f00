import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type MotivoDesconto } from '@app/core/models/tabelas/motivo-desconto';
import { type TipoCupom } from '@app/core/models/tabelas/tipo-cupom';

/** A discount line. */
export interface Desconto {
  id?: number;
  /** The promotion code that grants it. */
  codigo?: string | null;
  valor: number;
  /** If not 0, this counts instead of `valor`. */
  total?: number | null;
  motivo: MotivoDesconto;
  string?: string | null;
  desconto?: TipoCupom;
  tipo_codigo?: string;
}

/** The discount of a promotion code that lowers the freight. */
export type DescontoDeFrete = Desconto;

export interface DescontosFrete {
  descontos: Desconto[];
  total: number;
}

/** What the web services grant to a branch or a purchase. */
export interface RespostaDescontos {
  descontos?: { descontos: Desconto[] } | null | undefined;
  descontosFrete?: DescontosFrete | null | undefined;
}

/** The promotion code that the customer has typed: one at a time. */
export interface CodigoPromocional {
  /** In capitals; null without a code. */
  codigo: string | null;
  descontosCodigoPromocional: Desconto[];
  descontoFrete: number;
}

export interface DescontoProdutoFidelidade {
  descontoUnitario: number;
  quantidade: number;
}

export interface ProdutoFidelidade {
  id: number;
  descricao: string;
  preco: number;
  quantidade: number;
  imagem: string;
  descontos: DescontoProdutoFidelidade[];
}

/** What the loyalty programme grants to a purchase: as a whole, and to its products. */
export interface DescontoFidelidade {
  descontos: { valor: number }[];
  produtos: ProdutoFidelidade[];
}

export interface ProdutoCompraFidelidade extends ProdutoCompra {
  desconto?: number;
}
