/*
 * Defines the events through which the recipe facade, effects and reducer talk to each other, with
 * separate requests for a single recipe and for the list.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError, type Paginator } from '@app/core/models/api';
import { type Receita } from '@app/core/models/receita';

/**
 * `buscarMais` has its own success action because its recipes are appended, while those of
 * `getReceitas` replace the list. Both report errors through `getReceitasFailure`, which leaves
 * the loaded recipes alone.
 */
export const ReceitasActions = {
  getReceita: createAction('[Receitas/API] Busca Receita por Id', props<{ receitaId: number }>()),
  getReceitaSuccess: createAction('[Receitas/API] Busca Receita Success', props<{ receita: Receita }>()),
  getReceitaFailure: createAction('[Receitas/API] Busca Receita Failure', props<{ error: ApiError }>()),
  visualizarReceita: createAction('[Receitas] Visualizar receita', props<{ receita: Receita }>()),

  getReceitas: createAction('[Receitas/API] Busca Receitas'),
  getReceitasSuccess: createAction(
    '[Receitas/API] Busca Receitas Success',
    props<{ receitas: Receita[]; pagina: Paginator | undefined }>(),
  ),
  buscarMais: createAction('[Receitas/API] Busca Mais Receitas'),
  buscarMaisSuccess: createAction(
    '[Receitas/API] Busca Mais Receitas Success',
    props<{ receitas: Receita[]; pagina: Paginator | undefined }>(),
  ),
  getReceitasFailure: createAction('[Receitas/API] Busca Receitas Failure', props<{ error: ApiError }>()),
};
