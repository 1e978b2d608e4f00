import { type Endereco } from '@app/core/models/endereco';

/** How a customer last wanted purchases delivered; kept on the device. What was never chosen is absent. */
export interface Preferencias {
  clienteId: number;
  /** False means pick-up. */
  isEntrega?: boolean;
  enderecoEntrega?: Endereco;
}
