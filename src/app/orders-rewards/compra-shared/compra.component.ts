/*
 * Presents one purchase and reports what the customer does through outputs; it calls no service
 * itself. The `compra` input passes through `soInteira`, so the computed signals see either a
 * purchase with products and payments or null. The title, the tracking flag, the service fee and
 * the button's label follow from the inputs without further calls. A cancellation ends in
 * `cancelar`, which joins the purchase's id and status with the typed reason.
 */
import { booleanAttribute, Component, computed, input, output, signal } from '@angular/core';
import { FormControl, Validators } from '@angular/forms';
import { CardDetalhesCobrancaModule } from '@app/checkout/cards/cobranca/card-detalhes-cobranca.module';
import { CardPagamentoComponent } from '@app/checkout/cards/pagamento/card-pagamento.component';
import { CardEntregaRetiradaComponent } from '@app/checkout/cards/resumo/card-entrega-retirada.component';
import { CardPerguntasSobreCompraComponent } from '@app/checkout/cards/resumo/card-perguntas-sobre-compra.component';
import { CardResumoProdutosComponent } from '@app/checkout/cards/resumo/card-resumo-produtos.component';
import { type Compra } from '@app/core/models/compra';
import { type TaxaServico } from '@app/core/models/compra-em-processo';
import { type PerguntaRespondida } from '@app/core/models/pergunta';
import { CardDetalhesCompraComponent } from '@app/orders-rewards/compra-shared/card-detalhes-compra.component';
import { CompraAusenteComponent } from '@app/orders-rewards/compra-shared/compra-ausente.component';
import { CompraOpcoesComponent } from '@app/orders-rewards/compra-shared/compra-opcoes.component';
import { isRastreavel } from '@app/orders-rewards/compra-shared/rastreavel';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * The status travels with the id because the parent passes both on with the request to cancel.
 */
export interface Cancelamento {
  compraId: number;
  compra_status_id: number;
  observacao: string;
}

/**
 * Returns the purchase, or null if the products or payments are missing. The server may leave them out in the list of
 * purchases.
 */
const soInteira = (compra: Compra | null | undefined): Compra | null => {
  // The `{}` lets a null purchase be destructured. Only absence counts as incomplete: a purchase
  // with an empty `produtos` array still passes, because an empty array is truthy.
  const { produtos, compra_pagamentos }: Partial<Compra> = compra ?? {};
  return compra && produtos && compra_pagamentos ? compra : null;
};

/** Shows one purchase: from the customer's history, or right after the payment (`resumoFinal`). */
@Component({
  selector: 'qor-compra',
  imports: [
    ButtonsModule,
    CardDetalhesCobrancaModule,
    CardDetalhesCompraComponent,
    CardEntregaRetiradaComponent,
    CardPagamentoComponent,
    CardPerguntasSobreCompraComponent,
    CardResumoProdutosComponent,
    CompraAusenteComponent,
    CompraOpcoesComponent,
    ScreenTitleModule,
  ],
  templateUrl: './compra.component.html',
  styleUrl: './compra.component.scss',
})
export class CompraComponent {
  readonly compra = input(null, { transform: soInteira });
  /**
   * With `booleanAttribute`, a bare `naoLida` attribute means true and the text "false" means
   * false.
   */
  readonly naoLida = input(false, { transform: booleanAttribute });
  readonly perguntas = input<PerguntaRespondida[]>([]);
  readonly aguardaPerguntas = input(false, { transform: booleanAttribute });
  readonly resumoFinal = input(false, { transform: booleanAttribute });
  readonly temRespostas = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly repetirCompra = output();
  readonly rastrearCompra = output<string>();
  readonly cancelarCompra = output<Cancelamento>();
  readonly verProdutos = output();
  readonly novaCompra = output();
  readonly responderPerguntas = output();

  protected readonly titulo = computed(() => (this.resumoFinal() ? 'Compra Finalizada' : 'Compra'));
  protected readonly opcoesCompra = signal(false);
  /**
   * The customer's reason for cancelling the purchase. Kept here, not in `CompraOpcoesComponent`, so that the typed
   * text isn't lost if the store refuses to cancel.
   */
  protected readonly observacao = new FormControl('', { nonNullable: true, validators: Validators.required });
  /**
   * The bare name inside the arrow is the imported function, not this field, which is reachable
   * only through `this`.
   */
  protected readonly isRastreavel = computed(() => isRastreavel(this.compra()));
  /**
   * Wraps the fee in a `TaxaServico`. A fee of 0 stays 0, since `??` replaces only null and
   * undefined; with no purchase the value is null.
   */
  protected readonly taxaServico = computed((): TaxaServico => ({
    valor_taxa: this.compra()?.taxa_de_servico ?? null,
    mensagem: '',
  }));
  /**
   * Empty outside the final summary, whatever `temRespostas` says. In the summary it is
   * "Responder" until there are answers, then "Editar respostas".
   */
  protected readonly button = computed(() => {
    if (!this.resumoFinal()) return '';
    return this.temRespostas() ? 'Editar respostas' : 'Responder';
  });

  /**
   * Takes the purchase as an argument, so the caller must have ruled out null first.
   */
  protected cancelar({ id, compra_status_id }: Compra, observacao: string): void {
    this.cancelarCompra.emit({ compraId: id, compra_status_id, observacao });
  }
}
