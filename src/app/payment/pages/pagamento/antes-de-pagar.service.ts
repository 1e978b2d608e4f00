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

/** Stops a payment if the total has changed since the customer's press. Provided by the payment page. */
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
   * Reads what is still missing, then compares the total with `visto`, the total that the page showed at the press.
   * False if the payment may not be sent: something is still missing, the total has changed, or the page was left.
   */
  async conferir(visto: number): Promise<boolean> {
    if (this.conferindo()) return false;
    this.conferindo.set(true);
    const lido = await this.lerOQueFalta();
    await ate(this.pagamentoService.atualizando$, false);
    this.conferindo.set(false);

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

    // Read the discounts again: for an expired freight code the store would charge more than was shown.
    if ((await firstValueFrom(this.descontoFacade.codigoPromocional$)).descontoFrete) {
      this.descontoFacade.getDescontosCompra(compra.id);
      await ate(buscandoDescontos$, false);
    }
    // Another company runs the loyalty programme. If it doesn't answer, the customer pays without that discount.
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
   * If nothing is left to pay, deselects the payment method. Keeps it if only its own discount has brought the total
   * to 0. False if the store couldn't tell the total without that discount.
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
    // An expired promotion code may be the reason: reading the discounts removes the code.
    if (semForma === null) this.descontoFacade.getDescontosCompra(compra.id);
    return semForma !== null;
  }

  /**
   * Makes sure that a type of delivery is selected: reading the purchase selects it. If the store no longer offers
   * that type, `validaEntrega` leads the customer to the other types.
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

/** If something is missing, waits for the running request, or sends one. True if nothing is missing afterwards. */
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
