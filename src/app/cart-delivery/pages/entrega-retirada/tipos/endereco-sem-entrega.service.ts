import { inject, Injectable } from '@angular/core';
import { catchError, combineLatest, filter, map, type Observable, of, switchMap, take, withLatestFrom } from 'rxjs';
import { LojaRecusadaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

/** Some addresses get nothing but a pick-up. */
@Injectable({ providedIn: 'root' })
export class EnderecoSemEntregaService {
  private readonly cdFacade = inject(CdFacade);
  private readonly dialogService = inject(DialogService);
  private readonly lojaRecusadaService = inject(LojaRecusadaService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  /** The next types to arrive are no deliveries, though the customer wants one, and has said where to. */
  readonly semEntrega$ = this.tipoEntregaFacade.tiposDoEndereco$.pipe(
    withLatestFrom(this.tipoEntregaFacade.isEntrega$, inject(EnderecoFacade).enderecoEntrega$),
    filter(([, isEntrega]) => isEntrega),
    take(1),
    filter(([tipos, , endereco]) => endereco !== null && tipos.every(({ retirada_loja }) => retirada_loja)),
    map(() => undefined),
  );

  /** Another store delivers there, and the customer has not refused to move the cart: the delivery page offers it. */
  readonly outraLojaEntrega$ = combineLatest([
    this.cdFacade.filialECdSelecionado$,
    inject(EnderecoFacade).enderecoEntrega$,
    inject(CompraEmProcessoFacade).compraEmProcesso$,
  ]).pipe(
    take(1),
    switchMap(([[filial, cd], endereco, compra]) => {
      const cdId = centroDaCompra(compra, cd);
      if (!endereco || this.lojaRecusadaService.isRecusada(endereco, cdId)) return of(false);
      return this.cdFacade.getCentroDistribuicaoEntrega(filial.id, endereco.cep).pipe(
        map((cds) => cds.some(({ id }) => id !== cdId)),
        // That page asks once more.
        catchError(() => of(true)),
      );
    }),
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
