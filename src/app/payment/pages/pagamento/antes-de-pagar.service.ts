import { inject, Injectable, signal } from '@angular/core';
import { combineLatest, filter, firstValueFrom, map, type Observable } from 'rxjs';
import { injectInFront } from '@app/core/device/in-front';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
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
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

const ausente = map((valor: unknown) => !valor);

/** Between the press and the payment: nothing is paid but what the customer has seen. Provided by the payment's page. */
@Injectable()
export class AntesDePagarService {
  private readonly isInFront = injectInFront();
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly messageService = inject(MessageService);
  private readonly opcaoFaturamentoFacade = inject(OpcaoFaturamentoFacade);
  private readonly pagamentoService = inject(PagamentoService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly validaEntregaService = inject(ValidaEntregaService);

  readonly conferindo = signal(false);

  /**
   * Reads again what couldn't be read. False where that fails, where another sum is due by now than at the press
   * (`visto`), and where the customer has left: nothing may be sent then.
   */
  async confere(visto: number): Promise<boolean> {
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

    // The store takes the payment without it as well, and charges more.
    if ((await firstValueFrom(this.descontoFacade.codigoPromocional$)).descontoFrete) {
      this.descontoFacade.getDescontosCompra(compra.id);
      await ate(buscandoDescontos$, false);
    }
    // Its programme is another company's: without an answer the store takes nothing off either.
    await reler(hasError$, buscandoFidelidade$, () => this.fidelidadeFacade.getDescontosFidelidadeCompra(compra.id));
    return (
      (await this.lerCliente()) &&
      (await this.lerEntrega()) &&
      (await reler(opcaoFaturamentoSelecionada$.pipe(ausente), buscandoFaturamento$, () =>
        this.opcaoFaturamentoFacade.getOpcaoFaturamento(),
      )) &&
      (await reler(naoLidos$, buscandoDescontos$, () => this.descontoFacade.getDescontosCompra(compra.id))) &&
      (await this.largarForma(compra))
    );
  }

  /** On phones a company chooses between receipt and invoice: it has to see them first. Nobody else waits for the record. */
  private async lerCliente(): Promise<boolean> {
    if (this.layoutUtilsService.isDesktop() || (await firstValueFrom(this.clienteFacade.cliente$))) return true;
    const cliente = await firstValueFrom(this.clienteFacade.clienteConhecido$).catch(() => null);
    if (cliente?.tipo_cliente !== TipoCliente.PESSOA_JURIDICA) return true;
    this.messageService.openErrorMessage('Confira as opções de faturamento e finalize novamente.', 5);
    return false;
  }

  /** A method that pays nothing takes nothing off either. It stays where something would be due without it. */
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
    // A code that has ended may be refused: it is found out with the discounts.
    if (semForma === null) this.descontoFacade.getDescontosCompra(compra.id);
    return semForma !== null;
  }

  /** The purchase brings its own along. One that the store offers no more leads to the others. */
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

/** Whether it is there, after one more reading if need be. */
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
