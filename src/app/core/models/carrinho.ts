import { type ItemCarrinho } from '@app/core/models/item-carrinho';

export interface Carrinho {
  /** Absent while the customer has no cart. */
  carrinho_id?: number;
  /** The units of all products together, not the lines; 0 when empty. */
  quantidade: number;
  preco: number;
  /** The cart can be bought only above this price. */
  valor_minimo: number;
  peso_total?: number | null;
  loja_autonoma: boolean;
  itens: ItemCarrinho[];
}

/** After a login: what the store says about the visitor's cart and the customer's own. */
export interface SituacaoCarrinhoSessao {
  possui_carrinho_cliente: boolean;
  pedido_em_processo: boolean;
  bebida_alcoolica_menor_idade_removida: boolean;
  itensCarrinhoAntigo: ItemCarrinho[];
}

/** The customer's cart in another store. It has to be given up before this store takes a change. */
export interface CarrinhoEmOutroCd {
  carrinho_id: number;
  loja_autonoma: boolean;
  centro_distribuicao_id: number;
  itens: ItemCarrinho[];
}
