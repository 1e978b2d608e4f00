/*
 * Describes what can happen to the selected store: it is looked up by id, taken over from the
 * cart, set directly, confirmed, or replaced by a move. Requests carry an id, a postcode or the
 * target store, and are answered by a Success with the store data or a Failure with the API error.
 * The effects turn requests into API calls, and the reducer turns the answers into state.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';

/**
 * Four of these actions select a store. `migrarCdSuccess` and `setCdSelecionado` also mark it as
 * confirmed; `getCdPorIdSuccess` and `setCdDoCarrinhoSuccess` leave the confirmation as it was.
 */
export const CentroDistribuicaoActions = {
  getCdsRetirada: createAction('[CD/Page] Get CDs Retirada', props<{ cep?: string | null | undefined }>()),
  getCdsRetiradaSuccess: createAction('[CD/API] Get CDs Retirada Success', props<{ cds: CentroDistribuicao[] }>()),
  getCdsRetiradaFailure: createAction('[CD/API] Get CDs Retirada Failure', props<{ error: ApiError }>()),

  migrarCd: createAction('[Migrar CD] Migrar CD', props<{ cdAtualId: number; novoCd: CentroDistribuicao }>()),
  migrarCdSuccess: createAction('[Migrar CD] Migrar CD Success', props<{ cd: CentroDistribuicao }>()),
  migrarCdFailure: createAction('[Migrar CD] Migrar CD Failure', props<{ cd: CentroDistribuicao; error: ApiError }>()),

  getCdPorId: createAction('[CD/Page] Get CD por id', props<{ cdId: number }>()),
  getCdPorIdSuccess: createAction('[CD/API] Get CD por id Success', props<{ cd: CentroDistribuicao }>()),
  getCdPorIdFailure: createAction('[CD/API] Get CD por id Failure', props<{ error: ApiError }>()),

  setCdSelecionado: createAction(
    '[Carrinho/CD] Set Centro Distribuicao Selecionado',
    props<{ cd: CentroDistribuicao }>(),
  ),
  confirmarCd: createAction('[CD/Page] Confirmar Centro de Distribuicao'),

  setCdDoCarrinho: createAction(
    '[CD/API] Selecionar Centro de Distribuicao que possui carrinho',
    props<{ cdId: number }>(),
  ),
  setCdDoCarrinhoSuccess: createAction(
    '[CD/API] Selecionar Centro de Distribuicao que possui carrinho Success',
    props<{ cd: CentroDistribuicao }>(),
  ),
  setCdDoCarrinhoFailure: createAction(
    '[CD/API] Selecionar Centro de Distribuicao que possui carrinho Failure',
    props<{ error: ApiError }>(),
  ),
};
