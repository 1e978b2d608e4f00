/*
 * Describes two requests about a postcode: checking whether the branch serves it, and sending in a
 * postcode together with an e-mail address. Each is answered by a Success or a Failure with the
 * API error. A separate reset carries no data and has no answer.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type ConsultaCep } from '@app/core/models/consulta-cep';

/**
 * `validarCepSuccess` carries the result of the lookup, `addSolicitacaoCepSuccess` just a boolean.
 */
export const CepActions = {
  cepReset: createAction('[Cep Page] Reset Cep Store'),

  validarCep: createAction('[Cep Page] Validar Cep Atendido Pela Filial', props<{ cep: string }>()),
  validarCepSuccess: createAction(
    '[Cep/API] Validar Cep Atendido Pela Filial Success',
    props<{ cepAtendido: ConsultaCep }>(),
  ),
  validarCepFailure: createAction('[Cep/API] Validar Cep Atendido Pela Filial Failure', props<{ error: ApiError }>()),

  addSolicitacaoCep: createAction(
    '[ValidarCep/Page] Adicionar solicitação CEP',
    props<{ cep: string; email: string }>(),
  ),
  addSolicitacaoCepSuccess: createAction(
    '[ValidarCep/API] Adicionar solicitação CEP Success',
    props<{ solicitacaoDeCepEnviada: boolean }>(),
  ),
  addSolicitacaoCepFailure: createAction(
    '[ValidarCep/API] Adicionar solicitação CEP Failure',
    props<{ error: ApiError }>(),
  ),
};
