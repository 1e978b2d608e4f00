import { type ItemCarrinho } from '@app/core/models/item-carrinho';

export interface Carrinho {
  /** Absent while the customer has no cart. */
  carrinho_id?: number;
  /** Number of items; 0 when empty. */
  quantidade: number;
  preco: number;
  /** The customer can go on only above it. */
  valor_minimo: number;
  peso_total?: number | null;
  loja_autonoma: boolean;
  itens: ItemCarrinho[];
}

/** After a login: how the cart made before it stands to the customer's own. */
export interface SituacaoCarrinhoSessao {
  possui_carrinho_cliente: boolean;
  pedido_em_processo: boolean;
  bebida_alcoolica_menor_idade_removida: boolean;
  itensCarrinhoAntigo: ItemCarrinho[];
}

/** The customer's cart in another store, which stands in the way of a change in this one. */
export interface CarrinhoEmOutroCd {
  carrinho_id: number;
  loja_autonoma: boolean;
  centro_distribuicao_id: number;
  itens: ItemCarrinho[];
}
