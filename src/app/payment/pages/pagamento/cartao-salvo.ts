import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { type Portador } from '@app/core/models/finalizacao-compra';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';

/** The method that a saved card pays with: that of its brand at the same acquirer. */
export const getFormaPagamentoPorCartaoSalvo = (
  cartao: CartaoSalvo | undefined,
  formas: readonly FormaPagamento[],
): FormaPagamento | undefined =>
  formas.find(
    ({ adquirente_id, bandeira }) =>
      adquirente_id === cartao?.adquirente_id && bandeira.toLowerCase() === cartao?.bandeira?.toLowerCase(),
  );

/** Those that can pay now. The store may keep others, of a brand that it takes no more. */
export const cartoesAceitos = (cartoes: CartaoSalvo[], formas: readonly FormaPagamento[] = []): CartaoSalvo[] =>
  cartoes.filter((cartao) => getFormaPagamentoPorCartaoSalvo(cartao, formas));

/** The server knows the card; its code is asked for at the end. */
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
