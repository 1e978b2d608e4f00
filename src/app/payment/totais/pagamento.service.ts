import { inject, Injectable } from '@angular/core';
import { sum } from 'es-toolkit';
import { BehaviorSubject, combineLatest, firstValueFrom, map, type Observable } from 'rxjs';
import { taxaEntrega } from '@app/core/shared/taxa-entrega';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type Cupom } from '@app/core/models/cupom';
import { type Desconto } from '@app/core/models/desconto';
import { MotivoDesconto } from '@app/core/models/tabelas/motivo-desconto';
import { DialogService } from '@app/core/overlays/dialog.service';
import { emCentavos } from '@app/core/shared/pipes/dinheiro';
import { isCartaoOnline } from '@app/payment/totais/cartao-online';
import { type OpcaoParcela, opcoesParcela } from '@app/payment/totais/opcoes-parcela';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';

/** Rounds to a tenth of a cent, as the back end does. */
const formatValue = (valor: number) => Number(valor.toFixed(3));

/** Emits true while data is being read, but only if the purchase uses that data (`usa$`). */
const carregaParaUso = (loading$: Observable<boolean>, usa$: Observable<number | boolean>) =>
  combineLatest([loading$, usa$]).pipe(map((condicoes) => condicoes.every(Boolean)));

/** Returns the amount left to pay, or 0 if that amount is less than half a cent. */
const resto = (valor: number, descontos: number) => {
  const devido = formatValue(valor - descontos);
  return devido < 0.005 ? 0 : devido;
};

/**
 * Computes what the open purchase costs, both for the screen and for the request that pays. All amounts are derived
 * from the state, so that the total always fits the current choices.
 */
@Injectable()
export class PagamentoService {
  private readonly dialogService = inject(DialogService);
  private readonly compraEmProcesso$ = inject(CompraEmProcessoFacade).compraEmProcesso$;
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly totalDescontoFidelidade$ = this.fidelidadeFacade.totalDescontoFidelidade$;
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly cupomFacade = inject(CupomFacade);
  private readonly cashbackFacade = inject(CashbackFacade);
  private readonly formaSelecionada$ = inject(FormaPagamentosFacade).formaPagamentosSelecionadas$;

  /**
   * True while loyalty discounts are being read. If the store has no loyalty programme, `loading$` alone would always
   * stay true.
   */
  readonly fidelidadeCarrega$ = carregaParaUso(
    this.fidelidadeFacade.loading$,
    this.fidelidadeFacade.isFidelidadeAtivo$,
  );

  /** True while discounts are being read. The payment has to wait meanwhile, because the total may still change. */
  readonly atualizando$ = combineLatest([
    this.descontoFacade.loading$,
    this.fidelidadeCarrega$,
    carregaParaUso(this.cupomFacade.loading$, this.cupomFacade.totalCuponsSelecionados$),
    carregaParaUso(this.cashbackFacade.loading$, inject(CompraEmProcessoFacade).cashbackUtilizado$),
  ]).pipe(map((aCaminho) => aCaminho.some(Boolean)));

  /**
   * The installments that the customer has chosen in the open card form. If null, the installments in the purchase's
   * `portador` are used.
   */
  readonly parcelasDoFormulario$ = new BehaviorSubject<{ formaId: number; numero: number } | null>(null);

  /** The delivery fee before the discount of a promotion code. */
  readonly taxaEntrega$ = combineLatest([
    this.compraEmProcesso$,
    inject(TipoEntregaFacade).tipoEntregaSelecionado$,
  ]).pipe(map(([compra, tipo]) => (compra ? (taxaEntrega(tipo, compra) ?? 0) : 0)));

  private readonly descontoFrete$ = combineLatest([this.taxaEntrega$, this.descontoFacade.codigoPromocional$]).pipe(
    map(([taxa, { descontoFrete }]) => Math.min(taxa, descontoFrete)),
  );

  readonly taxaEntregaComCodigo$ = combineLatest([this.taxaEntrega$, this.descontoFrete$]).pipe(
    map(([taxa, desconto]) => formatValue(taxa - desconto)),
  );

  /**
   * The price of products, service and delivery. Of all discounts, only a promotion code's discount on the delivery fee
   * is subtracted.
   */
  private readonly valorBruto$ = combineLatest([this.compraEmProcesso$, this.taxaEntregaComCodigo$]).pipe(
    map(([compra, frete]) => (compra ? compra.valor_final - compra.frete + frete : 0)),
  );

  /** By how much the store has changed the price since the purchase was made; negative if the price has fallen. */
  readonly valorAlteracoes$ = this.compraEmProcesso$.pipe(
    map((compra) =>
      compra ? emCentavos(compra.valor_final - compra.valor_inicial - compra.frete - (compra.taxa_de_servico ?? 0)) : 0,
    ),
  );

  private readonly outrosDescontos$ = combineLatest([
    this.descontoFacade.totalDesconto$,
    this.cupomFacade.totalCuponsSelecionados$,
    this.totalDescontoFidelidade$,
  ]).pipe(map(sum));

  /**
   * The cashback that the customer wants to use, but not more than the balance, and not more than what is left to pay
   * after all other discounts. 0 if the result is below the minimum amount for cashback.
   */
  readonly cashbackEmUso$ = combineLatest([
    inject(CompraEmProcessoFacade).cashbackUtilizado$,
    this.valorBruto$,
    this.outrosDescontos$,
    this.cashbackFacade.saldoCashback$,
    this.cashbackFacade.valorMinimo$,
  ]).pipe(
    map(([desejado, bruto, outros, saldo, minimo]) => {
      const cashback = Math.min(desejado, saldo, resto(bruto, outros));
      return cashback < minimo ? 0 : cashback;
    }),
  );

