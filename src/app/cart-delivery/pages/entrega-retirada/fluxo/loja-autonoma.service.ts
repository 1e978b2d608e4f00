import { inject, Injectable } from '@angular/core';
import { catchError, filter, map, of, switchMap, take, takeUntil } from 'rxjs';
import { lojaDoQrCode } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-do-qr-code';
import { PERGUNTAS_ENTREGA } from '@app/cart-delivery/pages/entrega-retirada/fluxo/perguntas';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** The way into a store without staff: its code, read on the spot. */
@Injectable({ providedIn: 'root' })
export class LojaAutonomaService {
  private readonly fimDaNavegacao$ = injectFimDaNavegacao();
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly codeScannerService = inject(CodeScannerService);
  private readonly dialogService = inject(DialogService);
  private readonly messageService = inject(MessageService);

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

  /** A cart that isn't known yet may have something in it. */
  private entrar(loja: number, temItens: boolean): void {
    const vaiPerder$ = this.carrinhoFacade.qtdItensConhecida$.pipe(
      map((qtdItens) => qtdItens > 0),
      catchError(() => of(true)),
    );
    (temItens ? of(true) : vaiPerder$)
      .pipe(
        switchMap((vaiPerder) =>
          vaiPerder ? this.dialogService.perguntar(PERGUNTAS_ENTREGA.perderCarrinho) : of(true),
        ),
        filter(Boolean),
        take(1),
        takeUntil(this.fimDaNavegacao$),
      )
      .subscribe(() => this.cdFacade.validarCentroDistribuicaoAutonomo(loja));
  }
}
