/*
 * Reads the referral campaign and its discount coupons for the current `filial`, and turns each
 * outcome into a success or failure action. Both reads start from a request action, take the id
 * from `filial$` and call the service. The campaign is also joined with the customer's record
 * before it is reported. Failures of either read are passed to `mostrarRecusa` as well.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { map, switchMap } from 'rxjs';
import { CampanhaIndicacaoService } from '@app/core/api/clients/campanha-indicacao.service';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { type CampanhaIndicacao } from '@app/core/models/campanha-indicacao';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CampanhaDeIndicacaoActions } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class CampanhaDeIndicacaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly campanhaIndicacaoService = inject(CampanhaIndicacaoService);
  private readonly filial$ = inject(FilialFacade).filial$;
  private readonly cliente$ = inject(ClienteFacade).cliente$;

  /**
   * The inner `switchMap` stays subscribed to `cliente$`, so each later customer record produces
   * the campaign again with its current code. A new request replaces that subscription through the
   * outer `switchMap`. No success is reported before `cliente$` has emitted.
   */
  getCampanhaIndicacao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CampanhaDeIndicacaoActions.getCampanhaIndicacao),
      attachLatest(this.filial$),
      switchMap(([, filial]) =>
        this.campanhaIndicacaoService.getCampanhaIndicacao(filial.id).pipe(
          // Add the customer's invitation code, which is part of the customer's record. This record may arrive after
          // the campaign.
          switchMap(({ data: campanha }: Partial<ApiResponse<CampanhaIndicacao>>) =>
            this.cliente$.pipe(
              map((cliente) => ({ ...campanha, codigo: cliente?.codigo, url_codigo: cliente?.url_codigo })),
            ),
          ),
          mapLeitura({
            // Without `data` in the response, the spread adds nothing and the campaign consists of
            // `codigo` and `url_codigo` alone. Both are undefined while there is no customer.
            next: (campanhaIndicacao) => CampanhaDeIndicacaoActions.getCampanhaIndicacaoSuccess({ campanhaIndicacao }),
            error: (error: ApiError) => CampanhaDeIndicacaoActions.getCampanhaIndicacaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * The coupons need nothing from the customer's record, so the response is reported directly. A
   * second request drops the answer to the first.
   */
  getDescontosIndicacao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CampanhaDeIndicacaoActions.getDescontosIndicacao),
      attachLatest(this.filial$),
      switchMap(([, filial]) =>
        this.campanhaIndicacaoService.getDescontosIndicacao(filial.id).pipe(
          mapLeitura({
            next: ({ data }) => CampanhaDeIndicacaoActions.getDescontosIndicacaoSuccess({ cuponsDesconto: data }),
            error: (error: ApiError) => CampanhaDeIndicacaoActions.getDescontosIndicacaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  getCampanhaIndicacaoFailure$ = mostrarRecusa(CampanhaDeIndicacaoActions.getCampanhaIndicacaoFailure);
  getDescontosIndicacaoFailure$ = mostrarRecusa(CampanhaDeIndicacaoActions.getDescontosIndicacaoFailure);
}
