import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { type Observable } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { ExecutoresService } from '@app/state/cart-checkout/selecao-cd/executores.service';
import { lerRetidas, lerSemLogin } from '@app/state/cart-checkout/selecao-cd/retidas-guardadas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';

/**
 * Where products wait while the customer chooses a delivery and its centre. A confirmed centre lets them go into the
 * cart, and leads back on the site; leaving the choice drops them. The centre itself is held by `CdFacade`.
 */
@Injectable({ providedIn: 'root' })
export class SelecaoCdFacade {
  private readonly store = inject(Store);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly executoresService = inject(ExecutoresService);
  /** Where the customer was when such a change asked for the choice. */
  readonly origem = this.store.selectSignal(selecaoCdSelectors.origem);
  /** The customer has left the choice before, and was led back to it. */
  readonly jaDeixada = this.store.selectSignal(selecaoCdSelectors.jaDeixada);

  init(): void {
    const deixadas = lerRetidas(this.clienteTokenService.marca());
    this.executoresService.chamar([...Object.values(deixadas?.retidas ?? {}), ...lerSemLogin()]);
    this.store.dispatch(SelecaoCdActions.initState({ deixadas }));
  }

  /** True while a change of this product waits for the choice. */
  retido$(mercadoriaId: number): Observable<boolean> {
    return this.store.select(selecaoCdSelectors.isRetido(mercadoriaId));
  }

  /** Whoever leaves while it is `confirmando` still wants what waits. */
  confirmarEscolha(confirmando: boolean): void {
    this.store.dispatch(SelecaoCdActions.confirmarEscolha({ confirmando }));
  }
}
