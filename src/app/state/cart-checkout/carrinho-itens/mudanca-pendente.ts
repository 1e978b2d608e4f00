import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { comNota, notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';

/** A change of one product that the store hasn't answered yet. */
export interface MudancaPendente {
  payload: AtualizacaoItemCarrinho;
  /** True for an addition: the customer is told of it, and an answer without the product counts as a refusal. */
  exibirMensagemAdicionado: boolean;
  /** The quantity on the card before the press. Used only if the cart had no line for the product at that time. */
  mostrada?: number | undefined;
  /** Refused because the customer has a cart in another store: sent again once they have decided about that cart. */
  bloqueada?: boolean;
}

/** By `mercadoria_id`: a newer change of a product replaces the older one. */
export type Mudancas = Readonly<Record<number, MudancaPendente>>;

/**
 * The line that a change is for. A gift of the same product has a line of its own, so `item_id` decides. Some cards
 * send the product's id as `item_id`: then the change is for the line that isn't a gift.
 */
export const linhaDe = (
  linhas: readonly ItemCarrinho[],
  { item_id, mercadoria_id }: Pick<AtualizacaoItemCarrinho, 'item_id' | 'mercadoria_id'>,
): ItemCarrinho | undefined => {
  const doProduto = linhas.filter((linha) => linha.mercadoria_id === mercadoria_id);
  return doProduto.find((linha) => linha.item_id === item_id) ?? doProduto.findLast(({ brinde }) => !brinde);
};

/** The lines with the changes applied. A line that is being removed has quantity 0. */
export const comMudancas = (linhas: ItemCarrinho[], mudancas: Mudancas): ItemCarrinho[] => {
  const porLinha = new Map(
    Object.values(mudancas).map(({ payload }) => [linhaDe(linhas, payload)?.item_id, payload] as const),
  );
  return linhas.map((linha) => {
    const mudanca = porLinha.get(linha.item_id);
    return mudanca ? { ...comNota(linha, mudanca.observacao), quantidade: mudanca.quantidade } : linha;
  });
};

/**
 * Recalculates the quantity to send if the store's line (`agora`) has another quantity than the customer saw at the
 * press (`antes`). Example: "+" on a card with 2 units asks for 3 units. If the cart turns out to have 5 units, the
 * change has to ask for 6.
 */
export const recalcular = (
  mudanca: MudancaPendente,
  antes: ItemCarrinho | undefined,
  agora: ItemCarrinho | undefined,
): MudancaPendente => {
  const { payload, mostrada = 0, ...resto } = mudanca;
  if (!agora || !payload.quantidade || antes?.quantidade === agora.quantidade) return mudanca;
  const diferenca = payload.quantidade - (antes?.quantidade ?? mostrada);
  return {
    ...resto,
    payload: {
      ...payload,
      item_id: agora.item_id,
      quantidade: Math.max(agora.quantidade + diferenca, 0),
      observacao: payload.observacao || notaDe(agora),
    },
  };
};
