import { groupBy } from 'es-toolkit';
import { type DepartamentoItens, type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';

/**
 * Turns a product of a purchase into an item of the cart, because the same components show both. Fields that only the
 * cart has are left empty.
 */
const toItemCarrinho = (produto: ProdutoCompra): ItemCarrinho => ({
  disponivel: true,
  possui_unidade_diferente: false,
  quantidade_unidade_diferente: 0,
  ...produto,
  preco: produto.preco_venda,
  item_id: produto.produto_id,
  mercadoria_id: 0,
  tipo: 0,
  observacao: '',
  permitir_observacao_na_compra: false,
  classificacao_mercadologica_id: 0,
  em_oferta: false,
  oferta: null,
  classe_oferta: '',
  exibe_preco_original: false,
  preco_original: 0,
  quantidade_minima: 0,
  quantidade_maxima: 0,
  quantidade_vendida: 0,
  volume_principal: null,
});

/** Groups the products of a purchase by department. Combos and gifts come first, each in a group of their own. */
export const agruparPorDepartamento = (produtos: ProdutoCompra[]): DepartamentoItens[] => {
  const grupos = groupBy(produtos, ({ brinde, departamento }) =>
    brinde ? 'Brinde' : departamento?.descricao || 'Combos',
  );
  return Object.entries({ Combos: [], Brinde: [], ...grupos })
    .filter(([, doGrupo]) => doGrupo.length)
    .map(([departamento, doGrupo]) => ({ departamento, produtos: doGrupo.map(toItemCarrinho) }));
};
