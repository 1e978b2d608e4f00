import { FormaPagamentoEnum } from '@app/core/models/tabelas/forma-pagamento-enum';

interface Forma {
  pagamento?: string;
  carteira_digital?: boolean;
}

/** Paid with a card's number, or with a saved card. */
export const isCartaoOnline = <Uma extends Forma>(forma: Uma | null | undefined): forma is Uma =>
  forma?.pagamento === FormaPagamentoEnum.PRE_PAGO && !forma.carteira_digital;
