import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

/** Lets any page open the modal in which the customer chooses delivery or pick-up. */
@Injectable({ providedIn: 'root' })
export class EntregaRetiradaUtilsService {
  private readonly requests = new Subject<void>();

  readonly openModalEntregaRetirada$ = this.requests.asObservable();

  openModalEntregaRetirada(): void {
    this.requests.next();
  }
}
