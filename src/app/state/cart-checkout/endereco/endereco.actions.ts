import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Endereco } from '@app/core/models/endereco';

export const EnderecoActions = {
  /** Which address a page works on; null starts a new one, `paraEntrega` one that purchases will go to. */
  selectEndereco: createAction(
    '[Select Effects] Select Endereco',
    props<{ enderecoSelecionadoId: number | null | undefined; paraEntrega?: boolean }>(),
  ),
  /** Where purchases are delivered; `automatico` when no customer has chosen it. */
  selectEnderecoEntrega: createAction(
    '[Select Effects] Select Endereco Entrega',
    props<{ enderecoEntregaSelecionadoId: number | null | undefined; automatico?: boolean }>(),
  ),
  setEnderecoCep: createAction('[Endereco/API] Set Endereco Cep', props<{ endereco: Endereco }>()),

  getEnderecos: createAction('[Endereco Page] getEnderecos'),
  getEnderecosSuccess: createAction('[Endereco/API] Load Endereco Success', props<{ enderecos: Endereco[] }>()),
  getEnderecosFailure: createAction('[Endereco/API] Load Endereco Failure', props<{ error: ApiError }>()),

  getEnderecosEntrega: createAction('[Endereco Entrega Page] getEnderecosEntrega'),
  getEnderecosEntregaSuccess: createAction(
    '[Endereco/API] Load Endereco Entrega Success',
    props<{ enderecos: Endereco[] }>(),
  ),
  getEnderecosEntregaFailure: createAction(
    '[Endereco/API] Load Endereco Entrega Failure',
    props<{ error: ApiError }>(),
  ),

  saveEndereco: createAction('[Endereco/Page] Save Endereco', props<{ endereco: Endereco; urlToRedirect: string }>()),
  /** `formulario` is the one that has asked. */
  saveEnderecoSuccess: createAction(
    '[Endereco/API] Save Endereco Success',
    props<{ endereco: Endereco; message: string; urlToRedirect: string; formulario: string }>(),
  ),
  saveEnderecoFailure: createAction('[Endereco/API] Save Endereco Failure', props<{ error: ApiError }>()),

  deleteEndereco: createAction('[Endereco/Page] Delete Endereco', props<{ enderecoId: number }>()),
  deleteEnderecoSuccess: createAction(
    '[Endereco/API] Delete Endereco Success',
    props<{ message: string; formulario: string }>(),
  ),
  deleteEnderecoFailure: createAction('[Endereco/API] Delete Endereco Failure', props<{ error: ApiError }>()),
};
