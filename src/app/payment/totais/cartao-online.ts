/*
 * Accepts a payment method only if it is prepaid and no digital wallet, so null gives false.
 */
import { FormaPagamentoEnum } from '@app/core/models/tabelas/forma-pagamento-enum';

interface Forma {
  pagamento?: string;
  carteira_digital?: boolean;
}

export const isCartaoOnline = <Uma extends Forma>(forma: Uma | null | undefined): forma is Uma =>
  forma?.pagamento === FormaPagamentoEnum.PRE_PAGO && !forma.carteira_digital;
