import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { type Portador } from '@app/core/models/finalizacao-compra';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';

export const getFormaPagamentoPorCartaoSalvo = (
  cartao: CartaoSalvo | undefined,
  formas: readonly FormaPagamento[],
): FormaPagamento | undefined =>
  formas.find(
    ({ adquirente_id, bandeira }) =>
      adquirente_id === cartao?.adquirente_id && bandeira.toLowerCase() === cartao?.bandeira?.toLowerCase(),
  );

/** The store also keeps cards of brands that it no longer accepts. */
export const cartoesAceitos = (cartoes: CartaoSalvo[], formas: readonly FormaPagamento[] = []): CartaoSalvo[] =>
  cartoes.filter((cartao) => getFormaPagamentoPorCartaoSalvo(cartao, formas));

/** Most fields are empty, because the store already has the card's data. The customer types the security code later. */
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
