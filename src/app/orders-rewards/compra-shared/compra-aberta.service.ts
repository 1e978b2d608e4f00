import { inject, Injectable } from '@angular/core';
import { take } from 'rxjs';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/** Makes a page's purchase the selected one, and asks the store for it where it isn't held yet. */
@Injectable({ providedIn: 'root' })
export class CompraAbertaService {
  private readonly compraFacade = inject(CompraFacade);

  abrir(compraId: number): void {
    this.compraFacade.selectCompra(compraId);
    this.compraFacade.compra$.pipe(take(1)).subscribe((compra) => {
      if (!compra) this.compraFacade.getCompra(compraId);
    });
  }
}
