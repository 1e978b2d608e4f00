import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import {
  type FormaPagamento,
  type GrupoFormasPagamento,
  type PagamentosViewModel,
} from '@app/core/models/forma-pagamento';
import { type TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';

export const FormaPagamentosActions = {
  getFormaPagamentos: createAction('[FormasPagamento Page] Get FormaPagamentos'),
  getFormaPagamentosSuccess: createAction(
    '[FormasPagamento/API] Get FormaPagamentos Success',
    props<{
      formaPagamentos: FormaPagamento[];
      removerPrepagos: boolean;
      pagamentosOnline: GrupoFormasPagamento;
      pagamentoEntrega: GrupoFormasPagamento;
      pagamentos: PagamentosViewModel;
    }>(),
  ),
  getFormaPagamentosFailure: createAction(
    '[FormasPagamento/API] Get FormaPagamentos Failure',
    props<{ error: ApiError }>(),
  ),

  selectFormaPagamento: createAction(
    '[Select Effects] Select FormaPagamento',
    props<{ formaPagamentoId: number | null | undefined }>(),
  ),
  resetFormaPagamentoSelecionada: createAction('[Reset Effects] reset FormaPagamento selecionada'),
  setValorTroco: createAction('[FormasPagamento/Troco] Definir valor para Troco', props<{ valorTroco: number }>()),

  buscarBandeiraCartao: createAction(
    '[FormasPagamento Page] Buscar Bandeira Cartao',
    props<{
      cardNumber: string;
      tipoCartao: TipoPagamento;
      makeRequestAgain?: boolean;
      dontChangeStateStatus?: boolean;
    }>(),
  ),
  buscarBandeiraCartaoSuccess: createAction(
    '[FormasPagamento/API] Buscar Bandeira Cartao Success',
    props<{
      formaPagamento: FormaPagamento | null | undefined;
      permiteSelecaoManual: boolean;
      /** The customer has chosen another method since. */
      manterEscolha?: boolean;
    }>(),
  ),
  buscarBandeiraCartaoFailure: createAction(
    '[FormasPagamento/API] Buscar Bandeira Cartao Failure',
    props<{ error: ApiError; bandeiraNaoAtendida?: boolean }>(),
  ),
  resetBandeiraNaoAtendidaCartao: createAction('[FormasPagamento Page] Reset Bandeira Nao Atendida Cartao'),
  resetPermiteSelecaoManual: createAction('[FormasPagamento Page] Reset Permite Selecao Manual'),
};
