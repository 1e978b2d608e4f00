/*
 * Holds the invoicing options, the selected fiscal document and the status of the request. A load
 * passes through LOADING to SUCCESS or ERROR, and a success also settles the selection through
 * `opcaoValida`. A new request or a failure leaves the earlier data and selection in place.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type OpcoesFaturamento } from '@app/core/models/forma-pagamento';
import { TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { OpcaoFaturamentoActions } from '@app/state/cart-checkout/faturamento/opcao-faturamento.actions';

export const opcaoFaturamentoFeatureKey = 'OpcaoFaturamento';

export interface OpcaoFaturamentoState extends BaseState<OpcoesFaturamento | null, string | null> {
  /**
   * Null until the first successful load or the first explicit selection.
   */
  opcaoFaturamentoSelecionada: TipoFiscal | null;
}

export const initialOpcaoFaturamentoState: OpcaoFaturamentoState = {
  data: null,
  opcaoFaturamentoSelecionada: null,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Returns the fiscal document for the purchase: the customer's choice, if the store offers both receipt and invoice.
 */
const opcaoValida = (
  { valorFormaFaturamento, valorFaturamentoPadrao }: OpcoesFaturamento,
  escolhida: TipoFiscal | null,
) => (valorFormaFaturamento === TipoFiscal.AMBOS ? (escolhida ?? valorFaturamentoPadrao) : valorFormaFaturamento);

/**
 * On success, `type` is taken off the action so that only the options end up in `data`. The
 * selection is then worked out again: with AMBOS and no earlier choice it becomes
 * `valorFaturamentoPadrao`, with AMBOS and an earlier choice that choice stays, and with any other
 * value that value replaces the choice.
 */
export const opcaoFaturamentoReducer = createReducer(
  initialOpcaoFaturamentoState,
  on(OpcaoFaturamentoActions.getOpcaoFaturamento, (state): OpcaoFaturamentoState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(
    OpcaoFaturamentoActions.getOpcaoFaturamentoSuccess,
    (state, { type: _type, ...opcoes }): OpcaoFaturamentoState => ({
      ...state,
      data: opcoes,
      opcaoFaturamentoSelecionada: opcaoValida(opcoes, state.opcaoFaturamentoSelecionada),
      status: RequestStatus.SUCCESS,
    }),
  ),
  on(OpcaoFaturamentoActions.getOpcaoFaturamentoFailure, (state, { error }): OpcaoFaturamentoState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
  on(
    OpcaoFaturamentoActions.selectOpcaoFaturamento,
    (state, { opcaoFaturamentoSelecionada }): OpcaoFaturamentoState => ({ ...state, opcaoFaturamentoSelecionada }),
  ),
);
