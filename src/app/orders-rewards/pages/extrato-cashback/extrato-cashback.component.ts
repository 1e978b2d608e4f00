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
  /** The statement is being read: an empty `extrato` doesn't mean that there are no movements. */
  readonly aguardaExtrato = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });
  /** The customer has no access to the cashback. */
  readonly erro = input(false, { transform: booleanAttribute });
  /** Balance or statement couldn't be read. */
  readonly naoLido = input(false, { transform: booleanAttribute });
  readonly ultimaAtualizacao = input<Date | null>(new Date());
  readonly exibirCarregarMais = input(true, { transform: booleanAttribute });
  readonly exibirAlterarSenha = input(false, { transform: booleanAttribute });

  readonly alterarSenha = output();
  readonly carregarMais = output();
  readonly faleConosco = output();
  readonly tentarDeNovo = output();

  protected readonly imagesPath = inject(ImagesPath);
  /** Non-breaking spaces keep the height of the lines until the balance is known. */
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
