import { inject, Injectable } from '@angular/core';
import { type Aplicativo } from '@app/core/models/aplicativo';
import { AppUpdateService } from '@app/core/native/app-update.service';
import { DialogService } from '@app/core/overlays/dialog.service';

@Injectable({ providedIn: 'root' })
export class AtualizacaoObrigatoriaService {
  private readonly appUpdateService = inject(AppUpdateService);
  private readonly dialogService = inject(DialogService);

  /**
   * Opens the dialog about a new version if this build is too old. Opens no dialog if the device can't find that out.
   */
  async verificar(aplicativo: Aplicativo): Promise<void> {
    const versaoMinima = this.appUpdateService.getVersaoMinimaPlataforma(aplicativo);
    if (!versaoMinima) return;
    const precisa = await this.appUpdateService.possuiVersaoObrigatoriaDisponivel(versaoMinima).catch(() => false);
    if (precisa) this.exibirDialog();
  }

  /** Opens a dialog that the customer can't close, because this version of the app must no longer be used. */
  exibirDialog(): void {
    this.dialogService
      .perguntar({
        title: 'Nova versão do App',
        subTitle:
          'Está disponível uma atualização para a versão mais recente do aplicativo. Essa versão irá lhe proporcionar uma melhor experiência em suas compras!',
        disabled: true,
        staysOpen: true,
        showCloseButton: false,
        buttonConfirmText: 'Atualizar aplicativo',
      })
      .subscribe(() => void this.appUpdateService.abrirLoja());
  }
}
