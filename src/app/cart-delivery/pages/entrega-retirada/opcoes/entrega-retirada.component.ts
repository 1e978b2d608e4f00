import { Component, input, output } from '@angular/core';
import { CardEnderecoEntregaComponent } from '@app/cart-delivery/pages/entrega-retirada/opcoes/card-endereco-entrega.component';
import { OpcoesEntregaBaseDirective } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { SelectableCardSkeletonComponent } from '@app/cart-delivery/pages/entrega-retirada/tipos/selectable-card-skeleton.component';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { LoadingSpinnerModule } from '@app/ui-kit/loading/loading-spinner.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SwitchModule } from '@app/ui-kit/switch/switch.module';

/** The phone app's delivery page: delivery or pick-up, the address and the store. */
@Component({
  selector: 'qor-entrega-retirada',
  imports: [
    ButtonsModule,
    CardEnderecoEntregaComponent,
    NaoLidoComponent,
    LoadingSpinnerModule,
    SalvandoDirective,
    ScreenTitleModule,
    SelectableCardSkeletonComponent,
    SwitchModule,
  ],
  templateUrl: './entrega-retirada.component.html',
  styleUrl: './entrega-retirada.component.scss',
  host: { class: 'qor-page-frame' },
})
export class EntregaRetiradaComponent extends OpcoesEntregaBaseDirective {
  /** Undefined until it is known whether the customer is logged in. */
  readonly clienteLogado = input<boolean>();
  readonly qtdItensCarrinho = input(0);
  readonly mudandoDeLoja = input(false);

  readonly goBackClick = output();
  readonly confirmarClick = output();
  readonly cadastrarEndereco = output();
  readonly informarCepClick = output();
  /** Emits when the customer wants to scan the QR code of a store: true if the cart has items. */
  readonly qrCodeScan = output<boolean>();
}
