import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import {
  type FormaPagamento,
  type GrupoFormasPagamento,
  type PagamentosViewModel,
} from '@app/core/models/forma-pagamento';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { FormaPagamentosActions } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.actions';

export const formaPagamentosFeatureKey = 'FormaPagamentos';

export interface FormaPagamentosState extends BaseState<FormaPagamento[], string | null>, EntityState<FormaPagamento> {
  /** Online methods can't be chosen. */
  removerPrepagos: boolean;
  formaPagamentoSelecionadaId: number | null;
  /** Cash to give change for; 0 where none is wanted, null until the customer has said. */
  valorTroco: number | null;
  /** The customer must choose the card's brand by hand. */
  permiteSelecaoManual: boolean;
  pagamentosOnline: GrupoFormasPagamento | null;
  pagamentoEntrega: GrupoFormasPagamento | null;
  pagamentos: PagamentosViewModel | null;
  /** The store doesn't take the card's brand. */
  bandeiraNaoAtendida?: boolean | undefined;
  /** The methods couldn't be read, or else the brand of the card. The status tells of either. */
  naoLidas: boolean;
  bandeiraNaoLida: boolean;
}

export const formaPagamentosAdapter = createEntityAdapter<FormaPagamento>();

export const initialFormaPagamentosState: FormaPagamentosState = formaPagamentosAdapter.getInitialState({
  data: [],
  removerPrepagos: false,
  formaPagamentoSelecionadaId: null,
  valorTroco: null,
  permiteSelecaoManual: false,
  pagamentosOnline: null,
  pagamentoEntrega: null,
  pagamentos: null,
  naoLidas: false,
  bandeiraNaoLida: false,
  status: RequestStatus.PENDING,
  error: null,
});

export const formaPagamentosReducer = createReducer(
  initialFormaPagamentosState,
  on(FormaPagamentosActions.getFormaPagamentos, (state): FormaPagamentosState => ({
    ...state,
    naoLidas: false,
    bandeiraNaoLida: false,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(
    FormaPagamentosActions.getFormaPagamentosSuccess,
    (state, { type: _type, formaPagamentos, ...recebido }): FormaPagamentosState =>
      formaPagamentosAdapter.setAll(formaPagamentos, {
        ...state,
        ...recebido,
        data: formaPagamentos,
        naoLidas: false,
        status: RequestStatus.SUCCESS,
      }),
  ),
  on(FormaPagamentosActions.getFormaPagamentosFailure, (state, { error }): FormaPagamentosState => ({
    ...state,
    naoLidas: true,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
  on(FormaPagamentosActions.selectFormaPagamento, (state, { formaPagamentoId }): FormaPagamentosState => ({
    ...state,
    formaPagamentoSelecionadaId: formaPagamentoId ?? null,
  })),
  on(FormaPagamentosActions.resetFormaPagamentoSelecionada, (state): FormaPagamentosState => ({
    ...state,
    formaPagamentoSelecionadaId: null,
    valorTroco: null,
  })),
  on(FormaPagamentosActions.setValorTroco, (state, { valorTroco }): FormaPagamentosState => ({ ...state, valorTroco })),
  on(FormaPagamentosActions.buscarBandeiraCartao, (state, { dontChangeStateStatus }): FormaPagamentosState => ({
    ...state,
    status: dontChangeStateStatus ? state.status : RequestStatus.LOADING,
    error: null,
  })),
  on(
    FormaPagamentosActions.buscarBandeiraCartaoSuccess,
    (state, { formaPagamento, permiteSelecaoManual, manterEscolha }): FormaPagamentosState => ({
      ...state,
      formaPagamentoSelecionadaId:
        permiteSelecaoManual || manterEscolha ? state.formaPagamentoSelecionadaId : (formaPagamento?.id ?? null),
      permiteSelecaoManual,
      bandeiraNaoAtendida: false,
      bandeiraNaoLida: false,
      status: RequestStatus.SUCCESS,
    }),
  ),
  on(
    FormaPagamentosActions.buscarBandeiraCartaoFailure,
    (state, { error, bandeiraNaoAtendida }): FormaPagamentosState => ({
      ...state,
      bandeiraNaoAtendida,
      bandeiraNaoLida: !bandeiraNaoAtendida,
      status: RequestStatus.ERROR,
      error: mensagemDoServidor(error),
    }),
  ),
  on(FormaPagamentosActions.resetBandeiraNaoAtendidaCartao, (state): FormaPagamentosState => ({
    ...state,
    bandeiraNaoAtendida: undefined,
  })),
  on(FormaPagamentosActions.resetPermiteSelecaoManual, (state): FormaPagamentosState => ({
    ...state,
    permiteSelecaoManual: false,
  })),
);
