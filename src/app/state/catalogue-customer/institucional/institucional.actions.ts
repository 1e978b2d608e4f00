/*
 * Describes one read of a store's informational pages as three NgRx actions. The effect answers
 * the request, which has no payload, with either the pages or an `ApiError`, and the reducer
 * records each step.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';

export const InstitucionalActions = {
  getPaginasInstitucionais: createAction('[Instituição/Page] get Paginas InstitucionaisSuccess'),
  getPaginasInstitucionaisSuccess: createAction(
    '[Instituição/Page] get Paginas Institucionais Success',
    props<{ paginas: PaginaInstitucional[] }>(),
  ),
  getPaginasInstitucionaisFailure: createAction(
    '[Instituição/Page] get Paginas Institucionais Failure',
    props<{ error: ApiError }>(),
  ),
};
