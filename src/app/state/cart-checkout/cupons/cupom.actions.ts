/*
 * Defines the actions through which the coupon facade, effects and reducer communicate. Both reads
 * follow the same start, success and failure pattern and deliver their list as `meusCupons`, so
 * the reducer can handle them together. The selection is changed by separate actions.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Cupom } from '@app/core/models/cupom';

/**
 * NgRx tells actions apart by these strings, so each must stay unique.
 */
export const CupomActions = {
  getCupons: createAction('[Cupom/Page] Get Cupons'),
  getCuponsSuccess: createAction('[Cupom/Page] Load Cupom Success', props<{ meusCupons: Cupom[] }>()),
  getCuponsFailure: createAction('[Cupom/Page] Load Cupom Failure', props<{ error: ApiError }>()),

  getCuponsDisponiveis: createAction('[CupomPagamento/Page] Get Cupons disponiveis'),
  getCuponsDisponiveisSuccess: createAction(
    '[CupomPagamento/Page] Get Cupons disponiveis Success',
    props<{ meusCupons: Cupom[] }>(),
  ),
  getCuponsDisponiveisFailure: createAction(
    '[CupomPagamento/Page] Get Cupons disponiveis Failure',
    props<{ error: ApiError }>(),
  ),

  setCuponsSelecionados: createAction(
    '[CupomPagamento/Page] Set Cupons selecionados Success',
    props<{ selecionados: Cupom[] }>(),
  ),
  removerCupomSelecionado: createAction('[CupomPagamento/Page] Remove cupom selecionado', props<{ cupom: Cupom }>()),
  resetCupons: createAction('[CupomPagamento/Page] Remove cupons'),
};
