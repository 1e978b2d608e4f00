/*
 * Turns the start actions into requests and spreads the result. Both ways of loading pass through
 * `mapAplicativo`, which decides between success and failure. A success then requests the
 * `filial`, applies the theme and checks for a mandatory update; a failure is recorded and the
 * default theme is set. The store configuration follows its own path, because it needs the loaded
 * `filial`.
 */
import { inject, Injectable, Injector } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { of, switchMap, tap } from 'rxjs';
import { AplicativoApiService } from '@app/core/api/clients/aplicativo-api.service';
import { FilialAplicativoApiService } from '@app/core/api/clients/filial-aplicativo-api.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
import { type Aplicativo } from '@app/core/models/aplicativo';
import { ThemeService } from '@app/core/theme/theme.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { AplicativoActions } from '@app/state/catalogue-customer/aplicativo/aplicativo.actions';
import { InicioFalhouService } from '@app/state/catalogue-customer/aplicativo/inicio-falhou.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/**
 * Loads the app's record, which contains the theme and the id of the `filial`. This is the first request whenever the
 * app starts.
 */
@Injectable()
export class AplicativoEffects {
  /**
   * The injected fields must stay above the effects: `createEffect` runs its function while the
   * class is being constructed, and that function already reads `actions$` and, for the store
   * configuration, `filialFacade`.
   */
  private readonly actions$ = inject(Actions);
  private readonly environment = inject(ENVIRONMENT);
  private readonly injector = inject(Injector);
  private readonly aplicativoApiService = inject(AplicativoApiService);
  private readonly filialAplicativoApiService = inject(FilialAplicativoApiService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly inicioFalhouService = inject(InicioFalhouService);
  private readonly themeService = inject(ThemeService);

  /**
   * Without an `idAplicativo`, for example 0, no request is sent and the failure action is emitted
   * with status 404. `switchMap` drops a pending request when `init` is dispatched again.
   */
  init$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AplicativoActions.init),
      switchMap(() =>
        this.environment.idAplicativo
          ? this.aplicativoApiService.getAplicativo(this.environment.idAplicativo).pipe(mapAplicativo())
          : of(falha(404, 'ID do aplicativo não encontrado.')),
      ),
    ),
  );

  fromLumetraFilialId$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AplicativoActions.initFromLumetraFilialId),
      switchMap(({ filialId }) =>
        this.aplicativoApiService.getAplicativoFromLumetraFilialId(filialId).pipe(mapAplicativo()),
      ),
    ),
  );

  /**
   * Only records with exactly one `filial` reach the success action, so the loop runs once. The
   * `id` in the record is the one that `getFilialPorLumetraFilialId` expects, not the `id` of the
   * `filial` that is loaded with it.
   */
  appComUmaFilialGetFilial$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AplicativoActions.loadAplicativoSuccess),
        tap(({ aplicativo: { filiais } }) => {
          for (const { id } of filiais) this.filialFacade.getFilialPorLumetraFilialId(id);
        }),
      ),
    { dispatch: false },
  );

  setTheme$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AplicativoActions.loadAplicativoSuccess),
        tap(({ aplicativo }) => this.themeService.setupTheme(aplicativo.tema)),
      ),
    { dispatch: false },
  );

  /**
   * The check runs beside the stream: `void` discards the promise, so the other reactions to the
   * record don't wait for it.
   */
  verificarAtualizacaoObrigatoriaDisponivel$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AplicativoActions.loadAplicativoSuccess),
        tap(({ aplicativo }) => void this.verificarAtualizacao(aplicativo)),
      ),
    { dispatch: false },
  );

  /**
   * Passes on only the status. `InicioFalhouService` sorts by it: 0 goes to `semResposta$`, while
   * 200, 404 or 503 go to `recusa$`.
   */
  registrarFalha$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AplicativoActions.loadAplicativoFailure),
        tap(({ error: { status } }) => this.inicioFalhouService.registrarFalha('app', status)),
      ),
    { dispatch: false },
  );

  setThemeDefault$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(AplicativoActions.loadAplicativoFailure),
        tap(() => this.themeService.setupTheme()),
      ),
    { dispatch: false },
  );

  /**
   * The action may come before the `filial` has loaded; the request then waits for it, because its
   * URL needs `filial.id`.
   */
  getStoreConfig$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AplicativoActions.getStoreConfig),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.filialAplicativoApiService.getStoreConfig(filial.id).pipe(
          mapLeitura({
            next: (storeConfig) => AplicativoActions.getStoreConfigSuccess({ storeConfig }),
            error: (error: ApiError) => AplicativoActions.getStoreConfigFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /** Checks whether the phone app must be updated. A browser always loads the newest version. */
  private async verificarAtualizacao(aplicativo: Aplicativo): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    // If the code can't be loaded, `catch` logs the error and yields undefined, so the check is
    // skipped and the app goes on.
    const codigo = await import('@app/core/native/atualizacao-obrigatoria.service').catch(console.error);
    // The class is known only after the import, so it is fetched from the injector here instead of
    // being injected as a field.
    if (codigo) await this.injector.get(codigo.AtualizacaoObrigatoriaService).verificar(aplicativo);
  }
}

/**
 * Builds a failure for cases in which no `ApiError` exists, because no request was sent or the
 * answer came without an HTTP error.
 */
const falha = (status: number, error: unknown) => AplicativoActions.loadAplicativoFailure({ error: { status, error } });

/** Reports a failure unless the record contains exactly one `filial`, because a build serves only one. */
const mapAplicativo = () =>
  mapLeitura({
    // An answer can arrive with status 200 and still be unusable. With `filiais: []` or two
    // entries, it becomes a failure with status 200, and `error` is an empty string if the answer
    // gives no reason.
    next: ({ success, data, error }: ApiResponse<{ aplicativo: Aplicativo }>) =>
      success && data.aplicativo.filiais.length === 1
        ? AplicativoActions.loadAplicativoSuccess({ aplicativo: data.aplicativo })
        : falha(200, error ?? ''),
    error: (error: ApiError) => AplicativoActions.loadAplicativoFailure({ error }),
  });
