import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { format } from 'date-fns';
import { ImagesPath } from '@app/core/environment/tokens';
import { type ExtratoCashbackItem } from '@app/core/models/cashback';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { TimelineCashbackComponent } from '@app/orders-rewards/pages/extrato-cashback/timeline-cashback.component';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-extrato-cashback',
  imports: [ButtonsModule, EmptyModule, NaoLidoComponent, ScreenTitleModule, TimelineCashbackComponent],
  templateUrl: './extrato-cashback.component.html',
  styleUrl: './extrato-cashback.component.scss',
})
export class ExtratoCashbackComponent {
  readonly saldo = input(0);
  readonly extrato = input<ExtratoCashbackItem[]>([]);
  /** True while the statement loads: `extrato` may then be empty, even if there are movements. */
  readonly aguardaExtrato = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });
  /** True if the customer has no access to the cashback. */
  readonly erro = input(false, { transform: booleanAttribute });
  readonly naoLido = input(false, { transform: booleanAttribute });
  readonly ultimaAtualizacao = input<Date | null>(new Date());
  readonly exibirCarregarMais = input(true, { transform: booleanAttribute });
  readonly exibirAlterarSenha = input(false, { transform: booleanAttribute });

  readonly alterarSenha = output();
  readonly carregarMais = output();
  readonly faleConosco = output();
  readonly tentarDeNovo = output();

  protected readonly imagesPath = inject(ImagesPath);
  /**
   * The balance, and the time of its last update. Until both are known, non-breaking spaces keep the height of the
   * lines.
   */
  protected readonly linhasDoSaldo = computed(() => {
    const atualizacao = this.ultimaAtualizacao();
    return atualizacao
      ? { valor: dinheiro(this.saldo()), hora: `Atualizado às ${format(atualizacao, 'H:mm')}` }
      : { valor: '\u00a0', hora: '\u00a0' };
  });

  protected handleCarregarMais(): void {
    if (!this.loading()) this.carregarMais.emit();
  }
}
