/*
 * Lets the rest of the app start the loading and read the result without touching the store. The
 * methods only dispatch and return at once; results and failures arrive through the streams.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { AplicativoActions } from '@app/state/catalogue-customer/aplicativo/aplicativo.actions';
import { aplicativoSelectors } from '@app/state/catalogue-customer/aplicativo/aplicativo.selectors';

@Injectable({ providedIn: 'root' })
export class AplicativoFacade {
  private readonly store = inject(Store);

  /**
   * Emits the body or message of the failure, not its HTTP status, because the reducer keeps only
   * `error.error`.
   */
  readonly error$ = this.store.select(aplicativoSelectors.getError);
  readonly aplicativo$ = this.store.select(aplicativoSelectors.getData);
  readonly emRevisao$ = this.store.select(aplicativoSelectors.emRevisao);

  init(): void {
    this.store.dispatch(AplicativoActions.init());
  }

  initFromLumetraFilialId(filialId: number): void {
    this.store.dispatch(AplicativoActions.initFromLumetraFilialId({ filialId }));
  }

  getStoreConfig(): void {
    this.store.dispatch(AplicativoActions.getStoreConfig());
  }
}
