/**
 * The types of card for paying online. `url` stands for the type in the address of the card's form,
 * `/pagamento/cartao/:tipo`. `texto` is shown on a phone; on a computer, the store's own text is shown.
 */
export const CARTOES = [
  { tipo: 'credito', url: 'Pre', texto: 'Cartão de Crédito', icone: 'icon-credit_card' },
  { tipo: 'cartao_da_loja', url: 'privateLabel', texto: 'Cartão da Loja', icone: 'icon-credit_card' },
  { tipo: 'voucher', url: 'ref', texto: 'Cartão Alimentação/Refeição', icone: 'icon-fastfood' },
] as const;
export type TipoCartao = (typeof CARTOES)[number]['tipo'];

/**
 * `carteira_digital` is PIX or another wallet, `debito` is offered only on delivery. An online method whose field
 * `carteira_digital` is false is paid as a card, whatever its type.
 */
export type TipoPagamento = TipoCartao | 'carteira_digital' | 'debito';
