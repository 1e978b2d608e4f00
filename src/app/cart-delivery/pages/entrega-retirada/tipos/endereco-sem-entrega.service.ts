import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { catchError, combineLatest, filter, map, type Observable, of, switchMap, take, withLatestFrom } from 'rxjs';
import { lugar, LojaRecusadaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';
import { type Endereco } from '@app/core/models/endereco';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

/** Some addresses get nothing but a pick-up. */
@Injectable({ providedIn: 'root' })
export class EnderecoSemEntregaService {
  private readonly router = inject(Router);
  private readonly cdFacade = inject(CdFacade);
  private readonly dialogService = inject(DialogService);
  private readonly lojaRecusadaService = inject(LojaRecusadaService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly enderecoEntrega$ = inject(EnderecoFacade).enderecoEntrega$;
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compra$ = this.compraEmProcessoFacade.compraEmProcesso$;
  private readonly compra = toSignal(this.compra$);
  private readonly fimDaNavegacao$ = injectFimDaNavegacao();

  /** The address of a purchase that was given up for another one. */
  private deixado: string | null = null;

  /**
   * The next types to arrive are no deliveries, though the customer wants one, and has said where to: an open purchase
   * knows that before the customer's addresses are there.
   */
  readonly semEntrega$ = this.tipoEntregaFacade.tiposDoEndereco$.pipe(
    withLatestFrom(this.tipoEntregaFacade.isEntrega$, this.enderecoEntrega$, this.compra$),
    filter(([, isEntrega]) => isEntrega),
    take(1),
    filter(([tipos, , endereco, compra]) => {
      const temDestino = compra !== null || endereco !== null;
      return temDestino && tipos.every(({ retirada_loja }) => retirada_loja);
    }),
    map(() => undefined),
  );

  /**
   * Another store delivers there, and the customer has not refused to move the cart: the delivery page offers it. An open
   * purchase stays in its store.
   */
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

  /**
   * An open purchase keeps its address: for another one it becomes a cart again, whose page leads on to the choice. False
   * where there is none.
   */
  devolverCompra(): boolean {
    const compra = this.compra();
    if (!compra) return false;
    this.deixado = lugar(compra.endereco);
    this.fimDaNavegacao$
      .pipe(
        take(1),
        filter(() => !this.compra() && /^\/(resumo-compra|loja)$/.test(this.router.url)),
      )
      .subscribe(() => void this.router.navigateByUrl('/entrega-retirada'));
    this.compraEmProcessoFacade.recriarCarrinhoContinuarComprando(
      compra.id,
      compra.filial_id,
      compra.centro_distribuicao_id,
    );
    return true;
  }

  /** Once: whoever comes to the choice because of this address needn't be asked about it again. */
  jaRespondeu(endereco: Endereco | null): boolean {
    const { deixado } = this;
    this.deixado = null;
    return deixado !== null && deixado === lugar(endereco);
  }
}
