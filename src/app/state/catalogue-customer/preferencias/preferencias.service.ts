import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { filter, map, type Observable, of, take } from 'rxjs';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type Endereco } from '@app/core/models/endereco';
import { type Preferencias } from '@app/core/models/preferencias';
import { clienteSelectors } from '@app/state/catalogue-customer/cliente/cliente.selectors';

const KEY = 'preferencias';

/** Stores on the device whether the customer last chose delivery or pick-up, and the last delivery address. */
@Injectable({ providedIn: 'root' })
export class PreferenciasService {
  private readonly storage = inject(Storage);
  private readonly store = inject(Store);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly cliente = this.store.selectSignal(clienteSelectors.getCliente);

  preferencias: Preferencias | null = null;

  /**
   * Emits the stored preferences. If a customer is logged in, first waits for the customer's record, which tells
   * whether the preferences belong to this customer.
   */
  carregarPreferencias(): Observable<Preferencias | null> {
    const token = this.clienteTokenService.getToken();
    const clienteConhecido$: Observable<unknown> = token
      ? this.store.select(clienteSelectors.getCliente).pipe(
          filter(Boolean),
          take(1),
          filter(() => this.clienteTokenService.getToken() === token),
        )
      : of(true);
    return clienteConhecido$.pipe(map(() => this.getPreferencias()));
  }

  /**
   * Returns the preferences of the logged-in customer. If none are stored, or if they belong to another customer,
   * stores new preferences with `isEntrega`. For a visitor, deletes the stored preferences.
   */
  getPreferencias(isEntrega?: boolean): Preferencias | null {
    const clienteId = this.cliente()?.id;
    if (clienteId === undefined) {
      // Delete the preferences only for a visitor. If there is a token, the customer's record is still being read, and
      // the preferences may belong to this customer.
      if (!this.clienteTokenService.getToken()) this.clearPreferencias();
      return null;
    }
    const gravadas = this.storage.getJson<Preferencias>(KEY);
    if (gravadas && String(gravadas.clienteId) === String(clienteId)) this.preferencias = gravadas;
    else this.startPreferencias(clienteId, isEntrega);
    return this.preferencias;
  }

  startPreferencias(clienteId: number, isEntrega?: boolean): void {
    this.gravarPreferencias({ clienteId, ...(isEntrega !== undefined && { isEntrega }) });
  }

  setIsEntrega(isEntrega: boolean): void {
    this.alterarPreferencias({ isEntrega });
  }

  setEnderecoEntrega(enderecoEntrega: Endereco): void {
    this.alterarPreferencias({ enderecoEntrega });
  }

  /**
   * Returns the stored address, which may belong to another customer. The caller must check that the current customer
   * has an address with this id.
   */
  enderecoEntregaGravado(): Endereco | undefined {
    return this.storage.getJson<Preferencias>(KEY)?.enderecoEntrega;
  }

  clearPreferencias(): void {
    this.preferencias = null;
    this.storage.removeItem(KEY);
  }

  /** Changes the stored preferences. Does nothing for a visitor, who has none. */
  private alterarPreferencias(alteracao: Partial<Preferencias>): void {
    this.carregarPreferencias()
      .pipe(filter(Boolean))
      .subscribe((preferencias) => this.gravarPreferencias({ ...preferencias, ...alteracao }));
  }

  private gravarPreferencias(preferencias: Preferencias): void {
    this.preferencias = preferencias;
    this.storage.setItem(KEY, JSON.stringify(preferencias));
  }
}
