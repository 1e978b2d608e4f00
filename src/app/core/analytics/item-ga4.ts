import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';
import { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

export interface ItemGa4 {
  item_id: number | undefined;
  item_name: string;
  price: number;
  quantity: number;
  /** The discount on one unit. */
  discount?: number;
  item_category?: string;
}

interface Classificacao {
  parent?: { descricao?: string | null } | null;
  parent_id?: number | null;
}

/** What can be converted to an `ItemGa4`: a product, a line of the cart, or a product of a combo. */
export type ItemReportado = Pick<Produto, 'descricao'> &
  Partial<
    Pick<Produto, 'produto_id' | 'preco' | 'quantidade_minima' | 'oferta' | 'classificacao_mercadologica_id'> &
      Pick<ItemCarrinho, 'mercadoria_id' | 'quantidade' | 'departamento' | 'combo'>
  > & {
    preco_venda?: number;
    produto_carrinho?: { classificacao_mercadologica?: Classificacao | null } | null;
  };

export const formatarNumero = (valor: number | null | undefined): number => Number((valor ?? Number.NaN).toFixed(2));

/**
 * Converts a product for the analytics provider. `value` is the price of the whole quantity. For a product of a combo,
 * `combos` is the number of combos.
 */
const montaItem = (
  item: ItemReportado,
  arvore: ClassificacaoMercadologica[],
  combos = 1,
): { item: ItemGa4; value: number } => {
  const { oferta } = item;
  const isCombo = oferta?.tipo_oferta_id === TipoOferta.COMBO_DE_PRODUTOS;
  const preco = (oferta ? oferta.preco_oferta : (item.preco ?? item.preco_venda)) ?? Number.NaN;
  const quantity =
    combos * ((isCombo ? oferta.quantidade_minima : (item.quantidade ?? item.quantidade_minima)) ?? Number.NaN);
  return {
    item: {
      item_id: item.produto_id ?? item.mercadoria_id,
      item_name: item.descricao,
      price: formatarNumero(preco),
      quantity,
      discount: formatarNumero(oferta ? oferta.preco_antigo - oferta.preco_oferta : 0),
      item_category: isCombo ? '' : getDepartamento(item, arvore),
    },
    value: formatarNumero(preco * quantity),
  };
};

/**
 * Converts products for the analytics provider, and replaces each combo by its products. `value` is the total price.
 */
export const montaItens = (
  itens: ItemReportado[],
  arvore: ClassificacaoMercadologica[],
): { items: ItemGa4[]; value: number } => {
  const linhas = itens.flatMap((item) =>
    item.combo
      ? item.combo.produtos.map((produto) => montaItem(produto, arvore, item.quantidade))
      : montaItem(item, arvore),
  );
  return {
    items: linhas.map(({ item }) => item),
    value: formatarNumero(linhas.reduce((total, { value }) => total + value, 0)),
  };
};

export const itensDaCompra = (produtos: ProdutoCompra[]): ItemGa4[] =>
  produtos.map(({ produto_id, descricao, departamento, preco_venda, quantidade }) => ({
    item_id: produto_id,
    item_name: descricao,
    item_category: departamento?.descricao ?? '',
    price: formatarNumero(preco_venda),
    quantity: quantidade,
  }));

const getDepartamento = (item: ItemReportado, arvore: ClassificacaoMercadologica[]): string => {
  if (item.departamento) return item.departamento.descricao;
  const classificacao = item.produto_carrinho?.classificacao_mercadologica;
  if (classificacao?.parent?.descricao) return classificacao.parent.descricao;
  const id = item.classificacao_mercadologica_id ?? classificacao?.parent_id;
  return arvore.find(({ classificacao_mercadologica_id }) => classificacao_mercadologica_id === id)?.descricao ?? '';
};
