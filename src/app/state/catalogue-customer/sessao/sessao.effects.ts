/*
 * Requests a session id for visitors, keeps it in `SessaoService`, and deletes it once it no
 * longer applies. Resuming a stored session requests no id and only loads the cart and its items.
 * A logout triggers both the deletion and the request for a new id, so the new id must be stored
 * after the deletion.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { filter, switchMap, tap } from 'rxjs';
import { SessaoApiService } from '@app/core/api/clients/sessao-api.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { type ApiError } from '@app/core/models/api';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { SessaoActions } from '@app/state/catalogue-customer/sessao/sessao.actions';

@Injectable()
export class SessaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly sessaoApiService = inject(SessaoApiService);
  private readonly sessaoService = inject(SessaoService);
  private readonly parametrosFacade = inject(ParametrosFacade);

  /**
   * Where anonymous carts aren't permitted, the filter stops here and no session is requested.
   */
  init$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SessaoActions.init, ClienteActions.logoutSuccess),
      attachLatestOnce(this.parametrosFacade.permitirCarrinhoAnonimo$),
      filter(([, permitirCarrinhoAnonimo]) => permitirCarrinhoAnonimo),
      switchMap(() =>
        this.sessaoApiService.getSessaoId().pipe(
          tap(({ data }) => this.sessaoService.setSessaoId(data.sessao_id)),
          mapLeitura({
            // The `tap` has stored the id before this action is dispatched. `pronta$` in the
            // facade reads the stored id when the state changes, so the reverse order would make
            // it find none.
            next: ({ data }) => SessaoActions.loadSessaoSuccess({ sessaoId: data.sessao_id }),
            error: (error: ApiError) => SessaoActions.loadSessaoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * The array makes `switchMap` emit both actions, one after the other.
   */
  carregaCarrinhoAnonimo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SessaoActions.retomar),
      switchMap(() => [CarrinhoActions.getCarrinho({ enviaGa4: false }), CarrinhoItensActions.getItensCarrinho()]),
    ),
  );

  /**
   * Deletes the visitor's session id. After a login it isn't needed, because the cart belongs to the customer. After a
   * logout a new session begins.
   */
  clearSessaoId$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          CarrinhoActions.manterCarrinhoClienteSuccess,
          CarrinhoActions.manterCarrinhoAnonimoSuccess,
          ClienteActions.logoutSuccess,
        ),
        tap(() => this.sessaoService.clearSessaoId()),
      ),
    { dispatch: false },
  );
}
