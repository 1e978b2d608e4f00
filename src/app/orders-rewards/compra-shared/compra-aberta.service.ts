import { inject, Injectable } from '@angular/core';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/**
 * Selects a purchase in the state, and requests it from the server. Until the server answers, the page shows the copy
 * in the state, if there is one.
 */
@Injectable({ providedIn: 'root' })
export class CompraAbertaService {
  private readonly compraFacade = inject(CompraFacade);

  abrir(compraId: number): void {
    this.compraFacade.selectCompra(compraId);
    this.compraFacade.getCompra(compraId);
  }
}
