import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { switchMap } from 'rxjs';
import { OpcaoFaturamentoApiService } from '@app/core/api/clients/opcao-faturamento-api.service';
import { type ApiError } from '@app/core/models/api';
import { attachLatest } from '@app/state/base/attach-latest';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { OpcaoFaturamentoActions } from '@app/state/cart-checkout/faturamento/opcao-faturamento.actions';

@Injectable()
export class OpcaoFaturamentoEffects {
  private readonly actions$ = inject(Actions);
  private readonly opcaoFaturamentoApiService = inject(OpcaoFaturamentoApiService);
  private readonly cdFacade = inject(CdFacade);

  getOpcaoFaturamento$ = createEffect(() =>
    this.actions$.pipe(
      ofType(OpcaoFaturamentoActions.getOpcaoFaturamento),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([, [filial, cd]]) =>
        this.opcaoFaturamentoApiService.getOpcaoFaturamento(filial.id, cd.id).pipe(
          mapResponse({
            next: ({ data }) => OpcaoFaturamentoActions.getOpcaoFaturamentoSuccess(data),
            error: (error: ApiError) => OpcaoFaturamentoActions.getOpcaoFaturamentoFailure({ error }),
          }),
        ),
      ),
    ),
  );
}
