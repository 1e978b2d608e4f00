/*
 * Lets components ask for the participants of a list and watch them. The method returns nothing:
 * the result arrives through `participantesDaLista$`, which is empty until the first answer and
 * again once another list is requested.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { ListaParticipantesActions } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.actions';
import { listaParticipantesSelectors } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.selectors';

@Injectable({ providedIn: 'root' })
export class ListaParticipantesFacade {
  private readonly store = inject(Store);

  readonly participantesDaLista$ = this.store.select(listaParticipantesSelectors.getParticipantesMinhaListaArray);

  getParticipatesMinhaLista(listaId: number): void {
    this.store.dispatch(ListaParticipantesActions.getParticipantesLista({ listaId }));
  }
}
