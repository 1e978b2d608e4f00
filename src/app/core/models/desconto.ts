import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type MotivoDesconto } from '@app/core/models/tabelas/motivo-desconto';
import { type TipoCupom } from '@app/core/models/tabelas/tipo-cupom';

export interface Desconto {
  id?: number;
  /** The promotion code that gives this discount. Null or absent if the discount needs no code. */
  codigo?: string | null;
  valor: number;
  /** The amount of the discount. If `total` is 0 or missing, `valor` is the amount. */
  total?: number | null;
  motivo: MotivoDesconto;
  string?: string | null;
  desconto?: TipoCupom;
  tipo_codigo?: string;
}

export interface DescontosFrete {
  descontos: Desconto[];
  total: number;
}

/**
 * The discounts that the app has asked for: those on an open purchase, those of a promotion code, or those for all
 * customers.
 */
export interface RespostaDescontos {
  descontos?: { descontos: Desconto[] } | null | undefined;
  descontosFrete?: DescontosFrete | null | undefined;
}

/** The promotion code that the customer has typed, with its discounts. A purchase can have only one such code. */
export interface CodigoPromocional {
  /** In capitals. Null if the customer uses no promotion code. */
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
