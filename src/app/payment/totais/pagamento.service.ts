import { inject, Injectable } from '@angular/core';
import { sum } from 'es-toolkit';
import {
  BehaviorSubject,
  combineLatest,
  defaultIfEmpty,
  firstValueFrom,
  map,
  type Observable,
  Subject,
  tap,
} from 'rxjs';
import { taxaEntrega } from '@app/checkout/etapas/taxa-entrega';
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

interface Volta {
  compraId: number | undefined;
  filialId: number | undefined;
  cdId: number | undefined;
}

/** To a tenth of a cent, as the back end counts. */
const formatValue = (valor: number) => Number(valor.toFixed(3));

const emUso = (loading$: Observable<boolean>, usa$: Observable<number | boolean>) =>
  combineLatest([loading$, usa$]).pipe(map((condicoes) => condicoes.every(Boolean)));

/** What is still due. Less than half a cent can't be paid. */
const resto = (valor: number, descontos: number) => {
  const devido = formatValue(valor - descontos);
  return devido < 0.005 ? 0 : devido;
};

/**
 * What the purchase in process costs, and how: the one sum that the customer sees and pays. Everything follows from the
 * state, so that a total is never older than the choice it belongs to. Provided by the pages that share it.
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

  /** Without a programme nobody answers. */
  readonly fidelidadeCarrega$ = emUso(this.fidelidadeFacade.loading$, this.fidelidadeFacade.isFidelidadeAtivo$);

  /** A discount that is still on its way would change what is due after the press. */
  readonly atualizando$ = combineLatest([
    this.descontoFacade.loading$,
    this.fidelidadeCarrega$,
    emUso(this.cupomFacade.loading$, this.cupomFacade.totalCuponsSelecionados$),
    emUso(this.cashbackFacade.loading$, inject(CompraEmProcessoFacade).cashbackUtilizado$),
  ]).pipe(map((aCaminho) => aCaminho.some(Boolean)));

  /** Installments picked in the card form that is open; null without one, and then the card's holder tells. */
  readonly parcelasDoFormulario$ = new BehaviorSubject<number | null>(null);
  /** The customer gives the payment up for the cart. */
  readonly confirmarVoltar$ = new Subject<{ compraId: number; filialId: number; cdId: number }>();

  /** Before a freight code. Another type of delivery than the purchase's own brings its own freight. */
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

  /** Before all deductions but a freight code. */
  private readonly valorBruto$ = combineLatest([this.compraEmProcesso$, this.taxaEntregaComCodigo$]).pipe(
    map(([compra, frete]) => (compra ? compra.valor_final - compra.frete + frete : 0)),
  );

  /** What the store has changed since products, freight and fee were added up. */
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
   * Of what the customer wants to use, no more than there is and than the other discounts leave; none where that is below
   * the minimum.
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

  /** Of the selected method, for what is due now; empty while nothing is. */
  readonly parcelas$ = combineLatest([
    inject(FormaPagamentosFacade).formaPagamentosSelecionadas$,
    this.compraEmProcessoValorFinalSemAcrescimo$,
    this.descontoFrete$,
  ]).pipe(
    map(([forma, total, descontoFrete]) =>
      isCartaoOnline(forma) && total > 0 ? opcoesParcela(forma, total, descontoFrete) : [],
    ),
  );

  /** The first option stands in for a number that is no longer offered, or not chosen yet. Null without a card. */
  readonly parcelaSelecionada$ = combineLatest([
    this.parcelas$,
    this.compraEmProcesso$,
    this.parcelasDoFormulario$,
  ]).pipe(
    map(([parcelas, compra, doFormulario]): OpcaoParcela | null => {
      const numero = doFormulario ?? compra?.portador?.installments;
      return parcelas.find(({ value }) => Number(value) === numero) ?? parcelas[0] ?? null;
    }),
  );

  /** The interest of the chosen installments. */
  readonly compraEmProcessoValorAcrescimos$ = combineLatest([
    this.parcelaSelecionada$,
    this.compraEmProcessoValorFinalSemAcrescimo$,
  ]).pipe(map(([parcela, total]) => (parcela ? formatValue(parcela.info - total) : 0)));

  readonly compraEmProcessoValorFinal$ = combineLatest([
    this.compraEmProcessoValorFinalSemAcrescimo$,
    this.compraEmProcessoValorAcrescimos$,
  ]).pipe(map((valores) => formatValue(sum(valores))));

  /** What is sent: the store takes a freight code off by itself. */
  readonly valorEnviado$ = combineLatest([this.compraEmProcessoValorFinal$, this.descontoFrete$]).pipe(
    map(([total, descontoFrete]) => (total > 0 ? formatValue(total + descontoFrete) : 0)),
  );

  /** What would be left to pay if the method took nothing off. */
  devidoSemForma({ id, filial_id }: CompraEmProcesso): Observable<number> {
    return combineLatest([
      this.valorBruto$,
      this.compraEmProcessoValorDescontos$,
      this.descontoFacade.totalDesconto$,
      this.descontoFacade.getTotalSemForma(filial_id, id),
    ]).pipe(map(([bruto, descontos, comForma, semForma]) => resto(bruto, descontos - comForma + semForma)));
  }

  /** True when the customer leaves the payment. To stay is the button that stands out, and closing means it too. */
  exibirModalAvisoVoltar(compraId: Volta['compraId'], filialId: Volta['filialId'], cdId: Volta['cdId']) {
    return firstValueFrom(
      this.dialogService
        .perguntar({
          title: 'Atenção!',
          subTitle:
            'Você está no processo de pagamento, interrompê-lo para alterar o endereço ou a compra, poderá acarretar na <b>alteração dos preços e na disponibilidade dos produtos.</b> Deseja realmente voltar?',
          buttonConfirmText: 'Permanecer e fazer o pagamento',
          buttonCancelText: 'Sim, desejo voltar!',
        })
        .pipe(
          defaultIfEmpty(true),
          map((fica) => !fica),
          tap((volta) => {
            if (volta && compraId && filialId && cdId) this.confirmarVoltar$.next({ compraId, filialId, cdId });
          }),
        ),
    );
  }
}

/** The purchase's own discounts, then what the customer uses for it. */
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
