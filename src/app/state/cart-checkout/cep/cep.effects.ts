/*
 * Sends questions about a CEP to the store's API and turns the answers into actions for the
 * reducer. Both calls need the id of a branch, so each action is first paired with a value of
 * `filial$`. A newer check replaces the one under way and a reset drops it, while requests for
 * news wait for one another. Failures of both kinds go to `mostrarRecusa`.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { concatMap, filter, switchMap, takeUntil, tap } from 'rxjs';
import { CepApiService } from '@app/core/api/clients/cep-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CepActions } from '@app/state/cart-checkout/cep/cep.actions';
import { isJaCadastrada } from '@app/state/cart-checkout/cep/ja-cadastrada';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

@Injectable()
export class CepEffects {
  private readonly actions$ = inject(Actions);
  private readonly cepApiService = inject(CepApiService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly messageService = inject(MessageService);

  /**
   * `switchMap` drops the answer to an older check, so it can't be stored under a newer CEP.
   * `takeUntil` stands inside it so that a reset ends just the current call: outside, it would end
   * the whole effect.
   */
  validarCep$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CepActions.validarCep),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([{ cep }, filial]) =>
        this.cepApiService.validarCepAtendidoPelaFilial(cep, filial.id).pipe(
          mapResponse({
            next: (cepAtendido) => CepActions.validarCepSuccess({ cepAtendido }),
            error: (error: ApiError) => CepActions.validarCepFailure({ error }),
          }),
          takeUntil(this.actions$.pipe(ofType(CepActions.cepReset))),
        ),
      ),
    ),
  );

  /**
   * `concatMap` cancels nothing: a second request waits until the first has its answer.
   */
  addSolicitacaoCep$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CepActions.addSolicitacaoCep),
      attachLatestOnce(this.filialFacade.filial$),
      concatMap(([{ cep, email }, filial]) =>
        this.cepApiService.addSolicitacaoCep(filial.id, cep, email).pipe(
          mapResponse({
            // An empty answer becomes false, and then no success message appears.
            next: (data) => CepActions.addSolicitacaoCepSuccess({ solicitacaoDeCepEnviada: Boolean(data) }),
            error: (error: ApiError) => CepActions.addSolicitacaoCepFailure({ error }),
          }),
        ),
      ),
    ),
  );

  validarCepFailure$ = mostrarRecusa(CepActions.validarCepFailure);
  addSolicitacaoCepFailure$ = mostrarRecusa(CepActions.addSolicitacaoCepFailure, ({ error }) =>
    isJaCadastrada(mensagemDoServidor(error)),
  );

  /**
   * Without `dispatch: false` the same action would be dispatched again, in an endless loop.
   */
  solicitacaoEnviada$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CepActions.addSolicitacaoCepSuccess),
        filter(({ solicitacaoDeCepEnviada }) => solicitacaoDeCepEnviada),
        tap(() => this.messageService.openSuccessMessage('Seu email foi cadastrado com sucesso.', 2)),
      ),
    { dispatch: false },
  );
}
