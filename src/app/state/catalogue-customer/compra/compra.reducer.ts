import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { type ApiError } from '@app/core/models/api';
import { type Compra } from '@app/core/models/compra';
import { type PerguntaRespondida } from '@app/core/models/pergunta';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const compraFeatureKey = 'compra';

export interface CompraData {
  /** How many days old a purchase may be for an exchange, and for a return. */
  prazoTroca: number | null;
  prazoDevolucao: number | null;
  /** The answered questions of the purchase asked for last. */
  perguntas: PerguntaRespondida[] | null;
}

/** Every purchase that any list or detail brought. The error is the server's text, or the whole failure without one. */
export interface CompraState extends BaseState<CompraData, string | ApiError | null>, EntityState<Compra> {
  compraSelecionadaId: number | null;
}

export const compraAdapter = createEntityAdapter<Compra>();

export const initialCompraState: CompraState = compraAdapter.getInitialState({
  data: { prazoTroca: null, prazoDevolucao: null, perguntas: null },
  compraSelecionadaId: null,
  status: RequestStatus.PENDING,
  error: null,
});
