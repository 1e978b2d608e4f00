import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import {
  catchError,
  distinctUntilChanged,
  EMPTY,
  filter,
  forkJoin,
  map,
  merge,
  of,
  pairwise,
  skip,
  switchMap,
  takeUntil,
  takeWhile,
  tap,
  throwError,
} from 'rxjs';
import { taxaEntrega } from '@app/checkout/etapas/taxa-entrega';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { type RespostaDescontos } from '@app/core/models/desconto';
import { MessageService } from '@app/core/overlays/message.service';
import { DescontoWsService } from '@app/core/ws/clients/desconto-ws.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { forgetAt } from '@app/state/base/forget-at';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { vemDoCodigo } from '@app/state/cart-checkout/descontos/codigo-promocional';
import { DescontoActions } from '@app/state/cart-checkout/descontos/desconto.actions';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { descontoSelectors } from '@app/state/cart-checkout/descontos/desconto.selectors';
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

  /** One that the store no longer offers counts as none. */
  private readonly formaPagamento$ = inject(Store).select(formaPagamentosSelectors.getFormaPagamentoSelecionada());
  private readonly compraEmProcesso$ = inject(Store).select(compraEmProcessoSelectors.getCompraEmProcesso());
  private readonly validandoCodigo$ = inject(Store).select(descontoSelectors.isValidandoCodigo());

  /** Which code holds is known again. */
  private readonly codigoRespondido$ = this.actions$.pipe(
    ofType(
      DescontoActions.codigoValido,
      DescontoActions.codigoInvalido,
      DescontoActions.codigoFreteValido,
      DescontoActions.validarCodigoFailure,
      DescontoActions.removerCodigo,
      DescontoActions.setarCodigo,
    ),
  );

  /** Given up once a purchase's own discounts are asked for: the branch's would change what is paid. */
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
            next: (resposta) => this.julgarCodigo(codigo, resposta, taxaEntrega(tipoEntrega, compra)),
            error: (error: ApiError) => DescontoActions.validarCodigoFailure({ error }),
          }),
          takeUntil(this.actions$.pipe(ofType(DescontoActions.resetDescontos))),
        ),
      ),
    ),
  );

  validarCodigoFailure$ = mostrarRecusa(DescontoActions.validarCodigoFailure);

  /** The answer is for one code: while another is checked it waits, and then the discounts are asked for anew. */
  getDescontosCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(DescontoActions.getDescontosCompra),
      attachLatestOnce(
        this.filialFacade.filial$,
        this.formaPagamento$,
        this.descontoFacade.codigoPromocional$,
        this.validandoCodigo$,
      ),
      switchMap(([{ compraId }, filial, formaPagamento, { codigo, descontoFrete }, validandoCodigo]) => {
        const pedir = (comCodigo: string | null) =>
          forkJoin([
            this.descontoWsService.getDescontos({
              ...{ filialId: filial.id, compraId, codigo: comCodigo },
              formaPagamentoId: formaPagamento?.id,
            }),
            // Asked as it was when it was typed: no refusal of the payment would tell that it has ended.
            comCodigo && descontoFrete
              ? this.descontoWsService.getDescontos({ filialId: filial.id, codigo: comCodigo })
              : of(null),
          ]);
        const descontos$ = pedir(codigo).pipe(
          // One that has ended may be refused, instead of being granted nothing.
          catchError((error: ApiError) => (codigo && !isIncerta(error) ? pedir(null) : throwError(() => error))),
          mapLeitura({
            next: ([{ descontos }, doCodigo]) =>
              DescontoActions.getDescontosCompraSuccess({
                descontos: descontos?.descontos ?? [],
                descontosFrete: doCodigo?.descontosFrete ?? null,
              }),
            error: (error: ApiError) => DescontoActions.getDescontosCompraFailure({ error }),
          }),
          takeUntil(this.actions$.pipe(ofType(DescontoActions.validarCodigo))),
        );
        const denovo$ = this.codigoRespondido$.pipe(map(() => DescontoActions.getDescontosCompra({ compraId })));
        return merge(denovo$, validandoCodigo ? EMPTY : descontos$).pipe(
          // What couldn't be read may still come, but not for another code.
          takeWhile(({ type }) => type === DescontoActions.getDescontosCompraFailure.type, true),
          // Once the payment is on its way it would change only what is shown.
          takeUntil(
            this.actions$.pipe(ofType(DescontoActions.resetDescontos, CompraEmProcessoActions.finalizarCompra)),
          ),
        );
      }),
    ),
  );

  /** The total rises with its end, maybe long before the press. */
  codigoAcabou$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(DescontoActions.getDescontosCompra, DescontoActions.getDescontosCompraSuccess),
        attachLatestOnce(this.descontoFacade.codigoPromocional$),
        pairwise(),
        filter(([[, antes], [{ type }, agora]]) => {
          const isResposta = type === DescontoActions.getDescontosCompraSuccess.type;
          return isResposta && antes.codigo !== null && agora.codigo === null;
        }),
        tap(() => this.dizerQueNaoVale()),
      ),
    { dispatch: false },
  );

  /** Each method has discounts of its own; a freight code drops those that are held, though they are granted still. */
  descontosDaCompra$ = createEffect(() =>
    merge(
      this.formaPagamento$.pipe(
        map((forma) => forma?.id),
        distinctUntilChanged(),
        skip(1),
      ),
      this.actions$.pipe(ofType(DescontoActions.codigoFreteValido)),
    ).pipe(
      attachLatestOnce(this.compraEmProcesso$),
      filter(([, compra]) => compra !== null),
      map(([, compra]) => DescontoActions.getDescontosCompra({ compraId: compra?.id ?? 0 })),
    ),
  );

  /** A product code takes effect before a freight code; a freight code needs a freight to lower. */
  private julgarCodigo(codigo: string, { descontos, descontosFrete }: RespostaDescontos, frete: number | undefined) {
    // The branch's own discounts are listed too.
    const deProdutos = (descontos?.descontos ?? []).filter(vemDoCodigo(codigo));
    if (deProdutos.length) {
      this.messageService.openSuccessMessage('Código promocional ativado!', 1.5);
      return DescontoActions.codigoValido({ codigo, descontosValidados: deProdutos });
    }
    const doFrete = (descontosFrete?.descontos ?? []).filter(vemDoCodigo(codigo));
    if (!doFrete.length) {
      this.dizerQueNaoVale();
      return codigoInvalido;
    }
    if (!frete) {
      void this.messageService.openInfoMessage(
        'Infelizmente o desconto de frete não pôde ser aplicado, uma vez que o frete já é gratuito',
        2.5,
      );
      return codigoInvalido;
    }
    this.messageService.openSuccessMessage('Desconto de frete foi aplicado com sucesso', 1.5);
    const descontoFrete = descontosFrete?.total ?? 0;
    return DescontoActions.codigoFreteValido({ codigo, descontosValidados: doFrete, descontoFrete });
  }

  private dizerQueNaoVale(): void {
    const texto = 'Código inexistente, fora de validade ou valor da compra insuficiente.';
    this.messageService.openErrorMessage(texto, 1.5);
  }
}

const codigoInvalido = DescontoActions.codigoInvalido({ codigo: null, descontosValidados: [] });
