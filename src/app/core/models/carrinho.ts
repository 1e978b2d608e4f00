import { type ItemCarrinho } from '@app/core/models/item-carrinho';

export interface Carrinho {
  /** Absent while the customer has no cart. */
  carrinho_id?: number;
  /** The number of units, of all products together; not the number of lines. */
  quantidade: number;
  preco: number;
  /** The cart can be bought only above this price. */
  valor_minimo: number;
  peso_total?: number | null;
  loja_autonoma: boolean;
  itens: ItemCarrinho[];
}

/** How the cart that was filled before the login compares with the cart that the customer already had. */
export interface SituacaoCarrinhoSessao {
  possui_carrinho_cliente: boolean;
  pedido_em_processo: boolean;
  bebida_alcoolica_menor_idade_removida: boolean;
  itensCarrinhoAntigo: ItemCarrinho[];
}

/** The customer's cart in another store. The customer has to give it up before the chosen store accepts products. */
export interface CarrinhoEmOutroCd {
  carrinho_id: number;
  loja_autonoma: boolean;
  centro_distribuicao_id: number;
  itens: ItemCarrinho[];
}
