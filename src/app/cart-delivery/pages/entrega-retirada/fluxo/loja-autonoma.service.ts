import { inject, Injectable } from '@angular/core';
import { filter, of, take } from 'rxjs';
import { lojaDoQrCode } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-do-qr-code';
import { PERGUNTAS_ENTREGA } from '@app/cart-delivery/pages/entrega-retirada/fluxo/perguntas';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';

/** The way into a store without staff: its code, read on the spot. */
@Injectable({ providedIn: 'root' })
export class LojaAutonomaService {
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

  private entrar(loja: number, temItens: boolean): void {
    const confirmado$ = temItens ? this.dialogService.perguntar(PERGUNTAS_ENTREGA.perderCarrinho) : of(true);
    confirmado$.pipe(filter(Boolean), take(1)).subscribe(() => this.cdFacade.validarCentroDistribuicaoAutonomo(loja));
  }
}
