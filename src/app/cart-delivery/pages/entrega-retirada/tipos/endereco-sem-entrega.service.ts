import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { catchError, combineLatest, filter, map, type Observable, of, switchMap, take, withLatestFrom } from 'rxjs';
import { LojaRecusadaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DesistirDaCompraFacade } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

/** Notices that the store delivers nothing to the current address, and asks the customer what to do. */
@Injectable()
export class EnderecoSemEntregaService {
  private readonly router = inject(Router);
  private readonly cdFacade = inject(CdFacade);
  private readonly dialogService = inject(DialogService);
  private readonly lojaRecusadaService = inject(LojaRecusadaService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly enderecoEntrega$ = inject(EnderecoFacade).enderecoEntrega$;
  private readonly desistirDaCompraFacade = inject(DesistirDaCompraFacade);
  private readonly compra$ = inject(CompraEmProcessoFacade).compraEmProcesso$;
  private readonly compra = toSignal(this.compra$);
  private readonly fimDaNavegacao$ = injectNavigationEnd();

  /** Emits if the customer wants a delivery, but the store doesn't deliver to the address. */
  readonly semEntrega$ = this.tipoEntregaFacade.tiposDoEndereco$.pipe(
    withLatestFrom(this.tipoEntregaFacade.isEntrega$, this.enderecoEntrega$, this.compra$),
    filter(([, isEntrega]) => isEntrega),
    take(1),
    filter(([tipos, , endereco, compra]) => {
      // Without an address, `tipos` is always empty, which doesn't mean that the store refuses to deliver.
      const temDestino = compra !== null || endereco !== null;
      return temDestino && tipos.every(({ retirada_loja }) => retirada_loja);
    }),
    map(() => undefined),
  );

  /** Emits whether the app can offer the customer another store that delivers to the address. */
  readonly outraLojaEntrega$ = combineLatest([
    this.cdFacade.filialECdSelecionado$,
    this.enderecoEntrega$,
    this.compra$,
  ]).pipe(
    take(1),
    switchMap(([[filial, cd], endereco, compra]) => {
      if (compra || !endereco || this.lojaRecusadaService.isRecusada(endereco, cd.id)) return of(false);
      return this.cdFacade.getCentroDistribuicaoEntrega(filial.id, endereco.cep).pipe(
        map((cds) => cds.some(({ id }) => id !== cd.id)),
        // The stores couldn't be read. Emit true, which opens the delivery page: that page reads them again.
        catchError(() => of(true)),
      );
    }),
  );

  /**
   * Tells the customer that the store doesn't deliver to the address. Emits true if the customer wants to use another
   * address, false for a pick-up.
   */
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

  /**
   * Turns an open purchase back into a cart, because the address of a purchase can't be changed. Then opens the
   * delivery page, where the customer chooses an address. Returns false if there is no open purchase.
   */
  devolverCompra(): boolean {
    const compra = this.compra();
    if (!compra) return false;
    this.fimDaNavegacao$
      .pipe(
        take(1),
        filter(() => !this.compra() && /^\/(resumo-compra|loja)$/.test(this.router.url)),
      )
      .subscribe(() => void this.router.navigateByUrl('/entrega-retirada'));
    this.desistirDaCompraFacade.recriarCarrinhoContinuarComprando(
      compra.id,
      compra.filial_id,
      compra.centro_distribuicao_id,
    );
    return true;
  }
}
