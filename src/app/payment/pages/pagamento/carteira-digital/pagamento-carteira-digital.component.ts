/*
 * Takes the purchase, the payment and the remaining time as inputs, and derives from them what the
 * template needs. The class runs no timer and sends no payment request: the parent supplies the
 * times and listens to the outputs to act on the customer's choices. Only copying the code is
 * handled here, through `ShareService`.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { CardDetalhesCobrancaModule } from '@app/checkout/cards/cobranca/card-detalhes-cobranca.module';
import { ShareService } from '@app/core/device/share.service';
import { type CompraEmProcesso, type TaxaServico } from '@app/core/models/compra-em-processo';
import { type CompraPagamento } from '@app/core/models/finalizacao-compra';
import { BandeiraEnum } from '@app/core/models/tabelas/bandeira-enum';
import { MessageService } from '@app/core/overlays/message.service';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { CountdownBarComponent } from '@app/payment/pages/pagamento/carteira-digital/countdown-bar.component';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** Shows the code with which the customer pays in a digital wallet, such as a PIX code, and the time left to pay. */
@Component({
  selector: 'qor-pagamento-carteira-digital',
  imports: [ButtonsModule, CardDetalhesCobrancaModule, CountdownBarComponent, ImageModule, ScreenTitleModule],
  templateUrl: './pagamento-carteira-digital.component.html',
  styleUrl: './pagamento-carteira-digital.component.scss',
})
export class PagamentoCarteiraDigitalComponent {
  private readonly messageService = inject(MessageService);
  private readonly shareService = inject(ShareService);

  readonly compraEmProcesso = input<CompraEmProcesso | null>();
  readonly valorAlteracoes = input(0);
  readonly pagamento = input<CompraPagamento | null>();
  readonly tempoLimitePagamento = input.required<number>();
  /** In seconds. */
  readonly tempoRestante = input(0);
  /**
   * Isn't derived from `tempoRestante`, so the parent must keep the two in step.
   */
  readonly tempoEsgotado = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });

  readonly clickedDeeplink = output<string>();
  readonly clickedCancelarPagamento = output();
  readonly clickedTentarNovamente = output();
  readonly goBack = output();

  /**
   * Templates reach only members of the class, so the imported function needs this field.
   */
  protected readonly dinheiro = dinheiro;
  /**
   * False as long as there is no payment.
   */
  protected readonly isPix = computed(() => this.pagamento()?.forma_pagamento?.bandeira === BandeiraEnum.PIX);
  /**
   * Because of `||`, a fee of 0 becomes null, just like a missing purchase, while a fee of 5 stays
   * 5.
   */
  protected readonly taxaServico = computed((): TaxaServico => ({
    valor_taxa: this.compraEmProcesso()?.taxa_de_servico || null,
    mensagem: '',
  }));

  /**
   * Without a payment or a code, an empty string goes to the service. The success message depends
   * on the service's result, so the customer isn't told that the code was copied when the service
   * reports otherwise.
   */
  protected copiarCodigo(): void {
    const isCopied = this.shareService.shareLinkOnDesktop(this.pagamento()?.qr_code_text ?? '');
    if (isCopied) this.messageService.openSuccessMessage('Código copiado!', 0.5);
  }
}
