/*
 * Keeps the informational pages together with the status and the error of reading them. The status
 * goes from PENDING to LOADING, and then to SUCCESS or ERROR. Only a success replaces the pages,
 * so those read earlier stay available while a new request runs and after it fails.
 */
import { createReducer, on } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { InstitucionalActions } from '@app/state/catalogue-customer/institucional/institucional.actions';

export type InstitucionalState = BaseState<PaginaInstitucional[], ApiError | null>;

/**
 * An empty list means that no read has succeeded yet, because a success brings at least one page.
 */
export const initialInstitucionalState: InstitucionalState = { data: [], status: RequestStatus.PENDING, error: null };

export const institucionalReducer = createReducer(
  initialInstitucionalState,
  on(InstitucionalActions.getPaginasInstitucionais, (state): InstitucionalState => ({
    ...state,
    status: RequestStatus.LOADING,
  })),
  on(InstitucionalActions.getPaginasInstitucionaisSuccess, (state, { paginas }): InstitucionalState => ({
    ...state,
    data: paginas,
    status: RequestStatus.SUCCESS,
  })),
  on(InstitucionalActions.getPaginasInstitucionaisFailure, (state, { error }): InstitucionalState => ({
    ...state,
    status: RequestStatus.ERROR,
    error,
  })),
);
