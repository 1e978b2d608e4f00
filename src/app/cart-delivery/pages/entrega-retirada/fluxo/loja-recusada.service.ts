import { Injectable, signal } from '@angular/core';
import { type Endereco } from '@app/core/models/endereco';
import { chaveDoEndereco } from '@app/state/cart-checkout/endereco/chave-do-endereco';

/**
 * Remembers that the customer has refused to move the cart to the only store that delivers to the address, so that the
 * app doesn't ask again.
 */
@Injectable({ providedIn: 'root' })
export class LojaRecusadaService {
  private readonly recusa = signal<string | null>(null);

  recusar(endereco: Endereco | null, cdDoCarrinho: number): void {
    this.recusa.set(`${chaveDoEndereco(endereco)} ${cdDoCarrinho}`);
  }

  isRecusada(endereco: Endereco | null, cdDoCarrinho: number): boolean {
    return this.recusa() === `${chaveDoEndereco(endereco)} ${cdDoCarrinho}`;
  }
}
