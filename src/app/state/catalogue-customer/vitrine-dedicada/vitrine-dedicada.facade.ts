/*
 * Gives pages the showcases as streams from the store and starts their loading. Selecting loads
 * nothing: until `getVitrines` has been called and answered, the list is empty.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { VitrineDedicadaActions } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.actions';
import { vitrineDedicadaSelectors } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.selectors';

/** Showcases: products that the store has selected, some for customers with certain profiles only. */
@Injectable({ providedIn: 'root' })
export class VitrineDedicadaFacade {
  private readonly store = inject(Store);

  readonly isLoaded$ = this.store.select(vitrineDedicadaSelectors.isLoaded);
  readonly hasError$ = this.store.select(vitrineDedicadaSelectors.hasError);
  readonly error$ = this.store.select(vitrineDedicadaSelectors.getError);
  readonly vitrines$ = this.store.select(vitrineDedicadaSelectors.getVitrines);
  readonly vitrinesSemPerfil$ = this.store.select(vitrineDedicadaSelectors.getVitrinesSemPerfil);
  readonly vitrinesComPerfil$ = this.store.select(vitrineDedicadaSelectors.getVitrinesComPerfil);

  /**
   * Requests the list again on each call, even if it is already loaded.
   */
  getVitrines(): void {
    this.store.dispatch(VitrineDedicadaActions.getVitrines());
  }

  /**
   * Each call returns a new stream, so keep the result instead of calling this repeatedly, for
   * example from a template. It looks only at the showcases already in the store.
   */
  getVitrineById(id: number | string) {
    return this.store.select(vitrineDedicadaSelectors.getVitrineById(id));
  }
}