  readonly compraEmProcessoValorDescontos$ = combineLatest([this.outrosDescontos$, this.cashbackEmUso$]).pipe(
    map((descontos) => formatValue(sum(descontos))),
  );

  readonly compraEmProcessoDescontos$ = combineLatest([
    this.descontoFacade.descontos$,
    this.cashbackEmUso$,
    this.totalDescontoFidelidade$,
    this.cupomFacade.cuponsSelecionados$,
  ]).pipe(map(([descontos, ...outros]) => agruparDescontos(descontos, ...outros)));

  readonly compraEmProcessoValorFinalSemAcrescimo$ = combineLatest([
    this.valorBruto$,
    this.compraEmProcessoValorDescontos$,
  ]).pipe(map(([bruto, descontos]) => resto(bruto, descontos)));

  /** Empty if nothing is left to pay, or if the customer doesn't pay by card. */
  readonly parcelas$ = combineLatest([
    this.formaSelecionada$,
    this.compraEmProcessoValorFinalSemAcrescimo$,
    this.descontoFrete$,
  ]).pipe(
    map(([forma, total, descontoFrete]) =>
      isCartaoOnline(forma) && total > 0 ? opcoesParcela(forma, total, descontoFrete) : [],
    ),
  );

  /**
   * The chosen number of installments, or the highest number below it if the total no longer allows the choice. One
   * installment if nothing is chosen. Null if the customer doesn't pay by card.
   */
  readonly parcelaSelecionada$ = combineLatest([
    this.parcelas$,
    this.compraEmProcesso$,
    this.parcelasDoFormulario$,
    this.formaSelecionada$,
  ]).pipe(
    map(([parcelas, compra, doFormulario, forma]): OpcaoParcela | null => {
      // The wide payment page also keeps the card forms of other tabs. Use the installments from a form only if they
      // belong to the selected payment method.
      const numero = doFormulario?.formaId === forma?.id ? doFormulario?.numero : compra?.portador?.installments;
      return parcelas.filter(({ value }) => Number(value) <= (numero ?? 1)).at(-1) ?? null;
    }),
  );

  /** The interest for the selected installments, in reais. */
  readonly compraEmProcessoValorAcrescimos$ = combineLatest([
    this.parcelaSelecionada$,
    this.compraEmProcessoValorFinalSemAcrescimo$,
  ]).pipe(map(([parcela, total]) => (parcela ? formatValue(parcela.info - total) : 0)));

  readonly compraEmProcessoValorFinal$ = combineLatest([
    this.compraEmProcessoValorFinalSemAcrescimo$,
    this.compraEmProcessoValorAcrescimos$,
  ]).pipe(map((valores) => formatValue(sum(valores))));

  /**
   * The amount that the request for the payment contains. A promotion code's discount on the delivery fee isn't
   * subtracted, because the store subtracts that discount itself.
   */
  readonly valorEnviado$ = combineLatest([this.compraEmProcessoValorFinal$, this.descontoFrete$]).pipe(
    map(([total, descontoFrete]) => (total > 0 ? formatValue(total + descontoFrete) : 0)),
  );

  /** Emits the amount that would be left to pay without the discounts of the selected payment method. */
  devidoSemForma({ id, filial_id }: CompraEmProcesso): Observable<number> {
    return combineLatest([
      this.valorBruto$,
      this.compraEmProcessoValorDescontos$,
      this.descontoFacade.totalDesconto$,
      this.descontoFacade.getTotalSemForma(filial_id, id),
    ]).pipe(map(([bruto, descontos, comForma, semForma]) => resto(bruto, descontos - comForma + semForma)));
  }

  /**
   * Resolves with true if the customer wants to leave, and with false if the customer wants to stay or closes the
   * question.
   */
  exibirModalAvisoVoltar(): Promise<boolean> {
    const fica$ = this.dialogService.perguntar({
      title: 'Atenção!',
      subTitle:
        'Você está no processo de pagamento, interrompê-lo para alterar o endereço ou a compra, poderá acarretar na <b>alteração dos preços e na disponibilidade dos produtos.</b> Deseja realmente voltar?',
      buttonConfirmText: 'Permanecer e fazer o pagamento',
      buttonCancelText: 'Sim, desejo voltar!',
    });
    return firstValueFrom(fica$, { defaultValue: true }).then((fica) => !fica);
  }
}

const agruparDescontos = (descontos: Desconto[], cashback: number, fidelidade: number, cupons: Cupom[]): Desconto[] => [
  ...descontos.filter(({ motivo }) => motivo !== MotivoDesconto.MOTIVO_CASHBACK),
  ...(cashback > 0 ? [{ valor: cashback, string: 'Cashback', motivo: MotivoDesconto.MOTIVO_CASHBACK }] : []),
  ...(fidelidade > 0
    ? [{ valor: fidelidade, string: 'Desconto Fidelidade', motivo: MotivoDesconto.MOTIVO_FIDELIDADE }]
    : []),
  ...cupons.map(({ valor, observacoes, codigo }) => ({
    valor,
    string: observacoes ?? '',
    motivo: MotivoDesconto.MOTIVO_CUPOM,
    codigo: codigo ?? null,
  })),
];
