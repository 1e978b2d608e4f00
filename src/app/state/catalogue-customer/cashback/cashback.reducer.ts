import { type ApiError } from '@app/core/models/api';
import { type ExtratoCashbackItem } from '@app/core/models/cashback';
import { RequestStatus } from '@app/state/base/request-status';

export const cashbackFeatureKey = 'cashback';

export interface CashbackState {
  saldoCashback: number;
  extrato: ExtratoCashbackItem[];
  /** When the balance last arrived. */
  ultimaAtualizacao: Date | null;
  saldoError: ApiError | null;
  extratoError: ApiError | null;
  alterarSenhaError: ApiError | null;
  /** Cashback is offered to this customer. */
  exibeCashback: boolean;
  /** No older rows are left. */
  extratoCompleto: boolean;
  /** The smallest amount that a purchase may use. */
  valorMinimo: number;
  /** The cashback password may be changed here. */
  alterarSenhaAtivo: boolean;
  /** One for all requests of the feature. */
  status: RequestStatus;
}

export const initialCashbackState: CashbackState = {
  saldoCashback: 0,
  extrato: [],
  ultimaAtualizacao: null,
  saldoError: null,
  extratoError: null,
  alterarSenhaError: null,
  exibeCashback: false,
  extratoCompleto: false,
  valorMinimo: 0.01,
  alterarSenhaAtivo: true,
  status: RequestStatus.PENDING,
};
