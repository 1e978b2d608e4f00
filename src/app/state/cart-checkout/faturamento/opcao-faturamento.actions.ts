/*
 * Defines the NgRx actions that load the invoicing options and record the choice between them. A
 * get action starts the read, which ends in the success or the failure action.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type OpcoesFaturamento } from '@app/core/models/forma-pagamento';
import { type TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';

/**
 * `props<OpcoesFaturamento>()` puts the options directly on the success action, next to `type`, so
 * a reducer has to separate the two.
 */
export const OpcaoFaturamentoActions = {
  getOpcaoFaturamento: createAction('[Pagamentos Page] Get OpcaoFaturamento'),
  getOpcaoFaturamentoSuccess: createAction('[Pagamentos/API] Get OpcaoFaturamento Success', props<OpcoesFaturamento>()),
  getOpcaoFaturamentoFailure: createAction(
    '[Pagamentos/API] Get OpcaoFaturamento Failure',
    props<{ error: ApiError }>(),
  ),
  selectOpcaoFaturamento: createAction(
    '[Select Effects] Select OpcaoFaturamento',
    props<{ opcaoFaturamentoSelecionada: TipoFiscal }>(),
  ),
};
