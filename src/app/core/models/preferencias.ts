import { type Endereco } from '@app/core/models/endereco';

/** The customer's last choice of a delivery, stored on the device. A field is absent if it was never chosen. */
export interface Preferencias {
  clienteId: number;
  /** True for a delivery, false for a pick-up. */
  isEntrega?: boolean;
  enderecoEntrega?: Endereco;
}
