import { type Combo } from '@app/core/models/combo';
import { type Produto } from '@app/core/models/produto';

/** A line of the cart. */
export interface ItemCarrinho extends Produto {
  item_id: number;
  /** The id of the product, or of a combo's offer. */
  mercadoria_id: number;
  quantidade: number;
  observacao?: string | null;
  departamento?: { descricao: string } | null;
  preco_base?: number;
  classe_oferta?: string;
  /** A free gift from the store. */
  brinde?: boolean;
  combo?: ComboCarrinho | null;
}

export interface ComboCarrinho extends Omit<Combo, 'produtos'> {
  produtos: (Produto & { observacao?: string | null })[];
}

/** What cards need to know of the cart, by `mercadoria_id`. */
export interface MercadoriaCarrinho {
  item_id: number;
  quantidade: number;
  /** Of a combo: JSON text with the note of each of its products. */
  observacao: string;
}

/** How many of each product the cart holds, by `mercadoria_id`. */
export type Quantidades = Readonly<Record<number, number>>;

/** The lines of one department. */
export interface DepartamentoItens {
  departamento: string;
  produtos: ItemCarrinho[];
}

/** A product of a purchase, as summary and checkout show it. */
export interface ProdutoCompra
  extends
    Pick<Produto, 'produto_id' | 'descricao' | 'imagem' | 'link' | 'unidade_sigla'>,
    Partial<Pick<Produto, 'preco' | 'disponivel' | 'possui_unidade_diferente' | 'quantidade_unidade_diferente'>> {
  id: number;
  quantidade: number;
  preco_venda: number;
  /** The price of a unit after a discount. */
  desconto?: number;
  brinde?: boolean;
  observacao?: string | null;
  combo?: ComboCarrinho | null;
  departamento?: { descricao: string } | null;
}

/** A change of one line: quantities are absolute, never differences. */
export interface AtualizacaoItemCarrinho {
  mercadoria_id: number;
  quantidade: number;
  /** Of a combo: the note of each of its products. */
  observacao?: string | Record<number, string> | null | undefined;
  tipo: number;
  /** Absent for a product that isn't in the cart; some cards send the product's id instead. */
  item_id?: number | undefined;
}

/** A change among several that are sent together. */
export type AtualizacaoVariosItens = Pick<AtualizacaoItemCarrinho, 'mercadoria_id' | 'quantidade' | 'tipo'>;
