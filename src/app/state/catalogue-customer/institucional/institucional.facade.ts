import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { map, switchMap, take } from 'rxjs';
import { conhecer } from '@app/state/base/conhecer';
import { InstitucionalActions } from '@app/state/catalogue-customer/institucional/institucional.actions';
import { institucionalSelectors } from '@app/state/catalogue-customer/institucional/institucional.selectors';

@Injectable({ providedIn: 'root' })
export class InstitucionalFacade {
  private readonly store = inject(Store);

  /** The page "Sobre" comes first. */
  readonly paginas$ = this.store.select(institucionalSelectors.getData);
  readonly hasError$ = this.store.select(institucionalSelectors.hasError);
  readonly paginasSite$ = this.store.select(institucionalSelectors.getPaginasSite);
  /**
   * Emits the privacy policy, or undefined if the store has none. Waits until the store's pages have been read, and
   * fails if they can't be read.
   */
  readonly politicaConhecida$ = conhecer(
    this.paginas$.pipe(map(({ length }) => length > 0)),
    () => this.getPaginasInstitucionais(),
    inject(Actions).pipe(ofType(InstitucionalActions.getPaginasInstitucionaisFailure)),
  ).pipe(
    switchMap(() => this.store.select(institucionalSelectors.getPoliticaDePrivacidadePage)),
    take(1),
  );

  getPaginasInstitucionais(): void {
    this.store.dispatch(InstitucionalActions.getPaginasInstitucionais());
  }
}
