import { inject, Injectable, signal } from '@angular/core';
import { combineLatest, filter, firstValueFrom, map, type Observable } from 'rxjs';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { injectInFront } from '@app/core/navigation/in-front';
import { MessageService } from '@app/core/overlays/message.service';
import { dinheiro, emCentavos } from '@app/core/shared/pipes/dinheiro';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { OpcaoFaturamentoFacade } from '@app/state/cart-checkout/faturamento/opcao-faturamento.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ValidaEntregaService } from '@app/state/cart-checkout/tipo-entregas/valida-entrega.service';

const ausente = map((valor: unknown) => !valor);

/** Checks right before a payment that the total is still the total that the customer has seen. */
@Injectable()
export class AntesDePagarService {
  private readonly isInFront = injectInFront();
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly messageService = inject(MessageService);
  private readonly opcaoFaturamentoFacade = inject(OpcaoFaturamentoFacade);
  private readonly pagamentoService = inject(PagamentoService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly validaEntregaService = inject(ValidaEntregaService);

  readonly conferindo = signal(false);

  /**
   * Reads data that the payment still needs, then compares the total with `visto`, the total that the customer saw when
   * confirming the payment.
   *
   * Returns false if data is still missing, if the total has changed, or if the customer has left the page.
   */
  async conferir(visto: number): Promise<boolean> {
    if (this.conferindo()) return false;
    this.conferindo.set(true);
    let lido: boolean;
    try {
      lido = await this.lerOQueFalta();
      await ate(this.pagamentoService.atualizando$, false);
    } finally {
      this.conferindo.set(false);
    }

    const compra = await firstValueFrom(this.compraEmProcessoFacade.compraEmProcesso$);
    if (!lido || !compra || !this.isInFront()) return false;
    const devido = await firstValueFrom(this.pagamentoService.compraEmProcessoValorFinal$);
    if (emCentavos(devido) === emCentavos(visto)) return true;
    const texto = `O valor da compra mudou para ${dinheiro(devido)}. Confira e finalize novamente.`;
    this.messageService.openErrorMessage(texto, 5);
    return false;
  }

  private async lerOQueFalta(): Promise<boolean> {
    const compra = await firstValueFrom(this.compraEmProcessoFacade.compraEmProcesso$);
    if (!compra) return false;
    const { opcaoFaturamentoSelecionada$, loading$: buscandoFaturamento$ } = this.opcaoFaturamentoFacade;
    const { naoLidos$, loading$: buscandoDescontos$ } = this.descontoFacade;
    const { hasError$, loading$: buscandoFidelidade$ } = this.fidelidadeFacade;

    // The store itself subtracts a promotion code's discount on the delivery fee. If the code has expired, the store
    // would charge more than the page shows: read the discounts again.
    if ((await firstValueFrom(this.descontoFacade.codigoPromocional$)).descontoFrete) {
      this.descontoFacade.getDescontosCompra(compra.id);
      await ate(buscandoDescontos$, false);
    }
    // If the loyalty programme doesn't answer, the customer pays the price before the loyalty discount. The programme
    // belongs to another company, and must not stop the payment.
    await reler(hasError$, buscandoFidelidade$, () => this.fidelidadeFacade.getDescontosFidelidadeCompra(compra.id));
    return (
      (await this.lerEntrega()) &&
      (await reler(opcaoFaturamentoSelecionada$.pipe(ausente), buscandoFaturamento$, () =>
        this.opcaoFaturamentoFacade.getOpcaoFaturamento(),
      )) &&
      (await reler(naoLidos$, buscandoDescontos$, () => this.descontoFacade.getDescontosCompra(compra.id))) &&
      (await this.largarForma(compra))
    );
  }

  /**
   * Deselects the payment method if nothing is left to pay. Keeps the method if the total is 0 only because of the
   * method's own discount. To find that out, asks the store for the discounts without the method. Returns false if that
   * request fails.
   */
  private async largarForma(compra: CompraEmProcesso): Promise<boolean> {
    await ate(this.pagamentoService.atualizando$, false);
    const [total, forma] = await firstValueFrom(
      combineLatest([
        this.pagamentoService.compraEmProcessoValorFinal$,
        this.formaPagamentosFacade.formaPagamentosSelecionadas$,
      ]),
    );
    if (total || !forma) return true;
    const semForma = await firstValueFrom(this.pagamentoService.devidoSemForma(compra)).catch(() => null);
    if (semForma === 0) this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
    // The request may have failed because a promotion code has expired. Reading the discounts removes that code.
    if (semForma === null) this.descontoFacade.getDescontosCompra(compra.id);
    return semForma !== null;
  }

  /**
   * Returns true if a delivery type is selected. If none is, first reads the purchase again, because the answer selects
   * the purchase's delivery type. If the store no longer offers that type, `validaEntrega` lets the customer choose
   * another type.
   */
  private async lerEntrega(): Promise<boolean> {
    const { tipoEntregaSelecionado$, buscandoSelecionado$ } = this.tipoEntregaFacade;
    const lida = await reler(tipoEntregaSelecionado$.pipe(ausente), buscandoSelecionado$, async () => {
      this.compraEmProcessoFacade.getCompraEmProcesso();
      await ate(this.compraEmProcessoFacade.loading$, false);
    });
    if (!lida) this.validaEntregaService.validaEntrega();
    return lida;
  }
}

const ate = (stream$: Observable<boolean>, esperado: boolean) =>
  firstValueFrom(stream$.pipe(filter((valor) => valor === esperado)));

/**
 * If data is missing, waits for the running request, or calls `pedir` to send a request. Returns true if no data is
 * missing afterwards.
 */
const reler = async (
  falta$: Observable<boolean>,
  aCaminho$: Observable<boolean>,
  pedir: () => void | Promise<void>,
): Promise<boolean> => {
  const [falta, aCaminho] = await firstValueFrom(combineLatest([falta$, aCaminho$]));
  if (!falta) return true;
  if (!aCaminho) await pedir();
  await ate(aCaminho$, false);
  return !(await firstValueFrom(falta$));
};
