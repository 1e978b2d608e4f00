import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { type Observable } from 'rxjs';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { sendAndAwait } from '@app/state/base/send-and-await';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';

/** Provided only by `MudancaDeLojaModule`, because this facade does nothing without the effects of that module. */
@Injectable()
export class MudancaDeLojaFacade {
  private readonly store = inject(Store);
  private readonly respostas$ = inject(Actions).pipe(
    ofType(CentroDistribuicaoActions.migrarCdSuccess, CentroDistribuicaoActions.migrarCdFailure),
  );

  /** Moves the cart to another store on subscription, and emits once whether that succeeded. */
  moverPara(cdAtualId: number, novoCd: CentroDistribuicao): Observable<boolean> {
    return this.respostas$.pipe(
      sendAndAwait('cd', novoCd, (cd) =>
        this.store.dispatch(CentroDistribuicaoActions.migrarCd({ cdAtualId, novoCd: cd })),
      ),
    );
  }
}
