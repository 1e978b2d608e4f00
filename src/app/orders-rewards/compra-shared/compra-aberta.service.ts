import { inject, Injectable } from '@angular/core';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/** Selects a purchase, and reads it again. If the state has a copy, the page shows it until the answer arrives. */
@Injectable({ providedIn: 'root' })
export class CompraAbertaService {
  private readonly compraFacade = inject(CompraFacade);

  abrir(compraId: number): void {
    this.compraFacade.selectCompra(compraId);
    this.compraFacade.getCompra(compraId);
  }
}
