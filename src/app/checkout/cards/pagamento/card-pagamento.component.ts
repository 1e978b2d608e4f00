/*
 * Shows how a purchase is paid and lets the customer change method, installments and change for
 * cash. The payments are turned into rows by a computed signal. Requests for another method or
 * other installments leave as outputs, while the question about change goes to a service that
 * opens a modal.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { ModalTrocoService } from '@app/checkout/cards/pagamento/modal-troco.service';
import { type CompraPagamento } from '@app/core/models/finalizacao-compra';
import { DINHEIRO } from '@app/core/models/tabelas/forma-pagamento-enum';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { PagamentoTextoPipe } from '@app/core/shared/pipes/pagamento-texto.pipe';
import { ParcelasTextoPipe } from '@app/core/shared/pipes/parcelas-texto.pipe';
import { isCartaoOnline } from '@app/payment/totais/cartao-online';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CardModule } from '@app/ui-kit/card/card.module';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { ImageModule } from '@app/ui-kit/image/image.module';

/**
 * The pipe is called from code rather than from the template, so one shared instance is enough.
 */
const parcelasTexto = new ParcelasTextoPipe();

@Component({
  selector: 'qor-card-pagamento',
  imports: [ButtonsModule, CardModule, ImageModule, PagamentoTextoPipe],
  templateUrl: './card-pagamento.component.html',
  styleUrl: './card-pagamento.component.scss',
})
export class CardPagamentoComponent {
  private readonly modalTrocoService = inject(ModalTrocoService);

  readonly pagamentos = input<readonly CompraPagamento[]>([]);
  readonly totalCompra = input(0);
  readonly editable = input(false, { transform: booleanAttribute });
  readonly valorTroco = input(0);

  /** Emits the payment that the customer wants to change, or undefined if no payment method is chosen yet. */
  readonly alterarPagamentoClick = output<CompraPagamento | undefined>();
  readonly alterarParcelasClick = output<number>();

  protected readonly dinheiro = dinheiro;
  protected readonly tamanho = ImageSizes.sm;
  /**
   * A total of 0 leaves nothing to pay, so the card can't be changed then.
   */
  protected readonly cardHabiltado = computed(() => this.editable() && Boolean(this.totalCompra()));
  /**
   * The card as a whole reacts to clicks only until a payment is chosen.
   */
  protected readonly cardClickHabilitado = computed(() => this.cardHabiltado() && !this.pagamentos().length);

  protected readonly linhas = computed(() =>
    this.pagamentos().map((pagamento) => {
      const { parcelas, forma_pagamento: forma, carteira_digital } = pagamento;
      // The wallet flag can be on the method or on the payment. The method's own value wins, even
      // if it is false; the payment's is used only when the method has null or undefined.
      const isCartao = isCartaoOnline(
        forma && { ...forma, carteira_digital: forma.carteira_digital ?? carteira_digital },
      );
      // The installment text stays empty without a method, for payments that `isCartaoOnline`
      // rejects, and for fewer than one installment.
      return {
        pagamento,
        forma,
        parcelas:
          forma && isCartao && parcelas >= 1 ? parcelasTexto.transform({ ...pagamento, forma_pagamento: forma }) : '',
        isDinheiro: forma?.id === DINHEIRO,
      };
    }),
  );

  /**
   * Emits undefined because there is no payment to change yet.
   */
  protected clickCard(): void {
    if (this.cardClickHabilitado()) this.alterarPagamentoClick.emit(undefined);
  }

  /**
   * The answer doesn't come back here: the service publishes it through `valorTrocoEventEmitter`.
   */
  protected trocoClick(): void {
    this.modalTrocoService.selecionarTroco(this.totalCompra(), this.valorTroco());
  }
}
