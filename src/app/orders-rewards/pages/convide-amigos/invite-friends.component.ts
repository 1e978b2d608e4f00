/*
 * Holds the inputs, outputs and derived texts of the screen on which a customer invites friends.
 * The campaign, the rewards and two flags come in from the parent, and retry, copy and share are
 * outputs, so nothing here requests data. The expiry texts are derived from the campaign and
 * follow it when it changes. Copying goes through `ShareService` first, and its result decides
 * whether the parent hears of it.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { dataLegivel } from '@app/core/api/data-legivel';
import { ShareService } from '@app/core/device/share.service';
import { ImagesPath } from '@app/core/environment/tokens';
import { type CampanhaIndicacao, type DescontoIndicacao } from '@app/core/models/campanha-indicacao';
import { textoDoCredito } from '@app/orders-rewards/texto-do-credito';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CupomTileModule } from '@app/ui-kit/cupom/cupom-tile.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

const diaEHora = 'dd/MM/yyyy HH:mm:ss';

@Component({
  selector: 'qor-invite-friends',
  imports: [ButtonsModule, CupomTileModule, EmptyModule, NaoLidoComponent, RippleModule, ScreenTitleModule],
  templateUrl: './invite-friends.component.html',
  styleUrl: './invite-friends.component.scss',
})
export class InviteFriendsComponent {
  private readonly shareService = inject(ShareService);

  readonly rewards = input<DescontoIndicacao[] | null>([]);
  /** If the campaign has no title, no campaign is running. */
  readonly campaign = input<CampanhaIndicacao | null>({});
  readonly campanhaNaoLida = input(false, { transform: booleanAttribute });
  readonly recompensasNaoLidas = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly copyCode = output();
  readonly shareCode = output();

  protected readonly imagesPath = inject(ImagesPath);
  protected readonly hoje = new Date();
  protected readonly textoDoCredito = textoDoCredito;
  /**
   * A null campaign and the empty default both leave the two dates undefined, and `dataLegivel`
   * then receives undefined instead of a date.
   */
  protected readonly validade = computed(() => {
    const { data_limite, data_final } = this.campaign() ?? {};
    return { descontos: dataLegivel(data_limite, diaEHora), campanha: dataLegivel(data_final, diaEHora) };
  });

  protected handleCopyCode(): void {
    // The parent is told only if `shareLinkOnDesktop` returns true. Without a campaign or code,
    // the service gets an empty string.
    if (this.shareService.shareLinkOnDesktop(this.campaign()?.codigo ?? '')) this.copyCode.emit();
  }
}
