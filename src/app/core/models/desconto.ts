import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type MotivoDesconto } from '@app/core/models/tabelas/motivo-desconto';
import { type TipoCupom } from '@app/core/models/tabelas/tipo-cupom';

/** A discount line. */
export interface Desconto {
  id?: number;
  /** The promotion code that grants it. */
  codigo?: string | null;
  valor: number;
  /** Counts instead of `valor` when there is one, unless it is 0. */
  total?: number | null;
  motivo: MotivoDesconto;
  string?: string | null;
  desconto?: TipoCupom;
  tipo_codigo?: string;
}

/** Of a code that lowers the freight: its first matching discount. */
export type CodigoDesconto = Desconto;

export interface DescontosFrete {
  descontos: Desconto[];
  total: number;
}

/** What the web services grant to a branch or a purchase. */
export interface RespostaDescontos {
  descontos?: { descontos: Desconto[] } | null | undefined;
  descontosFrete?: DescontosFrete | null | undefined;
}

/** The one promotion code that the customer typed. */
export interface CodigoPromocional {
  /** In capitals; null when none is held. */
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
