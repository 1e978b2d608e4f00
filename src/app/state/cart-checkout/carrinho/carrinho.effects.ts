import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  concatMap,
  distinctUntilChanged,
  filter,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
  tap,
  throwError,
} from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CentroDistribuicaoService } from '@app/core/api/clients/centro-distribuicao.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { ManterCarrinhoService } from '@app/state/cart-checkout/carrinho/manter-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { clienteSelectors } from '@app/state/catalogue-customer/cliente/cliente.selectors';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { SessaoActions } from '@app/state/catalogue-customer/sessao/sessao.actions';

@Injectable()
export class CarrinhoEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly centroDistribuicaoService = inject(CentroDistribuicaoService);
  private readonly manterCarrinhoService = inject(ManterCarrinhoService);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);
  private readonly carrinhoAtual$ = this.store.select(carrinhoSelectors.getData);
  private readonly enviaGa4 = this.store.selectSignal(carrinhoSelectors.getEnviaGa4);

  /** Reads the cart. After a login, first waits until the visitor's cart is compared with the customer's own cart. */
  getCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.getAllCarrinho, CarrinhoActions.removeCarrinhoSuccess, CarrinhoActions.getCarrinho),
      attachLatestOnce(
        this.cdFacade.filialECdSelecionado$,
        this.parametrosFacade.permitirCarrinhoAnonimo$,
        this.clienteFacade.isLogged$,
        this.store.select(carrinhoSelectors.getComparacao).pipe(filter((comparacao) => comparacao !== 'aberta')),
      ),
      switchMap(([action, [filial, cd], permitirAnonimo, isLogged]) => {
        if (!isLogged && !permitirAnonimo) return of(CarrinhoActions.resetCarrinho());
        return this.carrinhoService.getCarrinho(filial.id, cd.id, 'calado' in action && action.calado).pipe(
          // Take `enviaGa4` from the state, not from `action`: this request may have replaced the one that had it.
          map(({ data }): Action => CarrinhoActions.getCarrinhoSuccess({ carrinho: data, enviaGa4: this.enviaGa4() })),
          catchError((error: ApiError) => this.irAoCarrinho(error, cd)),
          mapLeitura({
            next: (action) => action,
            error: (error: ApiError) => CarrinhoActions.getCarrinhoFailure({ error }),
          }),
          // Cancel the request after any of these actions: the answer would be out of date.
          takeUntil(
            this.actions$.pipe(
              ofType(
                ...LOGINS,
                CarrinhoActions.setCarrinho,
                CarrinhoActions.removeCarrinho,
                CentroDistribuicaoActions.migrarCdSuccess,
              ),
            ),
          ),
        );
      }),
    ),
  );

  /**
   * Starts with an empty cart when a visitor gets a new session. A logged-in customer's cart doesn't depend on the
   * session.
   */
  sessaoNova$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SessaoActions.loadSessaoSuccess),
      attachLatestOnce(this.store.select(clienteSelectors.getData)),
      filter(([, { token }]) => !token),
      map(() => CarrinhoActions.comecarSemCarrinho()),
    ),
  );

  /**
   * If the customer's cart belongs to another store, switches to that store, or asks the customer what to do. Does
   * nothing while the choice between the carts is open, so that the customer gets one question at a time.
   */
  carrinhoEmOutroCD$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.getCarrinhoFailure),
        attachLatestOnce(this.store.select(carrinhoSelectors.getComparacao)),
        map(([{ error }, comparacao]) => (comparacao === 'feita' ? carrinhoEmOutroCd(error) : null)),
        filter((carrinho) => carrinho !== null),
        tap((carrinho) => this.manterCarrinhoService.decidirCarrinhoDeOutroCD(carrinho)),
      ),
    { dispatch: false },
  );

  setCarrinhoOutroCD$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.setCarrinhoOutroCD),
        tap(({ carrinho }) => this.manterCarrinhoService.decidirCarrinhoDeOutroCD(carrinho, true)),
      ),
    { dispatch: false },
  );

  /**
   * Asks the store which products it has removed from the cart. The store reports each removal only once, hence
   * `concatMap`: a new request must not cancel an earlier one.
   */
  verificarItensDesativados$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(CarrinhoActions.getCarrinhoSuccess),
        filter(({ carrinho }) => (carrinho?.quantidade ?? 0) > 0),
      ),
      this.esvaziadoPelaMudanca(),
    ).pipe(
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      concatMap(([, [filial, cd]]) =>
        this.carrinhoService.verificaItensDesativados(filial.id, cd.id).pipe(
          mapResponse({
            next: (data) => CarrinhoActions.verificaItensDesativadosSuccess({ message: data?.mensagem || null }),
            error: (error: ApiError) => CarrinhoActions.verificaItensDesativadosFailure({ error }),
          }),
        ),
      ),
    ),
  );

  itensDesativadosRemovidos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.verificaItensDesativadosSuccess),
      map(({ message }) => message),
      filter((message) => message !== null),
      tap((message) => this.manterCarrinhoService.openDialogItensDesativadosRemovidos(message)),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  /**
   * Reads the cart after another store was selected. After a move to an autonomous store, clears the cart instead: the
   * customer starts with an empty cart in such a store.
   */
  getTodasInfosDoCarroAoMigrarCD$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.migrarCdSuccess, CentroDistribuicaoActions.setCdDoCarrinhoSuccess),
      map(({ cd, type }) =>
        cd.loja_autonoma && type === CentroDistribuicaoActions.migrarCdSuccess.type
          ? CarrinhoActions.resetCarrinho()
          : CarrinhoActions.getAllCarrinho(),
      ),
    ),
  );

  limparCarrinhoLojaAutonomaAposLogout$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.logout),
        attachLatestOnce(this.carrinhoAtual$),
        tap(([, carrinho]) => {
          if (carrinho?.loja_autonoma && carrinho.carrinho_id)
            this.carrinhoFacade.removerCarrinho(carrinho.carrinho_id);
        }),
      ),
    { dispatch: false },
  );

  /**
   * Reads the cart again if the store refuses to remove a product or to make a purchase: another device may have
   * changed the cart.
   */
  lerDepoisDeRecusa$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CarrinhoActions.removeCarrinhoFailure,
        CarrinhoItensActions.setItemCarrinhoFailure,
        CompraEmProcessoActions.criarCompraFailure,
      ),
      filter((falhou) => !isIncerta(falhou.error) && !('payload' in falhou && falhou.payload.quantidade)),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  removeCarrinhoFailure$ = mostrarRecusa(CarrinhoActions.removeCarrinhoFailure);

  /**
   * Tells the customer if the app can't find out which products the store has removed from the cart. Of several
   * failures in a row, only the first one shows a message.
   */
  verificaItensDesativadosFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.verificaItensDesativadosSuccess, CarrinhoActions.verificaItensDesativadosFailure),
        distinctUntilChanged((antes, agora) => antes.type === agora.type),
        tap((resposta) => 'error' in resposta && this.recusaService.mostrar(resposta.error)),
      ),
    { dispatch: false },
  );

  /**
   * If `error` says that the customer's cart belongs to another store, selects that store. Otherwise, or if the
   * customer has to be asked first, fails with `error`.
   */
  private irAoCarrinho(error: ApiError, atual: CentroDistribuicao): Observable<Action> {
    const falha$ = throwError(() => error);
    const outro = carrinhoEmOutroCd(error);
    const isAutonoma = atual.loja_autonoma || outro?.loja_autonoma;
    if (!outro || isAutonoma || outro.centro_distribuicao_id === atual.id) return falha$;
    return this.selecaoCdFacade.isLivre$.pipe(
      take(1),
      switchMap((isLivre) =>
        isLivre ? this.centroDistribuicaoService.getCentroDistribuicaoById(outro.centro_distribuicao_id, true) : falha$,
      ),
      map(({ data: cd }) => CentroDistribuicaoActions.setCdDoCarrinhoSuccess({ cd })),
      // If that store has closed, fail with `error`: the app then asks the customer whether to delete the cart.
      catchError((falha: ApiError) => throwError(() => (isIncerta(falha) ? falha : error))),
    );
  }

  /** Emits if a move to another store has emptied the cart, because the new store sells none of the products. */
  private esvaziadoPelaMudanca(): Observable<unknown> {
    return this.actions$.pipe(
      ofType(CentroDistribuicaoActions.migrarCdSuccess),
      attachLatestOnce(this.carrinhoAtual$),
      filter(([{ cd }, carrinho]) => !cd.loja_autonoma && Boolean(carrinho?.quantidade)),
      switchMap(() => this.actions$.pipe(ofType(CarrinhoActions.getCarrinhoSuccess), take(1))),
      filter(({ carrinho }) => !carrinho?.quantidade),
    );
  }
}
