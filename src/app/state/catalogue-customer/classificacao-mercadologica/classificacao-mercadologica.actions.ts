/*
 * Describes one load of the departments: `loadArvore` starts it, and the effect answers with
 * either the departments in `loadArvoreSuccess` or the `ApiError` in `loadArvoreFailure`.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';

export const ClassificacaoMercadologicaActions = {
  loadArvore: createAction('[ClassificacaoMercadologica/Page] Load Arvore'),
  loadArvoreSuccess: createAction(
    '[ClassificacaoMercadologica/Page] Load Arvore Success',
    props<{ arvore: ClassificacaoMercadologica[] }>(),
  ),
  loadArvoreFailure: createAction(
    '[ClassificacaoMercadologica/Page] Load Arvore Failure',
    props<{ error: ApiError }>(),
  ),
};
