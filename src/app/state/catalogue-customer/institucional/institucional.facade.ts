import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { InstitucionalActions } from '@app/state/catalogue-customer/institucional/institucional.actions';
import { institucionalSelectors } from '@app/state/catalogue-customer/institucional/institucional.selectors';

@Injectable({ providedIn: 'root' })
export class InstitucionalFacade {
  private readonly store = inject(Store);

  /** The page "Sobre" comes first. */
  readonly paginas$ = this.store.select(institucionalSelectors.getData());
  readonly hasError$ = this.store.select(institucionalSelectors.hasError());
  readonly paginasSite$ = this.store.select(institucionalSelectors.getPaginasSite());
  readonly paginaPoliticaDePrivacidade$ = this.store.select(institucionalSelectors.getPoliticaDePrivacidadePage());

  getPaginasInstitucionais(): void {
    this.store.dispatch(InstitucionalActions.getPaginasInstitucionais());
  }
}
