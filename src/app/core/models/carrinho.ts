import { type ItemCarrinho } from '@app/core/models/item-carrinho';

export interface Carrinho {
  carrinho_id?: number;
  /** The number of units of all products together, not the number of lines. */
  quantidade: number;
  preco: number;
  /** The minimum purchase: the cart can be bought only if `preco` is higher. */
  valor_minimo: number;
  peso_total?: number | null;
  loja_autonoma: boolean;
  itens: ItemCarrinho[];
}

/** The store's answer after a visitor has filled a cart and logged in. */
export interface SituacaoCarrinhoSessao {
  possui_carrinho_cliente: boolean;
  pedido_em_processo: boolean;
  bebida_alcoolica_menor_idade_removida: boolean;
  itensCarrinhoAntigo: ItemCarrinho[];
}

/** The customer's cart in another store. That cart must be given up before the chosen store accepts products. */
export interface CarrinhoEmOutroCd {
  carrinho_id: number;
  loja_autonoma: boolean;
  centro_distribuicao_id: number;
  itens: ItemCarrinho[];
}
