import { type Endereco } from '@app/core/models/endereco';

/** Stored on the device: whether the customer last chose delivery or pick-up, and the last delivery address. */
export interface Preferencias {
  clienteId: number;
  isEntrega?: boolean;
  enderecoEntrega?: Endereco;
}
