/*
 * Connects the invitation page to the state of the referral campaign. Each entry or retry requests
 * the campaign and the customer's coupons, and separate signals report the data and the failure of
 * each, so one can be shown when the other can't be read. Copying and sharing the code are
 * answered here with a message and the device's share dialog.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ShareService } from '@app/core/device/share.service';
import { MessageService } from '@app/core/overlays/message.service';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { InviteFriendsComponent } from '@app/orders-rewards/pages/convide-amigos/invite-friends.component';
import { CampanhaIndicacaoFacade } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.facade';

@Component({
  selector: 'qor-convide-amigos-container',
  imports: [InviteFriendsComponent],
  template: `
    <qor-invite-friends
      class="qor-page-content"
      [rewards]="recompensas()"
      [campaign]="campanhaAtiva()"
      [campanhaNaoLida]="campanhaNaoLida()"
      [recompensasNaoLidas]="recompensasNaoLidas()"
      (tentarDeNovo)="ler()"
      (copyCode)="copyCode()"
      (shareCode)="shareCode()"
    />
  `,
})
export class ConvideAmigosContainerComponent {
  private readonly campanhaIndicacaoFacade = inject(CampanhaIndicacaoFacade);
  private readonly messageService = inject(MessageService);
  private readonly shareService = inject(ShareService);

  /**
   * The initial null means "no campaign yet" and spares the template an undefined value.
   */
  protected readonly campanhaAtiva = toSignal(this.campanhaIndicacaoFacade.campanhaIndicacao$, { initialValue: null });
  protected readonly campanhaNaoLida = toSignal(this.campanhaIndicacaoFacade.campanhaNaoLida$, { initialValue: false });
  protected readonly recompensasNaoLidas = toSignal(this.campanhaIndicacaoFacade.cuponsNaoLidos$, {
    initialValue: false,
  });
  protected readonly recompensas = toSignal(this.campanhaIndicacaoFacade.cuponsDescontoIndicacao$, {
    initialValue: null,
  });

  ionViewWillEnter(): void {
    this.ler();
  }

  /**
   * A retry requests both, even if only one of them failed.
   */
  protected ler(): void {
    this.campanhaIndicacaoFacade.getCampanhaIndicacao();
    this.campanhaIndicacaoFacade.getDescontosIndicacao();
  }

  /**
   * Only confirms to the customer; this method itself writes nothing to the clipboard.
   */
  protected copyCode(): void {
    this.messageService.openSuccessMessage('Código copiado!', 0.5);
  }

  protected async shareCode(): Promise<void> {
    // The `{}` allows destructuring while the campaign is null, and the defaults then fill in.
    // They replace undefined only: a field that is null stays null.
    const { titulo = '', valor_desconto_indicado = 0, url_codigo = '' } = this.campanhaAtiva() ?? {};
    await this.shareService.shareLink({
      title: titulo,
      text: `Ganhe ${dinheiro(valor_desconto_indicado)} de desconto na primeira compra`,
      url: url_codigo,
      dialogTitle: 'Compartilhar com:',
    });
  }
}
