import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import { concatMap, filter, switchMap, tap } from 'rxjs';
import { SessaoApiService } from '@app/core/api/clients/sessao-api.service';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { type ApiError, type ApiResponse } from '@app/core/models/api';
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
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly parametrosFacade = inject(ParametrosFacade);

  init$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SessaoActions.init, ClienteActions.logoutSuccess),
      attachLatestOnce(this.parametrosFacade.permitirCarrinhoAnonimo$),
      filter(([, permitirCarrinhoAnonimo]) => permitirCarrinhoAnonimo),
      switchMap(() =>
        this.sessaoApiService.getSessaoId().pipe(
          mapLeitura<ApiResponse<{ sessao_id: string }>, Action[], Action[]>({
            next: ({ data }) => this.comecar(data.sessao_id),
            error: (error: ApiError) => [SessaoActions.loadSessaoFailure({ error })],
          }),
          concatMap((actions) => actions),
        ),
      ),
    ),
  );

  seguirOutraAba$ = createEffect(() =>
    this.sessaoService.begunElsewhere$.pipe(
      filter(() => !this.clienteTokenService.getToken()),
      concatMap((sessaoId) => [SessaoActions.loadSessaoSuccess({ sessaoId }), SessaoActions.retomar()]),
    ),
  );

  carregaCarrinhoAnonimo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SessaoActions.retomar),
      switchMap(() => [CarrinhoActions.getCarrinho({ enviaGa4: false }), CarrinhoItensActions.getItensCarrinho()]),
    ),
  );

  /** The cart belongs to the customer now, or to the session that begins after the logout. */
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

  /** Another tab may have been quicker: then its session, and its cart, are this one's too. */
  private comecar(nova: string): Action[] {
    const deOutraAba = this.sessaoService.getSessaoId();
    if (deOutraAba) return [SessaoActions.loadSessaoSuccess({ sessaoId: deOutraAba }), SessaoActions.retomar()];
    this.sessaoService.setSessaoId(nova);
    return [SessaoActions.loadSessaoSuccess({ sessaoId: nova })];
  }
}
