/*
 * Gives the rest of the app its access to the parameters in the NgRx store, so that callers need
 * neither selectors nor actions. `setParametros` puts the values in, the reducer completes them
 * with defaults, and the streams then emit them.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { isNotNil } from 'es-toolkit';
import { filter } from 'rxjs';
import { type Parametros } from '@app/core/models/parametros';
import { ParametrosActions } from '@app/state/catalogue-customer/parametros/parametros.actions';
import { parametrosSelectors } from '@app/state/catalogue-customer/parametros/parametros.selectors';

/** The store's parameters. A stream with `filter(isNotNil)` emits nothing until the parameters have loaded. */
@Injectable({ providedIn: 'root' })
export class ParametrosFacade {
  private readonly store = inject(Store);

  /**
   * Only null and undefined are held back. A parameter that is `false` or 0 passes the filter, so
   * subscribers do learn that an option is off.
   */
  readonly parametros$ = this.store.select(parametrosSelectors.getParametros).pipe(filter(isNotNil));
  readonly exigeAutenticacao$ = this.store.select(parametrosSelectors.getExigeAutenticacao).pipe(filter(isNotNil));
  readonly multiplosCds$ = this.store.select(parametrosSelectors.getMultiplosCds).pipe(filter(isNotNil));
  readonly selecaoCdObrigatorio$ = this.store
    .select(parametrosSelectors.getSelecaoCdObrigatorio)
    .pipe(filter(isNotNil));
  readonly permitirCarrinhoAnonimo$ = this.store
    .select(parametrosSelectors.getPermitirCarrinhoAnonimo)
    .pipe(filter(isNotNil));
  readonly pinAtivo$ = this.store.select(parametrosSelectors.getPinAtivo).pipe(filter(isNotNil));

  /** `limiteTentativasPrePago$` and `tentativasRealizadas$` emit null or undefined until their values are known. */
  readonly limiteTentativasPrePago$ = this.store.select(parametrosSelectors.getLimiteTentativasPrePago);
  /**
   * Stays null until `setTentativasRealizadas` is dispatched; loading the parameters doesn't
   * change it.
   */
  readonly tentativasRealizadas$ = this.store.select(parametrosSelectors.getTentativasRealizadas);

  setParametros(parametros: Parametros): void {
    this.store.dispatch(ParametrosActions.loadParametrosSuccess({ parametros }));
  }
}
