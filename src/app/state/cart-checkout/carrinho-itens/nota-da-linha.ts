import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';

/** Returns the customer's note on a line. For a combo, returns a note for each of its products. */
export const notaDe = ({
  combo,
  observacao,
}: Pick<ItemCarrinho, 'combo' | 'observacao'>): string | Record<number, string> =>
  combo
    ? Object.fromEntries(combo.produtos.map((produto) => [produto.produto_id, produto.observacao ?? '']))
    : (observacao ?? '');

/**
 * Returns the line with another note. Keeps the old note if `nota` is missing or doesn't fit the line: a combo needs a
 * note for each product, a single product needs one text.
 */
export const comNota = (linha: ItemCarrinho, nota: AtualizacaoItemCarrinho['observacao']): ItemCarrinho => {
  const { combo } = linha;
  if (typeof nota === 'string') return combo ? linha : { ...linha, observacao: nota };
  if (!nota || !combo) return linha;
  const produtos = combo.produtos.map((produto) => ({
    ...produto,
    observacao: nota[produto.produto_id] ?? produto.observacao ?? null,
  }));
  return { ...linha, combo: { ...combo, produtos } };
};
