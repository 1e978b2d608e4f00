import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { comNota, notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';

/** A change of one product that the store hasn't answered yet. */
export interface MudancaPendente {
  payload: AtualizacaoItemCarrinho;
  /** Whether this is an addition: then the customer is told of it, and an answer without the product is a refusal. */
  exibirMensagemAdicionado: boolean;
  /** The quantity that the card showed before the press, where the cart had no line for the product. */
  mostrada?: number | undefined;
  /** Refused because of a cart in another store: sent again once the customer has decided about that cart. */
  bloqueada?: boolean;
}

/** By `mercadoria_id`: a newer change of a product takes the place of the one before. */
export type Mudancas = Readonly<Record<number, MudancaPendente>>;

/** Some cards send the product's id as `item_id`. A present is a line of its own, which only its own id changes. */
export const linhaDe = (
  linhas: readonly ItemCarrinho[],
  { item_id, mercadoria_id }: Pick<AtualizacaoItemCarrinho, 'item_id' | 'mercadoria_id'>,
): ItemCarrinho | undefined => {
  const doProduto = linhas.filter((linha) => linha.mercadoria_id === mercadoria_id);
  return doProduto.find((linha) => linha.item_id === item_id) ?? doProduto.findLast(({ brinde }) => !brinde);
};

/** The lines as the customer wants them: quantity 0 for those that are being removed. */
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
 * The store holds another quantity than the customer saw at the press (the lines weren't known, or a whole list has come
 * in since): what was pressed is added to that.
 */
export const somarA = (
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
