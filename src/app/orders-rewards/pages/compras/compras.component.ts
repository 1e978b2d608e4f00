import { Component, computed, input, output } from '@angular/core';
import { type Compra } from '@app/core/models/compra';
import { CompraCardComponent } from '@app/orders-rewards/pages/compras/compra-card.component';
import { RequestStatus } from '@app/state/base/request-status';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { LoadingSpinnerModule } from '@app/ui-kit/loading/loading-spinner.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

/**
 * Shows the customer's purchases in two tabs. The first tab has all purchases. The second tab has exchanges and
 * returns, and the purchases that can still be exchanged or returned.
 */
@Component({
  selector: 'qor-compras',
  imports: [
    ButtonsModule,
    CompraCardComponent,
    EmptyModule,
    NaoLidoComponent,
    LoadingSpinnerModule,
    ScreenTitleModule,
    TabsModule,
  ],
  templateUrl: './compras.component.html',
  styleUrl: './compras.component.scss',
})
export class ComprasComponent {
  readonly compras = input<Compra[]>([]);
  readonly listas = input.required<Record<'compras' | 'trocaDevolucao', RequestStatus>>();
  readonly trocasDevolucaoEmAndamento = input<Compra[]>([]);
  /** In days. */
  readonly prazoTroca = input(0);
  /** In days. */
  readonly prazoDevolucao = input(0);

  readonly compraClick = output<Compra>();
  readonly trocaDevolucaoClick = output<Compra>();
  readonly tentarDeNovo = output();
  readonly tabChange = output();
  readonly voltar = output();

  protected readonly trocaDevolucaoDisponiveis = computed(() =>
    this.compras().filter(({ efetuar_devolucao, efetuar_troca }) => efetuar_devolucao || efetuar_troca),
  );
  protected readonly RequestStatus = RequestStatus;
  protected readonly semTrocaDevolucao = computed(
    () => !this.trocasDevolucaoEmAndamento().length && !this.trocaDevolucaoDisponiveis().length,
  );
  /**
   * Whether the second tab is loading, loaded or failed. The tab needs both `compras` and `trocaDevolucao`, because it
   * also shows purchases that can still be exchanged or returned.
   */
  protected readonly statusTrocaDevolucao = computed(() => {
    const { compras, trocaDevolucao } = this.listas();
    const { ERROR, SUCCESS } = RequestStatus;
    if (compras === ERROR || trocaDevolucao === ERROR) return ERROR;
    return compras === SUCCESS && trocaDevolucao === SUCCESS ? SUCCESS : RequestStatus.LOADING;
  });
  protected readonly textoTrocaDevolucao = computed(() => {
    const [troca, devolucao] = [this.prazoTroca(), this.prazoDevolucao()];
    return troca === devolucao
      ? `Só é possível realizar trocas/devoluções para compras feitas nos últimos ${troca} dias.`
      : `Só é possível realizar trocas para compras feitas nos últimos ${troca} dias e devoluções para compras feitas nos últimos ${devolucao} dias.`;
  });
}
