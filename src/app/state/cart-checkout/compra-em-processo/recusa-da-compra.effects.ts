import { inject, Injectable, Injector } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { catchError, filter, from, map, type Observable, of, switchMap, tap } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';

export const NAO_EFETUADA = 'Não foi possível efetuar a compra';
/** The store wasn't asked to do it: what has become of the purchase leads on. */
export const NAO_ENVIADA: ApiError = { status: 200, error: null };

/** A purchase that the store won't make, or whose payment it won't take. */
@Injectable()
export class RecusaDaCompraEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly injector = inject(Injector);
  private readonly dialogService = inject(DialogService);

  /** Others may have taken the slot: then the customer is led to another, and not home. */
  levarAdiante$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.criarCompraFailure, CompraEmProcessoActions.finalizarCompraFailure),
        switchMap(({ type, error }) =>
          this.levarAOutroHorario(error).pipe(
            filter((levado) => !levado && type === CompraEmProcessoActions.criarCompraFailure.type),
            map(() => error),
          ),
        ),
        switchMap((error) =>
          this.dialogService.perguntar({
            title: NAO_EFETUADA,
            subTitle: textoDaFalha(error),
            buttonConfirmText: 'Ir para a Home',
          }),
        ),
        tap(() => void this.router.navigateByUrl('/home')),
      ),
    { dispatch: false },
  );

  /** Only for a plain no. Whoever has met one has the code for the delivery's check already; the first page needs none. */
  private levarAOutroHorario(error: ApiError): Observable<boolean> {
    if (isIncerta(error) || error === NAO_ENVIADA) return of(false);
    return from(import('@app/state/cart-checkout/tipo-entregas/valida-entrega.service')).pipe(
      switchMap(({ ValidaEntregaService }) => this.injector.get(ValidaEntregaService).levarAOutroHorario()),
      catchError(() => of(false)),
    );
  }
}
