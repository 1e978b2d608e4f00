/*
 * Defines the actions by which saved cards are read, selected and deleted. Reading and deleting
 * have their own success and failure actions, because the answer comes later from a request. A
 * selection has neither: the reducer stores it at once.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';

export const CartaoActions = {
  getCartoes: createAction('[Pagamento/Page] Get Cartoes'),
  getCartoesSuccess: createAction('[Cartoes/WS] Get Cartoes Success', props<{ cartoes: CartaoSalvo[] }>()),
  getCartoesFailure: createAction('[Cartoes/WS] Get Cartoes Failure', props<{ error: ApiError }>()),

  setCartaoSelecionado: createAction(
    '[Cartoes/Page] Set Cartao Selecionado',
    props<{ cartaoId: number | null | undefined }>(),
  ),

  deletarCartao: createAction('[Pagamento/Page] Deletar Cartao', props<{ id: number }>()),
  deletarCartaoSuccess: createAction('[Cartoes/WS] Deletar Cartao Success', props<{ id: number }>()),
  deletarCartaoFailure: createAction('[Cartoes/WS] Deletar Cartao Failure', props<{ error: ApiError }>()),
};
