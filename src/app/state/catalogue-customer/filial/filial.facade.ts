/*
 * Gives the rest of the app access to the `filial` state without touching the store: streams to
 * read it and a method that dispatches the request.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { filter } from 'rxjs';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';

@Injectable({ providedIn: 'root' })
export class FilialFacade {
  private readonly store = inject(Store);

  /**
   * Stays silent until a `filial` is loaded, so subscribers wait instead of handling null.
   */
  readonly filial$ = this.store.select(filialSelectors.getData).pipe(filter((filial) => filial !== null));
  /**
   * Unlike `filial$`, emits false straight away while nothing is loaded.
   */
  readonly permitirSalvarCartao$ = this.store.select(filialSelectors.permitirSalvarCartao);
  readonly permitirBandeiraAutomatica$ = this.store.select(filialSelectors.permitirBandeiraAutomatica);

  getFilialPorLumetraFilialId(lumetraFilialId: number): void {
    this.store.dispatch(FilialActions.getFilialPorLumetraFilialId({ lumetraFilialId }));
  }
}
