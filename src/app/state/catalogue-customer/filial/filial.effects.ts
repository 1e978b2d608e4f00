/*
 * Turns a request for a `filial` into an API call and its answer into a success or failure action.
 * The other two effects react to that outcome: success sets up the theme, and failure is reported
 * to `InicioFalhouService`, whose refusals `ManutencaoGuard` listens to. A newer request replaces
 * one still running, because `switchMap` drops the earlier call.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { switchMap, tap } from 'rxjs';
import { OmnichannelApiService } from '@app/core/api/clients/omnichannel-api.service';
import { type ApiError } from '@app/core/models/api';
import { ThemeService } from '@app/core/theme/theme.service';
import { mapLeitura } from '@app/state/base/map-leitura';
import { InicioFalhouService } from '@app/state/catalogue-customer/aplicativo/inicio-falhou.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

@Injectable()
export class FilialEffects {
  private readonly actions$ = inject(Actions);
  private readonly inicioFalhouService = inject(InicioFalhouService);
  private readonly omnichannelApiService = inject(OmnichannelApiService);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly themeService = inject(ThemeService);

  /**
   * Loads the `filial`. Puts the parameters and the base URLs of files into the state first, because code that waits
   * for the `filial` needs them.
   */
  getFilialPorLumetraFilialId$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FilialActions.getFilialPorLumetraFilialId),
      switchMap(({ lumetraFilialId }) =>
        this.omnichannelApiService.getFilialPorLumetraFilialId(lumetraFilialId).pipe(
          mapLeitura({
            next: ({ success, data, error }) => {
              // An HTTP success can still carry no `filial`. For example, `success: true` with
              // `data: null` ends here as a failure with status 200, and neither the buckets nor
              // the parameters are touched.
              if (!success || !data?.filial) {
                const falha: ApiError = { status: 200, error: error ?? '' };
                return FilialActions.getFilialPorLumetraFilialIdFailure({ error: falha });
              }
              const { filial, fidelidade, possui_loja_autonoma } = data;
              this.bucketsFacade.setBuckets(data.localizacaoArquivos);
              this.parametrosFacade.setParametros(data.parametros);
              // Spreading undefined adds nothing, so without `configuracoes` the action has no
              // `fidelidade` key at all.
              return FilialActions.getFilialPorLumetraFilialIdSuccess({
                filial,
                possui_loja_autonoma,
                ...(fidelidade?.configuracoes && { fidelidade }),
              });
            },
            // Handled on the inner call, so that a failed request does not end the outer stream
            // and a later action can load again.
            error: (error: ApiError) => FilialActions.getFilialPorLumetraFilialIdFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * `tap` passes the success action on unchanged, so `dispatch: false` is needed: without it the
   * same action would be dispatched again and trigger this effect in an endless loop.
   */
  setTagsOfertasTheme$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(FilialActions.getFilialPorLumetraFilialIdSuccess),
        tap(({ filial }) => this.themeService.setupTagOfertasVariables(filial)),
      ),
    { dispatch: false },
  );

  /**
   * Receives both kinds of failure: status 200 for an answer without a usable `filial`, or the
   * status of the `ApiError` from a failed call.
   */
  registrarFalha$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(FilialActions.getFilialPorLumetraFilialIdFailure),
        tap(({ error: { status } }) => this.inicioFalhouService.registrarFalha('filial', status)),
      ),
    { dispatch: false },
  );
}
