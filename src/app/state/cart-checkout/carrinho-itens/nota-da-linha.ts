import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';

/** What the customer has noted on a line. A combo has a note for each of its products. */
export const notaDe = ({
  combo,
  observacao,
}: Pick<ItemCarrinho, 'combo' | 'observacao'>): string | Record<number, string> =>
  combo
    ? Object.fromEntries(combo.produtos.map((produto) => [produto.produto_id, produto.observacao ?? '']))
    : (observacao ?? '');

/**
 * The line with the new note. Keeps the old note if there is no new one, or if the new one doesn't fit: a single text
 * for a combo, or a combo's notes for a single product.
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
