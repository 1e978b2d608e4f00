import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { comNota, notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';

/** A change of one product in the cart that the store hasn't confirmed yet. */
export interface MudancaPendente {
  payload: AtualizacaoItemCarrinho;
  /**
   * True if the quantity grows. The app then shows a success message, and treats an answer without the product as a
   * refusal.
   */
  exibirMensagemAdicionado: boolean;
  /**
   * True if the store has refused the change because the customer has a cart in another store. The change is sent again
   * once the customer has decided which cart to keep.
   */
  bloqueada?: boolean;
}

/** Holds one change for each product: a newer change replaces the older one. The keys come from `chaveDe`. */
export type Mudancas = Readonly<Record<string, MudancaPendente>>;

type Alvo = Pick<AtualizacaoItemCarrinho, 'item_id' | 'mercadoria_id' | 'observacao'>;

/** True for a combo: its note is an object, with a text for each of its products. */
export const isDeCombo = ({ observacao }: Pick<Alvo, 'observacao'>): boolean =>
  typeof observacao === 'object' && observacao !== null;

/** `mercadoria_id` isn't enough as a key: a product and the offer of a combo may have the same id. */
export const chaveDe = (alvo: Alvo): string => `${isDeCombo(alvo) ? 'combo' : 'produto'} ${alvo.mercadoria_id}`;

/**
 * Returns the line that a change is for. A product may have a second line as a gift, so `item_id` decides. If no line
 * has this `item_id`, returns the line that isn't a gift: some product cards send the product's id as `item_id`.
 */
export const linhaDe = (linhas: readonly ItemCarrinho[], alvo: Alvo): ItemCarrinho | undefined => {
  const doProduto = linhas.filter(
    ({ combo, mercadoria_id }) => mercadoria_id === alvo.mercadoria_id && Boolean(combo) === isDeCombo(alvo),
  );
  return doProduto.find(({ item_id }) => item_id === alvo.item_id) ?? doProduto.filter(({ brinde }) => !brinde).at(-1);
};

/** Applies the customer's changes to the lines. A line that is being removed stays in the list with quantity 0. */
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
 * Adapts the quantity to send if the cart has another quantity (`agora`) than the one that the customer saw (`antes`).
 * Example: "+" on a card that shows 2 units asks for 3 units. If the cart turns out to have 5 units, the change has to
 * ask for 6 units.
 */
export const recalcular = (
  mudanca: MudancaPendente,
  antes: ItemCarrinho | undefined,
  agora: ItemCarrinho | undefined,
): MudancaPendente => {
  const { payload } = mudanca;
  if (!agora || !payload.quantidade || antes?.quantidade === agora.quantidade) return mudanca;
  const diferenca = payload.quantidade - (antes?.quantidade ?? 0);
  return {
    ...mudanca,
    payload: {
      ...payload,
      item_id: agora.item_id,
      quantidade: Math.max(agora.quantidade + diferenca, 0),
      observacao: payload.observacao || notaDe(agora),
    },
  };
};
