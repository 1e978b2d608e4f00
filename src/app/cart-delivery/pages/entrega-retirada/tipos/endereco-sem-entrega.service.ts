import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, take, withLatestFrom } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

/** Some addresses get nothing but a pick-up. */
@Injectable({ providedIn: 'root' })
export class EnderecoSemEntregaService {
  private readonly dialogService = inject(DialogService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  /** The next types to arrive are no deliveries, though the customer wants one. */
  readonly semEntrega$ = this.tipoEntregaFacade.tiposDoEndereco$.pipe(
    withLatestFrom(this.tipoEntregaFacade.isEntrega$),
    filter(([, isEntrega]) => isEntrega),
    take(1),
    filter(([tipos]) => tipos.every(({ retirada_loja }) => retirada_loja)),
    map(() => undefined),
  );

  /** True: another address. False: a pick-up. */
  perguntar(outroEndereco: string, showCloseButton = true): Observable<boolean> {
    return this.dialogService.perguntar({
      title: 'Não realizamos entrega no endereço selecionado!',
      subTitle:
        'Por favor, adicione outro endereço válido para entrega, ou, se preferir, altere para fazer a retirada.',
      buttonConfirmText: outroEndereco,
      buttonCancelText: 'Fazer Retirada na Loja',
      showCloseButton,
    });
  }
}
