import { type Combo } from '@app/core/models/combo';
import { type Produto } from '@app/core/models/produto';

export interface ItemCarrinho extends Produto {
  item_id: number;
  /** The product's id. For a combo: the id of the combo's offer. */
  mercadoria_id: number;
  quantidade: number;
  observacao?: string | null;
  departamento?: { descricao: string } | null;
  preco_base?: number;
  classe_oferta?: string;
  brinde?: boolean;
  combo?: ComboCarrinho | null;
}

export interface ComboCarrinho extends Omit<Combo, 'produtos'> {
  produtos: (Produto & { observacao?: string | null })[];
}

/** The part of a cart's line that product cards need. */
export interface MercadoriaCarrinho {
  item_id: number;
  quantidade: number;
  /** The customer's note. For a combo: JSON text with the note on each product, by `produto_id`. */
  observacao: string;
}

export interface DepartamentoItens {
  departamento: string;
  produtos: ItemCarrinho[];
}

export interface ProdutoCompra
  extends
    Pick<Produto, 'produto_id' | 'descricao' | 'imagem' | 'link' | 'unidade_sigla'>,
    Partial<Pick<Produto, 'preco' | 'disponivel' | 'possui_unidade_diferente' | 'quantidade_unidade_diferente'>> {
  id: number;
  quantidade: number;
  preco_venda: number;
  /** Not the discount, but the price of a unit after the discount. */
  desconto?: number;
  brinde?: boolean;
  observacao?: string | null;
  combo?: ComboCarrinho | null;
  departamento?: { descricao: string } | null;
}

/** A change of one line of the cart. `quantidade` is the new quantity, not a difference. */
export interface AtualizacaoItemCarrinho {
  mercadoria_id: number;
  quantidade: number;
  /** The customer's note. For a combo: the note on each product, by `produto_id`. */
  observacao?: string | Record<number, string> | null | undefined;
  tipo: number;
  /** The id of the cart's line. For a product that isn't in the cart yet: undefined, or the id of the product. */
  item_id?: number | undefined;
}

/** A change of one line of the cart. One request sends several such changes. */
export type AtualizacaoVariosItens = Pick<AtualizacaoItemCarrinho, 'mercadoria_id' | 'quantidade' | 'tipo'>;
