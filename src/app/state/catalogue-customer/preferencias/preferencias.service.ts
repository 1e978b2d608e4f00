import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { filter, map, type Observable, of, take } from 'rxjs';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type Endereco } from '@app/core/models/endereco';
import { type Preferencias } from '@app/core/models/preferencias';
import { clienteSelectors } from '@app/state/catalogue-customer/cliente/cliente.selectors';

const KEY = 'preferencias';

/** How the logged-in customer last wanted purchases delivered; kept on the device. */
@Injectable({ providedIn: 'root' })
export class PreferenciasService {
  private readonly storage = inject(Storage);
  private readonly store = inject(Store);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly cliente = this.store.selectSignal(clienteSelectors.getCliente());

  preferencias: Preferencias | null = null;

  /**
   * The preferences, once it is known whose they are: at a start the customer's record arrives late, and later still where
   * it has to be read again.
   */
  carregarPreferencias(): Observable<Preferencias | null> {
    const token = this.clienteTokenService.getToken();
    const clienteConhecido$: Observable<unknown> = token
      ? this.store.select(clienteSelectors.getCliente()).pipe(
          filter(Boolean),
          take(1),
          filter(() => this.clienteTokenService.getToken() === token),
        )
      : of(true);
    return clienteConhecido$.pipe(map(() => this.getPreferencias()));
  }

  /** Another customer's preferences are replaced by new ones, which start with `isEntrega`. */
  getPreferencias(isEntrega?: boolean): Preferencias | null {
    const clienteId = this.cliente()?.id;
    if (clienteId === undefined) {
      // Whoever the token belongs to gets the stored preferences back.
      if (!this.clienteTokenService.getToken()) this.clearPreferencias();
      return null;
    }
    const gravadas = this.lerPreferencias();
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

  /** Before it is known whose preferences these are, too: nobody else has an address with its id. */
  enderecoEntregaGravado(): Endereco | undefined {
    return this.lerPreferencias()?.enderecoEntrega;
  }

  clearPreferencias(): void {
    this.preferencias = null;
    this.storage.removeItem(KEY);
  }

  /** Without a customer there is nobody to remember it for. After a login it may wait for their record. */
  private alterarPreferencias(alteracao: Partial<Preferencias>): void {
    const gravadas = this.getPreferencias() ?? this.lerPreferencias();
    const preferencias$ = gravadas ? of(gravadas) : this.carregarPreferencias();
    preferencias$.pipe(filter(Boolean)).subscribe((preferencias) => {
      this.gravarPreferencias({ ...preferencias, ...alteracao });
    });
  }

  private gravarPreferencias(preferencias: Preferencias): void {
    this.preferencias = preferencias;
    this.storage.setItem(KEY, JSON.stringify(preferencias));
  }

  /** A text that can't be read counts as none. */
  private lerPreferencias(): Preferencias | null {
    try {
      return JSON.parse(this.storage.getItem(KEY) ?? 'null') as Preferencias | null;
    } catch {
      return null;
    }
  }
}
