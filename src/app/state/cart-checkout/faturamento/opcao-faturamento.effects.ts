/*
 * Turns each request for the invoicing options into an API call for the place of the current
 * purchase, and the call's outcome into a success or failure action. The reducer stores that
 * outcome, so nothing is returned to whoever dispatched the request.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { switchMap } from 'rxjs';
import { OpcaoFaturamentoApiService } from '@app/core/api/clients/opcao-faturamento-api.service';
import { type ApiError } from '@app/core/models/api';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { OpcaoFaturamentoActions } from '@app/state/cart-checkout/faturamento/opcao-faturamento.actions';

@Injectable()
export class OpcaoFaturamentoEffects {
  private readonly actions$ = inject(Actions);
  private readonly opcaoFaturamentoApiService = inject(OpcaoFaturamentoApiService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);

  /**
   * `createEffect` runs its function at once, while the fields are being initialised, so the
   * injected fields have to stay above this one. With `switchMap`, a second request drops the
   * answer to the first.
   */
  getOpcaoFaturamento$ = createEffect(() =>
    this.actions$.pipe(
      ofType(OpcaoFaturamentoActions.getOpcaoFaturamento),
      attachLatest(this.compraProviderFacade.lugar$),
      switchMap(([, { filialId, cdId }]) =>
        this.opcaoFaturamentoApiService.getOpcaoFaturamento(filialId, cdId).pipe(
          mapLeitura({
            next: ({ data }) => OpcaoFaturamentoActions.getOpcaoFaturamentoSuccess(data),
            error: (error: ApiError) => OpcaoFaturamentoActions.getOpcaoFaturamentoFailure({ error }),
          }),
        ),
      ),
    ),
  );
}
