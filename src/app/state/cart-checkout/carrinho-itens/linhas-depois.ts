import { dequal } from 'dequal/lite';
import { type AtualizacaoItemCarrinho, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { comNota, notaDe } from '@app/state/cart-checkout/carrinho-itens/nota-da-linha';

type Mudanca = Pick<AtualizacaoItemCarrinho, 'mercadoria_id' | 'quantidade' | 'observacao'>;

const ficou = ({ quantidade, observacao }: Mudanca, linha: ItemCarrinho): boolean =>
  linha.quantidade === quantidade && dequal(notaDe(comNota(linha, observacao)), notaDe(linha));

/**
 * Returns the lines of the changed products if `itens` shows that the store has made all `mudancas`. Otherwise returns
 * null.
 */
export const linhasDepois = (mudancas: Mudanca[], itens: ItemCarrinho[]): ItemCarrinho[] | null => {
  const linhas = mudancas.flatMap(
    (mudanca) =>
      itens.find((linha) => !linha.brinde && linha.mercadoria_id === mudanca.mercadoria_id && ficou(mudanca, linha)) ??
      [],
  );
  return linhas.length === mudancas.length ? linhas : null;
};
