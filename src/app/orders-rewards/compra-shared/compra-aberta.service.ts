import { inject, Injectable } from '@angular/core';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/** Makes a page's purchase the selected one. What is held of it shows at once, and is read again. */
@Injectable({ providedIn: 'root' })
export class CompraAbertaService {
  private readonly compraFacade = inject(CompraFacade);

  abrir(compraId: number): void {
    this.compraFacade.selectCompra(compraId);
    this.compraFacade.getCompra(compraId);
  }
}
