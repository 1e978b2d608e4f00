import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { type Portador } from '@app/core/models/finalizacao-compra';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';

/** The payment method of a saved card: it has the card's brand and acquirer. */
export const getFormaPagamentoPorCartaoSalvo = (
  cartao: CartaoSalvo | undefined,
  formas: readonly FormaPagamento[],
): FormaPagamento | undefined =>
  formas.find(
    ({ adquirente_id, bandeira }) =>
      adquirente_id === cartao?.adquirente_id && bandeira.toLowerCase() === cartao?.bandeira?.toLowerCase(),
  );

/** Saved cards that can still pay. The store also keeps cards of brands that it no longer accepts. */
export const cartoesAceitos = (cartoes: CartaoSalvo[], formas: readonly FormaPagamento[] = []): CartaoSalvo[] =>
  cartoes.filter((cartao) => getFormaPagamentoPorCartaoSalvo(cartao, formas));

/** Empty card data for a saved card, because the store has them. The security code is typed later. */
export const portadorDoCartaoSalvo = (card_id: number): Portador => ({
  card_id,
  cc_brand: '',
  cc_cvv: '',
  cc_expire_date: '',
  cc_expire_month: '',
  cc_expire_year: '',
  cc_holder: '',
  cc_number: '',
  cpf_portador: '',
  criar_token: false,
  installments: 1,
});
