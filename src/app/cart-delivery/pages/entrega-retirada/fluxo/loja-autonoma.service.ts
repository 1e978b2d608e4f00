import { inject, Injectable, signal } from '@angular/core';
import { catchError, EMPTY, filter, finalize, map, type Observable, of, switchMap, take, takeUntil } from 'rxjs';
import { PERGUNTAS_ENTREGA } from '@app/cart-delivery/pages/entrega-retirada/fluxo/perguntas';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { MudancaDeLojaFacade } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** Returns the store's id, which stands at the end of the URL in the QR code. Null if the code has no such URL. */
const lojaDoQrCode = (texto: string): number | null => {
  try {
    return Number.parseInt(new URL(texto).pathname.split('/').at(-1) ?? '', 10) || null;
  } catch {
    return null;
  }
};

/**
 * Selects an autonomous store, whose QR code the customer scans. The customer loses the cart and an open purchase.
 */
@Injectable()
export class LojaAutonomaService {
  private readonly fimDaNavegacao$ = injectNavigationEnd();
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly codeScannerService = inject(CodeScannerService);
  private readonly dialogService = inject(DialogService);
  private readonly goBackService = inject(GoBackService);
  private readonly messageService = inject(MessageService);
  private readonly mudancaDeLojaFacade = inject(MudancaDeLojaFacade);

  /** True from the scan of a QR code until the autonomous store is selected, or the attempt is over. */
  readonly entrando = signal(false);

  async lerQrCode(temItens: boolean): Promise<void> {
    try {
      const texto = await this.codeScannerService.scanQRCode();
      const loja = texto && lojaDoQrCode(texto);
      if (loja) this.entrar(loja, temItens);
      else if (texto) this.messageService.openErrorMessage('QR Code inválido', 2);
    } catch {
      this.messageService.openErrorMessage('Ocorreu um erro ao ler o código, tente novamente.', 1.5);
    }
  }

  private entrar(loja: number, temItens: boolean): void {
    this.entrando.set(true);
    this.confirmarPerdaDoCarrinho(temItens)
      .pipe(
        filter(Boolean),
        switchMap(() => this.cdFacade.validarCentroDistribuicaoAutonomo(loja)),
        switchMap(({ compra_processo: temCompra, cd }) =>
          (temCompra ? this.dialogService.perguntar(PERGUNTAS_ENTREGA.cancelarCompra) : of(true)).pipe(
            filter(Boolean),
            map(() => cd),
          ),
        ),
        attachLatestOnce(this.cdFacade.cd$),
        switchMap(([cd, atual]) => this.mudancaDeLojaFacade.moverPara(atual.id, cd)),
        // The customer has already seen a message about the failure.
        catchError(() => EMPTY),
        takeUntil(this.fimDaNavegacao$),
        finalize(() => this.entrando.set(false)),
      )
      .subscribe((entrou) => {
        if (entrou) this.goBackService.leave('/entrega-retirada');
      });
  }

  /** Asks whether the customer agrees to lose the cart. Emits true without a question if the cart is empty. */
  private confirmarPerdaDoCarrinho(temItens: boolean): Observable<boolean> {
    const vaiPerder$ = this.carrinhoFacade.qtdItensConhecida$.pipe(
      map((qtdItens) => qtdItens > 0),
      catchError(() => of(true)),
      take(1),
    );
    return (temItens ? of(true) : vaiPerder$).pipe(
      switchMap((vaiPerder) => (vaiPerder ? this.dialogService.perguntar(PERGUNTAS_ENTREGA.perderCarrinho) : of(true))),
    );
  }
}
