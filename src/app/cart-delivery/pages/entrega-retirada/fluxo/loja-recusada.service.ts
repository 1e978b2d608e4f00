import { Injectable, signal } from '@angular/core';
import { type Endereco } from '@app/core/models/endereco';

/** An address may be another one, or the same and lie elsewhere. */
export const lugar = (endereco: Endereco | null) => endereco && `${endereco.id} ${endereco.cep}`;

/**
 * The one store that delivers to an address was offered, and the customer keeps the cart where it is: on later visits
 * too, until address or store are others.
 */
@Injectable({ providedIn: 'root' })
export class LojaRecusadaService {
  private readonly recusa = signal<string | null>(null);

  recusar(endereco: Endereco | null, cdDoCarrinho: number): void {
    this.recusa.set(`${lugar(endereco)} ${cdDoCarrinho}`);
  }

  isRecusada(endereco: Endereco | null, cdDoCarrinho: number): boolean {
    return this.recusa() === `${lugar(endereco)} ${cdDoCarrinho}`;
  }
}
