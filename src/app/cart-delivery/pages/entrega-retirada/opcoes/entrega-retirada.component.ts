import { Component, input, output } from '@angular/core';
import { CardEnderecoEntregaComponent } from '@app/cart-delivery/pages/entrega-retirada/opcoes/card-endereco-entrega.component';
import { OpcoesEntregaBaseDirective } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { SelectableCardSkeletonComponent } from '@app/cart-delivery/pages/entrega-retirada/tipos/selectable-card-skeleton.component';
import { ListaFalhouComponent } from '@app/catalogue/presentation/listagem/lista-falhou.component';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { LoadingSpinnerModule } from '@app/ui-kit/loading/loading-spinner.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SwitchModule } from '@app/ui-kit/switch/switch.module';

/** How, where and from which store, on a phone. */
@Component({
  selector: 'qor-entrega-retirada',
  imports: [
    ButtonsModule,
    CardEnderecoEntregaComponent,
    ListaFalhouComponent,
    LoadingSpinnerModule,
    SalvandoDirective,
    ScreenTitleModule,
    SelectableCardSkeletonComponent,
    SwitchModule,
  ],
  templateUrl: './entrega-retirada.component.html',
  styleUrl: './entrega-retirada.component.scss',
})
export class EntregaRetiradaComponent extends OpcoesEntregaBaseDirective {
  /** Undefined until it is known. */
  readonly clienteLogado = input<boolean>();
  readonly qtdItensCarrinho = input(0);
  /** The store is being asked for the way into an autonomous one. */
  readonly entrandoNaLoja = input(false);

  readonly goBackClick = output();
  readonly confirmarClick = output();
  readonly cadastrarEndereco = output();
  readonly informarCepClick = output();
  /** Whether the cart has items. */
  readonly qrCodeScan = output<boolean>();
}
