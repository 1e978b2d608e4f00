import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import {
  catchError,
  distinctUntilChanged,
  filter,
  forkJoin,
  map,
  merge,
  type Observable,
  of,
  skip,
  switchMap,
  throwError,
} from 'rxjs';
import { taxaEntrega } from '@app/core/shared/taxa-entrega';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { type CodigoPromocional, type Desconto, type RespostaDescontos } from '@app/core/models/desconto';
import { MessageService } from '@app/core/overlays/message.service';
import { type ConsultaDescontos, DescontoWsService } from '@app/core/ws/clients/desconto-ws.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { forgetAt } from '@app/state/base/forget-at';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { codigoDeFrete, codigoDeProdutos, SEM_CODIGO } from '@app/state/cart-checkout/descontos/codigo-promocional';
import { DescontoActions } from '@app/state/cart-checkout/descontos/desconto.actions';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { formaPagamentosSelectors } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.selectors';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class DescontoEffects {
  private readonly actions$ = inject(Actions);
  private readonly descontoWsService = inject(DescontoWsService);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly messageService = inject(MessageService);

  private readonly compraEmProcesso$ = inject(Store).select(compraEmProcessoSelectors.getCompraEmProcesso);
  /** Undefined if no payment method is chosen, or if the store no longer offers the chosen one. */
  private readonly formaPagamentoId$ = inject(Store)
    .select(formaPagamentosSelectors.getFormaPagamentoSelecionada)
    .pipe(
      map((forma) => forma?.id),
      distinctUntilChanged(),
    );

  /**
   * Reads the discounts that every customer gets. Cancels the request when the discounts of a purchase are requested: a
   * late answer would replace them.
   */
  getDescontos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DescontoActions.getDescontos),
      attachLatest(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.descontoWsService.getDescontos({ filialId: filial.id }).pipe(
          mapLeitura({
            next: ({ descontos }) => DescontoActions.getDescontosSuccess({ descontos: descontos?.descontos ?? [] }),
            error: (error: ApiError) => DescontoActions.getDescontosFailure({ error }),
          }),
        ),
      ),
      forgetAt(this.actions$, DescontoActions.getDescontosCompra, DescontoActions.resetDescontos),
    ),
  );

  getDescontosCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DescontoActions.getDescontosCompra),
      attachLatestOnce(this.filialFacade.filial$, this.formaPagamentoId$, this.descontoFacade.codigoPromocional$),
      switchMap(([{ compraId }, { id: filialId }, formaPagamentoId, codigoPromocional]) =>
        this.lerDaCompra({ compraId, filialId, formaPagamentoId }, codigoPromocional).pipe(
          mapLeitura({
            next: (lidos) => {
              if (lidos.codigoPromocional.codigo !== codigoPromocional.codigo) this.dizerQueNaoVale();
              return DescontoActions.getDescontosCompraSuccess(lidos);
            },
            error: (error: ApiError) => DescontoActions.getDescontosCompraFailure({ error }),
          }),
        ),
      ),
      // Cancel the request when the customer pays: its answer would change the total on the page, but not the amount
      // paid.
      forgetAt(this.actions$, DescontoActions.resetDescontos, CompraEmProcessoActions.finalizarCompra),
    ),
  );

  /**
   * Reads a purchase's discounts again when the payment method or the promotion code changes, because they depend on
   * both.
   */
  lerDescontosDeNovo$ = createEffect(() =>
    merge(this.formaPagamentoId$.pipe(skip(1)), this.actions$.pipe(ofType(DescontoActions.setarCodigo))).pipe(
      attachLatestOnce(this.compraEmProcesso$),
      map(([, compra]) => compra),
      filter((compra) => compra !== null),
      map(({ id: compraId }) => DescontoActions.getDescontosCompra({ compraId })),
    ),
  );

  validarCodigo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DescontoActions.validarCodigo),
      attachLatestOnce(
        this.filialFacade.filial$,
        this.tipoEntregaFacade.tipoEntregaSelecionado$,
        this.compraEmProcesso$,
      ),
      switchMap(([{ codigo }, filial, tipoEntrega, compra]) =>
        this.descontoWsService.getDescontos({ filialId: filial.id, codigo }).pipe(
          mapResponse({
            next: (resposta) =>
              DescontoActions.setarCodigo({
                codigoPromocional: this.conferirCodigo(codigo, resposta, taxaEntrega(tipoEntrega, compra)),
              }),
            error: (error: ApiError) => DescontoActions.validarCodigoFailure({ error }),
          }),
        ),
      ),
      forgetAt(this.actions$, DescontoActions.resetDescontos),
    ),
  );

  validarCodigoFailure$ = mostrarRecusa(DescontoActions.validarCodigoFailure);

  /**
   * Tells the customer whether the promotion code is valid, and returns its discounts. Returns `SEM_CODIGO` if the code
   * is invalid, or if it only lowers the delivery fee and the delivery is free anyway.
   */
  private conferirCodigo(codigo: string, resposta: RespostaDescontos, frete: number | undefined): CodigoPromocional {
    const deProdutos = codigoDeProdutos(codigo, resposta);
    if (deProdutos) {
      this.messageService.openSuccessMessage('Código promocional ativado!', 1.5);
      return deProdutos;
    }
    const deFrete = codigoDeFrete(codigo, resposta);
    if (!deFrete) {
      this.dizerQueNaoVale();
      return SEM_CODIGO;
    }
    if (!frete) {
      void this.messageService.openInfoMessage(
        'Infelizmente o desconto de frete não pôde ser aplicado, uma vez que o frete já é gratuito',
        2.5,
      );
      return SEM_CODIGO;
    }
    this.messageService.openSuccessMessage('Desconto de frete foi aplicado com sucesso', 1.5);
    return deFrete;
  }

  /**
   * Reads a purchase's discounts, and checks the promotion code `codigo` again. Returns `SEM_CODIGO` if the code is no
   * longer valid.
   */
  private lerDaCompra(
    consulta: ConsultaDescontos,
    { codigo, descontoFrete }: CodigoPromocional,
  ): Observable<{ descontos: Desconto[]; codigoPromocional: CodigoPromocional }> {
    return forkJoin([
      this.descontoWsService.getDescontos({ ...consulta, codigo }),
      // If the promotion code lowers the delivery fee, another request has to check whether the code has expired. With
      // an expired code, the customer would pay the full fee without noticing.
      descontoFrete ? this.descontoWsService.getDescontos({ filialId: consulta.filialId, codigo }) : of(null),
    ]).pipe(
      map(([daCompra, doFrete]) => ({
        descontos: daCompra.descontos?.descontos ?? [],
        codigoPromocional:
          (codigo && (doFrete ? codigoDeFrete(codigo, doFrete) : codigoDeProdutos(codigo, daCompra))) || SEM_CODIGO,
      })),
      catchError((error: ApiError) =>
        // The store may have refused the request because the promotion code has expired: try without the code.
        codigo && !isIncerta(error) ? this.lerDaCompra(consulta, SEM_CODIGO) : throwError(() => error),
      ),
    );
  }

  private dizerQueNaoVale(): void {
    const texto = 'Código inexistente, fora de validade ou valor da compra insuficiente.';
    this.messageService.openErrorMessage(texto, 1.5);
  }
}
