import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { CepApiService } from '@app/core/api/clients/cep-api.service';
import { CepActions } from '@app/state/cart-checkout/cep/cep.actions';
import { cepSelectors } from '@app/state/cart-checkout/cep/cep.selectors';

export { type CepData } from '@app/state/cart-checkout/cep/cep.reducer';

/** Finds out whether the supermarket delivers to a CEP. */
@Injectable({ providedIn: 'root' })
export class CepFacade {
  private readonly store = inject(Store);
  private readonly cepApiService = inject(CepApiService);

  readonly loading$ = this.store.select(cepSelectors.isLoading);
  readonly isLoaded$ = this.store.select(cepSelectors.isLoaded);
  readonly error$ = this.store.select(cepSelectors.getError);
  readonly getData$ = this.store.select(cepSelectors.getData);
  readonly cep$ = this.store.select(cepSelectors.cep);
  readonly solicitacaoDeCepEnviada$ = this.store.select(cepSelectors.solicitacaoDeCepEnviada);

  validarCepAtendidoPelaFilial(cep: string): void {
    this.store.dispatch(CepActions.validarCep({ cep }));
  }

  /** Asks whether the supermarket delivers to the CEP, without putting the answer into the state. */
  consultar(filialId: number, cep: string) {
    return this.cepApiService.validarCepAtendidoPelaFilial(cep, filialId);
  }

  /** Sends the e-mail address of a customer who wants to be told once the supermarket delivers to this CEP. */
  addSolicitacaoCep(cep: string, email: string): void {
    this.store.dispatch(CepActions.addSolicitacaoCep({ cep, email }));
  }

  cepReset(): void {
    this.store.dispatch(CepActions.cepReset());
  }
}
