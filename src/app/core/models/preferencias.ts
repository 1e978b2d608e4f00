import { type Endereco } from '@app/core/models/endereco';

/**
 * Stored on the device: whether the customer last chose delivery or pick-up, and the last delivery address. Each field
 * is absent until the customer has made that choice.
 */
export interface Preferencias {
  clienteId: number;
  /** True for a delivery, false for a pick-up. */
  isEntrega?: boolean;
  enderecoEntrega?: Endereco;
}
