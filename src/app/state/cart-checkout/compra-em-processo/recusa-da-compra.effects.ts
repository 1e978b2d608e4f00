import { inject, Injectable, Injector } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { catchError, filter, from, map, type Observable, of, switchMap, tap } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';

/**
 * The error for a payment that the app didn't send, because the purchase had changed. The customer isn't told of this
 * error.
 */
export const NAO_ENVIADA: ApiError = { status: 200, error: null };

/** Tells the customer why no purchase was made. `DepoisDaFalhaService` tells of a failed payment. */
@Injectable()
export class RecusaDaCompraEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly injector = inject(Injector);
  private readonly dialogService = inject(DialogService);

  /**
   * If the chosen slot is taken, leads the customer to other slots, after a failed payment too. Otherwise tells the
   * customer why no purchase was made.
   */
  levarAdiante$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.criarCompraFailure, CompraEmProcessoActions.finalizarCompraFailure),
        switchMap(({ type, error }) =>
          this.conferirHorario(error).pipe(
            filter((acabou) => !acabou && type === CompraEmProcessoActions.criarCompraFailure.type),
            map(() => error),
          ),
        ),
        switchMap((error) => {
          // The store hasn't refused the purchase: the next press on "Realizar Pagamento" may well succeed.
          const podeRepetir = isIncerta(error);
          return this.dialogService
            .perguntar({
              title: 'Não foi possível efetuar a compra',
              subTitle: textoDaFalha(error),
              buttonConfirmText: podeRepetir ? 'Ok' : 'Ir para a Home',
            })
            .pipe(filter(() => !podeRepetir));
        }),
        tap(() => void this.router.navigateByUrl('/home')),
      ),
    { dispatch: false },
  );

  /**
   * Emits true if the chosen slot is taken. Loads `ValidaEntregaService` only when it is needed, to keep the app's
   * first download small.
   */
  private conferirHorario(error: ApiError): Observable<boolean> {
    if (isIncerta(error) || error === NAO_ENVIADA) return of(false);
    return from(import('@app/state/cart-checkout/tipo-entregas/valida-entrega.service')).pipe(
      switchMap(({ ValidaEntregaService }) => this.injector.get(ValidaEntregaService).conferirHorario()),
      catchError(() => of(false)),
    );
  }
}
