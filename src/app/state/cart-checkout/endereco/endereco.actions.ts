import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Endereco } from '@app/core/models/endereco';

export const EnderecoActions = {
  /**
   * Sets the address that the address form will show; null for a new address. `paraEntrega`: the new address becomes
   * the delivery address.
   */
  selectEndereco: createAction(
    '[Select Effects] Select Endereco',
    props<{ enderecoSelecionadoId: number | null | undefined; paraEntrega?: boolean }>(),
  ),
  /** `automatico`: true if the app has selected the address, not the customer. */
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

  /**
   * `pedido`: the address to save. The actions for success and failure contain the same object, so that the caller
   * recognises the answer.
   */
  saveEndereco: createAction('[Endereco/Page] Save Endereco', props<{ pedido: Endereco; paraEntrega: boolean }>()),
  saveEnderecoSuccess: createAction(
    '[Endereco/API] Save Endereco Success',
    props<{ pedido: Endereco; paraEntrega: boolean; endereco: Endereco }>(),
  ),
  saveEnderecoFailure: createAction(
    '[Endereco/API] Save Endereco Failure',
    props<{ pedido: Endereco; error: ApiError }>(),
  ),

  deleteEndereco: createAction('[Endereco/Page] Delete Endereco', props<{ enderecoId: number }>()),
  deleteEnderecoSuccess: createAction('[Endereco/API] Delete Endereco Success', props<{ enderecoId: number }>()),
  deleteEnderecoFailure: createAction(
    '[Endereco/API] Delete Endereco Failure',
    props<{ enderecoId: number; error: ApiError }>(),
  ),
};
