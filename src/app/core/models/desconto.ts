import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type MotivoDesconto } from '@app/core/models/tabelas/motivo-desconto';
import { type TipoCupom } from '@app/core/models/tabelas/tipo-cupom';

export interface Desconto {
  id?: number;
  /** The promotion code, if the discount comes from one. */
  codigo?: string | null;
  valor: number;
  /** If `total` isn't 0, it counts instead of `valor`. */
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

/** Depending on the request: the discounts on a purchase, those of a promotion code, or those for all customers. */
export interface RespostaDescontos {
  descontos?: { descontos: Desconto[] } | null | undefined;
  descontosFrete?: DescontosFrete | null | undefined;
}

/** The promotion code that the customer has typed. A purchase can have only one. */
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

/** The loyalty programme's discounts: on the whole purchase (`descontos`), and on single products. */
export interface DescontoFidelidade {
  descontos: { valor: number }[];
  produtos: ProdutoFidelidade[];
}

export interface ProdutoCompraFidelidade extends ProdutoCompra {
  desconto?: number;
}
